/*
 * Gives the promise tests a lord stripped of bonuses, and ways to act on him and to measure the
 * result. Change works directly on the state of the game, while Ask sends a request as the client
 * does, and Gain reads a value around such a request. The four works call Idle first, so they can
 * follow each other in any order. They don't call LoseBonuses, so bonuses granted before count in
 * the seconds that they return.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>A rich lord without any bonus, on whom the words of the game's own tables are tried.</summary>
public abstract class PromiseRun : CityRun
{
    protected const int Infantry = 1, Studied = 1011;
    const int Farm = 4, StudiedLevel = 8, Soldiers = 1000;

    protected PromiseRun() : base(rich: true)
    {
        isOneSided = true;
        Change(_ => LoseBonuses());
    }

    protected Game Rules => server.Game;
    protected Union Union => Rules.Unions.Of(lord)!;
    protected Building UpgradedFarm => lord.Buildings.First(building => building.Type == Farm);

    protected void Change(Action<Game> change) => Rules.Do(change);

    /// <summary>
    /// The sciences of the union go as well, since they help its members. Levels of buildings stay
    /// as they are.
    /// </summary>
    protected void LoseBonuses()
    {
        (lord.VipLevel, lord.VipExperience, lord.HallSkin, lord.WallSkin, lord.Charms) = (0, 0, 0, 0, []);
        (lord.Sciences, Union.Sciences) = ([], []);
    }

    /// <summary>By how much the request raises a value.</summary>
    protected long Gain(Func<long> value, string request, params int[] numbers)
    {
        var before = value();
        Ask(request, numbers);
        return value() - before;
    }

    /// <summary>The numbers that players read in a text.</summary>
    protected static int[] NumbersIn(string text) =>
        [.. Regex.Matches(Regex.Replace(text, @"\{.*?\}", " "), @"\d[\d,]*").Select(number => int.Parse(number.Value.Replace(",", ""), CultureInfo.InvariantCulture))];

    // ---- the four kinds of work: each ends all others, and returns the seconds that it takes ----

    void Idle()
    {
        lord.Works.Clear();
        lord.Buildings.ForEach(building => building.UpgradeEnd = null);
        (lord.Food, lord.Wood, lord.Stone, lord.Iron) = (50_000_000, 50_000_000, 50_000_000, 50_000_000);
        lord.Soldiers.Clear();
    }

    protected int Build()
    {
        Change(_ =>
        {
            // Back to one level below the hall, so that repeated calls time the same upgrade.
            Idle();
            UpgradedFarm.Level = lord.HallLevel - 1;
        });
        Ask("CSLogic_UpBuild", UpgradedFarm.Id);
        // Idle cleared the end, so a refused request is noticed here instead of returning the
        // seconds of an earlier upgrade.
        Assert.NotNull(UpgradedFarm.UpgradeEnd);
        return UpgradedFarm.UpgradeSeconds;
    }

    protected int Train()
    {
        Change(_ => Idle());
        Ask("CSLogic_RecruitSoldier", Infantry, 1, Soldiers);
        return Assert.Single(lord.Works).Seconds;
    }

    protected int Research()
    {
        Change(_ =>
        {
            Idle();
            // Takes the science out before adding it at its fixed level, so the list holds it once
            // and the same step is studied each time. Other sciences that were granted stay and
            // count.
            lord.Sciences = [.. lord.Sciences.Where(science => science.Num != Studied), new() { Num = Studied, Lv = StudiedLevel }];
        });
        Ask("CSLogic_StudyScience", Studied);
        return Assert.Single(lord.Works).Seconds;
    }

    protected int Heal()
    {
        Change(game =>
        {
            // Has to come before the wounded are added, since it clears the soldiers.
            Idle();
            game.Army.Add(lord, Infantry, 1, SoldierState.Wounded, Soldiers);
        });
        Ask("CSLogic_CureSoldier", 1, Infantry, 1, Soldiers);
        return Assert.Single(lord.Works).Seconds;
    }
}
