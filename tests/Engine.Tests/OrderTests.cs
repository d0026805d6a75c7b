/*
 * Finds out which clicks on ordering buttons are taken as new orders and which as repeats by
 * mistake. Buy makes a button whose click goes through Order, which notes it in ordered and tells
 * the stage; a coroutine then plays the server, applying the answer and calling Answered.
 * ClickAfter clicks one fixed point after given pauses, so it hits whatever lies there by then.
 * Time moves only through Advance, which makes the pauses in the cases exact to a step. Payments
 * are watched through stage.Payments, whose flags the tests take after the clicks.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>Buttons that order something of a server, which answers late or never: which clicks order once more?</summary>
public sealed class OrderTests : SkinRun
{
    /// <summary>
    /// A plain delay in seconds, longer than the tests that use it run, and not a special value.
    /// </summary>
    const float Never = 99;
    /// <summary>
    /// Things made without a position lie in the middle of the screen, so they stack up here and
    /// the newest is on top.
    /// </summary>
    static readonly Vector2 Here = new(640, 360);

    readonly List<string> ordered = [];

    Node Thing(string name, Vector2 size = default)
    {
        var node = new Node(name, stage.Root) { Size = size == default ? new(200, 40) : size };
        node.Add<Image>();
        return node;
    }

    /// <summary>
    /// Orders are noted and reported to the stage together. A handler that only added to the list
    /// would leave the stage unaware that anything was ordered.
    /// </summary>
    void Order(string what)
    {
        ordered.Add(what);
        stage.Ordered();
    }

    Button Buy(bool free = false, float late = Never, Action? answer = null, bool usesUp = false)
    {
        var button = (Button)Thing("Buy").Add(new Button { Free = free, Costs = !free, UsesUp = usesUp, ActsOn = 1 });
        button.Node.Add<Text>().Content = usesUp ? "x20" : "";
        button.Clicked += () =>
        {
            // Notes what the button acted on at the moment of the click, so the list shows whether
            // a later click hit the next thing instead.
            Order($"{button.ActsOn}");
            button.Run(Answer());
        };
        // The pointer rests on the button for a second, so that the first click isn't taken for
        // one on something that has only just appeared.
        stage.Move(Here);
        stage.Advance(1);
        return button;

        IEnumerator<Wait> Answer()
        {
            // A delay of 0 still takes one frame. The answer's effect comes before Answered, so
            // the stage hears of it with the change already made.
            yield return late > 0 ? Wait.Seconds(late) : Wait.Frame;
            answer?.Invoke();
            stage.Answered();
        }
    }

    void ClickAfter(params float[] pauses)
    {
        foreach (float pause in pauses)
        {
            // Rounds the pause to steps of 0.02 s: 0.12 makes 6, and 0.15, being 7.5, makes 8. A
            // pause of 0 clicks at once.
            for (int frame = 0; frame < MathF.Round(pause / 0.02f); frame++)
                stage.Advance(0.02f);
            Click(Here);
        }
    }

    [Theory]
    [InlineData(0, 0.12f, 1)]
    [InlineData(0, 0.55f, 1)]
    [InlineData(0, 0.7f, 2)]
    [InlineData(0.15f, 0.5f, 1)]
    [InlineData(0.4f, 0.6f, 1)]
    [InlineData(0.3f, 1, 2)]
    [InlineData(Never, 2.8f, 1)]
    [InlineData(Never, 3.2f, 2)]
    public void A_second_click_orders_again_when_the_answer_could_be_seen(float late, float pause, int orders)
    {
        // It counts how long the answer has been there, not only that it came. Answered at 0.4 s,
        // a click at 0.6 s is only 0.2 s later and is refused. With no answer, the wait ends
        // between 2.8 and 3.2 s.
        Buy(late: late);
        ClickAfter(0, pause);
        Assert.Equal(orders, ordered.Count);
    }

    [Fact]
    public void Who_clicks_elsewhere_in_between_comes_back_on_purpose()
    {
        Buy();
        // It has the same name and acts on the same thing as the first, so the two can only be
        // told apart as different buttons.
        var other = Thing("Buy");
        other.Position = new(0, 100);
        ((Button)other.Add(new Button { ActsOn = 1 })).Clicked += () => Order("other");
        ClickAfter(0);
        Click(Here + other.Position);
        // Without the click in between, half a second would be far too early for an order that
        // hasn't been answered.
        ClickAfter(0.5f);
        Assert.Equal(["1", "other", "1"], ordered);
    }

    /// <summary>The player tries something else before he tries again. A question, such as whether to quit, hears him all the same.</summary>
    [Theory]
    [InlineData(false, false, "1 other 1")]
    [InlineData(true, false, "1")]
    [InlineData(true, true, "1 other")]
    public void While_a_payment_is_stuck_nothing_more_is_paid(bool isStuck, bool answers, string expected)
    {
        // If nothing is stuck, the answer comes after 0.3 s, so the last click is refused by no
        // open order and only the payment rule decides.
        Buy(late: isStuck ? Never : 0.3f);
        var other = Thing("Other");
        other.Position = new(0, 100);
        ((Button)other.Add(new Button { Costs = true, Answers = answers })).Clicked += () => Order("other");
        ClickAfter(0);
        Assert.True(stage.Payments.TakeNew());
        stage.Payments.AreStuck = isStuck;
        stage.Advance(1);
        Click(Here + other.Position);
        // A refused click has to be told to the player, but only when it was refused. The button
        // that answers a question goes through and leaves the flag unset.
        Assert.Equal(isStuck && !answers, stage.Payments.TakeStopped());
        ClickAfter(1.1f);
        Assert.Equal(expected, string.Join(" ", ordered));
        // The flag is taken a second time, now for the click on the first button. It costs
        // something, so it is stopped whenever a payment is stuck, whatever the other button was.
        Assert.Equal(isStuck, stage.Payments.TakeStopped());
    }

    /// <summary>As the "yes" of a question does.</summary>
    [Fact]
    public void What_closes_before_it_orders_has_paid_too()
    {
        var button = Buy();
        button.Only(() =>
        {
            // The button is gone before the order is reported, so the payment has to be recognised
            // without a living button.
            button.Node.Destroy();
            Order("yes");
        });
        ClickAfter(0);
        Assert.True(stage.Payments.TakeNew());
    }

    [Fact]
    public void Enter_pays_for_nothing_while_a_payment_is_stuck()
    {
        stage.Focus = (Input)Thing("Field").Add(new Input { Submits = Buy() });
        stage.Payments.AreStuck = true;
        stage.Press(Key.Enter);
        stage.Advance();
        Assert.Empty(ordered);
        // Enter takes the same path as a click: the order isn't made, and the player is told why.
        Assert.True(stage.Payments.TakeStopped());
    }

    [Fact]
    public void Who_drags_a_list_by_a_price_is_told_nothing()
    {
        stage.Root.Add<Scroll>().Content = Buy().Node;
        stage.Payments.AreStuck = true;
        stage.Press(Here);
        // Ten units are enough to turn the press into a drag of the list, as checked below. The
        // release over the button is then no click, and so there is nothing to refuse.
        stage.Move(Here + new Vector2(0, 10));
        stage.Advance();
        Assert.NotNull(stage.Mouse.Dragged);
        stage.Release();
        stage.Advance();
        Assert.False(stage.Payments.TakeStopped());
    }

    /// <summary>The bag shows the next thing when the last of a stack is used up.</summary>
    [Theory]
    [InlineData(0, 0.6f, false)]
    [InlineData(0.4f, 0.65f, false)]
    [InlineData(0.3f, 1.1f, true)]
    public void What_an_answer_has_brought_under_the_pointer_is_seen_first(float late, float pause, bool counts)
    {
        Button use = null!;
        // The answer changes what the button acts on, and the time to see that counts from the
        // answer: 0.25 s after it is too soon, 0.8 s is enough.
        use = Buy(late: late, answer: () => use.ActsOn = 2);
        ClickAfter(0, pause);
        Assert.Equal(counts ? ["1", "2"] : ["1"], ordered);
    }

    [Theory]
    [InlineData(0.3f, "1")]
    [InlineData(0.65f, "1, 2")]
    public void Rewards_are_claimed_row_after_row_and_none_twice(float pause, string claimed)
    {
        Button claim = null!;
        // The answer comes on the next frame and moves on to the next row. A click at 0.3 s is
        // dropped and not taken for row 2, while one at 0.65 s claims it.
        claim = Buy(free: true, late: 0, answer: () => claim.ActsOn++);
        ClickAfter(0, pause);
        Assert.Equal(claimed, string.Join(", ", ordered));
    }

    [Fact]
    public void A_reward_whose_claim_is_on_its_way_isnt_claimed_again()
    {
        Buy(free: true);
        ClickAfter(0, 0.5f, 0.5f);
        Assert.Single(ordered);
    }

    /// <summary>A switch has turned already, and the next lord stands in the place of the one who is invited: no answer need come.</summary>
    [Theory]
    [InlineData("switch", 0.3f, 1)]
    [InlineData("switch", 0.6f, 2)]
    [InlineData("next", 0.6f, 1)]
    [InlineData("next", 1.1f, 2)]
    [InlineData("hides until the answer", 1, 1)]
    public void What_the_client_has_shown_itself_waits_for_no_answer(string kind, float pause, int orders)
    {
        if (kind == "switch")
            Thing("Switch").Add<Toggle>().Changed += _ => Order("switch");
        else
        {
            var button = Buy();
            // Runs after the handler that Buy added, so the order is noted with the old number
            // before ActsOn moves on.
            button.Clicked += () =>
            {
                if (kind == "next")
                {
                    button.ActsOn++;
                    return;
                }
                button.Node.Active = false;
                // Hiding and showing again by itself is no answer. The button is back after 0.2 s,
                // but a click at 1 s is still refused.
                stage.Later(0.2f, () => button.Node.Active = true);
            };
        }
        stage.Move(Here);
        stage.Advance(1);
        ClickAfter(0, pause);
        Assert.Equal(orders, ordered.Count);
    }

    [Theory]
    [InlineData(0.7f, false)]
    [InlineData(1.1f, true)]
    public void What_lies_under_a_closed_window_waits(float pause, bool counts)
    {
        ((Button)Thing("Leave").Add(new Button { Costs = true })).Clicked += () => Order("leave");
        // Made after the button, so it covers it at the same point. The first click closes the
        // window, and the second falls on what was beneath.
        var window = Thing("Window", new(400, 400));
        window.Add<Arrival>();
        var close = new Node("Close", window) { Size = new(50, 50) };
        close.Add<Image>();
        ((Button)close.Add(new Button { Free = true })).Clicked += () => window.Destroy();
        stage.Move(Here);
        stage.Advance(1);
        ClickAfter(1, pause);
        Assert.Equal(counts, ordered.Count == 1);
    }

    /// <summary>
    /// Eight clicks that go on at an even pace, 0.15 to 0.9 s apart, 60 to 300 ms from the server: so many orders come of them. A double click
    /// orders once, and at a calm pace every click counts. Of 30 clicks that use up a stack, two are too late, and the next ones mean the next.
    /// </summary>
    [Theory]
    [InlineData("the same again", "2 4 4 8 8")]
    [InlineData("the next in its place", "1 1 1 1 1")]
    [InlineData("the next reward", "2-3 3-4 4-8 8 8")]
    [InlineData("a notice over it", "1 1 1 1 1")]
    [InlineData("a notice over a stack", "1 2 2 3 3-4")]
    [InlineData("a few more of a stack", "2 3-4 4 8 8")]
    [InlineData("far more of a stack", "1-2 2 4 4 4-8")]
    [InlineData("a price, when three are used up", "3 3 3 3 3")]
    [InlineData("another, when three are used up", "3 3 3 3 3")]
    [InlineData("other words, then a price", "1 1 1 1 1")]
    [InlineData("a price at once", "1 1 1 1 1")]
    public void Steady_clicks_are_heard_and_hit_nothing_else(string brings, string expected)
    {
        float[] paces = [0.15f, 0.3f, 0.5f, 0.65f, 0.9f];
        // The five ranges belong to the five paces in order, and each has to hold for all three
        // delays.
        foreach (var (range, pace) in expected.Split(' ').Zip(paces))
            foreach (float late in (float[])[0.06f, 0.15f, 0.3f])
            {
                stage.Root.Children.ToList().ForEach(node => node.Destroy());
                // One stage serves all the runs, so traces of the last one must fade. Four seconds
                // is longer than the wait for an order that was never answered.
                stage.Advance(4);
                ordered.Clear();
                Button button = null!;
                button = Buy(free: brings == "the next reward", late, answer: () => Bring(brings, button), usesUp: brings.EndsWith("stack"));
                stage.Advance(1);
                ClickAfter([.. Enumerable.Repeat(pace, brings.EndsWith("used up") ? 30 : 8)]);
                // "2-3" gives both ends, while "8" gives a single number that is first and last at
                // once.
                int[] ends = [.. range.Split('-').Select(int.Parse)];
                Assert.True(ordered.Count >= ends[0] && ordered.Count <= ends[^1], $"{ordered.Count} orders {pace} s apart, {late} s from the server");
            }
    }

    /// <summary>
    /// Makes the change that an answer brings, chosen by the words of the case; "the same again"
    /// matches none and changes nothing. A stack grows with the number of orders: by "far more" it
    /// shows x80 after the first and x320 after the second. The cases with three used up change the
    /// button only at the third order, so a fourth entry would be a click that hit the wrong thing.
    /// </summary>
    void Bring(string what, Button button)
    {
        if (what.StartsWith("the next"))
            button.ActsOn++;
        else if (what.StartsWith("a notice"))
            Notice();
        else if (what.EndsWith("more of a stack"))
            button.Node.Need<Text>("").Content = $"x{(int)(20 * MathF.Pow(what.StartsWith("far") ? 4 : 1.3f, ordered.Count))}";
        else if (what == "other words, then a price")
            button.Node.Need<Text>("").Content = ordered.Count == 1 ? "Start" : "Finish for 30";
        else if (what == "a price at once")
            button.Node.Need<Text>("").Content = "Refresh for 100";
        else if (what.EndsWith("used up") && ordered.Count == 3)
            (button.ActsOn, button.Node.Need<Text>("").Content) = (2, what.StartsWith("a price") ? "Buy for 30" : "");
    }

    /// <summary>
    /// Covers the whole screen and closes at a click. Such a click isn't noted in ordered, which is
    /// why notices lower the number of orders.
    /// </summary>
    Node Notice()
    {
        var notice = Thing("Notice", new(1280, 720));
        notice.Add<Arrival>();
        notice.Add<Button>().Clicked += () => notice.Destroy();
        return notice;
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("other words", 2)]
    public void Enter_orders_like_a_click_and_other_words_are_another_order(string pasted, int orders)
    {
        var button = Buy();
        var field = (Input)Thing("Field").Add(new Input { Submits = button });
        field.Node.Position = new(0, 100);
        stage.Focus = field;
        stage.Press(Key.Enter);
        stage.Advance(0.1f);
        // Pasting changes the field that the button sends, so the click that follows is a
        // different order. With the field unchanged it repeats the unanswered one and is refused.
        if (pasted != "")
        {
            (stage.Focus, stage.Host.Clipboard) = (field, pasted);
            stage.Press(Key.Paste);
        }
        ClickAfter(0.5f);
        Assert.Equal(orders, ordered.Count);
    }

    /// <summary>The notice of what was bought covers the button, and the player takes time to read it.</summary>
    [Fact]
    public void Who_buys_and_closes_the_notice_buys_again_without_a_wait()
    {
        Node notice = null!;
        Buy(late: 0.1f, answer: () => notice = Notice());
        // The click at 2 s lands on the notice and closes it, so it makes no order. The next one,
        // 1.1 s later, is late enough for what lay under a closed window.
        ClickAfter(0, 2);
        Assert.False(notice.Alive);
        ClickAfter(1.1f);
        Assert.Equal(2, ordered.Count);
    }
}
