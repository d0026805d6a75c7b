namespace Marrowgate.Client;

/// <summary>A line that was sent. Two may have the same words.</summary>
sealed class SentLine(string words, bool mayBeLong)
{
    public string Words => words;
    public bool MayBeLong => mayBeLong;
    /// <summary>The connection broke before the server had said anything of it.</summary>
    public bool IsDoubtful;
}

/// <summary>Words that are not sent yet, and those whom they are for.</summary>
sealed class Draft(int channel, ulong reader)
{
    /// <summary>Instead of a channel: a letter to every member of the union.</summary>
    public const int ToAll = 0;

    public int Channel => channel;
    /// <summary>The lord to whom a letter goes, or the union: what is meant for one isn't for the next.</summary>
    public ulong Reader => reader;
    public string Name = "", Words = "";
    /// <summary>Another screen has begun it, as a letter. What follows that is talk.</summary>
    public bool MayBeLong { get => field || channel == ToAll; set; }

    /// <summary>Lines that are under way. They come back as everybody's do.</summary>
    public readonly List<SentLine> Sent = [];
    /// <summary>Refused or lost. Each time the player opens their channel, one comes into the empty field, to be sent again.</summary>
    readonly List<SentLine> returned = [];
    /// <summary>The last of them that has come into the field.</summary>
    SentLine? offered;

    public bool HasWords => Words != "" || returned.Count > 0;

    public SentLine Send(string words)
    {
        var line = new SentLine(words, MayBeLong);
        Sent.Add(line);
        MayBeLong = false;
        return line;
    }

    /// <summary>It stands in the field again, unless the player has gone on writing.</summary>
    public void Refuse(SentLine line)
    {
        if (!Sent.Remove(line))
            return;
        if (Words == "")
            Offer(line);
        else
            returned.Add(line);
    }

    /// <summary>Nothing is under way any more. What was being written stays in front.</summary>
    public void LoseSent()
    {
        Sent.ForEach(line => line.IsDoubtful = true);
        returned.InsertRange(0, Sent);
        Sent.Clear();
    }

    /// <summary>The line that stands there now, if one had to wait.</summary>
    public SentLine? TakeReturned()
    {
        if (Words != "" || returned.Count == 0)
            return null;
        Offer(returned[0]);
        returned.RemoveAt(0);
        return offered;
    }

    void Offer(SentLine line) => (offered, Words, MayBeLong) = (line, line.Words, line.MayBeLong || MayBeLong);

    /// <summary>A line has come back. One whose words are unknown must be the oldest, cleaned.</summary>
    public void Hear(OwnLine line)
    {
        int at = Sent.FindIndex(line.Is);
        if (at >= 0 || !Withdraw(line))
            Sent.RemoveAt(Math.Max(0, at));
    }

    /// <summary>A returned line has arrived after all. False when there is none with these words, or the player has changed it.</summary>
    public bool Withdraw(OwnLine line)
    {
        if (returned.Find(line.Is) is { } waiting)
            return returned.Remove(waiting);
        if (offered is null || offered.Words != Words || !line.Is(offered))
            return false;
        (Words, offered) = ("", null);
        return true;
    }
}

/// <summary>One of the player's own lines, as the server tells it.</summary>
readonly record struct OwnLine(int Channel, ulong Reader, string Words)
{
    public bool IsIn(Draft draft) => draft.Channel == Channel && (draft.Reader == Reader || Channel != ChatChannel.Private);

    /// <summary>Servers clean what they hear.</summary>
    public bool Is(SentLine sent) => sent.Words.Trim() == Words.Trim();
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

    /// <summary>What was in the field last. If nothing was, after a lost connection rather what has been lost.</summary>
    public Draft? Latest { get; private set; }

    public Draft Take(int channel, ulong reader, string name)
    {
        Latest = all.Find(draft => draft.Channel == channel && draft.Reader == reader);
        if (Latest is null)
            all.Add(Latest = new(channel, reader));
        Latest.Name = name;
        return Latest;
    }

    public void Hear(OwnLine line)
    {
        if (all.Find(draft => line.IsIn(draft) && draft.Sent.Count > 0) is not { } draft)
        {
            HearHistory([line]);        // some servers tell it like news
            return;
        }
        draft.Hear(line);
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
            _ = all.Exists(draft => line.IsIn(draft) && draft.Withdraw(line));
        }
    }

    /// <summary>The connection is gone.</summary>
    public void LoseSent()
    {
        if (Latest is not ({ Words: not "" } or { Sent.Count: > 0 }))
            Latest = all.FindLast(draft => draft.Sent.Count > 0) ?? Latest;
        all.ForEach(draft => draft.LoseSent());
    }
}
