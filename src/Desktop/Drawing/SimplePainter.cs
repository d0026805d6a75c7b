/*
 * Paints a stage straight to the back buffer by walking its nodes from the root, parents before
 * children, so that children lie on top. Draw(Stage) sets the scale and height that the other
 * methods read, then opens the sprite batch that they all share. Masks close and reopen that batch
 * with a smaller clip. Pages and written texts become textures at first use and are kept for later
 * frames.
 */
using System.Numerics;
using Marrowgate.Engine;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;
using XVector = Microsoft.Xna.Framework.Vector2;
using Xna = Microsoft.Xna.Framework;

namespace Marrowgate.Desktop.Drawing;

/// <summary>Draws images and texts one by one. It stands in until the draw list is there.</summary>
sealed class SimplePainter(GraphicsDevice device)
{
    static readonly RasterizerState Clip = new() { ScissorTestEnable = true, CullMode = CullMode.None };
    readonly SpriteBatch batch = new(device);
    readonly Dictionary<(Bundle, int), Texture2D> pages = [];
    /// <summary>
    /// By content, size in pixels and weight. Colour is not in the key, since it is applied when
    /// drawing.
    /// </summary>
    readonly Dictionary<(string, int, bool), Texture2D> texts = [];
    float scale;
    int height;

    public void Draw(Stage stage)
    {
        device.Clear(Xna.Color.Black);
        scale = stage.PixelsPerUnit;
        height = device.PresentationParameters.BackBufferHeight;
        var all = new Rectangle(0, 0, device.PresentationParameters.BackBufferWidth, height);
        Begin(all);
        Draw(stage.Root, all);
        batch.End();
    }

    /// <summary>
    /// The batch sends its sprites at End, under the scissor rectangle of that moment. To change
    /// the clip, end the batch first, or sprites already queued would be cut by the new one.
    /// </summary>
    void Begin(Rectangle clip)
    {
        device.ScissorRectangle = clip;
        batch.Begin(rasterizerState: Clip);
    }

    /// <summary>
    /// A node that is off, flat or fully transparent hides its whole branch. A mask cuts the
    /// children but not the node's own image and text, which are drawn under the clip handed down.
    /// </summary>
    void Draw(Node node, Rectangle clip)
    {
        if (!node.Active || node.Scale.X == 0 || node.Scale.Y == 0 || node.Shade.Alpha <= 0) return;
        var box = Place(node);
        bool masked = node.Get<Mask>() is { Enabled: true };
        var inner = masked ? Rectangle.Intersect(clip, box) : clip;
        foreach (var component in node.Components)
        {
            if (component is Image { Enabled: true, Drawn: true, Picture: { } picture } image) Draw(image, picture, box);
            if (component is Text { Enabled: true, Drawn: true, Content.Length: > 0 } text) Draw(text, box);
        }
        if (masked) { batch.End(); Begin(inner); }
        foreach (var child in node.Children) Draw(child, inner);
        // Back to the clip from before, or the siblings that follow would be cut by this mask too.
        if (masked) { batch.End(); Begin(clip); }
    }

    /// <summary>
    /// The stage counts y upwards and the sprite batch downwards: with a height of 720, a top edge
    /// at 700 lands at 20. The corners are sorted because a negative scale swaps them, and a width
    /// or height below zero would spoil the clip.
    /// </summary>
    Rectangle Place(Node node)
    {
        var (min, max) = node.Box;
        var a = node.ToScreen(min);
        var b = node.ToScreen(max);
        var (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
        return new((int)MathF.Round(low.X), (int)MathF.Round(height - high.Y), (int)MathF.Round(high.X - low.X), (int)MathF.Round(high.Y - low.Y));
    }

    /// <summary>
    /// The batch blends premultiplied colours, so opacity scales all four channels: half opaque at
    /// a node alpha of 0.5 leaves about a quarter of each.
    /// </summary>
    static Xna.Color Shade(Graphic graphic)
    {
        var (alpha, tint) = graphic.Node.Shade;
        var c = graphic.Colour * tint;
        return new Xna.Color(c.R, c.G, c.B) * (c.A / 255f * alpha);
    }

    void Draw(Image image, Picture picture, Rectangle box)
    {
        var e = picture.Entry;
        var page = Page(picture.Bundle, e.Page);
        // Page pixels for each unit of the picture, margins included: 52 pixels for a width of 100
        // with a bleed of 2 make 0.5. A slice of 20 then ends (2 + 20) * 0.5 = 11 pixels into the
        // page.
        float baked = (e.W - 0f) / (e.Width + 2 * e.Bleed);
        int bleed = (int)(e.Bleed * scale);
        // The bleed goes outside the node's box, so that the picture proper still fills it
        // exactly.
        box.Inflate(bleed, bleed);
        int[] fromX = Cuts(e.X, e.W, (e.Bleed + e.SliceX) * baked, e.SliceX), fromY = Cuts(e.Y, e.H, (e.Bleed + e.SliceY) * baked, e.SliceY);
        int[] toX = Cuts(box.X, box.Width, (e.Bleed + e.SliceX) * scale, e.SliceX), toY = Cuts(box.Y, box.Height, (e.Bleed + e.SliceY) * scale, e.SliceY);
        // Source and target are cut by the same slice values, so their pieces match one to one:
        // one or three columns by one or three rows. Corners keep their size and the middle
        // stretches.
        for (int y = 0; y + 1 < toY.Length; y++)
            for (int x = 0; x + 1 < toX.Length; x++)
                batch.Draw(page, new Rectangle(toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]),
                    new Rectangle(fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]), Shade(image));
    }

    /// <summary>
    /// Borders of the pieces along one axis. Start 10, length 60 and edge 11.5 give 10, 21, 59, 70;
    /// without a slice just 10 and 70.
    /// </summary>
    static int[] Cuts(int start, int length, float edge, float slice) =>
        slice == 0 ? [start, start + length] : [start, start + (int)edge, start + length - (int)edge, start + length];

    Texture2D Page(Bundle bundle, int number)
    {
        if (pages.TryGetValue((bundle, number), out var known)) return known;
        using var file = bundle.Open(bundle.Index.Pages[number])!;
        return pages[(bundle, number)] = Texture2D.FromStream(device, file);
    }

    /// <summary>
    /// The text stays on one line at its own size; the box serves to align it and does not wrap or
    /// shrink it.
    /// </summary>
    void Draw(Text text, Rectangle box)
    {
        int size = Math.Max(4, (int)MathF.Round(text.FontSize * scale));
        var picture = Written(text.Content, size, text.Bold);
        int x = text.Align switch { Align.Left => box.Left, Align.Centre => box.Center.X - picture.Width / 2, _ => box.Right - picture.Width };
        int y = text.VerticalAlign switch { VerticalAlign.Top => box.Top, VerticalAlign.Middle => box.Center.Y - picture.Height / 2, _ => box.Bottom - picture.Height };
        batch.Draw(picture, new XVector(x, y), Shade(text));
    }

    Texture2D Written(string text, int size, bool bold)
    {
        if (texts.TryGetValue((text, size, bold), out var known)) return known;
        using var face = SKTypeface.FromFamilyName("Noto Sans CJK SC", bold ? SKFontStyle.Bold : SKFontStyle.Normal);
        using var font = new SKFont(face, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.Slight };
        // One spare pixel on either side, hence the start at x = 1. Size 20 makes a bitmap 28 high
        // with its baseline at 21, which leaves room below for descenders.
        using var bitmap = new SKBitmap(new SKImageInfo((int)font.MeasureText(text) + 2, (int)(size * 1.4f), SKColorType.Rgba8888, SKAlphaType.Premul));
        // White, so that the shade given at drawing time becomes the colour of the letters.
        using (var canvas = new SKCanvas(bitmap))
        using (var paint = new SKPaint { Color = SKColors.White, IsAntialias = true })
            canvas.DrawText(text, 1, MathF.Round(size * 1.07f), SKTextAlign.Left, font, paint);
        var picture = new Texture2D(device, bitmap.Width, bitmap.Height);
        picture.SetData(bitmap.GetPixelSpan().ToArray());
        return texts[(text, size, bold)] = picture;
    }
}
