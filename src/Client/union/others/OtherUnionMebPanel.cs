/*
 * Shows another union's members in the MemberGroups layout that the own list uses, but without
 * online marks or a menu. A tap on a card opens the profile and closes this panel.
 */
namespace Marrowgate.Client;

/// <summary>The members of another union, each of whom leads to their profile. Opened with the union's id.</summary>
public sealed class OtherUnionMebPanel : PanelBase<OtherUnionMebPanel>
{
    MemberGroups groups = null!;

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        // Created before the request, because the answer is read straight into it.
        groups = new(skin.Need("BackImg/Created/CreatedContent/UnionMebListContent"), FinishCard);
        Listen("SCLogic_GetOtherUnionMebInfoBack", OnReciveUnionMebsData);
        RequestUnionMebsData();
    }

    /// <summary>
    /// The first argument must be the id as an int; anything else throws at the cast.
    /// </summary>
    void RequestUnionMebsData() => GameMgr.Ask("CSLogic_GetOtherUnionMebInfo", (int)args[0]);

    void OnReciveUnionMebsData(ProtocolBytes message)
    {
        groups.Read(message);
        groups.LayOut();
    }

    void FinishCard(Node card, UnionMebData member)
    {
        card.Need("PlayerMsgs/OnlineState").Active = false;
        card.Need<Button>("").Clicked += () => ShowProfile(member.userId);
    }

    void ShowProfile(ulong id)
    {
        // The player's own card leads to their personal panel instead of a request for somebody
        // else's profile.
        if (id == Player.Instance.UserId)
            PanelMgr.instance.OpenPanel<PersonalInfoPanel>();
        else
            GameMgr.Instance.GetOtherPlayerInfo(id);
        Close();
    }
}
