using System.Globalization;

namespace Marrowgate.Client;

// Lists of ids in the stored settings, joined by "_": the players whose chat is blocked.
public sealed partial class Function
{
    public List<ulong> ReadLocalIntList(string Key)
    {
        var ids = new List<ulong>();
        foreach (var piece in Settings.Get(Key, "").Split('_'))
            if (ulong.TryParse(piece, CultureInfo.InvariantCulture, out ulong id))
                ids.Add(id);
            else if (int.TryParse(piece, CultureInfo.InvariantCulture, out int old))
                ids.Add((uint)old);
        return ids;
    }

    public void AddLocalIntList(string Key, ulong Value)
    {
        if (Holds(ReadLocalIntList(Key), Value))
            return;
        string stored = Settings.Get(Key, "");
        Settings.Set(Key, stored == "" ? $"{Value}" : $"{stored}_{Value}");
    }

    public void RemoveLocalIntList(string Key, ulong Value)
    {
        var ids = ReadLocalIntList(Key);
        if (RemoveFrom(ids, Value) == 0)
            return;
        if (ids.Count == 0)
            Settings.Delete(Key);
        else
            Settings.Set(Key, string.Join('_', ids));
    }

    /// <summary>Whether a list of players, such as the blocked ones, holds this player.</summary>
    public static bool Holds(List<ulong> ids, ulong id) => ids.Exists(entry => IsSame(entry, id));

    /// <summary>Takes out every entry that stands for this player, and says how many there were.</summary>
    public static int RemoveFrom(List<ulong> ids, ulong id) => ids.RemoveAll(entry => IsSame(entry, id));

    /// <summary>Lists once kept only the lower half of an id.</summary>
    static bool IsSame(ulong entry, ulong id) => entry == id || (entry <= uint.MaxValue && entry == (uint)id);
}
