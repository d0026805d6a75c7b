namespace Marrowgate.Client;

/// <summary>A screen on which the player picks the troops for a fight.</summary>
public interface IGetPlayerGroups
{
    /// <summary>Its children are the slots of the troops, in their order: the fragment "TroopPicker".</summary>
    Node heroGroupTrans { get; }
}

/// <summary>Fills a screen's row of troops, and marks those that can fight. The screen reads the marks when it sends its request.</summary>
public sealed class PlayerHeroGroup : SingleFile<PlayerHeroGroup>
{
    readonly List<IGetPlayerGroups> panels = [];

    public void RegistGHGPanel(IGetPlayerGroups? panel)
    {
        if (panel is null || panels.Contains(panel))
            return;
        panels.Add(panel);
        GetHeroGroup(panel);
    }

    /// <summary>It is filled afresh when it registers again.</summary>
    public void RemoveGHGPanel(IGetPlayerGroups panel) => panels.Remove(panel);

    /// <summary>The numbers of the marked troops.</summary>
    public static List<int> Chosen(IGetPlayerGroups panel) =>
        [.. panel.heroGroupTrans.Children.Where(slot => slot.Need("Select").Active).Select(slot => int.Parse(slot.Name))];

    /// <summary>The tip for a troop that can't be sent into a fight.</summary>
    public static string? WhyNotFight(int number) => TroopOf(number) switch
    {
        null => "{当前队伍暂未解锁}",
        var troop when troop.GetMasterHeroNum() < 1 => "{统帅未设置}",
        var troop when troop.GetMasterSoilderCount() < 1 => "{统帅未携带士兵}",
        { TroopsState: TroopState.Home } => null,
        _ => "{队伍不在城内无法出战}",
    };

    static Troops? TroopOf(int number) => Player.Instance.TroopOf(number);

    static void GetHeroGroup(IGetPlayerGroups panel)
    {
        foreach (var (at, slot) in panel.heroGroupTrans.Children.Index())
        {
            int number = at + 1;
            var troop = TroopOf(number);
            slot.Name = $"{number}";
            slot.Need("Lock").Active = troop is null;
            slot.Need<Image>("").Sprite = Function.SmallHead(troop?.GetMasterHeroNum() ?? 0);
            Mark(slot, number, WhyNotFight(number) is null);
            slot.Need<Button>("").Only(() => OnTap(slot, number));
        }
    }

    /// <summary>A mark can always be taken away, also from a troop that has left the city since.</summary>
    static void OnTap(Node slot, int number)
    {
        bool wasChosen = slot.Need("Select").Active;
        var reason = WhyNotFight(number);
        if (!wasChosen && reason is not null)
            GameMgr.Instance.XFTip(reason);
        Mark(slot, number, !wasChosen && reason is null);
    }

    static void Mark(Node slot, int number, bool isChosen)
    {
        slot.Need("Select").Active = isChosen;
        slot.Need<Image>("").Grey = WhyNotFight(number) is not null;
    }
}
