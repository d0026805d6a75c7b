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
    readonly ConcurrentQueue<(string Name, byte[] File, Action Unsaved)> copies = [];
    readonly Lock writing = new();

    void LoadPlayers()
    {
        foreach (var name in Files.Names(Folder))
        {
            // A file that can't be read stays as it is, and nobody else gets its number.
            if (ulong.TryParse(Path.GetFileNameWithoutExtension(name), out var id))
                nextPlayer = Math.Max(nextPlayer, id + 1);
            try
            {
                if (Files.Read<Player>(name) is { } player)
                    Players.Add(player.Id, player);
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
                Write(copy.Name, copy.File, copy.Unsaved);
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

    void Write(string name, byte[] file, Action unsaved)
    {
        try
        {
            Files.Write(name, file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unsaved();
            Log($"{name} can't be saved: {error.Message}");
        }
    }
}
