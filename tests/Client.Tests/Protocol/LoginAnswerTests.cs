/*
 * Hands login answers straight to the dispatcher of the server connection and compares what the
 * client has stored afterwards. Each Knows returns a step that AnswerRun.Each gets in a list.
 * Records are compared as text through Whole, which shows every misplaced field at once.
 */
using Marrowgate.Server.Tests;
using static Marrowgate.Client.Tests.RecordText;

namespace Marrowgate.Client.Tests;

/// <summary>What the login servers answer: each answer's fields, in their order. They name no lord before them.</summary>
public sealed class LoginAnswerTests : ScreenRun
{
    public LoginAnswerTests()
    {
        Provokes("发起连接异常");      // nobody listens at the addresses of these servers
        Panels.OpenPanel_Res<LoginPanel>();
    }

    /// <summary>
    /// Nothing runs until the step is called; known is read after the dispatch, and Equals compares
    /// tuples by their values.
    /// </summary>
    static Action Knows(string answer, object[] fields, Func<object?> known, object expected) => () =>
    {
        NetMgr.srvConn.msgDist.DispatchMsgEvent(TestClient.Message(answer, fields));
        if (!Equals(known(), expected))
            Assert.Fail($"{answer}: {known()} instead of {expected}");
    };

    [Fact]
    public void Accounts() => AnswerRun.Each(
        Knows("SCAKeyRegister", [(byte)1, "guest", "secret"], () => StoredAccount.Guest.Read(), ("guest", "secret")),
        Knows("SCRegister", [0, "ada", "sesame"], () => StoredAccount.Last.Read(), ("ada", "sesame")),
        Knows("SCChangePassWordBack", [1, "bea", "new"], () => StoredAccount.Last.Read(), ("bea", "new")));

    [Fact]
    public void Servers_and_roles()
    {
        // Spread into both messages, as the last server and as an entry of a list after its count
        // of 1. The casts matter, as a short takes fewer bytes than an int and a wrong width would
        // shift every field behind it.
        object[] server = [(short)1, "Home", "127.0.0.1", 2, 3, 4];
        AnswerRun.Each(
            Knows("SCRecentServerBack", [1, "ada", "ticket", "channel", .. server, 5ul], () => (Me.Account, Me.PassWord, Me.ChannelUid, Whole(Me.LastServer)),
                ("ada", "ticket", "channel", "AreaId=1 Name=Home IP=127.0.0.1 Port=2 State=BAOMAN IsNewServer=4")),
            Knows("SCGetAccountInfo", ["bea", "pass", "uid", 1, 7ul, "Bea", 8, 6009, (short)1, 1, (short)2, 1, .. server, 1, (short)9, "Season", "127.0.0.2", 11, 12, 1, 13, "Home", 0],
                () => (Me.Account, Me.PassWord, Me.ChannelUid, Whole(Data.Instance.RoleList), Whole(Data.Instance.Server_S2_List)),
                ("bea", "pass", "uid", "[RoleId=7 Name=Bea HeadImg=8 HeadImgBox=6009 AreaId=1 IsLastLogin=1 OldAreadId=2]",
                    "[AreaId=9 Name=Season serverIp=127.0.0.2 port=11 state=12 ServerIdList=[id=13 name=Home]]")));
    }
}
