namespace Marrowgate.Client;

/// <summary>Words that are not sent yet, and those whom they are for.</summary>
sealed class Draft(int channel, ulong reader)
{
    /// <summary>Instead of a channel: a letter to every member of the union.</summary>
    public const int ToAll = 0;

    public int Channel => channel;
    /// <summary>The lord to whom a letter goes, or the union: what is meant for one isn't for the next.</summary>
    public ulong Reader => reader;
    public string Name = "", Words = "";

    /// <summary>Lines that have been sent and haven't come back yet, as everybody's do.</summary>
    public readonly List<string> Sent = [];

    /// <summary>They stand before what has been written since.</summary>
    public void TakeBack()
    {
        Words = string.Concat(Sent.Select(line => line + " ")) + Words;
        Sent.Clear();
    }
}

/// <summary>What the player is writing to each channel and lord. It waits while the chat is closed, and through a lost connection or another language.</summary>
sealed class Drafts
{
    readonly List<Draft> all = [];
    (short, ulong) writer;
    Draft? latest;

    /// <summary>What was in the field last. Another account's words are forgotten.</summary>
    public Draft? LatestOf(Player player)
    {
        if (writer == (player.ZoneId, player.UserId))
            return latest;
        writer = (player.ZoneId, player.UserId);
        all.Clear();
        return latest = null;
    }

    public Draft Take(int channel, ulong reader, string name)
    {
        latest = all.Find(draft => draft.Channel == channel && draft.Reader == reader);
        if (latest is null)
            all.Add(latest = new(channel, reader));
        latest.Name = name;
        return latest;
    }

    /// <summary>A line of the player's has come back. Servers clean what they hear, so the words may differ.</summary>
    public void Arrived(int channel, ulong reader, string words)
    {
        if (all.Find(draft => draft.Channel == channel && (draft.Reader == reader || reader == 0) && draft.Sent.Count > 0) is { } draft)
            draft.Sent.RemoveAt(Math.Max(0, draft.Sent.FindIndex(sent => sent.Trim() == words)));
    }

    /// <summary>Every letter to all is answered by a tip.</summary>
    public void Answered() => all.Find(draft => draft.Channel == Draft.ToAll)?.Sent.Clear();

    /// <summary>The connection is gone, and what hasn't come back with it: the player finds it in the field.</summary>
    public void TakeBack()
    {
        latest = all.FindLast(draft => draft.Sent.Count > 0) ?? latest;
        all.ForEach(draft => draft.TakeBack());
    }
}
