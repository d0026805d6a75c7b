using Marrowgate.Shared;

namespace Marrowgate.Server;

// Those whom nobody plays: the monsters, and the invented members of the team.
public sealed partial class DungeonMap
{
    /// <summary>Companions leave the players a start, set out one by one, and draw breath after a fight.</summary>
    const double FirstSeconds = 15, SecondsApart = 5, RestSeconds = 6;

    readonly Dictionary<BattleTroop, TeamFightMapItem> posts = [];
    /// <summary>The troops of invented lords, and when each looks for its next enemy.</summary>
    readonly Dictionary<BattleTroop, double> companions = [];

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
            Guard(monster, ReachOf(monster));
    }

    int ReachOf(BattleTroop monster) => posts[monster].AiCheckSize.X / 2;

    // ---- companions ----

    void TakeAlong(BattleTroop troop) => companions[troop] = FirstSeconds + companions.Count * SecondsApart;

    void LeadCompanions()
    {
        foreach (var troop in Troops.Where(companions.ContainsKey))
        {
            var isBusy = IsEngaged(troop) || troop.IsMarching;
            if (!isBusy && Time < companions[troop])
                continue;
            companions[troop] = Time + RestSeconds;
            if (!isBusy && Monsters.Where(IsFairGame).MinBy(monster => FeltDistance(troop, monster)) is { } nearest)
                Chase(troop, nearest);
        }
    }

    /// <summary>A monster that others are after seems farther: else the whole team marches in one heap.</summary>
    int FeltDistance(BattleTroop troop, BattleTroop monster)
    {
        const int StepsForRival = 5;
        return MapGrid.Steps(monster.Cell, troop.Cell) + StepsForRival * TeamTroops.Count(other => other.Quarry == monster);
    }

    /// <summary>Against the boss they only follow the players, while those have troops: nobody is handed a victory for looking on.</summary>
    bool IsFairGame(BattleTroop monster) =>
        posts[monster].type != TeamMapItemType.BoosAI || Players.Count == 0
        || Troops.Any(troop => troop.Player is not null && (troop.Quarry == monster || IsNearPost(monster, ReachOf(monster), troop)));
}
