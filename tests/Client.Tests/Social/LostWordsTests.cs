/*
 * Checks that chat lines, letters and union letters which never reached the server are put back
 * into the input field after the next login. The constructor registers one account with the roles
 * Ada and Bo and logs in as Ada. Each test then makes the server abort the session, stay silent or
 * ignore a request, logs in again through EnterAs or ReturnAs, and compares the field with what
 * was sent. Heard reads the client's world history, while Said counts the lines the server has
 * kept.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Words that are sent while the connection dies, or just before the game starts anew, and what the player finds at the next login.</summary>
public sealed class LostWordsTests : LoginRun
{
    const string Speak = "CSLogic_PublicChat", Password = "open sesame";

    readonly Habits habits;

    public LostWordsTests()
    {
        server.Game.Do(game =>
        {
            ulong account = game.Accounts.Add("yunzhou", Password).Id;
            foreach (string name in new[] { "Ada", "Bo" })
                game.Roles.Add(account, name, 1);
        });
        habits = new(server, Habit.None);
        // EnterAs types no credentials and just waits for the role list, so the account has to be
        // stored before the first login.
        StoredAccount.Last.Store("yunzhou", Password);
        EnterAs("Ada");
    }

    static ChatPanel Chat => ChatPanel.instance!;
    static string Field => Chat.inputField.Content;
    static List<string> Heard(string name) => [.. ChatManange.Instance.Chat_Worlds.Where(line => line.SpeakName == name).Select(line => line.Content)];

    void EnterAs(string name)
    {
        Until(() => Sees(FirstRole));
        Tap(Skin.Need("SelectServerPage/HaveRolePage/AllRoleInfo/Mask/Content").Children.First(role => role.Active && role.Need<Text>("ServerName").Content == name));
        UntilInCity();
        ChatPanel.Opened();
        Wait(1);
    }

    void ReturnAs(string name)
    {
        GameMgr.Instance.ResetLoadGame();
        EnterAs(name);
    }

    void Say(string words)
    {
        Write(words);
        stage.Press(Key.Enter);
        stage.Advance();
    }

    void Write(string words)
    {
        stage.Type(words);
        stage.Advance();
    }

    [Theory]
    [InlineData(Speak), InlineData("CSLogic_SendMail"), InlineData("CSLogic_SendUnionMail")]
    public void What_a_dead_connection_has_swallowed_stands_in_the_field_again(string request)
    {
        Provokes("ReceiveCbgame异常消息", "SendCb发送消息异常");
        var friend = server.Game.InventedLords.All[0];
        server.Game.Do(game =>
        {
            var ada = game.Players.Values.First(lord => lord.Name == "Ada");
            game.Unions.Found(ada, "Elm");
            game.Requests.Forget(request);
            game.Requests.OnSession(request, (session, _) => session.Abort());
        });
        // The union is founded on the server's side. The client must have heard of it before a
        // letter to the union is begun.
        Until(() => Me.UnionId != 0);
        if (request == "CSLogic_SendMail")
            Chat.CreatPrivateLetter(friend.Id, friend.Name);
        if (request == "CSLogic_SendUnionMail")
            Chat.CreatUnionLetter();
        // The addressee is noted before sending, because the words must come back together with
        // the reader they were meant for.
        string reader = Chat.skin.Need<Text>("Reader/Name").Content;
        Say("Who sells iron?");
        Until(() => Question is not null);
        Answer(yes: true);
        EnterAs("Ada");
        Assert.Equal(("Who sells iron?", reader), (Field, Chat.skin.Need<Text>("Reader/Name").Content));
        Assert.True(IsTold("可能没有送达"));
    }

    [Fact]
    public void The_history_tells_which_lines_have_arrived_and_the_others_come_back_one_by_one()
    {
        string longest = new('a', 120);
        Chat.ChangeBtn(ChatChannel.World);
        Say("Hi");
        Until(() => Heard("Ada").Count == 1);
        // From here the server still records the lines but the broadcast is silenced, so Ada can't
        // know that they arrived. Said() reaching 3 proves that they did.
        habits.Silence("SCBroad_WorldChat");
        Say("Hi");
        Say("Who sells iron?");
        Until(() => Said() == 3);
        // With an empty handler the server drops what follows. Ada has now sent "Hi" three times
        // and the history will hold two, so exactly one "Hi" must come back.
        habits.Answer(Speak, (_, _) => { });
        Say("Hi");
        Say(longest);
        Write("I pay 5");
        ReturnAs("Bo");
        Assert.Equal("", Field);

        ReturnAs("Ada");
        Assert.Equal(["Hi", "Hi", "Who sells iron?"], Heard("Ada"));
        Assert.Equal("I pay 5", Field);
        // The unsent draft came first. Emptying the field and changing the channel there and back
        // fetches the next lost line: "Hi", then the 120 letters in full, then nothing.
        foreach (string next in new[] { "Hi", longest, "" })
        {
            Chat.inputField.Content = "";
            Chat.ChangeBtn(ChatChannel.Area);
            Chat.ChangeBtn(ChatChannel.World);
            stage.Advance();
            Assert.Equal(next, Field);
        }
        // Still three: putting words back into the field must not send them again.
        Assert.Equal(3, Said());

        int Said()
        {
            int lines = 0;
            server.Game.Do(game => lines = game.World.Said.Count(line => line.Speaker == Me.UserId));
            return lines;
        }
    }
}
