using System.Globalization;
using System.Text.Json;

namespace Marrowgate.Engine;

/// <summary>Small values that survive the program: numbers and texts by key, in one file that is replaced as a whole.</summary>
public static class Settings
{
    static readonly Lock gate = new();
    static Dictionary<string, string> values = [];
    static string? file;

    /// <summary>Reads the file of a data folder. A broken one is kept aside, with a line in the log.</summary>
    public static void Open(string folder)
    {
        lock (gate)
        {
            file = Path.Combine(folder, "settings.json");
            values = [];
            if (!File.Exists(file)) return;
            try { values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? []; }
            catch (Exception error)
            {
                Log.Error($"{file} can't be read, starting with none: {error.Message}");
                try { File.Move(file, file + ".broken", true); } catch (IOException) { }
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
            if (values.TryGetValue(key, out var old) && old == text) return;
            values[key] = text;
            Save();
        }
    }

    public static void Delete(string key)
    {
        lock (gate)
            if (values.Remove(key)) Save();
    }

    static void Save()
    {
        if (file is null) return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using (var next = File.Create(file + ".new"))
            {
                JsonSerializer.Serialize(next, values);
                next.Flush(flushToDisk: true);      // else a power cut may leave an empty file under the name
            }
            File.Move(file + ".new", file, true);
        }
        catch (Exception error) { Log.Error($"{file} can't be written: {error.Message}"); }
    }
}
