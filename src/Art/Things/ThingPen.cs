/*
 * Turns path strings, discs and symbols into painted parts of one picture on a canvas. A shape
 * goes through Placed, which applies the current placement, and is then drawn with its bevel or
 * line width multiplied by the current scale. Within sets placement and scale for one paint action
 * and then puts the old ones back, so calls can be nested. Icon moves the canvas instead, and Halo
 * paints the whole square whatever the placement.
 */
using Marrowgate.Art.Interface;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Paints one thing on a 64-unit square. Parts are placed and turned before they are lit, so light stays at the upper left.</summary>
public sealed class ThingPen(SKCanvas canvas, float outline)
{
    SKMatrix _place = SKMatrix.Identity;
    /// <summary>
    /// The product of the scales of the open Within calls: 0.5 inside 0.5 gives 0.25. It is kept
    /// beside the matrix because that moves the points of a path, not the widths passed along with
    /// it.
    /// </summary>
    float _scale = 1;

    /// <summary>Paints a part smaller, elsewhere or turned: its middle (32, 32) comes to lie on x, y.</summary>
    public void Within(float x, float y, float scale, Action paint, float turn = 0)
    {
        var (place, before) = (_place, _scale);
        // The part's own steps come first and the outer placement last, so a nested part moves
        // with the one around it. With x 40, y 20, scale 0.5 and no turn, the corner (0, 0) goes
        // to (24, 4).
        _place = SKMatrix.CreateTranslation(-32, -32)
            .PostConcat(SKMatrix.CreateScale(scale, scale)).PostConcat(SKMatrix.CreateRotationDegrees(turn))
            .PostConcat(SKMatrix.CreateTranslation(x, y)).PostConcat(place);
        _scale = before * scale;
        paint();
        (_place, _scale) = (place, before);
    }

    public void Turned(float degrees, Action paint) => Within(32, 32, 1, paint, degrees);

    public void Solid(string shape, Material material, float bevel = 2) => Solid(Shapes.Svg(shape), material, bevel);

    /// <summary>
    /// The outline is passed on unscaled, so a small part gets as strong an edge as a large one.
    /// </summary>
    public void Solid(SKPath shape, Material material, float bevel = 2) => canvas.Solid(Placed(shape), material, outline, bevel * _scale);

    public void Bar(string line, float width, Material material, float bevel = 1.5f) => Solid(Shapes.Svg(line).Stroked(width), material, bevel);

    public void Disc(float x, float y, float radius, Material material, float bevel = 2) => Solid(Shapes.Disc(x, y, radius), material, bevel);

    public void Flat(string shape, SKColor color) => Flat(Shapes.Svg(shape), color);

    public void Flat(SKPath shape, SKColor color) => canvas.Fill(Placed(shape), color);

    public void Dot(float x, float y, float radius, SKColor color) => Flat(Shapes.Disc(x, y, radius), color);

    public void Line(string line, SKColor color, float width = 2) => Line(Shapes.Svg(line), color, width);

    public void Line(SKPath line, SKColor color, float width = 2) => canvas.Line(Placed(line), color, width * _scale);

    /// <summary>A cut stone with a bright upper facet.</summary>
    public void Gem(float x, float y, float radius, Material stone)
    {
        Solid(Diamond(x, y, radius, radius * 1.15f), stone, 0);
        Flat(FormattableString.Invariant($"M{x},{y - radius * 1.15f} L{x + radius},{y} H{x - radius} Z"), stone.Light.Mix(Snow, 0.35f));
    }

    /// <summary>Soft light behind the very best things.</summary>
    public void Halo(SKColor color, float strength = 0.8f)
    {
        using var paint = Surface.Paint(SKColors.White);
        paint.Shader = SKShader.CreateRadialGradient(new(32, 32), 35, [color.Fade(strength), color.Fade(strength * 0.6f), color.Fade(0)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(-6, -6, 76, 76, paint);
        for (var ray = 0; ray < 12; ray++)
            canvas.Fill(Shapes.Svg("M32,-4 L34.5,32 H29.5 Z").Turned(ray * 30 + 15, 32, 32), color.Fade(strength * 0.45f));
    }

    /// <summary>One of the kit's icons as a part of this thing.</summary>
    public void Icon(string name, float x, float y, float size)
    {
        canvas.Save();
        canvas.Concat(_place);
        canvas.Translate(x - size / 2, y - size / 2);
        canvas.Scale(size / 64);
        // The canvas now shrinks everything by size / 64 and by _scale, so the outline is enlarged
        // by as much: at size 32 and scale 0.5 it is passed on four times as wide.
        Icons.All[name](new IconPen(canvas, outline * 64 / size / _scale));
        canvas.Restore();
    }

    public void Symbol(string name, float x, float y, float size, Material material, float bevel = 2.5f) =>
        Within(x, y, size / 64, () => Solid(Symbols.All[name], material, bevel));

    public void Mark(string name, float x, float y, float size, SKColor color) =>
        Within(x, y, size / 64, () => Flat(Symbols.All[name], color));

    public static SKPath Diamond(float x, float y, float width, float height) =>
        Shapes.Svg(FormattableString.Invariant($"M{x},{y - height} L{x + width},{y} L{x},{y + height} L{x - width},{y} Z"));

    SKPath Placed(SKPath shape)
    {
        // Here the caller's own path is handed on. Otherwise a copy is moved, since Transform
        // works in place and the paths in Symbols.All are shared.
        if (_place.IsIdentity)
            return shape;
        var copy = new SKPath(shape);
        copy.Transform(_place);
        return copy;
    }
}
