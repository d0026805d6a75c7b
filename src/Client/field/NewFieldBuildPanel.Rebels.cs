/*
 * Passes the arrival of the rebels' message on to TargetsArrived with RebelTargets, without
 * reading the message; the other handlers leave the panel unchanged.
 */
namespace Marrowgate.Client;

// Rebels, their master, and the enemies of events.
public sealed partial class NewFieldBuildPanel
{
    public void UpdateRebelFocus(RebelFieldItemCompt? rebel) { }

    void OnReciveRebelsInfo(ProtocolBytes proto) => TargetsArrived(RebelTargets);
    void OnReciveOneRebelInfoBack(ProtocolBytes proto) { }
    void OnReciveSuperRebelInfo(ProtocolBytes proto) { }
    void OnReciveActiveRebelInfo(ProtocolBytes proto) { }
}
