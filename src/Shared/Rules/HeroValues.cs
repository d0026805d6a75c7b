namespace Marrowgate.Shared;

/// <summary>The four values of a hero, or what something adds to them. Tables number them from 1, in this order.</summary>
public readonly record struct HeroValues(int Attack, int Defence, int Damage, int Speed)
{
    public int[] All => [Attack, Defence, Damage, Speed];
    public int Sum => Attack + Defence + Damage + Speed;

    /// <summary>Without points and equipment.</summary>
    public static HeroValues AtLevel(HeroInfo info, int level) => new(
        info.AttakeCount + (int)(info.grow[0] * level),
        info.DefendCount + (int)(info.grow[1] * level),
        info.DestroyCount + (int)(info.grow[2] * level),
        info.SpeedCount + (int)(info.grow[3] * level));

    /// <summary>Reads a cell such as "1_5+4_3": 5 attack and 3 speed.</summary>
    public static HeroValues Parse(string cell)
    {
        var parts = cell.Contains('_') ? ListCell.Props(cell) : [];
        int Of(int number) => parts.Where(part => part.PropId == number).Sum(part => part.PropCount);
        return new(Of(1), Of(2), Of(3), Of(4));
    }

    public static HeroValues operator +(HeroValues a, HeroValues b) =>
        new(a.Attack + b.Attack, a.Defence + b.Defence, a.Damage + b.Damage, a.Speed + b.Speed);
}
