/*
 * Checks the rules by which screens open, close and lie over one another. Small panels declared
 * here serve as subjects. The constructor gives two of them a skin, and the tests open them
 * through Panels and then look at the static instance, the children of the layer and the reported
 * errors. FirstPanel runs the Showing hook while it opens, which lets a test make it fail or close
 * at that moment.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class PanelTests : ScreenRun
{
    sealed class FirstPanel : PanelBase<FirstPanel>
    {
        /// <summary>
        /// Static, because the panel is made inside OpenPanel and a test can't reach it beforehand.
        /// It outlasts a test, so the constructor resets it.
        /// </summary>
        public static Action<FirstPanel>? Showing;
        public int Heard;
        public override void OnShowing()
        {
            // Listening comes before the hook, so a panel that fails in the hook has already
            // signed up for the message.
            Listen("SCTest", _ => Heard++);
            Showing?.Invoke(this);
        }
        public override void OnClosing() => ClosePanel();
    }
    sealed class SecondPanel : PanelBase<SecondPanel>;
    /// <summary>
    /// Gets no skin in the constructor, on purpose.
    /// </summary>
    sealed class UnbuiltPanel : PanelBase<UnbuiltPanel>;

    public PanelTests()
    {
        FirstPanel.Showing = null;
        AddSkins(
            ("Panel/FirstPanel", "<Node><Node name=\"A\"><Text name=\"B\" text=\"{领取}\"/></Node><Button name=\"Btn\" size=\"100 40\" look=\"quiet\"/></Node>"),
            ("Panel/SecondPanel", "<Node/>"), ("Panel/NewFieldBuildPanel", "<Node/>"));
    }

    /// <summary>
    /// Hands the message straight to the client's dispatcher, without a server.
    /// </summary>
    static void Send(string name) => NetMgr.srvConn.msgDist.DispatchMsgEvent(new Shared.ProtocolBytes(name));

    [Fact]
    public void One_of_each_opens_with_its_first_arguments()
    {
        Panels.OpenPanel<FirstPanel>("", 1);
        var first = FirstPanel.instance!;
        // A second opening neither makes a new panel nor replaces the arguments. After a close,
        // the next opening takes its own.
        Panels.OpenPanel<FirstPanel>("", 2);
        Assert.Same(first, FirstPanel.instance);
        Assert.Equal([1], first.args);

        first.ClosePanel();
        Assert.Null(FirstPanel.instance);
        Assert.Empty(Layer(PanelLayer.Panel).Children);
        Panels.OpenPanel<FirstPanel>("", 3);
        Assert.Equal([3], FirstPanel.instance!.args);
    }

    [Fact]
    public void Keys_are_translated_when_it_opens_and_whenever_they_are_written()
    {
        Root.instance.LanguageNum = 3;
        AddWord("领取", "Claim");
        Panels.OpenPanel<FirstPanel>();
        var text = FirstPanel.instance!.skin.Need<Text>("A/B");
        Assert.Equal("Claim", text.Content);

        text.Content = "{征收}";
        stage.Advance();
        // A key without a word stays as it was written. It is translated later, when the tables
        // have been replaced and know the word, without anyone writing the text again.
        Assert.Equal("{征收}", text.Content);
        Data.Instance.Tables = new();
        AddWord("征收", "Levy");
        stage.Advance();
        Assert.Equal("Levy", text.Content);
    }

    [Fact]
    public void The_main_screen_stays_in_front_and_survives_a_sweep()
    {
        Panels.OpenPanel<MainPanel>();
        Panels.OpenPanel<CityPanel>();
        // The main screen was opened first and is still the last child, thus in front.
        Assert.Same(MainPanel.instance!.skin, Layer(PanelLayer.Panel).Children[^1]);
        Panels.OpenPanel<FirstPanel>();
        Panels.OpenPanel<SecondPanel>();
        Panels.CloseOtherPanel();
        Assert.Equal(["CityPanel", "MainPanel"], Layer(PanelLayer.Panel).Children.Select(c => c.Origin!["Panel/".Length..]));
    }

    [Fact]
    public void A_panel_that_fails_leaves_nothing_behind_and_can_open_again()
    {
        Provokes("no such widget");
        FirstPanel.Showing = _ => throw new InvalidOperationException("no such widget");
        Panels.OpenPanel<FirstPanel>();
        Assert.Contains(errors, e => e.Contains("no such widget"));
        Assert.Null(FirstPanel.instance);
        Assert.Empty(Layer(PanelLayer.Panel).Children);
        // Sent while no panel is open. The panel opened afterwards must count one message, its
        // own.
        Send("SCTest");

        FirstPanel.Showing = null;
        Panels.OpenPanel<FirstPanel>();
        Send("SCTest");
        Assert.Equal(1, FirstPanel.instance!.Heard);
    }

    [Fact]
    public void A_panel_may_close_itself_while_it_opens()
    {
        // The close comes from within the opening, before OpenPanel has returned.
        FirstPanel.Showing = panel => panel.ClosePanel();
        Panels.OpenPanel<FirstPanel>();
        Assert.Null(FirstPanel.instance);
        Assert.Empty(Layer(PanelLayer.Panel).Children);
    }

    [Fact]
    public void A_screen_without_a_skin_is_a_fault_and_stays_closed()
    {
        Provokes("UnbuiltPanel");
        Panels.OpenPanel<UnbuiltPanel>();
        Assert.Null(UnbuiltPanel.instance);
        Assert.NotEmpty(errors);
    }

    /// <summary>
    /// A type that is no screen doesn't open, nor does FirstPanel, which has a skin but isn't
    /// listed.
    /// </summary>
    [Theory]
    [InlineData("CurrencyIntroducePanel", 0)]
    [InlineData("System.String", 0)]
    [InlineData("FirstPanel", 0)]
    [InlineData("WaitPanel", 1)]
    public void By_name_only_listed_screens_open_and_none_without_its_arguments(string name, int opened)
    {
        Panels.OpenPanel(name, "");
        // WaitPanel lies on another layer than the rest, so both are counted, and a screen that
        // opened against the rule would raise the sum.
        Assert.Equal(opened, Layer(PanelLayer.Tip).Children.Count(c => c.Name == "WaitPanel(Clone)") + Layer(PanelLayer.Panel).Children.Count);
    }

    [Fact]
    public void A_question_can_be_answered_over_what_a_screen_has_raised()
    {
        Panels.OpenPanel<FirstPanel>();
        var button = FirstPanel.instance!.skin.Need("Btn");
        // The raised button is made larger than the screen, so the tap on the dialog would hit it
        // if the dialog weren't above it.
        button.Size = new(4000, 4000);
        button.Raise(10);
        bool agreed = false;
        TipssPanel.Ask("?", () => agreed = true);
        stage.Advance(1);
        Tap(TipssPanel.instance!.skin.Need("YesBtn"));
        Assert.True(agreed);
    }

    [Fact]
    public void A_tip_is_drawn_over_a_question_that_opens_after_it()
    {
        GameMgr.Instance.XFTip("refused");
        TipssPanel.Tell("next");
        // The raised nodes are listed from the bottom to the top, and the tip comes last although
        // it was there first.
        Assert.Equal(["TipssPanel(Clone)", "TipPref(Clone)"], stage.Raised.Select(raised => raised.Node.Name));
    }

    [Fact]
    public void A_button_answers_a_click_with_one_pulse()
    {
        Panels.OpenPanel<FirstPanel>();
        var button = FirstPanel.instance!.skin.Need<Button>("Btn");
        FirstPanel.instance.AddBtnSizeEffct(button);
        Tap(button.Node);
        // The second tap comes before the first pulse has run.
        Tap(button.Node);
        float smallest = 1;
        for (int frame = 0; frame < 8; frame++)
        {
            // Read before the frame advances, so the state right after the taps counts as well.
            // The lowest value has to be that of a single pulse, and after eight frames the button
            // has its full size again.
            smallest = Math.Min(smallest, button.Node.Scale.X);
            stage.Advance();
        }
        Assert.Equal(0.76f, smallest);
        Assert.Equal(Vector2.One, button.Node.Scale);
    }
}
