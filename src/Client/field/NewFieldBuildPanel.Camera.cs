using System.Numerics;

namespace Marrowgate.Client;

// The view: where it glides to, and the targets that tasks lead to.
public sealed partial class NewFieldBuildPanel
{
    public Routine? CameraMoveAction;

    public void CameraMoveToPos(Vector2 targetPos, bool isTask) { }
    public void FocusOnTarget(int type) { }
    public void JumpToSuperRebel() { }
    public void ResetTouchArgs() => isMoveCamera = true;
    void ApplyZoom() { }
}
