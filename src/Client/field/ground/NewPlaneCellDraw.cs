using System.Numerics;
using static Marrowgate.Client.FieldBuildMapMgr;

namespace Marrowgate.Client;

/// <summary>The lines of a map's grid. It stands at the map's origin.</summary>
public sealed class NewPlaneCellDraw : Mesh
{
    Colour _showColor = Colour.Black;
    Vector2Int _centerAbsPos, _size = new(100, 100);
    float _lineWidth = 1;

    public Colour ShowColor { get => _showColor; set => Set(ref _showColor, value); }
    public Vector2Int CenterAbsPos { get => _centerAbsPos; set => Set(ref _centerAbsPos, value); }
    /// <summary>Half the thickness.</summary>
    public float LineWidth { get => _lineWidth; set => Set(ref _lineWidth, value); }
    /// <summary>In cells.</summary>
    public Vector2Int Size { get => _size; set => Set(ref _size, value); }

    public IEnumerable<(Vector2 Start, Vector2 End)> Lines()
    {
        var (x, y) = (_size.X, _size.Y);
        var origin = GetRealPos(_centerAbsPos) + CellLeftVector * (x / 2 + x % 2) - CellRightVector * (y / 2);
        for (int i = 0; i <= x; i++)
            yield return (origin - CellLeftVector * i, origin - CellLeftVector * i + CellRightVector * y);
        for (int j = 0; j <= y; j++)
            yield return (origin + CellRightVector * j, origin + CellRightVector * j - CellLeftVector * x);
    }

    protected override void Build(List<Vertex> vertices, List<int> triangles)
    {
        foreach (var (start, end) in Lines())
            AddLine(vertices, triangles, start, end, _lineWidth, _showColor);
    }

    /// <summary>The pixel of a picture of the whole map on which a position lies.</summary>
    public Vector2Int TransToImgPos(Vector2 pos, Vector2Int ImgeSize) => new((int)(pos.X + ImgeSize.X * 0.5f), (int)(ImgeSize.Y * 0.5f - pos.Y));

    /// <summary>The grid as the pixels of a picture, by column and row; clear between the lines.</summary>
    public Colour[,] ToTexture2D(Vector2Int ImageSize)
    {
        var pixels = new Colour[ImageSize.X, ImageSize.Y];
        foreach (var (start, end) in Lines())
            for (int step = 1; step <= Vector2.Distance(start, end) - 2; step++)
                Dab(TransToImgPos(start + Vector2.Normalize(end - start) * step, ImageSize));
        return pixels;

        void Dab(Vector2Int at)
        {
            for (int x = Math.Max(0, at.X - 1); x <= Math.Min(ImageSize.X - 1, at.X + 1); x++)
                for (int y = Math.Max(0, at.Y - 1); y <= Math.Min(ImageSize.Y - 1, at.Y + 1); y++)
                    pixels[x, y] = _showColor;
        }
    }
}
