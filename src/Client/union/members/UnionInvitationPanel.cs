/*
 * Lists lords who can be invited and shows the chosen one at the right. The server's answer
 * replaces ableInvitMebs; CreatePlayerItems then settles the choice, rebuilds the rows and
 * refreshes the detail. An invitation takes the same path after removing the lord from the list,
 * without waiting for an answer. focusMeb is shared by rows, detail and button, and may be null.
 */
namespace Marrowgate.Client;

/// <summary>Lords without a union, to be invited one by one. It opens on top of a page.</summary>
public sealed class UnionInvitationPanel : UnionPanelBase<UnionInvitationPanel>
{
    List<UnionMebData> ableInvitMebs = [];
    UnionMebData? focusMeb;
    Node template = null!, right = null!;

    protected override void InitComponent(Node skinTrans)
    {
        base.InitComponent(skinTrans);
        ChangeFocusCreatedFunBtn(UnionInvitationFunBtn.Node);
        (template, right) = (CreatedContent.Need("Lords/List/Mask/Content/Lord"), CreatedContent.Need("Right"));
    }

    protected override void AddEventListener()
    {
        base.AddEventListener();
        right.Need<Button>("InvitationBtn").Clicked += OnClickInvitationBtn;
        Listen("SCLogic_GetAbleInviteObjBack", OnReciveAbleInviteObj);
        // Sent last, once the listener and the button are in place.
        RequestAbleInviteObj();
    }

    static void RequestAbleInviteObj() => GameMgr.Ask("CSLogic_GetAbleInviteObj");

    void OnReciveAbleInviteObj(ProtocolBytes msg)
    {
        ableInvitMebs = msg.GetList(48, UnionMebData.ReadCandidate);
        CreatePlayerItems();
    }

    void OnClickInvitationBtn()
    {
        if (focusMeb is null)
            return;
        RequestInvitationUser(focusMeb.userId);
        // Taken out before the rebuild, so that the lord can't be invited again from this list.
        ableInvitMebs.Remove(focusMeb);
        CreatePlayerItems();
    }

    static void RequestInvitationUser(ulong userId) => GameMgr.AskAbout("CSLogic_InviteUnion", userId);

    void CreatePlayerItems()
    {
        // Must come before Refill, since FillRow compares each lord with focusMeb to set the mark.
        // The old choice is matched by userId, because a new answer brings new objects.
        focusMeb = ListPane.StillChosen(ableInvitMebs, focusMeb, lord => lord.userId);
        ListPane.Refill(template, ableInvitMebs, FillRow);
        ShowFocusMeb();
    }

    void FillRow(Node row, UnionMebData lord)
    {
        row.Name = $"{lord.userId}";
        UnionView.ShowLord(row, lord);
        row.Need("Select").Active = lord == focusMeb;
        row.Need<Button>("").Clicked += () =>
        {
            focusMeb = lord;
            ListPane.Mark(row, "Select");
            ShowFocusMeb();
        };
    }

    void ShowFocusMeb()
    {
        // With nobody chosen the whole detail is hidden, its invitation button included.
        right.Active = focusMeb is not null;
        if (focusMeb is null)
            return;
        right.Need<Button>("InvitationBtn").ActsOn = (long)focusMeb.userId;
        UnionView.ShowHead(right.Need("Head"), focusMeb);
        right.Need<Text>("Name").Content = Text.Literal(focusMeb.roleName);
        right.Need<Image>("City").Sprite = $"CityPanel/BuildImg/Skin/{focusMeb.MainCityFacade}";
        right.Need<Text>("Level").Content = $"{{等级}}{focusMeb.PlayerLv}";
    }
}
