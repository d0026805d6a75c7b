namespace Marrowgate.Client;

/// <summary>The builders, and the facilities that do one work at a time: which of them are busy.</summary>
static class WorkPlaces
{
    public enum State { Locked = -1, Idle, Working, Upgrading }

    /// <summary>In the order of their lines in the list of works.</summary>
    public static readonly BuildTypeEnum[] Facilities =
    [
        BuildTypeEnum.XueYuan, BuildTypeEnum.ChiHouYingDi, BuildTypeEnum.TuShuGuan, BuildTypeEnum.TieJiangPu,
        BuildTypeEnum.BuBingYing, BuildTypeEnum.BaChang, BuildTypeEnum.MaJiu, BuildTypeEnum.JiXieChang,
    ];

    static Player Me => Player.Instance;

    /// <summary>1 to 4 for a barracks, else 0.</summary>
    public static int SoldierKind(BuildTypeEnum? type) => Enumerable.Range(1, Limits.SoldierKinds).FirstOrDefault(kind => Limits.Barracks(kind) == type);

    public static State StateOf(Build? build)
    {
        if (build is null)
            return State.Locked;
        // Scouts, library and smithy go on with their work during an upgrade, once they stand.
        bool stops = build.BulidLv == 0 || build.BulidType == BuildTypeEnum.XueYuan || SoldierKind(build.BulidType) > 0;
        if (stops && build.UpReMainTime > 0)
            return State.Upgrading;
        return IsWorking(build.BulidType) ? State.Working : State.Idle;
    }

    static bool IsWorking(BuildTypeEnum type) => type switch
    {
        BuildTypeEnum.XueYuan => Me.ScienceList.Exists(s => s.UpReMainTime > 0),
        BuildTypeEnum.ChiHouYingDi => Me.HasIdlePatrol == 0,
        BuildTypeEnum.TuShuGuan => Me.HasIdlePos == 0,
        BuildTypeEnum.TieJiangPu => Me.HasIdleMake == 0,
        _ => Me.StoreSoldierList.Exists(s => s.SoldierT == SoldierKind(type) && s.IsInBarracks()),
    };
}
