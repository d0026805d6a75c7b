/*
 * Leaves the list of unions to a UnionChoice, which receives the server's answer and holds the
 * focused union. The two buttons act on that focus, so what they do depends on the choice at the
 * moment of the tap.
 */
namespace Marrowgate.Client;

/// <summary>The unions of the server, for a member of one.</summary>
public sealed class OtherUnionListPanel : UnionPanelBase<OtherUnionListPanel>
{
    UnionChoice unions = null!;
    Node right = null!;

    protected override void InitComponent(Node skinTrans)
    {
        base.InitComponent(skinTrans);
        ChangeFocusCreatedFunBtn(UnionOtherListBtn.Node);
        right = CreatedContent.Need("OtherUnionListContent/Right");
        unions = new(CreatedContent.Need("OtherUnionListContent/Center"), right, "FocusImg", power => $"{power:N0}");
    }

    protected override void AddEventListener()
    {
        base.AddEventListener();
        right.Need<Button>("EmailBtn").Clicked += OnClickEmailBtn;
        right.Need<Button>("LookUnionMasterMsgBtn").Clicked += OnClickLookUnionMasterMsgBtn;
        Listen("SCLogic_GetAbleApplyUnionListBack", unions.OnReciveAbleApplyUnionList);
        UnionChoice.RequestAbleApplyUnionList();
    }

    /// <summary>
    /// With no union in focus, WriteTo receives null as the addressee.
    /// </summary>
    void OnClickEmailBtn() => UnionView.WriteTo(unions.focusUnion?.unionMaster, this);

    void OnClickLookUnionMasterMsgBtn()
    {
        // Without a focus there is only a tip. The master of the focused union is led to the main
        // page, and everybody else, its plain members included, to the info panel.
        if (unions.focusUnion is not { } union)
            GameMgr.Instance.XFTip("{请选择联盟}");
        else if (union.unionMaster.userId == Player.Instance.UserId)
            OnClickMainUnionFunBtn();
        else
            PanelMgr.instance.OpenPanel<UnionInfoPanel>("", union.unionid);
    }
}
