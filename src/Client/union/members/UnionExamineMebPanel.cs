/*
 * Lists the lords who apply to the union and sends the decision on each. AddEventListener
 * registers OnReciveApplyList and then asks for the list; the answer builds one row per lord, with
 * both buttons bound to Decide. Decide sends the decision, drops the row and has an open hall
 * refresh.
 */
namespace Marrowgate.Client;

/// <summary>Lords who ask to join. A request is gone with the tap, whatever the server makes of it.</summary>
public sealed class UnionExamineMebPanel : UnionPanelBase<UnionExamineMebPanel>
{
    /// <summary>
    /// These values go to the server as they stand.
    /// </summary>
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
        RequestApplyList();
    }

    static void RequestApplyList() => GameMgr.Ask("CSLogic_OpenApplyList");

    void OnReciveApplyList(ProtocolBytes msg) => CreateUsers(msg.GetList(40, UnionMebData.ReadApplicant));

    void CreateUsers(List<UnionMebData> userDatas) => ListPane.Refill(CreatedContent.Need("Requests/List/Mask/Content/Request"), userDatas, ShowRequest);

    void ShowRequest(Node row, UnionMebData lord)
    {
        row.Name = $"{lord.userId}";
        UnionView.ShowHead(row.Need("Head"), lord);
        UnionView.ShowLord(row, lord);
        Bind("RefuseBtn", Refused);
        Bind("AcceptBtn", Accepted);

        // Each button keeps its own row and decision, so Decide needs no chosen lord.
        void Bind(string button, int decision) => row.Need<Button>(button).Clicked += () => Decide(row, lord.userId, decision);
    }

    static void RequestDisposeUnionApply(ulong userId, int cmd) => GameMgr.AskAbout("CSLogic_DisposeUnionApply", userId, cmd);

    static void Decide(Node row, ulong lord, int decision)
    {
        RequestDisposeUnionApply(lord, decision);
        // With the row gone, the same request can't be decided twice from this list.
        row.Destroy();
        // The hall may lie beneath, with its count of members.
        UnionMainPanel.instance?.RequestUnionInfo();
    }
}
