/*
 * Clones an object graph by reflection. DeepCopy starts a map from originals to copies, compared
 * by reference, and Copy recurses through array elements and fields, replacing each reference in a
 * shallow copy with a copy of its own.
 */
using System.Collections;
using System.Reflection;

namespace Marrowgate.Client;

/// <summary>Copies records whole, field by field and without their constructors: what the copy holds is its own.</summary>
public sealed class Serialization
{
    /// <summary>
    /// DeclaredOnly leaves out inherited fields, so Copy climbs the base types itself; private
    /// fields of a base type would be missed otherwise.
    /// </summary>
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Lazy<Serialization> instance = new(() => new Serialization());
    static readonly Func<object, object> ShallowCopy = typeof(object).GetMethod(nameof(MemberwiseClone), OwnFields)!.CreateDelegate<Func<object, object>>();

    public static Serialization GetInstance => instance.Value;

    public T? DeepCopy<T>(T obj) => (T?)Copy(obj, new(ReferenceEqualityComparer.Instance));

    /// <summary>What the original holds twice is one thing in the copy, too.</summary>
    static object? Copy(object? original, Dictionary<object, object> copies)
    {
        // These are shared with the original, not copied.
        if (original is null or string or Enum or Delegate or MemberInfo or IEqualityComparer || original.GetType().IsPrimitive)
            return original;
        if (original is Mortal)
            throw new NotSupportedException("what belongs to the scene is no record");
        if (copies.TryGetValue(original, out var known))
            return known;

        // Entered in the map before its contents are walked: if A holds B and B holds A, the
        // second visit to A finds this copy and the recursion ends.
        var copy = copies[original] = ShallowCopy(original);
        if (copy is Array array && !array.GetType().GetElementType()!.IsPrimitive)
            for (int i = 0; i < array.Length; i++)
                array.SetValue(Copy(array.GetValue(i), copies), i);
        for (var type = copy.GetType(); type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                field.SetValue(copy, Copy(field.GetValue(copy), copies));
        return copy;
    }
}
