/*
 * Checks how rebels on the map react to news, fights and queues, and how NewFieldAiInfoPanel
 * follows the enemy it shows. News is pushed as flat lists of values: Entry makes one rebel and
 * EnemyTroop one troop of an AiInfoBack answer, and the order of the values matters to the reader
 * at the other end. AtGate asks the map again at each use, so a test that changes the rebels keeps
 * its own in a local first. OpenPane ends with a round trip, so that the server's answer is in
 * before a test pushes another.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Rebels on the map, and the pane of an enemy.</summary>
public sealed class RebelTests : MarchRun
{
    const int Stranger = 9001;

    static RebelFieldItemCompt AtGate => Map.GetNearMainCityRebel()!;
    static NewFieldAiInfoPanel Pane => NewFieldAiInfoPanel.instance!;
    static Node Details => Pane.skin.Need("BgImg/TroopMsg");
    static Node Rows => Pane.skin.Need("BgImg/TroopList/Mask/TroopContent");

    static object[] Entry(int id, Vector2Int cell, int last = 0, int soldiers = 500) => [id, 7, 1, cell.X, cell.Y, 1, soldiers, 1, 1, last, "{叛军}"];
    /// <summary>
    /// Twenty values, with two heroes filled in and the third left at zeros. The first hero's
    /// soldiers are commanded, the second's are fixed at 200.
    /// </summary>
    static object[] EnemyTroop(int number, int commanded, int state = 0) => [1, 1, 1, 1, 5, commanded, 1, 1, 2, 5, 200, 2, 1, 0, 0, 0, 0, 0, number, state];

    /// <summary>
    /// Writes the queue straight into the map's table, without news from the server, so the rebels
    /// have to be shown or hidden by hand afterwards.
    /// </summary>
    static void Queue(Vector2Int cell, bool stands)
    {
        if (stands)
            Map.fightBattleInfos[cell] = [new()];
        else
            Map.fightBattleInfos.Remove(cell);
        Map.ReSetRebelShowHidden();
    }

    /// <summary>
    /// Plays 1.5 seconds and compares positions, so a call also moves the whole map on by that
    /// time.
    /// </summary>
    bool Moves(RebelFieldItemCompt rebel)
    {
        var before = rebel.Node.Position;
        Play(1.5f);
        return rebel.Node.Position != before;
    }

    void OpenPane(IAIInfo enemy)
    {
        PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", enemy);
        RoundTrip();
    }

    [Fact]
    public void A_tap_on_the_rebel_at_the_gate_shows_his_troop_and_leads_to_an_attack()
    {
        Map.FocusOnTarget(NewFieldBuildPanel.RebelTargets);
        Wait(0.6f);
        // While the reply is held back the pane is open without its data, and the attack part must
        // stay hidden. The round trip below lets the answer through.
        game.HoldsReplies = true;
        stage.Press(AtGate.Node.ToScreen(default));
        stage.Release();
        Wait(0.3f);
        Assert.False(Details.Need("BottomRight").Visible);
        RoundTrip();
        Assert.Equal(AtGate.SoilderCount, Pane.data!.SoilderCount);
        // The pane must not cover the enemy it describes, so the far corner of his click area has
        // to lie outside it.
        Assert.False(Pane.skin.Need("BgImg").Contains(AtGate.ClickBound.ToScreen(AtGate.ClickBound.Box.Max)));

        Tap(Details.Need("TroopHead/TroopHeadCardContent/Hero2").Children[^1]);
        // The list counts from 0, so Hero2 on the pane is aiInfos[1].
        Assert.Equal(Pane.ChooseTroop!.aiInfos[1].HeroNum, ((BTHeroInfo)BattelHeroInfo.instance!.args[0]).HeroNum);
        BattelHeroInfo.instance.Close();
        Wait(0.3f);
        Tap(Details.Need("BottomRight/AttackBtn"));
        Assert.Null(NewFieldAiInfoPanel.instance);
        Assert.True(Hud.ChoosingTroops);
    }

    [Fact]
    public void The_pane_follows_each_answer_and_closes_when_the_enemy_has_gone()
    {
        OpenPane(AtGate);
        Push("AiInfoBack", [2000, "", 2, .. EnemyTroop(1, 0), .. EnemyTroop(2, 1100, AiTroopInfo.Fighting), 0, 5]);
        Wait(0.3f);
        // 1,300 is the 1,100 passed as commanded and the fixed 200 of the second hero. 2,000 is
        // the first value of the answer.
        Assert.Equal("1,300 / 2,000", Details.Need<Text>("TroopSoilderMsg/TroopsoilderCountText").Content);
        Assert.False(Pane.AttackBtn.Node.Visible);
        Assert.Contains("2\n", Details.Need<Text>("BottomRight/TroopState/TroopStateText").Content);
        Assert.False(Rows.Need("1/TroopHerosContent/Hero3").Active);
        Assert.Empty(Details.Need("TroopHead/TroopHeadCardContent/Hero3").Children);
        // Chosen by hand, troop 2 must still be the chosen one after the next answer has rebuilt
        // the list.
        Tap(Rows.Need("2/TroopNumText"));
        Push("AiInfoBack", [2000, "", 2, .. EnemyTroop(1, 0), .. EnemyTroop(2, 1000, AiTroopInfo.Fighting), 0, 5]);
        Assert.Equal(2, Pane.ChooseTroop!.TroopNum);

        // Troop 2 is missing from this answer, so the choice falls back to troop 1. That one isn't
        // fighting, which brings the attack button back.
        Push("AiInfoBack", [0, "", 1, .. EnemyTroop(1, 10), 0, 0]);
        Assert.True(Pane.AttackBtn.Node.Visible && Rows.Need("1/ChooseBackImg").Active);
        Assert.False(Pane.AttackBtn.Node.Need("Vit").Active);
        // An answer with no troops means that the enemy has gone, and the pane closes itself.
        Push("AiInfoBack", 0, "", 0);
        Assert.Null(NewFieldAiInfoPanel.instance);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Nobody_is_sent_after_enemies_who_have_left(bool isChoosing)
    {
        // Kept in a local, because after the rebel's removal AtGate could no longer return him.
        var rebel = AtGate;
        OpenPane(rebel);
        Wait(0.6f);
        if (isChoosing)
            Tap(Pane.AttackBtn.Node);
        // A stranger who comes and goes must disturb neither the pane nor the choice of troops.
        // The same news about the target ends whichever of the two is open.
        Push("OneRebelsInfoBack", Entry(Stranger, new(9, 9)));
        Push("OneRebelsInfoBack", Entry(Stranger, new(9, 9), last: 1));
        Assert.Equal((isChoosing, !isChoosing), (Hud.ChoosingTroops, NewFieldAiInfoPanel.instance is not null));
        Push("OneRebelsInfoBack", Entry(rebel.rebelId, rebel.CreateAbsPos, last: 1));
        Assert.Equal((false, false), (Hud.ChoosingTroops, NewFieldAiInfoPanel.instance is not null));
        stage.Advance();
        Assert.Contains("敌人已经离开", Tips);
    }

    [Fact]
    public void The_pane_of_a_leader_goes_with_him()
    {
        var lair = Map.fieldsComp.First(build => build.buildItem is RewardBoxFieldItem { Num: 1 }).buildItem;
        OpenPane(lair);
        // With 300 of 500 soldiers the leader still stands and the pane stays. With 0 he is beaten
        // and it closes.
        Push("OneBossInfoBack", 1, 1, 1, 500, 300, 0);
        Assert.NotNull(NewFieldAiInfoPanel.instance);
        Push("OneBossInfoBack", 1, 1, 1, 500, 0, 3600);
        Assert.Null(NewFieldAiInfoPanel.instance);
    }

    [Theory]
    [InlineData(EnemyKind.Wastes), InlineData(EnemyKind.Ruins)]
    public void An_enemy_of_a_battle_map_has_no_spoils_and_is_attacked_only_while_that_map_is_open(int kind)
    {
        OpenPane(new OnBattleMap(kind));
        Assert.Null(Pane.data);
        Push("AiInfoBack", [500, "", 1, .. EnemyTroop(1, 300), 0, 0]);
        Wait(0.3f);
        Assert.False(Details.Need("DropList").Visible);
        // No battle map is open here, so the tap must leave the pane as it is instead of going on
        // to choose troops.
        Tap(Pane.AttackBtn.Node);
        Assert.NotNull(NewFieldAiInfoPanel.instance);
    }

    sealed record OnBattleMap(int AIType, Vector2Int AIPos = default, int AiNum = 3) : IAIInfo;

    [Fact]
    public void A_leaders_legend_can_be_read_twice()
    {
        OpenPane(Map.fieldsComp.First(build => build.buildItem is RewardBoxFieldItem { Num: 1 }).buildItem);
        Wait(0.3f);
        var boss = Pane.skin.Need("BgImg/Boss");
        // The second pass proves that going back restores the state from which the legend can be
        // opened.
        for (int i = 0; i < 2; i++)
        {
            Tap(boss.Need("BossDesBtn"));
            Assert.NotEmpty(boss.Need<Text>("BossDesText").Content);
            Assert.False(Details.Visible);
            Tap(boss.Need("BossDesBackBtn"));
            Assert.True(Details.Visible);
        }
    }

    [Fact]
    public void They_wander_around_their_cell_step_aside_for_a_fight_and_wander_again()
    {
        var rebel = AtGate;
        var seen = new HashSet<Vector2Int>();
        for (int second = 0; second < 60; second++)
        {
            Play(1);
            seen.Add(rebel.StdAbsPos);
        }
        // More than one cell shows that he moves at all. The second condition keeps him within the
        // cells he may enter.
        Assert.True(seen.Count > 1 && seen.All(rebel.IsAbsPosInCanGoPoss));

        rebel.ReadyFightAction(new());
        Play(1);
        Assert.True(rebel.ReadyOver);
        // He makes room by standing one step from his own cell, with that cell as his next
        // position, and stays there until the fight ends.
        Assert.Equal((1, rebel.CreateAbsPos), (MapGrid.Steps(rebel.StdAbsPos, rebel.CreateAbsPos), rebel.NextPos));
        Assert.False(Moves(rebel));
        rebel.EndFightAction(1);
        Assert.True(Moves(rebel));
    }

    [Fact]
    public void Whoever_was_held_by_a_queue_wanders_when_it_has_gone()
    {
        var (rebel, cell) = (AtGate, AtGate.CreateAbsPos);
        rebel.ReadyFightAction(new());
        Play(1);
        // Of these values 42 is the number of soldiers left, which the rebel takes over from the
        // round.
        rebel.PlayFightWordAction(1, new(1, 0, 10, 42, 3));
        Queue(cell, true);
        rebel.EndFightAction(3);
        // This entry says 500 soldiers, but the rebel is already known and keeps the 42 from his
        // fight. The stranger at the same cell is new and has to be hidden from the start.
        Push("OneRebelsInfoBack", Entry(rebel.rebelId, cell));
        Push("OneRebelsInfoBack", Entry(Stranger, cell));
        var late = Map.rebelsComps[^1];
        Assert.Equal(42, rebel.SoilderCount);
        Assert.False(rebel.Node.Active || late.Node.Active);
        // With two rebels at one cell, the one who was there first is found.
        Assert.Same(rebel, Map.TryGetOneAiInfo(cell));

        Queue(cell, false);
        Assert.True(rebel.Node.Active && late.Node.Active);
        // The two calls run one after the other, so the late one is watched in the 1.5 seconds
        // after the first.
        Assert.True(Moves(rebel) && Moves(late));
    }

    [Fact]
    public void Without_a_free_cell_they_stand_and_are_ready_at_once()
    {
        var city = FieldBuildMapMgr.instance.MainCity!.AbsPos;
        Push("OneRebelsInfoBack", Entry(Stranger, new(city.X - 1, city.Y + 1)));
        var rebel = Map.rebelsComps[^1];
        Assert.False(Moves(rebel));
        rebel.ReadyFightAction(new());
        // No time is played between the call and this check: with nowhere to step aside, he must
        // not keep the fight waiting.
        Assert.True(rebel.ReadyOver);
    }

    [Fact]
    public void The_list_replaces_only_ordinary_rebels_and_only_the_beaten_fall()
    {
        var cell = AtGate.CreateAbsPos;
        Push("ActivitiesBlameBack", Entry(Stranger, cell));
        int effects = Map.FightEqual.Children.Count;
        // Both entries have the same id, and the later one wins, so a single rebel with 70
        // soldiers is left. The activity's rebel with that id is kept apart and survives. In a
        // list the closing 1 doesn't count as a defeat, so no effect is added.
        Push("RebelsInfoBack", [2, .. Entry(Stranger, cell), .. Entry(Stranger, cell, last: 1, soldiers: 70)]);
        Assert.Equal(70, Assert.Single(Map.rebelsComps).SoilderCount);
        Assert.Contains(Map.activeRebels, rebel => rebel.rebelId == Stranger);
        Assert.Equal(effects, Map.FightEqual.Children.Count);

        // Sent twice: the first removes the rebel and adds one effect, the second finds nobody and
        // must add none.
        Push("OneRebelsInfoBack", Entry(Stranger, cell, last: 1));
        Push("OneRebelsInfoBack", Entry(Stranger, cell, last: 1));
        Assert.Empty(Map.rebelsComps);
        Assert.Equal(effects + 1, Map.FightEqual.Children.Count);
    }

    [Fact]
    public void The_banner_brings_the_rebel_master_into_the_middle()
    {
        // Makes the rebel master's next change due at once, so that the test needn't wait for him
        // to appear.
        server.Game.Do(game => lord.Enemies.First(enemy => enemy.Kind == EnemyKind.RebelMaster).ChangesAt = game.Clock.Now);
        Pass(1);
        RoundTrip();
        Map.JumpToSuperRebel();
        Wait(0.6f);
        AssertNear(default, Map.MapScroll.View.ToLocal(Assert.Single(Map.superRebels).Node.ToScreen(default)), 20);
    }

    [Fact]
    public void The_view_goes_to_the_rebel_master_once()
    {
        var start = Map.Content.Position;
        // The first news of a leader uses this wish up. The view is then put back by hand, and the
        // same news must leave it there.
        Map.isNeedToSuperRebels = true;
        Push("OneRebelLeaderInfoBack", Entry(Stranger, AtGate.CreateAbsPos));
        Wait(0.6f);
        Assert.NotEqual(start, Map.Content.Position);

        Map.Content.Position = start;
        Push("OneRebelLeaderInfoBack", Entry(Stranger, AtGate.CreateAbsPos));
        Wait(0.6f);
        Assert.Equal(start, Map.Content.Position);
    }
}
