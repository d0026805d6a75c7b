using System.Globalization;
using System.Text.Json;

namespace Marrowgate.Engine;

/// <summary>Small values that survive the program: numbers and texts by key, in one file that is replaced as a whole.</summary>
public static class Settings
{
    static readonly Lock gate = new();
    static Dictionary<string, string> values = [];
    static string? file;
    /// <summary>The file holds all that is known here.</summary>
    static bool saved;

    /// <summary>Reads the file of a data folder. A broken one is kept aside, with a line in the log.</summary>
    public static void Open(string folder)
    {
        lock (gate)
        {
            file = Path.Combine(folder, "settings.json");
            (values, saved) = ([], true);
            try { Read(); }
            catch (Exception error)
            {
                Log.Error($"{file} can't be read, starting with none: {error.Message}");
                try { File.Move(file, file + ".broken", true); } catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
            }
        }
    }

    static void Read()
    {
        if (File.Exists(file)) values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
    }

    /// <summary>Before a change: the game may be open twice, and the other one has stored an account meanwhile.</summary>
    static void ReadAgain()
    {
        if (!saved) return;
        try { Read(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException) { }     // ours will do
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
            ReadAgain();
            string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
            if (values.TryGetValue(key, out var old) && old == text) return;
            values[key] = text;
            Save();
        }
    }

    public static void Delete(string key)
    {
        lock (gate)
        {
            ReadAgain();
            if (values.Remove(key)) Save();
        }
    }

    static void Save()
    {
        if (file is null) return;
        saved = false;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using (var next = File.Create(file + ".new"))
            {
                JsonSerializer.Serialize(next, values);
                next.Flush(flushToDisk: true);      // else a power cut may leave an empty file under the name
            }
            File.Move(file + ".new", file, true);
            saved = true;
        }
        catch (Exception error) { Log.Error($"{file} can't be written: {error.Message}"); }
    }
}
