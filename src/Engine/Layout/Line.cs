/*
 * Centres a text and the active rows after it as one strip: a first pass adds up the rows' widths,
 * the text gets what it needs of the remainder, and a second pass places the rows from left to
 * right.
 */
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The words of a button and what stands after them, such as a price, centred together.</summary>
public sealed class Line : Arrangement
{
    const float Between = 8, Edge = 12;

    public Text? Words { get; set; }

    private protected override void Arrange(Node list, NodeList rows)
    {
        float rest = 0;
        foreach (var row in rows)
            if (row.Active)
                rest += Between + row.Fit().X;
        var size = list.Raw;
        // Rows keep their full width and the words give way: in a width of 200 with a rest of 58,
        // they get at most 200 - 24 - 58 = 118.
        float words = Words == null ? 0 : MathF.Min(Words!.Measure(new(float.PositiveInfinity)).X + 1, size.X - 2 * Edge - rest);
        float x = (size.X - words - rest) / 2;
        if (Words != null)
            Words!.Area = new(Vector2.Zero, new(0, 1), new(x, 0), new(x + words, 0));
        x += words;
        foreach (var row in rows)
        {
            if (!row.Active)
                continue;
            var own = row.Fit();
            row.Put(new(x + Between, (size.Y - own.Y) / 2), own);
            x += Between + own.X;
        }
    }
}
