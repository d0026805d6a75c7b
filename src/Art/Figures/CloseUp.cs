using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Figures;

/// <summary>Solids for a size at which one looks closely: with the strong ink of the heroes' portraits, however far they are enlarged.</summary>
public static class CloseUp
{
    const float Ink = 1.3f, Margin = 6;
    static readonly Vector3 ShortShadow = Vector3.Normalize(new(-0.17f, -0.07f, 0.98f));

    /// <summary>As large as the box allows. Grain: see Painter.</summary>
    public static void Paint(SKCanvas canvas, SKRect box, Solid solid, float grain)
    {
        var reach = Lens.Grid(Stage.CellWidth, Stage.CellHeight, 1, 0, 0).Covers(solid, ShortShadow);
        float pixel = canvas.TotalMatrix.ScaleX, zoom = MathF.Min((box.Width - 2 * Margin) / reach.Width, (box.Height - 2 * Margin) / reach.Height);
        var lens = Lens.Grid(Stage.CellWidth, Stage.CellHeight, zoom * pixel, (box.MidX - reach.MidX * zoom) * pixel, (box.MidY - reach.MidY * zoom) * pixel);
        Landscape.Paint(canvas, solid, lens, () => new() { Fineness = 3, Caster = ShortShadow, InkWidth = Ink * pixel, InkStrength = 0.95f, Grain = grain });
    }
}
