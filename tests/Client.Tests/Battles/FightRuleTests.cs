/*
 * Checks the server's Fight.Between by its results, without a screen. Plain builds an even troop,
 * and Each, Led, Skilled and Walled derive troops that differ from it in one respect; Lead then
 * averages the outcome over many seeds, so that a single factor can be weighed against chance. The
 * other tests take their troops from the game's opponent tables and check how fights end, how many
 * rounds they take and whether the numbers in the report agree. The same troop objects go through
 * many fights, which works because a fight leaves them unchanged, as one of the tests confirms.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>The server's fight rule, with the game's own tables.</summary>
public class FightRuleTests : ClientRun
{
    /// <summary>
    /// Enough fights for luck to even out; with few of them, the leads would swing by more than the
    /// gain a case has to show.
    /// </summary>
    const int Seeds = 200;

    /// <summary>Three heroes of three peoples with three kinds of soldiers, who earn nothing together.</summary>
    static FightTroop Plain() => new([.. new[] { 2, 5, 8 }.Select((number, at) => new Hero
    {
        HeroNum = number, FightPOSNum = at + 1, SoldierT = at + 1, SoldierLv = 1, SoldierCount = 2000, AD = 100, DEF = 100, DMG = 100, SP = 100,
    })]);

    /// <summary>
    /// Starts from a new troop at each call, so a change can't leak into another case.
    /// </summary>
    static FightTroop Each(Action<Hero> change)
    {
        var troop = Plain();
        troop.Heroes.ToList().ForEach(change);
        return troop;
    }

    /// <summary>
    /// The place in the troop counts from 1 and the array from 0: Led(2, 9, 11) puts hero 9 at
    /// place 2. Three numbers are needed, one for each place.
    /// </summary>
    static FightTroop Led(params int[] numbers) => Each(hero => hero.HeroNum = numbers[hero.FightPOSNum - 1]);

    static FightTroop Skilled(SkillInfo skill, int level) => Each(hero => hero.HeroSkillList = [new() { Lock = 1, ST = skill.Type, SNum = skill.Id, SLv = level }]);

    /// <summary>
    /// The seeds are 0, 1, 2 and so on for any pair of troops, so two cases are compared under the
    /// same luck and a failure can be repeated.
    /// </summary>
    static IEnumerable<FightOutcome> Fights(FightTroop attacker, FightTroop defender, int seeds = Seeds) =>
        Enumerable.Range(0, seeds).Select(seed => Fight.Between(Made, attacker, defender, seed));

    /// <summary>How many more soldiers the attacker has left, on average.</summary>
    static double Lead(FightTroop attacker, FightTroop defender) => Fights(attacker, defender).Average(fight => fight.Attacker.Left - fight.Defender.Left);

    static FightTroop Walled => Plain() with { IsBehindWalls = true };

    /// <summary>
    /// The table row is made by hand so that the set of equipment is the one thing that differs
    /// between two opponents. The second entry has a place but no hero.
    /// </summary>
    static FightTroop Opponent(int set)
    {
        var hero = new BTAiHeroInfo { heroNum = 2, Pos = 1, soldType = 1, equipNum = set };
        return FightTroop.Of(Made, new() { heroLv = 10, soldLv = 1, soldNum = 6000, bTAiHeroInfos = [hero, new() { Pos = 2 }] });
    }

    [Fact]
    public void Each_thing_that_counts_turns_an_even_fight()
    {
        const int Clearly = 100;
        // The yardstick itself: equal troops of 6000 must end within 100 of each other on average,
        // or the gains below would say nothing.
        Assert.InRange(Lead(Plain(), Plain()), -Clearly, Clearly);
        (string What, FightTroop Better, FightTroop Worse, FightTroop Enemy)[] cases =
        [
            ("attack", Each(hero => hero.AD += 20), Plain(), Plain()),
            ("defence", Each(hero => hero.DEF += 20), Plain(), Plain()),
            ("speed", Each(hero => hero.SP++), Plain(), Plain()),
            ("damage, at walls", Each(hero => hero.DMG += 50), Plain(), Walled),
            ("engines, at walls", Each(hero => hero.SoldierT = 4), Each(hero => hero.SoldierT = 1), Walled),
            ("no engines, in the open", Each(hero => hero.SoldierT = 1), Each(hero => hero.SoldierT = 4), Plain()),
            ("tier", Each(hero => hero.SoldierLv++), Plain(), Plain()),
            ("number", Each(hero => hero.SoldierCount += 100), Plain(), Plain()),
            ("equipment", Opponent(set: 3), Opponent(set: 1), Opponent(set: 1)),
            ("one people", Led(2, 9, 11), Plain(), Plain()),
            ("a fetter", Led(2, 5, 6), Led(9, 5, 6), Plain()),
            ("sciences of attack", Plain() with { Attack = 1.1 }, Plain(), Plain()),
            ("sciences of defence", Plain() with { Defence = 1.1 }, Plain(), Plain()),
            .. Made.SkillInfoDic.Values.Select(skill => ($"skill {skill.Name}", Skilled(skill, 10), Plain(), Walled)),
            ("a skill's level", Skilled(Made.SkillInfoDic["2_2"], 5), Skilled(Made.SkillInfoDic["2_2"], 1), Plain()),
            ("a skill's chance", Skilled(Made.SkillInfoDic["4_7"], 10), Skilled(Made.SkillInfoDic["4_7"], 1), Plain()),
        ];
        // A case passes if the better troop's lead exceeds the worse one's by at least 100 against
        // the same enemy. If one side leads by 300 and the other by 250, the gain of 50 is too
        // small. The list holds the failures, so the message names them with their gain.
        Assert.Empty(cases.Select(one => (one.What, Gain: Lead(one.Better, one.Enemy) - Lead(one.Worse, one.Enemy))).Where(one => one.Gain < Clearly).ToList());
        // Soldiers of kind 2 raise the first value by a tenth, from 100 to 110, and leave the
        // other three alone.
        Assert.All(Fights(Each(hero => hero.SoldierT = 2), Plain(), 1).Single().Attacker.Fighters, archer => Assert.Equal(new(110, 100, 100, 100), archer.Values));
    }

    [Fact]
    public void Equal_troops_draw_and_twice_as_many_win_after_some_rounds()
    {
        var (equal, unequal) = (new List<FightOutcome>(), new List<FightOutcome>());
        foreach (var row in Made.btAiInfosDic.Values)
        {
            equal.AddRange(Fights(FightTroop.Of(Made, row), FightTroop.Of(Made, row), 3));
            // Doubles the soldiers at all three places of the defender, so the defender is
            // expected to win.
            unequal.AddRange(Fights(FightTroop.Of(Made, row), FightTroop.Of(Made, row, [.. Enumerable.Repeat(row.soldNum * 2, 3)]), 3));
        }
        Assert.InRange(equal.Average(fight => fight.Result == FightResult.Undecided ? 1 : 0), 0.9, 1);
        Assert.InRange(unequal.Average(fight => fight.Result == FightResult.DefenderWon ? 1 : 0), 0.9, 1);
        // A clear win takes about five rounds, while an undecided fight goes on for eight.
        Assert.InRange(unequal.Average(fight => fight.Attacker.Rounds.Count), 4, 6);
    }

    [Fact]
    public void Rounds_losses_and_report_add_up_and_the_seed_decides_all()
    {
        // The fixed start makes the 500 pairs of troops the same on each run.
        var (luck, rows) = (new Random(1), Made.btAiInfosDic.Values.ToArray());
        // Draws three numbers of soldiers, with repeats allowed. Places with nobody or a single
        // soldier are among them on purpose, as rounding and division go wrong there first; 5000
        // is listed twice to come up more often.
        FightTroop Any() => FightTroop.Of(Made, rows[luck.Next(rows.Length)], luck.GetItems([0, 1, 900, 5000, 5000, 30_000], 3));
        for (var seed = 0; seed < 500; seed++)
        {
            FightTroop[] troops = [Any(), Any()];
            // Text taken before the fight shows any change to the troops, however deep inside
            // them.
            var before = JsonSerializer.Serialize(troops, SaveFormat.Json);
            var fight = Fight.Between(Made, troops[0], troops[1], seed);
            Assert.Equal(before, JsonSerializer.Serialize(troops, SaveFormat.Json));
            Assert.Equal(fight.Lines, Fight.Between(Made, troops[0], troops[1], seed).Lines);

            AssertAddsUp(troops[0], fight.Attacker, fight.Defender);
            AssertAddsUp(troops[1], fight.Defender, fight.Attacker);
            // The attacker is looked at first, so if both sides were wiped out the defender would
            // count as the winner.
            Assert.Equal(fight.Attacker.Left == 0 ? FightResult.DefenderWon : fight.Defender.Left == 0 ? FightResult.AttackerWon : FightResult.Undecided, fight.Result);
            Assert.InRange(fight.Attacker.Rounds.Count, fight.Result == FightResult.Undecided ? 8 : 1, 8);
            // Words in braces are keys of the language table; one that is missing there would
            // reach the player untranslated.
            Assert.DoesNotContain(Regex.Matches(string.Concat(fight.Lines), "{(.*?)}"), key => !Made.LanguageDic.ContainsKey(key.Groups[1].Value));
        }
    }

    /// <summary>
    /// Goes through one side's rounds with a running count: from 6000, a round with 300 lost and 50
    /// healed must report 5750. The enemy is needed because losses here must equal the kills
    /// credited over there, which is why the caller runs it once for each side.
    /// </summary>
    static void AssertAddsUp(FightTroop troop, FightSide side, FightSide enemy)
    {
        var left = troop.Soldiers;
        foreach (var round in side.Rounds)
            Assert.Equal(left += round.CureCount - round.DmgCount, round.NowSoilderCount);
        Assert.Equal(enemy.Rounds.Count, side.Rounds.Count);
        // The lightly wounded in the last round are a total for the whole fight, not for that
        // round.
        Assert.Equal((left, side.Rounds[^1].NowMinorInJuries), (side.Left, side.Fighters.Sum(hero => hero.Scratched)));
        Assert.Equal(side.Rounds.Sum(round => round.DmgCount), enemy.Fighters.Sum(hero => hero.Killed));
        Assert.Equal(side.Rounds.Sum(round => round.CureCount), side.Fighters.Sum(hero => hero.Healed));
        // Nobody vanishes: a soldier is still standing, scratched or wounded at the end.
        Assert.All(side.Fighters, hero => Assert.Equal(hero.Soldiers, hero.Left + hero.Scratched + hero.Wounded));
        Assert.DoesNotContain(side.Fighters.SelectMany(hero => hero.Numbers()), number => number < 0);
    }
}
