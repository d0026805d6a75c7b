using Marrowgate.Shared;

namespace Marrowgate.Server;

// Those whom nobody plays: the monsters, and the invented members of the team.
public sealed partial class DungeonMap
{
    /// <summary>Companions leave the players a start, set out one by one, and draw breath after a fight.</summary>
    const double FirstSeconds = 25, SecondsApart = 6, RestSeconds = 12;
    const double CallEvery = 20;

    readonly Dictionary<BattleTroop, TeamFightMapItem> posts = [];
    /// <summary>The troops of invented lords, and when each looks for its next enemy.</summary>
    readonly Dictionary<BattleTroop, double> companions = [];
    double nextCall;

    IEnumerable<BattleTroop> Monsters => Troops.Where(posts.ContainsKey);

    // ---- monsters ----

    void PostMonsters()
    {
        foreach (var (post, row) in Ruin.Monsters)
            posts[Add(BattleTroop.Of(Game.Tables, row, posts.Count + 1, CityFightAscription.System, post.AbsPos))] = post;
    }

    void LeadMonsters()
    {
        foreach (var monster in Monsters)
            Guard(monster, cell => Watches(posts[monster], cell));
    }

    static bool Watches(TeamFightMapItem post, Vector2Int cell) =>
        Math.Abs(cell.X - post.AbsPos.X) <= post.AiCheckSize.X / 2 && Math.Abs(cell.Y - post.AbsPos.Y) <= post.AiCheckSize.Y / 2;

    // ---- companions ----

    void TakeAlong(BattleTroop troop) => companions[troop] = FirstSeconds + companions.Count * SecondsApart;

    void LeadCompanions()
    {
        foreach (var troop in Troops.Where(companions.ContainsKey))
        {
            if (IsEngaged(troop) || troop.Quarry is not null)
                companions[troop] = Time + RestSeconds;
            else if (Time >= companions[troop] && Monsters.Where(IsFairGame).MinBy(monster => FeltDistance(troop, monster)) is { } nearest)
                Chase(troop, nearest);
            else
                StepAside(troop);
        }
        CallThePlayers();
    }

    /// <summary>Companions who stand about before the boss would look broken, and the time would run out.</summary>
    void CallThePlayers()
    {
        var played = Troops.Where(troop => troop.Player is not null).ToList();
        bool areAwaited = Troops.Any(companions.ContainsKey) && Monsters.Any() && !Monsters.Any(IsFairGame) && !played.Exists(troop => troop.IsMarching || IsEngaged(troop));
        if (!areAwaited || Time < nextCall)
            return;
        nextCall = Time + CallEvery;
        foreach (var player in played.Select(troop => troop.Player!).Distinct())
            player.Tip("{队友在等你：带队伍靠近首领，大家一起上}");
    }

    /// <summary>Two troops that rest on one cell can't be told apart.</summary>
    void StepAside(BattleTroop troop)
    {
        if (troop.IsMarching || troop.IsHome || !IsTaken(troop.Cell))
            return;
        var (x, y) = troop.Cell;
        foreach (var cell in new Vector2Int[] { new(x - 1, y - 1), new(x + 1, y + 1), new(x + 1, y - 1), new(x - 1, y + 1) })
            if (!IsTaken(cell) && Send(troop, cell))
                return;

        bool IsTaken(Vector2Int cell) => Troops.Any(other => other != troop && (other.Goal ?? other.Cell) == cell);
    }

    /// <summary>A monster that others are after seems farther: else the whole team marches in one heap.</summary>
    int FeltDistance(BattleTroop troop, BattleTroop monster)
    {
        const int StepsForRival = 5;
        return MapGrid.Steps(monster.Cell, troop.Cell) + StepsForRival * TeamTroops.Count(other => other.Quarry == monster);
    }

    /// <summary>
    /// They snatch no monster that a player is after. Against the boss they only follow the players, while those have troops:
    /// nobody is handed a victory for looking on.
    /// </summary>
    bool IsFairGame(BattleTroop monster)
    {
        var played = Troops.Where(troop => troop.Player is not null).ToList();
        return played.Count == 0 || played.Exists(troop => Watches(posts[monster], troop.Cell))
            || posts[monster].type != TeamMapItemType.BoosAI && !played.Exists(troop => troop.Quarry == monster);
    }
}
