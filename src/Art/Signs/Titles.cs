/*
 * Paints lettered titles and two result ribbons. Of is the shared title maker, used here for the
 * Received words and by Pools for its offers; it fits the words to the width before casting them.
 * Result draws both ribbons, and calls Laurel and adds a jewel only for a win.
 */
using Marrowgate.Art.Letters;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>Painted titles, in the order of the game's language numbers, and the ribbons under victory and defeat.</summary>
public static class Titles
{
    static readonly string[] Received = ["获得物品", "獲得物品", "You received", "獲得アイテム", "획득 아이템"];

    public static IEnumerable<Sprite> All =>
    [
        .. Received.Select((words, i) => Of($"GetPropPanel/{i + 1}", words, i + 1, 260, 48, 34)),
        new("MailPanel/r_win", 360, 84, 0, 0, 8, (canvas, box) => Result(canvas, box, Vermilion, true)),
        new("MailPanel/r_failed", 360, 84, 0, 0, 8, (canvas, box) => Result(canvas, box, Indigo.Mix(LacquerLight, 0.45f), false)),
    ];

    public static Sprite Of(string name, string words, int language, float width, float height, float size) => new(name, width, height, 0, 0, 6, (canvas, box) =>
    {
        var face = Lettering.Serif(language);
        var natural = Lettering.Outline(words, face, size, 0, 0, 2).Bounds.Width;
        // Shrinks but never enlarges: at width 260 and size 34, words 300 wide get 34 * 252 / 300,
        // about 28.6.
        size = MathF.Min(size, size * (width - 8) / natural);
        Lettering.Cast(canvas, Lettering.Outline(words, face, size, box.MidX, box.MidY + size * 0.36f, 2), size);
    });

    /// <summary>Laurels grow out of a victor's ribbon; the other one hangs loose.</summary>
    static void Result(SKCanvas canvas, SKRect box, Material cloth, bool won)
    {
        // Laurels come before the ribbon so that it covers their lower ends.
        if (won)
            foreach (var side in new[] { 1, -1 })
                Laurel(canvas, box, side);
        canvas.Ribbon(SKRect.Create(box.Left + 36, box.Top + 18, box.Width - 72, 54), cloth);
        if (won)
            canvas.Solid(Glyph.Diamond.Moved(box.MidX - 12, box.Top + 5), Jade, 1, 1.5f);
    }

    /// <summary>A branch that rises behind the end of the ribbon.</summary>
    static void Laurel(SKCanvas canvas, SKRect box, int side)
    {
        for (var i = 0; i < 12; i++)
        {
            // Whole-number division gives two leaves the same t, so twelve leaves sit at six
            // places from t = 0 to 1.
            var t = i / 2 / 5f;
            var (x, y) = (box.MidX + 120 + 44 * MathF.Sin(t * 2.1f), box.Top + 77 - 60 * t);
            // Turned while its root is still at the origin, then moved; side -1 mirrors the
            // finished leaf across the middle.
            var leaf = Shapes.Svg("M0,0 Q7,-10 0,-25 Q-7,-10 0,0 Z").Turned(i % 2 == 0 ? 62 - 66 * t : -12 - 62 * t, 0, 0).Moved(x, y).Mirrored(side, 1, box.MidX, 0);
            canvas.Solid(leaf, Brass, 0.8f, 1.2f);
        }
    }
}
