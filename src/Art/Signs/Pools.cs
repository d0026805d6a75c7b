/*
 * Paints three tavern scenes and their titles. For each row of Offers, All yields one title per
 * language through Titles.Of, then a wide and a narrow picture that share Paint. Paint works from
 * back to front: Room, the two guests at the sides, the guest in the middle, then Table. Positions
 * are taken from the box's edges and middle, so one routine fits both widths.
 */
using Marrowgate.Art.Heroes;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>The tavern's three offers: who may sit at the table, and what the offer is called in each language.</summary>
public static class Pools
{
    /// <summary>
    /// Guests are ordered middle, left, right. Names follow the language numbers, so a name's index
    /// plus one is passed on as its language.
    /// </summary>
    static readonly (int[] Guests, Material Cloth, string[] Names)[] Offers =
    [
        ([18, 13, 9], Vermilion, ["广招贤士", "廣招賢士", "Call to Arms", "賢者を求む", "인재 모집"]),
        ([25, 15, 7], Jade, ["市井豪杰", "市井豪傑", "Street Heroes", "市井の豪傑", "저잣거리 호걸"]),
        ([22, 48, 50], Indigo, ["名将降临", "名將降臨", "Famed Generals", "名将来たる", "명장 강림"]),
    ];

    /// <summary>
    /// Both numbers in a path count from 1: the first offer gives PubPool/1_1 to PubPool/1_5, then
    /// PubPool/1 and PubPool/small/1.
    /// </summary>
    public static IEnumerable<Sprite> All => Offers.SelectMany((offer, i) => offer.Names
        .Select((name, language) => Titles.Of($"PubPool/{i + 1}_{language + 1}", name, language + 1, 375, 75, 55))
        .Append(new($"PubPool/{i + 1}", 700, 320, 0, 0, 0, (canvas, box) => Paint(canvas, box, offer.Guests, offer.Cloth)) { Scale = 2.2f })
        .Append(new($"PubPool/small/{i + 1}", 456, 320, 0, 0, 0, (canvas, box) => Paint(canvas, box, offer.Guests, offer.Cloth)) { Scale = 0.7f }));

    static void Paint(SKCanvas canvas, SKRect box, int[] guests, Material cloth)
    {
        canvas.Save();
        // The clip trims what runs past the box: lantern light, the last wall panel and the
        // table's lower edge. Restore lifts it again.
        canvas.ClipPath(Shapes.Rounded(box, 6), antialias: true);
        Room(canvas, box, cloth);
        Portrait.Bust(canvas, Cast.Of(guests[1]), box.MidX - 160, box.Top + 138, 0.88f);
        Portrait.Bust(canvas, Cast.Of(guests[2]), box.MidX + 160, box.Top + 138, 0.88f);
        // Whatever the one in front held would hide his neighbours' faces.
        Portrait.Bust(canvas, Cast.Of(guests[0]) with { Holds = Thing.None, Also = Thing.None }, box.MidX, box.Top + 132, 1.02f);
        Table(canvas, box);
        canvas.Restore();
    }

    /// <summary>A panelled wall with warm light from two lanterns.</summary>
    static void Room(SKCanvas canvas, SKRect box, Material cloth)
    {
        canvas.Fill(Shapes.Rounded(box, 0), Surface.Down(box, cloth.Shade.Mix(LacquerDark, 0.35f), cloth.Shade.Mix(LacquerDark, 0.62f), LacquerDark));
        // Panels are 68 wide and start 84 apart, leaving gaps of 16. At width 456 the sixth starts
        // at 430 and would end at 498, so the clip cuts it.
        for (var x = box.Left + 28; x < box.Right; x += 84)
        {
            var panel = Shapes.Scooped(Shapes.Box(x - 18, box.Top + 18, 68, 150), 8);
            canvas.Fill(panel, cloth.Base.Fade(0.16f));
            canvas.Line(panel, BrassDark.Fade(0.7f), 1.5f);
        }
        foreach (var x in new[] { box.Left + 58, box.Right - 58 })
        {
            // The light fades to nothing at 150, the radius of the disc it fills, so no rim shows.
            using var halo = SKShader.CreateRadialGradient(new(x, box.Top + 62), 150, [BrassLight.Fade(0.5f), BrassLight.Fade(0)], SKShaderTileMode.Clamp);
            canvas.Fill(Shapes.Disc(x, box.Top + 62, 150), halo);
            // Two strokes, a cord above and a tassel below; the gap from 38 to 86 is where the
            // lantern's body goes.
            canvas.Line(Shapes.Svg(FormattableString.Invariant($"M{x},{box.Top} V{box.Top + 38} M{x},{box.Top + 86} V{box.Top + 108}")), BrassMid, 2);
            canvas.Solid(Shapes.Rounded(Shapes.Box(x - 22, box.Top + 40, 44, 46), 18), Vermilion.Mix(BrassLight, 0.25f), 1, 3);
            foreach (var y in new[] { 38, 82 })
                canvas.Solid(Shapes.Rounded(Shapes.Box(x - 12, box.Top + y, 24, 6), 2), Brass, 0.7f, 1);
        }
    }

    static void Table(SKCanvas canvas, SKRect box)
    {
        // Reaches 8 below the box, so the table has no visible lower edge.
        var top = Shapes.Box(box.Left, box.Bottom - 52, box.Width, 60);
        canvas.Shadow(Shapes.Rounded(top, 0), 10, 0.7f);
        canvas.Fill(Shapes.Rounded(top, 0), Surface.Down(top, WoodLight, WoodDark, LacquerLight));
        canvas.Fill(Shapes.Rounded(Shapes.Box(top.Left, top.Top, top.Width, 2), 0), BrassMid);
        foreach (var x in new[] { box.MidX - 86, box.MidX + 4, box.MidX + 92 })
        {
            canvas.Solid(Shapes.Svg("M0,0 H26 Q25,16 17,18 H9 Q1,16 0,0 Z").Moved(x, top.Top - 2), Porcelain, 0.9f, 2);
            // A strip 22 wide inside the cup's 26-wide mouth shows what it holds.
            canvas.Fill(Shapes.Svg("M2,1 H24 V4 H2 Z").Moved(x, top.Top - 2), VermilionMid.Mix(WoodDark, 0.4f));
        }
        canvas.Solid(Shapes.Svg("M8,-34 H18 V-26 Q32,-18 30,4 Q28,16 13,16 Q-2,16 -4,4 Q-6,-18 8,-26 Z").Moved(box.MidX - 150, top.Top + 2), Jade, 1, 3);
    }
}
