using static Marrowgate.Client.FieldArmyMgr;
using static Marrowgate.Shared.FightActionInfo;

namespace Marrowgate.Client;

// The troop's part in a fight that is being played.
public sealed partial class FieldArmyItem
{
    public bool IsFighting;
    readonly FightWords artWords = new();

    public bool ReadyOver => AlreadyOver && !isReadyClose;

    public void ReadyFightAction(FightActionInfo actionInfo)
    {
        SetFocus(false);
        UpdateUI();
    }

    public void PlayFightAnimation(int Dir) => FieldArmyMgr.Instance.PlayNativeAction(ArmyObj, NowDir = Dir, Strike, 1);

    public void PlayFightWordAction(int dir, FightRoundInfo info)
    {
        if (NewFieldBuildPanel.instance?.ArtwordTrans is not { } layer)
            return;
        artWords.Show(FightUI, layer, dir, info);
        ShowSoldiers(info.NowSoilderCount, info.NowMinorInJuries);
    }

    public void EndFightAction(int FightResult)
    {
        IsFighting = NewFieldBuildPanel.instance?.TroopHasFights(troops.TroopsNum) == true;
        // A new way cuts a fight short: then it is on the march already, and the server has said in which state.
        bool isTold = ways.Count > 0 && !isReadyClose && troops.TroopsState != TroopState.Fighting;
        if (!isTold)
            troops.TroopsState = FightResult switch { Won => TroopState.Standing, Undecided => TroopState.Stalemate, _ => TroopState.Fleeing };
        FieldArmyMgr.Instance.PlayNativeAction(ArmyObj, NowDir, MoveState, AsStored);
        Node.Active = IsFighting || FightResult != Undecided;
        UpdateUI();
    }
}
