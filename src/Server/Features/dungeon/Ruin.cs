using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

/// <summary>A ruin at one difficulty: its map, who guards it and what it hides.</summary>
public sealed class Ruin(Tables tables, TeamMapKey key)
{
    /// <summary>Types of "AiInfo": the monsters of the first ruin, and the troops of invented lords.</summary>
    const int FirstMonsters = 31, Companions = 34;

    public TeamMapKey Key => key;
    public int Difficulty => key.diffcult;
    public int Tickets => Difficulty;
    public int Seats => RoomRules.SeatsFor(Difficulty);
    public string Name => $"{tables.LandFace(key.mapNum)!.LandFaceName}-{RoomRules.NameOf(Difficulty)}";
    int Depth => key.mapNum - RoomRules.FirstRuin;

    public TeamFightMapData Layout => field ??= TeamFightMapData.Read(key, LayoutTexts.Of(key.Asset))!;

    /// <summary>The group that stands on each enemy cell of the layout.</summary>
    public IEnumerable<(TeamFightMapItem Post, BTAIInfo Row)> Monsters =>
        Layout.AiItems.Select((post, at) => (post, tables.btAiInfosDic[new(FirstMonsters + Depth, Difficulty, at + 1)]));

    /// <summary>The troops that invented lords bring, no two of a room the same.</summary>
    public IEnumerable<BTAIInfo> Company => Enumerable.Range(1, Seats).Select(seat => tables.btAiInfosDic[new(Companions, Difficulty, seat)]);

    /// <summary>What a victory gives to each member. A ticket is worth more in a harder ruin.</summary>
    public Prop[] Treasure
    {
        get
        {
            var worth = Tickets * (3 + Difficulty + Depth);
            return [new(CopperChest + Difficulty - 1, Tickets), new(Journal, worth), new(BambooSlips, worth / 2), new(Gold, 500 * worth), new(Rubies, 5 * worth)];
        }
    }
}
