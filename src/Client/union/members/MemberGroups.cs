/*
 * Sorts a union's members by rank into five foldable groups of cards. Read replaces Members but
 * touches no card; LayOut then rebuilds the groups through ShowPlayers, and ShowCont folds or
 * unfolds them. OpenList remembers which are open across rebuilds. The owner adds its own touches
 * to each card through the finish callback and follows shifts of the layout through Changed.
 */
namespace Marrowgate.Client;

/// <summary>A union's members in five groups that fold: the skin fragment MemberList.</summary>
sealed class MemberGroups
{
    /// <summary>Groups 1 to 3 hold the rank of their number.</summary>
    public const int Officers = 4, Master = 5;
    const int InLine = 3, LineHeight = 122, Margin = 14;

    public readonly List<UnionMebData> Members = [];
    /// <summary>A group was folded, unfolded or laid out: cards have moved.</summary>
    public event Action? Changed;

    readonly Node groups, template;
    readonly Action<Node, UnionMebData> finish;
    /// <summary>
    /// Indexed by group number, so entry 0 is unused.
    /// </summary>
    readonly bool[] OpenList = new bool[Master + 1];

    /// <param name="finish">Adds to a card what only its screen shows, and says what a tap does.</param>
    public MemberGroups(Node list, Action<Node, UnionMebData> finish)
    {
        (groups, template, this.finish) = (list.Need("UnionMebList/Mask/UnionMebListLvItemContent"), list.Need("PlayerItem"), finish);
        // The state is read at the tap, so each tap turns over whatever ShowCont stored last.
        foreach (int group in All)
            groups.Need<Button>($"Item{group}Btn").Clicked += () => ShowCont(group, !OpenList[group]);
    }

    public static IEnumerable<int> All => Enumerable.Range(1, Master);
    public bool IsLaidOut { get; private set; }

    /// <summary>0 for a rank that there is not.</summary>
    public static int GroupOf(int rank) => rank switch
    {
        UnionRanks.Master => Master,
        >= UnionRanks.Officer and < UnionRanks.Master => Officers,
        >= UnionRanks.Lowest and < UnionRanks.Officer => rank,
        _ => 0,
    };

    public List<UnionMebData> In(int group) => Members.FindAll(member => GroupOf(member.unionLv) == group);

    /// <summary>
    /// Searches the group of the member's present rank. If the rank has changed, the card is found
    /// only once that group has been rebuilt. Null if there is none.
    /// </summary>
    public Node? CardOf(UnionMebData member) => groups.Find($"Item{GroupOf(member.unionLv)}/ItemContent/{member.userId}");

    public void Read(ProtocolBytes message)
    {
        Members.Clear();
        Members.AddRange(message.GetList(48, UnionMebData.ReadMember));
    }

    /// <summary>The first time, the master and the officers are unfolded; later all stay as they are.</summary>
    public void LayOut()
    {
        // A group opened by a tap before the first layout stays open. IsLaidOut is set only after
        // the loop, so that all five groups follow the first-time rule.
        foreach (int group in All)
            ShowPlayers(group, IsLaidOut ? OpenList[group] : OpenList[group] || group >= Officers && In(group).Count > 0);
        IsLaidOut = true;
    }

    public void ShowPlayers(int group, bool unfolded)
    {
        // Group 0 has no container, so a rank outside the known ones is skipped here.
        if (group == 0)
            return;
        var members = In(group);
        var container = groups.Need($"Item{group}");
        var cards = container.Need("ItemContent");
        cards.DestroyRows();
        foreach (var member in members)
            Fill(template.Copy(cards), member);
        // Rounds up to full lines of three cards: 4 members give (4 + 2) / 3 = 2 lines and a
        // height of 2 * 122 + 14 = 258; none gives 14.
        container.Height = container.Need("Bg").Height = (members.Count + InLine - 1) / InLine * LineHeight + Margin;
        groups.Need<Text>($"Item{group}Btn/ItemHead/MebCountText").Content = group switch
        {
            Master => "",
            Officers => $"{members.Count}/5",
            _ => $"{members.Count}",
        };
        ShowCont(group, unfolded);
    }

    void ShowCont(int group, bool unfolded)
    {
        OpenList[group] = unfolded;
        groups.Need($"Item{group}Btn/ItemHead/TopImg").Active = unfolded;
        groups.Need($"Item{group}Btn/ItemHead/BottomImg").Active = !unfolded;
        // An empty group keeps its open arrow and its entry in OpenList but shows no container; it
        // appears once a rebuild finds members in it.
        groups.Need($"Item{group}").Active = unfolded && In(group).Count > 0;
        Changed?.Invoke();
    }

    void Fill(Node card, UnionMebData member)
    {
        // CardOf finds the card by this name.
        card.Name = $"{member.userId}";
        UnionView.ShowHead(card.Need("PlayerHead"), member);
        card.Need<Text>("PlayerMsgs/PlayerNameText").Content = Text.Literal(member.roleName);
        card.Need<Text>("PlayerMsgs/PlayerFightNumText").Content = "{繁荣度}:" + Function.ConverToW(member.BoomValue);
        var badge = card.Need<Image>("UnionLvImg");
        // Ranks below Officer get no badge, and their title is left as the template has it.
        badge.Node.Active = member.unionLv >= UnionRanks.Officer;
        if (badge.Node.Active)
        {
            badge.Sprite = $"UnionPanel/UnionMeb/_{member.unionLv}";
            card.Need<Text>("PlayerMsgs/Title").Content = UnionRanks.NameOf(member.unionLv);
        }
        // Comes after the common parts are filled, so the callback may override them, and before
        // the card is switched on.
        finish(card, member);
        card.Active = true;
    }
}
