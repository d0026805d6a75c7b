using System.Net.Sockets;
using Quest = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Server.Tests;

/// <summary>
/// A lord who looks in now and then, follows the tasks and never pays money or hurries with rubies. They read the server's
/// records in place of screens, and change nothing except by requests.
/// </summary>
public sealed partial class SteadyLord(Game game, Player me)
{
    static readonly TimeSpan idle = TimeSpan.FromMinutes(2);

    readonly Session session = Deaf(game, me);
    DateTime choresDoneOn;

    /// <summary>When each level of the city hall was first seen.</summary>
    public Dictionary<int, DateTime> Halls { get; } = [];
    /// <summary>The main tasks, with the time of their rewards.</summary>
    public List<(Quest Task, DateTime At)> Thread { get; } = [];

    /// <summary>One who doesn't only fights, heals and replaces the dead.</summary>
    public bool Grows { get; set; } = true;

    DateTime Now => game.Clock.Now;
    Tables Tables => game.Tables;
    /// <summary>Those of the HUD's list, the main task first.</summary>
    List<Quest> Wanted => [.. Tables._PlayerMainTaskList.Concat(Tables._PlayerSideTaskList).IntersectBy(Unrewarded, quest => quest.Key)];
    List<Shared.Quests.TaskKey> Unrewarded => [.. me.Tasks.Where(task => !task.Rewarded).Select(task => task.Key)];

    static Session Deaf(Game game, Player lord)
    {
        var session = new Session(new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp), game.Outbox) { Player = lord };
        session.Abort();
        return session;
    }

    void Ask(string name, params object[] fields) => game.Receive(session, TestClient.Message($"CSLogic_{name}", [me.Id, .. fields]));

    /// <summary>All in one turn of the server, which so saves once.</summary>
    public void Visit(TimeSpan length) => game.Do(_ =>
    {
        var end = Now + length;
        me.Session = session;
        game.Tick();
        CallHome();
        while (Now < end)
        {
            LookAfterCity();
            if (!Fight())
                game.Skip(idle);
        }
        LookAfterCity();
        Gather();
        me.Session = null;
    });

    void LookAfterCity()
    {
        Ask("GetAffairsRes");
        if (Grows)
            Grow();
        Heal();
        Train();
        Conscript();
    }

    void Grow()
    {
        do
        {
            OpenBag();
            Wanted.ForEach(WorkOn);
            Build();
        }
        while (Claim());
        DoChores();
        Study();
        GrowHeroes();
        Halls.TryAdd(me.HallLevel, Now);
    }

    bool Claim()
    {
        var ready = Tables._PlayerMainTaskList.Concat(Tables._PlayerSideTaskList).Concat(Tables._PlayerDailyTaskList)
            .Join(me.Tasks.Where(task => !task.Rewarded), quest => quest.Key, task => task.Key.type == Quest.Daily ? task.Key with { tasknum = 0 } : task.Key, (quest, task) => (quest, task))
            .Where(row => row.task.Progress >= row.quest.GoalCount).ToList();
        foreach (var (quest, task) in ready)
        {
            Ask("GetTaskAward", task.Key.type, task.Key.smalltype, task.Key.taskid, task.Key.tasknum);
            if (quest.type == Quest.Main)
                Thread.Add((quest, Now));
        }
        return ready.Exists(row => row.task.Rewarded);
    }

    /// <summary>Chests, packs, purses and scrolls.</summary>
    void OpenBag()
    {
        foreach (var prop in me.Props.FindAll(prop => prop is { PropCount: > 0, PropId: (>= Chests.First and <= Chests.Last) or (>= ResourcePacks.First and <= ResourcePacks.Last) or 1410 or (>= 1416 and <= 1419) }))
            Ask("UseProp", prop.PropId, prop.PropCount);
    }

    /// <summary>Once a day. Events and annals are left unclaimed: what they pay comes on top.</summary>
    void DoChores()
    {
        if (choresDoneOn == game.Clock.Today)
            return;
        choresDoneOn = game.Clock.Today;
        Ask("GetAllMailProp");
        foreach (var quest in Tables._PlayerDailyTaskList)
            WorkOn(quest);
    }

    /// <summary>One step towards a goal, unless building, studying or fighting sees to it.</summary>
    void WorkOn(Quest quest)
    {
        if (quest.type != Quest.Daily && game.Tasks.Count(me, quest.Goal) >= quest.GoalCount)
            return;
        Action? step = quest.Goal switch
        {
            "recruit" => () => Ask("GetHeroCard", me.FreeDrawAt > Now ? 0 : 1, 1, 1),
            "levy" => () => Ask("Taxation", (int)(me.TaxIsReady ? LevyAction.Collect : LevyAction.Start)),
            "scout" => () => Ask("StartInvestigation", 1),
            "read" => () => Ask("GetLibraryExp", 1, 4, Spare.FirstOrDefault()?.HeroId ?? 0),
            "decorate" => PlantTree,
            "advance" => () => Ask("HeroAdvance", 1, 1, Card(Growth.AnyTwin)),
            "convert" => () => Ask("ResolveHero", Growth.Plain, 1, Card(Growth.Teacher)),
            "book" => () => Ask("ResolveSkill", Card(Scribe), 3, 9),
            "finishedbook" => () => Ask("ResearchSkill", 3, 9, 1, Card(Scribe)),
            "learn" => () => Ask("UseStoreSkill", 3, 9, me.Heroes.MaxBy(hero => hero.HeroLv)!.HeroId, 1),
            "setout" or "gather" when quest.type == Quest.Main => () => Gather(nearby: true),
            "craft" => () => Obtain(SmithyRules.FirstBasic),
            "combine" => () => Obtain(SmithyRules.LastBasic + 1),
            "forge" => () => Forge(1),
            "forge_2" => () => Forge(2),
            "dismantle" => () => Ask("DecomposeEquip", Pieces.FirstOrDefault()?.id ?? 0, 1),
            "shop" => () => Ask("BuyStoreProp", Growth.ExperienceProps[0], 1),
            "signin" => () => Ask("ContinuousSign"),
            "union" => () => Ask("ApplyUnion", game.Unions.All.First(union => !union.NeedsApplication).Id),
            "help" => () => Ask("UnionHelp"),
            "donate" => () => Ask("DonateRes", 1 + me.Deeds.GetValueOrDefault("donate") % 3, 1),
            "like" => () => Ask("AddActive", Ally),
            "transport" => () => Ask("StartTransport", Ally, 1, 1, 1, 100),
            "trade" => Trade,
            "sweep" => () => Ask("GetSweepProp"),
            _ => null,
        };
        step?.Invoke();
    }

    ulong Ally => game.Unions.Of(me)?.Master.Lord ?? 0;

    void Trade()
    {
        Ask("GetWorldInfo");
        var goods = Tables.goodsInfos.First(goods => game.Markets.PriceOf(goods, me.Caravans[0].City).BuyPrice > 0).id;
        Ask("BuyTradeObj", 1, 1, goods, 1);
        Ask("SellTradeObj", 1, 1, goods, 1);
    }
}
