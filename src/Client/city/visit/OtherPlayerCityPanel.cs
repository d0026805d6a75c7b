namespace Marrowgate.Client;

/// <summary>A look at the city of another player, who can be given a like. It takes the place of the own city or of the field.</summary>
public sealed class OtherPlayerCityPanel : PanelBase<OtherPlayerCityPanel>
{
    /// <summary>Clips of the heart.</summary>
    const string MayLike = "1", Liking = "2", Liked = "3";

    /// <summary>From where a visit may have been asked for.</summary>
    static readonly string[] Lists = ["RankListPanel", "PersonalInfoPanel", "ChatPanel", "ActiveRankPanel", "UnionMebPanel", "OtherUnionListPanel"];

    enum Ground { None, City, Field }

    public OtherPlayerBuildsInfo buildsInfo = null!;
    /// <summary>What was closed for the visit, and comes back after it.</summary>
    Ground CloseCityPanel;
    CityView view = null!;
    Figure ani = null!;

    public bool IsDrawn { get; private set; }

    public override void Init(params object[] args)
    {
        base.Init(args);
        buildsInfo = (OtherPlayerBuildsInfo)args[0];
    }

    public override void OnShowing()
    {
        MakeRoom();
        ani = skin.Need<Figure>("Active/ActiveBack/ActiveBtn/zanaixin");
        ani.Play(buildsInfo.isCanActive ? MayLike : Liked);
        skin.Need<Text>("PlayerName/PlayerNameText").Content = $"[{Text.Literal(buildsInfo.otherName)}]{{的城市}}";
        ShowLikes();
        skin.Need<Button>("Active/ActiveBack/ActiveBtn").Clicked += Like;
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;

        view = new(skin.Need("Mask/di"), new MeshInfo());
        view.DressWall(buildsInfo.CityWallFacade);
        Run(ShowPageInfo());
        MusicMgr.Instance.PlayOneShot("lockhero", 1);
    }

    void MakeRoom()
    {
        if (CityPanel.instance is { } city)
        {
            CloseCityPanel = Ground.City;
            city.ClosePanel();
        }
        if (NewFieldBuildPanel.instance is { } field)
        {
            CloseCityPanel = Ground.Field;
            field.ClosePanel();
        }
        if (CloseCityPanel == Ground.None)
            return;
        foreach (string list in Lists)
            PanelMgr.instance.ClosePanel(list);
    }

    public override void OnClosed()
    {
        // A jump has led away from the visit, or a battle or a room has called.
        bool isElsewhere = CityPanel.instance is not null || NewFieldBuildPanel.instance is not null || WorldSpacePanel.Instance is not null || BattleMap.IsAnyOpen;
        if (CloseCityPanel == Ground.None || isElsewhere)
            return;
        // The ground comes back in front of everything; a window that it buried could be neither seen nor opened again.
        var windows = skin.Parent!.Children.Where(window => window != MainPanel.instance?.skin).ToList();
        if (CloseCityPanel == Ground.City)
            PanelMgr.instance.OpenPanel<CityPanel>();
        else
            PanelMgr.instance.OpenPanel<NewFieldBuildPanel>();
        foreach (var window in windows)
            window.Index = int.MaxValue;
    }

    IEnumerator<Wait> ShowPageInfo()
    {
        yield return Wait.For(view.Draw(buildsInfo.otherBuilds, buildsInfo.otherDecBuilds,
            build => view.AddBuilding(build, buildsInfo.MainCityFacade), view.ShowDecorations));
        IsDrawn = true;
        Run(view.NPCMoveIE());
    }

    // ---- likes ----

    void ShowLikes() =>
        skin.Need<Text>("Active/ActiveBack/ActiveText").Content = $"{{为他/她点赞}} <color=#F2D48A>{buildsInfo.activeCount:N0}</color>";

    public void UpdateActiveCount(ulong otherId, int nowCount)
    {
        if (otherId != buildsInfo.OtherPlayerId)
            return;
        buildsInfo.activeCount = nowCount;
        ShowLikes();
    }

    /// <summary>Whether it counts is the server's to say.</summary>
    void Like()
    {
        GameMgr.Instance.RequestAddActive(buildsInfo.OtherPlayerId);
        if (!buildsInfo.isCanActive)
            return;
        buildsInfo.isCanActive = false;
        ani.Play(Liking, 1);
        After(ani.Length(Liking), () => ani.Play(Liked));
        MusicMgr.Instance.PlayOneShot("endscience", 1);
    }
}
