/*
 * Reads with=".." from left to right: a bare word creates a component, and each name=value after
 * it sets a property or field of that component by reflection. Plain values are converted and set
 * at once, while references to nodes and components go into links, which Build runs when the tree
 * is complete. A mistake is reported at the tag and the remaining words still count.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Marrowgate.Engine;

/// <summary>with="Drop_Troop PageVal=1 Target=../List": puts components on the object by class name and sets their fields.</summary>
sealed partial class SkinBuilder
{
    void AddComponents(Tag tag, Node node)
    {
        Component? last = null;
        foreach (string word in (tag.Word("with") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int sign = word.IndexOf('=');
            // A word that begins with "=" names no field, so it is looked up as a component and
            // reported below.
            if (sign > 0)
            {
                // Null after an unknown component, which has been reported already; its settings
                // are passed over without further lines.
                if (last is not null)
                    Set(tag, last, word[..sign], word[(sign + 1)..]);
                continue;
            }
            // Creating it this way needs a public constructor without parameters.
            last = Skins.Components.TryGetValue(word, out var type) ? Attach(node, (Component)Activator.CreateInstance(type)!) : null;
            if (last is null)
                tag.Wrong("with", $"the name of a component; \"{word}\" is none");
        }
    }

    void Set(Tag tag, Component component, string name, string word)
    {
        // Private members can be set too, but only those that the class declares itself:
        // reflection doesn't return private ones of base classes. A property that can't be written
        // gives way to a field of the same name.
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var type = component.GetType();
        if (type.GetProperty(name, any) is { CanWrite: true } property)
            Set(tag, component, property.PropertyType, word, v => property.SetValue(component, v));
        else if (type.GetField(name, any) is { } field)
            Set(tag, component, field.FieldType, word, v => field.SetValue(component, v));
        else
            tag.Wrong("with", $"fields that {type.Name} has; it has no {name}");
    }

    void Set(Tag tag, Component component, Type type, string word, Action<object?> set)
    {
        // Target=../List may name a node that isn't built yet, so only the way is kept here and
        // followed later. A field of type Node gets the node itself, any other the first component
        // there that fits its type.
        if (typeof(Mortal).IsAssignableFrom(type))
        {
            links.Add(() =>
            {
                if (Follow(component.Node, word) is not { } node)
                    tag.Wrong("with", $"the way to another part; there is none at \"{word}\"");
                else if (type == typeof(Node))
                    set(node);
                else if (node.Components.FirstOrDefault(type.IsInstanceOfType) is { } part)
                    set(part);
                else
                    tag.Wrong("with", $"the way to a part with a {type.Name}; \"{word}\" has none");
            });
            return;
        }
        try
        {
            set(Value(type, word));
        }
        catch (Exception error) when (error is FormatException or ArgumentException or OverflowException or InvalidCastException)
        {
            tag.Wrong("with", $"values that fit; \"{word}\" isn't a {type.Name}");
        }
    }

    /// <summary>"../List/Row" from an object; "." is itself.</summary>
    static Node? Follow(Node from, string way)
    {
        // A step that finds nothing leaves null, and null stays null through the rest of the way.
        // An empty step counts as ".".
        var at = from;
        foreach (string step in way.Split('/'))
            at = step switch { "." or "" => at, ".." => at?.Parent, _ => at?.Find(step) };
        return at;
    }

    /// <summary>
    /// Throws when the word doesn't fit; Set catches that and reports it.
    /// </summary>
    static object Value(Type type, string word)
    {
        // Convert.ChangeType can't make an int?, so the type inside is used.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(Colour))
            return Styles.Current.ColourOf(word) ?? throw new FormatException();
        if (type.IsEnum)
            return Enum.Parse(type, word, ignoreCase: true);
        if (type == typeof(bool))
            return word switch { "yes" => true, "no" => false, _ => throw new FormatException() };
        if (type == typeof(Vector2) || type == typeof(Vector3))
        {
            // Commas, because blanks already part the words of with="..". For a Vector2 "3" gives
            // (3, 3) and "1,2" gives (1, 2); a Vector3 needs exactly three numbers.
            var n = word.Split(',').Select(p => float.Parse(p, CultureInfo.InvariantCulture)).ToArray();
            return type == typeof(Vector2) ? new Vector2(n[0], n[^1]) : n.Length == 3 ? new Vector3(n) : throw new FormatException();
        }
        return Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
    }
}
