using System.Numerics;

namespace Marrowgate.Client;

// The troop in focus, and the way that is drawn ahead while it is dragged.
public sealed partial class NewFieldBuildPanel
{
    public void FocusTroops(int TroopNum) { }
    public void TryShowTroopCollectSourceInfo(Troops? troop) { }
    public void OnFindWayShow(Vector2 screenPos, Vector2Int endV2) { }
    public void HiddenEndFlag() { }
    public void ClearTemWay() { }
    public void PlayerMoveEffect(FieldBuildForComponent? build, Vector2Int endV2) { }

    IEnumerator<Wait> LookWayItor()
    {
        yield break;
    }
}
