using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>One picture on a square of 64 units. Names have dots: a family's word, then what kind, then which grade.</summary>
public sealed record Thing(string Name, Action<ThingPen> Paint);

public static class Catalogue
{
    /// <summary>By the bundle that they lie in.</summary>
    public static readonly Dictionary<string, Thing[]> Shelves = new()
    {
        ["goods"] =
        [
            .. Packs.Family, .. Speedups.Family, .. Learning.Family, .. Recruiting.Family, .. Papers.Family, .. Chests.Family,
            .. Provisions.Family, .. Charms.Family, .. Tokens.Family, .. Materials.Family, .. Equipment.Family, .. Wares.Family,
        ],
        ["skills"] = [.. Skills.Family, .. Sciences.Family],
        ["signs"] = [.. UnionSigns.Family, .. HeadFrames.Family, .. Faces.Family, .. Honours.Family, .. Marks.Family, .. Functions.Family],
    };

    public static readonly Dictionary<string, Thing> All = Shelves.Values.SelectMany(things => things).ToDictionary(thing => thing.Name);

    /// <summary>Paints a thing at any size; the outline never gets thinner than one pixel.</summary>
    public static void Draw(SKCanvas canvas, Thing thing, float centerX, float centerY, float size)
    {
        canvas.Save();
        canvas.Translate(centerX - size / 2, centerY - size / 2);
        canvas.Scale(size / 64);
        using var layer = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(1.2f, 2.2f, 1.2f, 1.2f, Ink.Fade(0.5f)) };
        canvas.SaveLayer(layer);
        thing.Paint(new ThingPen(canvas, Math.Max(1.2f, 64 / size)));
        canvas.Restore();
        canvas.Restore();
    }
}
