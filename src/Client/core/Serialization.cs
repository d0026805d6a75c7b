using System.Text.Json;

namespace Marrowgate.Client;

/// <summary>Copies records whole: what the copy holds is its own.</summary>
public sealed class Serialization
{
    static readonly Lazy<Serialization> instance = new(() => new Serialization());
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    public static Serialization GetInstance => instance.Value;

    public T? DeepCopy<T>(T obj) => JsonSerializer.Deserialize<T>(JsonSerializer.SerializeToUtf8Bytes(obj, withFields), withFields);
}
