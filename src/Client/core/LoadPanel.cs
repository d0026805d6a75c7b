namespace Marrowgate.Client;

/// <summary>
/// Covers the screen between entering a game server and the first view of the city: fills a bar while the data arrive,
/// opens the main screen and the city beneath itself, and goes when the city stands. Battles that the server started
/// meanwhile open after it.
/// </summary>
public sealed class LoadPanel : PanelBase<LoadPanel>
{
    /// <summary>Reading one of these takes a frame or more.</summary>
    static readonly string[] LargeSkins = [nameof(WorldSpacePanel), nameof(NewFieldBuildPanel)];

    Image Value = null!;

    /// <summary>The server has sent the player's data.</summary>
    public bool DateIsOk;
    public bool CityLoadOK;

    // What waits until it is closed.
    public bool OpenRoomPanel, OpenFB, OpenLord, OpenCityFight;
    public RoomInfo? roomInfo;
    public int teamId;
    /// <summary>Of the lord challenge and the siege.</summary>
    public int cityNum;
    public int PFtype;

    public override void OnShowing()
    {
        var logo = skin.Need<Image>("Logo");
        logo.Sprite = $"LogoAndIcon/{Root.instance.LanguageNum}";
        logo.UseNaturalSize();
        Value = skin.Need<Image>("ProImg/Value");
        Value.Fill = 0;
        ShowTip(skin.Need<Text>("ProImg/Tips"));
        if (Root.instance.International)
            skin.Need("BottomPage").Active = false;
        Run(Load());
        Run(ReadAhead());
    }

    static void ShowTip(Text line)
    {
        var tips = Data.Instance.GameTipsList;
        line.Content = tips.Count == 0 ? "" : "{小贴士}:" + tips[Function.Instance.GetRandomNext(0, tips.Count)];
    }

    /// <summary>While the bar fills, the skins and pictures of what comes after it are read.</summary>
    IEnumerator<Wait> ReadAhead()
    {
        yield return Wait.Frame;
        CityPanel.ReadGroundAhead();
        yield return Wait.Frame;
        Pages.ReadAhead(Skins.PicturesOf(nameof(MainPanel)), Stage.Current.PixelsPerUnit);
        foreach (string map in LargeSkins)
        {
            yield return Wait.Frame;
            Skins.Prepare(map);
        }
        while (!DateIsOk)
            yield return Wait.Frame;
        CityPanel.ReadBuildingsAhead();
    }

    IEnumerator<Wait> Load()
    {
        for (; Value.Fill < 0.8f; Value.Fill += Clock.Frame)
            yield return Wait.Frame;
        for (; !DateIsOk; Creep())
            yield return Wait.Frame;
        PanelMgr.instance.OpenPanel<MainPanel>();
        PanelMgr.instance.OpenPanel<CityPanel>();
        // What the server has opened meanwhile, such as the goods of an unfinished purchase, must not lie under the city.
        PanelMgr.instance.LowerGround();
        skin.Index = int.MaxValue;
        for (; !CityLoadOK; Creep())
            yield return Wait.Frame;
        // The first frame with the city asks for its pictures. Without them it would appear piece by piece.
        do
            yield return Wait.Frame;
        while (Pages.AreBeingRead);
        for (; Value.Fill < 1; Value.Fill += 2 * Clock.Frame)
            yield return Wait.Frame;
        MusicMgr.Instance.PlayBGM(MusicMgr.BGM1, true);
        ClosePanel();
    }

    /// <summary>On a slow line the data take a minute, and a bar that stands still looks stuck. This one never gets there by itself.</summary>
    void Creep()
    {
        const float almost = 0.98f, seconds = 20;
        Value.Fill += Math.Max(0, almost - Value.Fill) * Clock.Frame / seconds;
    }

    public override void OnClosed()
    {
        if (NewGuidanceManager.instance is { Alive: true } tutorial)
            tutorial.SendGetNewPlayerGuidanceNum();
        var panels = PanelMgr.instance;
        if (OpenRoomPanel && roomInfo is not null)
        {
            panels.OpenPanel<WorldSpacePanel>();
            panels.OpenPanel<RoomInfoPanel>("", roomInfo);
        }
        if (OpenFB && teamId != 0)
        {
            panels.OpenPanel<TeamFightPanel>("", teamId);
            panels.OpenPanel<FBLoadPanel>();
        }
        if (OpenLord && cityNum != 0)
        {
            panels.OpenPanel<ChallengeFLPanel>();
            panels.OpenPanel<PFightPanel>("", cityNum, PFtype);
        }
        if (OpenCityFight && cityNum != 0)
        {
            panels.OpenPanel<CityFightPanel>("", cityNum);
            panels.OpenPanel<FBLoadPanel>();
        }
    }
}
