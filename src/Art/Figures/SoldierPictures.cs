using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>
/// Soldiers for lists and panels: "Soldier/NewImg/3_5" is kind 3 of tier 5, "Soldier/LIcon/3_T5" a small squad of them. Kind 6 is the
/// wagon of the transports.
/// </summary>
public static class SoldierPictures
{
    const int Kinds = 4, Tiers = 5, Wagon = 6;

    static IEnumerable<(int Kind, int Tier)> Soldiers => [.. from kind in Enumerable.Range(1, Kinds) from tier in Enumerable.Range(1, Tiers) select (kind, tier), (Wagon, 1)];

    public static IEnumerable<Sprite> All() => Soldiers.SelectMany(soldier => new[]
    {
        Still.Framed($"Soldier/NewImg/{soldier.Kind}_{soldier.Tier}", () => Build(soldier.Kind, soldier.Tier), 80, 80, 4, 0.3f),
        new Sprite($"Soldier/LIcon/{soldier.Kind}_T{soldier.Tier}", 364, 420, 0, 0, 0, (canvas, box) => CloseUp.Paint(canvas, box, Squad(soldier.Kind, soldier.Tier), 0.25f)),
    });

    /// <summary>Three folders show the same pictures; the wagon has one for all its tiers.</summary>
    public static IEnumerable<(string, string)> Paths =>
    [
        .. from soldier in Soldiers
           from folder in new[] { "Soldier/Img/", "Soldier/SoldierImg/" }
           select ($"{folder}{soldier.Kind}_{soldier.Tier}", $"Soldier/NewImg/{soldier.Kind}_{soldier.Tier}"),
        .. from tier in Enumerable.Range(2, Tiers - 1)
           from folder in new[] { "Soldier/NewImg/", "Soldier/Img/", "Soldier/SoldierImg/" }
           select ($"{folder}{Wagon}_{tier}", $"Soldier/NewImg/{Wagon}_1"),
        .. Enumerable.Range(2, Tiers - 1).Select(tier => ($"Soldier/LIcon/{Wagon}_T{tier}", $"Soldier/LIcon/{Wagon}_T1")),
    ];

    /// <summary>One in front and two behind; engines and wagons stand alone.</summary>
    static Solid Squad(int kind, int tier)
    {
        var squad = Build(kind, tier);
        if (kind is Wagon or (int)Arm.Siege + 1)
            return squad;
        float apart = kind == (int)Arm.Cavalry + 1 ? 1.1f : 0.72f;
        foreach (var (x, y) in new[] { (-1.15f, -0.25f), (0.25f, 1.15f) })
            squad.Add(Build(kind, tier), Matrix4x4.CreateTranslation(x * apart, y * apart, 0));
        return squad;
    }

    /// <summary>They look to the lower left, into the light.</summary>
    static Solid Build(int kind, int tier)
    {
        var solid = new Solid();
        var soldier = kind == Wagon ? Townsfolk.Cart(0, true) : Fighter.Soldier((Arm)(kind - 1), tier, Figures.Soldiers.AtRest((Arm)(kind - 1)), Jade);
        solid.Add(soldier, Matrix4x4.CreateRotationZ(-MathF.PI / 2));
        return solid;
    }
}
