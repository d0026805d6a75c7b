/*
 * Builds a whole city as one solid and paints it as the loading picture. The steps share _taken, a
 * grid of occupied ground, so their order matters: streets are reserved before the landmarks,
 * these go before the dwellings, and plants get what is left. The wall, people and lantern posts
 * are added without marking that grid. Landscape then paints the solid, and Afternoon lays light
 * and shade over the result.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

/// <summary>The loading screen's painting: what the player's city may become, on a late afternoon.</summary>
public sealed class Vista
{
    const int Width = 1280, Height = 720;
    const float Zoom = 0.78f, Middle = Ground.Cells / 2f;

    readonly Solid _world = Ground.Build();
    /// <summary>
    /// Two squares to a cell each way, so that things can stand on half cells.
    /// </summary>
    readonly bool[,] _taken = new bool[2 * Ground.Cells, 2 * Ground.Cells];

    public static Sprite Picture => new("title/vista", Width, Height, 0, 0, 0, (canvas, _) =>
    {
        var vista = new Vista();
        vista.Streets();
        vista.Wall();
        vista.Landmarks();
        vista.Dwellings();
        vista.Life();
        var middle = new Vector2(Width / 2f - Middle * Still.CellWidth * Zoom, Height / 2f + 20);
        using var picture = Landscape.Paint(vista._world, Still.CellWidth, Still.CellHeight, Width, Height, middle, Zoom);
        canvas.Save();
        // Brings the bitmap to 1280 units across, however many pixels it has.
        canvas.Scale(Width / (float)picture.Width);
        canvas.DrawBitmap(picture, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
        Afternoon(canvas);
    })
    { Scale = 1 };

    /// <summary>Keeps the streets free: nothing is put on them.</summary>
    void Streets()
    {
        foreach (var at in new[] { 1, 16.5f, 48.5f, 64 })
        {
            Take(at - 1, 0, at + 1, Ground.Cells);
            Take(0, at - 1, Ground.Cells, at + 1);
        }
        Take(Middle - 1.6f, 0, Middle + 1.6f, Ground.Cells);
        Take(0, Middle - 1.6f, Ground.Cells, Middle + 1.6f);
        // A square of 14 cells a side around the middle; the first building of Landmarks goes
        // there in spite of the mark.
        Take(Middle - 7, Middle - 7, Middle + 7, Middle + 7);
    }

    void Wall() => CityWall.Build(_world, Buildings.WallLooks[0]);

    void Landmarks()
    {
        Put(1, 3, Middle - 4, Middle - 4, true);
        foreach (var (type, grade, x, y) in new[]
        {
            (11, 3, 18f, 40f), (23, 3, 18, 50.5f), (9, 3, 40.5f, 40), (18, 3, 50.5f, 40), (13, 3, 50.5f, 25.5f), (14, 2, 50.5f, 18), (15, 3, 41.5f, 18), (16, 2, 41.5f, 9),
            (22, 3, 57, 41), (8, 3, 41.5f, 25.5f), (8, 2, 57, 50.5f), (21, 3, 26, 10), (17, 3, 9.5f, 18.5f), (18, 2, 25, 18), (4, 3, 3, 35), (4, 2, 9.5f, 42), (4, 3, 3, 42), (5, 3, 3, 55),
            (6, 3, 18.5f, 57), (7, 3, 25.5f, 57), (13, 2, 51, 57), (17, 2, 35, 57), (23, 2, 42, 57), (109, 1, 3, 18), (201, 1, 10.5f, 9), (501, 1, 5, 8.5f), (106, 1, 18.5f, 25), (108, 1, 35, 50.5f),
            (103, 1, 25.8f, 35.2f), (202, 1, 3, 26), (20, 3, 36, 17.5f), (12, 3, 36, 9), (19, 3, 58, 10), (502, 1, 10.5f, 26), (203, 1, 58, 18),
        })
            Put(type, grade, x, y);
    }

    /// <summary>
    /// A building whose ground is partly taken is left out silently, so of two that overlap the
    /// earlier one stays. With always set, the test is skipped, but the ground is still marked.
    /// </summary>
    void Put(int type, int grade, float x, float y, bool always = false)
    {
        var size = Buildings.All[type].Size;
        if (!always && !Free(x, y, x + size, y + size))
            return;
        _world.Add(Buildings.All[type].Solid(grade), Matrix4x4.CreateTranslation(x, y, 0));
        Take(x, y, x + size, y + size);
    }

    void Dwellings()
    {
        for (var y = 2f; y < 61; y += 0.5f)
            for (var x = 2f; x < 61; x += 0.5f)
            {
                // Chance leaves some free spots bare; the next try is half a cell further and
                // draws anew. Put repeats the test with the building's real size.
                if (!Free(x, y, x + 3, y + 2.9f) || Chance.At((int)(x * 2), (int)(y * 2), 9) < 0.35f)
                    continue;
                // Grades run from 1 to 3: a chance of 0.5 gives 1 + 1 = 2.
                Put(Chance.At((int)x, (int)y, 6) < 0.12f ? 604 : 10, 1 + (int)(Chance.At((int)x, (int)y, 2) * 3), x, y);
            }
    }

    void Life()
    {
        // This counts tries, not plants: one that falls on taken ground is dropped and not
        // repeated.
        for (var i = 0; i < 4200; i++)
        {
            var (x, y, pick) = (1 + 63 * Chance.At(i, 1), 1 + 63 * Chance.At(i, 2), Chance.At(i, 4));
            if (!Free(x - 0.45f, y - 0.45f, x + 0.45f, y + 0.45f))
                continue;
            if (pick < 0.6f)
                _world.Tree(x, y, 0.8f + 0.4f * Chance.At(i, 3), i, pick < 0.1f ? Mix(VermilionLight, Snow, 0.5f) : null);
            else if (pick < 0.8f)
                _world.Pine(x, y, 0.9f + 0.3f * Chance.At(i, 3), i);
            else
                _world.Bush(x, y, 0.3f, pick < 0.9f ? Gold : VermilionLight, i);
            Take(x - 0.5f, y - 0.5f, x + 0.5f, y + 0.5f);
        }
        Vector3[] robes = [Vermilion, Indigo, ParchmentLight, Jade, Brass, WoodLight, IndigoLight, Snow];
        for (var i = 0; i < 420; i++)
        {
            // Even numbers walk along x and odd ones along y, up to 1.1 cells off the street's
            // middle line. Three numbers in five pick a middle street.
            var (along, off) = (2 + 61 * Chance.At(i, 11), 1.1f * (2 * Chance.At(i, 12) - 1));
            var street = new[] { 16.5f, Middle, 48.5f, Middle, Middle }[i % 5] + off;
            if (MathF.Abs(along - Middle) < 5 && MathF.Abs(street - Middle) < 5)
                continue;
            _world.Person(i % 2 == 0 ? along : street, i % 2 == 0 ? street : along, robes[i % robes.Length], 0, 1.05f);
        }
        // Posts stand 1.5 cells off the middle line, just inside the 1.6 that Streets kept free,
        // and none within 8 cells of the centre.
        for (var at = 4f; at < 61; at += 3.4f)
            if (MathF.Abs(at - Middle) > 8)
                foreach (var side in new[] { -1.5f, 1.5f })
                {
                    _world.LanternPost(Middle + side, at, 1.2f);
                    _world.LanternPost(at, Middle + side, 1.2f);
                }
    }

    static int Cell(float v) => Math.Clamp((int)MathF.Round(v * 2), 0, 2 * Ground.Cells - 1);

    /// <summary>
    /// The end is left out: 15.5 to 17.5 marks squares 31 to 34, so that neighbours may touch. Free
    /// counts the same way.
    /// </summary>
    void Take(float x0, float y0, float x1, float y1)
    {
        for (var i = Cell(x0); i < Cell(x1); i++)
            for (var j = Cell(y0); j < Cell(y1); j++)
                _taken[i, j] = true;
    }

    bool Free(float x0, float y0, float x1, float y1)
    {
        for (var i = Cell(x0); i < Cell(x1); i++)
            for (var j = Cell(y0); j < Cell(y1); j++)
                if (_taken[i, j])
                    return false;
        return true;
    }

    /// <summary>Warm light on the middle, calm corners: draws the eye to the hall.</summary>
    static void Afternoon(SKCanvas canvas)
    {
        var middle = new SKPoint(Width * 0.5f, Height * 0.44f);
        using var warm = SKShader.CreateRadialGradient(middle, Width * 0.42f, [Gold.Sk(0.2f), Gold.Sk(0)], [0, 1], SKShaderTileMode.Clamp);
        // Clear up to half the radius, about 435 units, then darker, so the middle keeps the warm
        // light drawn before it.
        using var calm = SKShader.CreateRadialGradient(middle, Width * 0.68f, [IndigoDark.Sk(0), IndigoDark.Sk(0), IndigoDark.Sk(0.6f)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var glow = new SKPaint { Shader = warm, BlendMode = SKBlendMode.SoftLight };
        using var shade = new SKPaint { Shader = calm, BlendMode = SKBlendMode.Multiply };
        canvas.DrawRect(0, 0, Width, Height, glow);
        canvas.DrawRect(0, 0, Width, Height, shade);
    }
}
