using Marrowgate.Art.Solids;
using Marrowgate.Art.Things;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>What lies over the maps: pins of players, strips along a way, the overlay of a cell.</summary>
public static class MapMarks
{
    public static IEnumerable<Sprite> All =>
    [
        new("NewFieldBuild/SiteFocus", 452, 332, 0, 0, 0, SiteFocus),
        Pin("WorldSpace/1-1", "house", Jade), Pin("WorldSpace/1-2", "house", Indigo), Pin("WorldSpace/2", "cart", Brass), Pin("WorldSpace/3", "swords", Vermilion),
        Way("ydlj1", Vermilion), Way("ydlj2", Brass), Way("ydlj3", Jade), Way("ydlj4", Porcelain), Way("ydlj5", Brass), Way("NewWayT2d", Indigo),
        Banner("own", Indigo), Banner("friend", Jade), Banner("foe", Vermilion),
        new("Material/GeZi", 64, 64, 0, 0, 0, Cell), new("Mountain/Material/PlaneGeZi", 64, 64, 0, 0, 0, Cell),
        Still.Standing("NewFieldBuild/qizi", () => Solid.Of(s => s.Flag(0, 0, 0, 3, Pigment.Vermilion, 1.5f)), Vector3.Zero),
    ];

    /// <summary>Its point stands on the place that it marks, the middle of the lower edge.</summary>
    static Sprite Pin(string name, string symbol, Material color) => new(name, 40, 50, 0, 0, 5, (canvas, box) =>
    {
        var pin = Shapes.Disc(20, 20, 19).Op(Shapes.Svg("M9,34 H31 L20,49 Z"), SKPathOp.Union).Moved(box.Left, box.Top);
        canvas.Shadow(pin, 3);
        canvas.Solid(pin, Brass, 1, 1.5f);
        canvas.Solid(Shapes.Disc(box.MidX, box.Top + 20, 15), color, 0.7f, 1.5f);
        canvas.Save();
        canvas.Translate(box.MidX - 11, box.Top + 9);
        canvas.Scale(22 / 64f);
        canvas.Fill(Symbols.All[symbol], color == Brass ? Ink : Snow);
        canvas.Restore();
    });

    /// <summary>A chevron that points to the right; the strip repeats along its way.</summary>
    static Sprite Way(string name, Material color) => new($"LandGround/{name}", 32, 32, 0, 0, 0, (canvas, box) =>
    {
        var chevron = Shapes.Svg("M4,4 H17 L28,16 L17,28 H4 L14,16 Z").Moved(box.Left, box.Top);
        canvas.Line(chevron, color.Shade.Fade(0.9f), 4);
        canvas.Fill(chevron, color.Light.Mix(SKColors.White, 0.6f));
    });

    /// <summary>What an army carries. The foot of its pole is at (10, 116).</summary>
    static Sprite Banner(string side, Material color) => new($"banner/{side}", 48, 120, 0, 0, 0, (canvas, box) =>
    {
        SKPath Drawn(string path) => Shapes.Svg(path).Moved(box.Left, box.Top);
        canvas.Line(Drawn("M10,116 V8"), Ink, 3.8f);
        canvas.Line(Drawn("M10,115 V8"), Brass.Shade, 2);
        var cloth = Drawn("M11,11 C20,7 30,16 45,12 L37,24 L44,37 C31,42 21,33 11,38 Z");
        canvas.Line(cloth, Ink, 3.6f);
        canvas.Solid(cloth, color, 0.7f, 1.5f);
        canvas.Line(cloth, Brass.Light, 1.4f);
        canvas.Fill(Drawn("M24,17 L29,24.5 L24,32 L19,24.5 Z"), Brass.Light);
        canvas.Solid(Drawn("M10,1 L13,7 L10,11 L7,7 Z"), Brass, 0.7f, 1);
    });

    /// <summary>Four golden corners around the cells of a site.</summary>
    static void SiteFocus(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Shapes.Svg("M226,8 L441,166 L226,324 L11,166 Z").Moved(box.Left, box.Top), Brass.Light.Fade(0.22f));
        var corners = Shapes.Svg("M172,48 L226,8 L280,48 M387,126 L441,166 L387,206 M280,284 L226,324 L172,284 M65,206 L11,166 L65,126").Moved(box.Left, box.Top);
        canvas.Line(corners, Ink.Fade(0.6f), 12);
        canvas.Line(corners, Brass.Light, 7);
    }

    /// <summary>White, to be tinted; brighter toward its edge.</summary>
    static void Cell(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Shapes.Rounded(box.Shrink(1), 2), SKColors.White.Fade(0.4f));
        canvas.Line(Shapes.Rounded(box.Shrink(2.5f), 2), SKColors.White.Fade(0.85f), 3);
    }
}
