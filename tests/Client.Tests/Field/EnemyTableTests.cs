/*
 * Checks every enemy of a new lord against the loaded tables, then fights some of them with a
 * first troop. The first test needs no battle: it asks for the way, the troops and the spoils
 * directly. The second gives the heroes their soldiers, orders the march and skips time until the
 * battles are over.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>The field's enemies as the real tables make them.</summary>
public sealed class EnemyTableTests() : CityRun(rich: false)
{
    [Fact]
    public void Every_enemy_can_be_reached_has_troops_and_drops_what_exists()
    {
        foreach (var enemy in lord.Enemies)
        {
            Assert.Equal(enemy.Front, Field.WayTo(Field.Home, enemy.Front)[^1]);
            Assert.False(Field.Layout.IsInFieldBuild(enemy.Front));
            // These two kinds are tried at all levels from 1 to 25, the others only at the level
            // they have on the field.
            var levels = enemy.Kind is EnemyKind.RebelMaster or EnemyKind.EventRebel ? Enumerable.Range(1, 25) : [enemy.Level];
            foreach (var level in levels)
            {
                var variant = new Enemy { Kind = enemy.Kind, Number = enemy.Number, Level = level, Returns = level };
                var troops = server.Game.Enemies.TroopsOf(variant);
                // An enemy that roams has exactly one troop, one that stays has 2 to 10.
                Assert.InRange(troops.Count, enemy.Roams ? 1 : 2, enemy.Roams ? 1 : 10);
                Assert.All(Spoils.Of(Made, variant, troops), drop => Assert.True(Made.PropInfoDic.ContainsKey(drop.Goods.PropId) && drop.Goods.PropCount > 0));
            }
        }
    }

    /// <summary>The three heroes of a new lord, with the thousand soldiers that the first tasks ask for.</summary>
    [Theory]
    [InlineData(EnemyKind.Rebel, 1, true)]
    [InlineData(EnemyKind.Fortress, 1, true)]
    [InlineData(EnemyKind.Rebel, 6, false)]
    [InlineData(EnemyKind.Fortress, 3, false)]
    public void A_first_troop_beats_the_weakest_and_not_those_farther_out(int kind, int level, bool wins)
    {
        var enemy = lord.Enemies.First(enemy => (enemy.Kind, enemy.Level) == (kind, level));
        server.Game.Do(game =>
        {
            foreach (var (at, hero) in lord.Heroes.Index())
                (hero.TroopsNum, hero.FightPOSNum, hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (1, at + 1, at + 1, 1, 334);
            game.Marches.Order(lord, 1, enemy.Cell);
        });
        server.Game.Skip(TimeSpan.FromMinutes(2));
        // Has to be checked first, because TrueForAll is also true for an empty list.
        Assert.NotEmpty(lord.Battles);
        Assert.Equal(wins, lord.Battles.TrueForAll(battle => battle.Result == (int)FightResult.AttackerWon));
        Assert.Equal(wins, lord.Deeds.ContainsKey("defeat"));
    }
}
