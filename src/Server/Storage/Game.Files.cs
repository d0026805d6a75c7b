using System.Collections.Concurrent;

namespace Marrowgate.Server;

// One file for each player, and one for all accounts.
public sealed partial class Game
{
    /// <summary>What a player is told whose account or lord couldn't be written.</summary>
    public const string NotSaved = "{服务器现在无法保存,请稍后再试}";
    const string Folder = "players";
    const string AccountFile = "accounts.json";
    ulong nextPlayer = 100_001;

    /// <summary>What has changed, as it stood between two requests, in the order in which it must reach the disk.</summary>
    readonly ConcurrentQueue<(string Name, byte[] File, Action Keep)> copies = [];
    readonly Lock writing = new();
    /// <summary>Files that can't be written now. The log hears of each once, not every second.</summary>
    readonly HashSet<string> unsaved = [];

    public ulong NewPlayerId() => nextPlayer++;

    void LoadPlayers()
    {
        foreach (var name in Files.Names(Folder))
        {
            // A file that can't be read stays as it is, and nobody else gets its number.
            if (ulong.TryParse(Path.GetFileNameWithoutExtension(name), out var id))
                nextPlayer = Math.Max(nextPlayer, id + 1);
            try
            {
                var isTheirs = Files.Read<Player>(name) is { } player && player.Id == id && Players.TryAdd(id, player);
                if (!isTheirs)
                    Log($"{name} is left alone: it isn't the file of the player in it");     // someone's own copy, mostly
            }
            catch (IOException error)
            {
                Log(error.Message);
            }
        }
    }

    /// <summary>
    /// Writes what has changed: every second, and before a player is told of an account or a lord of theirs. What can't be
    /// written now is tried again the next time.
    /// </summary>
    public void Save()
    {
        lock (gate)
            CopyChanges();
        // Nobody takes the gate while writing, so a request may wait here for its own copy.
        lock (writing)
            while (copies.TryDequeue(out var copy))
                Write(copy.Name, copy.File, copy.Keep);
    }

    void CopyChanges()
    {
        if (Accounts.Changed)
            copies.Enqueue((AccountFile, JsonFiles.Bytes(Accounts.All), () => Accounts.Changed = true));
        Accounts.Changed = false;
        foreach (var player in Players.Values.Where(player => player.Changed))
        {
            copies.Enqueue((Path.Combine(Folder, $"{player.Id}.json"), JsonFiles.Bytes(player), () => player.Changed = true));
            player.Changed = false;
        }
    }

    void Write(string name, byte[] file, Action keep)
    {
        try
        {
            Files.Write(name, file);
            unsaved.Remove(name);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            keep();
            if (unsaved.Add(name))
                Log($"{name} can't be saved: {error.Message}");
        }
    }
}
