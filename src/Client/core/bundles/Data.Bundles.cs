namespace Marrowgate.Client;

public sealed partial class Data
{
    /// <summary>Bundle name to the names of all bundles that it needs.</summary>
    public Dictionary<string, List<string>> ABDependencies = [];

    /// <summary>As the server has told them to <see cref="assetbudle"/>.</summary>
    public string AssetBundleVersion = "", DataFileVersion = "";
}
