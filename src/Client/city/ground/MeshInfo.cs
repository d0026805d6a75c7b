using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// The ground of a city: a square of diamond cells, and what stands on it. Seen on the screen, x goes to the lower right
/// and y to the upper right.
/// </summary>
public sealed class MeshInfo : SingleFile<MeshInfo>
{
    /// <summary>Half the width and half the height of a cell.</summary>
    public float OriginWidth, OriginHight;
    public int MeshWidth, MeshHeight;
    /// <summary>Where grid point (0, 0) lies: the left corner.</summary>
    public Vector2 OriginPost;
    /// <summary>Everything that takes room, also what is being moved or placed.</summary>
    public readonly List<MapBulid> MapBulidList = [];

    public void Init(int meshWidth, int meshHeight, Vector2 originSize, Vector2 originPost)
    {
        (MeshWidth, MeshHeight, OriginPost) = (meshWidth, meshHeight, originPost);
        (OriginWidth, OriginHight) = (originSize.X / 2, originSize.Y / 2);
    }

    // ---- grid points and places on the map ----

    public Vector2 RetPost(Vector2 AbstractPost) => OriginPost + Way(AbstractPost);
    public Vector2 RetPost(Vector2Int cell) => RetPost(new Vector2(cell.X, cell.Y));

    /// <summary>So many cells along the two sides, in units of the map.</summary>
    public Vector2 Way(Vector2 cells) => new(OriginWidth * (cells.X + cells.Y), OriginHight * (cells.Y - cells.X));

    public Vector2 RetCoord(Vector2 Post)
    {
        var (across, up) = ((Post.X - OriginPost.X) / OriginWidth, (Post.Y - OriginPost.Y) / OriginHight);
        return new((across - up) / 2, (across + up) / 2);
    }

    /// <summary>The nearest grid point; halves go away from zero.</summary>
    public Vector2 Snap(Vector2 Post)
    {
        var point = RetCoord(Post);
        return new(MathF.Round(point.X, MidpointRounding.AwayFromZero), MathF.Round(point.Y, MidpointRounding.AwayFromZero));
    }

    public List<LineImage_.Line> DrawMesh()
    {
        var lines = new List<LineImage_.Line>();
        for (int i = 0; i <= MeshWidth; i++)
            lines.Add(new(RetPost(new Vector2(i, 0)), RetPost(new Vector2(i, MeshHeight))));
        for (int j = 0; j <= MeshHeight; j++)
            lines.Add(new(RetPost(new Vector2(0, j)), RetPost(new Vector2(MeshWidth, j))));
        return lines;
    }

    // ---- what may stand where ----

    public bool BulidIsCanDown(MapBulid mapBulid) =>
        mapBulid.Plot.OnGround && !MapBulidList.Exists(other => !ReferenceEquals(other, mapBulid) && IsIncludeBuild(mapBulid, other));

    /// <summary>Whether two of them share a cell.</summary>
    public bool IsIncludeBuild(MapBulid mapBulid1, MapBulid mapBulid2) => mapBulid1.Plot.Meets(mapBulid2.Plot);
}
