using System.Collections;
using System.Reflection;

namespace Marrowgate.Client.Tests;

/// <summary>A record in words, so that a test compares all of it and a failure names the field.</summary>
static class RecordText
{
    /// <summary>Every public value that is set, with its name. lists: also the lists and records in it.</summary>
    public static string Whole(object? value, bool lists = true) => value switch
    {
        null => "",
        _ when IsSingle(value) => $"{value}",
        IEnumerable items => $"[{string.Join(", ", items.Cast<object>().Select(item => Whole(item)))}]",
        _ => string.Join(" ", from member in Members(value)
                              where lists || member.Value is null || IsSingle(member.Value)
                              let text = Whole(member.Value)
                              where text is not ("" or "0" or "False" or "[]")
                              select member.Value is IEnumerable || IsSingle(member.Value!) ? $"{member.Name}={text}" : $"{member.Name}=({text})"),
    };

    static bool IsSingle(object value) => value is string or Enum || value.GetType().IsPrimitive;

    static IEnumerable<(string Name, object? Value)> Members(object record)
    {
        const BindingFlags shown = BindingFlags.Public | BindingFlags.Instance;
        var fields = record.GetType().GetFields(shown).Select(field => (field.Name, field.GetValue(record)));
        var properties = record.GetType().GetProperties(shown).Where(property => property.CanWrite && property.GetIndexParameters().Length == 0);
        return fields.Concat(properties.Select(property => (property.Name, property.GetValue(record))));
    }
}
