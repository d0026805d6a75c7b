/*
 * Fills a list of unions and shows the chosen one in detail. The owner passes
 * OnReciveAbleApplyUnionList to its listener and calls RequestAbleApplyUnionList; the answer
 * rebuilds the rows and restores the choice. A tap and a restored choice both go through Choose,
 * which marks the row and has ShowFocusUnion store the union and raise Shown.
 */
namespace Marrowgate.Client;

/// <summary>A list of unions and the chosen one beside it: the skin fragments UnionRows and ChosenUnion.</summary>
/// <param name="mark">The name of a row's focus mark.</param>
/// <param name="power">How a union's strength is written.</param>
sealed class UnionChoice(Node list, Node detail, string mark, Func<long, string> power)
{
    const string Rows = "UnionList/Mask/UnionListContent";
    /// <summary>
    /// The parts of the detail that are switched on with each choice.
    /// </summary>
    static readonly string[] Details = ["UnionNameText", "UnionMasterHead", "UnionMasterNameText", "EmailBtn", "UnionPublicMsg"];

    public UnionData? focusUnion { get; private set; }
    public event Action<UnionData>? Shown;

    public static void RequestAbleApplyUnionList() => GameMgr.Ask("CSLogic_GetAbleApplyUnionList");

    public void OnReciveAbleApplyUnionList(ProtocolBytes message)
    {
        var unionDatas = message.GetList(52, UnionData.Read);
        CreateUnionItems(unionDatas);
        // The rows are new, so the mark has to be set again. This must follow CreateUnionItems,
        // because the row is found by the id that FillRow gave it as a name.
        if (ListPane.StillChosen(unionDatas, focusUnion, union => union.unionid) is { } chosen)
            Choose(list.Need($"{Rows}/{chosen.unionid}"), chosen);
    }

    void CreateUnionItems(List<UnionData> unionDatas) => ListPane.Refill(list.Need($"{Rows}/UnionItem"), unionDatas, FillRow);

    void FillRow(Node row, UnionData union)
    {
        row.Name = $"{union.unionid}";
        row.Need<Image>("UnionSign/UnionSignBodyImg").Sprite = UnionView.Sign(union.signNum);
        row.Need<Text>("UnionNameText").Content = Text.Literal(union.unionName);
        row.Need<Text>("UnionJoinRequestText").Content = UnionView.Condition(union.unionJoinCondition == 1);
        row.Need<Text>("UnionFightNumText").Content = power(union.unionPower);
        row.Need<Text>("UnionMebCountText").Content = union.unionMebCount;
        row.Need<Button>("").Clicked += () => Choose(row, union);
    }

    void Choose(Node row, UnionData union)
    {
        ListPane.Mark(row, mark);
        ShowFocusUnion(union);
    }

    void ShowFocusUnion(UnionData union)
    {
        // Compared before focusUnion is overwritten. A refresh of the same union keeps the notice
        // scrolled where it was; another union, or the first one, starts at the top.
        bool isOther = focusUnion?.unionid != union.unionid;
        focusUnion = union;
        foreach (string part in Details)
            detail.Need(part).Active = true;
        UnionView.ShowHead(detail.Need("UnionMasterHead"), union.unionMaster);
        detail.Need<Text>("UnionNameText").Content = Text.Literal(union.unionName);
        detail.Need<Text>("UnionMasterNameText").Content = Text.Literal(union.unionMaster.roleName);
        var notice = detail.Need<Scroll>("UnionPublicMsg/UnionPublicMsgList");
        notice.Content.Need<Text>("").Content = UnionView.Notice(union.unionPublicMsg);
        if (isOther)
            notice.Offset = default;
        // Raised last, so that a handler finds focusUnion and the detail already up to date.
        Shown?.Invoke(union);
    }
}
