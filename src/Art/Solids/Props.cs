/*
 * Adds small outdoor things to a Solid through extension methods, each putting together bars,
 * balls, boxes, lathes or sheets with a Stuff that colours them. Curved shapes are functions of u
 * and t, and details such as barrel hoops or crate frames come from colour functions reading uv,
 * not from extra geometry. FenceAround builds on Fence, LogPile on Log and LanternPost on Lantern.
 * Nothing is kept between calls; the Solid collects the result.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Banners, barrels, fences: what stands around houses.</summary>
public static class Props
{
    public static void Banner(this Solid s, float x, float y, float height, Vector3 cloth, float z = 0, float width = 0.62f, bool alongY = false)
    {
        s.Bar(new(x, y, z), new(x, y, z + height), 0.055f, Stuffs.Timber(Wood), 5);
        s.Ball(new(x, y, z + height + 0.05f), new(0.1f), Stuffs.Metal(BrassLight), 6);
        // The cloth takes 62% of the pole, so a height of 2 gives 1.24; the cap of 2.1 sets in at
        // about 3.4.
        float length = MathF.Min(height * 0.62f, 2.1f);
        var stuff = Stuffs.Cloth(cloth, BrassLight);
        s.Sheet((u, t) =>
        {
            // The factor t keeps the top edge straight and lets the foot swing most; x shifts the
            // phase, so banners side by side wave differently.
            float wave = 0.07f * MathF.Sin(t * 5 + x) * t, d = 0.08f + u * width;
            return alongY ? new(x + wave, y + d, z + height - 0.1f - t * length) : new(x + d, y + wave, z + height - 0.1f - t * length);
        }, 3, 6, stuff);
    }

    public static void Flag(this Solid s, float x, float y, float z, float height, Vector3 cloth, float size = 1)
    {
        s.Bar(new(x, y, z), new(x, y, z + height), 0.05f, Stuffs.Timber(Wood), 5);
        // The cloth narrows from 0.62 at the pole to a quarter of that at the free end, both times
        // size. The sway is multiplied by u, so the cloth stays fixed to the pole.
        s.Sheet((u, t) => new(x + u * 0.75f * size, y + u * 0.5f * size + 0.1f * MathF.Sin(u * 6) * u, z + height - 0.05f - (t - 0.5f) * (1 - u * 0.75f) * 0.62f * size - 0.3f * size - 0.08f * u), 6, 2, Stuffs.Cloth(cloth, cloth * 1.1f));
    }

    public static void Fence(this Solid s, Vector2 a, Vector2 b, float height = 0.55f, Vector3? wood = null)
    {
        var stuff = Stuffs.Timber(wood ?? WoodLight);
        // Gaps between posts, at least 1 so that i / n is defined. A length of 2 gives 3 gaps and
        // 4 posts, 0.67 apart.
        int n = Math.Max(1, (int)((b - a).Length() / 0.6f));
        for (int i = 0; i <= n; i++)
        {
            var p = Vector2.Lerp(a, b, (float)i / n);
            s.Post(p.X, p.Y, 0, height, 0.05f, stuff);
        }
        foreach (float z in new[] { height * 0.45f, height * 0.85f })
            s.Bar(new(a, z), new(b, z), 0.045f, stuff, 4);
    }

    public static void FenceAround(this Solid s, Plot p, float height = 0.55f, Vector3? wood = null)
    {
        s.Fence(new(p.X0, p.Y1), new(p.X1, p.Y1), height, wood);
        s.Fence(new(p.X0, p.Y0), new(p.X0, p.Y1), height, wood);
        s.Fence(new(p.X1, p.Y0), new(p.X1, p.Y1), height, wood);
        // The side at Y0 is built in two runs that leave an opening 1 wide at its middle, so the
        // plot must be wider than 1.
        s.Fence(new(p.X0, p.Y0), new(p.Cx - 0.5f, p.Y0), height, wood);
        s.Fence(new(p.Cx + 0.5f, p.Y0), new(p.X1, p.Y0), height, wood);
    }

    /// <summary>
    /// The tests treat uv as lengths in the units of size, so the dark frame stays 0.07 wide and
    /// the diagonal brace keeps its thickness at any size.
    /// </summary>
    public static void Crate(this Solid s, float x, float y, float size = 0.5f, float z = 0) =>
        s.Box(x, y, z, x + size, y + size, z + size * 0.85f, new Stuff((_, uv) =>
            uv.X < 0.07f || uv.Y < 0.07f || uv.X > size - 0.07f || uv.Y > size * 0.85f - 0.07f || MathF.Abs(uv.X - uv.Y) < 0.05f ? WoodLight * 0.8f : WoodLight * 1.25f));

    /// <summary>
    /// The radius swells from 0.82 r at the foot to 1.07 r halfway and back by t = 0.95. From there
    /// the height stays at 2.5 r while the radius drops to 0, which closes the lid.
    /// </summary>
    public static void Barrel(this Solid s, float x, float y, float r = 0.22f, float z = 0) =>
        s.Lathe(x, y, t => t > 0.97f ? 0 : r * (0.82f + 0.25f * MathF.Sin(MathF.Min(t / 0.95f, 1) * MathF.PI)), t => z + r * 2.5f * MathF.Min(t / 0.95f, 1), 10, 20,
            new Stuff((_, uv) => uv.Y is > 0.16f and < 0.24f or > 0.7f and < 0.78f ? BrassDark : uv.Y > 0.96f ? WoodLight : WoodLight * 1.15f));

    public static void Jar(this Solid s, float x, float y, float r, Vector3 glaze, float z = 0)
    {
        // The belly is widest, 1.05 r, near t = 0.47; from t = 0.75 a neck of 0.5 r follows. The
        // lid starts at 2.25 r, just below the rim at 2.3 r.
        s.Lathe(x, y, t => r * (t < 0.75f ? 0.55f + 0.5f * MathF.Sin(t / 0.75f * 2.5f) : 0.5f), t => z + r * 2.3f * t, 12, 12, new Stuff((_, _) => glaze, 0, 0.5f));
        s.Cylinder(x, y, z + r * 2.25f, z + r * 2.6f, r * 0.62f, r * 0.5f, Vermilion, null, 10);
    }

    public static void Haystack(this Solid s, float x, float y, float r = 0.6f) =>
        s.Lathe(x, y, t => r * MathF.Sqrt(1 - t * t) * (1 + 0.1f * MathF.Sin(t * 3)), t => r * 1.5f * t, 12, 8, new Stuff((p, uv) => Mix(Brass, BrassLight, 0.35f + 0.5f * Chance.At((int)(uv.X * 40), (int)(uv.Y * 4)))));

    /// <summary>
    /// a and b must differ and must not lie straight above each other, or side below becomes NaN.
    /// </summary>
    public static void Log(this Solid s, Vector3 a, Vector3 b, float r)
    {
        s.Bar(a, b, r, Stuffs.Timber(WoodLight), 8);
        // Sets the end discs slightly beyond the bar, so that they do not share a plane with its
        // ends.
        var end = Vector3.Normalize(b - a) * 0.01f;
        foreach (var c in new[] { a - end, b + end })
        {
            Vector3 side = Vector3.Normalize(Vector3.Cross(b - a, Vector3.UnitZ)), up = Vector3.Normalize(Vector3.Cross(side, b - a));
            s.Sheet((u, t) => c + (side * MathF.Cos(u * MathF.Tau) + up * MathF.Sin(u * MathF.Tau)) * r * t, 8, 2, new Stuff((_, uv) => uv.Y is > 0.45f and < 0.65f ? Parchment * 0.82f : Parchment));
        }
    }

    /// <summary>Logs lying along x, stacked like a pyramid.</summary>
    public static void LogPile(this Solid s, float x, float y, float length, int rows, float r = 0.2f)
    {
        // A row holds one log fewer than the row below, so 3 rows take 6 logs. Shifting by r and
        // rising by 1.75 r rests each log in a hollow, since touching circles need 1.73 r.
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < rows - row; i++)
                s.Log(new(x, y + (i + row * 0.5f) * r * 2, r + row * r * 1.75f), new(x + length, y + (i + row * 0.5f) * r * 2, r + row * r * 1.75f), r);
    }

    public static void Chimney(this Solid s, float x, float y, float z, float height, float r = 0.42f)
    {
        var brick = Stuffs.Blocks(Mix(VermilionDark, Earth, 0.55f), 0.36f, 0.2f);
        s.Box(x - r, y - r, z, x + r, y + r, z + height, brick);
        s.Box(x - r - 0.08f, y - r - 0.08f, z + height - 0.2f, x + r + 0.08f, y + r + 0.08f, z + height, Mix(Earth, Lacquer, 0.3f));
        // The glowing opening floats 0.02 above the cap, so the two do not compete at equal depth.
        s.Board(new(x - r * 0.7f, y - r * 0.7f, z + height + 0.02f), new(x + r * 0.7f, y - r * 0.7f, z + height + 0.02f), new(x + r * 0.7f, y + r * 0.7f, z + height + 0.02f), new(x - r * 0.7f, y + r * 0.7f, z + height + 0.02f), Stuffs.Light(Hex(0xF0A040)));
    }

    public static void Smoke(this Solid s, float x, float y, float z)
    {
        for (int i = 0; i < 4; i++)
            s.Ball(new(x + i * 0.22f, y + i * 0.16f, z + 0.3f + i * 0.42f), new(0.2f + i * 0.09f), new Stuff((_, _) => Mix(Parchment, Snow, 0.4f), 0.02f, 0, false), 10, 0.25f, i);
    }

    public static void Dummy(this Solid s, float x, float y)
    {
        s.Post(x, y, 0, 1.2f, 0.06f, Stuffs.Timber(Wood));
        s.Bar(new(x - 0.4f, y, 0.85f), new(x + 0.4f, y, 0.85f), 0.06f, Stuffs.Timber(WoodLight), 5);
        s.Ball(new(x, y, 0.75f), new(0.22f, 0.2f, 0.34f), Stuffs.Straw, 10);
        s.Ball(new(x, y, 1.28f), new(0.17f), Stuffs.Straw, 8);
    }

    public static void Target(this Solid s, float x, float y, float r = 0.55f)
    {
        s.Bar(new(x - 0.3f, y + 0.3f, 0), new(x, y + 0.05f, r * 2), 0.05f, Stuffs.Timber(Wood), 4);
        s.Bar(new(x + 0.35f, y + 0.2f, 0), new(x + 0.1f, y + 0.05f, r * 2), 0.05f, Stuffs.Timber(Wood), 4);
        // t runs from the centre to the rim and u once around. The small share in y tilts the
        // disc, its top leaning back by 0.12 r.
        s.Sheet((u, t) => new(x + r * t * MathF.Cos(u * MathF.Tau), y - 0.05f + 0.12f * r * t * MathF.Sin(u * MathF.Tau), r * 1.25f + r * t * MathF.Sin(u * MathF.Tau)), 20, 6,
            new Stuff((_, uv) => uv.Y < 0.26f ? Gold : uv.Y < 0.52f ? Vermilion : uv.Y < 0.76f ? Snow : IndigoLight));
    }

    public static void Lantern(this Solid s, float x, float y, float z, float size = 0.2f) =>
        s.Ball(new(x, y, z), new(size, size, size * 1.15f), new Stuff((p, uv) => uv.Y is < 0.12f or > 0.88f ? BrassLight : Mix(Vermilion, Hex(0xF0A040), 0.45f), 0.55f), 8);

    public static void LanternPost(this Solid s, float x, float y, float height = 1.5f)
    {
        s.Post(x, y, 0, height, 0.05f, Stuffs.Timber(Wood));
        // The lantern reaches about 0.22 below its centre, so the top 0.1 of the post sits inside
        // it.
        s.Lantern(x, y, height + 0.12f, 0.19f);
    }
}
