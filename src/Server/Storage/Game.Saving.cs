using System.Security.Cryptography;

namespace Marrowgate.Server;

// The server works in turns: a request, a second of the clock. What a turn has changed is committed together, and only
// then do its messages leave. While the store can't be written they wait, and each later turn tries again.
public sealed partial class Game
{
    /// <summary>What a player is told whose messages have to wait.</summary>
    public const string NotSaved = "{服务器现在无法保存，请稍后再试}";
    /// <summary>So many documents are compared each second though nobody has touched them.</summary>
    const int SweptEachSecond = 8;

    readonly Store store;
    int swept;
    bool isInTurn, isStuck, isClosed;

    public Outbox Outbox { get; } = new();
    /// <summary>Where the store lies.</summary>
    public string Folder => store.Folder;

    IEnumerable<Document> Documents => [world, .. Accounts.All, .. Players.Values];

    /// <summary>Compares everything with the store, touched or not.</summary>
    public void Save() => Turn(TouchAll);

    /// <summary>The last turn: whatever comes later is dropped, unanswered.</summary>
    public void Close()
    {
        lock (gate)
        {
            Save();
            isClosed = true;
        }
    }

    /// <summary>Turns within this one are part of it.</summary>
    internal void Turn(Action work)
    {
        lock (gate)
        {
            if (isClosed)
                return;
            var isOutermost = !isInTurn;
            isInTurn = true;
            try
            {
                work();
            }
            finally
            {
                if (isOutermost)
                    EndTurn();
            }
        }
    }

    void EndTurn()
    {
        isInTurn = false;
        try
        {
            Commit();
        }
        catch (Exception error)
        {
            if (!isStuck)
                Log($"nothing can be saved, and all answers wait: {error.Message}");
            isStuck = true;
            Outbox.Excuse(NotSaved);
            return;
        }
        isStuck = false;
        Outbox.Release();
    }

    void Commit()
    {
        var touched = Documents.Where(document => document.Changed).ToList();
        var changes = (
            from document in touched
            let row = document.ToRow()
            let hash = SHA256.HashData(row.Json)
            where !hash.SequenceEqual(document.Stored)
            select (document, row, hash)).ToList();
        if (changes.Count > 0)
            store.Commit(changes.Select(change => change.row));
        changes.ForEach(change => change.document.Stored = change.hash);
        touched.ForEach(document => document.Changed = false);
    }

    /// <summary>For what only reads: the lords it touches don't count as changed for that.</summary>
    void Look(Action read)
    {
        var changed = Players.Values.Where(lord => lord.Changed).ToHashSet();
        read();
        foreach (var lord in Players.Values)
            lord.Changed = changed.Contains(lord);
    }

    void TouchAll()
    {
        foreach (var document in Documents)
            document.Changed = true;
    }

    /// <summary>Finds, in time, what a feature has changed without a word to anybody.</summary>
    void Sweep()
    {
        var all = Documents.ToList();
        for (var count = 0; count < SweptEachSecond; count++)
            all[swept = (swept + 1) % all.Count].Changed = true;
    }
}
