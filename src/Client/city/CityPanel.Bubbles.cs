namespace Marrowgate.Client;

// Bubbles over buildings that have nothing to do, and help from the union. To come.
public sealed partial class CityPanel
{
    public void IsNeedHighlight() { }
    public void DestryNoticeBtn() { }
    public void DestryPubBtn() { }

    void OnHightLightTip(ProtocolBytes proto) { }
    void NewUnionHelpNeed(ProtocolBytes proto) { }
    void OnCanHelpCure(ProtocolBytes proto) { }
    void HospitalHelpSet(int Ret) { }
    void SendUnionHelp() { }

    /// <summary>Whether the tap asked for help and is done with.</summary>
    bool OnClickBuildAndSendRequestHelp(Node obj, Build build) => false;
}
