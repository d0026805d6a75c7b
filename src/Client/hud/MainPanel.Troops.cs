namespace Marrowgate.Client;

// The heads of the player's troops, and how they are sent to a place in the field. To come.
public sealed partial class MainPanel
{
    public void UpdateTroopsShow() { }
    public void OverChoosingTroops() { }

    void OnUpdateTimeTick(ProtocolBytes proto) { }
}
