namespace Marrowgate.Art.Interface;

/// <summary>Paints parts of one icon on a 64-unit square. Parts are turned before they are lit, so light stays at the upper left.</summary>
public sealed class IconPen(SKCanvas canvas, float outline)
{
    public float Turn { get; set; }

    public void Solid(string shape, Material material, float bevel = 2) => Solid(Shapes.Svg(shape), material, bevel);

    public void Solid(SKPath shape, Material material, float bevel = 2) => canvas.Solid(Placed(shape), material, outline, bevel);

    public void Bar(string line, float width, Material material, float bevel = 1.5f) =>
        Solid(Shapes.Svg(line).Stroked(width), material, bevel);

    public void Disc(float x, float y, float radius, Material material, float bevel = 2) => Solid(Shapes.Disc(x, y, radius), material, bevel);

    public void Flat(string shape, SKColor color) => canvas.Fill(Placed(Shapes.Svg(shape)), color);

    public void Dot(float x, float y, float radius, SKColor color) => canvas.Fill(Placed(Shapes.Disc(x, y, radius)), color);

    public void Line(string line, SKColor color, float width = 2) => canvas.Line(Placed(Shapes.Svg(line)), color, width);

    SKPath Placed(SKPath shape) => Turn == 0 ? shape : shape.Turned(Turn, 32, 32);
}
