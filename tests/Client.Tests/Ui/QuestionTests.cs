/*
 * Checks the yes/no dialog: how questions queue, what their callbacks receive and which matters
 * push others aside. Ask opens a question whose callbacks write the answer into answers and close
 * the dialog, which lets the next one appear. The tests press buttons and read the text through
 * OnScreen.Single(), which fails unless exactly one dialog is on show, so that rule is checked at
 * every step. An ordinary question waits its turn, while the kinds in Matter follow a rank of
 * their own.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The yes/no dialog.</summary>
public sealed class QuestionTests : ScreenRun
{
    readonly List<string> answers = [];

    TipssPanel Ask(string question)
    {
        // The 7 is passed along to show that the callbacks get the question's own arguments back.
        Panels.OpenPanel_Res<TipssPanel>("", question, 7);
        // Right after the opening, instance is the new question, even while an older one is on
        // show. The callbacks rely on that to hang on the right dialog.
        var dialog = TipssPanel.instance!;
        dialog.OnClickYes += args => Answer("yes", dialog, args);
        dialog.OnClickNo += args => Answer("no", dialog, args);
        return dialog;
    }

    void Answer(string answer, TipssPanel dialog, object[] args)
    {
        // When a question is answered, instance has to be that question again, whatever was asked
        // after it.
        Assert.Same(dialog, TipssPanel.instance);
        answers.Add($"{answer} to {args[0]} {args[1]}");
        TipssPanel.instance!.ClosePanel();
    }

    static List<Node> OnScreen => [.. Layer(PanelLayer.Tips).Children.Where(c => c.Name.StartsWith("TipssPanel"))];
    static string OpenQuestion => Shown(OnScreen.Single(), "Content");
    void Press(string button) => Tap(OnScreen.Single().Need(button));

    [Fact]
    public void Each_question_gets_its_own_answer()
    {
        Ask("first");
        Ask("second");
        Ask("third");
        Assert.Equal("first", OpenQuestion);
        Press("NoBtn");
        Assert.Equal("second", OpenQuestion);
        Press("YesBtn");
        Press("NoBtn");
        Assert.Equal(["no to first 7", "yes to second 7", "no to third 7"], answers);
        Assert.Null(TipssPanel.instance);
        Assert.Empty(OnScreen);
    }

    [Fact]
    public void Without_callbacks_any_button_closes_it()
    {
        TipssPanel.Tell("{没有词}");
        Assert.False(OnScreen.Single().Need("NoBtn").Active);
        // With a single button, the yes stands in the middle.
        Assert.Equal(0, OnScreen.Single().Need("YesBtn").Position.X, 3);
        Press("YesBtn");
        Assert.Empty(OnScreen);
    }

    [Fact]
    public void An_answer_may_ask_on()
    {
        // The second question opens from within the answer to the first, whose closing must not
        // take it along.
        TipssPanel.Ask("buy?", () => TipssPanel.Ask("really?", () => answers.Add("bought")));
        Press("YesBtn");
        Assert.Equal("really?", OpenQuestion);
        Press("YesBtn");
        Assert.Equal(["bought"], answers);
        Assert.Empty(OnScreen);
    }

    [Fact]
    public void A_lost_connection_lets_notices_be_read_first_and_ends_questions()
    {
        Ask("first");
        TipssPanel.Tell("why");
        TipssPanel.Tell("how long");
        TipssPanel.Open(TipssPanel.Matter.ConnectionLost, "lost");
        List<string> read = [];
        // Reads the dialog, presses yes and goes on until none is left. The question asked first
        // is missing from the result and its callbacks were not called, while the notices come
        // before the loss.
        for (; OnScreen.Count > 0; Press("YesBtn"))
            read.Add(OpenQuestion);
        Assert.Equal(["why", "how long", "lost"], read);
        Assert.Empty(answers);
    }

    [Fact]
    public void What_matters_more_takes_the_place_of_the_rest()
    {
        Ask("first");
        // Null means that the dialog was refused: leaving isn't offered while a question is open.
        Assert.Null(TipssPanel.Open(TipssPanel.Matter.Quit, "leave?"));
        Press("NoBtn");
        Assert.Empty(OnScreen);

        answers.Clear();
        Assert.NotNull(TipssPanel.Open(TipssPanel.Matter.Quit, "leave?"));
        Assert.Null(TipssPanel.Open(TipssPanel.Matter.Quit, "leave?"));
        Ask("second");

        // A lost connection replaces the wish to quit and the question waiting behind it. A second
        // loss or another wish to quit is refused while it is on show.
        Assert.NotNull(TipssPanel.Open(TipssPanel.Matter.ConnectionLost, "lost"));
        Assert.Null(TipssPanel.Open(TipssPanel.Matter.ConnectionLost, "lost again"));
        Assert.Null(TipssPanel.Open(TipssPanel.Matter.Quit, "leave?"));
        Assert.Equal(("lost", "{退出游戏}"), (OpenQuestion, Shown(OnScreen.Single(), "NoBtn/Text")));
        Assert.Equal((true, false), (OnScreen.Single().Need<Button>("NoBtn").Costs, OnScreen.Single().Need<Button>("YesBtn").Costs));     // nobody quits unread

        // A forced quit ranks above the lost connection, which is refused from then on.
        TipssPanel.Open(TipssPanel.Matter.ForcedQuit, "out")!.OnClickYes = _ => answers.Add("out");
        Ask("late");
        Assert.Null(TipssPanel.Open(TipssPanel.Matter.ConnectionLost, "lost"));
        Press("YesBtn");
        // This dialog stays after its yes, and the question asked late doesn't come up.
        Assert.Equal("out", OpenQuestion);
        Assert.Equal(["out"], answers);
    }
}
