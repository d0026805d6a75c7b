/*
 * Makes the moving pictures of the city: dust and light for a building that lands or levels up,
 * scaffolds, smoke, and the people and carts on the streets. All returns the figures, each with
 * named clips whose frames are drawn by a function of t, the position within the clip. Flat clips
 * are painted with a brush around the middle of the plot, for which Spot turns places on the plot
 * into pixels; the others build a solid for each frame and have Stage take its picture. Chances
 * are drawn by index and not by frame, so a puff or spark keeps its character through the clip.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>Overlays for buildings, and what walks the streets. The anchor of a building's overlay is the middle of its plot; dust and light are made for 5 cells and scaled.</summary>
public static class CityLife
{
    /// <summary>
    /// Plot sizes in cells. Each gets a scaffold of its own, named build_3, build_5 and build_8; a
    /// size added here adds a figure.
    /// </summary>
    static readonly int[] Plots = [3, 5, 8];

    public static IEnumerable<Figure> All() => [Landing(5), LevelUp(5), .. Plots.Select(Works), Worker(), Smoke(), Courier(), Walker("porter", 10, Townsfolk.Porter), Walker("lady", 10, Townsfolk.Lady), Cart("mache", false), Cart("yunshu", true)];

    /// <summary>Makes a figure as tall as the city's doors.</summary>
    const float LifeSize = 0.62f;

    /// <summary>
    /// Figures made here declare the scale Sharp.City, so their cels have to be drawn at that scale
    /// too, as Flat and the calls of Stage.Thing below do.
    /// </summary>
    static Figure InCity(string name, string trigger) => new(name, trigger) { Scale = Sharp.City };

    static Cel Flat(float left, float top, float right, float bottom, Action<Brush> draw, Action<Brush>? light = null) => Stage.Flat(left, top, right, bottom, draw, light, Sharp.City);

    /// <summary>A spot of the plot on the screen; x and y run from -1 to 1 between its edges, z is in pixels.</summary>
    static Vector2 Spot(float size, float x, float y, float z = 0) => new((x + y) * size * Stage.CellWidth / 4, (x - y) * size * Stage.CellHeight / 4 - z);

    // ---------- a building lands ----------
    /// <summary>Dust only along the two edges in front: what rises behind, the building hides.</summary>
    static Figure Landing(int size)
    {
        // Half the cel's width, and its lower edge. The plot itself needs 0.5 of its size; puffs
        // drift out to 0.66, and the rest leaves room for their radius, which stays below 20
        // pixels for size 5.
        float w = size * Stage.CellWidth * 0.72f + 26, h = size * Stage.CellHeight * 0.72f + 22;
        return InCity("Down", "a building has been placed").Fleeting("1", 16, 8, t => Flat(-w, -34, w, h, b =>
        {
            float go = Ease.Out(t);
            int count = 4 + size;
            // Even puffs lie on one front edge and odd ones on the other. They are handed over by
            // rising y, so the nearest come last.
            b.Puffs(Enumerable.Range(0, count * 2).Select(i =>
            {
                // The whole-number division gives both edges the same row of slots, and chance
                // shifts a puff within its slot. With 9 slots, puff 5 is in slot 2, and a chance
                // of 0.5 puts it at 2.5 / 9 * 2 - 1 = -0.44 along the edge.
                float chance = Chance.At(i, 8), k = (i / 2 + chance) / count * 2 - 1, out_ = 0.9f + (0.2f + 0.22f * chance) * go;
                var p = i % 2 == 0 ? Spot(size, -k * out_, -out_) : Spot(size, out_, k * out_);
                // Three factors: a size by chance, a swelling that is over after a third of the
                // clip, and a shrinking that starts and ends at another time for each puff, so
                // that the cloud does not vanish at once.
                float r = (6 + 9 * Chance.At(i, 9) + size * 0.4f) * (0.55f + 0.6f * Ease.Out(MathF.Min(1, t * 3))) * (1 - Ease.Both(Ease.Part(t, 0.2f + 0.25f * chance, 0.75f + 0.3f * chance)));
                return new Vector3(p.X, p.Y - 3 - 10 * go * chance, r);
            }).OrderBy(p => p.Y), Mix(EarthLight, Parchment, 0.5f), 0.92f - 0.4f * Ease.Part(t, 0.5f, 1));
        }));
    }

    // ---------- it levels up ----------
    static Figure LevelUp(int size)
    {
        // Here wall is how high the light climbs, 71 pixels for size 5. Sparks rise 32 beyond
        // that, and the 46 spare pixels at the top hold them with their radius.
        float wall = 26 + size * 9, w = size * Stage.CellWidth / 2 + 24, h = size * Stage.CellHeight / 2 + 12;
        return InCity("Up", "a building has reached its next level").Fleeting("1", 16, 11, t => Flat(-w, -h - wall - 46, w, h, b =>
        {
            for (int i = 0; i < 5 + size; i++)
            {
                // Each spark has its own span within the clip, starting between 0.15 and 0.45.
                // Outside it the spark is skipped.
                float chance = Chance.At(i, 21), life = Ease.Part(t, 0.15f + 0.3f * chance, 0.65f + 0.35f * chance), k = Chance.At(i, 22) * 2 - 1;
                if (life is <= 0 or >= 1)
                    continue;
                var p = i % 2 == 0 ? Spot(size, k, -1) : Spot(size, 1, k);
                float r = (5 + 5 * Chance.At(i, 23)) * Ease.Hump(MathF.Sqrt(life));
                // The darker, slightly larger spark goes first and remains as a rim around the
                // bright one, which sets it off from a light background.
                b.Spark(p.X, p.Y - wall * 0.5f - (wall * 0.5f + 32) * Ease.Out(life), r + 1.4f, BrassDark, 0.7f);
                b.Spark(p.X, p.Y - wall * 0.5f - (wall * 0.5f + 32) * Ease.Out(life), r, i % 3 == 0 ? Snow : Gold);
            }
        }, b =>
        {
            // The light is fully up at 0.72 but starts to fade at 0.6, so it never stands still.
            float rise = 0.12f + 0.88f * Ease.Both(Ease.Part(t, 0, 0.72f)), gone = Ease.Part(t, 0.6f, 1.08f);
            // The curtains get a layer of their own because SoftenEnds wipes out part of whatever
            // is below it. Without the layer it would also wipe what the canvas already holds.
            b.Canvas.SaveLayer(null);
            Curtain(b, Spot(size, -0.9f, -0.9f), Spot(size, 0.9f, -0.9f), wall * rise, wall, 1 - gone);
            Curtain(b, Spot(size, 0.9f, -0.9f), Spot(size, 0.9f, 0.9f), wall * rise, wall, 0.75f * (1 - gone));
            SoftenEnds(b, w, h + wall);
            b.Canvas.Restore();
        }));
    }

    /// <summary>
    /// Fades the layer to nothing at the left and right. DstIn keeps what is drawn only as far as
    /// the gradient is opaque, so this must come after the curtains and before the layer is
    /// restored.
    /// </summary>
    static void SoftenEnds(Brush b, float w, float h)
    {
        using var shader = SKShader.CreateLinearGradient(new(-w + 24, 0), new(w - 24, 0), [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0.04f, 0.4f, 0.6f, 0.96f], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        b.Canvas.DrawRect(-w, -h * 2, w * 2, h * 4, paint);
    }

    /// <summary>A band of light that stands on the ground line from a to c; its upper edge is the brightest.</summary>
    static void Curtain(Brush b, Vector2 a, Vector2 c, float top, float full, float strength)
    {
        if (strength <= 0)
            return;
        // The band is at most 0.8 of the full height: up to 56.8 of 71 pixels it still stands on
        // the ground, and at 71 its lower edge has lifted to 14.2.
        float low = MathF.Max(0, top - full * 0.8f), middle = (a.X + c.X) / 2, ground = (a.Y + c.Y) / 2;
        // Used to lay the gradient at right angles to the sloping ground line, so that its stripes
        // run along the slope. The ends a and c need different x, or this divides by zero.
        var up = Vector2.Normalize(new((a.Y - c.Y) / (c.X - a.X), -1)) * -1;
        // The distance between the band's two sloping edges, measured straight across, which is
        // less than the upright distance top - low.
        float reach = MathF.Abs(up.Y) * (top - low);
        using var shader = SKShader.CreateLinearGradient(new(middle, ground - top), new(middle - up.X * reach, ground - top + MathF.Abs(up.Y) * reach), [Mix(Gold, Snow, 0.5f).Sk(strength * 0.9f), Gold.Sk(strength * 0.5f), Brass.Sk(0)], [0, 0.12f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        b.Canvas.DrawPath(Brush.Polygon(a.X, a.Y - low, c.X, c.Y - low, c.X, c.Y - top, a.X, a.Y - top), paint);
    }

    // ---------- it is being worked on ----------
    static Figure Works(int size) => InCity($"build_{size}", "a building is being upgraded").Endless("2", 10, 8, t =>
    {
        // The solid is built anew for each frame, since the workers' pose is part of it.
        var s = new Solid();
        float half = size / 2f, floor = size > 3 ? 1.15f : 0.75f;
        Scaffold(s, size, floor);
        // Scales, turns and then moves the figure, so the turn is about its own feet. The shift
        // sets the workers apart in time, and % 1 lets a late starter wrap around within the loop.
        void Worker(float x, float y, float z, float shift, float turn) => s.Within(Matrix4x4.CreateScale(LifeSize) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, z), () => Townsfolk.Hammering(s, (t + shift) % 1));
        Worker(-half * 0.5f, -half - 0.4f, floor, 0, 0.5f);
        Worker(half + 0.4f, half * 0.45f, floor, 0.5f, 4.2f);
        // Only the largest plot has room for a third worker, who stands on the ground in front of
        // the scaffold.
        if (size > 5)
            Worker(half * 0.55f, -half - 1.1f, 0, 0.25f, 2.4f);
        return Stage.Thing(s, 1, 0, 0.4f, Sharp.City);
    });

    static Figure Worker() => InCity("worker", "always, at farms, camps, quarries and mines").Endless("1", 10, 8, t =>
        Stage.Thing(Solid.Of(s => Townsfolk.Hammering(s, t)), LifeSize, 3, 0.4f, Sharp.City));

    /// <summary>Bamboo poles and one board before the two walls that can be seen; low enough to leave the roof alone.</summary>
    static void Scaffold(Solid s, int size, float floor)
    {
        float half = size / 2f, near = half + 0.1f, far = half + 0.68f;
        Stuff pole = Stuffs.Timber(Mix(BrassLight, Parchment, 0.4f)), board = Stuffs.Timber(Mix(Parchment, WoodLight, 0.35f));
        // At least two bays, so that there is a pole in the middle: sizes 3 and 5 get 2, size 8
        // gets 4.
        int bays = Math.Max(2, size / 2);
        for (int i = 0; i <= bays; i++)
        {
            // Poles stand from 0.15 within one corner to 0.15 within the other. Every second one,
            // beginning with the first, rises 1.5 above the board, the others only just past it.
            float k = -half + 0.15f + (size - 0.3f) * i / bays, top = floor + (i % 2 == 0 ? 1.5f : 0.25f);
            s.Bar(new(k, -far, 0), new(k, -far, top), 0.055f, pole, 5);
            s.Bar(new(far, k, 0), new(far, k, top), 0.055f, pole, 5);
        }
        s.Box(-half, -far, floor - 0.1f, half, -near, floor, board);
        s.Box(near, -half, floor - 0.1f, far, half, floor, board);
        float bay = (size - 0.3f) / bays;
        // One slanting pole on each side leads from the ground to the board across a single bay,
        // 2.35 long for size 5.
        s.Bar(new(-half + 0.15f, -far - 0.05f, 0.05f), new(-half + 0.15f + bay, -far - 0.05f, floor), 0.045f, pole, 5);
        s.Bar(new(far + 0.05f, half - 0.15f, 0.05f), new(far + 0.05f, half - 0.15f - bay, floor), 0.045f, pole, 5);
    }

    // ---------- smoke ----------
    static Figure Smoke() => InCity("smoke", "always, on chimneys").Endless("1", 10, 12, t => Flat(-16, -84, 54, 8, b =>
        b.Puffs(Enumerable.Range(0, 6).Select(i => (t + i) / 6).OrderDescending().Select(life =>
            new Vector3(32 * life * life + 3 * Ease.Wave(life, 0, 2), -58 * Ease.Mix(life, Ease.Out(life), 0.3f), (5 + 11 * life) * MathF.Min(1, life * 7) * (1 - Ease.Both(Ease.Part(life, 0.55f, 1))))), Mix(Parchment, Snow, 0.5f), 0.66f)));

    // ---------- in the streets ----------
    /// <summary>On horseback: nobody on foot is as fast as the main street's walker.</summary>
    static Figure Courier()
    {
        // Walker has to come first: the clips 1 and 2 added at the end are copies of its 1_2 and
        // 4_2, and Single throws if one of these is missing or there twice. The clips ending in _1
        // show the rider standing, in a single frame.
        var figure = Walker("NPC_4", 20, t => Townsfolk.Rider(t));
        foreach (var (direction, turn) in Stage.Directions)
            figure.Endless($"{direction}_1", 4, 1, _ => Stage.Thing(Townsfolk.Rider(null), LifeSize, turn, scale: Sharp.City));
        // Down the main street, and up.
        foreach (var (name, way) in new[] { ("1", "1_2"), ("2", "4_2") })
            figure.Clips.Add(figure.Clips.Single(c => c.Name == way) with { Name = name });
        return figure;
    }

    /// <summary>
    /// Adds one walking clip of eight frames for each direction, named by the direction and _2. The
    /// step function gets t and returns the solid, which is turned only when its picture is taken.
    /// </summary>
    static Figure Walker(string name, float rate, Func<float, Solid> step)
    {
        var figure = InCity(name, "walks between two points of a street");
        foreach (var (direction, turn) in Stage.Directions)
            figure.Endless($"{direction}_2", rate, 8, t => Stage.Thing(step(t), LifeSize, turn, scale: Sharp.City));
        return figure;
    }

    /// <summary>
    /// Carts do not go through InCity: they keep the default scale and are drawn at 1.15 instead of
    /// LifeSize. The two clips differ only in the turn.
    /// </summary>
    static Figure Cart(string name, bool horse)
    {
        var figure = new Figure(name, horse ? "a transport on its way" : "a caravan on its way");
        figure.Endless("1", 12, 8, t => Stage.Thing(Townsfolk.Cart(t, horse), 1.15f, 3));
        figure.Endless("2", 12, 8, t => Stage.Thing(Townsfolk.Cart(t, horse), 1.15f, 2));
        return figure;
    }
}
