namespace Marrowgate.Client;

// Red dots for what is new, the gift for a limited time, and the master of the rebels. To come.
public sealed partial class MainPanel
{
    public void MailRedTips() { }
    public void ShowUnionRedTip(bool showFlag) { }

    void OnRedTip(ProtocolBytes proto) { }
    void OnEventRedTip(ProtocolBytes proto) { }
    void OnWorldBtnTip(ProtocolBytes proto) { }
    void OnLimitGiftBack(ProtocolBytes proto) { }
    void OnRebelMasterInfo(ProtocolBytes proto) { }
}
