/*
 * Holds a provisional rank while the player taps among the choices, and sends it only on
 * confirmation: the top rank goes out as a transfer of the union, any other as a rank change.
 * Nothing changes locally at that point. The server's answer writes the rank into the record,
 * moves the card in UnionMebPanel if that is open, and closes this panel.
 */
namespace Marrowgate.Client;

/// <summary>Gives a member another rank, or hands the union over to them. Opened with their record, over the member list.</summary>
public sealed class UnionMebLvSetPanel : PanelBase<UnionMebLvSetPanel>, ICloseUnionPanel
{
    UnionMebData? SettingMeb;
    int setLv = UnionRanks.Lowest;

    /// <summary>
    /// Range takes a start and a count, not an end, so the ranks reach exactly to Master when
    /// Lowest is 1.
    /// </summary>
    static IEnumerable<int> Ranks => Enumerable.Range(UnionRanks.Lowest, UnionRanks.Master);
    Node ChoiceOf(int rank) => skin.Need($"BackImg/Choices/Lv{rank}");

    public void CloseUnionPanel() => Close();

    public override void Init(params object[] args)
    {
        base.Init(args);
        // Without a member in the arguments SettingMeb stays null, and confirming then does
        // nothing.
        if (args is [UnionMebData member, ..])
            (SettingMeb, setLv) = (member, member.unionLv);
    }

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        skin.Need<Button>("BackImg/CancelBtn").Clicked += ClosePanel;
        skin.Need<Button>("BackImg/SureBtn").Clicked += OnClickSureBtn;
        skin.Need<Button>("BackImg/Choices/Officer/RightsBtn").Clicked += Opens<UnionJurisdictionPanel>();
        InitMebLvSet();
        ShowInfo();
        Listen("SCLogic_ChangeMebLvBack", OnReciveMebLvSetSuccess);
    }

    void InitMebLvSet()
    {
        foreach (int rank in Ranks)
            ChoiceOf(rank).Need<Button>("").Clicked += () => Choose(rank);
    }

    void ShowInfo()
    {
        Choose(setLv);
        foreach (int rank in Ranks.Where(rank => MemberGroups.GroupOf(rank) == MemberGroups.Officers))
        {
            // Shows the first member found with the rank, or "-" when there is none or the member
            // list isn't open.
            var holder = UnionMebPanel.instance?.unionMebDatas.Find(member => member.unionLv == rank);
            ChoiceOf(rank).Need<Text>("Holder").Content = holder is null ? "-" : Text.Literal(holder.roleName);
        }
        if (SettingMeb is null)
            return;
        UnionView.ShowHead(skin.Need("BackImg/Member/Head"), SettingMeb);
        skin.Need<Text>("BackImg/Member/Name").Content = Text.Literal(SettingMeb.roleName);
    }

    void Choose(int chosen)
    {
        setLv = chosen;
        foreach (int rank in Ranks)
            ChoiceOf(rank).Need("Select").Active = rank == chosen;
    }

    void OnClickSureBtn()
    {
        if (SettingMeb is null)
            return;
        if (setLv == UnionRanks.Master)
            TransferUnionMaster();
        else
            RequestSetMebLV(SettingMeb.userId, setLv);
    }

    void TransferUnionMaster() => GameMgr.AskAbout("CSLogic_TransferUnionMaster", SettingMeb!.userId);
    static void RequestSetMebLV(ulong setid, int setLv) => GameMgr.AskAbout("CSLogic_ChangeMebLv", setid, setLv);

    /// <summary>It also comes for the one who had to give the rank up.</summary>
    void OnReciveMebLvSetSuccess(ProtocolBytes msg)
    {
        ulong id = msg.GetULong();
        int rank = msg.GetInt();
        int before = msg.GetInt();
        // DeleteOldMeb has to come first: it writes the new rank into the listed record, and
        // UpdateMeb acts only on a record that already has it.
        UnionMebPanel.instance?.DeleteOldMeb(id, before, rank);
        UnionMebPanel.instance?.UpdateMeb(id, rank);
        // An answer about somebody else updates the list but leaves this panel open.
        if (SettingMeb?.userId != id)
            return;
        // This is the record the panel was opened with, which DeleteOldMeb reaches only if it is
        // still the one in the list.
        SettingMeb.unionLv = setLv = rank;
        GameMgr.Instance.XFTip("{设置成功}");
        Close();
    }
}
