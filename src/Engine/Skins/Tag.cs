/*
 * Reads XML into a tree of tags that remember their file and line, and gives out their attributes
 * as words, flags, numbers or choices. Every such question goes through Word, which notes the
 * name, so that ReportUnasked can name the attributes nobody wanted once the element is built. A
 * value that doesn't fit is logged with its place and comes back as null, just like a missing one,
 * so callers go on with their defaults.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Marrowgate.Engine;

/// <summary>One attribute and where it was written: a fragment's parts come from other files than what they are given.</summary>
readonly record struct Attribute(string Name, string Value, Place Place);

readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>
/// An element of a skin. Whoever builds it asks for attributes by name; those that nobody asked for are mistakes, and
/// those that were asked for are what it could have had.
/// </summary>
sealed class Tag(string name, Place place)
{
    /// <summary>
    /// Belongs to this one tag: the copies that Fragments makes start with nothing asked.
    /// </summary>
    readonly SortedSet<string> asked = [];

    public string Name { get; } = name;
    public Place Place { get; } = place;
    public List<Attribute> Attributes { get; init; } = [];
    public List<Tag> Children { get; init; } = [];

    public static Tag Read(string file, string xml)
    {
        // Broken XML throws an XmlException from here on; Skins.Read catches it and logs it.
        using var reader = XmlReader.Create(new StringReader(xml), new() { IgnoreComments = true, IgnoreWhitespace = true });
        reader.MoveToContent();
        return Read(reader, file);
    }

    /// <summary>
    /// The reader must stand on a start tag. It is left on the matching end tag, or on the element
    /// itself if that is empty, so the caller's next Read moves on to what follows.
    /// </summary>
    static Tag Read(XmlReader reader, string file)
    {
        var at = (IXmlLineInfo)reader;
        var tag = new Tag(reader.Name, new(file, at.LineNumber));
        while (reader.MoveToNextAttribute())
            tag.Attributes.Add(new(reader.Name, reader.Value, new(file, at.LineNumber)));
        // Back from the last attribute to the element, as IsEmptyElement is false on an attribute:
        // <A b="1"/> would seem to have content and swallow what follows it.
        reader.MoveToElement();
        if (reader.IsEmptyElement)
            return tag;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element)
                tag.Children.Add(Read(reader, file));
            else if (reader.NodeType == XmlNodeType.Text)
                Report(new(file, at.LineNumber), $"words stand between the tags of <{tag.Name}>: write them as text=\"..\"");
        }
        return tag;
    }

    public static void Report(Place place, string fault) => Log.Error($"{place}: {fault}");

    // ---- attributes ----

    public string? Word(string name)
    {
        // Noted even when the attribute is missing, so that the report can list what the element
        // could have had.
        asked.Add(name);
        foreach (var attribute in Attributes)
            if (attribute.Name == name)
                return attribute.Value;
        return null;
    }

    public bool Has(string name) => Word(name) is { Length: > 0 };

    /// <summary>"yes" or "no".</summary>
    public bool? Flag(string name)
    {
        // An empty value counts as not written, so a fragment can hand on a parameter whose
        // default is empty.
        if (Word(name) is not { Length: > 0 } word)
            return null;
        if (word is "yes" or "no")
            return word == "yes";
        Wrong(name, "\"yes\" or \"no\"");
        return null;
    }

    public float? Number(string name) => Numbers(name, 1) is [var number] ? number : null;

    /// <summary>
    /// One number stands for both: "2" gives (2, 2).
    /// </summary>
    public Vector2? Pair(string name) => Numbers(name, 2, orOne: true) switch
    {
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => null,
    };

    public float[]? Numbers(string name, int count, bool orOne = false)
    {
        if (Word(name) is not { Length: > 0 } word)
            return null;
        var parts = word.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        // The count must match, or be one where that is allowed: "1 2 3" for an inset of four is
        // reported, and so is a value of blanks only.
        bool right = parts.Length == count || orOne && parts.Length == 1;
        for (int i = 0; i < parts.Length; i++)
            right &= float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]);
        if (right)
            return numbers;
        Wrong(name, count == 1 ? "a number" : $"{count} numbers with blanks between them");
        return null;
    }

    public T? Choice<T>(string name) where T : struct, Enum
    {
        if (Word(name) is not { Length: > 0 } word)
            return null;
        // Enum.TryParse accepts numbers too, and "7" would give a value even if no member has it.
        if (!char.IsAsciiDigit(word[0]) && Enum.TryParse<T>(word, ignoreCase: true, out var value))
            return value;
        Wrong(name, "one of " + string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant());
        return null;
    }

    public void Wrong(string name, string expected)
    {
        // Attribute is a struct, so Find gives an empty one when the attribute is missing. Its
        // File is null then, and the place of the element is reported.
        var attribute = Attributes.Find(a => a.Name == name);
        Report(attribute.Place.File is null ? Place : attribute.Place, $"{name}=\"{attribute.Value}\" on <{Name}> should be {expected}");
    }

    /// <summary>
    /// Call it only when everything that reads this tag is done, or good attributes are reported as
    /// well.
    /// </summary>
    public void ReportUnasked()
    {
        foreach (var attribute in Attributes)
            if (!asked.Contains(attribute.Name))
                Report(attribute.Place, $"<{Name}> has no {attribute.Name}=\"..\"; it has {string.Join(", ", asked)}");
    }
}
