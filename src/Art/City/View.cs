using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>A building as one would paint it from life: at the corner of two streets, a grove behind it.</summary>
static class View
{
    const float Width = 400, Height = 280;
    /// <summary>How much of the picture the building may take, and how near one may come to a small one. Its name stands below it.</summary>
    const float Share = 0.84f, Nearest = 3, NameHeight = 32;

    static readonly Vector3 Meadow = Mix(Mix(Grass, GrassLight, 0.42f), Earth, 0.16f), Road = Mix(Parchment, EarthLight, 0.85f);

    /// <summary>Fine enough to lie on a page of its own: a window shows one view, not thirty.</summary>
    public static Sprite Of(string name, int type) =>
        new(name, Width, Height, 0, 0, 0, (canvas, _) => Paint(canvas, Buildings.All[type])) { Scale = 2 };

    static void Paint(SKCanvas canvas, Structure structure)
    {
        var scene = structure.Solid(Buildings.Grades);
        var seen = Lens.Grid(Still.CellWidth, Still.CellHeight, 1, 0, 0).Covers(scene);
        var zoom = MathF.Min(Nearest, Share * MathF.Min(Width / seen.Width, (Height - NameHeight) / seen.Height));
        Surround(scene, structure.Size, 1.5f * Width / zoom / Still.CellWidth);

        var fine = canvas.TotalMatrix.ScaleX;
        var origin = new Vector2(Width - (seen.Left + seen.Right) * zoom, Height - NameHeight - (seen.Top + seen.Bottom) * zoom) / 2;
        Landscape.Paint(canvas, scene, Lens.Grid(Still.CellWidth, Still.CellHeight, zoom * fine, origin.X * fine, origin.Y * fine), Landscape.Soft(fine));
    }

    /// <summary>What is nearer than the building stays low, so that nothing hides it.</summary>
    static void Surround(Solid scene, int size, float reach)
    {
        var (from, span, before, beside) = (-reach, size + 2 * reach, -1.7f, size + 1.7f);
        using var land = new GroundMap(from, from, from + span, from + span, Meadow);
        land.Street(1.5f, Road, Soil.Dust, new(from, before), new(from + span, before));
        land.Street(1.5f, Road, Soil.Dust, new(beside, from), new(beside, from + span));
        var trees = new List<Vector2>();
        for (var i = 0; i < 1500; i++)
        {
            var (x, y) = (from + span * Chance.At(i, 1), from + span * Chance.At(i, 2));
            if (land.SoilAt(x, y) != Soil.Grass || x > -0.8f && x < size + 0.8f && y > -0.8f && y < size + 0.8f)
                continue;
            if (i % 3 == 0)
                scene.Bush(x, y, 0.12f + 0.14f * Chance.At(i, 3), i % 4 == 0 ? Snow : i % 5 == 0 ? Gold : null, i);
            var behind = x < -1.2f && y > before + 1.5f || y > size + 1.2f && x < beside - 1.5f;
            if (!behind || trees.Exists(tree => Vector2.Distance(tree, new(x, y)) < 1.5f))
                continue;
            trees.Add(new(x, y));
            if (i % 3 == 0)
                scene.Pine(x, y, 1.2f + 0.4f * Chance.At(i, 4), i);
            else
                scene.Tree(x, y, 1 + 0.4f * Chance.At(i, 4), i, i % 7 == 0 ? Mix(VermilionLight, Snow, 0.5f) : null);
        }
        land.Lay(scene);
    }
}
