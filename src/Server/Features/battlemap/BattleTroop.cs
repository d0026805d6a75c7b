using System.Numerics;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A troop on a battle map: a player's, an invented lord's, or the computer's. Times are seconds of its map's clock.</summary>
public sealed class BattleTroop
{
    /// <summary>Battle maps are crossed a little faster than the field.</summary>
    const double Haste = 1.25;

    BattleTroop(TroopsMoveKey key, string name, CityFightAscription side, Vector2Int home, List<Hero> heroes) =>
        (Key, Name, Side, Home, Heroes, Way) = (key, name, side, home, heroes, [home]);

    /// <summary>It fights with the player's own heroes, so what it loses is lost in the city, too.</summary>
    public static BattleTroop Of(Player player, int troop, CityFightAscription side, Vector2Int home) =>
        new(new(player.Id, troop), player.Name, side, home, [.. player.HeroesOf(troop)]) { Lord = player };

    /// <param name="lord">The invented lord who leads it, if it isn't the computer's.</param>
    public static BattleTroop Of(Tables tables, BTAIInfo row, int number, CityFightAscription side, Vector2Int home, Player? lord = null)
    {
        var heroes = FightTroop.Of(tables, row).Heroes.ToList();
        heroes.ForEach(hero => hero.HeroId = hero.FightPOSNum);
        return new(new(lord?.Id ?? 0, number), lord?.Name ?? row.name, side, home, heroes) { Lord = lord, Row = row };
    }

    public TroopsMoveKey Key { get; }
    public string Name { get; }
    public CityFightAscription Side { get; }
    /// <summary>Where it came onto the map, and goes when it is called back.</summary>
    public Vector2Int Home { get; }
    public List<Hero> Heroes { get; }
    /// <summary>Played or invented; null for the computer's.</summary>
    public Player? Lord { get; private init; }
    /// <summary>What it was made from; null for a player's.</summary>
    public BTAIInfo? Row { get; private init; }
    public Player? Player => Row is null ? Lord : null;

    // ---- soldiers ----

    public int Soldiers => Heroes.Sum(hero => hero.SoldierCount);

    public CityFightSoilderInfo Summary() => new()
    {
        SoilderCount = Soldiers, MinorWoundCount = Heroes.Sum(hero => hero.MinorWoundCount),
        MaxTroopSoilderCount = Heroes.Sum(hero => Row?.soldNum ?? Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv)),
        MasterHeroNum = Heroes[0].HeroNum, MasterSoilderType = Heroes[0].SoldierT, MasterSoilderLv = Heroes[0].SoldierLv,
    };

    public List<HeroDataBase> HeroRecords() => Heroes.ConvertAll(hero => new HeroDataBase
    {
        heroId = hero.HeroId, heroNum = hero.HeroNum, PosNum = hero.FightPOSNum,
        SoilderT = hero.SoldierT, SoilderLv = hero.SoldierLv, SoilderCount = hero.SoldierCount, AdvLv = hero.AdvLv,
    });

    public FightTroop ForFight(Game game) => Player is { } player ? FightTroop.Of(game, player, Heroes) : new(Heroes);

    /// <summary>Returns the side as a report shows it.</summary>
    public FightSide Book(Game game, FightSide side)
    {
        if (Player is { } player)
            return game.Losses.Book(game.Lords.Reach(player.Id)!, Key.TroopNum, side);
        foreach (var (hero, fighter) in Heroes.Zip(side.Fighters))
            (hero.SoldierCount, hero.MinorWoundCount) = (fighter.Left, hero.MinorWoundCount + fighter.Scratched);
        return side;
    }

    // ---- where it is ----

    /// <summary>The cells of its march. A troop that doesn't march has one: where it is.</summary>
    public List<Vector2Int> Way { get; private set; }
    /// <summary>How many steps of its way lie behind it.</summary>
    public double Done { get; private set; }
    /// <summary>Units of the map in a second.</summary>
    public float Speed { get; private set; }
    /// <summary>Where it was sent. After a fight on the way it goes on.</summary>
    public Vector2Int? Goal { get; set; }
    public BattleTroop? Quarry { get; set; }
    /// <summary>It has lost or given up a fight. Until it is home nobody stops it, and it takes no orders.</summary>
    public bool Retreats { get; set; }

    public bool IsMarching => Way.Count > 1;
    public bool HasArrived => IsMarching && Done >= Way.Count - 1;
    public bool IsHome => !IsMarching && Cell == Home;
    /// <summary>The cell that it is nearest to.</summary>
    public Vector2Int Cell => Way[(int)Math.Round(Done)];
    public Vector2 Place => Vector2.Lerp(MapGrid.CentreOf(Way[(int)Done]), MapGrid.CentreOf(Way[(int)Math.Ceiling(Done)]), (float)(Done % 1));

    public void Reckon(Game game) => Speed = (float)(Haste * (Player is { } player ? game.Troops.SpeedOf(player, Key.TroopNum) : game.Troops.SpeedOf(Heroes)));

    public void Walk(double seconds) => Done = Math.Min(Way.Count - 1, Done + seconds * Speed / MapGrid.StepLength);

    public void StandOn(Vector2Int cell) => (Way, Done) = ([cell], 0);

    /// <summary>Goes on to the cell of its way at which the new one begins, or turns round where that leads straight back.</summary>
    public void TurnInto(List<Vector2Int> way, int at)
    {
        var behind = (int)Done;
        (Way, Done) = at == behind + 1 && way.ElementAtOrDefault(1) == Way[behind] && way.Count > 1
            ? (way, at - Done)
            : ([.. Way[behind..at], .. way], Done - behind);
    }

    /// <summary>What is left of its way, from the very point where it is: whole seconds of an older way would misplace it.</summary>
    public BattleMarch March()
    {
        var ways = MapGrid.GetMoveWays([.. Way.Skip((int)Done).Select(cell => new WayCell(cell, cell))]);
        ways.FirstOrDefault()?.StartPos = Place;
        return new(0, Place, ways);
    }
}
