/*
 * Lets the player pick one reward where a thing offers several. BindChoice asks the server for the
 * ids of such things, and OnUseBtn checks that list to decide which request to send.
 * SCLogic_SelectPropBack then fills and opens SelectPanel through OfferChoice, and AffirmChoice
 * sends the picked id.
 */
namespace Marrowgate.Client;

// Things that give one of several rewards. The server says which things these are, and what there is to choose from.
public sealed partial class PackPanel
{
    List<int> SelectPropIdList = [];
    Node SelectPanel = null!;
    /// <summary>0 until the player has picked one.</summary>
    int chosenReward;

    void BindChoice()
    {
        SelectPanel = skin.Need("SelectPanel");
        SelectPanel.Need<Button>("").Clicked += () => SelectPanel.Active = false;
        SelectPanel.Need<Button>("YesBtn").Clicked += AffirmChoice;
        Listen("SCLogic_GetSelectPropBack", proto =>
        {
            SelectPropIdList = proto.GetIds();
        });
        Listen("SCLogic_SelectPropBack", OfferChoice);
        // Asked after the listeners are in place, so that the answer finds its handler.
        GameMgr.Ask("CSLogic_GetSelectProp");
    }

    void OfferChoice(ProtocolBytes proto)
    {
        var list = SelectPanel.Need("SelectPropList/Mask/Content");
        list.DestroyRows();
        var rewards = proto.GetProps();
        // A pick outlives a refill only if the panel is still open and the reward is still on
        // offer. Otherwise YesBtn would send a reward that no cell shows as selected.
        if (!SelectPanel.Active || !rewards.Exists(reward => reward.PropId == chosenReward))
            chosenReward = 0;
        foreach (var reward in rewards)
        {
            var cell = GameMgr.Instance.InitPropObj(list, reward, ShowCount: true);
            cell.Need("Select").Active = reward.PropId == chosenReward;
            AddBtnSizeEffct(cell);
            cell.Need<Button>("").Clicked += () =>
            {
                chosenReward = reward.PropId;
                foreach (var other in list.Children)
                    other.Need("Select").Active = other == cell;
            };
        }
        SelectPanel.Active = true;
    }

    void AffirmChoice()
    {
        if (chosenReward == 0)
        {
            GameMgr.Instance.XFTip("{请选择一个奖励}");
            return;
        }
        GameMgr.Ask("CSLogic_AffirmSelectProp", chosenReward);
        SelectPanel.Active = false;
    }
}
