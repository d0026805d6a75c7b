using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Marrowgate.Server;

/// <summary>Brings a document of this kind from one version to the next.</summary>
public delegate void Upgrade(string kind, JsonObject document);

/// <summary>
/// How documents become JSON: every public property and field that holds a value, by its name. A save loads in every
/// later version. New members need nothing; to rename, move or drop one, add a step to <see cref="Upgrades"/>.
/// </summary>
public static class SaveFormat
{
    /// <summary>
    /// The first step leads from version 1 to 2. Only ever add at the end, like this:
    /// <code>(kind, lord) => { if (kind == Player.Kind &amp;&amp; lord.Remove("Rubine", out var rubies)) lord["Rubies"] = rubies; },</code>
    /// </summary>
    public static readonly IReadOnlyList<Upgrade> Upgrades =
    [
    ];

    public static readonly JsonSerializerOptions Json = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,   // as the game's shared records have
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        // What we have no place for would be gone with the next commit.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepWhatHoldsAValue } },
    };

    /// <summary>The serializer takes as long to learn the documents as the rest of the server's start, so it learns them beside it.</summary>
    public static void LearnAhead()
    {
        Json.MakeReadOnly();
        foreach (var kind in new[] { typeof(Player), typeof(World), typeof(Account) })
            Task.Run(() => Json.GetTypeInfo(kind));
        Task.Run(() => System.Security.Cryptography.SHA256.HashData([]));       // loads the system's library
    }

    public static Row Write<T>(T document, string kind, ulong id, ulong owner, string name) =>
        new(kind, id, owner, name, Upgrades.Count + 1, JsonSerializer.SerializeToUtf8Bytes(document, Json));

    /// <exception cref="JsonException">It is broken, or holds something that this version doesn't know; the message names it.</exception>
    public static T Read<T>(Row row, IReadOnlyList<Upgrade> upgrades)
    {
        if (row.Version < 1 || row.Version > upgrades.Count + 1)
            throw new JsonException($"it has version {row.Version}, and this game knows those up to {upgrades.Count + 1}");
        var json = row.Version <= upgrades.Count ? Upgraded(row, upgrades) : row.Json;
        return JsonSerializer.Deserialize<T>(json, Json) ?? throw new JsonException("it is empty");
    }

    static byte[] Upgraded(Row row, IReadOnlyList<Upgrade> upgrades)
    {
        var document = JsonNode.Parse(row.Json) as JsonObject ?? throw new JsonException("it is no object");
        foreach (var upgrade in upgrades.Skip(row.Version - 1))
            upgrade(row.Kind, document);
        return JsonSerializer.SerializeToUtf8Bytes(document);
    }

    /// <summary>Left alone, the serializer writes what is only computed, and silently doesn't load what has no setter.</summary>
    static void KeepWhatHoldsAValue(JsonTypeInfo type)
    {
        foreach (var member in type.Properties.Where(member => member.Set == null && member.AssociatedParameter == null).ToList())
        {
            if (member.Get != null && FieldOf((MemberInfo)member.AttributeProvider!) is { } field)
                member.Set = field.SetValue;
            else
                type.Properties.Remove(member);
        }
    }

    static FieldInfo? FieldOf(MemberInfo member) =>
        member as FieldInfo ?? member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
}
