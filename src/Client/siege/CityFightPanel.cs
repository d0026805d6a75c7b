using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The map of a siege. This file holds how it opens and closes.</summary>
public sealed partial class CityFightPanel : BattleMap
{
    const string SimpleModeSetting = "IsSimpleModel";
    /// <summary>As much of the field as fits: a fortress lies far from the gates that its armies are sent to.</summary>
    const float OpeningZoom = 0;

    public static CityFightPanel? instance => Opened<CityFightPanel>();

    /// <summary>The besieged place.</summary>
    public int CityNum { get; private set; }
    public CityFightMapNativeData data = null!;
    /// <summary>The layout is shown to be changed, and the server isn't asked.</summary>
    public bool isEditorModel;
    /// <summary>The player's side; none until his troops have told it.</summary>
    public CityFightAscription MyAsc;
    public readonly List<AscInfo> ascInfos = [];
    public readonly OccupyData occupyData = new();
    public Toggle SimpleModelBtn = null!;

    public AscInfo? MyAscInfo => ascInfos.Find(side => side.unionId == Player.Instance.UnionId);

    protected override GlobalMaskType MaskType => GlobalMaskType.CityFightPanel;
    protected override bool MailBtnClearsTip => false;

    protected override BattleMapParts Parts { get; } = new(
        Ground: "MapScroll/Mask/Content", Troops: "UI/RightCenter/UseTeamListTran", Chat: "UI/LeftBottom/ChatTran", Mail: "UI/LeftBottom/MailBtn",
        Title: "UI/Top/FightNameText", Time: "UI/Top/BgImg/EndTimeTickText", Leave: "UI/Top/CloseBtn");

    public static string TitleOf(int cityNum) => Data.Instance.Tables.LandFace(cityNum)?.LandFaceName + " {争夺战}";

    public override void Init(params object[] args)
    {
        base.Init(args);
        CityNum = (int)args[0];
        isEditorModel = Settings.Get(EditorSetting, false);
        data = CityFightMapData.Instance.GetCityBuildData(CityNum) ?? throw new ArgumentException($"The place {CityNum} can't be besieged");
    }

    public override void OnShowing()
    {
        base.OnShowing();
        FightNameText.Content = TitleOf(CityNum);
        LoadBuild();
        BindSimpleMode();
        ListenToMarches();
        ListenToFights();
        ListenToState();
        BindScores();
        if (isEditorModel)
        {
            BindEditor();
            return;
        }
        MapScroll.Node.Need<MapZoom>("").JumpTo(OpeningZoom);
        BindGates();
        RequestOpenCityFightPanel();
    }

    protected override void Step()
    {
        base.Step();
        occupyData.Next(Clock.Passed);
        UpdateDoorOccupyUI();
    }

    /// <summary>The city comes back, unless something else is there to look at.</summary>
    public override void OnClosed()
    {
        if (CityPanel.instance is null && CityFightJoinPanel.instance is null)
            MainPanel.instance?.ComeBackToCity();
    }

    public void RequestOpenCityFightPanel() => GameMgr.Ask("CSLogic_GetAllCityFightInfo", CityNum);

    /// <summary>The map stays until the server closes it.</summary>
    public void RequestQuiteFight() => GameMgr.Ask("CSLogic_QuitCityFight", CityNum);

    protected override string LeaveQuestion => "{siege.leave}";
    protected override void RequestLeave() => RequestQuiteFight();

    // ---- simple mode: one soldier stands for a troop ----

    void BindSimpleMode()
    {
        if (!Settings.Has(SimpleModeSetting))
            Settings.Set(SimpleModeSetting, 1);
        SimpleModelBtn = skin.Need<Toggle>("UI/Top/SimpleModelBtn");
        SimpleModelBtn.On = Settings.Get(SimpleModeSetting, 1) == 1;
        SimpleModelBtn.Changed += on =>
        {
            Settings.Set(SimpleModeSetting, on ? 1 : 0);
            Run(ResetSimpleModel(on));
        };
    }

    /// <summary>One troop a frame: all formations at once would make the map stutter.</summary>
    IEnumerator<Wait> ResetSimpleModel(bool isSimpleMode)
    {
        SimpleModelBtn.Interactable = false;
        foreach (var troop in allTroops.Values.ToList())
        {
            yield return Wait.Frame;
            if (!troop.Alive)
                continue;
            troop.IsSimpleMode = isSimpleMode;
            troop.ReLoadArmyObj();
        }
        SimpleModelBtn.Interactable = true;
    }

    /// <summary>Slides a part of the screen to another place.</summary>
    public static IEnumerator<Wait> MoveAction(Node rect, Vector2 end, float moveTime, Action? callBack, Func<float, float>? ease)
    {
        var start = rect.Anchored;
        for (float time = 0; time < moveTime; time += Clock.Frame)
        {
            rect.Anchored = Vector2.Lerp(start, end, ease?.Invoke(time / moveTime) ?? time / moveTime);
            yield return Wait.Frame;
        }
        rect.Anchored = end;
        callBack?.Invoke();
    }
}
