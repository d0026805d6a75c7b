/*
 * Lists the requests to join the union and sends the player's decision on each. AddEventListener
 * registers for the list and asks for it; the answer is read into UnionMebData entries, and
 * ListPane.Refill makes a row for each. The buttons of a row lead to Decide.
 */
namespace Marrowgate.Client;

/// <summary>Lords who ask to join. A request is gone with the tap, whatever the server makes of it.</summary>
public sealed class UnionExamineMebPanel : UnionPanelBase<UnionExamineMebPanel>
{
    const int Refused = 0, Accepted = 1;

    protected override void InitComponent(Node skinTrans)
    {
        base.InitComponent(skinTrans);
        ChangeFocusCreatedFunBtn(UnionExamineFunBtn.Node);
    }

    protected override void AddEventListener()
    {
        base.AddEventListener();
        Listen("SCLogic_OpenApplyListBack", OnReciveApplyList);
        GameMgr.Ask("CSLogic_OpenApplyList");
    }

    void OnReciveApplyList(ProtocolBytes msg)
    {
        // The head comes before the list in the message, so it must be skipped before ReadList.
        GameMgr.SkipHead(msg);
        var userDatas = GameMgr.ReadList(msg, 40, UnionMebData.ReadApplicant);
        // Refill clears the old rows first, so a repeated answer doesn't double them.
        ListPane.Refill(CreatedContent.Need("Requests/List/Mask/Content/Request"), userDatas, ShowRequest);
    }

    static void ShowRequest(Node row, UnionMebData lord)
    {
        row.Name = $"{lord.userId}";
        UnionView.ShowHead(row.Need("Head"), lord);
        UnionView.ShowLord(row, lord);
        row.Need<Button>("RefuseBtn").Clicked += () => Decide(row, lord, Refused);
        row.Need<Button>("AcceptBtn").Clicked += () => Decide(row, lord, Accepted);
    }

    /// <summary>
    /// Sends the decision and removes the row without waiting for an answer, so the same row can't
    /// be decided twice.
    /// </summary>
    static void Decide(Node row, UnionMebData lord, int decision)
    {
        GameMgr.AskAbout("CSLogic_DisposeUnionApply", lord.userId, decision);
        row.Destroy();
        // The hall may lie beneath, with its count of members.
        UnionMainPanel.instance?.RequestUnionInfo();
    }
}
