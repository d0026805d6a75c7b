/*
 * Draws a line for each builder queue and each facility, with a button to the screen where its
 * state can be changed. OnShowing works out type, state and building, SetState draws them and
 * binds the button, and WayOf picks the destination. The lines show the player's data as it stood
 * on opening.
 */
using static Marrowgate.Client.WorkPlaces;

namespace Marrowgate.Client;

/// <summary>What the builders and the facilities are busy with, and who is idle. Each line leads to where that can be changed.</summary>
public sealed class WorkListPanel : PanelBase<WorkListPanel>
{
    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        var upgrading = Function.Instance.GetBuildIngList();
        // Queues count from 1 but the list from 0, so queue 1 takes element 0. A queue beyond the
        // end of the list gets null and is drawn idle.
        for (int queue = 1; queue <= Limits.BuildQueues; queue++)
        {
            var team = skin.Need($"LineObj0/Team{queue}");
            team.Need<Text>("Title").Content = $"{{建造队列}}{queue}";
            var build = upgrading.ElementAtOrDefault(queue - 1);
            SetState(team, build?.BulidType, build is null ? State.Idle : State.Upgrading, build);
        }
        // LineObj0 holds the builders, so the facility at index 0 goes to LineObj1. One that has
        // no building yet comes out as Locked.
        foreach (var (at, type) in Facilities.Index())
        {
            var build = Player.Instance.BuildOf(type);
            SetState(skin.Need($"WorkList/Mask/Content/LineObj{at + 1}/Team"), type, StateOf(build), build);
        }
    }

    /// <summary>An idle builder has no type.</summary>
    void SetState(Node Team, BuildTypeEnum? BulidType, State state, Build? b)
    {
        // Skipped for an idle builder, which keeps the queue title written by OnShowing; a busy
        // one shows its building's name instead.
        if (BulidType is { } type)
        {
            Team.Need<Text>("Title").Content = Function.Instance.GetBulidInfo((int)type)?.name ?? "";
            Team.Need<Image>("Icon").Sprite = CityView.IconOf((int)type);
        }
        Team.Need<Image>("Icon").Grey = Team.Need("Lock").Active = state == State.Locked;
        Team.Need("Waits").Active = state == State.Idle;
        Team.Need<Text>("StateText").Content = state switch
        {
            State.Locked => "{未解锁}",
            State.Idle => "{空闲中}",
            State.Working => "<color=#FF5858FF>{工作中}</color>",
            _ => "<color=#FF5858FF>{升级中}</color>",
        };

        bool busy = state is State.Working or State.Upgrading;
        Team.Need("CheckBtn").Active = busy;
        Team.Need("GoBtn").Active = !busy;
        // The way is worked out at the click, from the state captured when the line was drawn. The
        // panel closes even if there is nowhere to lead.
        Team.Need<Button>(busy ? "CheckBtn" : "GoBtn").Clicked += () =>
        {
            WayOf(BulidType, state, b)?.Invoke();
            ClosePanel();
        };
    }

    static Action? WayOf(BuildTypeEnum? type, State state, Build? build)
    {
        const int economyTab = 1, militaryTab = 2, makingPage = 3, studyPage = 1;
        int kind = SoldierKind(type);
        // The order counts: state is matched before type, so a XueYuan under upgrade leads to
        // CityUpLvPanel, not TechPanel. Upgrading is only given together with a building, which is
        // why build can't be null there. The last arm is left for the barracks, where kind is 1 to
        // 4.
        return (state, type) switch
        {
            (State.Upgrading, _) => Opens<CityUpLvPanel>(build!),
            (State.Locked, _) => () => MainPanel.instance?.OpenBuildMenu(kind > 0 || type == BuildTypeEnum.ChiHouYingDi ? militaryTab : economyTab),
            (_, null) => Player.Instance.BuildOf(BuildTypeEnum.ShiZhengTing) is { } hall ? Opens<CityUpLvPanel>(hall) : null,
            (_, BuildTypeEnum.XueYuan) => Opens<TechPanel>(),
            (_, BuildTypeEnum.ChiHouYingDi) => Opens<InvestigationPanel>(),
            (_, BuildTypeEnum.TieJiangPu) => Opens<SmithyPanel>(makingPage),
            (_, BuildTypeEnum.TuShuGuan) => Opens<LibraryPanel>(studyPage),
            _ => Opens<TrainPanel>(kind),
        };
    }
}
