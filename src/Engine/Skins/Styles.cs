/*
 * Holds the named colours, kinds of text, looks and solid pictures that skins refer to. The first
 * use of Current reads them all from one file, and they stay until Forget, after which the next
 * use reads the file again. Colours must stand in the file before the styles and looks that name
 * them, because each entry looks its colours up while it is read. Builders then ask by tag, and a
 * name that isn't in the list is reported there and gives null.
 */
namespace Marrowgate.Engine;

/// <summary>How a control looks: its pictures without their states, and its words.</summary>
sealed record Look(string Name, string Sprites, string Style, Colour? On, Colour Off, bool? Light, System.Numerics.Vector2? Face, float Wider, float Shine);

/// <summary>The one list of colours, kinds of text and looks of controls, read from content/skins/fragments/styles.xml.</summary>
sealed class Styles
{
    /// <summary>
    /// Null means that the style says nothing about it, so that several can be laid over each
    /// other.
    /// </summary>
    sealed record Style(float? Size, bool? Bold, Colour? Dark, Colour? Light, bool? Shadow, Colour? Outline, string? Icon);

    static Styles? current;
    readonly Dictionary<string, Colour> colours = [];
    readonly Dictionary<string, Style> styles = [];
    readonly Dictionary<string, Look> looks = [];
    readonly HashSet<string> solid = [];

    public static Styles Current => current ??= new();
    public static void Forget() => current = null;

    Styles()
    {
        // Without a readable file the lists stay empty, and every name asked for by tag is then
        // reported as unknown.
        foreach (var tag in Skins.Read("fragments/styles")?.Children ?? [])
            Add(tag);
    }

    void Add(Tag tag)
    {
        string name = tag.Word("name") ?? "";
        switch (tag.Name)
        {
            // Must stand before the plain case, which is left with the colours that can't be read.
            // A name that is written twice keeps its later entry.
            case "Colour" when Colour.Parse(tag.Word("value")) is { } colour:
                colours[name] = colour;
                break;
            case "Colour":
                tag.Wrong("value", "#RRGGBB or #RRGGBBAA");
                break;
            case "Style":
                styles[name] = new(tag.Number("size"), tag.Flag("bold"), ColourOf(tag, "dark"), ColourOf(tag, "light"), tag.Flag("shadow"), ColourOf(tag, "outline"), tag.Word("icon"));
                break;
            case "Look":
                looks[name] = new(name, tag.Word("sprites") ?? "", tag.Word("style") ?? "button", ColourOf(tag, "on"), ColourOf(tag, "off") ?? Colour.White, tag.Flag("light"), tag.Pair("face"), tag.Number("wider") ?? 0,
                    tag.Number("shine") ?? ControlLook.OnColour);
                break;
            case "Solid":
                solid.Add(name);
                break;
            default:
                Tag.Report(tag.Place, $"<{tag.Name}> should be <Colour>, <Style>, <Look> or <Solid>");
                break;
        }
        tag.ReportUnasked();
    }

    /// <summary>
    /// A missing or empty attribute gives null without a word, an unknown name gives null and a
    /// line in the log.
    /// </summary>
    public Colour? ColourOf(Tag tag, string attribute)
    {
        if (tag.Word(attribute) is not { Length: > 0 } name)
            return null;
        if (colours.TryGetValue(name, out var colour))
            return colour;
        tag.Wrong(attribute, "one of " + string.Join(", ", colours.Keys));
        return null;
    }

    /// <summary>
    /// Has no tag to report at, so the caller must deal with null, as the setting of component
    /// fields does by throwing.
    /// </summary>
    public Colour? ColourOf(string name) => colours.TryGetValue(name, out var colour) ? colour : null;

    /// <summary>True for a picture that nobody expects to click through; of the others nothing is said.</summary>
    public bool? Catches(string? sprite) => sprite is not null && solid.Contains(sprite) ? true : null;

    public Look? LookOf(Tag tag)
    {
        if (tag.Word("look") is not { Length: > 0 } name)
            return null;
        if (looks.TryGetValue(name, out var look))
            return look;
        tag.Wrong("look", "one of " + string.Join(", ", looks.Keys));
        return null;
    }

    /// <summary>Words of style="..", each a kind of text, a colour or an icon; the later one wins. Returns the icon.</summary>
    public string? Apply(Tag tag, Text text, bool light, string otherwise)
    {
        string? icon = null;
        // The words of otherwise come first, so those on the tag override them: "button" with
        // style="title" applies button, then title. What title leaves open stays as button set it.
        foreach (string word in $"{otherwise} {tag.Word("style")}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A word that is both a style and a colour counts as the style.
            if (styles.TryGetValue(word, out var style))
            {
                Apply(style, text, light);
                // A later style without an icon keeps the one found before.
                icon = style.Icon ?? icon;
            }
            else if (colours.TryGetValue(word, out var colour))
                text.Colour = colour;
            else
                tag.Wrong("style", "made of " + string.Join(", ", styles.Keys.Concat(colours.Keys)));
        }
        return icon;
    }

    void Apply(Style style, Text text, bool light)
    {
        text.FontSize = style.Size ?? text.FontSize;
        text.Bold = style.Bold ?? text.Bold;
        // Only the colour for the given ground is looked at. If the style lacks that one, the text
        // keeps its colour and doesn't take the other.
        text.Colour = (light ? style.Light : style.Dark) ?? text.Colour;
        text.Outline = style.Outline ?? text.Outline;
        // Three cases: "yes" sets a shadow in the colour "ink", or black if the list has none;
        // "no" removes one that an earlier style set; nothing said leaves it alone.
        if (style.Shadow is { } shadow)
            text.Shadow = shadow ? colours.GetValueOrDefault("ink", Colour.Black).WithAlpha(0.65f) : null;
    }
}
