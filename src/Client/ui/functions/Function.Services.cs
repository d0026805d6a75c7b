using System.Globalization;

namespace Marrowgate.Client;

public sealed partial class Function
{
    // ---- lists of ids in the stored settings, joined by "_" ----

    public List<ulong> ReadLocalIntList(string Key)
    {
        var ids = new List<ulong>();
        foreach (var piece in Settings.Get(Key, "").Split('_'))
            if (ulong.TryParse(piece, CultureInfo.InvariantCulture, out ulong id)) ids.Add(id);
            else if (int.TryParse(piece, CultureInfo.InvariantCulture, out int old)) ids.Add((uint)old);
        return ids;
    }

    public void AddLocalIntList(string Key, ulong Value)
    {
        if (Holds(ReadLocalIntList(Key), Value)) return;
        string stored = Settings.Get(Key, "");
        Settings.Set(Key, stored == "" ? $"{Value}" : $"{stored}_{Value}");
    }

    public void RemoveLocalIntList(string Key, ulong Value)
    {
        var ids = ReadLocalIntList(Key);
        int at = ids.FindIndex(entry => IsSame(entry, Value));
        if (at < 0) return;
        ids.RemoveAt(at);
        if (ids.Count == 0) Settings.Delete(Key);
        else Settings.Set(Key, string.Join('_', ids));
    }

    /// <summary>Whether a list of players, such as the blocked ones, holds this player.</summary>
    public static bool Holds(List<ulong> ids, ulong id) => ids.Exists(entry => IsSame(entry, id));

    /// <summary>Lists once kept only the lower half of an id.</summary>
    static bool IsSame(ulong entry, ulong id) => entry == id || (entry <= uint.MaxValue && entry == (uint)id);

    // ---- what players write ----

    string[]? StrSplit;

    /// <summary>The words that nobody may send: one a line.</summary>
    public void StringLimit()
    {
        using var file = typeof(Function).Assembly.GetManifestResourceStream("insults.txt")!;
        using var reader = new StreamReader(file);
        StrSplit = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    /// <summary>Whether a text must not be sent.</summary>
    public bool IsLimit(string str)
    {
        if (StrSplit is null) StringLimit();
        string text = str.Replace('\u3000', '\u00A0');
        return text.Any(c => c is >= '\uFF10' and <= '\uFF19')
            || StrSplit!.Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    public bool IsSafeStr(string str) => str.AsSpan().IndexOfAny("-|;,/()[]}{%@*!'") < 0;

    // ---- the rest ----

    /// <summary>From start up to, but not including, end_1.</summary>
    public int GetRandomNext(int start, int end_1) => Random.Shared.Next(start, end_1);

    /// <summary>The platform as the login messages name it.</summary>
    public byte GetNowPlatform() => OperatingSystem.IsAndroid() ? (byte)1 : OperatingSystem.IsIOS() ? (byte)2 : OperatingSystem.IsWindows() ? (byte)3 : (byte)0;

    /// <summary>Of records: nothing in the copy is shared with the original.</summary>
    public T? DeepCopy<T>(T obj) => Serialization.GetInstance.DeepCopy(obj);
}
