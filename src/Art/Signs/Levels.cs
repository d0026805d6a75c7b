/*
 * Draws the two shields of an expedition, a red one with a sword and a dull one with a lock, by
 * one shared method.
 */
using Marrowgate.Art.Interface;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>The levels on the way of an expedition: a shield to be won, or a closed one.</summary>
public static class Levels
{
    /// <summary>
    /// The paths below are drawn for this size and only moved, not scaled, so they must change with
    /// it.
    /// </summary>
    const float Size = 84;

    public static IEnumerable<Sprite> All => [Shield("0", Vermilion, Brass, "sword"), Shield("1", Lacquer.Mix(EarthDark, 0.45f), Steel.Mix(EarthDark, 0.5f), "lock")];

    static Sprite Shield(string name, Material field, Material rim, string icon) => new($"ExpeditionPanel/{name}", Size, Size, 0, 0, 6, (canvas, box) =>
    {
        var shape = Shapes.Svg("M42,3 L77,12 V42 Q76,68 42,82 Q8,68 7,42 V12 Z").Moved(box.Left, box.Top);
        canvas.Shadow(shape, 4);
        canvas.Solid(shape, rim, 1.2f, 3);
        // Smaller by 8 at the sides, which leaves the first shape showing as a rim.
        canvas.Solid(Shapes.Svg("M42,12 L69,19 V42 Q68,62 42,73 Q16,62 15,42 V19 Z").Moved(box.Left, box.Top), field, 1, 2);
        Icons.Draw(canvas, icon, box.MidX, box.MidY - 1, 42);
    });
}
