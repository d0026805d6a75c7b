/*
 * Turns the number of a function into up to two entries and shows each with picture, name and,
 * where there is somewhere to go, a button. EntriesOf is the table; its actions run only when a
 * button is pressed. Those for the world go through GoToWorld, which checks that the player may
 * leave and closes other panels before it opens WorldSpacePanel.
 */
namespace Marrowgate.Client;

/// <summary>Says that a function has opened, and leads to it. Opened with the number of the function.</summary>
public sealed class FunctionTipPanel : PanelBase<FunctionTipPanel>
{
    /// <summary>It comes unasked: a tap that was meant for something else must not close it unread.</summary>
    const float SecondsUntilTapCloses = 2;

    sealed record Entry(int Icon, string Name, Action? Go);

    public int FunctionType { get; private set; }

    public override void Init(params object[] args)
    {
        base.Init(args);
        FunctionType = (int)args[0];
    }

    public override void OnShowing()
    {
        MusicMgr.Instance.PlayOneShot("unlockskill", 1);
        // An unknown number gives an empty array, so ElementAtOrDefault yields null and Show hides
        // both places. A third entry would not be drawn.
        var entries = EntriesOf(FunctionType);
        Show(skin.Need("FunctionGroup/FunctionObj1"), entries.ElementAtOrDefault(0));
        Show(skin.Need("FunctionGroup/FunctionObj2"), entries.ElementAtOrDefault(1));
        // The buttons of the entries work from the start; only the tap on the panel itself waits.
        After(SecondsUntilTapCloses, () =>
        {
            skin.Need<Button>("").Clicked += ClosePanel;
            skin.Need("CloseHint").Active = true;
        });
    }

    void Show(Node place, Entry? entry)
    {
        place.Active = entry is not null;
        if (entry is null)
            return;
        place.Need<Image>("").Sprite = $"FunctionTipPanel/a_{entry.Icon}";
        place.Need<Text>("Name").Content = entry.Name;
        place.Need("GoBtn").Active = entry.Go is not null;
        // Go runs first and ClosePanel after it; adding to a null Go leaves ClosePanel alone.
        place.Need<Button>("GoBtn").Only(entry.Go + ClosePanel);
    }

    static Entry[] EntriesOf(int type) => type switch
    {
        1 => [new(1, "{联盟}", () => MainPanel.instance?.RequestIsJoinUnion())],
        2 => [new(2, "{工作队列}", Opens<WorkListPanel>())],
        3 => [new(3, "{城主声望}", Opens<VIPPanel>())],
        4 => [new(4, "{友情点} {商店}", Opens<FriendShopPanel>()), new(5, "{拜访}", null)],
        5 => [new(6, "{世界}", ToWorld)],
        6 => [new(7, "{贸易站}", Opens<StagePanel>()), new(8, "{商队}", ToWorld)],
        7 => [new(9, "{探索荒原}", OverWorld<ExpeditionPanel>())],
        8 => [new(10, "{野蛮人要塞}", ToField), new(11, "{魔物首领}", ToField)],
        9 => [new(12, "{竞技场}", OverWorld<JJCPanel>())],
        10 => [new(13, "{援助}", ToWorld)],
        11 => [new(15, "{遗迹副本}", OverWorld<FBTeamPanel>(44))],
        12 => [new(14, "{图书馆}", Opens<LibraryPanel>(1))],
        13 => [new(16, "{铁匠铺}", Opens<SmithyPanel>(1))],
        14 => [new(17, "{城主的冒险}", Opens<Shop_MoneyPanel>(8))],
        15 => [new(18, "{挑战领主}", OverWorld<ChallengeFLPanel>())],
        _ => [],
    };

    /// <summary>What else is open would hide it, also from whoever is there already.</summary>
    static void ToField()
    {
        // Without a MainPanel, or when GoToField returns null, the other panels stay open.
        if (MainPanel.instance?.GoToField() is not null)
            PanelMgr.instance.CloseOtherPanel();
    }

    /// <summary>
    /// Drops the result of GoToWorld, so that it fits the table's Action.
    /// </summary>
    static void ToWorld() => GoToWorld();

    static bool GoToWorld()
    {
        if (!MainPanel.MayLeave())
            return false;
        PanelMgr.instance.CloseOtherPanel();
        PanelMgr.instance.OpenPanel<WorldSpacePanel>();
        return WorldSpacePanel.Instance is not null;
    }

    /// <summary>
    /// Gives back an action, so the world is entered at the press and not while the table is built;
    /// the panel opens only if that worked.
    /// </summary>
    static Action OverWorld<T>(params object[] args) where T : PanelBase, new() => () =>
    {
        if (GoToWorld())
            PanelMgr.instance.OpenPanel<T>("", args);
    };
}
