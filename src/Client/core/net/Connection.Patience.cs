using System.Net.Sockets;

namespace Marrowgate.Client;

// A server that is stuck keeps its connections open. When nothing moves any more, the connection counts as lost.
public sealed partial class Connection
{
    /// <summary>Seconds without progress. Only frames count: a machine that has slept could hear nothing meanwhile.</summary>
    public static float Patience { get; set; } = 30;

    /// <summary>A frame whose length is corrupt swallows the pushes behind it, so a few bytes more are no progress.</summary>
    const int LeastProgress = 4096;

    (Link? Link, int Frames, int Pieces) lastSeen;
    double withoutProgress;

    /// <summary>Since the last request in the game, or since something came.</summary>
    double unanswered;
    (Link? Link, int Frames) lastHeard;
    bool hasAsked, hasProbed;

    bool IsInFrame => Current is { Closed: false, Unread: > 0 };

    /// <summary>
    /// A routine for whoever can't go on without an answer. It ends with the answer, or with the connection when nothing at all comes:
    /// on a slow line what was sent before the answer takes its time.
    /// </summary>
    public IEnumerator<Wait> Expect(Func<bool> hasCome)
    {
        var heard = Heard;
        for (double silent = 0; !hasCome(); silent += Clock.Frame)
        {
            if (heard != Heard)
                (heard, silent) = (Heard, 0);
            bool isOver = HasHungUp && msgDist.IsEmpty;     // what came before the end may be the answer
            if (isOver || silent >= Patience && !IsInFrame)     // so may what is arriving, and that is watched by itself
            {
                GiveUp();
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    (Link?, int) Heard => (Current, Current?.Frames ?? 0);

    void WatchFrame()
    {
        var link = Current;
        var seen = (link, link?.Frames ?? 0, (link?.Unread ?? 0) / LeastProgress);
        if (!IsInFrame || seen != lastSeen)
            (lastSeen, withoutProgress) = (seen, 0);
        else if ((withoutProgress += Clock.Frame) >= Patience)
            GiveUp();
    }

    /// <summary>What has come until now is no answer to this, also when a message that is just being handled has made the client ask.</summary>
    void ExpectAnswer()
    {
        if (lastHeard != Heard)
            (lastHeard, unanswered, hasProbed) = (Heard, 0, false);
        hasAsked = true;
    }

    /// <summary>
    /// Many requests need no answer, and the heartbeat never gets one. So when nothing has come since a request, another goes out that each
    /// server answers.
    /// </summary>
    void WatchAnswers()
    {
        if (lastHeard != Heard)
            (lastHeard, hasAsked) = (Heard, false);
        if (!hasAsked || MainPanel.instance is null)
        {
            (unanswered, hasProbed) = (0, false);
            return;
        }
        unanswered += Clock.Frame;
        if (hasProbed && unanswered >= Patience)
            GiveUp();
        else if (!hasProbed && unanswered >= Patience / 2)
        {
            hasProbed = true;
            GameMgr.Ask(MsgDistribution.Question);
        }
    }

    /// <summary>
    /// Nor does every order. One that is stuck on its way must not be given twice, and one that nobody answers must not keep its button: what
    /// each server answers tells the two apart. What costs something is asked about at once, see <see cref="WatchPayments"/>.
    /// </summary>
    static void WatchOrders()
    {
        if (MainPanel.instance is not null && Stage.Current.IsOrderOverdue())
            GameMgr.Ask(MsgDistribution.Question);
    }

    /// <summary>Seconds until a payment counts as stuck. No line that works takes so long.</summary>
    const double LongestWay = 0.8;

    /// <summary>Seconds in which there were frames: a machine that has slept could hear nothing meanwhile.</summary>
    double awake;
    /// <summary>When each thing was paid for of which the server may not have heard yet, the oldest first.</summary>
    readonly List<double> payments = [];
    bool areStuck;

    /// <summary>
    /// Nobody can tell which payment a message answers, but who has answered a later question has heard of it. Should that answer be lost, the
    /// next click asks once more.
    /// </summary>
    void WatchPayments()
    {
        var clicks = Stage.Current.Payments;
        if (areStuck && !clicks.AreStuck)
            payments.RemoveAll(IsLate);     // the server talks again
        awake += Clock.Frame;
        if (clicks.TakeNew() && MainPanel.instance is not null)
            Remember(awake);
        clicks.AreStuck = areStuck = payments.Count > 0 && IsLate(payments[0]);
        if (!clicks.TakeStopped())
            return;
        GameMgr.Instance.XFTip("{正在等待服务器回应}");
        GameMgr.Ask(MsgDistribution.Question);
    }

    /// <summary>In <see cref="WatchPayments"/> itself this lambda would take memory in every frame.</summary>
    void Remember(double payment)
    {
        payments.Add(payment);
        msgDist.WhenCaughtUp(() => payments.Remove(payment));
    }

    bool IsLate(double payment) => awake >= payment + LongestWay;

    /// <summary>Linux goes on for a quarter of an hour with what nobody acknowledges, and the heartbeats keep it from asking whether anybody is there.</summary>
    static void LimitSilence(Socket socket)
    {
        const int tcp = 6, userTimeout = 18;
        if (OperatingSystem.IsLinux())
            socket.SetRawSocketOption(tcp, userTimeout, BitConverter.GetBytes((int)(Patience * 1000)));
    }

    void GiveUp() => Fail(Current, connecting: false);
}
