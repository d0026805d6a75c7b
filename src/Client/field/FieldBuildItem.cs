namespace Marrowgate.Client;

/// <summary>Something that stands on the field.</summary>
public class FieldBuildItem
{
    public Vector2Int AbsPos { get; init; }
    /// <summary>1 to 4 are the resource points.</summary>
    public int FBType;
}
