using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

public readonly record struct Plot(float X0, float Y0, float X1, float Y1)
{
    public float Width => X1 - X0;
    public float Depth => Y1 - Y0;
    public float Cx => (X0 + X1) / 2;
    public float Cy => (Y0 + Y1) / 2;
    public Plot In(float d) => new(X0 + d, Y0 + d, X1 - d, Y1 - d);
    public Plot In(float dx, float dy) => new(X0 + dx, Y0 + dy, X1 - dx, Y1 - dy);

    public static Plot Around(Vector2 middle, float half) => new(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half);

    /// <summary>The strips along its inner edge on which four walls stand, those at the back first.</summary>
    public Plot[] Sides(float thick) => [this with { Y0 = Y1 - thick }, this with { X1 = X0 + thick }, this with { Y1 = Y0 + thick }, this with { X0 = X1 - thick }];
}

/// <summary>The two walls a viewer can see: Front looks to the lower left (lit), Side to the lower right (shaded).</summary>
public enum Wall { Front, Side }

public enum Roof { Grand, Hip, GableAlongX, GableAlongY }

/// <summary>Colours and riches of one building: a grade from 1 to 3 decides how much brass and lacquer it shows.</summary>
public sealed record Look(int Grade, Vector3 Roof, Vector3 Trim, Vector3 Timber, Vector3 Plaster, Vector3 Cloth)
{
    public static Look Of(int grade, Vector3 roof, Vector3 cloth) => grade switch
    {
        1 => new(1, Mix(roof, Hex(0x6E6252), 0.14f), Mix(Wood, WoodLight, 0.6f), Wood, ParchmentLight, Mix(cloth, Earth, 0.25f)),
        2 => new(2, roof, Mix(Parchment, Earth, 0.25f), Mix(Wood, VermilionDark, 0.45f), ParchmentLight, cloth),
        _ => new(3, roof * 1.06f, Brass, VermilionDark, Snow, cloth),
    };
    public bool Rich => Grade == 3;
    public Stuff Tiles => Stuffs.Tiles(Roof, Rich ? 0.3f : 0.12f);
    public Stuff Ridge => Rich ? Stuffs.Metal(Mix(Brass, BrassLight, 0.35f)) : Stuffs.Timber(Trim);
    public Stuff Posts => Stuffs.Timber(Timber);
}
