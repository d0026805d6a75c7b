using System.Text.Encodings.Web;
using System.Text.Json;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>The server's memory: one JSON file for each thing, replaced as a whole, so that a crash leaves the old one.</summary>
public sealed class JsonFiles : IDisposable
{
    static readonly JsonSerializerOptions json = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,   // as the game's shared records have
    };

    readonly string folder;
    readonly FileStream mine;

    /// <summary>Two servers in one folder would overwrite each other's players, so the second one is refused.</summary>
    public JsonFiles(string folder)
    {
        this.folder = folder;
        try
        {
            Directory.CreateDirectory(folder);
            mine = new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException error)
        {
            throw new StoreException(StoreFault.Closed, error.Message, cause: error);
        }
        catch (IOException error) when (File.Exists(Path.Combine(folder, "in-use")))
        {
            throw new StoreException(StoreFault.InUse, error.Message, cause: error);
        }
    }

    public void Dispose() => mine.Dispose();

    public static byte[] Bytes<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value, json);

    /// <summary>None when there is no such file.</summary>
    /// <exception cref="IOException">The file is broken or closed to us; the message names it.</exception>
    public T? Read<T>(string name) where T : class
    {
        var path = Path.Combine(folder, name);
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), json) : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            throw new StoreException(error is JsonException ? StoreFault.Damaged : StoreFault.Closed, $"{name} can't be read: {error.Message}", cause: error);
        }
    }

    public IEnumerable<string> Names(string subfolder)
    {
        var path = Path.Combine(folder, subfolder);
        return Directory.Exists(path) ? Directory.GetFiles(path, "*.json").Select(file => Path.GetRelativePath(folder, file)) : [];
    }

    public void Write(string name, byte[] bytes) => WholeFile.Write(Path.Combine(folder, name), bytes);
}
