/*
 * Lets a player pick a union and ask to join it, or go on to found one. OnShowing builds the
 * UnionChoice, ties the buttons and server messages to their handlers and then requests the list.
 * The answer goes to the UnionChoice, whose Shown event sets the join buttons for the union on
 * show. The panel stays open after a request and closes when the server reports success.
 */
namespace Marrowgate.Client;

/// <summary>The unions that take members, for a lord who has none.</summary>
public sealed class JoinUnionPanel : PanelBase<JoinUnionPanel>, ICloseUnionPanel
{
    UnionChoice unions = null!;
    Button RequestJoinBtn = null!, JoinBtn = null!;

    public void CloseUnionPanel() => Close();

    public override void OnShowing()
    {
        var right = skin.Need("BackImg/Right");
        unions = new(skin.Need("BackImg/Left"), right, "FocuseImg", Function.ConverToW);
        unions.Shown += ShowFocuseUnionData;
        (RequestJoinBtn, JoinBtn) = (right.Need<Button>("RequestJoinBtn"), right.Need<Button>("JoinBtn"));
        RequestJoinBtn.Clicked += RequestJoinUnion;
        JoinBtn.Clicked += RequestJoinUnion;
        right.Need<Button>("EmailBtn").Clicked += () => UnionView.WriteTo(unions.Chosen?.unionMaster, this);
        right.Need<Button>("CreateUnionBtn").Clicked += OnClickCreateUnionBtn;
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;

        Listen("SCLogic_GetAbleApplyUnionListBack", unions.OnReciveAbleApplyUnionList);
        Listen("SCLogic_JoinUnionSuccess", OnReciveJoinUnionSuccess);
        // Comes last, so that the handlers for the answer and for Shown are in place before it can
        // arrive.
        UnionChoice.RequestAbleApplyUnionList();
    }

    void ShowFocuseUnionData(UnionData union)
    {
        RequestJoinBtn.Interactable = true;
        // Only a join condition of 1 shows this button; both buttons send the same request.
        JoinBtn.Node.Active = union.unionJoinCondition == 1;
    }

    void RequestJoinUnion()
    {
        // With no union chosen, the click sends nothing.
        if (unions.Chosen is { } union)
            GameMgr.Ask("CSLogic_ApplyUnion", union.unionid);
    }

    void OnClickCreateUnionBtn()
    {
        PanelMgr.instance.OpenPanel<CreateUnionPanel>();
        Close();
    }

    void OnReciveJoinUnionSuccess(ProtocolBytes message)
    {
        PanelMgr.instance.OpenReply<UnionMainPanel>();
        Close();
    }
}
