using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The plot of one object in the city. The object and the ground's list hold the same record, so both move.</summary>
public sealed class MapBulid : BuildInfo
{
    /// <summary>Its grid point; whole numbers once it has been snapped.</summary>
    public Vector2 AbstractPost;
    /// <summary>Where the server says that it stands; none while it is being placed.</summary>
    public Vector2Int? Home;
    /// <summary>None for a decoration.</summary>
    public Build? Build;

    public MapBulid(BuildInfo info) => (BT, name, type, x, y, Des) = (info.BT, info.name, info.type, info.x, info.y, info.Des);

    public MapBulid(BuildInfo info, Vector2Int cell) : this(info)
    {
        Home = cell;
        GoHome();
    }

    public MapBulid(BuildInfo info, Build build) : this(info, build.Post) => Build = build;

    public bool IsDecoration => BT > GameMgr.MaxFunBuildBT;
    /// <summary>Paths and lawn lie on the ground.</summary>
    public bool IsFlat => BT is >= 401 and <= 405;
    public Vector2Int Cell => new((int)AbstractPost.X, (int)AbstractPost.Y);
    public Plot Plot => Plot.At(Cell, x, y);

    /// <summary>From the lower corner of the plot to its middle, in cells.</summary>
    public Vector2 ToMiddle => new(-x / 2f, y / 2f);

    public void GoHome()
    {
        if (Home is { } home)
            AbstractPost = new(home.X, home.Y);
    }
}
