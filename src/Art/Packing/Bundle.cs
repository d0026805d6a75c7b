namespace Marrowgate.Art.Packing;

/// <summary>
/// What one bundle holds. Folder is the folder of its painters, in which it is also declared: when a file there, or in
/// a folder that it uses, changes, the bundle is made anew. The rest is asked for only then.
/// </summary>
public sealed record Bundle(string Name, string Folder)
{
    /// <summary>Part of the program: opened before anything is downloaded.</summary>
    public bool BuiltIn { get; init; }
    public Func<IEnumerable<Sprite>> Pictures { get; init; } = () => [];
    /// <summary>Further paths that show one of the pictures: path to the name of the picture.</summary>
    public Func<IEnumerable<(string Path, string Name)>> Aliases { get; init; } = () => [];
    public Func<IEnumerable<Figure>> Figures { get; init; } = () => [];
    public Func<IEnumerable<SoundFile>> Sounds { get; init; } = () => [];
}
