using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

public sealed partial class Game { public Dungeons Dungeons => The<Dungeons>(); }

/// <summary>The teams that are in a ruin: their orders, and what they take home. None is saved: after a restart every troop is in its city.</summary>
public sealed class Dungeons(Game game) : Feature(game)
{
    const string Over = "{这次探索已经结束}";

    readonly List<DungeonMap> maps = [];

    public DungeonMap? Of(Player player) => maps.Find(map => map.Members.Contains(player));

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetTFAllInfo", (player, request) => Show(player, request.GetInt()));
        on.On("CSLogic_FightingLeaveTeam", (player, _) => Leave(player, Of(player)));
        on.On("CSLogic_TFTroopsMoveTo", (player, request) => Commanded(player, request)?.OrderMarch(player, request.GetInt(), request.GetCell()));
        on.On("CSLogic_TFTrack", (player, request) => Commanded(player, request)?.OrderChase(player, request.GetInt(), TroopsMoveKey.Read(request)));
        on.On("CSLogic_TFTroopsStayThere", (player, request) => Commanded(player, request)?.OrderStop(player, request.GetInt()));
        on.On("CSLogic_TFTroopsBack", (player, request) => Commanded(player, request)?.OrderHome(player, request.GetInt()));
        on.On("CSLogic_GetTFAiTroopsInfo", (player, request) => BattleMap.DescribeEnemy(player, MapOf(player, request.GetInt()), request.GetInt()));
        on.On("CSLogic_TFActionOver", (player, request) =>
        {
            var fight = request.GetId();
            MapOf(player, request.GetId())?.WasShown(player, fight);
        });

        Game.Rooms.Started += Begin;
        Game.Rooms.RuinOf = Of;
    }

    public void Begin(Room room)
    {
        maps.Add(new(Game, room));
        room.Played.ForEach(member => Game.Tasks.Did(member.Lord, "ruin"));
    }

    public override void SettleWorld()
    {
        foreach (var map in maps.ToList())
        {
            map.Run(Game.Clock.Now);
            if (map.IsOver)
                Finish(map);
        }
    }

    // ---- on the map ----

    DungeonMap? MapOf(Player player, int team) => Of(player) is { } map && map.Id == team ? map : null;

    DungeonMap? Commanded(Player player, ProtocolBytes request)
    {
        var map = MapOf(player, request.GetInt());
        return Refuses(player, map is null ? Over : null) ? null : map;
    }

    /// <summary>Their troops have fought on while they were away.</summary>
    public override void Enter(Player player)
    {
        if (Of(player) is not { } map)
            return;
        map.Unwatch(player);
        map.LeadBack(player);
    }

    /// <summary>The dungeon may have ended while the map was opening.</summary>
    void Show(Player player, int team)
    {
        if (MapOf(player, team) is { } map)
        {
            map.Show(player);
            return;
        }
        player.Tip(Over);
        Leave(player, null);
    }

    /// <summary>Invented lords don't stay without a player.</summary>
    void Leave(Player player, DungeonMap? map)
    {
        if (map is not null)
            player.TicketsInRuin = 0;
        map?.Withdraw(player);
        if (map is { Members: [] })
            maps.Remove(map);
        player.Send("SCLogic_FBFightEnd");
    }

    // ---- the end ----

    /// <summary>The map closes first: that opens the city, which would cover the result. A team that fails keeps its share of the gold.</summary>
    void Finish(DungeonMap map)
    {
        maps.Remove(map);
        var isWon = map.IsWon;
        Prop[] reward = isWon ? map.Ruin.Treasure
            : [.. map.Ruin.Treasure.Where(prop => prop.PropId == Gold && map.ShareBeaten > 0).Select(gold => new Prop(Gold, (int)(gold.PropCount * map.ShareBeaten)))];
        var results = map.Members.ConvertAll(member => (Player: Game.Lords.Reach(member.Id)!, Stars: map.StarsOf(member)));
        results.ForEach(result => map.Unwatch(result.Player));
        foreach (var (player, stars) in results)
        {
            Leave(player, map);
            if (player.Session is not null)
                Game.Props.GiveForFight(player, isWon, stars, reward);
            else
                Game.Mails.Send(player, map.Ruin.Name, isWon ? "{mail.ruin.won}" : "{mail.ruin.lost}", [.. reward]);
        }
    }
}
