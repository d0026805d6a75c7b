using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The features that have created their part of this lord, by the names of their classes.</summary>
    public List<string> Parts { get; set; } = [];
}

// The start: everything is read into memory. What can't be read stays in the store as it is.
public sealed partial class Game
{
    readonly List<Row> unreadableLords = [];
    World world = new();

    /// <summary>They keep their number, their name and their place in their account's list.</summary>
    public IReadOnlyList<Row> UnreadableLords => unreadableLords;

    /// <summary>Whoever asks for it may change it: it is compared with its row at the end of the turn.</summary>
    public World World
    {
        get
        {
            world.Changed = true;
            return world;
        }
    }

    /// <summary>The features that give a new lord something.</summary>
    public IEnumerable<Feature> Creators =>
        features.Where(feature => ((Action<Player>)feature.Create).Method.DeclaringType != typeof(Feature));

    public ulong NewPlayerId() => ++World.LastPlayerId;

    /// <summary>All parts for a new lord; for a loaded one, those of the features that have come since.</summary>
    public void CreateParts(Player player)
    {
        foreach (var feature in Creators.Where(feature => !player.Parts.Contains(feature.GetType().Name)))
        {
            feature.Create(player);
            player.Parts.Add(feature.GetType().Name);
        }
    }

    /// <summary>What the owner of a lord who can't be read is told.</summary>
    public string WordsFor(Row lord) =>
        $"{lord.Name}: {{存档无法读取，已原样保留}}" + (store.Copy is { } copy ? $"\n{{上次正常启动时的副本}}: {copy}" : "");

    /// <summary>Reads the store, lets the features begin, and commits what they and the upgrade steps have added.</summary>
    void Load(Action begin)
    {
        var rows = store.ReadAll();
        rows.ForEach(Load);
        begin();
        foreach (var row in rows.Where(row => row.Kind == Player.Kind))
            Complete(row);
        Array.ForEach(features, feature => feature.StartWorld());
        if (unreadableLords.Count == 0)
            KeepCopy();
        Save();
    }

    void Load(Row row)
    {
        try
        {
            if (row.Kind == Player.Kind)
                Players.Add(ReadLord(row));
            else if (row.Kind == Account.Kind)
                Accounts.Add(Read<Account>(row));
            else
                world = row.Kind == World.Kind ? Read<World>(row) : throw new JsonException("this game knows no such kind");
        }
        catch (Exception error) when (row.Kind == Player.Kind)
        {
            SetAside(row, error);
        }
        catch (Exception error)
        {
            throw store.Damaged($"{row.Kind} {row.Id}: {error.Message}", error);
        }
    }

    Player ReadLord(Row row)
    {
        var player = Read<Player>(row);
        if (player.Id != row.Id)
            throw new JsonException($"it holds lord {player.Id}");
        // A renamed feature would pass for a new one, and create its part over what the lord has.
        if (player.Parts.Except(features.Select(feature => feature.GetType().Name)).FirstOrDefault() is { } unknown)
            throw new JsonException($"it has a part of the feature {unknown}, which this game doesn't know");
        return player;
    }

    static T Read<T>(Row row) where T : Document
    {
        var document = SaveFormat.Read<T>(row, SaveFormat.Upgrades);
        document.Stored = SHA256.HashData(row.Json);
        return document;
    }

    void Complete(Row row)
    {
        if (!Players.TryGetValue(row.Id, out var player))
            return;
        try
        {
            CreateParts(player);
        }
        catch (Exception error)
        {
            Players.Remove(player);
            SetAside(row, error);
        }
    }

    void SetAside(Row lord, Exception error)
    {
        unreadableLords.Add(lord);
        Log($"lord {lord.Id} ({lord.Name}) can't be read and is left as it is: {error.Message} The last good copy: {store.Copy ?? "none"}");
    }

    void KeepCopy()
    {
        try
        {
            store.KeepCopy();
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log($"no copy of the store can be kept: {error.Message}");
        }
    }
}
