/*
 * Fills the lower half of the science window with one of four pages. ScienceOnClick picks the page
 * from the academy's level, the player's record and the required sciences. Each page method first
 * calls Turn, which hides the other pages, stops the countdown and sets the buttons, and then adds
 * its own content. All of this reads ScienceInfo_Next and Science_Now, which Refresh has renewed
 * through GetInfo before it calls ScienceOnClick.
 */
namespace Marrowgate.Client;

// The lower half: how far the research is, what it costs, what it waits for, or that it is over.
public sealed partial class TechInfoPanel
{
    static readonly string[] Pages = ["Expedite", "Requirement", "LockBuild", "LockTech"];

    static Build? Academy => Player.Instance.BuildOf(BuildTypeEnum.XueYuan);

    /// <summary>
    /// X is a science's number and Y the lowest level that will do. A science without a record
    /// counts as missing, since Exists finds no match for it.
    /// </summary>
    List<Vector2Int> MissingSciences =>
        ScienceInfo_Next.NeedScienceList.FindAll(need => !Player.Instance.ScienceList.Exists(s => s.Num == need.X && s.Lv >= need.Y));

    void ScienceOnClick()
    {
        if (Academy is not { } academy)
            return;
        // The order settles what is shown when several cases hold: an academy that is too low
        // comes before a running research, and a running one before missing sciences. At the top
        // level ScienceInfo_Next is the last row again, so IsHighest must be asked before the
        // resource page, which would otherwise offer that level a second time.
        if (academy.BulidLv < ScienceInfo_Next.NeedBuildLv)
            OnLockBuild(academy);
        else if (IsRunning)
            OnExpedite();
        else if (IsHighest)
            OnLockTech();
        else if (MissingSciences.Count > 0)
            OnLockBuild(academy);
        else
            OnRequirement();
    }

    /// <summary>A page with a main action can be finished for rubies, too. Without buttons it reaches down to the foot.</summary>
    void Turn(string page, string heading, string? action = null)
    {
        const float aboveButtons = 196, toTheFoot = 324;
        // Stopped before the page changes, or the old countdown would go on writing prices and
        // times. A page that needs one starts it after Turn, as OnExpedite does.
        StopRoutine(nameof(Time_));
        CloseAllPage();
        skin.Need(page).Active = true;
        skin.Need<Text>("CurrentEvent/Title").Content = heading;
        skin.Need("CurrentEvent").Height = action is null ? toTheFoot : aboveButtons;
        skin.Need("SpeedResearchBtn").Active = action is not null;
        skin.Need("ResearchBtn").Active = action == "ResearchBtn";
        skin.Need("SpeedUpBtn").Active = action == "SpeedUpBtn";
        // Lifts the lock that Time_ leaves on both buttons when it reaches zero.
        AllowHurry(true);
    }

    void CloseAllPage() => Array.ForEach(Pages, page => skin.Need(page).Active = false);

    void AllowHurry(bool may) => skin.Need<Button>("SpeedResearchBtn").Interactable = skin.Need<Button>("SpeedUpBtn").Interactable = may;

    void OnLockTech()
    {
        Turn("LockTech", "{无法研究}");
        skin.Need<Text>("LockTech/Text").Content = "{最大等级}";
    }

    // ---- under way ----

    void OnExpedite()
    {
        Turn("Expedite", "{正在研究}", "SpeedUpBtn");
        Run(Time_(Science_Now!), nameof(Time_));
        TechPanel.instance?.ShowAccelerateTip();    // side by side, the two must tick together
    }

    /// <summary>It stays at zero until the server has ended the research. Rubies that were offered then would buy the level after it.</summary>
    IEnumerator<Wait> Time_(Science science)
    {
        yield return Wait.For(Countdown.ToZero(science.UpReMainTime, ShowLeft));
        AllowHurry(false);

        void ShowLeft(long left)
        {
            // Kept at 1 or more so that IsRunning stays true: with 0 left the text shows zero
            // while the record holds 1, and ShowPrice still prices the remaining time, not a whole
            // level.
            science.UpReMainTime = Math.Max(1, left);
            ShowPrice();
            skin.Need<Image>("Expedite/Slider/Val").Fill = Function.Share(science.AllTime - left, science.AllTime);
            skin.Need<Text>("Expedite/Slider/TimeText").Content = $"{{剩余时间}}:{Function.Instance.RetTime_Val(left)}";
        }
    }

    // ---- resources ----

    void OnRequirement()
    {
        Turn("Requirement", "{资源需求}", "ResearchBtn");
        var (list, next) = (skin.Need("Requirement/RequirementList"), ScienceInfo_Next);
        list.DestroyRows();
        foreach (var need in ResourceNeed.From([next.NeedFood, next.NeedWood, next.NeedStone, next.NeedIron]).Where(need => need.Need > 0))
            LoadNeed(list.Need("Obj"), need);
    }

    static void LoadNeed(Node template, ResourceNeed need)
    {
        var row = template.Row();
        row.Need<Image>("Icon").Sprite = $"Prop_/60_60/m_{ResourcePacks.Smallest(need.Page)}";
        row.Need<Text>("Count").Content = Function.RedIf(!need.IsMet, Function.ConverToW(need.Need, beside: need.Stock));
    }

    void OnStockChanged()
    {
        // The other pages show no stock. This one is rebuilt so that its red figures follow what
        // the player now has.
        if (!skin.Need("Requirement").Active)
            return;
        ShowPrice();
        OnRequirement();
    }

    // ---- conditions ----

    void OnLockBuild(Build academy)
    {
        const int type = (int)BuildTypeEnum.XueYuan;
        Turn("LockBuild", "{前置条件}");
        var list = skin.Need("LockBuild/List/Viewport/Content");
        // Clears the rows of the last refresh, which would otherwise pile up. Both kinds can then
        // stand together: the academy's level first, then each missing science.
        list.DestroyRows();
        if (academy.BulidLv < ScienceInfo_Next.NeedBuildLv)
            AddCondition(list.Need("BulidObj"), ScienceInfo_Next.NeedBuildLv, Function.Instance.GetBulidInfo(type)?.name, CityView.IconOf(type), () =>
            {
                ClosePanel();
                PanelMgr.instance.OpenPanel<CityUpLvPanel>("", academy);
            });
        foreach (var (num, level) in MissingSciences)
            AddCondition(list.Need("TechObj"), level, Function.Instance.GetScienceInfo(num, level)?.Name, $"TechPanel/{num}", () => ShowScience(num));
    }

    static void AddCondition(Node template, int level, string? name, string icon, Action goTo)
    {
        var row = template.Row();
        row.Need<Text>("Name").Content = $"{{等级}}{level} {name}";
        row.Need<Image>("Icon").Sprite = icon;
        row.Need<Button>("GoToBtn").Clicked += goTo;
    }
}
