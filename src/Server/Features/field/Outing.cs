using System.Numerics;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A troop that is out of the city. Where it is and what it has gathered follow from the time, so nothing is saved meanwhile.</summary>
public sealed class Outing
{
    public int Troop { get; init; }
    /// <summary>A <see cref="TroopState"/>.</summary>
    public int State { get; set; }
    /// <summary>The cells of its march. A troop that doesn't march has one: where it is.</summary>
    public List<Vector2Int> Way { get; set; } = [];
    /// <summary>When it set out, or since when it has gathered at this speed.</summary>
    public DateTime Since { get; set; }
    /// <summary>In a second: units of the map on the march, goods at a resource point.</summary>
    public double Speed { get; set; }
    /// <summary>What it had gathered at this point at <see cref="Since"/>, and what it will have in the end.</summary>
    public double Gathered { get; set; }
    public int Share { get; set; }
    /// <summary>What it carries from the points that it has left.</summary>
    public List<Prop> Goods { get; set; } = [];
    /// <summary>From the order to attack until the troop has won, lost or turned away.</summary>
    public Attack? Attack { get; set; }

    public bool IsOnItsWay => State is TroopState.Marching or TroopState.Fleeing;
    public Vector2Int Target => Way[^1];
    public int Carried => Goods.Sum(goods => goods.PropCount);

    /// <summary>When it arrives, has gathered its share, or its attack goes on. A troop that stands waits for good.</summary>
    public DateTime? End => State switch
    {
        TroopState.Marching or TroopState.Fleeing => Since.AddSeconds((Way.Count - 1) * MapGrid.StepLength / Speed),
        TroopState.Stationed => Since.AddSeconds((Share - Gathered) / Speed),
        TroopState.Fighting or TroopState.Stalemate => Attack?.Until,
        _ => null,
    };

    double Done(DateTime time) => Math.Max(0, (time - Since).TotalSeconds) * Speed;

    /// <summary>The index of the cell of its way that it is nearest to.</summary>
    public int StepAt(DateTime time) => (int)Math.Min(Way.Count - 1, Math.Round(Done(time) / MapGrid.StepLength));
    public Vector2Int CellAt(DateTime time) => Way[StepAt(time)];
    public Vector2 PlaceAt(DateTime time) => MapGrid.CentreOf(CellAt(time));
    public double GatheredAt(DateTime time) => State != TroopState.Stationed ? 0 : time >= End ? Share : Gathered + Done(time);
}

public sealed partial class Player
{
    /// <summary>The troops that aren't in the city.</summary>
    public List<Outing> Outings { get; set; } = [];

    public Outing? OutingOf(int troop) => Outings.Find(outing => outing.Troop == troop);
    public IEnumerable<Hero> HeroesOf(int troop) => Heroes.Where(hero => hero.TroopsNum == troop).OrderBy(hero => hero.FightPOSNum);
    public Hero? MasterOf(int troop) => HeroesOf(troop).FirstOrDefault(hero => hero.FightPOSNum == 1);

    /// <summary>The tip for whoever would change heroes or soldiers of these troops while one of them is out; else null.</summary>
    public string? WhyNotChange(params int[] troops) =>
        troops.Any(troop => OutingOf(troop) is not null || InBattle(troop) is not null) ? "{队伍在城外，回城后才能调整}" : null;

    /// <summary>The same for new soldiers, who also join a troop in its camp on a battle map.</summary>
    public string? WhyNotRefill(params int[] troops) =>
        WhyNotChange([.. troops.Where(number => InBattle(number) is not { IsMarching: false } troop || !BattleMap!.IsInCamp(troop))]);
}
