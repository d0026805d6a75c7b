using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A straight piece of a way: a band along which a picture repeats.</summary>
public sealed class DrawLineByImg : Mesh
{
    const float SamePoint = 0.00001f;

    /// <summary>The length of one picture, and half the thickness of the band.</summary>
    public Vector2 size = new(20, 5);
    Vector2 _startPos, _EndPos = new(80, 0);

    public Vector2 startPos { get => _startPos; set => Move(ref _startPos, value); }
    public Vector2 endPos { get => _EndPos; set => Move(ref _EndPos, value); }
    public float lineLen => Vector2.Distance(_startPos, _EndPos);

    /// <summary>A line on an object of its own. Its ends count from the origin of the parent.</summary>
    public static DrawLineByImg Create(string name, Node parent, Vector2 start, Vector2 end, Vector2 size, string picture)
    {
        var line = new Node(name, parent) { Position = Vector2.Zero }.Add<DrawLineByImg>();
        line.size = size;
        line.Init(start, end);
        line.SetMainTexture(picture);
        return line;
    }

    protected override void Created() => TakesPointer = false;

    public void Init(Vector2 start, Vector2 end)
    {
        (_startPos, _EndPos) = (start, end);
        UpdateDraw();
        Node.Active = true;
    }

    public void SetMainTexture(string t2d) => Sprite = t2d;
    public void UpdateDraw() => Changed();

    void Move(ref Vector2 point, Vector2 to)
    {
        if (Vector2.Distance(point, to) < SamePoint)
            return;
        point = to;
        UpdateDraw();
    }

    protected override void Build(List<Vertex> vertices, List<int> triangles)
    {
        if (lineLen < SamePoint)
            return;
        var way = (_EndPos - _startPos) / lineLen;
        var side = new Vector2(way.Y, -way.X) * size.Y;
        // Counted from the end, so that the pattern lies still on the ground while an army walks over it.
        float first = 1 - lineLen / (size.X == 0 ? 1 : size.X);
        AddQuad(vertices, triangles,
            new(_startPos - side, Colour.White, new(first, 1)), new(_EndPos - side, Colour.White, new(1, 1)),
            new(_EndPos + side, Colour.White, new(1, 0)), new(_startPos + side, Colour.White, new(first, 0)));
    }
}
