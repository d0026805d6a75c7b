/*
 * Plays the main and side task tables through a real client and server, to show that no row is
 * impossible or leads nowhere. Fulfil repeats a step from StepTowards, which picks the request by
 * the row's Goal, and lets time pass in WaitForBuilders until the task is ready, then takes the
 * reward, which brings the next task. Me is the client's view and lord the server's; RoundTrip
 * must run between a request and a look at its result. Steps read the city afresh each time, so
 * one that lacks something can fetch it first and do the real thing on a later turn.
 */
using Quest = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client.Tests;

/// <summary>The tables of tasks, played from the first row to the last by a lord who does nothing but what they say.</summary>
public sealed class QuestThreadTests : HudRun
{
    /// <summary>
    /// Steps 0 to 39 are allowed. A task that is not ready after the fortieth fails with its name
    /// and progress instead of looping for ever.
    /// </summary>
    const int MostStepsForOneTask = 40;
    const int Tree = 707, SpeedUp = 1200, GoldenRoof = 2;

    static List<Quest> All => [.. Made._PlayerMainTaskList, .. Made._PlayerSideTaskList];

    /// <summary>One step towards a goal, as its screen would ask the server for it. A new goal adds its line.</summary>
    Action StepTowards(Quest quest) => quest.Goal.Split('_') switch
    {
        ["level", var type] => () => Raise(Building((BuildTypeEnum)int.Parse(type))),
        ["own", var type] => () => Place(int.Parse(type), cell => GameMgr.Ask("CSLogic_CreateNewBuild", int.Parse(type), cell.X, cell.Y)),
        ["upgrade"] => () => Raise(Lowest),
        ["decorate"] => PlantTree,
        ["fill" or "use"] => () => GameMgr.Ask("CSLogic_UseProp", Me.PropList.First(prop => prop.PropId is >= 1019 and <= 1046).PropId, 1),
        ["herolevel"] => () => GameMgr.Ask("CSLogic_UseHeroExpProp", Me.HeroList.MaxBy(hero => hero.HeroLv)!.HeroId, Growth.ExperienceProps.Last(id => Me.CountOf(id) > 0), 1),
        ["advance"] => () => GameMgr.Ask("CSLogic_HeroAdvance", 1, 1, Me.HeroList.First(hero => hero.HeroNum == Growth.AnyTwin).HeroId),
        ["convert"] => () => GameMgr.Ask("CSLogic_ResolveHero", Growth.Plain, 1, Me.HeroList.First(hero => hero.HeroNum == Growth.Teacher).HeroId),
        ["collect"] => Collect,
        ["train"] => () => GameMgr.Ask("CSLogic_RecruitSoldier", 1, 1, quest.GoalCount),
        ["levy"] => () => GameMgr.Ask("CSLogic_Taxation", (int)(lord.TaxIsReady ? LevyAction.Collect : LevyAction.Start)),
        ["study", var science] => () => Study(int.Parse(science)),
        ["speedup"] => Hurry,
        ["recruit"] => () => GameMgr.Ask("CSLogic_GetHeroCard", 0, 1, 1),
        ["scout"] => () => GameMgr.Ask("CSLogic_StartInvestigation", 1),
        ["read"] => () => GameMgr.Ask("CSLogic_GetLibraryExp", 1, 4, Me.HeroList.First(hero => hero.TroopsNum == 0 && !Growth.IsSpecial(hero.HeroNum)).HeroId),
        ["book"] => () => GameMgr.Ask("CSLogic_ResolveSkill", Scribe, 3, 9),
        ["finishedbook"] => () => GameMgr.Ask("CSLogic_ResearchSkill", 3, 9, 1, Scribe),
        ["learn"] => () => GameMgr.Ask("CSLogic_UseStoreSkill", 3, 9, Me.HeroList.MaxBy(hero => hero.HeroLv)!.HeroId, 1),
        ["skilllevel"] => RaiseTalent,
        ["skin"] => WearSkin,
        ["formation"] => () => GameMgr.Ask("CSLogic_TroopsAddHero", Me.HeroList.Where(hero => hero.TroopsNum == 0).Min(hero => hero.HeroId), 1, Me.HeroList.Count(hero => hero.TroopsNum == 1) + 1),
        ["conscript"] => () => GameMgr.Ask("CSLogic_HeroAddSoldier", 1, Me.HeroList[0].HeroId, 1, 1, 500),
        ["equip"] => () => GameMgr.Ask("CSLogic_HeroEquip", Me.HeroList[0].HeroId, 1, Me.PropList.First(prop => Made.EquipInfoDic.ContainsKey(prop.PropId)).PropId),
        ["setout" or "gather"] => Gather,
        ["defeat", "rebel"] => () => Attack(EnemyKind.Rebel),
        ["defeat", "fortress"] => () => Attack(EnemyKind.Fortress),
        ["defeat", "leader"] => () => Attack(EnemyKind.Leader),
        ["heal"] => Heal,
        ["craft"] => () => Obtain(SmithyRules.FirstBasic),
        ["combine"] => () => Obtain(SmithyRules.LastBasic + 1),
        ["forge", var grade] => () => Forge(int.Parse(grade)),
        ["forge"] => () => Forge(1),
        ["dismantle"] => () => GameMgr.Ask("CSLogic_DecomposeEquip", Me.PropList.First(prop => Made.EquipInfoDic.ContainsKey(prop.PropId)).PropId, 1),
        ["allot"] => () => GameMgr.Ask("CSLogic_HeroAddPoint", Me.HeroList[0].HeroId, 1, 0, 0, 0),
        ["shop"] => () => GameMgr.Ask("CSLogic_BuyStoreProp", Growth.ExperienceProps[0], 1),
        ["signin"] => () => GameMgr.Ask("CSLogic_ContinuousSign"),
        ["union"] => () => GameMgr.Ask("CSLogic_ApplyUnion", server.Game.Unions.All.First(union => !union.NeedsApplication).Id),
        ["help"] => () => GameMgr.Ask("CSLogic_UnionHelp"),
        ["donate"] => () => Enumerable.Range(1, 4).ToList().ForEach(resource => GameMgr.Ask("CSLogic_DonateRes", resource, 1)),     // the store may be full of some
        ["like"] => () => GameMgr.AskAbout("CSLogic_AddActive", Ally),
        ["transport"] => () => GameMgr.AskAbout("CSLogic_StartTransport", Ally, 1, 1, 1, 100),
        ["trade"] => Trade,
        ["arena"] => Duel,
        ["stages"] => () => Storm("CSLogic_PFTryFight", lord.StageStars.Count + 1),
        ["sweep"] => () => GameMgr.Ask("CSLogic_GetSweepProp"),
        ["lords"] => () => Storm("CSLogic_LordStartFight", Made.landFaces.First(place => place.faceType == LandFaceType.City && !lord.BeatenWarlords.Contains(place.LandFaceId)).LandFaceId),
        ["ruin"] => EnterRuin,
        ["siege"] => JoinSiege,
        _ => throw new NotSupportedException($"nobody has said how {quest.Goal} is done"),
    };

    /// <summary>
    /// Played once with the main line ahead and once with the side tasks ahead, since either order
    /// must work with what the lord then owns.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_task_can_be_done_when_it_is_shown(bool sideTasksFirst)
    {
        RoundTrip();
        var done = new List<Quest>();
        var reachedAt = new Dictionary<string, DateTime>();
        // False sorts before true. With sideTasksFirst a main task compares as true and goes last;
        // without it the same task compares as false and goes first. The loop ends when no task is
        // shown any more.
        while (Me.PlayerTaskList.Values.OrderBy(task => task.type == Quest.Main == sideTasksFirst).FirstOrDefault() is { } task)
        {
            Assert.InRange(Me.PlayerTaskList.Values.Count(other => other.type == Quest.Side), 0, 3);
            Assert.InRange(Me.PlayerTaskList.Values.Count(other => other.type == Quest.Main), 0, 1);
            var quest = Fulfil(task);
            // The reward must take the task off the list, or the loop would pick it again.
            Assert.DoesNotContain(task.Key, Me.PlayerTaskList.Keys);
            done.Add(quest);
            // Time on the server's clock, which the steps push forward. A later task with the same
            // goal overwrites the earlier time.
            reachedAt[quest.Goal] = server.Game.Clock.Now;
        }
        Assert.True(reachedAt["forge_2"] - reachedAt["own_22"] < TimeSpan.FromDays(1), "the smithy's first day brings no piece of the second grade");
        // The main line must match its table in order as well as in content. The next check asks
        // only that no row of either table was left out, and names those that were.
        Assert.Equal(Made._PlayerMainTaskList, done.Where(quest => quest.type == Quest.Main));
        Assert.Empty(All.Except(done).Select(quest => quest.RowName));
    }

    [Fact]
    public void Every_task_has_a_key_of_its_own_a_reward_and_a_screen_to_lead_to()
    {
        EnterAs("Bea", rich: true);
        // Fulfil finds a task's row by this key with Single, so a double would break it.
        Assert.Distinct(All.Select(quest => quest.Key));
        foreach (var quest in All)
        {
            Assert.NotEmpty(quest.PropList);
            // A number in braces left in the text is a placeholder that nobody has filled in.
            Assert.DoesNotMatch(@"\{\d+\}", quest.taskName + quest.des);
            Hud.JumpTo(quest);
            // Some screens open only when the server has answered.
            RoundTrip();
            // The field counts as a destination; only the main screen and the city, which are
            // there anyway, do not.
            Assert.True(Panels.OfClass<PanelBase>().Exists(panel => panel is not (MainPanel or CityPanel)), $"{quest.RowName} leads nowhere");
            // Back to the bare city, so that a panel left over from this row can not pass for the
            // next one's screen.
            Panels.CloseOtherPanel();
            Hud.JumpTo(new() { SkipPanelName = "CityPanel" });
        }
    }

    [Fact]
    public void Who_has_followed_the_tasks_wins_the_first_stage_when_the_wastes_open()
    {
        RoundTrip();
        // Only main tasks are played here, so the lord arrives without the rewards of the side
        // tasks. First throws if the main line runs out before the hall is high enough.
        while (lord.HallLevel < Server.Expedition.FromHall)
            Fulfil(Me.PlayerTaskList.Values.First(task => task.type == Quest.Main));
        GameMgr.Ask("CSLogic_PFTryFight", 1, 1, 1);
        RoundTrip();
        PFightPanel.instance!.RequestTrack(1, new(0, 1));
        RoundTrip();
        // The map's whole time is skipped, so the fight is over when the stars are read.
        server.Game.Skip(TimeSpan.FromSeconds(Server.SmallMap.Seconds));
        Assert.Single(lord.StageStars);
    }

    // ---- what a player does ----

    Quest Fulfil(Quest task)
    {
        // The task on the client's list carries state and progress, the table's row the goal. Both
        // are needed: the row chooses the step, the task says when to stop.
        var quest = All.Single(row => row.Key == task.Key);
        for (int step = 0; !task.IsReady; step++)
        {
            Assert.True(step < MostStepsForOneTask, $"{quest.RowName} {quest.des} is stuck at {task.Progress}");
            StepTowards(quest)();
            WaitForBuilders();
        }
        Hud.GetTaskAward(task);
        RoundTrip();
        Panels.CloseOtherPanel();
        return quest;
    }

    /// <summary>
    /// The first of those with the lowest level, so that repeated raises spread over the city
    /// instead of driving up one building.
    /// </summary>
    static Build Lowest => Me.BuildList.MinBy(building => building.BulidLv)!;

    static void Raise(Build building) => GameMgr.Ask("CSLogic_UpBuild", building.BulidId);

    /// <summary>Until the works have ended; with none under way, an hour for the harvest, or a night in a great city.</summary>
    void WaitForBuilders()
    {
        // The request just sent has to be answered first, or the remaining times would not yet
        // include the work it started.
        RoundTrip();
        long left = Me.BuildList.Max(building => building.UpReMainTime);
        // The longest work decides, with two seconds to spare: 60 left skips 62. With none under
        // way, hall level 9 waits one hour and level 10 eight.
        server.Game.Skip(TimeSpan.FromSeconds(left > 0 ? left + 2 : lord.HallLevel < 10 ? 3600 : 8 * 3600));
        if (left <= 0 && lord.HallLevel >= Server.Warlords.FromHall)       // only the highest building of each type has grown here, so its harvest says little
            server.Game.Do(game => game.Treasury.Gain(lord, new Server.Cost(10_000_000, 10_000_000, 10_000_000, 1_000_000)));
        // The deed is recorded only after the lord has collected once, so the first time is left
        // to the task that asks for it.
        if (lord.Deeds.ContainsKey("collect"))      // once a task has shown them how
            Collect();
        RoundTrip();
    }

    static void Collect() => GameMgr.Ask("CSLogic_GetAffairsRes");

    /// <summary>The science, or else the first that is missing on the way to it.</summary>
    static void Study(int science)
    {
        // A need is a science number in X and a level in Y. If level 3 is wanted and level 1 is
        // there, the need counts as missing and that science is asked for again, one request a
        // step, until it is met. The descent ends at a science whose needs for level 1 are all
        // fulfilled.
        var missing = Function.Instance.GetScienceInfo(science, 1)!.NeedScienceList.FindAll(need => !Me.ScienceList.Exists(s => s.Num == need.X && s.Lv >= need.Y));
        if (missing.Count > 0)
            Study(missing[0].X);
        else
            GameMgr.Ask("CSLogic_StudyScience", science);
    }

    static void Gather()
    {
        // The first in the map's own list; no distance is compared here.
        var nearest = FieldBuildMapMgr.instance.fbItems.OfType<SourceFieldBuildItem>().First().AbsPos;
        GameMgr.Ask("CSLogic_RequestTroopsMove", 1, nearest.X, nearest.Y);
    }

    /// <summary>With all the soldiers that the city has. Afterwards the troop comes home.</summary>
    void Attack(int kind, int level = 1)
    {
        // The heroes are copied into a list, so the loop does not depend on what the requests
        // change in the troop.
        foreach (var hero in lord.HeroesOf(1).ToList())
        {
            // Soldiers are counted by the hero's FightPOSNum and level 1, the same pair that the
            // request below names.
            var ready = Server.Army.Count(lord, hero.FightPOSNum, 1, Server.SoldierState.Ready);
            if (ready > 0)
                GameMgr.Ask("CSLogic_HeroAddSoldier", 1, hero.HeroId, hero.FightPOSNum, 1, ready);
        }
        var cell = lord.Enemies.First(enemy => (enemy.Kind, enemy.Level) == (kind, level)).Cell;
        GameMgr.Ask("CSLogic_RequestTroopsMove", 1, cell.X, cell.Y);
        // The order to march must have reached the server before its clock is moved. Ten minutes
        // cover the way and the fight; the way home falls into the time that WaitForBuilders
        // skips.
        RoundTrip();
        server.Game.Skip(TimeSpan.FromMinutes(10));
        GameMgr.Ask("CSLogic_RequestTroopMoveBack", 1);
    }

    /// <summary>The rebel at the gate may fall before he has wounded anybody.</summary>
    void Heal()
    {
        // With nobody wounded, this step only goes out to a stronger rebel. The next one looks
        // again and can then heal.
        if (lord.Soldiers.Find(soldiers => soldiers is { SoldierState: (int)Server.SoldierState.Wounded, SoldierCount: > 0 }) is { } wounded)
            GameMgr.Ask("CSLogic_CureSoldier", 1, wounded.SoldierT, wounded.SoldierLv, wounded.SoldierCount);
        else
            Attack(EnemyKind.Rebel, level: 2);
    }

    void Hurry()
    {
        // Kept in a variable so that both requests name the same building. The upgrade comes
        // first, as the speed-up needs a work to shorten.
        var building = Lowest;
        Raise(building);
        GameMgr.Ask("CSLogic_AddSpeedBuild", building.BulidId, SpeedUp, 1);
    }

    static void Forge(int grade)
    {
        var piece = Made.EquipInfoDic.Values.First(piece => piece.rare == grade);
        // Looks for the first material that is short and takes one step towards it. Only when none
        // is short is the piece itself made, so one forging may take many turns of Fulfil.
        if (piece.make_need.Find(need => Me.CountOf(need.PropId) < need.PropCount) is { } lacking)
            Obtain(lacking.PropId);
        else
            GameMgr.Ask("CSLogic_MakeEquip", piece.id);
    }

    /// <summary>One step towards more of a material. The first group hands over what it has made, and starts anew.</summary>
    static void Obtain(int material)
    {
        // A recipe without an input belongs to the first group. Otherwise the input is checked:
        // with 3 of a needed 4 the method calls itself for that input, and with 4 it combines
        // them. The calls go down until they reach something that can be made or combined now.
        if (Made.smithyPropInfos.Single(recipe => recipe.id == material).needProp is not { } input)
        {
            GameMgr.Ask("CSLogic_RecvMakeMaterial", 1);
            GameMgr.Ask("CSLogic_MakeMaterial", material, 1);
        }
        else if (Me.CountOf(input.PropId) < input.PropCount)
            Obtain(input.PropId);
        else
            GameMgr.Ask("CSLogic_MsgSynthesisMaterial", material, 1);
    }

    /// <summary>A card of the hero whom the tasks give for the first book.</summary>
    static int Scribe => Me.HeroList.First(hero => hero.HeroNum == 60).HeroId;

    static void RaiseTalent()
    {
        // Whole stacks are used before the talent is raised, so that what they give is there for
        // it.
        foreach (var prop in Me.PropList.Where(prop => prop.PropId is >= 1416 and <= 1419))
            GameMgr.Ask("CSLogic_UseProp", prop.PropId, prop.PropCount);
        GameMgr.Ask("CSLogic_UpHeroSkill", 1, Growth.TalentSlot);
    }

    void WearSkin()
    {
        GameMgr.Ask("CSLogic_BuyCitySkin", GoldenRoof);
        // The purchase may bring up a question, which is there only after the answer has come
        // back. It has to be accepted before the skin can be worn.
        RoundTrip();
        if (Question is not null)
            Answer(yes: true);
        GameMgr.Ask("CSLogic_ChangeCitySkin", GoldenRoof);
    }

    /// <summary>
    /// Works only for a lord who is in a union, so tasks that need an ally must come after the one
    /// for joining.
    /// </summary>
    ulong Ally => server.Game.Unions.Of(lord)!.Master.Lord;

    void Trade()
    {
        GameMgr.Ask("CSLogic_GetWorldInfo");
        RoundTrip();
        // Takes goods with a buying price in the city where the first caravan stands, and sells
        // them there again at once.
        int goods = Made.goodsInfos.First(goods => server.Game.Markets.PriceOf(goods, lord.Caravans[0].City).BuyPrice > 0).id;
        GameMgr.Ask("CSLogic_BuyTradeObj", 1, 1, goods, 1);
        GameMgr.Ask("CSLogic_SellTradeObj", 1, 1, goods, 1);
    }

    void Duel()
    {
        GameMgr.Ask("CSLogic_GetJJCOtherInfo");
        RoundTrip();
        // The rivals are read after the round trip, because the request before it asks for them.
        // The last on the list is challenged.
        GameMgr.AskAbout("CSLogic_ChallengeJJCOther", lord.ArenaRivals[^1]);
    }

    /// <summary>With soldiers that are lent for it: whether a lord has grown enough by then is for MonthTests to say.</summary>
    void Storm(string request, int number)
    {
        server.Game.Do(_ => lord.HeroesOf(1).ToList().ForEach(hero => (hero.SoldierLv, hero.SoldierCount) = (5, 50_000)));
        GameMgr.Ask(request, number, 1, 1);
        RoundTrip();
        // Runs until the server has closed the map. While a troop without a player is left, troop
        // 1 is sent after it every 20 seconds; after that only time passes.
        while (server.Game.SmallMaps.Of(lord) is { } map)
        {
            if (map.Troops.FirstOrDefault(troop => troop.Player is null) is { } guard)
                server.Game.Do(_ => map.OrderChase(lord, 1, guard.Key));
            server.Game.Skip(TimeSpan.FromSeconds(20));
        }
    }

    void EnterRuin()
    {
        GameMgr.Ask("CSLogic_SpeedJoinFBTeam", RoomRules.FirstRuin, 1);
        GameMgr.Ask("CSLogic_FBIsReady", 1, 1);
        // Joining and being ready must both have arrived before the ten seconds run.
        RoundTrip();
        server.Game.Skip(TimeSpan.FromSeconds(10));
        GameMgr.Ask("CSLogic_FightingLeaveTeam");
    }

    /// <summary>The officers pledge by themselves; the lord waits for the horn.</summary>
    void JoinSiege()
    {
        int union = server.Game.Unions.Of(lord)!.Id;
        // At most 30 skips of four minutes. If the union still has no siege after two hours, First
        // below throws.
        for (int minutes = 0; minutes < 120 && !server.Game.Sieges.Of(union).Any(); minutes += 4)
            server.Game.Skip(TimeSpan.FromMinutes(4));
        int place = server.Game.Sieges.Of(union).First().Place;
        GameMgr.Ask("CSLogic_JoinCityFight", place, 1, 1);
        // Leaves at once, so that troop 1 is not tied to the siege when later steps send it out.
        GameMgr.Ask("CSLogic_QuitCityFight", place);
    }

    void PlantTree()
    {
        GameMgr.Ask("CSLogic_BuyDecBuild", Tree);
        Place(Tree, cell => GameMgr.Ask("CSLogic_LayoutBuild", 1, Tree, 0, 0, cell.X, cell.Y));
    }

    void Place(int type, Action<Vector2Int> ask)
    {
        var cells = from x in Enumerable.Range(1, Plot.Ground) from y in Enumerable.Range(1, Plot.Ground) select new Vector2Int(x, y);
        Vector2Int free = default;
        // The server's ground decides what fits, so the search runs inside its game. Cells are
        // tried from (1, 1) with Y running fastest, and First throws if the plot is full. The
        // request itself is sent outside, the way a client would.
        server.Game.Do(game => free = cells.First(cell => game.Ground.Fits(lord, type, cell)));
        ask(free);
    }
}
