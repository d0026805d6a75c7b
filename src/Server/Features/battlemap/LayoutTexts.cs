namespace Marrowgate.Server;

/// <summary>The layouts of field and battle maps, which are built into the server.</summary>
static class LayoutTexts
{
    public static string Of(string asset)
    {
        using var text = new StreamReader(typeof(LayoutTexts).Assembly.GetManifestResourceStream(asset)!);
        return text.ReadToEnd();
    }
}
