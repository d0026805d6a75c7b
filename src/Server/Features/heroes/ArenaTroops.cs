using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed record ArenaPlace(int HeroId, int Troop, int Place, int SoldierType);

public sealed partial class Player
{
    /// <summary>Empty until the player has changed something there.</summary>
    public List<ArenaPlace> ArenaPlaces { get; set; } = [];
}

/// <summary>The troops that fight in the arena. They start as those of the field, and from the first change on go their own way.</summary>
public sealed class ArenaTroops(Game game) : Feature(game)
{
    public const int Infantry = 1;

    public override void Register(Requests on)
    {
        on.On("CSLogic_TroopsAddHero_JJC", (player, request) => Change(player, new(ArenaChangeKind.Added, request.GetInt(), request.GetInt(), request.GetInt())));
        on.On("CSLogic_ReplaceHero_JJC", (player, request) => Change(player, new(ArenaChangeKind.Replaced, request.GetInt(), request.GetInt())));
        on.On("CSLogic_HeroChangePos_JJC", (player, request) => Change(player, new(ArenaChangeKind.Moved, request.GetInt(), request.GetInt(), request.GetInt())));
        on.On("CSLogic_HeroExchangePOS_JJC", (player, request) => Change(player, new(ArenaChangeKind.Exchanged, request.GetInt(), request.GetInt())));
        on.On("CSLogic_ConfigSoldier_JJC", (player, request) => Change(player, new(ArenaChangeKind.SoldierSet, request.GetInt(), request.GetInt())));
        on.On("CSLogic_JJCConfigEnd", (player, _) => Finish(player));
    }

    /// <summary>A stand-in for each of the player's heroes: who he is, and his place and soldiers in the arena.</summary>
    public static List<Hero> Of(Player player)
    {
        var places = player.ArenaPlaces.Count > 0 ? player.ArenaPlaces : PlacesOf(player.Heroes);
        return player.Heroes.ConvertAll(hero => StandIn(hero, places.Find(place => place.HeroId == hero.HeroId)));
    }

    static Hero StandIn(Hero hero, ArenaPlace? place)
    {
        var copy = new Hero { HeroId = hero.HeroId, HeroNum = hero.HeroNum, HeroLv = hero.HeroLv, AdvLv = hero.AdvLv };
        (copy.TroopsNum, copy.FightPOSNum) = (place?.Troop ?? 0, place?.Place ?? 0);
        if (place is { SoldierType: not 0 })
            ArenaChange.Arm(copy, place.SoldierType);
        return copy;
    }

    static List<ArenaPlace> PlacesOf(List<Hero> heroes) =>
        [.. heroes.Where(hero => hero.TroopsNum != 0).Select(hero => new ArenaPlace(hero.HeroId, hero.TroopsNum, hero.FightPOSNum, hero.SoldierT))];

    static void Change(Player player, ArenaChange change)
    {
        var heroes = Of(player);
        if (Refuses(player, WhyNot(new(heroes, player.TroopCount), change)))
            return;
        change.ApplyTo(heroes);
        player.ArenaPlaces = PlacesOf(heroes);
        MarkPlaced(player);
        player.Send("SCLogic_TroopsConfigBack", change.Numbers);
    }

    /// <summary>The mark keeps a hero who stands in the arena from being given away as a spare card.</summary>
    static void MarkPlaced(Player player)
    {
        int MarkOf(Hero hero) => player.ArenaPlaces.Exists(place => place.HeroId == hero.HeroId) ? 1 : 0;
        var changed = player.Heroes.FindAll(hero => hero.IsJJC != MarkOf(hero));
        changed.ForEach(hero => hero.IsJJC = MarkOf(hero));
        if (changed.Count > 0)
            Heroes.SendState(player, changed);
    }

    static string? WhyNot(Lineup lineup, ArenaChange change)
    {
        var hero = lineup.Find(change.HeroId);
        return change.Kind switch
        {
            ArenaChangeKind.Added => lineup.WhyNotJoin(hero, troop: change.First, place: change.Second),
            ArenaChangeKind.Moved => lineup.WhyNotMove(hero, troop: change.Second, place: change.First),
            ArenaChangeKind.Replaced => lineup.WhyNotReplace(hero, lineup.Find(change.First)),
            ArenaChangeKind.Exchanged => lineup.WhyNotExchange(hero, lineup.Find(change.First)),
            _ => Lineup.WhyNotPlaced(hero) ?? (change.First is < Infantry or > Limits.SoldierKinds ? "{没有这种士兵}" : null),
        };
    }

    /// <summary>A hero who was placed while the screen was closing would be left without soldiers.</summary>
    static void Finish(Player player) =>
        player.ArenaPlaces = player.ArenaPlaces.ConvertAll(place => place.SoldierType == 0 ? place with { SoldierType = Infantry } : place);
}
