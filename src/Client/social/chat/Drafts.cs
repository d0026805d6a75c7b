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

    /// <summary>Lines that are under way. They come back as everybody's do.</summary>
    public readonly List<string> Sent = [];
    /// <summary>Lines that haven't come back. They wait for an empty field, one after the other, and for the player to send them again.</summary>
    public readonly List<string> Lost = [];

    /// <summary>Nothing is under way any more. What was being written comes after what it followed.</summary>
    public void LoseSent()
    {
        if (Sent.Count == 0)
            return;
        Lost.AddRange(Sent);
        if (Words != "")
            Lost.Add(Words);
        Sent.Clear();
        Words = "";
    }

    /// <summary>Whether a lost line stands there now.</summary>
    public bool TakeLost()
    {
        if (Words != "" || Lost.Count == 0)
            return false;
        Words = Lost[0];
        Lost.RemoveAt(0);
        return true;
    }
}

/// <summary>One of the player's own lines, as the server tells it.</summary>
readonly record struct OwnLine(int Channel, ulong Reader, string Words)
{
    public bool IsIn(Draft draft) => draft.Channel == Channel && (draft.Reader == Reader || Channel != ChatChannel.Private);

    /// <summary>Servers clean what they hear.</summary>
    public bool Is(string sent) => sent.Trim() == Words.Trim();
}

/// <summary>
/// What a lord is writing to each channel and to others, and what has been sent and not heard yet. It waits while the chat is closed, and
/// through a lost connection or another language.
/// </summary>
sealed class Drafts
{
    readonly List<Draft> all = [];
    /// <summary>What the history at the next login holds besides these lines has arrived, though its echo was lost.</summary>
    readonly List<OwnLine> told = [];

    /// <summary>What was in the field last. After a lost connection, rather what has been lost.</summary>
    public Draft? Latest { get; private set; }

    public Draft Take(int channel, ulong reader, string name)
    {
        Latest = all.Find(draft => draft.Channel == channel && draft.Reader == reader);
        if (Latest is null)
            all.Add(Latest = new(channel, reader));
        Latest.Name = name;
        return Latest;
    }

    /// <summary>A line has come back. One whose words are unknown must be the oldest, cleaned.</summary>
    public void Hear(OwnLine line)
    {
        if (all.Find(draft => line.IsIn(draft) && draft.Sent.Count > 0) is not { } draft)
        {
            HearHistory([line]);        // some servers tell it like news
            return;
        }
        draft.Sent.RemoveAt(Math.Max(0, draft.Sent.FindIndex(line.Is)));
        told.Add(line);
    }

    public void HearHistory(IEnumerable<OwnLine> lines)
    {
        var known = told.ToList();
        foreach (var line in lines)
        {
            if (known.Remove(line))
                continue;
            told.Add(line);
            if (all.Find(draft => line.IsIn(draft) && draft.Lost.Exists(line.Is)) is { } draft)
                draft.Lost.RemoveAt(draft.Lost.FindIndex(line.Is));
        }
    }

    /// <summary>The connection is gone.</summary>
    public void LoseSent()
    {
        Latest = all.FindLast(draft => draft.Sent.Count > 0) ?? Latest;
        all.ForEach(draft => draft.LoseSent());
    }
}
