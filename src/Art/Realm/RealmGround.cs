/*
 * Paints the ground of the world map and keeps a second bitmap, taken, that records what lies
 * where. The constructor cuts rivers and lake out of the island to get land, then marks water,
 * places, shores and roads in taken. Paint draws from the sea up to the bridges and reads taken to
 * find water. It also writes to it, because Fields marks its plots, so IsFree can answer
 * differently before and after Paint.
 */
using Marrowgate.Art.Login;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Realm;

/// <summary>Sea, land, rivers, fields and roads of the world, flat, in map units from the map's upper left corner.</summary>
public sealed class RealmGround
{
    /// <summary>The map and the sea around it, which lets places at the coast be moved out from under a pane.</summary>
    public static readonly SKRectI Whole = SKRectI.Create(-256, -128, 2560, 1280);

    /// <summary>
    /// Static fields are set in the order written, so this must stand before Tones, and River
    /// before Deep.
    /// </summary>
    public static readonly Vector3 Meadow = Mix(Mix(Grass, GrassLight, 0.45f), Earth, 0.2f);
    static readonly Vector3 Track = Mix(Parchment, EarthLight, 0.4f), Sand = Mix(Parchment, EarthLight, 0.25f), River = Mix(Water, Earth, 0.1f), Deep = Mix(River, Indigo, 0.3f) * 0.72f;

    /// <summary>The grass of the six regions.</summary>
    static readonly Vector3[] Tones =
        [Mix(Meadow, Jade, 0.16f), Mix(Meadow, Grass, 0.55f), Mix(Meadow, Brass, 0.2f), Mix(Meadow, GrassLight, 0.55f), Mix(Meadow, Jade, 0.1f) * 1.04f, Mix(Meadow, EarthLight, 0.62f)];

    const float RiverWidth = 17, RoadWidth = 6;

    readonly SKPath island = Line(Lands.Island.Select(OnMap), closed: true);
    /// <summary>The island without its rivers and its lake.</summary>
    readonly SKPath land;
    /// <summary>
    /// Computed once, so that the marks, the painted roads and the bridges follow the same bends.
    /// </summary>
    readonly List<Vector2[]> roads = [.. PlaceRow.Roads.Select(road => Course(road.From.At, road.To.At))];
    /// <summary>Red where nothing may grow, blue where there is water.</summary>
    readonly SKBitmap taken = new(new SKImageInfo(PlaceRow.MapWidth, PlaceRow.MapHeight, SKColorType.Rgba8888, SKAlphaType.Premul));

    public RealmGround()
    {
        var capital = PlaceRow.All.First(place => place.Kind == PlaceKind.Capital).At;
        // The isle under the capital lies inside the lake around the same middle, which leaves
        // water about 56 units wide at its sides and 32 above and below, before the edges are
        // roughened.
        var isle = Blob(capital + new Vector2(0, 6), 112, 80, 2, 0.12f);
        var lake = Blob(capital + new Vector2(0, 6), 168, 112, 1);
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = RiverWidth, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        // River lines become outlines 17 wide and are joined with the lake. The isle is taken out
        // last, so that no river crosses it either.
        var water = Lands.Rivers.Select(river => pen.GetFillPath(Line(river.Select(OnMap)))).Append(lake)
            .Aggregate((all, one) => all.Op(one, SKPathOp.Union)).Op(isle, SKPathOp.Difference);
        land = island.Op(water, SKPathOp.Difference);
        // Needs land and roads, so it comes last.
        MarkTaken();
    }

    /// <summary>The regions lie as on the map of birthplaces.</summary>
    static Vector2 OnMap(Vector2 point) => (point - new Vector2(428, 305)) * new Vector2(2.42f, 1.76f) + new Vector2(PlaceRow.MapWidth, PlaceRow.MapHeight) / 2;

    /// <summary>0 to 5, as near as matters for what grows there.</summary>
    public static int RegionAt(Vector2 at) => (at.X < 700 ? 0 : at.X < 1360 ? 1 : 2) + (at.Y < 512 ? 0 : 3);

    /// <summary>
    /// Free means exactly black; any red or blue rules a spot out.
    /// </summary>
    public bool IsFree(Vector2 at) => Mark(at) == SKColors.Black;
    bool IsWater(Vector2 at) => Mark(at).Blue > 0;
    /// <summary>
    /// Outside the map all is sea, which also keeps GetPixel within the bitmap.
    /// </summary>
    SKColor Mark(Vector2 at) => at.X >= 0 && at.Y >= 0 && at.X < taken.Width && at.Y < taken.Height ? taken.GetPixel((int)at.X, (int)at.Y) : SKColors.Blue;

    void MarkTaken()
    {
        using var canvas = new SKCanvas(taken);
        canvas.Clear(SKColors.Blue);
        using var paint = new SKPaint { Color = SKColors.Black };
        // Drawn without smoothing, so that no pixel at the shore is a mixture of black and blue.
        canvas.DrawPath(land, paint);
        (paint.Color, paint.BlendMode) = (SKColors.Red, SKBlendMode.Plus);
        // Plus adds red and keeps blue, so IsWater still holds where a mark lies over water. The
        // ovals reach beyond the box of a place: 168 * 0.62 = 104 units to each side of the
        // capital, whose box ends at 84.
        foreach (var place in PlaceRow.All)
            canvas.DrawOval(place.At.X, place.At.Y + 10, Miniatures.SizeOf(place.Kind).X * 0.62f, Miniatures.SizeOf(place.Kind).Y * 0.7f, paint);
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 14);
        // Covers 7 units to each side of the shore, river banks included.
        canvas.DrawPath(land, paint);
        roads.ForEach(road => canvas.DrawPath(Line(road.Select(point => point + new Vector2(0, 3))), paint));
    }

    public void Paint(SKCanvas canvas)
    {
        Sea(canvas);
        canvas.Save();
        // From here to Restore only land takes colour. The water stays as Sea left it, and roads
        // break off at the banks.
        canvas.ClipPath(land, antialias: true);
        canvas.DrawImage(Grassland(), SKRect.Create(PlaceRow.MapWidth, PlaceRow.MapHeight), new SKSamplingOptions(SKFilterMode.Linear));
        // The clip hides the outer half of both strokes, so the crisp sand is 2.5 units wide, with
        // a soft band behind it.
        Draw(canvas, land, Sand, 16, 0.5f, 5);
        Draw(canvas, land, Sand, 5);
        foreach (var place in PlaceRow.All)
            Surroundings(canvas, place);
        // All roads get their dark edge before any gets its light middle, so that no edge cuts
        // across a junction.
        foreach (var (width, colour) in new[] { (RoadWidth + 2.2f, Track * 0.74f), (RoadWidth, Track) })
            roads.ForEach(road => Draw(canvas, Line(road), colour, width));
        canvas.Restore();
        Draw(canvas, land, Earth * 0.6f, 0.9f, 0.7f);
        // Outside the clip, as bridges lie over water.
        roads.ForEach(road => Bridges(canvas, road));
    }

    void Sea(SKCanvas canvas)
    {
        canvas.Clear(Deep.Sk());
        // From wide to narrow, each band lighter and over the last; the other way round the widest
        // would hide the rest. The first reaches 95 units out to sea.
        foreach (var (width, share) in new[] { (190, 0.18f), (130, 0.38f), (80, 0.62f), (42, 0.9f) })
            Draw(canvas, island, Mix(Deep, River, share), width);
        // Fills the island with the colour of the innermost band. It stays visible as rivers and
        // lake, where the grass is clipped away.
        Draw(canvas, island, Mix(Deep, River, 0.9f));
        Draw(canvas, land, Mix(River, Snow, 0.12f), 10);
        Draw(canvas, land, Mix(River, Snow, 0.55f), 3.5f);
        for (var i = 0; i < 2600; i++)
        {
            var (at, length) = (new Vector2(Whole.Left + Whole.Width * Chance.At(i, 1), Whole.Top + Whole.Height * Chance.At(i, 2)), 3 + 5 * Chance.At(i, 3));
            // Ripples are strewn over the whole area, and those on land are dropped.
            if (IsWater(at))
                Draw(canvas, Brush.Curve(at.X - length, at.Y, at.X, at.Y + 1.4f, at.X + length, at.Y), Snow, 1.1f, 0.1f + 0.2f * Chance.At(i, 4));
        }
    }

    /// <summary>The regions' tones, which run into each other, over gentle swells that are lit from the upper left.</summary>
    static SKImage Grassland()
    {
        var pixels = new SKColor[PlaceRow.MapWidth * PlaceRow.MapHeight];
        for (var i = 0; i < pixels.Length; i++)
        {
            float x = i % PlaceRow.MapWidth, y = i / PlaceRow.MapWidth, patch = Chance.Cloud(x / 110, y / 70, 1);
            // The tones change around x = 700 and 1360, the borders in RegionAt, where the share
            // is one half. Further off it leaves the range 0 to 1, so the result rests on Mix
            // limiting it.
            Vector3 Band(int first) => Mix(Mix(Tones[first], Tones[first + 1], (x - 600) / 200), Tones[first + 2], (x - 1260) / 200);
            // Upper and lower regions meet in the same way from y = 440 to 580, half and half at
            // 510.
            var tone = Mix(Mix(Band(0), Band(3), (y - 440) / 140), EarthLight, (patch - 0.62f) * 0.9f);
            // Compares the height 3 units to the lower right with that to the upper left: ground
            // that rises to the lower right faces the light and gets brighter.
            var light = (Swell(x + 3, y + 3) - Swell(x - 3, y - 3)) * 0.55f;
            pixels[i] = (tone * (0.92f + light + 0.08f * patch + 0.05f * Chance.Cloud(x / 9, y / 6, 4) + 0.04f * Chance.Cloud(x / 2.2f, y / 1.6f, 5))).Sk();
        }
        using var bitmap = new SKBitmap(PlaceRow.MapWidth, PlaceRow.MapHeight) { Pixels = pixels };
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>
    /// Sums and differences of x and y turn the pattern, so that the swells run aslant.
    /// </summary>
    static float Swell(float x, float y) => Chance.Cloud((x + y) / 90, (x - y) / 70 + 40, 2);

    /// <summary>Trodden ground under every place, and fields around those where people live.</summary>
    void Surroundings(SKCanvas canvas, PlaceRow place)
    {
        var size = Miniatures.SizeOf(place.Kind);
        if (place.Kind is PlaceKind.City or PlaceKind.Town)
            Fields(canvas, place, size.X);
        // Comes after the fields, so that trodden ground covers their inner edge.
        Draw(canvas, Brush.Oval(place.At.X, place.At.Y + 2, size.X * 0.52f, size.Y * 0.46f), Track, 0, 0.75f, 6);
    }

    void Fields(SKCanvas canvas, PlaceRow place, float width)
    {
        Vector3[] crops = [Mix(Brass, Meadow, 0.3f), Mix(GrassLight, Gold, 0.25f), Mix(Earth, Meadow, 0.35f), Mix(Gold, Meadow, 0.4f), Mix(Grass, GrassLight, 0.6f)];
        Vector2 along = new(13, 9.3f), across = new(13, -9.3f);
        using var marks = new SKCanvas(taken);
        for (var i = 0; i < 13 * 13; i++)
        {
            // A slanted grid of 13 by 13 plots, from -6 to 6 each way; i = 0 lies 156 units left
            // of the place.
            var at = place.At + along * (i % 13 - 6) + across * (i / 13 - 6);
            // Distance as a share of the box width, with y stretched by 1.4 to make the ring an
            // oval. For a town 88 wide the fields lie 48 to 92 units to the side, but 35 to 66
            // above and below.
            var far = ((at - place.At) * new Vector2(1, 1.4f)).Length() / width;
            // The cloud leaves the fields in patches; a lower threshold makes them denser in
            // region 4.
            if (far is < 0.55f or > 1.05f || Chance.Cloud(at.X / 45, at.Y / 35, place.Id) < (place.Region == 4 ? 0.3f : 0.52f) || IsWater(at))
                continue;
            Vector2 Corner(float a, float b) => at + along * a + across * b;
            // Corners at 0.46 instead of 0.5 leave a gap between neighbouring plots.
            var (plot, crop) = (Line([Corner(-0.46f, -0.46f), Corner(0.46f, -0.46f), Corner(0.46f, 0.46f), Corner(-0.46f, 0.46f)], true), crops[(int)(Chance.At(i, place.Id) * crops.Length)]);
            Draw(canvas, plot, crop, 0, 0.85f);
            // Red in taken, so that IsFree turns down the borders of the plot.
            Draw(marks, plot, Vector3.UnitX, 8);
            // Four furrows, at -0.3, -0.1, 0.1 and 0.3. The limit lies halfway to the next step,
            // so rounding can't add or drop one. Every third plot is ploughed the other way.
            for (var row = -0.3f; row < 0.4f; row += 0.2f)
                Draw(canvas, Line(i % 3 == 0 ? [Corner(row, -0.42f), Corner(row, 0.42f)] : [Corner(-0.42f, row), Corner(0.42f, row)]), crop * 0.78f, 0.7f, 0.7f);
        }
    }

    void Bridges(SKCanvas canvas, Vector2[] road)
    {
        var wet = road.Where(IsWater).ToArray();
        // With fewer than two wet points there is no direction to normalize, and no bridge is
        // drawn.
        if (wet.Length < 2)
            return;
        var way = Vector2.Normalize(wet[^1] - wet[0]);
        // The deck reaches 6 units past the wet points onto the banks, and is 9 wide for a road of
        // 6.
        Vector2 from = wet[0] - way * 6, to = wet[^1] + way * 6, side = new Vector2(-way.Y, way.X) * 4.5f;
        SKPath Deck(Vector2 shift) => Line([from - side + shift, to - side + shift, to + side + shift, from + side + shift], true);
        Draw(canvas, Deck(new(2, 3)), Ink, 0, 0.3f);
        Draw(canvas, Deck(Vector2.Zero), Mix(WoodLight, Parchment, 0.45f));
        for (var step = 0f; step < Vector2.Distance(from, to); step += 2.5f)
            Draw(canvas, Line([from + way * step - side, from + way * step + side]), Wood, 0.5f, 0.55f);
        foreach (var rail in new[] { side, -side })
            Draw(canvas, Line([from + rail, to + rail]), Vermilion * 0.8f, 1.6f);
    }

    /// <summary>Caravans go straight from place to place, so a road strays only a little.</summary>
    static Vector2[] Course(Vector2 from, Vector2 to)
    {
        // One step for every 2 units. Cells lie 7 apart, so two places in different cells give at
        // least 3 steps and the division below never meets zero.
        var steps = (int)(Vector2.Distance(from, to) / 2);
        var side = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X));
        // The first sine is 0 at both ends, so the road meets its places, and it strays at most 8
        // units between them. The coordinates in the second shift the bends from road to road.
        return [.. Enumerable.Range(0, steps + 1).Select(i =>
            Vector2.Lerp(from, to, (float)i / steps) + side * (MathF.Sin(MathF.PI * i / steps) * 8 * MathF.Sin(i / 13f + from.X + to.Y)))];
    }

    static SKPath Blob(Vector2 middle, float rx, float ry, int seed, float rough = 0.3f) => Line(Enumerable.Range(0, 90).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / 90);
        // The noise is read along a circle, so the last point joins the first without a jump. A
        // cloud of 0.5 leaves the ellipse unchanged.
        return middle + new Vector2(cos * rx, sin * ry) * (1 + rough * (Chance.Cloud(cos * 2 + 9, sin * 2 + 9, seed) - 0.5f));
    }), closed: true);

    static SKPath Line(IEnumerable<Vector2> points, bool closed = false)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([.. points.Select(point => new SKPoint(point.X, point.Y))], closed);
        return path.Detach();
    }

    /// <summary>Without a width the shape is filled.</summary>
    static void Draw(SKCanvas canvas, SKPath path, Vector3 colour, float width = 0, float alpha = 1, float soft = 0)
    {
        using var paint = new SKPaint
        {
            Color = colour.Sk(alpha), IsAntialias = true, Style = width > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round, MaskFilter = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null,
        };
        canvas.DrawPath(path, paint);
    }
}
