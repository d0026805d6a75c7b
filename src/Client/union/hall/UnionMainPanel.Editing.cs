/*
 * Lets the player edit the notice, the join condition and the sign, and sends each change to the
 * server. unionNotice, joinCodition and flagNum keep what the server last said and change only
 * when a message arrives, in OnNewNotice, OnInfoSet or OnUnionInfo. BindEditors needs board,
 * condition and facts, so it must run after InitComponent.
 */
namespace Marrowgate.Client;

// What the higher ranks change in the hall: notice, join condition and sign. An editor stays open until the server agrees.
public sealed partial class UnionMainPanel
{
    Node board = null!, condition = null!;
    Input noticeInput = null!;
    /// <summary>
    /// The condition being tried in the editor, 0 or 1 once switched. It starts from joinCodition
    /// each time the editor opens.
    /// </summary>
    int tempCodition;

    void BindEditors()
    {
        board.Need<Button>("ChangePublicMsgBtn").Clicked += OnClickChangePublicMsgBtn;
        board.Need<Button>("AllUserEmailBtn").Clicked += WriteToAll;
        condition.Need<Button>("UnionJoinSetMsgContent/UnionJoinSetBtn").Clicked += EditCondition;
        condition.Need<Button>("UnionJoinSetPL/UnionJoinSetLeftBtn").Clicked += SwitchCondition;
        condition.Need<Button>("UnionJoinSetPL/UnionJoinSetRightBtn").Clicked += SwitchCondition;
        condition.Need<Button>("UnionJoinSetPL/UnionJoinSureBtn").Clicked += ConfirmCondition;
        // A lambda, so the sign and colour passed on are those known at the press, not those at
        // binding.
        facts.Need<Button>("UnionOperators/UnionSignChangeBtn").Clicked += () =>
            PanelMgr.instance.OpenPanel<ChooseUnionSignPanel>("", ChooseUnionSignPanel.ForHall, flagNum, mapColor);
        Listen("SCLogic_NewUnionNoticeBack", OnNewNotice);
        Listen("SCLogic_SetUnionInfoBack", OnInfoSet);
    }

    /// <summary>Tells a player whose rank is too low.</summary>
    bool May(int lowestRank)
    {
        // A higher number is a higher rank. Until the server has told the rank, myUnionLv is
        // UnionRanks.Lowest.
        if (myUnionLv < lowestRank)
            GameMgr.Instance.XFTip("{权限不足}");
        return myUnionLv >= lowestRank;
    }

    // ---- the notice ----

    void ShowNotice() => board.Need<Text>("Msgs/Mask/UnionPublicMsgsText").Content = UnionView.Notice(unionNotice);

    /// <summary>
    /// One button serves both states: it reads "publish" while the input is shown and "change"
    /// otherwise, and OnClickChangePublicMsgBtn decides by the same input's visibility.
    /// </summary>
    void ShowNoticeEditor(bool shown)
    {
        (noticeInput.Node.Active, board.Need("Msgs").Active) = (shown, !shown);
        board.Need<Text>("ChangePublicMsgBtn/Text").Content = shown ? "{发布}" : "{修改}";
    }

    void OnClickChangePublicMsgBtn()
    {
        if (noticeInput.Node.Active)
        {
            Stage.Current.Focus = noticeInput;      // it may be refused
            SendNotice(noticeInput.Content.Trim());
        }
        else if (May(UnionRights.ChangeNotice))
        {
            // A notice with this phrase opens an empty editor; any other is offered for rewriting.
            noticeInput.Content = unionNotice.Contains("萌新注意") ? "" : unionNotice;
            ShowNoticeEditor(true);
        }
    }

    static void SendNotice(string notice)
    {
        // A refused notice is not sent, and the editor stays open with its text because only
        // OnNewNotice closes it.
        if (!UnionView.RefusesNotice(notice))
            GameMgr.Ask("CSLogic_NewUnionNotice", notice);
    }

    void OnNewNotice(ProtocolBytes message)
    {
        unionNotice = message.GetString();
        ShowNotice();
        ShowNoticeEditor(false);
    }

    void WriteToAll()
    {
        if (May(UnionRights.WriteToAll))
            ChatPanel.Opened()?.CreatUnionLetter();
    }

    // ---- who may join ----

    void ShowCondition()
    {
        condition.Need("UnionJoinSetMsgContent/UnionJoinSetBtn").Active = myUnionLv >= UnionRanks.Officer;
        condition.Need<Text>("UnionJoinSetMsgContent/UnionJoinSetMsgText").Content = "{加入条件}:" + UnionView.Condition(joinCodition != 0);
    }

    void ShowConditionEditor(bool shown) =>
        (condition.Need("UnionJoinSetPL").Active, condition.Need("UnionJoinSetMsgContent").Active) = (shown, !shown);

    void EditCondition()
    {
        // The editor begins with the condition in force, so a choice left unconfirmed earlier is
        // forgotten.
        ShowConditionEditor(true);
        TryCondition(joinCodition);
    }

    /// <summary>
    /// With two conditions both arrows do the same: 0 becomes 1, and anything else becomes 0.
    /// </summary>
    void SwitchCondition() => TryCondition(tempCodition == 0 ? 1 : 0);

    void TryCondition(int tried)
    {
        tempCodition = tried;
        condition.Need<Text>("UnionJoinSetPL/BkImg/UnionJoinSetPLText").Content = UnionView.Condition(tried != 0);
    }

    void ConfirmCondition()
    {
        // An unchanged choice closes the editor without a request. A changed one leaves it open
        // until OnInfoSet.
        if (tempCodition == joinCodition)
            ShowConditionEditor(false);
        else
            GameMgr.Ask("CSLogic_SetUnionInfo", UnionSetting.Condition, tempCodition);
    }

    // ---- the sign ----

    void ShowSign() => facts.Need<Image>("UnionSignShow/UnionSignBodyImg").Sprite = UnionView.Sign(flagNum);

    /// <summary>
    /// Only asks. The hall shows the new sign when OnInfoSet receives it.
    /// </summary>
    public void SetUnionSign(int UnionSignNum, int MapColor) => GameMgr.Ask("CSLogic_SetUnionInfo", UnionSetting.Sign, UnionSignNum, MapColor);

    void OnInfoSet(ProtocolBytes message)
    {
        // The first number says which setting follows, and the second is read accordingly:
        // Condition then 1 sets joinCodition to 1 and closes the editor. A sign that IsSign
        // rejects leaves the old one.
        int kind = message.GetInt();
        if (kind == UnionSetting.Condition)
        {
            joinCodition = message.GetInt();
            ShowCondition();
            ShowConditionEditor(false);
        }
        else if (kind == UnionSetting.Sign && message.GetInt() is var sign && ChooseUnionSignPanel.IsSign(sign))
        {
            flagNum = sign;
            ShowSign();
        }
    }
}
