/*
 * Lists the unions that can be applied to and sends the player's application. UnionChoice keeps
 * the list, the chosen union and its details; this panel adds the buttons and hears of each choice
 * through Shown. InitCompoent must come first, since both listener methods use the UnionChoice it
 * makes. An application changes nothing here: the panel gives way to the hall when the server
 * reports that the player has joined.
 */
namespace Marrowgate.Client;

/// <summary>The unions that take members, for a lord who has none.</summary>
public sealed class JoinUnionPanel : PanelBase<JoinUnionPanel>, ICloseUnionPanel
{
    UnionChoice unions = null!;
    Node right = null!;
    Button RequestJoinBtn = null!, JoinBtn = null!;

    public void CloseUnionPanel() => Close();

    public override void OnShowing()
    {
        InitCompoent(skin);
        AddPanelEventListener();
        AddNetEventListener();
    }

    void InitCompoent(Node skinTrans)
    {
        right = skinTrans.Need("BackImg/Right");
        unions = new(skinTrans.Need("BackImg/Left"), right, "FocuseImg", Function.ConverToW);
        (RequestJoinBtn, JoinBtn) = (right.Need<Button>("RequestJoinBtn"), right.Need<Button>("JoinBtn"));
    }

    void AddPanelEventListener()
    {
        // Must be attached before the list arrives, as the answer may choose a union at once and
        // raise Shown.
        unions.Shown += ShowFocuseUnionData;
        RequestJoinBtn.Clicked += OnClickRequestJoinBtn;
        JoinBtn.Clicked += OnClickRequestJoinBtn;
        right.Need<Button>("EmailBtn").Clicked += OnClickEmailBtn;
        right.Need<Button>("CreateUnionBtn").Clicked += OnClickCreateUnionBtn;
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        UnionChoice.RequestAbleApplyUnionList();
    }

    void AddNetEventListener()
    {
        Listen("SCLogic_GetAbleApplyUnionListBack", unions.OnReciveAbleApplyUnionList);
        Listen("SCLogic_JoinUnionSuccess", OnReciveJoinUnionSuccess);
    }

    void ShowFocuseUnionData(UnionData union)
    {
        // Whichever union is chosen can be applied to. JoinBtn shows only where the condition is
        // 1, and is hidden again for a union with 0.
        RequestJoinBtn.Interactable = true;
        JoinBtn.Node.Active = union.unionJoinCondition == 1;
    }

    void OnClickRequestJoinBtn() => RequestJoinUnion();

    void RequestJoinUnion()
    {
        // Nothing is sent while no union is chosen. Both buttons end here, so the server gets the
        // same request from either.
        if (unions.focusUnion is { } union)
            GameMgr.Ask("CSLogic_ApplyUnion", union.unionid);
    }

    void OnClickEmailBtn() => UnionView.WriteTo(unions.focusUnion?.unionMaster, this);

    void OnClickCreateUnionBtn()
    {
        Close();        // first: the form listens to the same message
        PanelMgr.instance.OpenPanel<CreateUnionPanel>();
    }

    void OnReciveJoinUnionSuccess(ProtocolBytes message)
    {
        PanelMgr.instance.OpenPanel<UnionMainPanel>();
        Close();
    }
}
