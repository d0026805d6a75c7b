using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Battles;

/// <summary>
/// The land of a battle map as one picture. What is flat is drawn at once, and what rises is a stamp: no pixel of the land goes
/// through the painter of solids, which would take ten times as long. All places and sizes are in cells.
/// </summary>
public sealed partial class BattleGround
{
    /// <summary>What the sun makes of a colour on level ground.</summary>
    static readonly Vector3 Daylight = new(1.07f, 1.04f, 1);
    static readonly Vector3[] Crops = [Mix(Brass, EarthLight, 0.35f), Mix(GrassLight, Parchment, 0.15f), Mix(Gold, GrassLight, 0.55f)];

    readonly SKCanvas _canvas;
    readonly Climate _climate;
    readonly float _size;
    readonly int _seed;
    /// <summary>Where nothing is scattered.</summary>
    readonly List<Plot> _taken = [];

    BattleGround(SKCanvas canvas, Climate climate, float size, int seed) => (_canvas, _climate, _size, _seed) = (canvas, climate, size, seed);

    /// <summary>A square picture with the corner of cell (0, 0) in its middle.</summary>
    public static Sprite Picture(string name, int size, Climate climate, int seed, Action<BattleGround> lay, int gridEvery = 1) => new(name, size, size, 0, 0, 0, (canvas, body) =>
    {
        var ground = new BattleGround(canvas, climate, size, seed);
        canvas.Translate(body.MidX, body.MidY);
        canvas.Save();
        ground.Meadows();
        canvas.Concat(new SKMatrix(Stamp.CellWidth / 2, Stamp.CellWidth / 2, 0, Stamp.CellHeight / 2, -Stamp.CellHeight / 2, 0, 0, 0, 1));
        ground.Grid(gridEvery);
        lay(ground);
        ground.Scatter();
        canvas.Restore();
        ground.Raise();
    });

    /// <summary>The cells of a layout's item, which reaches from its anchor toward smaller x and larger y.</summary>
    public static Plot Cells(int x, int y, int width, int height) => new(x - width, y, x, y + height);

    Vector3 Track => Mix(Parchment, EarthLight, 0.55f);
    float Reach => _size / Stamp.CellWidth / 2 + _size / Stamp.CellHeight / 2;

    /// <summary>Large soft patches of sunny grass, moist hollows and dry ground, and tufts on them.</summary>
    void Meadows()
    {
        const int side = 384;
        using var tones = new SKBitmap(side, side, true);
        tones.Pixels = [.. Enumerable.Range(0, side * side).Select(i => ToneAt(i % side * _size / side, i / side * _size / side * 1.36f))];
        _canvas.DrawBitmap(tones, SKRect.Create(side, side), SKRect.Create(-_size / 2, -_size / 2, _size, _size), new SKSamplingOptions(SKFilterMode.Linear));
        using var pen = new SKPaint { IsAntialias = true, StrokeWidth = 0.9f, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < _size * _size / 330; i++)
        {
            var (x, y) = (_size * (Chance.At(i, 21, _seed) - 0.5f), _size * (Chance.At(i, 22, _seed) - 0.5f));
            if (Chance.Cloud(x / 70 + 40, y / 50 + 40, _seed) < Chance.At(i, 23))
                continue;
            pen.Color = i % 3 == 0 ? Mix(_climate.Meadow, ParchmentLight, 0.45f).Sk(0.45f) : (_climate.Meadow * 0.72f).Sk(0.4f);
            for (var blade = -1; blade <= 1; blade++)
                _canvas.DrawLine(x + blade * 1.2f, y, x + blade * 2.4f, y - 2 - 2 * Chance.At(i, blade), pen);
        }
    }

    SKColor ToneAt(float x, float y)
    {
        float Cloud(float across, int layer) => Chance.Cloud((x + y * 0.5f) / across, (y - x * 0.5f) / across + 99, _seed * 7 + layer);
        var tone = Mix(_climate.Meadow, GrassLight, (Cloud(260, 0) - 0.45f) * 1.0f);
        tone = Mix(tone, Grass, (Cloud(190, 1) - 0.55f) * 1.1f);
        tone = Mix(tone, EarthLight, (Cloud(310, 2) - 0.6f) * 1.1f);
        return (tone * Daylight * (0.93f + 0.09f * Cloud(64, 3) + 0.05f * Cloud(15, 4))).Sk();
    }

    void Grid(int every)
    {
        using var pen = Pen(Mix(_climate.Meadow, Snow, 0.6f), 0.14f, width: 0.03f);
        for (var i = -(int)Reach / every * every; i <= Reach; i += every)
        {
            _canvas.DrawLine(i, -Reach, i, Reach, pen);
            _canvas.DrawLine(-Reach, i, Reach, i, pen);
        }
    }

    // ---------- what is flat ----------
    /// <summary>Worn earth where something stands that has a picture of its own.</summary>
    public void Clearing(Plot p)
    {
        using var earth = Pen(Mix(Track, _climate.Meadow, 0.25f), 0.8f, soft: 0.4f);
        using var shape = Blot(p.In(-1), 0.35f);
        _canvas.DrawPath(shape, earth);
        _taken.Add(p.In(-1.5f));
    }

    public void Road(params Vector2[] points)
    {
        using var way = GroundMap.Curve(points);
        foreach (var (colour, alpha, width, soft) in new[] { (Track, 0.4f, 1.5f, 0.2f), (Track * 0.86f, 1, 0.86f, 0), (Track, 1, 0.76f, 0), (Track * 0.92f, 1, 0.4f, 0), (Track * 1.02f, 1, 0.26f, 0) })
        {
            using var pen = Pen(colour, alpha, width, soft);
            _canvas.DrawPath(way, pen);
        }
        using var measure = new SKPathMeasure(way);
        for (var along = 0f; measure.GetPosition(along, out var at) && along < measure.Length; along++)
            _taken.Add(Plot.Around(new(at.X, at.Y), 1.6f));
    }

    public void Lake(Plot p)
    {
        var water = Mix(Water, Earth, 0.12f) * 0.95f;
        foreach (var (inset, colour, soft) in new[] { (-0.4f, Mix(_climate.Meadow, EarthLight, 0.7f), 0.06f), (-0.14f, water * 0.75f, 0), (-0.08f, Mix(water, JadeLight, 0.22f), 0), (0.4f, water * 0.93f, 0.2f) })
        {
            using var shape = Blot(p.In(inset), 0.3f);
            using var pen = Pen(colour, 1, soft: soft);
            _canvas.DrawPath(shape, pen);
        }
        using var ripple = Pen(Mix(water, Snow, 0.35f), 0.7f, width: 0.05f);
        for (var i = 0; i < p.Width * p.Depth * 2; i++)
        {
            var (at, half) = (Within(p.In(0.6f), i), 0.05f + 0.12f * Chance.At(i, 31));
            _canvas.DrawLine(at.X - half, at.Y - half, at.X + half, at.Y + half, ripple);
        }
        Fringe(p.In(-0.25f), 0.45f, _climate.Bushes, _climate.Boulders, _climate.Bushes);
        _taken.Add(p.In(-0.5f));
    }

    /// <summary>A ploughed field, over which troops may march.</summary>
    public void Acre(Plot p, int crop)
    {
        using var soil = Pen(Mix(Earth, WoodLight, 0.35f), 0.85f);
        using var row = Pen(Crops[crop % Crops.Length], 0.9f, width: 0.11f);
        _canvas.DrawRoundRect(new(p.X0, p.Y0, p.X1, p.Y1), 0.15f, 0.15f, soil);
        for (var x = p.X0 + 0.17f; x < p.X1 - 0.1f; x += 0.2f)
            _canvas.DrawLine(x, p.Y0 + 0.15f, x, p.Y1 - 0.15f, row);
        _taken.Add(p.In(-0.3f));
    }

    /// <summary>A plot with round corners and a wavering edge. Plots around the same middle waver alike.</summary>
    SKPath Blot(Plot p, float waver)
    {
        const int corners = 18;
        return Brush.Shape([.. Enumerable.Range(0, corners).SelectMany(i =>
        {
            var at = Rim(p.In(waver * (2 * Chance.At(i, (int)(p.Cx * 9 + p.Cy * 5), _seed) - 1)), i * MathF.Tau / corners);
            return new[] { at.X, at.Y };
        })]);
    }

    /// <summary>Between the ellipse in a plot and its edge.</summary>
    static Vector2 Rim(Plot p, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var far = 0.5f / MathF.Cbrt(MathF.Pow(MathF.Abs(cos), 3) + MathF.Pow(MathF.Abs(sin), 3));
        return new(p.Cx + p.Width * far * cos, p.Cy + p.Depth * far * sin);
    }

    Vector2 Within(Plot p, int i) => new(p.X0 + p.Width * Chance.At(i, (int)p.X0, _seed), p.Y0 + p.Depth * Chance.At(i, (int)p.Y0 + 500, _seed));

    /// <summary>It fills, or with a width draws lines.</summary>
    static SKPaint Pen(Vector3 colour, float alpha, float width = 0, float soft = 0) => new()
    {
        Color = (colour * Daylight).Sk(alpha),
        IsAntialias = true,
        IsStroke = width > 0,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        MaskFilter = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null,
    };
}
