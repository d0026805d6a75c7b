using System.Collections;
using System.Reflection;

namespace Marrowgate.Engine;

/// <summary>
/// A copied component starts as the same memory as its template. Here its references are set right: parts of the copied
/// subtree point to their copies, lists are its own, and listeners added in code stay behind.
/// </summary>
static class CopiedFields
{
    static readonly Dictionary<Type, FieldInfo[]> Known = [];

    public static void Mend(Component copy, Dictionary<object, object> copies)
    {
        foreach (var field in Fields(copy.GetType()))
            if (field.GetValue(copy) is { } value)
                field.SetValue(copy, Mended(value, copies));
    }

    static object? Mended(object value, Dictionary<object, object> copies) => value switch
    {
        Delegate => null,
        Mortal => copies.GetValueOrDefault(value, value),
        Array array => array.Clone(),
        IList list => Refill(list, copies),
        IEnumerable => Activator.CreateInstance(value.GetType()),
        _ => value,
    };

    static IList Refill(IList list, Dictionary<object, object> copies)
    {
        var own = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list)
            if (item is not Delegate) own.Add(item is Mortal ? copies.GetValueOrDefault(item, item) : item);
        return own;
    }

    static FieldInfo[] Fields(Type type)
    {
        if (Known.TryGetValue(type, out var fields)) return fields;
        var found = new List<FieldInfo>();
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(NeedsCare));
        return Known[type] = [.. found];
    }

    static bool NeedsCare(FieldInfo field)
    {
        var type = field.FieldType;
        if (type.IsValueType || type == typeof(string)) return false;
        return typeof(Delegate).IsAssignableFrom(type) || typeof(Mortal).IsAssignableFrom(type) || typeof(IEnumerable).IsAssignableFrom(type);
    }
}
