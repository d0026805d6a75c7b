using System.Text.RegularExpressions;

namespace Marrowgate.Engine;

/// <summary>
/// Elements that are written as markup themselves: content/skins/fragments/windows/Window.xml is what &lt;Window&gt; stands for.
/// Its outer tag lists the parameters with their defaults; "$title" in an attribute puts one in. All other attributes of
/// the place where it is used go to the fragment's own root, and so do children; a child with the name of one that the
/// fragment brings changes that one. &lt;Children/&gt; marks another place for them. An element with if="$title" is left out
/// when that is empty or "no", one with unless="$title" when it isn't; the first root that is left counts.
/// Whole skins can stand in others as well: &lt;Prop.PropObj name="7"/&gt;.
/// </summary>
static partial class Fragments
{
    static readonly Dictionary<string, Tag?> known = [];

    public static void Forget() => known.Clear();

    /// <summary>What stands for this element, or null when there is no such fragment.</summary>
    public static Tag? Expand(Tag use)
    {
        if (Find(use.Name) is not { } fragment)
            return null;
        var values = fragment.Attributes.ToDictionary(a => a.Name, a => use.Word(a.Name) ?? a.Value);
        if (fragment.Children.Select(c => Fill(c, values)).FirstOrDefault(c => c is not null) is not { } made)
            return null;

        foreach (var attribute in use.Attributes)
            if (!values.ContainsKey(attribute.Name))
                Put(made, attribute);
        var room = Room(made) ?? made;
        int at = room.Children.FindIndex(c => c.Name == "Children");
        if (at >= 0)
            room.Children.RemoveAt(at);
        else
            at = room.Children.Count;
        foreach (var child in use.Children)
            if (!Merge(made, child))
                room.Children.Insert(at++, child);
        return made;
    }

    static Tag? Find(string name)
    {
        if (known.TryGetValue(name, out var fragment))
            return fragment;
        fragment = Skins.Read($"fragments/{name}") ?? Skins.Read(Skins.Full(name.Replace('.', '/')));
        if (fragment is not null && fragment.Name != "Fragment")
            fragment = new("Fragment", fragment.Place) { Children = [fragment] };
        return known[name] = fragment;
    }

    /// <summary>A copy with the parameters put in; none when its condition isn't met.</summary>
    static Tag? Fill(Tag tag, Dictionary<string, string> values)
    {
        var attributes = new List<Attribute>(tag.Attributes.Count);
        foreach (var attribute in tag.Attributes)
        {
            string value = Fill(attribute.Value, values);
            bool empty = value is "" or "no";
            if (attribute.Name == "if" && empty || attribute.Name == "unless" && !empty)
                return null;
            if (attribute.Name is not ("if" or "unless"))
                attributes.Add(attribute with { Value = value });
        }
        return new(tag.Name, tag.Place) { Attributes = attributes, Children = [.. tag.Children.Select(c => Fill(c, values)).OfType<Tag>()] };
    }

    static string Fill(string text, Dictionary<string, string> values) =>
        text.Contains('$') ? Parameter().Replace(text, found => values.GetValueOrDefault(found.Groups[1].Value, found.Value)) : text;

    [GeneratedRegex(@"\$(\w+)")]
    private static partial Regex Parameter();

    static Tag? Room(Tag tag)
    {
        foreach (var child in tag.Children)
            if (child.Name == "Children")
                return tag;
            else if (Room(child) is { } below)
                return below;
        return null;
    }

    static bool Merge(Tag into, Tag child)
    {
        if (child.Word("name") is not { } name || into.Children.Find(c => c.Word("name") == name) is not { } known)
            return false;
        foreach (var attribute in child.Attributes)
            Put(known, attribute);
        foreach (var below in child.Children)
            if (!Merge(known, below))
                known.Children.Add(below);
        return true;
    }

    static void Put(Tag tag, Attribute attribute)
    {
        int at = tag.Attributes.FindIndex(a => a.Name == attribute.Name);
        if (at < 0)
            tag.Attributes.Add(attribute);
        else if (attribute.Name is "with" or "style")
            tag.Attributes[at] = attribute with { Value = $"{tag.Attributes[at].Value} {attribute.Value}" };
        else
            tag.Attributes[at] = attribute;
    }
}
