/*
 * Makes surfaces whose colour is worked out anew for each spot that is asked for. Some patterns
 * read uv and follow the face they lie on; Paving, Rock and Water read the spot in the solid, so
 * they run on from one face to the next. Rounded-down cell numbers fed to Chance.At give one tone
 * to a whole tile, plank or block.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Painted surfaces. Patterns are drawn in cell units, so they keep their size on every building.</summary>
public static class Stuffs
{
    /// <summary>
    /// Repeats with every whole number: 1 at 0, and 0 at 0.5.
    /// </summary>
    static float Wave(float v) => 0.5f + 0.5f * MathF.Cos(v * MathF.Tau);
    /// <summary>
    /// Floor keeps the result from 0 up to 1 below zero too: -0.25 gives 0.75.
    /// </summary>
    static float Frac(float v) => v - MathF.Floor(v);
    /// <summary>
    /// True in the first width of every step. With step 0.26 and width 0.05, v = 0.55 lies 0.03
    /// into its step and is on the line.
    /// </summary>
    static bool Line(float v, float step, float width) => Frac(v / step) * step < width;

    /// <summary>Round tiles in columns, laid in rows; u runs along the eave, v up the slope.</summary>
    public static Stuff Tiles(Vector3 c, float shine = 0.12f) => new((p, uv) =>
    {
        float column = Wave(uv.X / 0.34f), row = Frac(uv.Y / 0.42f);
        float patch = Chance.At((int)MathF.Floor(uv.X / 0.34f), (int)MathF.Floor(uv.Y / 0.42f)) * 0.10f;
        return c * (0.74f + 0.36f * column + patch - (row < 0.18f ? 0.12f : 0));
    }, 0, shine);

    public static Stuff Thatch(Vector3 c) => new((p, uv) =>
    {
        float straw = Chance.At((int)MathF.Floor(uv.X / 0.09f), (int)MathF.Floor(uv.Y / 0.7f));
        return c * (0.82f + 0.26f * straw - (Frac(uv.Y / 0.55f) < 0.14f ? 0.2f : 0));
    });

    public static Stuff Plaster(Vector3 c) => new((p, uv) => c * (0.95f + 0.07f * Chance.Cloud(uv.X * 2, uv.Y * 2)));

    public static Stuff Planks(Vector3 c, bool upright = true) => new((p, uv) =>
    {
        // Swaps the axes so that a runs across the planks and b along them; the seams depend on a
        // alone.
        float a = upright ? uv.X : uv.Y, b = upright ? uv.Y : uv.X;
        float tone = Chance.At((int)MathF.Floor(a / 0.26f), (int)MathF.Floor(b / 2.3f));
        return c * (Line(a, 0.26f, 0.05f) ? 0.66f : 0.9f + 0.2f * tone);
    });

    public static Stuff Blocks(Vector3 c, float width = 0.7f, float height = 0.34f) => new((p, uv) =>
    {
        int row = (int)MathF.Floor(uv.Y / height);
        // Odd rows shift by half a block, and the tone is taken from the shifted x, so it changes
        // at the joints.
        float x = uv.X + (row & 1) * width / 2, tone = Chance.At((int)MathF.Floor(x / width), row);
        bool joint = Line(uv.Y, height, 0.06f) || Line(x, width, 0.06f);
        return c * (joint ? 0.74f : 0.92f + 0.16f * tone);
    });

    public static Stuff Paving(Vector3 c, float size = 0.8f) => new((p, uv) =>
    {
        // At size 0.8, 100 units are 125 whole slabs, so the joints below still meet the borders
        // of these tone cells.
        float tone = Chance.At((int)MathF.Floor(p.X / size + 100), (int)MathF.Floor(p.Y / size + 100));
        return c * (Line(p.X + 100, size, 0.06f) || Line(p.Y + 100, size, 0.06f) ? 0.84f : 0.95f + 0.1f * tone);
    });

    /// <summary>Paper behind a lattice; a little light shines through.</summary>
    public static Stuff Lattice(Vector3 frame, float glow = 0.25f) => new((p, uv) =>
        Line(uv.X + 0.03f, 0.2f, 0.055f) || Line(uv.Y + 0.03f, 0.26f, 0.055f) ? frame : Mix(BrassLight, ParchmentLight, 0.3f), glow);

    /// <summary>
    /// The hem is measured in shares of the cloth, so the board needs uv from 0 to 1, as unitUv
    /// gives.
    /// </summary>
    public static Stuff Cloth(Vector3 c, Vector3 hem) => new((p, uv) =>
        uv.Y is < 0.07f or > 0.93f || uv.X is < 0.1f or > 0.9f ? hem : c * (0.9f + 0.12f * Wave(uv.X * 1.5f)));

    public static Stuff Straw => Thatch(Mix(Brass, BrassLight, 0.45f));
    public static Stuff Stone => Blocks(Mix(Parchment, Hex(0x8A8A86), 0.55f));
    public static Stuff Timber(Vector3 c) => new((p, uv) => c, 0, 0.05f);
    public static Stuff Metal(Vector3 c) => new((p, uv) => c, 0, 0.9f);
    public static Stuff Light(Vector3 c) => new((p, uv) => c, 1);

    public static Stuff Rock(Vector3 c) => new((p, uv) => c * (0.82f + 0.3f * Chance.Cloud(p.X * 1.6f + p.Z, p.Y * 1.6f - p.Z * 2.2f, 4)));

    public static Stuff Water(Vector3 c) => new((p, uv) =>
    {
        // The cloud changes slowly along x + y and quickly along x - y, which draws the ripples
        // out into streaks that lie level on the screen.
        float ripple = Chance.Cloud(p.X * 1.1f + p.Y * 1.1f, (p.X - p.Y) * 3.2f, 8);
        return Mix(c * 0.9f, Mix(c, Snow, 0.35f), ripple > 0.74f ? 1 : ripple > 0.5f ? 0.3f : 0);
    }, 0, 0.25f);
}
