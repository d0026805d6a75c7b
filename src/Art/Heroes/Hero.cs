namespace Marrowgate.Art.Heroes;

/// <summary>Humans, the sylvan, and the tribes of the beastkin, who are told by ears and horns.</summary>
public enum Kin { Human, Sylvan, Wolf, Fox, Tiger, Bear, Hare, Bull, Ram }

public enum Age { Young, Grown, Old }

public enum Fringe { Shaven, Combed, Parted, Swept, Bangs, Wild }

public enum Hairdo { Short, Topknot, Long, Tail, Braids, Buns, Mane, Bob, Coiled, Loops }

public enum Beard { None, Stubble, Moustache, Goatee, Long, Bushy, Flowing }

public enum Hat { None, Band, Wrap, Fur, Straw, Hood, Pot, Helmet, Winged, Scholar, Official, Coronet, Beaded, Phoenix, Flowers, Wreath, Antlers, Feathers }

public enum Garb { Robe, Court, Gown, Armour, Leather, Furs, Cloak, Apron, Monk }

[Flags]
public enum Marks { None = 0, Scar = 1, Patch = 2, Freckles = 4, Scarf = 8, Mask = 16, Spectacles = 32, Faceless = 64, WarMask = 128 }

/// <summary>What drifts through the air on the card of a rare hero.</summary>
public enum Weather { Sparks, Petals, Leaves, Snow }

/// <summary>Half widths, and how far down the chin lies, in head units.</summary>
public sealed record Physique(bool Woman, Age Age, float Shoulders, float Neck, float Cheek, float Jaw, float Chin, float Length, float Nose, float Brow)
{
    public static readonly Physique
        Girl = new(true, Age.Young, 68, 14, 46, 33, 6, 55, 4, 2.8f),
        Lady = new(true, Age.Young, 74, 14.5f, 44, 29, 5, 61, 4.5f, 2.6f),
        Amazon = new(true, Age.Young, 84, 17, 45, 33, 7, 62, 5.5f, 3.8f),
        Matron = new(true, Age.Grown, 86, 19, 48, 39, 10, 61, 6, 3),
        Granny = new(true, Age.Old, 86, 19, 49, 41, 11, 58, 7, 3.4f),
        Boy = new(false, Age.Young, 72, 16, 46, 35, 8, 56, 5.5f, 4.6f),
        Youth = new(false, Age.Young, 88, 19, 44, 33, 8, 64, 6, 4.6f),
        Man = new(false, Age.Grown, 100, 24, 46, 39, 12, 66, 8, 6.4f),
        Lean = new(false, Age.Grown, 82, 18, 42, 30, 8, 70, 7, 4.4f),
        Brute = new(false, Age.Grown, 122, 34, 50, 48, 20, 68, 11, 8.5f),
        Stout = new(false, Age.Grown, 114, 33, 55, 52, 22, 66, 10, 5.4f),
        Elder = new(false, Age.Old, 80, 18, 44, 31, 9, 68, 8.5f, 6),
        Warhorse = new(false, Age.Old, 112, 29, 49, 44, 16, 67, 10.5f, 8.5f);
}

/// <summary>Slant lifts the outer corner; Iris is a radius.</summary>
public sealed record Eyes(float Width, float Height, float Slant, float Iris)
{
    public static readonly Eyes
        Round = new(24, 11.5f, 0.5f, 8), Almond = new(25, 8.6f, 3, 7), Keen = new(26, 6.8f, 6, 6), Narrow = new(24, 5, 3, 5.4f),
        Drooping = new(24, 8, -2.6f, 6.4f), Small = new(18, 7, 0, 4.4f), Shut = new(23, 0, 0, 0);
}

/// <summary>Frown lowers the inner ends of the brows, Lid the eyelids; Smirk lifts one brow and one corner of the mouth.</summary>
public sealed record Mood(float Frown = 0, float Brow = 0, float Lid = 0, float Smile = 0, float Open = 0, float Smirk = 0, float Nod = 0, bool Wink = false, bool Afar = false)
{
    public static readonly Mood
        Calm = new(Smile: 1.5f),
        Kind = new(Frown: -2.5f, Brow: 1, Smile: 4),
        Merry = new(Frown: -1, Brow: 3, Smile: 5, Open: 0.6f),
        Laughing = new(Frown: -2, Brow: 3, Smile: 6, Open: 1, Nod: -0.6f),
        Cheeky = new(Brow: 1, Smile: 4, Open: 0.35f, Smirk: 2, Wink: true),
        Sly = new(Frown: 1.5f, Lid: 0.22f, Smile: 2, Smirk: 3.5f, Nod: 0.4f),
        Proud = new(Frown: 2, Brow: 1.5f, Lid: 0.15f, Smile: 1.5f, Smirk: 1.5f, Nod: -0.7f),
        Bold = new(Frown: 4.5f, Smile: 4, Open: 0.35f, Smirk: 1.5f),
        Stern = new(Frown: 4.5f, Brow: -2, Smile: -2, Nod: 0.5f),
        Fierce = new(Frown: 7, Brow: -1.5f, Smile: -2.5f, Open: 0.9f, Nod: 0.3f),
        Grave = new(Frown: -4.5f, Lid: 0.15f, Smile: -1.5f, Nod: 0.7f),
        Dreamy = new(Frown: -2, Brow: 2, Smile: 1.5f, Nod: -0.8f, Afar: true),
        Watchful = new(Frown: 3.5f, Brow: -1, Smile: -0.5f, Nod: -0.3f, Afar: true),
        Startled = new(Frown: -3, Brow: 5, Smile: -1, Open: 0.45f),
        Sleepy = new(Frown: -2, Brow: 3, Lid: 0.55f, Smile: -1, Nod: 0.6f);
}

/// <summary>What a face does at one moment. Blink, Talk and Gesture run from 0 to 1; the rest is added to the hero's own look.</summary>
public sealed record Acting(float Blink = 0, float Talk = 0, float Round = 0, float Brow = 0, float Frown = 0, float Smile = 0, float Tilt = 0, float Gesture = 0);

/// <summary>
/// All that makes one hero look like nobody else. Turn runs from -1 (far to the left) to 1; Tilt is in degrees,
/// and plus bows the head to the side that it is turned to.
/// </summary>
public sealed record Hero(int Stars, Kin Kin, Physique Body, Eyes Eyes, Mood Mood, float Turn, float Tilt,
    Vector3 Skin, Vector3 Hair, Fringe Fringe, Hairdo Hairdo, Hat Hat, Garb Garb, Vector3 Cloth, Vector3 Trim, Thing Holds,
    Beard Beard = Beard.None, Marks Marks = Marks.None)
{
    public Acting Acting { get; init; } = new();
    /// <summary>Holds it slanting across the chest instead of beside the face.</summary>
    public bool Across { get; init; }
    /// <summary>What the other hand holds.</summary>
    public Thing Also { get; init; }
    /// <summary>A five-star hero has a sky of his own.</summary>
    public Vector3? Sky { get; init; }
    public Weather Weather { get; init; }

    public bool Beast => Kin > Kin.Sylvan;
    /// <summary>1 for one who looks to the right, else -1.</summary>
    public int Facing => Turn < 0 ? -1 : 1;
}
