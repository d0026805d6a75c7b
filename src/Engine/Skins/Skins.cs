namespace Marrowgate.Engine;

/// <summary>Builds objects from the skins and templates under content/skins.</summary>
public static class Skins
{
    /// <summary>Whether there is one at this path; asking leaves no line in the log.</summary>
    public static bool Has(string path) => false;

    /// <summary>A copy of the skin at a path ("Panel/MainPanel", "CityPanel/Build"), last below the parent; none when it is missing.</summary>
    public static Node? Create(string path, Node parent) => null;
}
