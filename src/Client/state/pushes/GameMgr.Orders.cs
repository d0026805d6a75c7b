/*
 * Carries out orders that the server sends: it hands payment and group data to platform helpers,
 * opens screens, plays sounds and shows fights. Most handlers read their arguments and pass them
 * straight on. Field fights need an answer: OnReciveRightRoundData gives both sides to the open
 * field screen or, without one, calls FightActionOver at once.
 */
namespace Marrowgate.Client;

// The server drives the client directly: payments, screens, sounds, fights on the field.
public sealed partial class GameMgr
{
    Push[] OrderPushes =>
    [
        new("SCLogic_Alipay", OnAlipay),
        new("SCLogic_WechatPay", OnWechatPay),
        new("SCLogic_JoinQQAndroid", JoinQQAndroid),
        new("SCLogic_JoinQQIos", JoinQQIos),
        new("SCLogic_OpenSpecifiesPanel", OpenSpecifiesPanelBack),
        new("SCLogic_NeedAddRes", NeedAddRes),
        new("SCLogic_PlayOneSoundEffect", OnPlayOneSoundEffec),
        new("SCLogic_FightRoundDate", OnReciveRightRoundData),
    ];

    void OnAlipay(ProtocolBytes proto) => AlipayMgr.AliPay(proto.GetString());

    void OnWechatPay(ProtocolBytes proto)
    {
        var order = new WechatPay();
        // Each entry is a pair of strings, at least 8 bytes when both are empty. Arguments are
        // evaluated from left to right, so the name is read before its value.
        for (int n = proto.GetCount(8); n > 0; n--)
            order.SetValue(proto.GetString(), proto.GetString());
        WechatMgr.WechatPay(order.ToJson());
    }

    void JoinQQAndroid(ProtocolBytes proto) => JoinQQMgr.AndroidJoinQQGroup(proto.GetString());

    void JoinQQIos(ProtocolBytes proto) => JoinQQMgr.IosJoinQQGroup(proto.GetString(), proto.GetString());

    /// <summary>City, field and world take each other's place, and no battle is left for them: they open as if the player went there.</summary>
    void OpenSpecifiesPanelBack(ProtocolBytes proto)
    {
        string name = proto.GetString();
        // The names come from the classes themselves, so renaming one of these three changes the
        // text that the server has to send.
        if (name is nameof(CityPanel) or nameof(NewFieldBuildPanel) or nameof(WorldSpacePanel))
            Tell<MainPanel>(main => main.JumpTo(new() { SkipPanelName = name }));
        else
            PanelMgr.instance.OpenPanel(name, "");
    }

    void NeedAddRes(ProtocolBytes proto)
    {
        // Six ints are passed in the order they arrive.
        Open<UseResTipPanel>(proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt());
    }

    void OnPlayOneSoundEffec(ProtocolBytes proto) => MusicMgr.Instance.PlayOneShot(proto.GetString(), 1);

    // ---- fights on the field ----

    void OnReciveRightRoundData(ProtocolBytes proto)
    {
        ulong fight = proto.GetULong();
        // Read and dropped to bring the reader to the cell.
        proto.GetInt();
        var cell = ReadCell(proto);
        // The attacker stands first in the message; swapping the two reads would swap the sides.
        var (attacker, defender) = (DeCodeFightInfo(proto), DeCodeFightInfo(proto));
        attacker.FightGandId = defender.FightGandId = fight;
        // With the field closed nothing can be shown, so the fight is reported over immediately
        // and the server is not left waiting.
        if (IsOpen<NewFieldBuildPanel>())
            Tell<NewFieldBuildPanel>(field => field.DoOneFight(attacker, defender, cell));
        else
            FightActionOver(fight);
    }

    public FightActionInfo DeCodeFightInfo(ProtocolBytes p) => FightActionInfo.Read(p);

    /// <summary>The server waits until the fight has been shown.</summary>
    public void FightActionOver(ulong fightId)
    {
        var request = Request("CSLogic_FightActionOver");
        request.AddULong(fightId);
        NetMgr.srvConn.Send(request);
    }
}
