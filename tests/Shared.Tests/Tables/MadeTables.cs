namespace Marrowgate.Shared.Tests;

/// <summary>The tables as the build has made them.</summary>
public static class MadeTables
{
    public static readonly string Folder = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../assets/Xml"));

    public static readonly Tables All = Tables.ReadFolder(Folder);
}
