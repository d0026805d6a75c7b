/*
 * Takes a guest from the first version message to the main panel. It is a chain: the handler of
 * each answer sends the next request, and what later steps need is kept in Player.Instance. On
 * notes each message in heard before its handler runs, so the order can be checked at the end. The
 * handlers have to be in place before ConnectLoginServer sets the chain going.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client.Tests;

/// <summary>The way from the login server into the game, with the real server at the other end.</summary>
public sealed class EnterGameTests : ClientRun
{
    readonly List<string> heard = [];

    /// <summary>
    /// Reading the first string takes the message's name off, so that the handler begins at the
    /// first field.
    /// </summary>
    void On(string name, Action<ProtocolBytes> then) => NetMgr.srvConn.msgDist.AddListener(name, proto =>
    {
        heard.Add(proto.GetString());
        then(proto);
    });

    /// <summary>
    /// The type of a field decides how it is written, hence the casts at the callers. A plain int
    /// matches none of the cases and would be left out without a word.
    /// </summary>
    static void Send(string name, params object[] fields)
    {
        var message = new ProtocolBytes(name);
        foreach (var field in fields)
        {
            if (field is string text) message.AddString(text);
            if (field is byte one) message.AddByte(one);
            if (field is short two) message.AddShort(two);
            if (field is ulong eight) message.AddULong(eight);
        }
        NetMgr.srvConn.Send(message);
    }

    [Fact]
    public void A_guest_makes_a_role_and_gets_everything_under_their_own_key()
    {
        GameScene.Load();
        stage.Advance();
        On("SendMyVersionBack", _ => Send("CSAKeyRegister", (byte)3, ""));
        On("SCAKeyRegister", proto =>
        {
            proto.GetByte();
            Send("CSLogin", proto.GetString(), proto.GetString(), (byte)3);
        });
        On("SCLogin", proto =>
        {
            proto.GetInt();
            Player.Instance.AccountsID = proto.GetULong();
        });
        On("SCRecentServerBack", proto =>
        {
            proto.GetInt();
            proto.GetString();
            Player.Instance.PassWord = proto.GetString();
            // Hooked in before Connect, so that the role is asked for as soon as the game
            // connection stands.
            NetMgr.srvConn.Connection_fun += () =>
                Send("CSCreatRoleInfo", (short)1, Player.Instance.AccountsID, "Ada", (byte)2, "", Player.Instance.PassWord, "");
            NetMgr.srvConn.Close(0);
            NetMgr.srvConn.Connect(server.Setup.IpAddress, server.Setup.GamePort, 1);
        });
        On("SCLogic_BuildDateBack", _ => { });
        On("SCLogic_OpenMainPanel", _ => { });

        Root.instance.ConnectLoginServer();
        Until(() => heard.Contains("SCLogic_OpenMainPanel"));
        // Among the messages listened to here, the build date must come directly before the main
        // panel.
        Assert.Equal("SCLogic_BuildDateBack", heard[^2]);
        Assert.NotEqual("", Data.Instance.ProtocolKey);
    }
}
