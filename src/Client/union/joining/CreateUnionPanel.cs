/*
 * Collects what a new union needs and sends it to the server. OnShowing finds the form and draws a
 * random sign and colour, then wires the buttons and the two messages that lead to the hall.
 * ChooseUnionSignPanel may replace the sign and colour through SetUnionSign. RequestCreateUnion
 * checks the texts and sends them; the form stays open until a message calls
 * OnReciveJumpToUnionMainPanel, which opens the hall and closes the form.
 */
namespace Marrowgate.Client;

/// <summary>Founds a union: name, notice, sign and who may join.</summary>
public sealed class CreateUnionPanel : PanelBase<CreateUnionPanel>, ICloseUnionPanel
{
    /// <summary>
    /// joinconditions is 0 or 1 and starts at 0; it is sent as it stands.
    /// </summary>
    int unionSign, unionMapColor, joinconditions;
    Node form = null!;

    public void CloseUnionPanel() => Close();

    public override void OnShowing()
    {
        InitCompoent(skin);
        AddPanelEventListener();
        AddNetEventListener();
    }

    void InitCompoent(Node skinTrans)
    {
        form = skinTrans.Need("BackImg/Right");
        // The upper bound is exclusive here, as the + 1 lets the last sign be drawn too.
        SetUnionSign(Function.Instance.GetRandomNext(1, UnionRules.Signs + 1), Function.Instance.GetRandomNext(1, UnionRules.MapColors));
    }

    void AddPanelEventListener()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        skin.Need<Button>("BackImg/Left/ChooseUnionSignBtn").Clicked += OnClickChooseUnionSignBtn;
        form.Need<Button>("JoinUnionCondition/LeftBtn").Clicked += OnClickLeftBtn;
        form.Need<Button>("JoinUnionCondition/RightBtn").Clicked += OnClickRightBtn;
        form.Need<Button>("NoticeMsg/CreateUnionBtn").Clicked += RequestCreateUnion;
    }

    void AddNetEventListener()
    {
        Listen("SCLogic_JumpToMainUnionPanel", OnReciveJumpToUnionMainPanel);
        Listen("SCLogic_JoinUnionSuccess", OnReciveJumpToUnionMainPanel);       // an invitation was accepted over the form, or an application meanwhile
    }

    void OnClickChooseUnionSignBtn() => PanelMgr.instance.OpenPanel<ChooseUnionSignPanel>("", ChooseUnionSignPanel.ForFounding, unionSign, unionMapColor);

    /// <summary>
    /// Called at the start with the drawn numbers and later by the sign picker. It doesn't check
    /// them; the picker does so before it calls.
    /// </summary>
    public void SetUnionSign(int UnionSignNum, int MapColor)
    {
        (unionSign, unionMapColor) = (UnionSignNum, MapColor);
        skin.Need<Image>("BackImg/Left/UnionSign/UnionSignBodyImg").Sprite = UnionView.Sign(unionSign);
    }

    void OnClickLeftBtn() => SwitchCondition();
    void OnClickRightBtn() => SwitchCondition();

    void SwitchCondition()
    {
        // Turns 0 into 1 and 1 into 0. With two conditions only, left and right come to the same.
        joinconditions = 1 - joinconditions;
        form.Need<Text>("JoinUnionCondition/JoinUnionConditionBgImg/JoinUnionConditionText").Content = UnionView.Condition(joinconditions == 1);
    }

    void RequestCreateUnion()
    {
        Input nameField = form.Need<Input>("Head/UnionNameInput"), noticeField = form.Need<Input>("PublicMsg/PublicUnionMsgInput");
        string name = nameField.Content.Trim(), notice = noticeField.Content.Trim();
        // Set before the checks, so that a refused name returns the player to its field. A refused
        // notice moves the focus on.
        Stage.Current.Focus = nameField;        // the name may be refused
        if (Function.Instance.IsLimit(name))
        {
            GameMgr.Instance.XFTip("{联盟名字包含敏感字符}");
            return;
        }
        if (UnionView.RefusesNotice(notice))
        {
            Stage.Current.Focus = noticeField;
            return;
        }
        // The fields are written in the order name, notice, condition, sign, colour, and the
        // server has to read them in that order.
        var request = GameMgr.Request("CSLogic_CreateUnion");
        request.AddString(name);
        request.AddString(notice);
        request.AddInts(joinconditions, unionSign, unionMapColor);
        NetMgr.srvConn.Send(request);
        // Static, and so independent of this form: it can still tell the founder when the form has
        // been closed before the answer.
        NetMgr.srvConn.msgDist.Await("SCLogic_JumpToMainUnionPanel", TellFounder);
    }

    /// <summary>Who has closed the form meanwhile is shown no hall.</summary>
    static void TellFounder(bool isFounded)
    {
        if (isFounded && instance is null)
            GameMgr.Instance.XFTip("{联盟已创建}");
    }

    void OnReciveJumpToUnionMainPanel(ProtocolBytes message)
    {
        PanelMgr.instance.OpenPanel<UnionMainPanel>();
        // The sign picker may still be open on top of the form; it would otherwise outlive the
        // panel it reports to.
        ChooseUnionSignPanel.instance?.Close();
        Close();
    }
}
