/*
 * Gives a player three heroes and a first body of soldiers, and tells the client what the player
 * has. Create fills the lists that are kept with the player, and goes through Add, which any other
 * giver of heroes can call as well. Enter turns those lists into five messages: heroes, troops,
 * skills, soldiers and sciences. Troops are the exception, as their list is made up from the
 * hall's level at each entry. In the messages each list is led by its count, and the order of the
 * numbers is the format.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<Hero> Heroes { get; set; } = [];
    public List<StoreSkill> Skills { get; set; } = [];
    public List<StoreSoldier> Soldiers { get; set; } = [];
    public List<Science> Sciences { get; set; } = [];
}

/// <summary>Heroes, their soldiers and what they know.</summary>
public sealed class Heroes(Game game) : Feature(game)
{
    /// <summary>
    /// Equal numbers for different things: the first goes out as a troop's state, the second is
    /// kept as the state of soldiers.
    /// </summary>
    const int InCity = 1, ReadySoldiers = 1;

    /// <summary>Three heroes of middling fame, and men for them.</summary>
    public override void Create(Player player)
    {
        // The first three in the table's order, so each new lord gets the same ones; a table with
        // fewer of them gives fewer.
        foreach (var info in Game.Tables.HeroInfoDic.Values.Where(info => info.rare == 3).Take(3))
            Add(player, info);
        player.Soldiers.Add(new StoreSoldier { SoldierT = 1, SoldierLv = 1, SoldierState = ReadySoldiers, SoldierCount = 300 });
    }

    public static Hero Add(Player player, HeroInfo info)
    {
        // The id is one above the highest in this player's list. DefaultIfEmpty puts a 0 in an
        // empty list, where Max would throw, so the first three heroes get 1, 2 and 3. Ids are
        // unique within one player only.
        var hero = new Hero
        {
            HeroId = player.Heroes.Select(other => other.HeroId).DefaultIfEmpty().Max() + 1,
            HeroNum = info.HeroNum,
            UpExp = 100,
            AD = info.AttakeCount, DEF = info.DefendCount, DMG = info.DestroyCount, SP = info.SpeedCount,
            HeroSkillList =
            [
                new HeroSkill { Lock = 1, ST = info.CanGetSkillType0, SNum = info.CanGetSkillNum0, SLv = 1 },
                new HeroSkill(), new HeroSkill(),
            ],
        };
        player.Heroes.Add(hero);
        return hero;
    }

    public override void Enter(Player player)
    {
        SendHeroes(player);
        SendTroops(player);
        player.Send("SCLogic_StoreSkillDateBack", [player.Skills.Count, .. player.Skills.SelectMany(skill =>
            new[] { skill.ST, skill.SNum, skill.ResearchPro, skill.UseCount, skill.MaxUseCount })]);
        player.Send("SCLogic_StoreSoldierDateBack", [player.Soldiers.Count, .. player.Soldiers.SelectMany(soldiers =>
            new[] { soldiers.SoldierT, soldiers.SoldierLv, soldiers.SoldierState, soldiers.SoldierCount })]);

        // Built step by step, unlike the two lists above, because the remaining time goes out as a
        // long among the ints.
        var sciences = player.Message("SCLogic_ScienceDateBack");
        sciences.AddInt(player.Sciences.Count);
        foreach (var science in player.Sciences)
        {
            sciences.AddInts(science.Num, science.Lv);
            sciences.AddLong(science.UpReMainTime);
        }
        player.Send(sciences);
    }

    static void SendHeroes(Player player)
    {
        var list = player.Message("SCLogic_HeroDateBack");
        list.AddInt(player.Heroes.Count);
        foreach (var hero in player.Heroes)
        {
            list.AddInts(hero.HeroId, hero.Lock, hero.HeroNum, hero.HeroLv, hero.AdvLv, hero.CurrentExp, hero.UpExp);
            list.AddInts(hero.SoldierT, hero.SoldierLv, hero.SoldierCount, hero.MinorWoundCount, hero.AD, hero.DEF, hero.DMG, hero.SP);
            list.AddInts(hero.AddPointAD, hero.AddPointDEF, hero.AddPointDmg, hero.AddPointSp, hero.ReMainPoint);
            list.AddInts(hero.TroopsNum, hero.FightPOSNum, hero.IsJJC, hero.IsStudy);
            list.AddInt(hero.HeroSkillList.Count);
            foreach (var skill in hero.HeroSkillList)
                list.AddInts(skill.Lock, skill.ST, skill.SNum, skill.SLv);
            list.AddInts([hero.HeroEquipList.Count, .. hero.HeroEquipList]);
        }
        player.Send(list);
    }

    /// <summary>As many as the city hall allows, all at home.</summary>
    static void SendTroops(Player player)
    {
        // The troops are numbered from 1 up to this count, so a higher hall adds numbers at the
        // end and leaves the earlier ones as they were.
        var count = Limits.Troops(player.HallLevel);
        var list = player.Message("SCLogic_TroopsDateBack");
        list.AddInt(count);
        for (var number = 1; number <= count; number++)
        {
            list.AddInt(number);
            list.AddFloat(0);
            list.AddFloat(0);
            list.AddInts(InCity, 0, 0, 0);
        }
        player.Send(list);
    }
}
