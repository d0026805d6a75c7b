using System.Text.Json;
using System.Text.Json.Serialization;

namespace Marrowgate.Engine;

/// <summary>
/// The table of contents of a bundle. A bundle is one zip file (entries stored, not compressed) whose entry
/// "index.json" is this record; pages, sounds and texts are further entries.
/// </summary>
public sealed record BundleIndex
{
    public const string EntryName = "index.json";

    /// <summary>PNG entries. They hold premultiplied colours: load the bytes as they are.</summary>
    public List<string> Pages { get; init; } = [];
    /// <summary>By the path under which the game asks for it; several paths may share one place on a page.</summary>
    public Dictionary<string, PictureEntry> Pictures { get; init; } = [];
    public Dictionary<string, FigureEntry> Figures { get; init; } = [];
    public Dictionary<string, SoundEntry> Sounds { get; init; } = [];
    /// <summary>Skins, templates, layouts and other texts: path to entry name.</summary>
    public Dictionary<string, string> Texts { get; init; } = [];

    public static BundleIndex Read(Stream json) =>
        JsonSerializer.Deserialize(json, AssetJson.Default.BundleIndex) ?? throw new InvalidDataException("an empty index");
    public void Write(Stream json) => JsonSerializer.Serialize(json, this, AssetJson.Default.BundleIndex);
}

/// <summary>
/// A picture on a page. X, Y, W, H are pixels and include the bleed; the rest is in units of the canvas.
/// The middle piece of a nine-slice starts at Bleed + SliceX and Bleed + SliceY; 0 and 0 mean a fixed size.
/// </summary>
public sealed record PictureEntry(
    int Page, int X, int Y, int W, int H, float Width, float Height, float Bleed = 0, float SliceX = 0, float SliceY = 0)
{
    /// <summary>A picture with more pixels has a page of its own, so that showing it doesn't load its neighbours.</summary>
    public const int Large = 400_000;

    [JsonIgnore] public bool LiesAlone => W * H > Large;
}

/// <summary>A flipbook: one page and its clips. Coordinates are pixels, the anchor is (0, 0).</summary>
public sealed record FigureEntry(int Page, float Scale, Dictionary<string, ClipEntry> Clips);

/// <summary>
/// Order names painted frames, so that a hold costs nothing. A frame is x, y, w, h, fromX, fromY: from leads from the
/// anchor to the frame's upper left corner. Cloth, when there is one, is drawn over it in the army's colour.
/// </summary>
public sealed record ClipEntry(float Rate, bool Loop, int[] Order, int[][] Frames, int[][]? Cloth = null)
{
    [JsonIgnore] public float Length => Order.Length / Rate;
}

/// <summary>An Opus file of one or two channels at 48000 samples a second.</summary>
public sealed record SoundEntry(string File, float Seconds, int Channels);

/// <summary>The bundle "Assetbundle": which bundles there are, what each needs, and which path lies in which.</summary>
public sealed record AssetManifest
{
    public const string BundleName = "Assetbundle";
    public const string EntryName = "manifest.json";

    public Dictionary<string, string[]> Dependencies { get; init; } = [];
    /// <summary>Asset path, lower case, to bundle name.</summary>
    public Dictionary<string, string> Places { get; init; } = [];

    public static AssetManifest Read(Stream json) =>
        JsonSerializer.Deserialize(json, AssetJson.Default.AssetManifest) ?? throw new InvalidDataException("an empty manifest");
    public void Write(Stream json) => JsonSerializer.Serialize(json, this, AssetJson.Default.AssetManifest);
}

[JsonSourceGenerationOptions(DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
[JsonSerializable(typeof(BundleIndex))]
[JsonSerializable(typeof(AssetManifest))]
internal sealed partial class AssetJson : JsonSerializerContext;
