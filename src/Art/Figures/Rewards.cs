/*
 * Builds the reward chests, the broadcast ribbon, the daily levy and the like heart, and still
 * pictures of the chests. Chests and the levy are modelled as solids, rendered by Stage.Thing, and
 * then get flat coins, sparks or light laid over them; the ribbon and the heart are drawn flat.
 * Stills and moving chests share Build, Size and OpenLid, so a still matches the figure it takes
 * turns with. A chest's place in Casket.All decides its clip names and its picture number.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>What the player may open, earn and collect. Anchors: chests and the levy stand on theirs, the ribbon and the heart have theirs in the middle.</summary>
public static class Rewards
{
    public static IEnumerable<Figure> All() => [Chests(), Ribbon(), Levy(), Heart()];

    // ---------- chests ----------
    sealed record Casket(float Length, float Depth, float Height, float Dome, Vector3 Body, Vector3 Metal, Vector3 Jewel, bool Planks = false, bool Feet = false, bool Crest = false)
    {
        /// <summary>
        /// Order matters: entry 0 gives the clips 5009_1 and 5009_2 and the pictures off1 and on1.
        /// Chests counts to a fixed 5 while Stills uses the length, so a new entry needs a change
        /// there too.
        /// </summary>
        public static readonly Casket[] All =
        [
            new(2.3f, 1.5f, 1.0f, 0.12f, Mix(WoodLight, Earth, 0.3f), Mix(Hex(0x8D9298), Wood, 0.5f), Earth, Planks: true),
            new(2.4f, 1.5f, 0.95f, 0.55f, Mix(WoodLight, Vermilion, 0.22f), Brass, BrassLight, Planks: true),
            new(2.5f, 1.6f, 1.05f, 0.42f, Mix(Indigo, IndigoLight, 0.12f), Mix(Hex(0x9AA0A6), Snow, 0.2f), Snow),
            new(2.5f, 1.6f, 1.0f, 0.62f, Mix(Jade, JadeDark, 0.45f), Mix(Brass, BrassLight, 0.5f), VermilionLight, Feet: true),
            new(2.8f, 1.8f, 1.1f, 0.72f, Mix(Vermilion, VermilionDark, 0.75f), Mix(BrassLight, Gold, 0.4f), JadeLight, Feet: true, Crest: true),
        ];
    }

    static Figure Chests()
    {
        var figure = new Figure("Box", "a reward waits; a tap opens it");
        for (int kind = 0; kind < 5; kind++)
        {
            var casket = Casket.All[kind];
            figure.Add($"{5009 + kind}_1", 14, true, [0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6], t => Restless(casket, t));
            figure.Once($"{5009 + kind}_2", 12, 12, t => Opening(casket, t));
        }
        return figure;
    }

    const float Size = 1.75f;
    /// <summary>In turns.</summary>
    public const float OpenLid = 0.3f;

    /// <summary>
    /// Here kind counts from 1 to 5, unlike the loop in Chests; 0 or 6 is outside the array and
    /// throws.
    /// </summary>
    public static Solid Chest(int kind, float lid) => Solid.Of(s => Build(s, Casket.All[kind - 1], lid));

    /// <summary>The chests while they can't be opened, and after: "TaskPanel/off1" and "TaskPanel/on1". The figure takes their place between.</summary>
    public static IEnumerable<Sprite> Stills() =>
        from kind in Enumerable.Range(1, Casket.All.Length)
        from still in new[] { (Name: "off", Lid: 0f), (Name: "on", Lid: OpenLid) }
        select new Sprite($"TaskPanel/{still.Name}{kind}", 76, 76, 0, 0, 52, (canvas, box) => PaintStill(canvas, box, Chest(kind, still.Lid)));

    static void PaintStill(SKCanvas canvas, SKRect box, Solid chest)
    {
        const float down = 12;      // as the skin places the figure
        // Takes the canvas scale as pixel density, which relies on a canvas that is not rotated
        // and is scaled alike both ways. The solid is rendered at that density and shrunk again by
        // 1 / pixel, so a bitmap pixel covers one pixel of the canvas.
        float pixel = canvas.TotalMatrix.ScaleX;
        var cel = Stage.Thing(chest, Size, 0, 0.5f, pixel);
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY + down);
        canvas.Scale(1 / pixel);
        canvas.DrawBitmap(cel.Body, -cel.Anchor.X, -cel.Anchor.Y, SKSamplingOptions.Default);
        canvas.Restore();
    }

    /// <summary>Frame 0 rests; then the chest ducks, hops and rattles, and light slips out under the lid.</summary>
    static Cel Restless(Casket c, float t)
    {
        float duck = Ease.Hump(Ease.Part(t, 0.02f, 0.3f)), hop = Ease.Hump(Ease.Part(t, 0.25f, 0.62f)), land = Ease.Hump(Ease.Part(t, 0.6f, 0.8f)), shake = Ease.Ring(Ease.Part(t, 0.25f, 1), 2.5f) * (t > 0 ? 1 : 0);
        return Paint(c, 0.045f * hop + 0.012f * land, 1 - 0.1f * duck + 0.06f * hop - 0.08f * land, 0.09f * shake, 0.26f * hop, 0.9f * hop, 0, null);
    }

    /// <summary>Ducks for a third of the time, bursts open, and ends as a still picture of the open chest.</summary>
    static Cel Opening(Casket c, float t)
    {
        // The lid stays shut until 0.28, while the chest is squashed; the squash lets go between
        // 0.26 and 0.34, and coins and rays run from 0.3 to 0.95.
        float duck = Ease.Both(Ease.Part(t, 0, 0.24f)) * (1 - Ease.Part(t, 0.26f, 0.34f)), open = t < 0.28f ? 0 : Ease.Back(Ease.Part(t, 0.28f, 0.66f), 1.5f), burst = Ease.Part(t, 0.3f, 0.95f);
        float stretch = 0.16f * Ease.Ring(Ease.Part(t, 0.3f, 0.75f), 1.5f) * (t > 0.3f ? 1 : 0);
        // Max keeps a negative stretch from pushing the chest into the ground. Once burst is 1,
        // coins is null, so the last frame holds just the open chest, its lid at 0.3 turns or 108
        // degrees, with a quarter of the light.
        return Paint(c, OpenLid * open, 1 - 0.2f * duck + stretch, 0.03f * duck * Ease.Wave(t, 0, 12), 0.12f * MathF.Max(0, stretch) * 10, t < 0.28f ? 0 : 1 - 0.75f * burst, open, burst is > 0 and < 1 ? burst : null);
    }

    /// <summary>Lid in turns, squash as height, tilt in radians, hop in cells.</summary>
    static Cel Paint(Casket c, float lid, float squash, float tilt, float hop, float light, float open, float? coins)
    {
        var s = new Solid();
        // A flatter chest gets wider: a squash of 0.8 gives 1 + 0.2 * 0.6 = 1.12.
        float wide = 1 + (1 - squash) * 0.6f;
        // The matrices apply from left to right: squash and tilt work about the origin on the
        // ground, and the hop then lifts the result.
        s.Within(Matrix4x4.CreateScale(wide, wide, squash) * Matrix4x4.CreateRotationY(tilt) * Matrix4x4.CreateTranslation(0, 0, hop), () => Build(s, c, lid));
        var box = Stage.Thing(s, Size, 0, 0.5f);
        // The rim's y in the cel, negative because up is minus: height 1 at rest gives -13.2 *
        // 1.75 = -23.1. Coins, glow and rays start from it, so they follow squash and hop.
        float mouth = -(c.Height * squash + hop) * 13.2f * Size;
        return Stage.Layers(-68, -120, 108, 52, box, b => { if (coins is { } t) Coins(b, t, mouth, c.Jewel); }, b =>
        {
            if (light > 0)
                b.Glow(0, mouth + 2, 22 + 24 * open, Hex(0xF0A040), 0.6f * light);
            if (coins is { } t)
                for (int i = 0; i < 7; i++)
                    b.Placed(0, mouth, 1, () => b.Ray(-0.21f + i * 0.07f, 16 + 24 * t, 44 + 46 * Ease.Out(t) * (i % 2 == 0 ? 1 : 0.7f), 5.5f * (1 - t), Gold, 0.5f * (1 - t)));
        });
    }

    static void Build(Solid s, Casket c, float lid)
    {
        float x = c.Length / 2, y = c.Depth / 2, h = c.Height, foot = c.Feet ? 0.14f : 0;
        float edge = 0.16f;
        // True on the metal straps: both ends and two strips at 26 and 74 percent of the length.
        // Lid uses the same shares, so the straps run on over it; move them together.
        bool Band(float u, float length) => u < edge || u > length - edge || MathF.Abs(u - length * 0.26f) < 0.07f || MathF.Abs(u - length * 0.74f) < 0.07f;
        Vector3 Plank(float v) => c.Body * (c.Planks && v % 0.34f < 0.05f ? 0.7f : 1);
        var wall = new Stuff((_, uv) => Band(uv.X, c.Length) || uv.Y < 0.12f || uv.Y > h - foot - 0.12f ? c.Metal : Plank(uv.Y), 0, 0.35f);
        var side = new Stuff((_, uv) => uv.X < edge || uv.X > c.Depth - edge || uv.Y < 0.12f || uv.Y > h - foot - 0.12f ? c.Metal : Plank(uv.Y), 0, 0.35f);
        Stuff metal = Stuffs.Metal(c.Metal), inside = Stuffs.Timber(Mix(c.Body, Ink, 0.6f));
        if (c.Feet)
            foreach (float fx in new[] { -x + 0.15f, x - 0.15f })
                foreach (float fy in new[] { -y + 0.15f, y - 0.15f })
                    s.Ball(new(fx, fy, 0.12f), new(0.2f, 0.2f, 0.15f), metal, 8);
        s.Board(new(-x, -y, foot), new(x, -y, foot), new(x, -y, h), new(-x, -y, h), wall);
        s.Board(new(x, -y, foot), new(x, y, foot), new(x, y, h), new(x, -y, h), side);
        s.Board(new(x, y, foot), new(-x, y, foot), new(-x, y, h), new(x, y, h), wall);
        s.Board(new(-x, y, foot), new(-x, -y, foot), new(-x, -y, h), new(-x, y, h), side);
        // A shut lid hides the coins, so they are left out until it opens by more than 0.01 turns.
        // The small gap of the restless hop, up to 0.045, can pass that test too.
        if (lid > 0.01f)
            Treasure(s, c, x, y, h, inside);
        s.Box(-0.22f, -y - 0.09f, h - 0.42f, 0.22f, -y, h + 0.02f, metal);
        s.Ball(new(0, -y - 0.1f, h - 0.2f), new(0.1f, 0.05f, 0.12f), c.Jewel, 8);
        // Rotating before moving turns the lid about its hinge at the back rim, (0, y, h). The
        // minus raises its front edge.
        s.Within(Matrix4x4.CreateRotationX(-lid * MathF.Tau) * Matrix4x4.CreateTranslation(0, y, h), () => Lid(s, c, x, y, metal, inside));
    }

    static readonly Stuff Coin = new((_, uv) => uv.Y < 0.24f ? BrassLight * 0.9f : Gold, 0, 0.3f);

    static void Treasure(Solid s, Casket c, float x, float y, float h, Stuff inside)
    {
        s.Board(new(-x, -y, h - 0.3f), new(x, -y, h - 0.3f), new(x, y, h - 0.3f), new(-x, y, h - 0.3f), inside);
        // Place and tilt come from i and the chest's size, not from the time, so the heap does not
        // stir between frames. Centres keep 0.25 from the walls, more than the coin's radius of
        // 0.17; coins 3, 10, 17 and 24 take the jewel's colour.
        for (int i = 0; i < 26; i++)
            s.Within(Matrix4x4.CreateRotationX(Chance.At(i, 3) - 0.5f) * Matrix4x4.CreateTranslation((Chance.At(i, 1) * 2 - 1) * (x - 0.25f), (Chance.At(i, 2) * 2 - 1) * (y - 0.25f), h - 0.2f + 0.16f * Chance.At(i, 4)),
                () => s.Cylinder(0, 0, 0, 0.07f, 0.17f, 0.17f, Stuffs.Metal(Brass), i % 7 == 3 ? Stuffs.Metal(c.Jewel) : Coin, 10));
    }

    /// <summary>The lid hangs at its hinge, the origin, and reaches toward -y.</summary>
    static void Lid(Solid s, Casket c, float x, float y, Stuff metal, Stuff inside)
    {
        // As v goes from 0 to 1 the arch runs from the front edge over the top to the hinge. Max
        // is needed: the sine of PI in floats comes out slightly below 0, and Pow with 0.75 would
        // turn that into NaN.
        Vector3 Arc(float u, float v, float grow = 0) => new(-x + 2 * x * u, -y - (y + grow) * MathF.Cos(v * MathF.PI), 0.1f + (c.Dome + grow) * MathF.Pow(MathF.Max(0, MathF.Sin(v * MathF.PI)), 0.75f));
        s.Sheet((u, v) => Arc(u, v), 8, 14, new Stuff((_, uv) => uv.X is < 0.07f or > 0.93f || MathF.Abs(uv.X - 0.26f) < 0.03f || MathF.Abs(uv.X - 0.74f) < 0.03f ? c.Metal : c.Body * (c.Planks && uv.Y % 0.2f < 0.03f ? 0.75f : 1.08f), 0, 0.4f));
        foreach (int end in new[] { 0, 1 })
        {
            s.Sheet((u, v) => { var p = Arc(end, u); return new(p.X, p.Y, Ease.Mix(0, p.Z, v)); }, 12, 2, new Stuff((_, uv) => uv.Y > 0.75f ? c.Metal : c.Body, 0, 0.3f));
            if (c.Crest)
                s.Ball(new((end * 2 - 1) * (x - 0.16f), -y, 0.2f + c.Dome), new(0.13f), metal, 8);
        }
        s.Box(-x - 0.04f, -2 * y - 0.04f, -0.02f, x + 0.04f, 0.04f, 0.11f, metal);
        s.Board(new(-x, -2 * y, -0.03f), new(x, -2 * y, -0.03f), new(x, 0, -0.03f), new(-x, 0, -0.03f), inside);
        if (c.Feet)
            s.Ball(new(0, -y, 0.16f + c.Dome), new(0.17f, 0.17f, 0.14f), c.Crest ? Stuffs.Metal(c.Jewel) : metal, 9);
    }

    static void Coins(Brush b, float t, float mouth, Vector3 jewel)
    {
        for (int i = 0; i < 9; i++)
        {
            // 5 and 9 share no factor, so side takes nine even steps from -1 to 1 once each, in
            // mixed order: -1, 0.25, -0.75, 0.5 and so on. Coin 8 is the last to vanish, at t =
            // 0.94.
            float chance = Chance.At(i, 61), side = (i * 5 % 9 - 4) / 4f, life = Ease.Part(t, 0.02f * i, 0.78f + 0.02f * i);
            if (life is <= 0 or >= 1)
                continue;
            // An arc 34 to 64 high plus a growing fall: at life = 1 the coin is 44 - 8 = 36 below
            // the mouth. turn narrows the oval so that the coin seems to spin.
            float x = side * 52 * life, y = mouth - 4 * (34 + 30 * chance) * life * (1 - life) - 8 + 44 * life * life, turn = MathF.Abs(Ease.Wave(life, chance, 2));
            b.Faded(1 - Ease.Part(life, 0.8f, 1), () =>
            {
                using var coin = Brush.Oval(x, y, 5.4f * (0.3f + 0.7f * turn), 5.6f);
                b.Outline(coin, 2, Ink);
                b.Lit(coin, i % 4 == 2 ? jewel : Snow, i % 4 == 2 ? jewel * 0.7f : Brass);
            });
        }
    }

    // ---------- a ribbon unrolls ----------
    static Figure Ribbon() => new Figure("tanchuang", "a broadcast begins").Once("1", 16, 9, t =>
    {
        // half grows from 14 to 280. Max stops an eased value below 0 from making the ribbon
        // narrower than its first 14, and the cel's edge at 306 leaves room for the rods.
        float shut = 1 - Ease.Both(Ease.Part(t, 0, 0.12f)), half = 14 + 266 * MathF.Max(0, Ease.Back(Ease.Part(t, 0.12f, 0.9f), 0.9f));
        return Stage.Flat(-306, -34, 306, 36, b =>
        {
            b.Faded(1 - 0.6f * shut, () =>
            {
                using var band = Brush.Polygon(-half, -19, half, -19, half, 19, -half, 19);
                b.Soft(Brush.Polygon(-half, -15, half, -15, half, 24, -half, 24), Ink, 0.45f, 4);
                b.Fill(band, VermilionDark);
                using var shader = SKShader.CreateLinearGradient(new(0, -19), new(0, 19), [Mix(Vermilion, VermilionLight, 0.25f).Sk(), Vermilion.Sk(), VermilionDark.Sk()], [0, 0.4f, 1], SKShaderTileMode.Clamp);
                using (var paint = new SKPaint { Shader = shader })
                    b.Canvas.DrawPath(band, paint);
                foreach (float y in new[] { -14.5f, 14.5f })
                    b.Fill(Brush.Polygon(-half, y - 0.8f, half, y - 0.8f, half, y + 0.8f, -half, y + 0.8f), BrassLight);
                b.Outline(band, 1.6f);
                // The rods come last so that they cover the ends of the band. They thin from a
                // half width of 13 to 5 as the cloth runs out.
                foreach (int s in new[] { -1, 1 })
                    Roll(b, s * half, 1 - Ease.Part(t, 0.1f, 0.85f));
            });
        });
    });

    /// <summary>The rod at one end with what is still rolled up around it.</summary>
    static void Roll(Brush b, float x, float rest)
    {
        float r = 5 + 8 * rest;
        using var cloth = Brush.Polygon(x - r, -20, x + r, -20, x + r, 20, x - r, 20);
        using var shader = SKShader.CreateLinearGradient(new(x - r, 0), new(x + r, 0), [VermilionDark.Sk(), VermilionLight.Sk(), Vermilion.Sk(), Mix(VermilionDark, Ink, 0.4f).Sk()], [0, 0.3f, 0.6f, 1], SKShaderTileMode.Clamp);
        using (var paint = new SKPaint { Shader = shader })
            b.Canvas.DrawPath(cloth, paint);
        b.Outline(cloth, 1.6f);
        foreach (int end in new[] { -1, 1 })
        {
            using var knob = Brush.Oval(x, end * 23.5f, 6.5f, 5);
            b.Piece(knob, BrassLight, 1.6f);
        }
    }

    // ---------- the daily levy ----------
    static Figure Levy() => new Figure("zhengshou", "the levy of AffairsPanel")
        .Add("1", 5, true, [0, 1, 2, 3], t => Table(4, 0.1f, 0.1f, 0.2f, 0.2f, 0.01f * Ease.Wave(t), -0.02f + 0.02f * Ease.Wave(t)))
        .Endless("2", 10, 10, t => Table(9, 0.13f, 0.15f + 0.035f * Ease.Wave(t, 0, 2), 0.1f, 0.13f + 0.05f * Ease.Wave(t, 0.25f, 2), 0.022f, 0, t))
        .Endless("3", 12, 10, t => Table(26, 0.1f, 0.36f + 0.05f * Ease.Wave(t, 0, 2), 0.2f, 0.08f, -0.01f, 0.03f * MathF.Abs(Ease.Wave(t)), t, true))
        .Once("4", 14, 11, t => Table((int)(26 * (1 - Ease.Both(Ease.Part(t, 0.15f, 0.5f)))) + 2, 0.22f + 0.1f * Ease.Hump(t), 0.22f + 0.1f * Ease.Hump(t), 0.1f, 0.1f, 0.05f * Ease.Hump(t), -0.03f * Ease.Hump(Ease.Part(t, 0, 0.3f)), 0, false, t));

    /// <summary>An officer behind his table; the heap of coins says how much there is.</summary>
    static Cel Table(int coins, float left, float right, float elbowLeft, float elbowRight, float lean, float rise, float count = 0, bool shine = false, float? leap = null)
    {
        var s = new Solid();
        // Inside, the officer looks along +x; the quarter turn points that toward -y, the side
        // where the chests have their lock.
        s.Within(Matrix4x4.CreateRotationZ(-MathF.PI / 2), () =>
        {
            s.Within(Matrix4x4.CreateTranslation(-0.75f, 0, 0.12f), () => Townsfolk.Officer(s, left, right, elbowLeft, elbowRight, lean, rise));
            s.Box(-0.3f, -1.15f, 0.62f, 0.55f, 1.15f, 0.72f, Stuffs.Timber(Mix(WoodLight, Vermilion, 0.2f)));
            s.Board(new(0.52f, -1.1f, 0), new(0.52f, 1.1f, 0), new(0.52f, 1.1f, 0.62f), new(0.52f, -1.1f, 0.62f), new Stuff((_, uv) => uv.Y < 0.09f || uv.Y > 0.53f ? BrassLight : Vermilion));
            s.Board(new(-0.3f, -1.12f, 0), new(0.52f, -1.12f, 0), new(0.52f, -1.12f, 0.62f), new(-0.3f, -1.12f, 0.62f), VermilionDark);
            for (int i = 0; i < coins; i++)
            {
                // Layers of 13, 8 and 5 make 26. Further coins stay in the top layer, as when clip
                // 4 starts with 26 + 2 = 28.
                int layer = i < 13 ? 0 : i < 21 ? 1 : 2, at = layer == 0 ? i : layer == 1 ? i - 13 : i - 21;
                // 2.4 radians is close to the golden angle, and with a square root for the radius
                // it spreads the coins evenly, like the seeds of a sunflower.
                float a = at * 2.4f, r = (0.36f - 0.11f * layer) * MathF.Sqrt((at + 0.5f) / (layer == 0 ? 13 : layer == 1 ? 8 : 5));
                s.Cylinder(0.14f + r * 0.8f * MathF.Cos(a), 0.5f + r * 1.35f * MathF.Sin(a), 0.72f + 0.09f * layer, 0.8f + 0.1f * layer, 0.13f, 0.13f, Stuffs.Metal(Brass), Coin, 10);
            }
            Abacus(s, count);
        });
        var table = Stage.Thing(s, 2.7f, 0, 0.4f);
        return Stage.Layers(-66, -140, 90, 46, table, b =>
        {
            if (shine)
                for (int i = 0; i < 3; i++)
                {
                    // The three sparks are a third of a cycle apart, and % 1 wraps them, so count
                    // 0 and count 1 look alike and the loop closes.
                    float life = (count + i / 3f) % 1;
                    b.Spark(12 + 13 * (i - 1), -12 - 9 * (i % 2), 8 * Ease.Hump(life * 1.6f), Snow);
                }
            if (leap is { } t)
                Leap(b, t);
        });
    }

    static void Abacus(Solid s, float count)
    {
        s.Within(Matrix4x4.CreateTranslation(0.12f, -0.5f, 0.74f), () =>
        {
            s.Box(-0.26f, -0.42f, 0, 0.26f, 0.42f, 0.05f, Stuffs.Timber(Wood));
            // The wave reaches the rows a quarter apart. Clips 1 and 4 leave count at 0, so their
            // beads stand still.
            for (int i = 0; i < 4; i++)
                for (int k = 0; k < 2; k++)
                    s.Ball(new((k - 0.5f) * 0.24f + 0.09f * Ease.Wave(count, i * 0.25f), -0.3f + i * 0.2f, 0.09f), new(0.07f, 0.075f, 0.07f), k == 0 ? VermilionLight : ParchmentLight, 6);
        });
    }

    static void Leap(Brush b, float t)
    {
        for (int i = 0; i < 12; i++)
        {
            // Coins leave 0.025 apart; the last is gone at 0.955, so the clip ends with no coin in
            // the air.
            float life = Ease.Part(t, 0.1f + 0.025f * i, 0.68f + 0.025f * i), side = Chance.At(i, 71) * 2 - 1;
            if (life is <= 0 or >= 1)
                continue;
            // The arc does not come back down to the table: with a chance of 0 it ends 4 * 40 *
            // 0.38 = 61 above its start, where the coin has faded out.
            float x = 12 + side * 58 * Ease.Out(life), y = -12 - 4 * (40 + 26 * Chance.At(i, 72)) * life * (1 - life * 0.62f);
            b.Faded(1 - Ease.In(life), () => { using var coin = Brush.Oval(x, y, 5 * (0.35f + 0.65f * MathF.Abs(Ease.Wave(life, side))), 5.2f); b.Outline(coin, 2); b.Lit(coin, Snow, Brass); });
        }
    }

    // ---------- thanks from a visitor ----------
    static Figure Heart() => new Figure("zanaixin", "the like button of another player's city")
        .Endless("1", 10, 8, t => HeartCel(1 + 0.06f * Ease.Hump(Ease.Part(t, 0, 0.35f)) + 0.05f * Ease.Hump(Ease.Part(t, 0.35f, 0.7f)), 0.35f, 0))
        .Once("2", 16, 11, t => HeartCel(t < 0.25f ? 1 - 0.25f * Ease.Both(t / 0.25f) : 0.75f + 0.25f * Ease.Back(Ease.Part(t, 0.25f, 0.7f), 4), 0.35f + 0.65f * Ease.Part(t, 0.2f, 0.4f), Ease.Part(t, 0.25f, 1)))
        .Endless("3", 10, 1, _ => HeartCel(1, 1, 0));

    static Cel HeartCel(float size, float full, float burst) => Stage.Flat(-38, -40, 38, 36, b =>
    {
        if (burst is > 0 and < 1)
            for (int i = 0; i < 8; i++)
                b.Ray(i / 8f, 16 + 18 * Ease.Out(burst), 22 + 15 * Ease.Out(burst), 5 * (1 - burst), i % 2 == 0 ? VermilionLight : Gold);
        b.Placed(0, 0, size, () =>
        {
            using var heart = Brush.Shape(0, -8, 7, -15, 16, -12, 17, -3, 10, 8, 0, 17, -10, 8, -17, -3, -16, -12, -7, -15);
            b.Outline(heart, 3.4f);
            // full mixes from pale to red. Clip 2 starts at the 0.35 of clip 1 and ends at the 1
            // of clip 3, so the colour does not jump between clips.
            b.Lit(heart, Mix(Mix(Parchment, Earth, 0.2f), VermilionLight, full), Mix(Earth, VermilionDark, full));
            b.Fill(Brush.Oval(-8, -8, 3.4f, 2.4f), Snow, 0.75f);
        });
    });
}
