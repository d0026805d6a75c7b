/*
 * Loses a fixed fight on the server and checks what the lord and his client are left with: dead,
 * wounded and lightly wounded soldiers, and stored reports. Server state is changed inside
 * OnServer or Game.Do, and the client's Player.Instance is compared with it afterwards. LoseAFight
 * supplies the same defeat to the tests on wounded and on reports, with the lord's troop as the
 * attacker.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>What a fight leaves behind: wounded and a report.</summary>
public class AftermathTests() : CityRun(rich: true)
{
    const int First = 1;

    /// <summary>
    /// The opponent comes from the table and gets an attack of 9, so the lord's troop loses; the
    /// fixed seed gives the same losses at each run.
    /// </summary>
    FightOutcome LoseAFight(Game game) =>
        Fight.Between(Made, FightTroop.Of(game, lord, First), FightTroop.Of(Made, Made.btAiInfosDic[new(1, 25, 1)]) with { Attack = 9 }, seed: 1);

    static int Wounded => Player.Instance.StoreSoldierList.Where(soldiers => soldiers.SoldierState == (int)SoldierState.Wounded).Sum(soldiers => soldiers.SoldierCount);
    static (int Healthy, int Scratched) Troop =>
        Player.Instance.TroopsList.Where(troop => troop.TroopsNum == First).Select(troop => (troop.GetSoilderCount(), troop.GetMinorWoundCount())).Single();

    [Fact]
    public void The_badly_wounded_fill_the_free_beds_and_the_lightly_wounded_recover_at_home()
    {
        const int FreeBeds = 700;
        // Leaves exactly 700 beds: with 1,000 free, 300 wounded are added. The fight must hurt
        // more than 700 badly for the limit to show.
        OnServer(game => game.Army.Add(lord, 1, 1, SoldierState.Wounded, Hospital.FreeBeds(lord) - FreeBeds));
        var (led, wounded) = (Troop.Healthy, Wounded);
        List<Fighter> booked = [];
        server.Game.Do(game =>
        {
            // The troop counts as away while the losses are booked, so its lightly wounded stay
            // wounded until this outing is removed below.
            lord.Outings.Add(new() { Troop = First, State = TroopState.Standing, Way = [Field.Home] });
            booked = game.Losses.Book(lord, First, LoseAFight(game).Attacker).Fighters;
        });
        Pass(2);
        RoundTrip();
        var scratched = booked.Sum(hero => hero.Scratched);
        Assert.Equal((0, scratched), Troop);
        Assert.Equal((wounded + FreeBeds, FreeBeds), (Wounded, booked.Sum(hero => hero.Wounded)));
        // Nobody may vanish: with 2,000 led and 500 scratched, 2,000 - 500 - 700 leaves 800 dead.
        Assert.Equal(led - scratched - FreeBeds, booked.Sum(hero => hero.Dead));

        server.Game.Do(_ => lord.Outings.RemoveAll(outing => outing.Troop == First));
        Pass(1);
        RoundTrip();
        Assert.Equal((scratched, 0), Troop);
    }

    [Fact]
    public void A_lord_brings_his_bonuses_and_the_sample_reports_have_every_result()
    {
        var troop = FightTroop.Of(server.Game, lord, First);
        Assert.True(troop is { Attack: > 1, Defence: > 1 });
        Assert.Equal([1, 2, 3], Player.Instance.BattleLogList.Select(log => log.fightEndResult).Distinct().Order());
    }

    [Fact]
    public void The_last_fifty_reports_are_kept_with_their_lines_and_the_heroes_as_they_were()
    {
        List<Battle> written = [];
        List<string> lines = [];
        var master = lord.MasterOf(First)!;
        // Noted before the hero is changed below; the equipment needs a copy, because the same
        // list is cleared.
        var (attack, points, worn, talent) = (master.AD, master.AddPointAD, master.HeroEquipList.ToList(), master.HeroSkillList[0].SLv);
        OnServer(game =>
        {
            var fight = LoseAFight(game);
            lines = fight.Lines;
            written = [.. Enumerable.Range(0, 51).Select(_ => game.Reports.Write(fight, BattleSide.Of(lord, fight.Attacker), BattleSide.Of("Bo", fight.Defender), default))];
            written.ForEach(battle => game.Reports.Add(lord, battle));
            // A report that looked up the living hero would now show no equipment and a lower
            // skill.
            master.HeroEquipList.Clear();
            master.HeroSkillList[0].SLv--;
        });
        // Of 51 reports the oldest drops out; the rest stay in the order of writing, each as a
        // defeat (2).
        Assert.Equal(written.Skip(1).Select(battle => (battle.Id, 2)), Player.Instance.BattleLogList.Select(log => (log.grandId, log.fightEndResult)));

        Restart();
        Assert.Equal(lines, lord.Battles[^1].Lines);
        GameMgr.Instance.RequestBattleHeroInfo(0, written[^1].Id, 1, master.HeroNum);
        RoundTrip();
        var shown = (BTHeroInfo)BattelHeroInfo.instance!.args[0];
        Assert.Equal(worn, shown.equipIds);
        Assert.Equal(talent, shown.bTSkillInfos[0].skillLv);
        Assert.InRange(shown.AttackCount, attack, attack * 1.3);
        Assert.Equal($"{shown.AttackCount - shown.AddAttackCount}", Shown(BattelHeroInfo.instance.skin, "BG/Right/AttributeInfo/Item1/Val"));
        Assert.InRange(shown.AddAttackCount, points + 1, shown.AttackCount / 2);
        // Taking the added part from each total must leave the bare values of the hero's level.
        Assert.Equal(HeroValues.AtLevel(Function.Instance.GetHeroInfo(master.HeroNum), master.HeroLv), new(shown.AttackCount - shown.AddAttackCount,
            shown.DefenseCount - shown.AddDefenseCount, shown.DamgeCount - shown.AddDamgeCount, shown.SpeedCount - shown.AddSpeedCount));
    }
}
