/*
 * Shows what a building's next level gives and sends the orders to raise it. Init takes the
 * building from the arguments; OnShowing wires the buttons and listeners, fills in the description
 * from the tables and asks the server for the time. The answer arrives in BuildUpTimeBack, which
 * writes it into the shared Build record before ShowPageStateInfo draws the state.
 */
namespace Marrowgate.Client;

/// <summary>Raises a building: what the next level gives, what it takes, and how far it is.</summary>
public sealed partial class CityUpLvPanel : PanelBase<CityUpLvPanel>
{
    /// <summary>The player's own record, so what the server changes in it shows here.</summary>
    public Build? bulid;
    BuildNeed? buildNeed;
    /// <summary>What the server makes of the table's time.</summary>
    float buffcount = 1;
    readonly FinishNow finishNow = new();

    bool IsHighest => bulid!.BulidLv >= Limits.HighestBuildingLevel;

    public override void Init(params object[] args)
    {
        base.Init(args);
        bulid = args.FirstOrDefault() as Build;
    }

    public override void OnShowing()
    {
        // Init leaves null when the first argument is no Build. Returning here, before anything is
        // wired, is what lets the handlers below use bulid without a check.
        if (bulid is null)
        {
            GameMgr.Instance.XFTip("{请先创建该建筑}");
            ClosePanel();
            return;
        }
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        skin.Need<Button>("InfoBtn").Clicked += () =>
        {
            PanelMgr.instance.OpenPanel<CityInfoPanel>("", bulid);
            // Closes only once the other window really stands, so the player isn't left with
            // neither.
            if (CityInfoPanel.instance is not null)
                ClosePanel();
        };
        // The time left counts only while the UpTime node is showing; otherwise the button gets
        // null.
        finishNow.Bind(skin.Need<Button>("AtOnceUpLvBtn"), OnAtOnceUpLvBtn, () => skin.Need("UpTime").Active ? bulid.UpReMainTime : null);
        skin.Need<Button>("UpLvBtn").Clicked += OnUpLvBtn;
        skin.Need<Button>("SpeedUpBtn").Clicked += OnSpeedUpBtn;
        Listen("SCLogic_BuildUpTimeBack", BuildUpTimeBack);
        WatchStock(ShowPrices);
        Watch("Bonus_Event", _ =>
        {
            if (bulid.UpReMainTime == 0)        // no bonus changes the price of a work under way
                AskForTime();
        });
        ShowBuilding(bulid);
    }

    void ShowBuilding(Build build)
    {
        bulid = build;
        CityPanel.instance?.BringIntoView(build);
        ShowDesInfo();
        AskForTime();
    }

    void AskForTime() => GameMgr.Ask("CSLogic_BuildUpTime", bulid!.BulidId);

    /// <summary>The right half waits for this answer. One about a building of nobody says nothing more.</summary>
    void BuildUpTimeBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        if (Player.Instance.BuildList.Find(b => b.BulidId == id) is { } build)
        {
            // These reads must keep the message's order after the id: long, int, float. Each one
            // moves on through the same buffer.
            build.UpReMainTime = proto.GetLong();
            build.AllTime = proto.GetInt();
            buffcount = proto.GetFloat();
            MainPanel.instance?.ShowBuildListCout();
        }
        ShowPageStateInfo();
    }

    // ---- what the next level gives ----

    public void ShowDesInfo()
    {
        var (type, level) = ((int)bulid!.BulidType, bulid.BulidLv);
        if (Function.Instance.GetBulidInfo(type) is not { } info)
            return;
        // At the highest level there is no next row, so the needs of the present one are read.
        // Below it, level 7 reads row 8.
        buildNeed = Function.Instance.GetBuildNeed(type, IsHighest ? level : level + 1);

        Yard.Show(skin.Need<Image>("Img"), bulid);
        skin.Need<Text>("Info/Des").Content = info.Des;
        skin.Need<Text>("Img/NameText").Content = $"{info.name} {{等级}}{level}";
        skin.Need<Text>("Lv/txt1").Content = $"{{等级}}{level}";
        skin.Need<Text>("Lv/txt2").Content = $"{{等级}}{level + 1}";
        skin.Need("Lv/Img").Active = skin.Need("Lv/txt2").Active = !IsHighest;
        // Level 0 has its present values read from row 1, which is also its next row, so both
        // sides come out equal and nothing is highlighted.
        ShowLevels(Function.Instance.GetBuildInfoDes(type, Math.Max(1, level)), IsHighest ? null : Function.Instance.GetBuildInfoDes(type, level + 1));
    }

    const string Better = "<color=#2C6654>";

    void ShowLevels(BuildInfoDes? now, BuildInfoDes? next)
    {
        var list = skin.Need("Info/Mask/Content");
        // Rows from an earlier call would otherwise stay above the new ones.
        list.DestroyRows();
        foreach (var (caption, value) in now?.DesDic ?? [])
        {
            var row = list.Need(now!.DesDic.Count == 1 ? "OnlyLine" : "Line").Row();
            row.Need<Text>("Title").Content = caption;
            string? then = next?.DesDic.GetValueOrDefault(caption);
            // Without a next level the value stands alone. An unchanged 100 reads "100 >> 100" in
            // plain text; a change to 120 puts the 120 in bold and colour.
            row.Need<Text>("Val").Content = next is null ? value : then == value ? $"{value} >> {then}" : $"{value} >> {Better}<b>{then}</b></color>";
        }
    }

    // ---- orders ----

    void OnUpLvBtn() => Order("CSLogic_UpBuild");
    void OnAtOnceUpLvBtn() => Order("CSLogic_SpeedUpBuild");

    /// <summary>Whether it can be paid is the server's to say.</summary>
    void Order(string name)
    {
        GameMgr.Ask(name, bulid!.BulidId);
        ClosePanel();
    }

    void OnSpeedUpBtn()
    {
        const int buildings = 4;
        PanelMgr.instance.OpenPanel<AddSpeedPanel>("", buildings, bulid!);
    }
}
