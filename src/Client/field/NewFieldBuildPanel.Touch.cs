namespace Marrowgate.Client;

// Presses, taps and drags on the map.
public sealed partial class NewFieldBuildPanel
{
    void BindPointer() { }

    IEnumerator<Wait> FingerMoveCheck()
    {
        yield break;
    }
}
