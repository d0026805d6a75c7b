using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <param name="Lord">0 for a computer opponent.</param>
public sealed record BattleSide(ulong Lord, string Name, int Picture, int Frame, List<Fighter> Fighters)
{
    /// <summary>The lord's union at the time of the fight.</summary>
    public int UnionId { get; init; }
    public string UnionName { get; init; } = "";

    /// <param name="experience">What each hero has gained.</param>
    public static BattleSide Of(Player lord, FightSide side, int experience = 0) =>
        new(lord.Id, lord.Name, lord.HeadPicture, lord.HeadFrame, side.Fighters.ConvertAll(fighter => fighter with { Experience = experience }));

    /// <summary>A computer opponent shows the head of its commander.</summary>
    public static BattleSide Of(string name, FightSide side) => new(0, name, side.Fighters[0].Hero, PropIds.PlainFrame, side.Fighters);

    /// <summary>As it has fared in both fights, in which the same heroes led it.</summary>
    public BattleSide After(BattleSide earlier) => this with { Fighters = [.. Fighters.Zip(earlier.Fighters, (now, before) => now.After(before))] };
}

/// <summary>The report of a fight, or of all that two troops fought in one meeting.</summary>
public sealed class Battle
{
    public ulong Id { get; init; }
    public BattleSide Attacker { get; init; } = null!;
    public BattleSide Defender { get; init; } = null!;
    public Vector2Int Place { get; init; }
    public DateTime At { get; init; }
    /// <summary>A <see cref="FightResult"/>.</summary>
    public int Result { get; init; }
    public bool IsRead { get; set; }
    /// <summary>A lord is saved whole with each change, and as plain text these would be most of him.</summary>
    public byte[] PackedLines { get; init; } = [];

    [JsonIgnore]
    public List<string> Lines
    {
        get
        {
            if (PackedLines.Length == 0)
                return [];
            using var unpacked = new BrotliStream(new MemoryStream(PackedLines), CompressionMode.Decompress);
            return JsonSerializer.Deserialize<List<string>>(unpacked)!;
        }
        init
        {
            var packed = new MemoryStream();
            using (var packer = new BrotliStream(packed, CompressionLevel.Optimal))
                JsonSerializer.Serialize(packer, value, SaveFormat.Json);
            PackedLines = packed.ToArray();
        }
    }

    /// <summary>Both as one.</summary>
    public Battle After(Battle earlier) => new()
    {
        Id = Id, Attacker = Attacker.After(earlier.Attacker), Defender = Defender.After(earlier.Defender), Place = Place, At = At, Result = Result,
        Lines = [.. earlier.Lines, .. Lines],
    };
}
