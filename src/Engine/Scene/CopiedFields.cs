/*
 * Finishes a component that was cloned field by field, so that it no longer leans on its template.
 * Mend runs once the map from old nodes and components to new ones is complete, since a field may
 * point to any part of the subtree. It walks the fields that Fields picks and caches per type, and
 * Mended chooses by runtime value what each gets.
 */
using System.Collections;
using System.Reflection;

namespace Marrowgate.Engine;

/// <summary>
/// A copied component starts as the same memory as its template. Here its references are set right: parts of the copied
/// subtree point to their copies, collections are its own, and listeners added in code stay behind.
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

    /// <summary>
    /// Order matters: an array is also an IList, but its fixed size would make Add throw, so it is
    /// cloned first. A Mortal outside the copied subtree has no entry in the map and stays shared.
    /// Other collections, such as a HashSet, start empty.
    /// </summary>
    static object? Mended(object value, Dictionary<object, object> copies) => value switch
    {
        Delegate => null,
        Mortal => copies.GetValueOrDefault(value, value),
        Array array => Refill((Array)array.Clone(), copies),
        IDictionary entries => Refill(Anew<IDictionary>(value), entries, copies),
        IList list => Refill(Anew<IList>(value), list, copies),
        _ => Activator.CreateInstance(value.GetType()),
    };

    static T Anew<T>(object like) => (T)Activator.CreateInstance(like.GetType())!;

    static Array Refill(Array own, Dictionary<object, object> copies)
    {
        if (own is Mortal[] parts)
            for (int i = 0; i < parts.Length; i++)
                if (parts[i] is { } part)
                    parts[i] = (Mortal)copies.GetValueOrDefault(part, part);
        return own;
    }

    static IList Refill(IList own, IList list, Dictionary<object, object> copies)
    {
        // Null items are kept, but dropped delegates make the new list shorter than the
        // template's.
        foreach (var item in list)
            if (item is not Delegate)
                own.Add(item is Mortal ? copies.GetValueOrDefault(item, item) : item);
        return own;
    }

    static IDictionary Refill(IDictionary own, IDictionary entries, Dictionary<object, object> copies)
    {
        foreach (DictionaryEntry entry in entries)
            if (entry.Value is not Delegate)
                own.Add(entry.Key, entry.Value is Mortal part ? copies.GetValueOrDefault(part, part) : entry.Value);
        return own;
    }

    static FieldInfo[] Fields(Type type)
    {
        if (Known.TryGetValue(type, out var fields))
            return fields;
        var found = new List<FieldInfo>();
        // Reflection doesn't return a base class's private fields for a derived type, so each
        // level is asked for its own. The walk stops before Component, whose fields Blank has
        // already set.
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(NeedsCare));
        return Known[type] = [.. found];
    }

    static bool NeedsCare(FieldInfo field)
    {
        var type = field.FieldType;
        if (typeof(Delegate).IsAssignableFrom(type) || typeof(Mortal).IsAssignableFrom(type))
            return true;
        return type.IsArray || type is { IsClass: true, Namespace: "System.Collections.Generic" };
    }
}
