using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Marrowgate.Server.Tests;

namespace Marrowgate.Client.Tests;

/// <summary>
/// The fields of a record, named in the order in which they lie in its message: "Id Leader(Name Lv) Goods". The names in brackets
/// are those of a record in it, or of each entry of a list, which begins with its count. "Id=3" is always sent as 3, "!Open" is 0
/// when it is open, and a number alone is a field that nobody keeps.
/// </summary>
sealed class FieldOrder
{
    readonly List<object> sent = [];
    readonly List<(string Name, Func<object, object?> Of, object Value)> kept = [];
    int last;

    /// <summary>Reads a message in which every field has another value, and writes the record again.</summary>
    public static void Check<T>(string fields, Func<ProtocolBytes, T> read, Action<T, ProtocolBytes>? write) where T : notnull
    {
        var order = new FieldOrder();
        order.Add(typeof(T), fields, record => record, typeof(T).Name);
        var message = TestClient.Message("", [.. order.sent]);
        message.GetString();
        var record = read(message);
        foreach (var (name, of, value) in order.kept)
            if (!Equals(of(record), value))
                Assert.Fail($"{name} is {of(record)}, not {value}");

        var again = new ProtocolBytes("");
        write?.Invoke(record, again);
        if (write is not null && !again.Encode()!.SequenceEqual(message.Encode()!))
            Assert.Fail($"{typeof(T).Name} isn't written as it is read");
    }

    void Add(Type type, string fields, Func<object, object?> of, string path)
    {
        foreach (string field in Split(fields))
        {
            if (int.TryParse(field, out int unkept))
            {
                sent.Add(unkept);
                continue;
            }
            string name = field.TrimStart('!').Split('=', '(')[0], inner = field.Contains('(') ? field[(field.IndexOf('(') + 1)..^1] : "";
            var (member, valueOf) = MemberOf(type, name);
            object? Of(object record) => valueOf(of(record)!);
            if (EntryOf(member) is { } entry)
                AddList(entry, entry == typeof(Prop) ? "PropId PropCount" : inner, Of, $"{path}.{name}");
            else if (inner != "")
                Add(member, inner, Of, $"{path}.{name}");
            else
                AddValue(member, field[0] == '!' ? 0 : field.Split('=') is [_, var always] ? int.Parse(always) : null, Of, $"{path}.{name}");
        }
    }

    void AddList(Type entry, string inner, Func<object, object?> list, string path)
    {
        const int entries = 2;
        sent.Add(entries);
        for (int i = 0; i < entries; i++)
        {
            int at = i;
            object? Of(object record) => list(record) is IList { Count: entries } all ? all[at] : throw new InvalidDataException($"{path} doesn't have {entries} entries");
            if (inner != "")
                Add(entry, inner, Of, $"{path}[{at}]");
            else
                AddValue(entry, null, Of, $"{path}[{at}]");
        }
    }

    void AddValue(Type type, int? always, Func<object, object?> of, string path)
    {
        int n = always ?? ++last;
        var (field, value) = type switch
        {
            { IsEnum: true } => (n, Enum.ToObject(type, n)),
            _ when type == typeof(bool) => (always ?? 1, true),
            _ when type == typeof(Vector2Int) => (new[] { n, ++last }, new Vector2Int(n, last)),
            _ when type == typeof(Vector2) => (new Vector2(n, ++last), (object)new Vector2(n, last)),
            _ => (Convert.ChangeType(n, type, CultureInfo.InvariantCulture), Convert.ChangeType(n, type, CultureInfo.InvariantCulture)),
        };
        sent.Add(field);
        kept.Add((path, of, value));
    }

    /// <summary>At the blanks that are not in brackets.</summary>
    static List<string> Split(string fields)
    {
        List<string> parts = [""];
        int depth = 0;
        foreach (char letter in fields)
        {
            depth += letter switch { '(' => 1, ')' => -1, _ => 0 };
            if (letter == ' ' && depth == 0)
                parts.Add("");
            else
                parts[^1] += letter;
        }
        return parts;
    }

    static (Type Type, Func<object, object?> ValueOf) MemberOf(Type type, string name) =>
        type.GetField(name) is { } field ? (field.FieldType, field.GetValue)
        : type.GetProperty(name) is { } property ? (property.PropertyType, property.GetValue)
        : throw new MissingMemberException(type.Name, name);

    static Type? EntryOf(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
}
