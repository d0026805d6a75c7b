using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public static partial class Buildings
{
    public static void Rampart(Solid s, Plot p, float height, bool frontTeeth = true, bool sideTeeth = true)
    {
        var brick = Stuffs.Blocks(Mix(Parchment, Hex(0x8A8880), 0.6f), 0.8f, 0.36f);
        s.Box(p.X0, p.Y0, 0, p.X1, p.Y1, height, brick, Stuffs.Paving(Mix(Parchment, Earth, 0.25f)));
        bool alongX = p.Width >= p.Depth;
        float length = alongX ? p.Width : p.Depth;
        int n = Math.Max(1, (int)(length / 0.75f));
        var tooth = (Stuff)(Mix(Parchment, Hex(0x9A988F), 0.45f));
        for (int i = 0; i < n; i++)
            foreach (int edge in new[] { 0, 1 })
            {
                float a = length * (i + 0.2f) / n, b = length * (i + 0.8f) / n;
                float at = edge == 0 ? 0 : (alongX ? p.Depth : p.Width) - 0.2f;
                if (alongX) s.Box(p.X0 + a, p.Y0 + at, height, p.X0 + b, p.Y0 + at + 0.2f, height + 0.34f, tooth);
                else s.Box(p.X0 + at, p.Y0 + a, height, p.X0 + at + 0.2f, p.Y0 + b, height + 0.34f, tooth);
            }
    }

    static void Gate(Solid s, int g)
    {
        var look = Look.Of(g, RedRoof, Vermilion);
        float h = 1.9f + 0.2f * g;
        var block = new Plot(0.2f, 1, 3.8f, 3);
        Rampart(s, block, h);
        s.OnWall(block, Wall.Front, 1.8f, 0, 1.5f, 1.5f, new Stuff((_, uv) =>
        {
            float x = uv.X - 0.75f, arch = uv.Y > 0.85f ? new Vector2(x, uv.Y - 0.85f).Length() : MathF.Abs(x);
            return arch > 0.72f ? Mix(Parchment, Hex(0x8A8880), 0.6f) : arch > 0.6f ? ParchmentLight : MathF.Abs(x) < 0.03f ? Ink : (uv.X * 5 % 1 < 0.25f && uv.Y * 5 % 1 < 0.25f) ? Brass : VermilionDark;
        }), 0.04f);
        var hall = new Plot(0.8f, 1.35f, 3.2f, 2.65f);
        s.At(0, 0, h, () =>
        {
            s.Hall(hall, 0, 1.3f, 1.4f, look, 3, 1, Roof.Grand, false);
        });
        s.Banner(0.35f, 0.85f, 2.3f, look.Cloth); s.Banner(3.2f, 0.85f, 2.3f, look.Cloth);
    }

    static void WatchTower(Solid s, int g)
    {
        var look = Look.Of(g, RedRoof, Vermilion);
        float h = 2.2f + 0.4f * g;
        var b = new Plot(0.3f, 0.3f, 1.7f, 1.7f);
        s.Box(b.X0, b.Y0, 0, b.X1, b.Y1, h, Stuffs.Blocks(Mix(Parchment, Hex(0x8A8880), 0.6f), 0.7f, 0.36f));
        s.Windows(b, Wall.Front, h * 0.5f, 0.45f, 1, look, 0.3f); s.Windows(b, Wall.Side, h * 0.5f, 0.45f, 1, look, 0.3f);
        s.Box(b.X0 - 0.18f, b.Y0 - 0.18f, h, b.X1 + 0.18f, b.Y1 + 0.18f, h + 0.14f, look.Posts);
        s.Pillars(b.In(-0.05f), h + 0.1f, 0.95f, 1.5f, look.Timber, 0.08f);
        s.Rail(b.In(-0.1f), h + 0.12f, 0.34f, look.Posts, 0.05f);
        s.HipRoof(b.In(-0.5f), h + 1, 1.1f, look);
    }
}
