using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Title;

/// <summary>The title painting: the city wall against the evening sky, sun behind the gate tower.</summary>
public sealed class Dusk(SKCanvas canvas)
{
    static readonly SKColor Glow = BrassLight.Mix(Snow, 0.35f), Rose = VermilionLight.Mix(BrassLight, 0.35f), Night = IndigoDark.Mix(Ink, 0.35f);
    static readonly SKColor Wall = LacquerDark.Mix(IndigoDark, 0.35f), Roof = Ink.Mix(IndigoDark, 0.3f);

    public static Sprite Picture => new("title/dusk", 1280, 720, 0, 0, 0, (canvas, _) => Paint(canvas));

    static void Paint(SKCanvas canvas)
    {
        var dusk = new Dusk(canvas);
        dusk.Sky();
        dusk.Clouds();
        dusk.Mountains();
        dusk.Birds();
        dusk.CityBehindTheWall();
        dusk.CityWall();
        dusk.Foreground();
    }

    void Sky()
    {
        var view = Box(0, 0, 1280, 720);
        using var colors = SKShader.CreateLinearGradient(new(0, 0), new(0, 500),
            [Night, IndigoMid, IndigoLight.Mix(VermilionLight, 0.5f), Rose, Glow], [0, 0.32f, 0.6f, 0.8f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(Rounded(view, 0), colors);
        using var halo = SKShader.CreateRadialGradient(new(196, 372), 520, [Glow.Fade(0.85f), Rose.Fade(0.35f), Rose.Fade(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(Rounded(view, 0), halo);
        canvas.Fill(Disc(196, 352, 62), Down(Box(0, 290, 1, 124), Snow, Glow));
        var dice = new Random(3);
        for (var star = 0; star < 60; star++)
            canvas.Fill(Disc(dice.Next(1280), dice.Next(190), 0.5f + dice.NextSingle() * 0.8f), Snow.Fade(0.2f + dice.NextSingle() * 0.5f));
    }

    void Clouds()
    {
        foreach (var (x, y, width, opacity) in new[] { (24, 262, 150, 0.5f), (214, 306, 130, 0.55f), (430, 258, 330, 0.4f), (820, 318, 380, 0.45f), (150, 214, 190, 0.25f), (700, 196, 240, 0.22f), (1040, 226, 260, 0.25f) })
            Cloud(x, y, width, opacity);
    }

    /// <summary>Flat bands with round ends, stepped like the clouds on old embroidery.</summary>
    void Cloud(float x, float y, float width, float opacity)
    {
        var bands = Rounded(Box(x, y, width, 12), 6)
            .Op(Rounded(Box(x + width * 0.18f, y - 11, width * 0.46f, 12), 6), SKPathOp.Union)
            .Op(Rounded(Box(x + width * 0.3f, y + 11, width * 0.56f, 9), 4.5f), SKPathOp.Union);
        canvas.Fill(bands, Across(bands.Bounds, Glow.Fade(opacity), VermilionLight.Fade(opacity * 0.5f)));
    }

    void Mountains()
    {
        Range(IndigoLight.Mix(VermilionLight, 0.45f), "M0,400 L90,352 L170,384 L300,330 L420,392 L560,340 L690,382 L840,318 L980,378 L1110,326 L1280,388 V720 H0 Z");
        Range(IndigoLight.Mix(VermilionDark, 0.25f), "M0,438 L120,402 L240,432 L390,396 L520,436 L700,386 L850,432 L1000,376 L1140,424 L1280,392 V720 H0 Z");
        Range(IndigoMid.Mix(VermilionDark, 0.15f), "M0,470 L180,446 L350,468 L560,440 L760,470 L960,432 L1130,462 L1280,440 V720 H0 Z");
    }

    void Range(SKColor color, string outline)
    {
        var range = Svg(outline);
        canvas.Fill(range, Down(Box(0, range.Bounds.Top, 1, 170), color, color.Mix(Rose, 0.4f)));
    }

    void Birds()
    {
        foreach (var (x, y, size) in new[] { (690, 300, 9), (718, 288, 8), (742, 302, 7), (770, 284, 6), (670, 318, 6) })
            canvas.Line(Svg(FormattableString.Invariant($"M{x - size},{y - size * 0.5f} Q{x - size * 0.4f},{y - size * 0.6f} {x},{y} Q{x + size * 0.4f},{y - size * 0.6f} {x + size},{y - size * 0.5f}")), Night, 1.6f);
    }

    void CityBehindTheWall()
    {
        foreach (var (x, y, width) in new[] { (60, 520, 90), (170, 512, 110), (800, 510, 130), (950, 522, 100), (1070, 512, 120), (1200, 522, 100) })
            Hall(x, y, width, 30, Roof.Mix(IndigoMid, 0.35f));
        Pagoda(566, 520, 84, 5);
    }

    void CityWall()
    {
        Battlement(0, 1280, 520);
        Bastion(-20, 96, 496);
        Bastion(640, 740, 496);
        Bastion(1184, 1300, 496);
        Hall(38, 496, 84, 28, Roof);
        Hall(690, 496, 84, 28, Roof);
        Hall(1242, 496, 84, 28, Roof);
        Bastion(236, 504, 470);
        GateTower(370, 470);
        canvas.Fill(Svg("M336,640 V570 A34,36 0 0 1 404,570 V640 Z"), Down(Box(0, 534, 1, 100), BrassMid, VermilionDark));
        canvas.Line(Svg("M336,640 V570 A34,36 0 0 1 404,570 V640"), Ink, 5);
        foreach (var x in new[] { 270, 470 })
            Flag(x, 476);
        foreach (var x in new[] { 312, 428 })
            LanternLight(x, 552);
    }

    void Battlement(float from, float to, float top)
    {
        canvas.Fill(Rounded(new(from, top, to, 720), 0), Down(new(from, top, to, 640), Wall.Mix(VermilionDark, 0.22f), Wall));
        Merlons(from, to, top);
        canvas.Fill(Rounded(new(from, top + 14, to, top + 16), 0), Ink.Fade(0.5f));
    }

    void Merlons(float from, float to, float top)
    {
        for (var x = from + 4; x < to - 10; x += 22)
        {
            canvas.Fill(Rounded(Box(x, top - 9, 13, 10), 0), Wall.Mix(VermilionDark, 0.22f));
            canvas.Fill(Rounded(Box(x, top - 9, 13, 1.5f), 0), Rose.Fade(0.7f));
        }
    }

    void Bastion(float from, float to, float top)
    {
        var body = Svg(FormattableString.Invariant($"M{from + 8},{top} H{to - 8} L{to},720 H{from} Z"));
        canvas.Fill(body, Across(body.Bounds, Wall.Mix(VermilionMid, 0.3f), Wall, Wall.Mix(Ink, 0.4f)));
        Merlons(from + 6, to - 4, top);
        canvas.Fill(Rounded(new(from + 6, top + 14, to - 6, top + 16), 0), Ink.Fade(0.5f));
    }

    void GateTower(float x, float ground)
    {
        Hall(x, ground, 200, 46, Roof);
        Hall(x, ground - 78, 148, 34, Roof);
        canvas.Fill(Svg(FormattableString.Invariant($"M{x - 4},{ground - 143} L{x},{ground - 164} L{x + 4},{ground - 143} Z")), BrassMid);
    }

    void Pagoda(float x, float ground, float width, int tiers)
    {
        for (var tier = 0; tier < tiers; tier++)
            Hall(x, ground - tier * 31, width * (1 - tier * 0.13f), 18, Roof.Mix(IndigoMid, 0.25f));
        canvas.Line(Svg(FormattableString.Invariant($"M{x},{ground - tiers * 31 + 3} V{ground - tiers * 31 - 24}")), Roof, 3);
    }

    /// <summary>Lit rooms under a swept roof, seen from the front.</summary>
    void Hall(float x, float ground, float width, float height, SKColor roof)
    {
        var half = width / 2;
        canvas.Fill(Rounded(Box(x - half * 0.78f, ground - height, width * 0.78f, height), 0), roof.Mix(VermilionDark, 0.35f));
        for (var window = -2; window <= 2; window++)
            canvas.Fill(Rounded(Box(x + window * half * 0.28f - half * 0.09f, ground - height * 0.72f, half * 0.18f, height * 0.5f), 1), window % 2 == 0 ? BrassLight : BrassMid.Fade(0.8f));
        var (eave, rise) = (ground - height, half * 0.36f + 6);
        var tiles = Svg(FormattableString.Invariant(
            $"M{x - half - 8},{eave - 5} Q{x - half * 0.75f},{eave - 4} {x - half * 0.5f},{eave - rise} H{x + half * 0.5f} Q{x + half * 0.75f},{eave - 4} {x + half + 8},{eave - 5} Q{x + half},{eave + 5} {x + half * 0.8f},{eave + 5} H{x - half * 0.8f} Q{x - half},{eave + 5} {x - half - 8},{eave - 5} Z"));
        canvas.Fill(tiles, roof);
        canvas.Fill(tiles.Op(tiles.Moved(1, 1.8f), SKPathOp.Difference), Rose.Fade(0.75f));
    }

    void Flag(float x, float ground)
    {
        canvas.Line(Svg($"M{x},{ground} V{ground - 84}"), Ink, 3);
        canvas.Fill(Svg($"M{x},{ground - 82} Q{x + 16},{ground - 90} {x + 30},{ground - 80} T{x + 54},{ground - 80} L{x + 44},{ground - 66} L{x + 52},{ground - 50} Q{x + 40},{ground - 56} {x + 28},{ground - 50} T{x},{ground - 50} Z"), Slanted(Box(x, ground - 90, 54, 40), VermilionLight, VermilionDark));
    }

    void LanternLight(float x, float y)
    {
        using var halo = SKShader.CreateRadialGradient(new(x, y), 40, [BrassLight.Fade(0.6f), VermilionLight.Fade(0)], SKShaderTileMode.Clamp);
        canvas.Fill(Disc(x, y, 40), halo);
        canvas.Fill(Rounded(Box(x - 8, y - 10, 16, 20), 7), Down(Box(x, y - 10, 1, 20), BrassLight, VermilionLight));
    }

    void Foreground()
    {
        canvas.Fill(Svg("M0,622 Q330,606 640,626 T1280,618 V720 H0 Z"), Down(Box(0, 610, 1, 110), Ink.Mix(GrassDark, 0.22f), Ink));
        canvas.Fill(Svg("M340,618 H400 Q420,660 520,720 H250 Q330,660 340,618 Z"), Down(Box(0, 616, 1, 104), BrassMid.Fade(0.65f), WoodDark.Fade(0.25f)));
        foreach (var (x, y, scale) in new[] { (28, 668, 1.5f), (98, 650, 1.0f), (168, 660, 1.2f), (600, 654, 1.1f), (664, 668, 1.5f), (736, 652, 1f) })
            Pine(x, y, scale);
    }

    void Pine(float x, float y, float scale)
    {
        var pine = Svg("M-3,3 V-8 H-22 Q-10,-16 -6,-26 H-16 Q-6,-34 -3,-44 H-10 Q-3,-52 0,-66 Q3,-52 10,-44 H3 Q6,-34 16,-26 H6 Q10,-16 22,-8 H3 V3 Z").Mirrored(scale, scale, 0, 0).Moved(x, y);
        canvas.Fill(pine, Ink.Mix(JadeDark, 0.25f));
        canvas.Fill(pine.Op(pine.Moved(x < 370 ? -1.4f : 1.4f, 1), SKPathOp.Difference), Rose.Fade(0.16f));
    }
}
