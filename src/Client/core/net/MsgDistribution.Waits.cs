namespace Marrowgate.Client;

// Who waits for an answer. A server may refuse by a tip alone, or ask first; but either may be about something else. So the client then
// asks one more question: servers answer in order, and what hasn't been answered before that one never will be.
public sealed partial class MsgDistribution
{
    /// <summary>Every server answers this, since no city could be drawn without it.</summary>
    public const string Question = "CSLogic_GetAllBuildUpTime";
    const string Answer = "SCLogic_GetAllBuildUpTimeBack";

    sealed class Order(string? reply, Action<bool> end)
    {
        public string? Reply => reply;
        /// <summary>With a yes just before the reply is handled, with a no when none will come.</summary>
        public Action<bool> End => end;
        public Func<bool> IsOpen = () => true;
        /// <summary>The question whose answer means no. When something else comes after so long, that means it, too: a button must not stay off for ever.</summary>
        public int Last = int.MaxValue;
        public double Latest = double.MaxValue;
    }

    readonly List<Order> orders = [];
    /// <summary>Other screens ask the same, and an answer to them proves nothing: so all are counted.</summary>
    int asked, answered;
    /// <summary>Requests of all kinds.</summary>
    int sent;

    /// <summary>An order waits for its reply. A no is handed over when it was refused without one.</summary>
    public void Await(string reply, Action<bool> end) => orders.Add(new(reply, end));

    /// <summary>For an order whose reply can't be told by its name, as lines of chat are everybody's.</summary>
    public void AwaitRefusal(Func<bool> isOpen, Action refused) => orders.Add(new(null, _ => refused()) { IsOpen = isOpen });

    /// <summary>
    /// By then everything that was asked for until now has been answered, as far as it ever will be. Without asking, that shows when somebody
    /// else asks.
    /// </summary>
    public void WhenCaughtUp(Action then, bool asks = true)
    {
        var order = new Order(null, _ => then()) { Last = asked + 1 };
        orders.Add(order);
        if (asks)
            AskAbout([order]);
    }

    /// <summary>The one that is under way, and those that wait for it.</summary>
    readonly Queue<Action> inTurn = [];

    /// <summary>
    /// For orders of which each depends on what the last one has changed: it is given when that has been answered. The name of a reply can't tell,
    /// since other orders get the same, and a refused one may get none.
    /// </summary>
    public void InTurn(Action order)
    {
        inTurn.Enqueue(order);
        if (inTurn.Count == 1)
            DoNext();
    }

    void DoNext()
    {
        int before = sent;
        try
        {
            inTurn.Peek()();
        }
        finally     // one that fails doesn't hold up the others
        {
            if (sent > before)
                WhenCaughtUp(EndTurn);
            else
                EndTurn();      // it has asked for nothing, so there is nothing to wait for
        }
    }

    void EndTurn()
    {
        inTurn.Dequeue();
        if (inTurn.Count > 0)
            DoNext();
    }

    internal void Sent(ProtocolBase request)
    {
        sent++;
        if (Is(request, Question))
            asked++;
    }

    void EndWaits(string name)
    {
        End(orders.FindAll(order => order.Reply == name), isReply: true);
        if (name == Answer && answered < asked)
            answered++;
        else if (orders.Exists(order => order.Latest < Clock.Now))
            answered = asked;       // the next answer will be that to the next question again
        End(orders.FindAll(order => order.Last <= answered), isReply: false);
        if (name is "SCLogic_ErrorTip" or "SCLogic_BehaviorAffirm")
            Doubt();
    }

    void Doubt()
    {
        orders.RemoveAll(order => !order.IsOpen());
        var doubted = orders.FindAll(order => order.Last > asked);
        if (MainPanel.instance is null)     // on the title screen nothing can be asked; what comes later is handled all the same
            End(doubted, isReply: false);
        else if (doubted.Count > 0)
            AskAbout(doubted);
    }

    void AskAbout(List<Order> doubted)
    {
        GameMgr.Ask(Question);
        foreach (var order in doubted)
            (order.Last, order.Latest) = (asked, Clock.Now + Connection.Patience);
    }

    void End(List<Order> ended, bool isReply)
    {
        foreach (var order in ended)
            if (orders.Remove(order))
                order.End(isReply);
    }
}
