/*
 * Finds the controls of the frame that the union pages share, wires its buttons to the other pages
 * and lights their red dots. OnShowing drives it in three steps that subclasses may override:
 * InitComponent, CheckRedTips and AddEventListener. TurnTo swaps one page for another, while the
 * ranking and the invitations are opened on top and close nothing. The dots reflect bits in
 * GameMgr.Instance.RedTipType, which HasNews tests and ClearNews removes.
 */
namespace Marrowgate.Client;

/// <summary>A page of the own union, in the frame that all of them share: the skin fragment UnionPage.</summary>
public abstract class UnionPanelBase<T> : PanelBase<T>, ICloseUnionPanel where T : UnionPanelBase<T>
{
    /// <summary>Only one of these is meant to be in view. The hall may lie beneath the requests, and any of them beneath the invitations.</summary>
    static readonly string[] Pages =
        [nameof(UnionMainPanel), nameof(UnionMebPanel), nameof(UnionExamineMebPanel), nameof(OtherUnionListPanel), nameof(UnionInvitationPanel)];

    protected Node CreatedContent = null!, RightFun = null!;
    protected Button MainUnionFunBtn = null!, UnionMebListFunBtn = null!, UnionRankFunBtn = null!, UnionExamineFunBtn = null!;
    protected Button UnionInvitationFunBtn = null!, UnionOtherListBtn = null!, BackBtn = null!;

    /// <summary>
    /// InitComponent has to come first: the node and button fields are null until it has run, and
    /// the other two steps use them.
    /// </summary>
    public override void OnShowing()
    {
        InitComponent(skin);
        CheckRedTips();
        AddEventListener();
    }

    public void CloseUnionPanel() => Close();

    /// <summary>
    /// An override must call this base version before it touches RightFun, CreatedContent or the
    /// buttons.
    /// </summary>
    protected virtual void InitComponent(Node skinTrans)
    {
        BackBtn = skinTrans.Need<Button>("BackImg/BackBtn");
        CreatedContent = skinTrans.Need("BackImg/Created/CreatedContent");
        RightFun = skinTrans.Need("BackImg/Created/RightFun");
        MainUnionFunBtn = RightFun.Need<Button>("MainUnionFun");
        UnionMebListFunBtn = RightFun.Need<Button>("UnionMebListFun");
        UnionRankFunBtn = RightFun.Need<Button>("UnionRankFun");
        UnionExamineFunBtn = RightFun.Need<Button>("UnionExamineFun");
        UnionInvitationFunBtn = RightFun.Need<Button>("UnionInvitationFun");
        UnionOtherListBtn = RightFun.Need<Button>("UnionOtherList");
        // The page that shows the news itself leaves its own button dark, even while the bit is
        // still set.
        ShowRedTip(UnionMebListFunBtn.Node, this is not UnionMebPanel && HasNews(GameMgr.UNION_MEB_TIP));
        ShowRedTip(UnionExamineFunBtn.Node, this is not UnionExamineMebPanel && HasNews(GameMgr.UNION_EXAMINE_TIP));
    }

    protected virtual void CheckRedTips() { }

    protected virtual void AddEventListener()
    {
        MainUnionFunBtn.Clicked += OnClickMainUnionFunBtn;
        UnionMebListFunBtn.Clicked += OnClickUnionMebListFunBtn;
        UnionRankFunBtn.Clicked += OnClickUnionRankFunBtn;
        UnionExamineFunBtn.Clicked += OnClickUnionExamineFunBtn;
        UnionInvitationFunBtn.Clicked += OnClickUnionInvitationFunBtn;
        UnionOtherListBtn.Clicked += OnClickUnionOtherListBtn;
        BackBtn.Clicked += OnClickBackBtn;
    }

    /// <summary>Each page marks its own button.</summary>
    protected void ChangeFocusCreatedFunBtn(Node tf)
    {
        // Buttons are compared by node name, so tf must carry the name of a child of RightFun.
        // Children without a CheckBackImg are passed over.
        foreach (var button in RightFun.Children)
            if (button.Find("CheckBackImg") is { } mark)
                mark.Active = button.Name == tf.Name;
    }

    // ---- from page to page ----

    protected void OnClickBackBtn() => Close();
    protected void OnClickMainUnionFunBtn() => TurnTo<UnionMainPanel>();
    void OnClickUnionOtherListBtn() => TurnTo<OtherUnionListPanel>();
    protected static void OnClickUnionRankFunBtn() => PanelMgr.instance.OpenPanel<UnionMebRankPanel>();
    protected static void OnClickUnionInvitationFunBtn() => PanelMgr.instance.OpenPanel<UnionInvitationPanel>();

    void OnClickUnionMebListFunBtn()
    {
        // The bit goes even when the member page is already in view and TurnTo returns at once.
        ClearNews(GameMgr.UNION_MEB_TIP);
        TurnTo<UnionMebPanel>();
    }

    void OnClickUnionExamineFunBtn()
    {
        ClearNews(GameMgr.UNION_EXAMINE_TIP);
        TurnTo<UnionExamineMebPanel>();
    }

    /// <summary>All other pages close, since the one that is wanted may be open beneath them.</summary>
    void TurnTo<TPage>() where TPage : PanelBase, new()
    {
        // Without this check a page would reopen itself when its own button is pressed.
        if (this is TPage)
            return;
        PanelMgr.instance.OpenPanel<TPage>();
        // Panels are closed by type name, so a page missing from Pages would stay open. The page
        // whose button was pressed is in the list too and closes here.
        foreach (string page in Pages.Where(page => page != typeof(TPage).Name))
            PanelMgr.instance.ClosePanel(page);
    }

    // ---- red tips ----

    protected static bool HasNews(int bits) => (GameMgr.Instance.RedTipType & bits) != 0;
    protected static void ShowRedTip(Node button, bool lit) => button.Need("RedTip").Active = lit;

    /// <summary>
    /// Takes one bit or several joined with |, and leaves the others: 0b0110 without 0b0010 becomes
    /// 0b0100. With 0 nothing is cleared, but UpdateUnionRedTip is still called.
    /// </summary>
    protected static void ClearNews(int bits)
    {
        GameMgr.Instance.RedTipType &= ~bits;
        GameMgr.Instance.UpdateUnionRedTip();
    }
}
