/*
 * Sends a battle report or a troop to a chat channel or to one chosen lord, then closes. Init
 * keeps what is shared, and the world, union and send buttons end in ShareBattleLog. The contact
 * page swaps between recent lords, filled at once, and union members, asked for at the first
 * switch and filled by ShowMembers. The choice lives in the rows themselves: a visible Select mark
 * says who is chosen, and the row's name carries the id.
 */
namespace Marrowgate.Client;

/// <summary>Asks to whom a battle or a troop is to be shown: the world, the union or one lord.</summary>
public sealed class SharePanel : PanelBase<SharePanel>
{
    /// <summary>The first argument; the second is the report's id or the troop's number.</summary>
    public const int Battle = 1, Troop = 2;

    int State, TroopsNum;
    ulong grandId;
    bool GetUnionMebList;

    Node Page => skin.Need("ContactPage");

    /// <summary>The chosen lord of the list that is shown. The other list keeps its own choice.</summary>
    Node? SelectLinkManObj => Page.Need(Page.Need("Recent").Active ? "Recent" : "Union").Need("List/Mask/Content").Children
        .FirstOrDefault(row => row.Active && row.Need("Select").Active);

    public override void Init(params object[] args)
    {
        base.Init(args);
        // The arguments are unboxed, so their types must match exactly: int and ulong for a
        // battle, int and int for a troop. A plain int as report id would throw.
        State = (int)args[0];
        if (State == Battle)
            grandId = (ulong)args[1];
        if (State == Troop)
            TroopsNum = (int)args[1];
    }

    public override void OnShowing()
    {
        // Each stands over the button that opened it.
        var group = skin.Need("Channels");
        group.Position = State == Battle ? new(294, -147) : new(-166, -138);
        Page.Position = State == Battle ? new(77, -36) : new(55, -30);

        skin.Need<Button>("Back").Clicked += Close;
        group.Need<Button>("WorldBtn").Clicked += () => ShareBattleLog(ChatChannel.World);
        group.Need<Button>("UnionBtn").Clicked += () => ShareBattleLog(ChatChannel.Union);
        group.Need<Button>("ContactBtn").Clicked += () => Page.Active = !Page.Active;
        FoldsElsewhere(Page, group.Need("ContactBtn"));
        Page.Need<Button>("RecentBtn").Clicked += SwitchList;
        Page.Need<Button>("UnionBtn").Clicked += SwitchList;
        Page.Need<Button>("SendBtn").Clicked += () => ShareBattleLog(ChatChannel.Private);

        Listen("SCLogic_GetUnionMenberInfoBack", ShowMembers);
        Fill("Recent", Data.Instance.linkmanList);
    }

    void Fill(string list, List<Linkman> lords) => ListPane.Refill(Page.Need($"{list}/List/Mask/Content/Row"), lords, (row, lord) =>
    {
        row.Name = $"{lord.id}";
        row.Need<Text>("Name").Content = lord.name;
        row.Need<Button>("").Clicked += () => SelectContactObj(row);
    });

    void ShowMembers(ProtocolBytes proto)
    {
        Fill("Union", proto.GetList(12, p => new Linkman { id = p.GetULong(), name = p.GetString() }));
        AllowSending();
    }

    void AllowSending() => Page.Need<Button>("SendBtn").Interactable = SelectLinkManObj is not null;

    public void SwitchList()
    {
        // Tells which list comes next: with Recent showing it is true, so Union opens and its
        // button is locked.
        bool union = Page.Need("Recent").Active;
        (Page.Need("Recent").Active, Page.Need("Union").Active) = (!union, union);
        (Page.Need<Button>("RecentBtn").Interactable, Page.Need<Button>("UnionBtn").Interactable) = (union, !union);
        AllowSending();
        if (!union || GetUnionMebList || Player.Instance.UnionId <= 0)
            return;
        // Set before the answer comes, so that switching back and forth meanwhile doesn't ask
        // again.
        GetUnionMebList = true;
        GameMgr.Ask("CSLogic_GetUnionMenberInfo");
    }

    public void SelectContactObj(Node obj)
    {
        // The old mark goes first, as SelectLinkManObj takes the first marked row and would keep
        // returning an upper one.
        SelectLinkManObj?.Need("Select").Active = false;
        obj.Need("Select").Active = true;
        AllowSending();
    }

    public void ShareBattleLog(int type)
    {
        if (State is not (Battle or Troop))
            return;
        bool toContact = type == ChatChannel.Private;
        var request = GameMgr.Request(State == Troop ? "CSLogic_ShareTroops" : "CSLogic_ShareBattleLog");
        if (State == Troop)
            request.AddInt(TroopsNum);
        else
            request.AddULong(grandId);
        request.AddInt(type);
        // A battle carries a lord's id even for a channel, as 0; a troop has it just for a private
        // message. Battle 70 to the world thus sends 70, the type and 0, while troop 2 sends 2 and
        // the type.
        if (toContact || State == Battle)
            request.AddULong(toContact && SelectLinkManObj is { } lord ? ulong.Parse(lord.Name) : 0);
        NetMgr.srvConn.Send(request);

        Close();
        if (State == Troop)
            ShareTroopsPanel.instance?.Close();
    }
}
