/*
 * Ties the main screen's buttons to their actions. BindButtons passes paths and actions to Bind,
 * which finds the button, adds the handlers and returns the node, kept in a field where it is
 * needed later. The union button opens no screen by itself: RequestIsJoinUnion asks the server,
 * and OnReciveIsJoinUnion chooses the screen by the number in the reply.
 */
namespace Marrowgate.Client;

// What the buttons do.
public sealed partial class MainPanel
{
    void BindButtons()
    {
        UnionBtn = Bind("BtnTran/BtnGroup/UnionBtn", RequestIsJoinUnion);
        BulidBtn = Bind("BtnTran/BtnGroup/BulidBtn", () => CityPanel.instance?.BulidBtnOnClick());
        AffairsBtn = Bind("BtnTran/BtnGroup/AffairsBtn", Opens<AffairsPanel>());
        PackBtn = Bind("BtnTran/BtnGroup/PackBtn", Opens<PackPanel>());
        SkillBtn = Bind("BtnTran/BtnGroup/SkillBtn", Opens<SkillPanel>(0));
        HeroBtn = Bind("BtnTran/BtnGroup/HeroBtn", Opens<HeroPanel>());

        PIBtn = Bind("HeadTran/HeadImg", Opens<PersonalInfoPanel>());
        VipBtn = Bind("HeadTran/VipBtn", Opens<VIPPanel>());
        AddBtn = Bind("ResourceTran/AddBtn", Opens<Shop_MoneyPanel>(1));
        Bind("ResourceTran/BuildListInfo/GoBtn", Opens<WorkListPanel>());
        BuildListInfo = skin.Need("ResourceTran/BuildListInfo");
        TaskBtn = Bind("TaskTran/TaskBtn", Opens<TaskPanel>());
        BackDownBtn = Bind("TaskTran/BackDownBtn", SwitchTaskPanel);
        BackUpBtn = Bind("TaskTran/BackUpBtn", SwitchTaskPanel);

        EventBtn = Bind("RightTop/EventBtn", Opens<OAPanel>(), "RedTip");
        ActiveBtn = Bind("RightTop/ActiveBtn", Opens<Shop_MoneyPanel>(7), "RedTip");
        LimitGiftBtn = Bind("RightTop/LimitGiftBtn", Opens<LimitTimeGiftPanel>(), "RedTip");
        // Starts hidden with its click already bound, so setting Active is enough to bring it into
        // use.
        LimitGiftBtn.Active = false;
        Bind("RightTop/RebelUI/RebelGoBtn", GoToRebels);
        MailBtn = Bind("MailBtn", Opens<MailPanel>(), "RedTip");
        WorldBtn = Bind("WorldBtn", OpenWorld, "RedTip");

        // Bind returns the node, while this field holds a Button, so the component is fetched from
        // it again.
        CityBtn = Bind("CityBtn", OnClickCityFieldBtn).Need<Button>("");
        Bind("UseTeamListTran/FormationBtn", OpenFormation);
        UIMask.Need<Button>("").Only(OverChoosingTroops);
    }

    /// <summary>What news marks goes out with the first look at it.</summary>
    Node Bind(string path, Action action, string? news = null)
    {
        var button = skin.Need<Button>(path);
        // Added ahead of the action, because handlers run in the order they were added: the mark
        // is out by the time the action runs.
        if (news is not null)
            button.Clicked += () => button.Node.Need(news).Active = false;
        button.Clicked += action;
        return button.Node;
    }

    static void OpenWorld()
    {
        // Too low a level gets a tip that names the level needed. Past that, a click does nothing
        // if the world is already open or MayLeave says no.
        if (Player.Instance.PlayerLv() < OpensAt.World)
            GameMgr.Instance.XFTip($"{{市政厅}} {{等级}}{OpensAt.World} {{开启世界功能}}");
        else if (WorldSpacePanel.Instance is null && MayLeave())
        {
            // Comes only after MayLeave has agreed, so a refused click closes nothing.
            CloseCovered();
            PanelMgr.instance.OpenPanel<WorldSpacePanel>();
        }
    }

    static void OpenFormation()
    {
        PanelMgr.instance.OpenPanel<HeroPanel>();
        // The panel has to be opened first, since instance may be null until then; if it still is,
        // the change of page is skipped.
        HeroPanel.instance?.ChangePage(2);
    }

    void GoToRebels()
    {
        // With the field panel open the jump happens at once. Otherwise GoToField leads there, and
        // the flag on what it returns records that the rebels are wanted; when it returns null, no
        // flag is set.
        if (NewFieldBuildPanel.instance is { } open)
        {
            open.JumpToSuperRebel();
            return;
        }
        GoToField()?.isNeedToSuperRebels = true;
    }

    // ---- the union: which screen it is depends on the player's membership ----

    public void RequestIsJoinUnion() => GameMgr.Ask("CSLogic_GetIsJoinUnion");

    static void OnReciveIsJoinUnion(ProtocolBytes proto)
    {
        switch (proto.GetInt())
        {
            case 0:
                PanelMgr.instance.OpenPanel<JoinUnionPanel>();
                break;
            case 1:
                PanelMgr.instance.OpenPanel<UnionMainPanel>();
                break;
            // Takes every number but 0 and 1, so a reply of 2 or -1 leads here alike.
            default:
                PanelMgr.instance.OpenPanel<CreateUnionPanel>();
                break;
        }
    }
}
