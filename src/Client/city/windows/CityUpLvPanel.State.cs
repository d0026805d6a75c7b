/*
 * Shows the upgrade side of the building window in one of its states: running, open for an
 * upgrade, or at the highest level. ShowPageStateInfo works out the state, switches the blocks on
 * or off, and restarts the countdown Time_Add if work is running. Prices come last, because
 * ShowPrices goes by which blocks are active. The countdown writes the remaining time back into
 * the building, and the ruby price is worked out from there.
 */
namespace Marrowgate.Client;

// The right half: what an upgrade takes, or how far it is.
public sealed partial class CityUpLvPanel
{
    /// <summary>The dark panel reaches down to whatever stands below it.</summary>
    const float AboveTime = 288, AboveButtons = 392, ToTheFoot = 460;

    public void ShowPageStateInfo()
    {
        // Open means that the needs can be shown; ready also asks that no required building is
        // missing. With one missing, the resources and the missing building show, but both upgrade
        // buttons are hidden.
        bool running = bulid!.UpReMainTime != 0, open = !running && !IsHighest && buildNeed is not null;
        var missing = open ? buildNeed!.NeedBuildList.FindAll(need => !IsMet(need)) : [];
        bool ready = open && missing.Count == 0;
        // Looks at the block as the last call left it: the time bar still on while nothing runs
        // means that the work has just ended. It must therefore stand before the line that sets
        // UpTime.
        if (skin.Need("UpTime").Active && !running)
            finishNow.WorkEnded();

        skin.Need<Text>("CurrentEvent/Title").Content = running ? "{正在升级}" : IsHighest ? "{最大等级}" : "{资源需求}";
        skin.Need("CurrentEvent").Height = open ? AboveTime : running ? AboveButtons : ToTheFoot;
        skin.Need("UpTime").Active = skin.Need("SpeedUpBtn").Active = running;
        skin.Need("Need").Active = open;
        skin.Need("Highest").Active = IsHighest && !running;
        skin.Need("UpLvBtn").Active = skin.Need("Duration").Active = ready;
        skin.Need("AtOnceUpLvBtn").Active = ready || running && !IsHighest;
        ShowMissing(missing);
        // Stopped under its name first, so that repeated calls do not leave several countdowns
        // running.
        StopRoutine(nameof(Time_Add));
        if (running)
            Run(Time_Add(), nameof(Time_Add));
        if (ready)
            skin.Need<Text>("UpLvBtn/Time_Val").Content = Function.Instance.RetTime_Val(Upgrades.Seconds(buildNeed!, buffcount));
        ShowPrices();
    }

    /// <summary>
    /// The active blocks guarantee the data: Need is on only with a buildNeed, and the ruby button
    /// only when ready or running.
    /// </summary>
    void ShowPrices()
    {
        if (skin.Need("Need").Active)
            ShowNeedInfo();
        if (skin.Need("AtOnceUpLvBtn").Active)
            ShowRubies();
    }

    void ShowRubies() => skin.Need<Text>("AtOnceUpLvBtn/Val").Content = $"{RetNeedRubineNum():N0}";

    IEnumerator<Wait> Time_Add()
    {
        var (bar, text) = (skin.Need<Image>("UpTime/Slider/Fill"), skin.Need<Text>("UpTime/Slider/TimeText"));
        // Held on to, since GoTo can put another building in the window; the countdown must go on
        // writing to the one it began with.
        var raised = bulid!;
        return Countdown.From(raised.UpReMainTime, left =>
        {
            raised.UpReMainTime = left;     // the speed-ups begin with it, too
            // The share that is done: with 100 seconds in all and 25 left, 75 of 100.
            bar.Fill = Function.Share(raised.AllTime - left, raised.AllTime);
            text.Content = $"{{剩余时间}}: {Function.Instance.RetTime_Val(left)}";
            // At 0 the ruby price would switch to that of a whole upgrade, so it is left alone.
            if (left > 0)
                ShowRubies();
            else
                finishNow.WorkEnded();      // the server's word is under way
        });
    }

    // ---- other buildings ----

    /// <summary>The height of the list. More than two scroll in it.</summary>
    const float OneBuilding = 52, TwoBuildings = 110;

    /// <summary>
    /// X is the type and Y the lowest level that will do: a need of (5, 3) is met by one building
    /// of type 5 at level 3 or above.
    /// </summary>
    static bool IsMet(Vector2Int need) => Player.Instance.BuildList.Exists(b => (int)b.BulidType == need.X && b.BulidLv >= need.Y);

    void ShowMissing(List<Vector2Int> needs)
    {
        skin.Need("BulidList").Active = needs.Count > 0;
        skin.Need("BulidList/Mask").Height = needs.Count == 1 ? OneBuilding : TwoBuildings;
        skin.Need("Barred").Active = needs.Count == 1;      // two take its room
        var list = skin.Need("BulidList/Mask/Content");
        list.DestroyRows();
        foreach (var (type, level) in needs)
        {
            var row = list.Need("Line").Row();
            row.Need<Image>("Img").Sprite = CityView.IconOf(type);
            row.Need<Text>("LvText").Content = $"{{等级}}{level} {Function.Instance.GetBulidInfo(type)?.name}";
            row.Need<Button>("GotoBtn").Clicked += () => GoTo(type);
        }
    }

    /// <summary>Shows the best building of that type instead, or the build menu when there is none.</summary>
    void GoTo(int type)
    {
        // MaxBy gives null when the player has no such building.
        if (Player.Instance.BuildList.Where(b => (int)b.BulidType == type).MaxBy(b => b.BulidLv) is { } best)
        {
            ShowBuilding(best);
            return;
        }
        ClosePanel();
        MainPanel.instance?.OpenBuildMenu(1);
    }

    // ---- resources ----

    void ShowNeedInfo()
    {
        var list = skin.Need("Need/List");
        list.DestroyRows();
        string[] names = ["{粮食}", "{木材}", "{石料}"];
        // The fourth amount is always 0 and falls to the filter, so three names are enough. They
        // must keep the order of the amounts, as Page counts from 1.
        foreach (var need in ResourceNeed.From([buildNeed!.NeedFood, buildNeed.NeedWood, buildNeed.NeedStone, 0]).Where(need => need.Need > 0))
        {
            var row = list.Need("Line").Row();
            row.Need<Image>("Img").Sprite = $"Prop_/60_60/m_{ResourcePacks.Smallest(need.Page)}";
            row.Need<Text>("Name").Content = names[need.Page - 1];
            row.Need<Text>("Stock").Content = $"{Function.ConverToW(need.Stock, beside: need.Need)} /";
            row.Need<Image>("Mark").Sprite = need.IsMet ? "icon/check" : "icon/warning";
            row.Need<Text>("Val").Content = Function.RedIf(!need.IsMet, Function.ConverToW(need.Need, beside: need.Stock));
        }
    }

    /// <summary>Rubies for finishing at once: for the time that is left, or for all that the upgrade takes.</summary>
    int RetNeedRubineNum()
    {
        // Once work is running the resources are not charged again, so only the time counts.
        if (bulid!.UpReMainTime != 0)
            return Function.Instance.GetNeedRubineNumber((int)bulid.UpReMainTime, 0, 0, 0, 0, 0);
        var need = buildNeed!;
        // A text that is not a number leaves prop at 0.
        _ = int.TryParse(need.NeedProp, out int prop);
        // Wood goes before food here, unlike in the list of needs.
        return Function.Instance.GetNeedRubineNumber(Upgrades.PaidSeconds(need, buffcount), need.NeedWood, need.NeedFood, need.NeedStone, 0, prop);
    }
}
