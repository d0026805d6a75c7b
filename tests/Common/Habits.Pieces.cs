/*
 * Cuts one outgoing list message into several that carry one entry each. InPieces picks the way by
 * the message's name: lists that add are split under their own name, lists that replace keep their
 * first entry and let the rest follow as news, and battle maps are read and written anew troop by
 * troop. EntriesOf does the cutting by stepping over each entry with a skip action and copying the
 * raw bytes passed, so every skip must match the layout of its entry exactly. Messages that need
 * no cutting are returned as they came.
 */
using Marrowgate.Shared;

namespace Marrowgate.Tests;

// Lists come as several messages of one entry each, where that leaves the client with the same.
public sealed partial class Habits
{
    /// <summary>These add to what is known, so each entry can come in a list of its own. All their entries have so many bytes.</summary>
    static readonly Dictionary<string, int> addingLists = new()
    {
        ["SCLogic_SourcesInfoBack"] = 20, ["SCLogic_BarbarinsInfoBack"] = 12, ["SCLogic_BossInfoBack"] = 28,
        ["SCLogic_TFFightBattleInfo"] = 52, ["SCLogic_PFAllBattleInfos"] = 52,
        ["SCLogic_UpdateHeroDate"] = 92, ["SCLogic_CostHero"] = 4, ["SCLogic_CostProp"] = 8,
        ["SCLogic_GetStoreSoldier"] = 16, ["SCLogic_CostStoreSoldier"] = 16, ["SCLogic_UpdateStoreSoldier"] = 20,
        ["SCLogic_UpdateMailInfo"] = 16, ["SCLogic_DeleteMail"] = 8, ["SCLogic_ReadFightGrand"] = 12, ["SCLogic_DeleteReadFightGrand"] = 8,
    };

    List<ProtocolBytes> InPieces(ProtocolBytes message)
    {
        string name = message.GetString(0);
        // Each piece keeps the name and is a list of one: three entries of SCLogic_CostProp, 24
        // bytes behind the count, become three messages with count 1 and 8 bytes each.
        if (addingLists.TryGetValue(name, out int bytes))
            return Split(message, list => list.Skip(bytes), (reader, entry) => Piece(name, reader, 1, entry));
        if (name == "SCLogic_MoveTroopsInfoBack")
            return Split(message, SkipMarch, (reader, entry) => Piece(name, reader, 1, entry));
        if (name == "SCLogic_AllTroopsInMap")
            return TroopByTroop(message);
        if (name == "SCLogic_PFAllInfoBack")
            return SmallMapTroopByTroop(message);
        // While Repeat runs, isEntering still holds the value of the request before, so without
        // this check a list repeated after the entry would be told as news again.
        return isRepeating ? [message] : FirstThenNews(message, name);
    }

    // ---- lists that replace what is known ----

    /// <summary>The list holds one entry, and the others follow as news do. None of these news shows the player anything.</summary>
    List<ProtocolBytes> FirstThenNews(ProtocolBytes message, string name)
    {
        if (name == "SCLogic_FightBattleInfoBack")
            return Follow(list => list.Skip(20), (reader, entry) => [Piece("SCLogic_OneFightBattleInfoBack", reader, null, entry)]);
        if (name == "SCLogic_RebelsInfoBack")
            return Follow(SkipRebel, (reader, entry) => [Piece("SCLogic_OneRebelsInfoBack", reader, null, entry)]);
        // The two lists above are cut at any time, those below only while CSLogic_GetUserInfo is
        // being answered.
        if (!isEntering)
            return [message];
        return name switch
        {
            "SCLogic_StoreSkillDateBack" => Follow(list => list.Skip(20), (reader, entry) => [Piece("SCLogic_GetNewStoreSkill", reader, null, entry)]),
            "SCLogic_StoreSoldierDateBack" => Follow(list => list.Skip(16), (reader, entry) => [Piece("SCLogic_GetStoreSoldier", reader, 1, entry)]),
            "SCLogic_ScienceDateBack" => Follow(list => list.Skip(16), (reader, entry) => [Piece("SCLogic_GetNewScience", reader, null, [.. entry, .. new byte[8]])]),
            "SCLogic_BuildDateBack" => Follow(list => list.Skip(32), (reader, entry) => [Piece("SCLogic_GetNewBuild", reader, null, AsNewBuilding(entry))]),
            "SCLogic_TroopsDateBack" => Follow(SkipTroop, NewTroop),
            _ => [message],
        };

        // The first entry goes out under the list's own name with count 1, so it still replaces
        // what was known and must come before the news. One entry may need several messages: three
        // troops make 1 + 2 * 3 = 7. A list of none or one stays whole.
        List<ProtocolBytes> Follow(Action<ProtocolBytes> skip, Func<ulong, byte[], IEnumerable<ProtocolBytes>> tell)
        {
            var entries = EntriesOf(message, skip, out ulong reader);
            return entries.Count < 2 ? [message] : [Piece(name, reader, 1, entries[0]), .. entries.Skip(1).SelectMany(entry => tell(reader, entry))];
        }
    }

    /// <summary>Seconds left stand behind the level there, and how long the work takes in all at the end.</summary>
    static byte[] AsNewBuilding(byte[] entry) => [.. entry[..12], .. entry[24..], .. entry[12..24], .. entry[24..28]];

    /// <summary>
    /// SCLogic_GetNewTroops must come first, as it introduces the number that both updates refer
    /// to. The goods run from byte 24 to the end, since their length varies.
    /// </summary>
    static IEnumerable<ProtocolBytes> NewTroop(ulong reader, byte[] entry)
    {
        const int whereabouts = 1, goods = 2;
        byte[] number = entry[..4], state = entry[12..16];
        yield return Piece("SCLogic_GetNewTroops", reader, null, [.. number, .. state]);
        yield return Piece("SCLogic_UpdateTroops", reader, null, [.. number, .. BitConverter.GetBytes(whereabouts), .. entry[4..16]]);
        yield return Piece("SCLogic_UpdateTroops", reader, null, [.. number, .. BitConverter.GetBytes(goods), .. entry[24..]]);
    }

    // ---- battle maps ----

    static List<ProtocolBytes> TroopByTroop(ProtocolBytes message)
    {
        // The head has to be read first, because the snapshot starts right behind it.
        ulong reader = ReadHead(message);
        var map = SiegeSnapshot.Read(message);
        return
        [
            Message("SCLogic_AllTroopsInMap", reader, (map with { Troops = [.. map.Troops.Take(1)] }).Write),
            .. map.Troops.Skip(1).Select(troop => Message("SCLogic_CFListTroopsInfo", reader, list => CityFightTroopsBaseData.WriteList(list, [troop]))),
        ];
    }

    static List<ProtocolBytes> SmallMapTroopByTroop(ProtocolBytes message)
    {
        ulong reader = ReadHead(message);
        var map = SmallMapSnapshot.Read(message);
        // Here each message is a whole snapshot with a single troop, and the rest of the map is
        // repeated in all of them.
        return map.Troops.Count < 2 ? [message] : map.Troops.ConvertAll(troop => Message("SCLogic_PFAllInfoBack", reader, (map with { Troops = [troop] }).Write));
    }

    // ---- the bytes of an entry ----

    static List<ProtocolBytes> Split(ProtocolBytes message, Action<ProtocolBytes> skip, Func<ulong, byte[], ProtocolBytes> tell)
    {
        var entries = EntriesOf(message, skip, out ulong reader);
        return entries.Count < 2 ? [message] : entries.ConvertAll(entry => tell(reader, entry));
    }

    /// <summary>
    /// Leaves the message read up to the end of its list. A count of zero gives no entries.
    /// </summary>
    static List<byte[]> EntriesOf(ProtocolBytes message, Action<ProtocolBytes> skip, out ulong reader)
    {
        reader = ReadHead(message);
        List<byte[]> entries = [];
        for (int left = message.GetInt(); left > 0; left--)
        {
            // BytesRead counts from the start of the encoded message, name included, so it serves
            // as an index into Encode().
            int start = message.BytesRead;
            skip(message);
            entries.Add(message.Encode()![start..message.BytesRead]);
        }
        return entries;
    }

    /// <summary>
    /// Begin rewinds first, since the message may have been read before. Afterwards the offset
    /// stands at the count, or at the body of a map.
    /// </summary>
    static ulong ReadHead(ProtocolBytes message)
    {
        Begin(message);
        return message.GetULong();
    }

    static void SkipMarch(ProtocolBytes list)
    {
        list.Skip(32);
        ArmyMoveBaseWayInfo.ReadWay(list);
    }

    /// <summary>
    /// The text at the end makes these entries differ in length, so no fixed number of bytes would
    /// do.
    /// </summary>
    static void SkipRebel(ProtocolBytes list)
    {
        list.Skip(40);
        list.GetString();
    }

    static void SkipTroop(ProtocolBytes list)
    {
        list.Skip(24);
        list.GetProps();
    }

    static ProtocolBytes Message(string name, ulong reader, Action<ProtocolBytes> write)
    {
        var message = new ProtocolBytes(name);
        message.AddULong(reader);
        write(message);
        return message;
    }

    /// <param name="count">Null for a message that is no list.</param>
    static ProtocolBytes Piece(string name, ulong reader, int? count, byte[] entry) => Message(name, reader, piece =>
    {
        if (count is { } entries)
            piece.AddInt(entries);
        // The bytes go in as they are, without a length, so the entry must already have the layout
        // that the named message expects.
        foreach (byte part in entry)
            piece.AddByte(part);
    });
}

static class MessageBytes
{
    public static void Skip(this ProtocolBytes message, int bytes)
    {
        // Reading is what moves the offset that EntriesOf measures by.
        for (; bytes > 0; bytes--)
            message.GetByte();
    }
}
