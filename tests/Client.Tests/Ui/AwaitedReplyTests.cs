/*
 * Checks that a button which goes off while its request is under way comes on again when the
 * server answers with something other than the usual reply. The habits replace the server's
 * answers, and the tests then look at the button's Interactable. One test runs through the
 * requests in Waits, one holds replies back to let them come singly, and one lets the wait run
 * out.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Buttons that wait for their reply, before a server that has another answer.</summary>
public sealed class AwaitedReplyTests() : CityRun(rich: true)
{
    /// <summary>
    /// The keys are also the test cases, so a new entry is tested without further changes.
    /// </summary>
    static readonly Dictionary<string, (Func<AwaitedReplyTests, Node> Open, string Button)> Waits = new()
    {
        ["CSLogic_HeroLock"] = (run => run.Open<HeroInfoPanel>(Me.HeroList[0]), "InfoPage/NameInfo/LockBtn"),
        ["CSLogic_SpeedJoinFBTeam"] = (run => run.Open<FBTeamPanel>(44, 1), "Right/SpeedJoinBtn"),
        ["CSLogic_HeroAddSoldier"] = (run => run.Draft(), "YesBtn"),
        ["CSLogic_ChallengeJJCOther"] = (run => run.Open<JJCPanel>(), "MainPage/Other1/ChallengeBtn"),
        ["CSLogic_FindJJCLog"] = (run => run.Open<JJCPanel>(), "MainPage/TopTran/LogBtn"),
        ["CSLogic_GetHeroCard"] = (run => run.Open<PubPanel>(), "CardPool/DrawOne"),
    };

    public static TheoryData<string> Requests => [.. Waits.Keys];

    /// <summary>
    /// The server gets 1000 ready soldiers and a hero with only 10, and the client is told, so that
    /// there are some to draft before YesBtn is pressed.
    /// </summary>
    Node Draft()
    {
        server.Game.Do(game =>
        {
            game.Army.Add(lord, 1, 1, Server.SoldierState.Ready, 1000);
            lord.Heroes[0].SoldierCount = 10;
            Server.Heroes.SendState(lord, lord.Heroes[0]);
        });
        RoundTrip();
        var skin = Open<ConscriptPanel>(1);
        Press(skin, "MaxBtn");
        return skin;
    }

    [Theory, MemberData(nameof(Requests))]
    public void A_refusal_by_a_tip_alone_or_a_question_ends_the_wait(string request)
    {
        int asked = 0;
        habits.Answer(request, (player, _) =>
        {
            // The first press is answered by a tip alone, the second by a question. That asked
            // reaches 2 proves that the button worked again in between.
            if (++asked == 1)
                player.Tip("{道具不足}");
            else
                server.Game.Questions.Ask(player, "{确定}?", () => { });
        });
        var (open, path) = Waits[request];
        var button = open(this).Need<Button>(path);
        Press(button.Node);
        Assert.Equal((1, true), (asked, button.Interactable));
        Press(button.Node);
        Assert.Equal((2, true), (asked, button.Interactable));
        Assert.NotNull(Question);
    }

    [Fact]
    public void A_tip_about_something_else_and_the_answer_to_an_older_question_end_no_wait()
    {
        var draw = Open<PubPanel>().Need<Button>("CardPool/DrawOne");
        bool isAnswered = false;
        game.HoldsReplies = true;
        // The tip and this question are sent before the tap, so their answers come first and have
        // nothing to do with the draw.
        server.Game.Do(_ => lord.Tip("{道具不足}"));
        GameMgr.Ask(MsgDistribution.Question);
        Tap(draw.Node);
        game.AwaitServer();
        NetMgr.srvConn.msgDist.Await("SCLogic_GetAllBuildUpTimeBack", _ => isAnswered = true);
        // Replies are let in one at a time, only up to the answer to the older question; the
        // draw's own reply is still held back, so the button must be off.
        while (!isAnswered)
            SampleGame.LetOneCome();
        Assert.False(draw.Interactable);
        RoundTrip();
        Assert.NotNull(GetHeroPanel.instance);
    }

    [Fact]
    public void No_button_stays_off_for_ever_though_the_server_answers_nothing_after_its_tip()
    {
        var draw = Open<PubPanel>().Need<Button>("CardPool/DrawOne");
        Connection.Patience = 10;
        habits.Answer("CSLogic_GetHeroCard", (player, _) => player.Tip("{道具不足}"));
        // Without this answer the tip doesn't end the wait, and only the patience of 10 seconds
        // does, which Wait(11) exceeds.
        habits.Silence("SCLogic_GetAllBuildUpTimeBack");
        Press(draw.Node);
        Assert.False(draw.Interactable);
        Wait(11);
        Assert.True(draw.Interactable);
    }
}
