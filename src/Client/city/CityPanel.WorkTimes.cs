namespace Marrowgate.Client;

// Training, healing and research: a badge over their buildings shows the time that is left.
public sealed partial class CityPanel
{
    const string WorkBadge = "FunTimeBtn";
    /// <summary>Kinds of work; 1 to 4 are those of the barracks.</summary>
    public const int Healing = 5, Research = 6;

    /// <summary>Kind as the messages count them; IsOk asks the server whether it is done.</summary>
    sealed record Work(int Kind, BuildTypeEnum Building, string IsOk);

    static readonly Work[] Works =
    [
        new(1, BuildTypeEnum.BuBingYing, "CSLogic_RecruitSoldierIsOk"), new(2, BuildTypeEnum.BaChang, "CSLogic_RecruitSoldierIsOk"),
        new(3, BuildTypeEnum.MaJiu, "CSLogic_RecruitSoldierIsOk"), new(4, BuildTypeEnum.JiXieChang, "CSLogic_RecruitSoldierIsOk"),
        new(Healing, BuildTypeEnum.YiYuan, "CSLogic_CureSoldierIsOk"), new(Research, BuildTypeEnum.XueYuan, "CSLogic_StudyScienceIsOk"),
    ];

    /// <summary>The science that is being studied.</summary>
    public int ScienceId;
    /// <summary>Seconds that the last work of each kind took in all.</summary>
    readonly Dictionary<int, int> wholeTimes = [];

    /// <summary>Tells the times of one kind of work, or with 0 those of all.</summary>
    void CityCountDownInfoBack(ProtocolBytes proto)
    {
        int changed = proto.GetInt();
        foreach (var work in Works)
        {
            if (changed != 0 && changed != work.Kind)
                continue;
            if (work.Building == BuildTypeEnum.XueYuan)
                ScienceId = proto.GetInt();
            long left = proto.GetLong();
            wholeTimes[work.Kind] = proto.GetInt();
            ShowBuildFunTime(work, left);
        }
    }

    /// <summary>The server has been asked whether a work is done, and may still count seconds.</summary>
    public void GoOn(int kind, long left)
    {
        if (left > 0 && Array.Find(Works, work => work.Kind == kind) is { } work)
            ShowBuildFunTime(work, left);
    }

    void ShowBuildFunTime(Work work, long left)
    {
        string name = $"Work{work.Kind}";
        StopRoutine(name);
        RemoveFunBtn(work);
        if (left > 0)
            Run(ShowFunTimeTxt(work, left, wholeTimes.GetValueOrDefault(work.Kind)), name);
        else if (work.Building == BuildTypeEnum.YiYuan)
            HospitalHelpSet(0);
    }

    IEnumerator<Wait> ShowFunTimeTxt(Work work, long left, int all)
    {
        var badges = AddFunBtn(work);
        yield return Wait.For(Countdown.From(left, seconds => badges.ForEach(badge => ShowTime(badge, seconds, all))));
        RemoveFunBtn(work);
        if (work.Kind <= Limits.SoldierKinds)
            GameMgr.Ask(work.IsOk, work.Kind);
        else
            GameMgr.Ask(work.IsOk);
    }

    /// <summary>A building that is being raised shows that instead.</summary>
    List<Node> AddFunBtn(Work work)
    {
        var badges = PlacesOf(work).Where(obj => Above(obj, UpgradeBar) is null).Select(obj => AddAbove(obj, WorkBadge)).ToList();
        foreach (var badge in badges)
            badge.Need<Image>("Img").Sprite = $"CityPanel/FunIcon/{work.Kind}";
        return badges;
    }

    void RemoveFunBtn(Work work)
    {
        foreach (var obj in PlacesOf(work))
            Above(obj, WorkBadge)?.Destroy();
    }

    List<Node> PlacesOf(Work work) => [.. All(work.Building).SelectMany(ObjectsOf)];
}
