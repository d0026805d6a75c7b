namespace Marrowgate.Client;

// The rules of the game as they apply to this player. The numbers are in Shared/Rules, for the server, too.
public sealed partial class Function
{
    static Player Me => Player.Instance;

    /// <summary>0 without one.</summary>
    static int CityHallLv => Me.BuildOf(BuildTypeEnum.ShiZhengTing)?.BulidLv ?? 0;

    /// <summary>Soldiers that a hero may lead.</summary>
    public int RetHeroMaxSolider(int HeroLv, int AdvLv) => Limits.HeroSoldiers(HeroLv, AdvLv);

    public int MaxTroopCount() => Limits.Troops(CityHallLv);
    /// <summary>The level of the city hall that opens the next troop.</summary>
    public int TroopAddNestLv() => Limits.NextTroopAt(CityHallLv);

    /// <summary>How many soldiers of a kind, 1 to 4, are trained at once.</summary>
    public int MaxTrain(int type) =>
        type is >= 1 and <= 4 && Me.BuildList.FindLast(b => b.BulidType == Limits.Barracks(type)) is { } barracks
            ? Limits.Training(barracks.BulidLv) : 0;

    public int MaxCureCapacity() =>
        Me.BuildList.Where(b => b.BulidType == BuildTypeEnum.YiYuan).Sum(b => Limits.HospitalBeds(b.BulidLv));

    /// <summary>What a troop can carry, with the sciences that raise it.</summary>
    public int GetTroopBearLoad(int TroopsNum) =>
        Limits.Load(Me.HeroList.Where(h => h.TroopsNum == TroopsNum), GetSoldierInfo, 1 + ScienceValue(1071) + ScienceValue(1131));

    float ScienceValue(int num) =>
        Me.ScienceList.Find(s => s.Num == num) is { } science ? GetScienceInfo(num, science.Lv)?.FunValue ?? 0 : 0;

    /// <summary>How many buildings of a type may stand.</summary>
    public int MaxBuildCount(int BT) => BuildingLimits.Most(BT);

    /// <summary>Whether the city hall allows one more building of any type.</summary>
    public bool HasNewBuildNeed()
    {
        var levels = Data.Instance.BuildUnLockInfo;
        if (CityHallLv == 0 || !levels.TryGetValue(Math.Min(CityHallLv, levels.Count), out var items))
            return false;
        var allowed = Limits.Allowed(items);
        return Enumerable.Range(1, 21).Any(type => Me.BuildList.Count(b => (int)b.BulidType == type) < allowed.GetValueOrDefault(type));
    }

    // ---- growing ----

    public int GetAddSpeedTime(int PropId) => SpeedUps.Seconds(PropId);
    /// <summary>Experience that a hero's skill needs for its next level.</summary>
    public int GetSkillUpExp(HeroSkill hskill) =>
        GetSkillInfo($"{hskill.ST}_{hskill.SNum}") is { } skill ? Growth.SkillStep(skill.Rare, hskill.SLv) : 0;
    /// <summary>Skill experience for converting a hero.</summary>
    public int SkillAddVal(int HeroNum) => Growth.HeroCard(HeroNum, GetHeroInfo(HeroNum).rare);

    /// <summary>First the heroes in troops by their places, then the others from the rarest down.</summary>
    public void SortHeroList()
    {
        var heroes = Me.HeroList;
        var inTroops = heroes.Where(h => h.TroopsNum > 0).OrderBy(h => h.TroopsNum).ThenBy(h => h.FightPOSNum);
        var others = heroes.Where(h => h.TroopsNum <= 0).OrderByDescending(h => GetHeroRare(h.HeroNum))
            .ThenByDescending(h => h.AdvLv).ThenByDescending(h => h.HeroLv).ThenBy(h => h.HeroNum);
        Me.HeroList = [.. inTroops, .. others];
    }
}
