namespace Marrowgate.Desktop;

/// <summary>Where the program finds what came with it, and where it keeps what is the player's.</summary>
static class Folders
{
    static readonly string Beside = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Beside the program; in a checkout, where the build puts it.</summary>
    public static readonly string Program = Directory.Exists(Beside) ? Beside : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../assets"));

    public static readonly string Data = Environment.GetEnvironmentVariable("MARROWGATE_DATA") is { Length: > 0 } chosen ? Path.GetFullPath(chosen)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "marrowgate");
}
