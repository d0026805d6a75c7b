/*
 * Leads the player from a task to the screen where it is done. JumpTo(Task) decides whether a jump
 * is possible and hands the target's name, with or without a number, to one of two switches.
 * Targets tied to a building go through Enter, which checks the building, brings the city to the
 * front and then opens the screen. MayLeave is asked at the start, and Enter and GoToCity don't
 * ask it again.
 */
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// The way to where a task is done. A target that needs nothing but its screen isn't here: it is on the list in PanelMgr.Named.cs.
public sealed partial class MainPanel
{
    public void JumpTo(Task task)
    {
        // LeadsSomewhere is asked first, because MayLeave shows the player a tip when it refuses.
        if (!task.LeadsSomewhere || !MayLeave())
            return;
        // No argument means the name is enough, "3" goes on as the number 3, and text that is no
        // number ends in a tip.
        if (task.PanelArg is null)
            JumpTo(task.SkipPanelName);
        else if (int.TryParse(task.PanelArg, out int number))
            JumpTo(task.SkipPanelName, number);
        else
            PanelMgr.TellNoWay();
    }

    void JumpTo(string target)
    {
        switch (target)
        {
            case "CityPanel":
                GoToCity();
                break;
            case "NewFieldBuildPanel":
                GoToField();
                break;
            case "SkillPanel":
                PanelMgr.instance.OpenPanel<SkillPanel>("", 0);
                break;
            case "UnionPanel":
                // Only the building is checked here; the city is not brought up, and the request
                // decides what follows.
                if (CanEnter(BuildTypeEnum.LianMengZhongXin))
                    RequestIsJoinUnion();
                break;
            case "StagePanel":
                Enter<StagePanel>(BuildTypeEnum.YiZhan);
                break;
            case "HospitalPanel":
                Enter<HospitalPanel>(BuildTypeEnum.YiYuan);
                break;
            case "InvestigationPanel":
                Enter<InvestigationPanel>(BuildTypeEnum.ChiHouYingDi);
                break;
            case "LibraryPanel":
                Enter<LibraryPanel>(BuildTypeEnum.TuShuGuan, LibraryPanel.StudyPage);
                break;
            case "SmithyPanel":
                // Goes through the numbered switch with 1, so that its check for a built smithy
                // holds here too.
                JumpTo(target, 1);
                break;
            case "WorldSpacePanel":
                OpenWorld();
                break;
            case "ExpeditionPanel" or "JJCPanel" or "ChallengeFLPanel":
                OpenWorld();
                // These screens are opened over the world map, so nothing follows if the map
                // didn't open.
                if (WorldSpacePanel.Instance is not null)
                    PanelMgr.instance.OpenPanel(target, "");
                break;
            default:
                PanelMgr.instance.OpenPanel(target, "");
                break;
        }
    }

    /// <summary>
    /// What the number means depends on the target: a building type, a page, a technology or a
    /// place on the field. Unknown names end in a tip, while the switch without a number tries to
    /// open them by name.
    /// </summary>
    void JumpTo(string target, int number)
    {
        var panels = PanelMgr.instance;
        switch (target)
        {
            case "CityUpLvPanel":
                GoToCity();
                // The city is already in front when the building turns out to be missing, so the
                // player can build it right there.
                if (Player.Instance.BuildOf((BuildTypeEnum)number) is { } building)
                    panels.OpenPanel<CityUpLvPanel>("", building);
                else
                    TellMissing((BuildTypeEnum)number);
                break;
            case "CityBulidPanel":
                OpenBuildMenu(number);
                break;
            case "TechInfoPanel":
                GoToCity();
                panels.OpenPanel<TechPanel>();
                if (TechPanel.instance is not null)
                    panels.OpenPanel<TechInfoPanel>("", number);
                break;
            // The four types from BuBingYing on have to stay consecutive: 1 gives BuBingYing
            // itself, 4 the third after it. Other numbers fall to the default.
            case "TrainPanel" when number is >= 1 and <= 4:
                Enter<TrainPanel>(BuildTypeEnum.BuBingYing + number - 1, number);
                break;
            case "HeroPanel":
                panels.OpenPanel<HeroPanel>();
                HeroPanel.instance?.ChangePage(number);
                break;
            case "PubPanel":
                panels.OpenPanel<PubPanel>();
                PubPanel.instance?.OnPoolBtn(number);
                break;
            case "NewFieldBuildPanel":
                GoToField()?.FocusOnTarget(number);
                break;
            case "SmithyPanel":
                // Level 0 counts as not built. Unlike Enter, this neither minds a running upgrade
                // nor moves to the city.
                if (Player.Instance.BuildOf(BuildTypeEnum.TieJiangPu) is { BulidLv: >= 1 })
                    panels.OpenPanel<SmithyPanel>("", number);
                else
                    GameMgr.Instance.XFTip("{请先建造一个铁匠铺}");
                break;
            default:
                PanelMgr.TellNoWay();
                break;
        }
    }

    void GoToCity()
    {
        // Has to be read before the panel opens, as it would be true afterwards. Windows are
        // closed only when the city newly comes in front; if it was there already, they stay.
        bool isThere = CityPanel.instance is not null;
        NewFieldBuildPanel.instance?.ClosePanel();
        PanelMgr.instance.OpenPanel<CityPanel>();
        if (!isThere)
            CloseCovered();
        // Comes last, because it reads from CityPanel.instance which ground is showing.
        BulidChange();
    }

    /// <summary>A new ground comes in front of everything: a window that it buries could be neither closed nor opened again.</summary>
    static void CloseCovered() => PanelMgr.instance.CloseOtherPanel(PanelLayer.Panel);

    /// <summary>Every way to the build menu that may begin elsewhere: what is chosen there is placed in the city.</summary>
    public void OpenBuildMenu(int page)
    {
        // Asked here as well, since this can be called without JumpTo(Task).
        if (!MayLeave())
            return;
        GoToCity();
        CityBuildPanel.instance?.ClosePanel();      // it may show another page
        PanelMgr.instance.OpenPanel<CityBuildPanel>("", page);
    }

    /// <summary>Opens the screen of a building, in the city.</summary>
    void Enter<T>(BuildTypeEnum building, params object[] arguments) where T : PanelBase, new()
    {
        // Checked before moving, so a refusal leaves the player where he was.
        if (!CanEnter(building))
            return;
        GoToCity();
        PanelMgr.instance.OpenPanel<T>("", arguments);
    }

    /// <summary>
    /// The doubled braces come out as single ones, which mark the text like those in the other
    /// tips.
    /// </summary>
    static void TellMissing(BuildTypeEnum type) => GameMgr.Instance.XFTip($"{{请先建造}}:{Function.Instance.GetBulidInfo((int)type)?.name}");

    /// <summary>
    /// A refusal has told the player why by the time this returns false, so callers just stop.
    /// </summary>
    static bool CanEnter(BuildTypeEnum type)
    {
        if (Player.Instance.BuildOf(type) is not { } building)
        {
            TellMissing(type);
            return false;
        }
        if (building.UpReMainTime != 0)
            GameMgr.Instance.XFTip("{建筑正在升级}");
        return building.UpReMainTime == 0;
    }
}
