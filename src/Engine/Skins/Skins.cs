namespace Marrowgate.Engine;

/// <summary>Builds objects from the skins and templates under content/skins.</summary>
public static class Skins
{
    /// <summary>A copy of the skin at a path ("Panel/MainPanel", "CityPanel/Build"), last below the parent; none when it is missing.</summary>
    public static Node? Create(string path, Node parent) => null;
}
