/*
 * Sends scouts on timed trips that are paid in food and bring intel and station experience.
 * SendOut adds a ScoutTrip; Settle removes those that are over, credits both rewards and lets Gain
 * raise the station's level. Intel gathers until OpenBox trades 100 of it for props. The station's
 * level sets the price and the box, while its effects, such as the number of scouts and their
 * speed, also depend on the building's level.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A scout who is out.</summary>
public sealed class ScoutTrip
{
    public int Scout { get; init; }
    public int Seconds { get; init; }
    public DateTime End { get; set; }
}

public sealed partial class Player
{
    /// <summary>It rises with experience, as far as the building has.</summary>
    public int StationLevel { get; set; } = 1;
    /// <summary>
    /// Counted from the last level, not in total: Gain takes off what each level has cost.
    /// </summary>
    public int StationExperience { get; set; }
    public int Intel { get; set; }
    public List<ScoutTrip> ScoutTrips { get; set; } = [];
    /// <summary>What the client last heard of it.</summary>
    internal int ScoutIsIdle = 1;
}

public sealed partial class Game { public Scouts Scouts => The<Scouts>(); }

/// <summary>The scouts' station: a trip costs food, and brings experience and intel, which fills a box.</summary>
public sealed class Scouts(Game game) : Feature(game)
{
    /// <summary>
    /// Four trips fill a box.
    /// </summary>
    public const int BoxAt = 100, IntelATrip = 25;
    const int Type = (int)BuildTypeEnum.ChiHouYingDi;
    const int BaseMinutes = 30, ExperienceATrip = 10;
    const int Stuffs = SmithyRules.LastBasic - SmithyRules.FirstBasic + 1, ScrollInOneOf = 5;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetInvestigationInfo", (player, _) => SendState(player));
        on.On("CSLogic_StartInvestigation", (player, request) =>
        {
            SendOut(player, request.GetInt());
            SendState(player);
        });
        on.On("CSLogic_GetInvestigationBoxAward", (player, _) =>
        {
            OpenBox(player);
            SendState(player);
        });
    }

    // ---- what the station's level brings ----

    static int Built(Player player) => player.LevelOf(BuildTypeEnum.ChiHouYingDi);
    /// <summary>
    /// Level 1 needs 20 experience, which is two trips; level 4 needs 50, which is five.
    /// </summary>
    static int NextLevelAt(Player player) => ExperienceATrip * (player.StationLevel + 1);
    static int Price(Player player) => 200 + 100 * player.StationLevel;

    /// <summary>
    /// Looks the effect up for a building made just for the question, at the lower of the two
    /// levels, so a station level above the building's brings no more than the building allows.
    /// </summary>
    double Effect(Player player, BuildingEffect effect) =>
        Game.Effects.Of(new() { Type = Type, Level = Math.Min(player.StationLevel, Built(player)) }, effect);

    int Count(Player player) => (int)Effect(player, BuildingEffect.Scouts);
    double Efficiency(Player player) => Effect(player, BuildingEffect.ScoutSpeed) / 100;
    /// <summary>
    /// The table holds percent. At 25 the efficiency is 0.25, and 1800 / 1.25 gives 1440 seconds.
    /// </summary>
    int Seconds(Player player) => (int)Math.Ceiling(BaseMinutes * 60 / (1 + Efficiency(player)));

    /// <summary>0 while all scouts are out.</summary>
    public int IsIdle(Player player) => player.ScoutTrips.Count < Math.Max(1, Count(player)) ? 1 : 0;

    // ---- trips ----

    void SendOut(Player player, int scout)
    {
        if (Refuses(player, Refusal(player, scout)))
            return;
        // Refusal has made sure of the food, so it must come before this.
        Game.Treasury.Take(player, new(Price(player), 0, 0));
        player.ScoutTrips.Add(new() { Scout = scout, Seconds = Seconds(player), End = Game.Clock.Now.AddSeconds(Seconds(player)) });
        // Tells the client at once if this was the last idle scout.
        Settle(player);
        Game.Tasks.Did(player, "scout");
    }

    /// <summary>
    /// Null means that the scout may go. The missing station comes first, or the player would be
    /// told that the scout is locked.
    /// </summary>
    string? Refusal(Player player, int scout)
    {
        if (Built(player) == 0)
            return "{请先建造情报站}";
        if (scout < 1 || scout > Count(player))
            return "{这名侦察员尚未解锁}";
        if (player.ScoutTrips.Exists(trip => trip.Scout == scout))
            return "{这名侦察员还没有回来}";
        return player.Food < Price(player) ? "{粮食不足}" : null;
    }

    /// <summary>The state isn't sent when a scout comes back: the station's screen closes then, by its own clock.</summary>
    public override void Settle(Player player)
    {
        player.ScoutTrips.ForEach(trip => trip.End = Game.Clock.EndOf(trip.End, trip.Seconds));
        var back = player.ScoutTrips.RemoveAll(trip => trip.End <= Game.Clock.Now);
        player.Intel += back * IntelATrip;
        // Called even when nobody came back, because a full bar has to turn into a level once the
        // building has risen. At level 3 with 40 of 40, a building now at 4 gives level 4 with 0
        // left.
        Gain(player, back * ExperienceATrip);
        if (player.ScoutIsIdle != IsIdle(player))
            player.Send(PlayerValue.IdleScouts, player.ScoutIsIdle = IsIdle(player));
    }

    /// <summary>At the building's level the bar stays full, until the building rises.</summary>
    static void Gain(Player player, int experience)
    {
        player.StationExperience += experience;
        while (player.StationLevel < Built(player) && player.StationExperience >= NextLevelAt(player))
        {
            // Must go before the level rises, since NextLevelAt depends on it.
            player.StationExperience -= NextLevelAt(player);
            player.StationLevel++;
            player.Changed = true;
        }
        // What goes beyond a full bar is lost.
        player.StationExperience = Math.Min(player.StationExperience, NextLevelAt(player));
        if (experience > 0)
            player.Changed = true;
    }

    // ---- the box ----

    void OpenBox(Player player)
    {
        if (player.Intel < BoxAt)
        {
            player.Tip("{情报点} {不足}");
            return;
        }
        // One box a request; intel above 100 is kept for the next.
        player.Intel -= BoxAt;
        Game.Props.Give(player, InBox(player.StationLevel, Game.Luck));
    }

    /// <summary>Longer speed-ups every five levels, and materials of the second grade from level 11 on.</summary>
    static List<Prop> InBox(int level, Random luck)
    {
        // The upper bound of Next is exclusive: 2 or 3 speed-ups and 4 to 8 materials. The whole
        // division gives the same speed-up for levels 5 to 9, and the next one from 10.
        List<Prop> found =
        [
            new(SpeedUps.ForAll + 1 + level / 5, luck.Next(2, 4)),
            new(SmithyRules.FirstBasic + (level > 10 ? Stuffs : 0) + luck.Next(Stuffs), luck.Next(4, 9)),
        ];
        if (luck.Next(ScrollInOneOf) == 0)
            found.Add(new(Scrolls.Prop, 1));
        return found;
    }

    void SendState(Player player)
    {
        // In the order of the scouts' numbers. A trip whose clock has run out but which Settle
        // hasn't removed yet is sent as 1 second, so it still shows as running.
        var left = Enumerable.Range(1, Count(player)).Select(scout =>
            player.ScoutTrips.Find(trip => trip.Scout == scout) is { } trip ? Math.Max(1, Game.Clock.SecondsTo(trip.End)) : StationState.Idle);
        var reply = player.Message("SCLogic_InvestigationInfoBack");
        new StationState(player.StationLevel, player.Intel, BoxAt, player.StationExperience, NextLevelAt(player), Price(player),
            BaseMinutes, (float)Efficiency(player), Seconds(player), [.. left]).AddTo(reply);
        player.Send(reply);
    }
}
