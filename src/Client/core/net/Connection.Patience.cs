namespace Marrowgate.Client;

// A server that is stuck keeps its connections open. When nothing moves any more, the connection counts as lost.
public sealed partial class Connection
{
    /// <summary>Seconds without progress. Only frames count: a machine that has slept could hear nothing meanwhile.</summary>
    public const float Patience = 30;

    /// <summary>A frame whose length is corrupt swallows the pushes behind it, so a few bytes more are no progress.</summary>
    const int LeastProgress = 4096;

    (Link? Link, int Frames, int Pieces) lastSeen;
    double withoutProgress;

    bool IsInFrame => Current is { Closed: false, Unread: > 0 };

    /// <summary>A routine for whoever can't go on without an answer. It ends with the answer, or with the connection.</summary>
    public IEnumerator<Wait> Expect(Func<bool> hasCome)
    {
        for (double waited = 0; !hasCome(); waited += Clock.Frame)
        {
            if (waited >= Patience && !IsInFrame)     // what is arriving may be the answer, and is watched by itself
            {
                GiveUp();
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    void WatchFrame()
    {
        var link = Current;
        var seen = (link, link?.Frames ?? 0, (link?.Unread ?? 0) / LeastProgress);
        if (!IsInFrame || seen != lastSeen)
            (lastSeen, withoutProgress) = (seen, 0);
        else if ((withoutProgress += Clock.Frame) >= Patience)
            GiveUp();
    }

    void GiveUp() => Fail(Current, connecting: false);
}
