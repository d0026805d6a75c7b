/*
 * Looks after the lord's heroes and soldiers by sending the same kind of requests as a player,
 * each guarded by a check of whether it is worth sending. GrowHeroes thins out the cards, fills
 * the troops, shares out experience and then improves each hero at home. Heal, Train and Conscript
 * move soldiers from the hospital and the barracks to the heroes. The lists are worked out anew at
 * each use, so a step sees what the request before it has changed.
 */
namespace Marrowgate.Server.Tests;

// Heroes and soldiers. Nothing clever: no hero is ever replaced, and each place of a troop leads the kind of its number.
public sealed partial class SteadyLord
{
    /// <summary>The hero whom the tasks give for the first book.</summary>
    const int Scribe = 60;

    /// <summary>
    /// The number of soldiers when he last grew. Once Grows is off, Train replaces losses up to
    /// this number and goes no further.
    /// </summary>
    int soldiersKept;

    List<Hero> AtHome => [.. me.Heroes.Where(hero => hero.TroopsNum != 0 && me.WhyNotChange(hero.TroopsNum) == null).OrderBy(hero => hero.TroopsNum)];
    /// <summary>The best first.</summary>
    List<Hero> Spare => [.. me.Heroes.Where(hero => hero is { TroopsNum: 0, IsStudy: 0, HeroNum: not Scribe } && !Growth.IsSpecial(hero.HeroNum))
        .OrderByDescending(hero => Tables.HeroInfoDic[hero.HeroNum].rare)];

    /// <summary>
    /// Gives 0 when no free card of this hero is there.
    /// </summary>
    int Card(int hero) => me.Heroes.Find(card => card.HeroNum == hero && card.TroopsNum == 0)?.HeroId ?? 0;

    void GrowHeroes()
    {
        // Makes room before the limit is reached. Spare has the rarest first, so the last five are
        // the least rare.
        if (me.Heroes.Count > me.MaxHeroes - 10)
            Ask("ResolveHero", [Growth.Plain, 5, .. Spare.TakeLast(5).Select(hero => (object)hero.HeroId)]);
        if (me.CountOf(Scrolls.Prop) >= 5 && me.Deeds.ContainsKey("formation"))
            Ask("GetHeroCard", 0, 5, 1);
        FillTroops();
        // The level plus three for each troop number decides who learns: level 10 in troop 1
        // counts 13 and goes before level 8 in troop 2 with 14. A quarter of the props is used at
        // a time, rounded up, so 10 give 3 and the last one is used too.
        foreach (var prop in Growth.ExperienceProps.Reverse())
            while (me.CountOf(prop) > 0 && AtHome.Where(hero => hero.HeroLv < Levels.Highest).MinBy(hero => hero.HeroLv + 3 * hero.TroopsNum) is { } pupil)
                Ask("UseHeroExpProp", pupil.HeroId, prop, (me.CountOf(prop) + 3) / 4);
        AtHome.ForEach(Improve);
    }

    /// <summary>
    /// Adds at most one hero to each troop per call, in the next free place, and leaves out a hero
    /// whose number the troop already has.
    /// </summary>
    void FillTroops()
    {
        for (var troop = 1; troop <= me.TroopCount; troop++)
            if (me.HeroesOf(troop).Count() is < TroopEffects.Places and var count && Spare.Find(hero => me.HeroesOf(troop).All(other => other.HeroNum != hero.HeroNum)) is { } best)
                Ask("TroopsAddHero", best.HeroId, troop, count + 1);
    }

    void Improve(Hero hero)
    {
        if (hero.ReMainPoint > 0)
            Ask("HeroAddPoint", hero.HeroId, hero.ReMainPoint, 0, 0, 0);
        var talent = hero.HeroSkillList[Growth.TalentSlot];
        // A price above zero means there is a further step. The talent may rise while its level is
        // within a third of the hero's, so level 3 needs a hero of level 9.
        if (Growth.SkillStep(Tables.SkillInfoDic[$"{talent.ST}_{talent.SNum}"].Rare, talent.SLv) is > 0 and var price && price <= me.SkillExperience && talent.SLv <= hero.HeroLv / 3)
            Ask("UpHeroSkill", hero.HeroId, Growth.TalentSlot);
        // Looks for a piece where the hero wears none of its type that is as rare or rarer.
        if (Pieces.Find(piece => !hero.HeroEquipList.Exists(worn => Tables.EquipInfoDic[worn] is var other && other.type == piece.type && other.rare >= piece.rare)) is { } better)
            Ask("HeroEquip", hero.HeroId, 1, better.id);
        if (hero.AdvLv < 2 && Spare.Find(card => card.HeroNum == hero.HeroNum) is { } twin)
            Ask("HeroAdvance", hero.HeroId, 1, twin.HeroId);
    }

    // ---- soldiers ----

    int Soldiers => me.Soldiers.Sum(kind => kind.SoldierCount) + me.Heroes.Sum(hero => hero.SoldierCount + hero.MinorWoundCount);

    static int Ranks(Hero hero) => Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv);

    void Heal()
    {
        // One healing at a time. The request begins with the number of kinds, followed by three
        // values for each.
        if (me.WorkAt(CityWork.Hospital) == null && Army.In(me, SoldierState.Wounded).ToList() is [_, ..] wounded)
            Ask("CureSoldier", [wounded.Count, .. wounded.SelectMany(kind => new object[] { kind.SoldierT, kind.SoldierLv, kind.SoldierCount })]);
        if (Helps.Flag(me.WorkAt(CityWork.Hospital)?.Help) == 1)
            Ask("ApplyUnionHelp", (int)HelpKind.Healing, 0);
    }

    /// <summary>Of the best tier, until the heroes could be filled with it.</summary>
    void Train()
    {
        if (Grows)
            soldiersKept = Soldiers;
        for (var kind = 1; kind <= TroopEffects.Places && (Grows || Soldiers < soldiersKept); kind++)
        {
            if (me.WorkAt(kind) != null || Highest((int)Limits.Barracks(kind)) is not { Level: > 0 } barracks)
                continue;
            var best = Tables.SoldierInfoDic.Values.Where(info => info.type == kind && (info.Recruit_ScienceNum == 0 || LevelOf(info.Recruit_ScienceNum) > 0)).MaxBy(info => info.level)!;
            // Counts the places not yet held by the best tier, less the soldiers of it that stand
            // ready: 1000 ranks with 600 filled and 150 ready lack 250. Soldiers of a lower tier
            // count as missing.
            var lacking = me.Heroes.Where(hero => hero.FightPOSNum == kind).Sum(hero => Ranks(hero) - (hero.SoldierLv == best.level ? hero.SoldierCount : 0))
                - Army.Count(me, kind, best.level, SoldierState.Ready);
            var count = Math.Min(Limits.Training(barracks.Level), lacking);
            // Shrinks the order until it can be paid for. It may drop to zero or below, and then
            // nothing is sent.
            while (count > 0 && !CanSpare(count * best.Recruit_food, count * best.Recruit_wood, count * best.Recruit_stone, count * best.Recruit_iron))
                count -= 50;
            if (count > 0)
                Ask("RecruitSoldier", kind, best.level, count);
        }
    }

    /// <summary>The first troop has the first choice, and takes the tier of which it gets the most strength.</summary>
    void Conscript()
    {
        foreach (var hero in AtHome)
        {
            int Kept(int tier) => hero.SoldierLv == tier ? hero.SoldierCount : 0;
            int Led(int tier) => Math.Min(Ranks(hero), Kept(tier) + Army.Count(me, hero.FightPOSNum, tier, SoldierState.Ready));
            // Weighs number against tier: 300 of tier 3 give 1200 and beat 500 of tier 1 with
            // 1000. Soldiers already led count for their own tier alone, so the hero changes tier
            // only when the total gains by it.
            var best = Enumerable.Range(1, 5).MaxBy(tier => Led(tier) * (tier + 1));
            if (Led(best) > Kept(best))
                Ask("HeroAddSoldier", 1, hero.HeroId, hero.FightPOSNum, best, Led(best) - Kept(best));
        }
    }
}
