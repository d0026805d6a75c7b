using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Login;

/// <summary>The rose that fills the empty part of a map's parchment: drawn with thin ink, so that it never competes with words.</summary>
public static class Compass
{
    public static Sprite Picture => new("LoginPanel/compass", 200, 200, 0, 0, 0, Paint);

    static void Paint(SKCanvas canvas, SKRect box)
    {
        foreach (var (radius, width) in new[] { (96f, 2f), (90, 0.8f), (62, 0.8f), (30, 1.2f) })
            canvas.Line(Shapes.Disc(box.MidX, box.MidY, radius), WoodLight, width);
        for (var i = 0; i < 72; i++)
            canvas.Line(Shapes.Svg("M100,10 V5").Turned(i * 5, 100, 100), WoodLight, i % 6 == 0 ? 2 : 0.7f);
        foreach (var (turn, reach) in new[] { (45, 58), (135, 58), (225, 58), (315, 58), (0, 86), (90, 86), (180, 86), (270, 86) })
            Point(canvas, turn, reach);
        canvas.Fill(Shapes.Disc(box.MidX, box.MidY, 5), VermilionMid);
    }

    /// <summary>Half dark, half light, as such roses have been since there are maps.</summary>
    static void Point(SKCanvas canvas, int turn, int reach)
    {
        var wide = reach > 60 ? 13 : 10;
        var left = Shapes.Svg($"M100,{100 - reach} L{100 - wide},{100 - wide} L100,100 Z").Turned(turn, 100, 100);
        var right = Shapes.Svg($"M100,{100 - reach} L{100 + wide},{100 - wide} L100,100 Z").Turned(turn, 100, 100);
        canvas.Fill(left, turn == 0 ? VermilionMid : WoodDark);
        canvas.Fill(right, ParchmentLight);
        canvas.Line(left, WoodDark, 1);
        canvas.Line(right, WoodDark, 1);
    }
}
