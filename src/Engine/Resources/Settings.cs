using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Marrowgate.Engine;

/// <summary>
/// Small values that survive the program: numbers and texts by key, in one file that is replaced as a whole. A change is
/// known at once and written beside the game, so that a slider never waits for the disk.
/// </summary>
public static class Settings
{
    static readonly Lock gate = new(), writing = new();
    static Dictionary<string, string> values = [];
    /// <summary>Changes that the file doesn't hold yet; none as value: deleted.</summary>
    static readonly Dictionary<string, string?> unsaved = [];
    static bool due;
    static string? file;

    /// <summary>Reads the file of a data folder. A broken one is kept aside, with a line in the log.</summary>
    public static void Open(string folder)
    {
        Save();
        lock (gate)
        {
            file = Path.Combine(folder, "settings.json");
            values = [];
            unsaved.Clear();
            try
            {
                values = Read(file) ?? [];
            }
            catch (Exception error)
            {
                Log.Error($"{file} can't be read, starting with none: {error.Message}");
                try
                {
                    File.Move(file, file + ".broken", true);
                }
                catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
            }
        }
    }

    public static bool Has(string key) { lock (gate) return values.ContainsKey(key); }

    /// <summary>int, float, long, bool or string; the given one when there is none of that kind.</summary>
    public static T Get<T>(string key, T otherwise) where T : IParsable<T>
    {
        lock (gate)
            return values.TryGetValue(key, out var text) && T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;
    }

    public static void Set<T>(string key, T value) where T : IParsable<T>
    {
        lock (gate)
        {
            string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
            if (values.TryGetValue(key, out var old) && old == text)
                return;
            values[key] = text;
            Changed(key, text);
        }
    }

    public static void Delete(string key)
    {
        lock (gate)
            if (values.Remove(key))
                Changed(key, null);
    }

    // ---- the file ----

    static void Changed(string key, string? text)
    {
        unsaved[key] = text;
        if (due)
            return;
        due = true;
        Task.Run(Save);
    }

    /// <summary>Returns when every change is on the disk. What can't be written now goes with the next change.</summary>
    public static void Save()
    {
        lock (writing)
        {
            Dictionary<string, string?> changes;
            Dictionary<string, string> known;
            lock (gate)
            {
                due = false;
                if (file is null || unsaved.Count == 0)
                    return;
                (changes, known) = (new(unsaved), new(values));
                unsaved.Clear();
            }
            try
            {
                Write(file, changes, known);
            }
            catch (Exception error)
            {
                lock (gate)
                    foreach (var (key, text) in changes)
                        unsaved.TryAdd(key, text);
                Log.Error($"{file} can't be written: {error.Message}");
            }
        }
    }

    /// <summary>Only the changes are ours: the game may be open twice, and the other one has stored an account meanwhile.</summary>
    static void Write(string path, Dictionary<string, string?> changes, Dictionary<string, string> known)
    {
        Dictionary<string, string>? stored = null;
        try
        {
            stored = Read(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException) { }
        stored ??= known;
        foreach (var (key, text) in changes)
            if (text is null)
                stored.Remove(key);
            else
                stored[key] = text;

        WholeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(stored, SettingsJson.Default.DictionaryStringString));
    }

    static Dictionary<string, string>? Read(string path) =>
        File.Exists(path) ? JsonSerializer.Deserialize(File.ReadAllText(path), SettingsJson.Default.DictionaryStringString) : null;
}

[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class SettingsJson : JsonSerializerContext;
