namespace Marrowgate.Engine;

/// <summary>The one list of colours and kinds of text, read from content/skins/fragments/styles.xml.</summary>
sealed class Styles
{
    const string Path = "fragments/styles";

    sealed record Style(float? Size, bool? Bold, Colour? Dark, Colour? Light, bool? Shadow, string? Icon);

    static Styles? current;
    readonly Dictionary<string, Colour> colours = [];
    readonly Dictionary<string, Style> styles = [];

    public static Styles Current => current ??= new();
    public static void Forget() => current = null;

    Styles()
    {
        if (Skins.Source(Path) is not { } text) return;
        try
        {
            foreach (var tag in Tag.Read(Path + ".xml", text).Children) Add(tag);
        }
        catch (System.Xml.XmlException error) { Log.Error($"content/skins/{Path}.xml: {error.Message}"); }
    }

    void Add(Tag tag)
    {
        string name = tag.Word("name") ?? "";
        if (tag.Name == "Colour")
        {
            if (Colour.Parse(tag.Word("value")) is { } colour) colours[name] = colour;
            else tag.Wrong("value", "#RRGGBB or #RRGGBBAA");
        }
        else if (tag.Name == "Style")
            styles[name] = new(tag.Number("size"), tag.Flag("bold"), ColourOf(tag, "dark"), ColourOf(tag, "light"), tag.Flag("shadow"), tag.Word("icon"));
        else Tag.Report(tag.Place, $"<{tag.Name}> should be <Colour> or <Style>");
        tag.ReportUnasked();
    }

    public Colour? ColourOf(Tag tag, string attribute)
    {
        if (tag.Word(attribute) is not { Length: > 0 } name) return null;
        if (colours.TryGetValue(name, out var colour)) return colour;
        tag.Wrong(attribute, "one of " + string.Join(", ", colours.Keys));
        return null;
    }

    /// <summary>Words of style="..", each a kind of text, a colour or an icon; the later one wins. Returns the icon.</summary>
    public string? Apply(Tag tag, Text text, bool light, string otherwise = "body")
    {
        string? icon = null;
        Apply(styles.GetValueOrDefault(otherwise), text, light);
        foreach (string word in (tag.Word("style") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (styles.TryGetValue(word, out var style))
            {
                Apply(style, text, light);
                icon = style.Icon ?? icon;
            }
            else if (colours.TryGetValue(word, out var colour)) text.Colour = colour;
            else tag.Wrong("style", "made of " + string.Join(", ", styles.Keys.Concat(colours.Keys)));
        }
        return icon;
    }

    void Apply(Style? style, Text text, bool light)
    {
        if (style is null) return;
        text.FontSize = style.Size ?? text.FontSize;
        text.Bold = style.Bold ?? text.Bold;
        text.Colour = (light ? style.Light : style.Dark) ?? text.Colour;
        if (style.Shadow is { } shadow) text.Shadow = shadow ? colours.GetValueOrDefault("ink", Colour.Black).WithAlpha(0.65f) : null;
    }
}
