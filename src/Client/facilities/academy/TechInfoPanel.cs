namespace Marrowgate.Client;

/// <summary>One science: what its next level brings and takes. Opened with its number.</summary>
public sealed partial class TechInfoPanel : PanelBase<TechInfoPanel>
{
    public int ScienceNum { get; private set; }
    /// <summary>The player's record; none before the first research.</summary>
    Science? Science_Now;
    List<ScienceInfo> ScienceInfo_List = [];
    /// <summary>Both are the first level while there is none, and the last when that is reached.</summary>
    ScienceInfo ScienceInfo_Now = null!, ScienceInfo_Next = null!;
    /// <summary>What the server makes of the table's time. Until it has said so nothing is shown, and so nothing bought.</summary>
    float? buffcount;
    readonly FinishNow finishNow = new();

    int Level => Science_Now?.Lv ?? 0;
    bool IsHighest => Level >= ScienceInfo_List.Count;
    bool IsRunning => Science_Now is { UpReMainTime: > 0 };
    int NeedTime => (int)(ScienceInfo_Next.NeedTime * buffcount!.Value);

    public override void Init(params object[] args)
    {
        base.Init(args);
        ScienceNum = (int)args[0];
    }

    public override void OnShowing()
    {
        const int research = 3;
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        finishNow.Bind(skin.Need<Button>("SpeedResearchBtn"), () => GameMgr.Ask("CSLogic_SpeedStudyCompleteOfRubine", ScienceNum),
            () => skin.Need("Expedite").Active ? Science_Now!.UpReMainTime : null);
        skin.Need<Button>("SpeedUpBtn").Clicked += () => PanelMgr.instance.OpenPanel<AddSpeedPanel>("", research, Science_Now!);
        skin.Need<Button>("ResearchBtn").Clicked += () =>
        {
            GameMgr.Ask("CSLogic_StudyScience", ScienceNum);
            ClosePanel();
        };
        if (TechPanel.instance is { } tree)
            tree.Choose(ScienceNum);
        else
            StandAlone();
        Listen("SCLogic_GetTechInfo2", GetTechInfoBack);
        Watch("TechChangeInfo", _ => OnScienceChanged());
        WatchStock(OnStockChanged);
        Watch("Bonus_Event", _ =>
        {
            if (!IsRunning)     // no bonus changes the price of a work under way
                AskForTimes();
        });
        AskForTimes();
    }

    static void AskForTimes()
    {
        const int forDetail = 2;
        GameMgr.Ask("CSLogic_GetTechInfo", forDetail);
    }

    /// <summary>Without the tree it is a window in the middle.</summary>
    void StandAlone()
    {
        skin.Position = default;
        skin.Need("Beside").Active = skin.Need("Window").Active = true;
        skin.Need<Button>("Beside").Clicked += ClosePanel;
    }

    public override void OnClosing()
    {
        TechPanel.instance?.Choose(0);
        CityPanel.instance?.IsNeedHighlight();
    }

    /// <summary>Goes on to another science, with what the server said last.</summary>
    public void ShowScience(int num)
    {
        ScienceNum = num;
        TechPanel.instance?.Choose(num);
        Refresh();
    }

    void GetTechInfoBack(ProtocolBytes proto)
    {
        buffcount = proto.GetFloat();
        TechPanel.ReadResearch(proto);
        OnScienceChanged();
    }

    void OnScienceChanged()
    {
        if (skin.Need("Expedite").Active && !IsRunning)
            finishNow.WorkEnded();
        Refresh();
    }

    void Refresh()
    {
        if (buffcount is null)
            return;
        if (!GetInfo())
        {
            ClosePanel();
            return;
        }
        ShowPage();
        ScienceOnClick();
    }

    /// <summary>False when the table has no such science.</summary>
    bool GetInfo()
    {
        ScienceInfo_List = Data.Instance.ScienceInfoList.FindAll(info => info.Num == ScienceNum);
        if (ScienceInfo_List.Count == 0)
            return false;
        Science_Now = Player.Instance.ScienceList.Find(s => s.Num == ScienceNum);
        (ScienceInfo_Now, ScienceInfo_Next) = (At(Math.Max(1, Level)), At(Level + 1));
        return true;

        ScienceInfo At(int level) => ScienceInfo_List.Find(info => info.Lv == level) ?? ScienceInfo_List[^1];
    }

    // ---- what it is and brings ----

    void ShowPage()
    {
        skin.Need<Text>("Bg/Title").Content = ScienceInfo_Next.Name;
        skin.Need<Image>("Flag/Icon/Img").Sprite = $"TechPanel/{ScienceNum}";
        skin.Need<Text>("Flag/Name").Content = ScienceInfo_Now.Name;
        skin.Need<Text>("Flag/Des").Content = ScienceInfo_Now.Des;
        TechPanel.ShowLevel(skin.Need<Image>("Flag/Slider/Img"), skin.Need<Text>("Flag/Slider/Text"), Level, ScienceInfo_List.Count);
        skin.Need<Text>("LV/NowLv").Content = $"{{等级}}{Level}";
        skin.Need<Text>("LV/NextLv").Content = $"{{等级}}{Level + 1}";
        skin.Need("LV/ArrowImg").Active = skin.Need("LV/NextLv").Active = !IsHighest;
        skin.Need<Text>("ResearchBtn/Cost").Content = Function.Instance.RetTime_Val(NeedTime);
        ShowPrice();
        ShowGains();
    }

    /// <summary>Rubies for finishing at once: for the time that is left, or for all that the level takes.</summary>
    void ShowPrice()
    {
        var next = ScienceInfo_Next;
        int price = IsRunning
            ? Function.Instance.GetNeedRubineNumber((int)Science_Now!.UpReMainTime, 0, 0, 0, 0, 0)
            : Function.Instance.GetNeedRubineNumber(NeedTime, next.NeedWood, next.NeedFood, next.NeedStone, next.NeedIron, 0);
        skin.Need<Text>("SpeedResearchBtn/Cost").Content = $"{price:N0}";
    }

    void ShowGains()
    {
        var (value, power) = Level > 0 ? (ScienceInfo_Now.FunValue, ScienceInfo_Now.Power) : (0, 0);
        var (moreValue, morePower) = (ScienceInfo_Next.FunValue - value, ScienceInfo_Next.Power - power);
        string gain = Percent(moreValue);
        ShowGain("Info/Info1", ScienceInfo_Now.FunDes, Level == 0 && gain != "" ? "0" : Percent(value), gain);
        ShowGain("Info/Info2", "{文明度}", $"{power:N0}", morePower == 0 ? "" : $"{morePower:N0}");
    }

    void ShowGain(string line, string name, string now, string more)
    {
        skin.Need<Text>(line).Content = name;
        skin.Need<Text>($"{line}/NowText").Content = now;
        skin.Need<Text>($"{line}/Plus").Content = more == "" ? "" : $"+{more}";
    }

    /// <summary>Nothing for a science that raises no number.</summary>
    static string Percent(float share) => share < 0.001f ? "" : $"{share * 100:N1}%";
}
