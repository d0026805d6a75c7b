using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public SmallMaps SmallMaps => The<SmallMaps>(); }

public sealed record SmallMapEnd(bool IsVictory, List<Star> Stars)
{
    public int StarsEarned => Stars.Count(star => star.IsWon);
}

/// <summary>The fights on the small map, from start to result. What is fought for, and what it pays, is the starter's matter.</summary>
public sealed class SmallMaps(Game game) : Feature(game)
{
    const string NotThere = "{这支队伍不在战场上}";

    /// <summary>Kept here, since a player whose last troop is beaten is on no map any more, and has yet to hear the result.</summary>
    readonly Dictionary<Player, (SmallMap Map, Action<SmallMapEnd> Ended)> running = [];

    public SmallMap? Of(Player player) => running.GetValueOrDefault(player).Map;

    public override void Register(Requests on)
    {
        on.On("CSLogic_PFAllMapInfo", (player, request) => Show(player, request.GetInt()));
        on.On("CSLogic_PFClosed", (player, request) => Retreat(Of(player, request.GetId())));
        on.On("CSLogic_PFMoveTo", (player, request) => Commanded(player, request)?.OrderMarch(player, request.GetInt(), request.GetCell()));
        on.On("CSLogic_PFTrackOther", (player, request) => Commanded(player, request)?.OrderChase(player, request.GetInt(), TroopsMoveKey.Read(request)));
        on.On("CSLogic_GetPFAiTroopsInfo", (player, request) => BattleMap.DescribeEnemy(player, Of(player, request.GetInt()), request.GetInt()));
        on.On("CSLogic_PFFightActionOver", (player, request) =>
        {
            var fight = request.GetId();
            Of(player, request.GetId())?.WasShown(player, fight);
        });
    }

    /// <summary>Opens the map. False, after a tip, when the player can't bring these troops.</summary>
    /// <param name="number">Of the stage, or of the lord's city.</param>
    /// <param name="garrison">One to nine groups; the first stand in front.</param>
    /// <param name="ended">
    /// Called after a victory or a defeat, also for a player who is away, but not after a retreat. The troops are home and the map is
    /// closed: it calls <see cref="Props.GiveForFight"/>, also without a reward, and then sends what else has changed.
    /// </param>
    public bool Start(Player player, SmallMapKind kind, int number, List<int> troops, List<BTAIInfo> garrison, Action<SmallMapEnd> ended)
    {
        if (BattleMap.LeadsBack(player, Of(player) ?? player.BattleMap) || Refuses(player, BattleMap.WhyNotBring(player, troops)))
            return false;
        var map = new SmallMap(Game, player, kind, number, troops, garrison);
        running[player] = (map, ended);
        map.LeadBack(player);
        return true;
    }

    SmallMap? Of(Player player, int number) => Of(player) is { } map && map.Number == number ? map : null;

    SmallMap? Commanded(Player player, ProtocolBytes request)
    {
        var map = Of(player, request.GetInt());
        return Refuses(player, map is null ? NotThere : null) ? null : map;
    }

    /// <summary>The fight may have ended while the map was opening.</summary>
    void Show(Player player, int number)
    {
        if (Of(player, number) is { } map)
        {
            map.Show();
            return;
        }
        player.Tip("{战斗已经结束}");
        CloseMap(player);
    }

    static void CloseMap(Player player) => player.Send("SCLogic_PFResultBack", 0, 0);

    // ---- time, and the ways to the end ----

    public override void SettleWorld()
    {
        foreach (var (map, _) in running.Values.ToList())
        {
            if (map is { Kind: SmallMapKind.Stage, Challenger.Session: null })
            {
                Retreat(map);
                continue;
            }
            map.Run(Game.Clock.Now);
            if (map.IsOver)
                Finish(map);
        }
    }

    /// <summary>A stage is still there when the new connection has pushed the old one out.</summary>
    public override void Enter(Player player)
    {
        var map = Of(player);
        map?.Unwatch(player);
        if (map is { Kind: SmallMapKind.Lord })
            player.Send("SCLogic_LordPFGoAhead", map.Number, (int)map.Kind);
        else
            Retreat(map);
    }

    /// <summary>Who leaves while the last enemy falls has won all the same.</summary>
    void Retreat(SmallMap? map)
    {
        if (map is { IsDecided: true })
            Finish(map);
        else if (map is not null)
            SendHome(map);
    }

    void Finish(SmallMap map)
    {
        var ended = running[map.Challenger].Ended;
        SendHome(map);
        CloseMap(map.Challenger);
        ended(map.End());
    }

    void SendHome(SmallMap map)
    {
        running.Remove(map.Challenger);
        map.Withdraw(Game.Lords.Reach(map.Challenger.Id)!);
    }
}
