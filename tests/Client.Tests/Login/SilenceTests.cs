/*
 * Puts a relay in front of the login port and another in front of the game port, and lets them
 * fall silent or slow down while their connections stay open. Cue names the message at which a
 * relay goes silent, Pace holds each message back until the test lets it pass. Most tests end in
 * IsToldAndLedBack, which checks that the player is warned neither too early nor not at all, and
 * gets into the city again. The downloads are tested with a third line that does not answer.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A server that stops answering and keeps its connections open.</summary>
public sealed class SilenceTests : LoginRun
{
    const string Lost = "请重新登录";

    readonly SlowLine login, game;

    /// <summary>
    /// The relays need the real ports first. Then the server is made to announce the relay as its
    /// game port, and the client is given the other one as its login port, so both connections pass
    /// through them. The stored account brings the client to its roles without typing.
    /// </summary>
    public SilenceTests()
    {
        server.Game.Do(game => game.Roles.Add(game.Accounts.Add("yunzhou", "open sesame").Id, "Ada", 1));
        (login, game) = (new(server.Setup.Port), new(server.Setup.GamePort));
        server.Game.Setup = server.Setup with { GamePort = game.Port };
        Ip_address.Setup = server.Setup with { Port = login.Port };
        StoredAccount.Last.Store("yunzhou", "open sesame");
    }

    public override void Dispose()
    {
        base.Dispose();
        login.Dispose();
        game.Dispose();
        // The patience is static and would otherwise carry over into the next test when one has
        // shortened it and failed.
        Web.Patience = TimeSpan.FromSeconds(Connection.Patience);
    }

    void EnterCity()
    {
        Tap(FirstRole);
        Until(() => CityPanel.instance is { IsDrawn: true } && LoadPanel.instance is null);
    }

    /// <summary>
    /// Expects a relay that is going silent. About six seconds and an hour's pause must not count
    /// as silence yet; after the full patience the question must come.
    /// </summary>
    void IsToldAndLedBack(SlowLine relay)
    {
        Until(() => relay.IsSilent);
        Wait(5, framesASecond: 4);
        stage.Update(0.1f, pause: 3600);        // the machine's sleep is not the server's silence
        Wait(1, framesASecond: 4);
        Assert.Null(Question);
        Wait(Connection.Patience, framesASecond: 4);
        Until(() => Question is not null);
        Assert.Contains(Lost, Question);
        // Lifted before the answer, or the new login would run into the same silence.
        relay.Cue = null;
        Answer(yes: true);
        EnterCity();
    }

    [Theory]
    [InlineData("SendMyVersionBack")]
    [InlineData("SCGetAccountInfo")]
    public void On_the_title_screen(string message)
    {
        login.Cue = (message, 0);
        IsToldAndLedBack(login);
    }

    [Fact]
    public void Behind_the_loading_screen()
    {
        // This message belongs to the loading of the city, so the silence falls while the loading
        // screen is still up.
        game.Cue = ("SCLogic_GetAllBuildUpTimeBack", 0);
        Tap(FirstRole);
        IsToldAndLedBack(game);
    }

    [Fact]
    public void A_slow_login_says_that_it_goes_on()
    {
        // Starting at zero, the semaphore holds back even the first message until it is released.
        using var next = new SemaphoreSlim(0);
        login.Pace = next.WaitAsync;
        Until(() => Sees("XmlInfo") && Skin.Need<Text>("XmlInfo/Text").Content.Contains("正在连接服务器"));
        // The order counts: with the pace gone first, the one release frees the message that
        // waits, and those after it are not held.
        login.Pace = null;
        next.Release();
        Until(() => Sees(FirstRole));
        Wait(0.1f);
        Assert.False(Sees("XmlInfo"));
    }

    /// <summary>
    /// Lets the messages through one by one. After each, the loading bar must have moved and no
    /// question may appear, until the city is complete and the cover gone. At the end the wood on
    /// the main panel has to match the lord's own count.
    /// </summary>
    [Fact]
    public void A_slow_line_is_no_silence_and_covers_what_is_only_half_there()
    {
        Until(() => Sees(FirstRole));
        using var next = new SemaphoreSlim(0);
        game.Pace = next.WaitAsync;
        Tap(FirstRole);
        float bar = 0;
        for (int message = 0; CityPanel.instance is null || LoadPanel.instance is not null; message++)
        {
            // The limit keeps the loop from running for ever if the city does not come up.
            Assert.True(message < 300 && Question is null, $"{Question}");
            next.Release();
            Until(() => game.Passed > message);
            Thread.Sleep(2);        // the client hears it a moment later, and its own seconds pass in no time
            Wait(2);
            // Without a cover there is no bar to measure; the loop's condition then decides
            // whether the city is there.
            if (LoadPanel.instance is not { } cover)
                continue;
            float filled = cover.skin.Need<Image>("ProImg/Value").Fill;
            Assert.True(filled > bar, "It looks stuck");
            bar = filled;
        }
        Assert.True(CityPanel.instance is { IsDrawn: true });
        Assert.Equal(Function.ConverToW(Me.WoodCount), MainPanel.instance!.skin.Need<Text>("ResourceTran/WoodIcon/WoodText").Content);
        game.Pace = null;
        next.Release();
    }

    /// <summary>
    /// With 0 the line dies before the message, with 9 after its first nine bytes, which leaves the
    /// client with a frame it cannot finish. Seventy quiet seconds beforehand must not be taken for
    /// a fault.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(9)]
    public void In_the_city_after_a_request_or_in_the_middle_of_a_frame_while_a_quiet_city_is_no_fault(int bytes)
    {
        EnterCity();
        WatchQuietly(70);
        Assert.Null(Question);
        game.Cue = ("SCLogic_GetAllBuildUpTimeBack", bytes);
        GameMgr.Ask("CSLogic_GetAllBuildUpTime");
        Until(() => game.IsSilent);
        Wait(1);        // what came before is taken in
        // A request that will get no answer, sent once the line is dead.
        GameMgr.Ask("CSLogic_GetCityInfo");
        IsToldAndLedBack(game);
    }

    /// <summary>The client asks now and then whether the server is still there. That takes a real moment.</summary>
    void WatchQuietly(int seconds)
    {
        // Each simulated second gets five real milliseconds, so that an answer from the server can
        // arrive in between.
        for (int second = 0; second < seconds; second++)
        {
            Wait(1, framesASecond: 4);
            Thread.Sleep(5);
        }
    }

    /// <summary>
    /// The player asks for nothing, so the loss can come to light only through the client's own
    /// enquiries within these hundred seconds.
    /// </summary>
    [Fact]
    public void While_the_player_only_looks_on()
    {
        EnterCity();
        game.Cue = ("SCLogic_GetAllBuildUpTimeBack", 0);        // the line goes dead while nobody needs it
        WatchQuietly(100);
        Assert.Contains(Lost, Question);
    }

    /// <summary>
    /// The first two cases meet a line that accepts but stays silent, for different downloads. In
    /// the third the line is disposed, its port refuses, and the words differ accordingly.
    /// </summary>
    [Theory]
    [InlineData(false, false, Lost)]
    [InlineData(true, false, Lost)]
    [InlineData(true, true, "连接服务器失败")]
    public void In_a_download(bool ofTables, bool isCut, string words)
    {
        Until(() => Sees(FirstRole));
        using var mute = new SlowLine(null);
        if (isCut)
        {
            Provokes("will do for now");
            mute.Dispose();
        }
        var good = Ip_address.Setup;
        Web.Patience = TimeSpan.FromSeconds(0.3);
        Ip_address.Setup = good with { WebPort = mute.Port, XmlHotUpdate = ofTables };
        GameMgr.Instance.ResetLoadGame();
        Until(() => Question is not null);
        stage.Advance();
        Assert.Contains(words, Question);
        // A brace would betray a placeholder that was left unfilled.
        Assert.DoesNotContain("{", Question);

        // Patience and address are put right before the answer, since that starts the download
        // again.
        Web.Patience = TimeSpan.FromSeconds(Connection.Patience);
        Ip_address.Setup = good;
        Answer(yes: true);
        Until(() => Sees(FirstRole));
    }

    [Fact]
    public void A_refused_version_says_so()
    {
        login.Cue = ("SendMyVersionBack", 0);
        Until(() => login.IsSilent);
        // The relay swallowed the real reply, so this one is put into the client's queue by hand;
        // 1 means refused. The silence that follows must not replace the words about the version.
        var refusal = new ProtocolBytes("SendMyVersionBack");
        refusal.AddInt(1);
        NetMgr.srvConn.msgDist.Add(refusal);
        Wait(40, framesASecond: 4);
        Assert.Contains("版本", Question);
    }
}
