using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Marrowgate.Gallery;

/// <summary>Finds words that hardly differ from what is painted behind them: the picture is taken with and without the letters.</summary>
static class Legibility
{
    /// <summary>The light of letters and ground as a ratio: 21 for black on white, little more than 1 for cream on parchment.</summary>
    const float LeastContrast = 2;
    /// <summary>The edges of letters are blends. So large a share of the pixels that a text changes, the clearest ones, speaks for it.</summary>
    const float Clearest = 0.1f;

    static readonly float[] Light = [.. Enumerable.Range(0, 256).Select(step => step <= 10 ? step / 3294f : MathF.Pow((step / 255f + 0.055f) / 1.055f, 2.4f))];

    /// <summary>Their letters are gone from the scene afterwards.</summary>
    public static IEnumerable<(Text Text, float Contrast)> FaintTexts(Offscreen screen)
    {
        var seen = screen.Stage.Root.GetAll<Graphic>().Where(graphic => graphic is { Node.Visible: true, Drawn: true, Colour.A: > 0 }).ToList();
        var written = PixelsOf(screen);
        foreach (var text in seen.OfType<Text>())
            text.Drawn = false;
        screen.Renderer.DrawWhole(screen.Stage);
        var bare = PixelsOf(screen);
        for (int i = 0; i < seen.Count; i++)
            if (seen[i] is Text { Content: not "" } text && ContrastOf(text, screen, written, bare) is { } contrast && contrast < LeastContrast
                && IsWhole(text, screen, seen.Skip(i + 1)))
                yield return (text, contrast);
    }

    /// <summary>What is cut off, dimmed by another screen or covered by a notice needn't be read, nor what stands on a map, where things hide one another.</summary>
    static bool IsWhole(Text text, Offscreen screen, IEnumerable<Graphic> later)
    {
        var (min, max) = text.Painted;
        var points = new[] { min, (min + max) / 2, max }.Select(text.Node.ToScreen).ToList();
        return points.TrueForAll(point => Vector2.Clamp(point, Vector2.Zero, screen.ScreenSize) == point && !IsHidden(text.Node, point))
            && !later.Any(graphic => graphic is not Text && points.Exists(graphic.Covers));
    }

    static bool IsHidden(Node node, Vector2 point) => node.Parent is { } parent
        && (parent.Get<MapZoom>() is not null || parent.Get<Mask>() is not null && !parent.Contains(point) || IsHidden(parent, point));

    static uint[] PixelsOf(Offscreen screen)
    {
        var picture = screen.Renderer.Picture!;
        var pixels = new uint[picture.Width * picture.Height];
        picture.GetData(pixels);
        return pixels;
    }

    /// <summary>Null when nothing of it is seen.</summary>
    static float? ContrastOf(Text text, Offscreen screen, uint[] written, uint[] bare)
    {
        var (min, max) = text.Painted;
        var (a, b) = (text.Node.ToScreen(min), text.Node.ToScreen(max));
        int width = (int)screen.ScreenSize.X, height = (int)screen.ScreenSize.Y;
        int left = Math.Max(0, (int)MathF.Min(a.X, b.X)), right = Math.Min(width, (int)MathF.Max(a.X, b.X) + 1);
        int top = Math.Max(0, height - (int)MathF.Max(a.Y, b.Y) - 1), bottom = Math.Min(height, height - (int)MathF.Min(a.Y, b.Y));
        var contrasts = new List<float>();
        for (int y = top; y < bottom; y++)
            for (int at = y * width + left; at < y * width + right; at++)
                if (written[at] != bare[at])
                    contrasts.Add(Contrast(LightOf(written[at]), LightOf(bare[at])));
        if (contrasts.Count == 0)
            return null;
        contrasts.Sort();
        return contrasts[^Math.Max(1, (int)(contrasts.Count * Clearest))];
    }

    static float LightOf(uint pixel) => 0.2126f * Light[pixel & 255] + 0.7152f * Light[pixel >> 8 & 255] + 0.0722f * Light[pixel >> 16 & 255];

    static float Contrast(float a, float b) => (Math.Max(a, b) + 0.05f) / (Math.Min(a, b) + 0.05f);
}
