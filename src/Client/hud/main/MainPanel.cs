namespace Marrowgate.Client;

/// <summary>
/// The main screen. It lies over city and field from the end of loading on: the lord, the stores, and the way to all other
/// screens. One file for each theme.
/// </summary>
public sealed partial class MainPanel : PanelBase<MainPanel>, IChatPanel
{
    // Others show, hide, mark and point at these.
    public Node UnionBtn = null!, WorldBtn = null!, ActiveBtn = null!, BulidBtn = null!, VipBtn = null!, BuildListInfo = null!;
    public Node AffairsBtn = null!, PackBtn = null!, SkillBtn = null!, HeroBtn = null!, PIBtn = null!, MailBtn = null!, AddBtn = null!;
    public Node EventBtn = null!, LimitGiftBtn = null!, TaskBtn = null!, BackDownBtn = null!, BackUpBtn = null!;
    public Button CityBtn = null!;
    /// <summary>Layout mode of the city.</summary>
    public Toggle LayoutBtn = null!;
    /// <summary>Lies over everything while troops are chosen.</summary>
    public Node UIMask = null!;
    public Node HeadTran = null!;

    Node ResourceTran = null!, TaskTrans = null!, UseTeamListTran = null!;

    public Node chatClone => skin.Need("ChatTran/ChatList/Content/Text");
    public Node chatParent => skin.Need("ChatTran/ChatList/Content");
    public Node chatRedTip => skin.Need("ChatTran/ChatBtn/Tips");

    public override void OnShowing()
    {
        (ResourceTran, HeadTran) = (skin.Need("ResourceTran"), skin.Need("HeadTran"));
        (TaskTrans, UseTeamListTran) = (skin.Need("TaskTran"), skin.Need("UseTeamListTran"));
        UIMask = Stage.Current.Root.Need("Canvas/Tip/UIMask");
        choosDir = new(UseTeamListTran.Need("NoticeTrans"));
        FindGround();
        BindButtons();

        UpdateTroopsShow();
        UpdateTaskRedTip();
        MailRedTips();
        UpdateHeadDate();
        UpdateResourceDate();
        BulidChange();
        ShowBuildListCout();
        StartFlights();
        TaskGroup.Add<RowAim>();

        Listen("SCLogic_TeamMoveInfo", OnUpdateTimeTick);
        Listen("SCLogic_GetIsJoinUnion", OnReciveIsJoinUnion);
        Listen("SCLogic_RedTip", OnRedTip);
        Listen("SCLogic_EventRedTip", OnEventRedTip);
        Listen("SCLogic_LimitGiftBack", OnLimitGiftBack);
        Listen("SCLogic_TradeTeamRedPoint", OnWorldBtnTip);
        Listen("SCLogic_RebelMasterInfo", OnRebelMasterInfo);
        GameMgr.Ask("CSLogic_RequestActiveTaskInfo");
        GameMgr.Ask("CSLogic_RequestRedTip");
        BindChatStrip(this);
        GameMgr.Instance.InitFunctionBtn(false);
    }

    static void Show(bool shown, params ReadOnlySpan<Node> parts)
    {
        foreach (var part in parts)
            part.Active = shown;
    }
}
