/*
 * Clicks on a shop's Buy button while offers and windows change under the pointer, and checks
 * which clicks take effect. The constructor makes an inactive template; Offer copies it and
 * destroys the offer before it, and Cover lays a button over it. Every handler writes to bought,
 * which the tests read by count or, through Bought, as words. Time passes only through
 * stage.Advance, so the pauses given to Click decide most outcomes.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>A shop's list under a pointer that clicks on its first offer: which clicks count for what has come there since?</summary>
public sealed class SightTests : SkinRun
{
    static readonly Vector2 Here = new(640, 360), Elsewhere = new(100, 100);

    readonly List<string> bought = [];
    readonly Node template;

    public SightTests()
    {
        template = new Node("Offer", stage.Root) { Active = false };
        new Node("Title", template).Add<Text>();
        var button = Picture("Buy", template, new(200, 40));
        button.Add<Text>();
        button.Add(new Button { Costs = true });
        // The offer stands for a second before a test begins, so that it is not itself something
        // new to the first click.
        Offer("wood", 30);
        stage.Advance(1);
    }

    static Node Picture(string name, Node parent, Vector2 size)
    {
        var node = new Node(name, parent) { Size = size };
        node.Add<Image>();
        return node;
    }

    Button Offer(string goods, int price)
    {
        foreach (var older in stage.Root.Children.Where(node => node.Active && node.Name == "Offer(Clone)"))
            older.Destroy();
        var row = template.Row();
        // The stock shown changes after the first purchase, from "9,999" to "10K". A list drawn
        // anew thus differs in its title while goods and price stay the same, and that must not
        // cost the player a click.
        row.Need<Text>("Title").Content = $"{goods}, you have {(bought.Count == 0 ? "9,999" : "10K")}";
        row.Need<Text>("Buy").Content = $"Buy for {price}";
        row.Need<Button>("Buy").Clicked += () => bought.Add(goods);
        return row.Need<Button>("Buy");
    }

    /// <summary>
    /// The cover lies in the middle, over the offer. A click on it is noted as "cover" and removes
    /// it, so the next click at that point meets the offer again.
    /// </summary>
    Node Cover(Vector2 size, bool arrives = false)
    {
        var cover = Picture("Cover", stage.Root, size);
        if (arrives)
            cover.Add<Arrival>();
        cover.Add<Button>().Clicked += () =>
        {
            bought.Add("cover");
            cover.Destroy();
        };
        return cover;
    }

    /// <summary>
    /// Lets the time pass in frames of 0.05 seconds with the pointer where it was, then clicks.
    /// Click(0) clicks without a wait. The inner call takes a Vector2 and so goes to the method of
    /// the base class, which ends with a frame of its own.
    /// </summary>
    void Click(float after, Vector2? at = null)
    {
        for (float time = 0; time < after; time += 0.05f)
            stage.Advance(0.05f);
        Click(at ?? Here);
    }

    string Bought => string.Join(", ", bought);

    public static TheoryData<string, bool> Changes => new()
    {
        { "nothing", true },
        { "the list is drawn anew", true },
        { "the price falls", true },
        { "the price rises", false },
        { "the next offer moves up", false },
        { "the button is used for something else", false },
        { "a question comes", false },
        { "a question went and the offer is back", false },
    };

    /// <summary>A double click, and what happens between its two halves. After a pause, or a way of the pointer, a click counts in any case.</summary>
    [Theory, MemberData(nameof(Changes))]
    public void A_click_means_what_the_one_before_it_hit(string change, bool counts)
    {
        Click(0);
        Assert.Equal("wood", Bought);
        // Comes before Clear, because Offer looks at bought.Count to choose the stock it shows.
        Change(change);
        bought.Clear();
        Click(0.25f);
        // A click on the cover would be counted as well, so a refused click has reached neither
        // the offer nor the question.
        Assert.Equal(counts, bought.Count == 1);
        Click(0.25f);
        Assert.Equal(counts, bought.Count == 2);

        bought.Clear();
        // After 1.1 seconds even a changed offer or a question takes the click.
        Click(1.1f);
        Assert.Single(bought);
        Change(change);
        // The pointer waits elsewhere for 0.1 seconds and comes back, which is enough to make the
        // click count despite the new change.
        stage.Move(Elsewhere);
        Click(0.1f);
        Assert.Equal(2, bought.Count);
    }

    void Change(string change)
    {
        switch (change)
        {
            case "the list is drawn anew":
                Offer("wood", 30);
                break;
            case "the price falls":
                Offer("wood", 29);
                break;
            case "the price rises":
                Offer("wood", 480);
                break;
            case "the next offer moves up":
                Offer("iron", 30);
                break;
            case "the button is used for something else":
                // Here the same button object stays and only its words change.
                stage.Root.Need<Text>("Offer(Clone)/Buy").Content = "Finish";
                break;
            case "a question comes":
                Cover(new(300, 100));
                break;
            case "a question went and the offer is back":
                var question = Cover(new(300, 100));
                // The question is on screen for a moment only, and the offer under it is not
                // touched, yet a click right after it is refused.
                stage.Advance(0.1f);
                question.Destroy();
                break;
        }
    }

    [Fact]
    public void Impatient_clicks_never_reach_what_comes_under_them()
    {
        Click(0);
        for (int click = 0; click < 20; click++)
        {
            if (click == 8)
                Offer("the same for more", 30);
            Click(0.25f);
        }
        // One click before the loop and eight within it buy wood. The other twelve go on for three
        // seconds after the goods have changed, but with 0.25 seconds between them none gets
        // through.
        Assert.Equal(Enumerable.Repeat("wood", 9), bought);
    }

    /// <summary>
    /// Windows are closed and rewards claimed one after another on one spot. Other buttons wait for the end of a double click, and those
    /// that cost something until the hand has rested.
    /// </summary>
    [Theory]
    [InlineData("closes", 0.25f, 3)]
    [InlineData("closes", 0.35f, 5)]
    [InlineData("leads on", 0.35f, 2)]
    [InlineData("leads on", 0.5f, 5)]
    [InlineData("costs", 0.9f, 1)]
    [InlineData("costs", 1.1f, 5)]
    public void Steady_clicks_go_on_to_the_next(string does, float interval, int windows)
    {
        var template = new Node("Template", stage.Root) { Size = new(50, 50), Active = false };
        // Five windows are stacked on one spot, and five clicks follow. A count of 5 means that
        // each click closed one; a lower count means that some came too soon after the one before.
        for (int window = 0; window < 5; window++)
        {
            var close = template.Row();
            close.Name = $"Close{window}";
            close.Add<Image>();
            close.Add<Text>().Content = $"{9 - window}";        // a higher number on the next is no price
            ((Button)close.Add(new Button { Free = does == "closes", Costs = does == "costs" })).Clicked += () =>
            {
                bought.Add("window");
                close.Destroy();
            };
        }
        stage.Move(Here);
        stage.Advance(1);
        for (int click = 0; click < 5; click++)
            Click(interval);
        Assert.Equal(windows, bought.Count);
    }

    /// <summary>The chat's latest lines lie over the button that opens it.</summary>
    [Fact]
    public void Lines_that_come_and_go_over_a_button_take_no_click_from_it()
    {
        var strip = Picture("Strip", stage.Root, new(400, 60));
        var open = Picture("Open", strip, new(40, 40));
        open.Position = new(-180, 0);
        open.Add<Button>().Clicked += () => bought.Add("chat");
        // Here is the middle of the strip, 180 away from the small button, so the clicks reach it
        // by way of the relay.
        strip.Add(new Relay { To = open });
        var line = new Node("Line", strip) { Size = new(300, 40) };
        var words = (RichText)line.Add(new RichText { FontSize = 30, Content = "A line that is long enough" });
        stage.Move(Here);
        stage.Advance(1);
        for (int click = 0; click < 3; click++)
        {
            // The words change 0.1 seconds before each click, and all three clicks must still
            // count.
            words.Content = $"And here is line {click} of them";
            Click(0.1f);
        }
        Assert.Equal(["chat", "chat", "chat"], bought);
    }

    /// <summary>On a slow machine the second half of a double click waits for the frame that shows what the first has opened.</summary>
    [Fact]
    public void Time_in_which_nothing_was_drawn_shows_nothing()
    {
        Click(0);
        Offer("iron", 30);
        stage.Press(Here);
        stage.Release();
        // Press and release came before any frame with the iron offer. The two seconds of this one
        // long frame must not pass for time in which the player could see it.
        stage.Advance(2);
        Assert.Equal("wood", Bought);
    }

    [Fact]
    public void What_comes_back_after_long_is_new()
    {
        Click(0);
        var question = Cover(new(300, 100));
        // The offer was hidden for two seconds without a change, but a click 0.1 seconds after its
        // return is refused like one on a new offer.
        stage.Advance(2);
        question.Destroy();
        Click(0.1f);
        Assert.Equal("wood", Bought);
    }

    /// <summary>
    /// The hand has rested for two seconds when iron replaces wood. A click 0.45 seconds later is
    /// too early, one after 0.6 seconds buys.
    /// </summary>
    [Theory]
    [InlineData(0.45f, 1)]
    [InlineData(0.6f, 2)]
    public void A_price_that_comes_under_a_resting_hand_is_seen_before_it_is_paid(float after, int clicks)
    {
        Click(0);
        stage.Advance(2);
        Offer("iron", 30);
        Click(after);
        Assert.Equal(clicks, bought.Count);
    }

    [Fact]
    public void A_notice_over_the_whole_screen_is_read_closed_and_the_clicks_go_on()
    {
        Click(0);
        Cover(new(1280, 720));
        Click(0.4f);
        Assert.Equal("wood", Bought);
        Click(0.4f);
        // One of these two clicks closes the notice. The other must do nothing, since a click that
        // got through to the offer would add another "wood".
        Click(0.4f);
        Assert.Equal("wood, cover", Bought);
        Click(1.1f);
        Assert.Equal("wood, cover, wood", Bought);
    }

    [Theory]
    [InlineData(0.1f, false, false)]        // the click was under way already
    [InlineData(0.4f, false, true)]
    [InlineData(0.1f, true, true)]          // the player's own click has opened it, and the pointer moved there on purpose
    public void A_window_is_seen_before_it_is_clicked(float after, bool asked, bool counts)
    {
        if (asked)
        {
            var opener = Picture("Opener", stage.Root, new(50, 50));
            opener.Position = stage.ScreenToRoot(Elsewhere);
            opener.Add<Button>().Clicked += () => Cover(new(300, 100), arrives: true);
            // The opener has to be on screen for a while itself, or the click on it might be
            // refused.
            stage.Advance(1);
            Click(0, Elsewhere);
        }
        else
        {
            stage.Move(Elsewhere);
            stage.Advance();
            Cover(new(300, 100), arrives: true);
        }
        Click(after);
        Assert.Equal(counts, Bought == "cover");
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 3)]
    [InlineData(12, 0)]
    [InlineData(12, 3)]
    public void A_hand_that_slips_or_trembles_as_it_clicks_aims_at_nothing_new(float slip, float tremble)
    {
        // This handler runs after the one from Offer, so the first click both buys wood and opens
        // a cover over the button.
        stage.Root.Need<Button>("Offer(Clone)/Buy").Clicked += () => Cover(new(300, 100));
        stage.Press(Here);
        stage.Move(Here + new Vector2(slip, 0));
        stage.Release();
        stage.Move(Here + new Vector2(slip + tremble, 0));
        // The pointer goes back from the trembling to the place of release. This must not pass for
        // a way to a new target, so the click after 0.4 seconds is refused and the next one closes
        // the cover.
        Click(0.4f, Here + new Vector2(slip, 0));
        Assert.Equal("wood", Bought);
        Click(0.5f, Here + new Vector2(slip, 0));
        Assert.Equal("wood, cover", Bought);
    }

    /// <summary>Two taps seldom hit the same point, and the second one may meet another price.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(20, false)]
    [InlineData(150, true)]         // it has left the button and come back
    public void A_hand_that_only_moves_on_the_button_has_seen_no_new_price(float way, bool counts)
    {
        Click(0);
        Offer("wood", 480);
        stage.Advance(0.4f);
        stage.Move(Here + new Vector2(way, 0));
        // The button is 200 wide, so 150 from its middle is outside and 150 % 100 = 50 is inside
        // again. With 0 and 20 the pointer never leaves it, and the dearer offer is refused.
        Click(0.2f, Here + new Vector2(way % 100, 0));
        Assert.Equal(counts ? 2 : 1, bought.Count);
    }

    [Fact]
    public void Who_is_too_early_and_goes_on_clicking_is_heard_in_the_end()
    {
        stage.Move(Elsewhere);
        stage.Advance();
        Cover(new(300, 100), arrives: true);
        Click(0.1f);
        Click(0.2f);
        Assert.Equal("", Bought);
        Click(0.2f);
        Click(0.2f);
        // The clicks come about 0.1, 0.3, 0.5 and 0.7 seconds after the window. The first two are
        // refused; of the last two one closes it, and the other must not buy the wood below.
        Assert.Equal("cover", Bought);
    }

    /// <summary>The button comes when the loading screen goes.</summary>
    [Fact]
    public void Who_clicks_on_nothing_until_a_button_comes_is_heard_within_a_second()
    {
        stage.Root.Need("Offer(Clone)").Destroy();
        for (int click = 0; click < 8; click++)
        {
            // Checked before each click, so the cover, which comes ahead of the fifth, may be hit
            // only by the eighth, some 1.2 seconds after it came.
            Assert.Equal("", Bought);
            if (click == 4)
                Cover(new(300, 100));
            Click(0.3f);
        }
        Assert.Equal("cover", Bought);
    }

    /// <summary>An answer to the click before often comes while the finger is down.</summary>
    [Theory]
    [InlineData("the list is drawn anew", 1)]
    [InlineData("the price rises", 0)]
    [InlineData("the next offer moves up", 0)]
    public void What_changes_under_a_finger_that_is_down(string change, int clicks)
    {
        stage.Press(Here);
        stage.Advance();
        // Offer destroys the button that was pressed and makes another. With the same goods and
        // price the release still counts as a click on the new one; with another price or other
        // goods it does not.
        Change(change);
        stage.Release();
        stage.Advance();
        Assert.Equal(clicks, bought.Count);
    }
}
