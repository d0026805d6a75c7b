namespace Marrowgate.Client;

/// <summary>Pictures by folder and name. One that is missing is looked for once.</summary>
public sealed class ImageLoader : Component
{
    public static ImageLoader? Instance;

    readonly Dictionary<string, Dictionary<string, Picture?>> data = [];

    protected override void Created() => Instance = this;

    public Picture? GetImage(string path, string name)
    {
        if (!data.TryGetValue(path, out var folder))
            data[path] = folder = [];
        if (!folder.TryGetValue(name, out var picture))
            folder[name] = picture = LoadRes.Load<Picture>($"{path}/{name}");
        return picture;
    }
}
