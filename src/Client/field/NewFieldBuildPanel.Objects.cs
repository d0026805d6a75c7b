namespace Marrowgate.Client;

// What has its fixed place on the map, and what the server says of it.
public sealed partial class NewFieldBuildPanel
{
    public void LoadFieldBuildGameObj() { }

    void OnReciveAllBossId(ProtocolBytes proto) { }
    void OnReiciveAllSourceLv(ProtocolBytes proto) { }
    void OnReciveSourcesInfoBack(ProtocolBytes proto) { }
    void OnReciveOneSourceInfoBack(ProtocolBytes proto) { }
    void OnReciveBarbarinsInfosBack(ProtocolBytes proto) { }
    void OnReciveOneBarbarinsInfoBack(ProtocolBytes proto) { }
    void OnReciveBossInfoBack(ProtocolBytes proto) { }
    void OnReciveOneBossInfoBack(ProtocolBytes proto) { }
}
