using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Attacks as a player sees them, from the order to what follows, with the real server.</summary>
public sealed class FightStoryTests : MarchRun
{
    int reported;

    public FightStoryTests() => server.Game.Do(game => game.Requests.Heard += name => reported += name == "CSLogic_FightActionOver" ? 1 : 0);

    static Node Marker => Map.FightEqual.Children.Single();

    /// <summary>One against whose first troop ours ends like that, whatever its luck. It is worn down as far as that takes.</summary>
    Enemy EnemyFor(FightResult result, bool roams)
    {
        Enemy? found = null;
        server.Game.Do(game => found = lord.Enemies.Find(enemy => enemy.IsHere && enemy.Roams == roams && Enumerable.Range(0, 20).Any(worn =>
        {
            var row = game.Enemies.Standing(enemy)[0];
            Enemies.Weaken(enemy, row.aiKey.id, Enemies.FullStrength(row) * (20 - worn) / 20, game.Clock.Now);
            var (ours, theirs) = (FightTroop.Of(game, lord, First), FightTroop.Of(game.Tables, row, enemy.SoldiersOf(row)));
            return Enumerable.Range(0, 30).All(seed => Fight.Between(game.Tables, ours, theirs, seed).Result == result);
        })));
        return found!;
    }

    /// <summary>Up to the first blow.</summary>
    void Attack(Enemy enemy)
    {
        Map.RequestTroopMove(First, enemy.Cell);
        RoundTrip();
        Map.FocusTroops(First);
        Assert.Equal(First, Map.FocusTroopNum);
        PassToNextFight();
        Assert.Equal(NewFieldBuildPanel.NoTroop, Map.FocusTroopNum);
    }

    void PassToNextFight()
    {
        int seconds = 0;
        server.Game.Do(game => seconds = (int)game.Clock.SecondsTo(lord.OutingOf(First)!.End));
        Play(seconds);
        server.Game.Skip(TimeSpan.FromSeconds(seconds));
        RoundTrip();
        Assert.True(Army.IsFighting && Army.Node.Active);
        var fight = Map.fightMsgsDic.Values.Single();
        for (int frame = 0; frame < 200 && Map.ArtwordTrans.Children.Count == 0; frame++)
            stage.Advance(0.02f);
        Assert.False(fight.isTryEnded || Map.TryEndFight(fight), "It is shown as one blow");
    }

    void WatchToTheEnd()
    {
        for (int step = 0; step < 100 && Map.fightMsgsDic.Count > 0; step++)
        {
            Play(0.5f);
            RoundTrip();
        }
    }

    void OpenQueue()
    {
        Map.CameraMoveToPos(Marker.Position with { Y = Marker.Position.Y + 280 }, true);      // at the map's left edge it must come out below the tasks
        Play(1);
        Tap(Marker.Need("MaskBtn"));
        RoundTrip();
        Play(0.5f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_enemy_falls_only_when_the_fight_has_been_shown(bool roams)
    {
        var enemy = EnemyFor(FightResult.AttackerWon, roams);
        Attack(enemy);
        Assert.Equal((true, 0), (enemy.IsHere, reported));
        WatchToTheEnd();
        Assert.Equal((false, (int)lord.LastFightId, TroopState.Standing, false), (enemy.IsHere, reported, Troop.TroopsState, Army.IsFighting));
        Assert.Null(Map.TryGetOneAiInfo(enemy.Cell));
        Assert.Single(Hud.skin.GetAll<Text>(), text => text.Node.Visible && text.Node.Parent!.Name == "FightState");
    }

    [Theory]
    [InlineData(true, "BgImg/Btns/BackAllArmyBtn")]
    [InlineData(false, "BgImg/Content/TroopList/Mask/TroopCountent/TroopItem(Clone)/Operator/BackArmyBtn")]
    public void After_a_draw_the_troop_waits_behind_a_marker_and_can_be_called_back(bool roams, string button)
    {
        var enemy = EnemyFor(FightResult.Undecided, roams);
        Attack(enemy);
        WatchToTheEnd();
        Assert.Equal((TroopState.Stalemate, false, 1), (Troop.TroopsState, Army.Node.Active, reported));

        var place = Marker.Position;
        Map.ClosePanel();
        OpenField();
        Assert.Equal(("00:01:00", false), (Shown(Marker, "TimeTickBackImg/TimeTickText"), Army.Node.Active));
        AssertNear(place, Marker.Position, 100);

        OpenQueue();
        Tap(FightEqualPanel.instance!.DetailBtn.Node);
        RoundTrip();
        Assert.True(NewFieldAiInfoPanel.instance is not null && FightEqualPanel.instance is null);
        NewFieldAiInfoPanel.instance.Close();
        OpenQueue();
        Tap(FightEqualPanel.instance!.skin.Need(button));
        RoundTrip();
        Assert.Equal((true, false, 0), (Army.Node.Active, Army.AlreadyOver, Map.FightEqual.Children.Count));
        Assert.NotNull(Map.TryGetOneAiInfo(enemy.Cell));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_the_marker_has_run_out_they_fight_again(bool roams)
    {
        Attack(EnemyFor(FightResult.Undecided, roams));
        WatchToTheEnd();
        PassToNextFight();
        Assert.Empty(Map.FightEqual.Children);
    }

    [Fact]
    public void A_map_that_is_closed_in_the_middle_of_a_fight_loses_nothing()
    {
        var enemy = EnemyFor(FightResult.AttackerWon, roams: true);
        Attack(enemy);
        Map.ClosePanel();
        RoundTrip();
        Play(8);
        OpenField();
        Assert.Equal((1, false, TroopState.Standing), (reported, enemy.IsHere, Troop.TroopsState));
        Assert.True(Army.Node.Active && !Army.IsFighting && !Map.PosIsFighReadytting(enemy.Cell));
    }
}
