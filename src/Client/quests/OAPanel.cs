/*
 * Lists the running events and their stores on the left and prepares the right side for whichever
 * is chosen. OnShowing registers the answers and asks for the list; a tap on a row asks for its
 * details, and the answer is drawn by the mission or store code. Two names tie this together:
 * leftSelect is the row now chosen, onRight the row last drawn. An answer is drawn only if it fits
 * leftSelect, and the scroll position is kept only if it also fits onRight.
 */
namespace Marrowgate.Client;

/// <summary>What is going on for a limited time: the events on the left, and on the right the missions or the store of one.</summary>
public sealed partial class OAPanel : OfferPanel<OAPanel>
{
    static readonly Colour Color0 = Colour.White, Color1 = new(90, 62, 43);

    /// <summary>
    /// Its name is the event's id for missions, such as "7", and id and shop for a store, such as
    /// "7_3". The answers are compared with these forms, so they must change together.
    /// </summary>
    Node? leftSelect;
    /// <summary>The name of the row on the left that the right side belongs to.</summary>
    string onRight = "";

    static Tables Tables => Data.Instance.Tables;

    Node activity => skin.Need("Left/List/Mask/Content");
    Node PropTrans => skin.Need("Body/Right/List/Mask/Content");
    Node faTrans => skin.Need("Body/Groups");
    Text title => skin.Need<Text>("Head/Title");
    Text refreshTime => skin.Need<Text>("Head/RefreshTime");
    Button rank => skin.Need<Button>("Head/RankBtn");
    Button AnnBtn => skin.Need<Button>("AnnBtn");

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        rankPanel.Need<Button>("BackBtn").Clicked += () => rankPanel.Active = false;
        AnnBtn.Clicked += () =>
        {
            AnnBtn.Node.Need("RedTip").Active = false;
            PanelMgr.instance.OpenPanel<AnnalsPanel>();
        };
        Listen("SCLogic_GetOAInfoBack", GetOAInfoBack);
        Listen("SCLogic_GetOATipsBack", GetOATipsBack);
        Listen("SCLogic_GetActivityDetail", GetActivityDetailBack);
        Listen("SCLogic_GetActivityReward", GetActivityRewardBack);
        Listen("SCLogic_GetActivityStore", GetActivityStoreBack);
        Listen("SCLogic_GetActivityStoreReward", GetActivityStoreRewardBack);
        Listen("SCLogic_GetActivityRank", GetActivityRankBack);
        // Asked last, when the listeners for the answers are in place.
        GetOAInfo();
    }

    static void GetOAInfo() => GameMgr.Ask("CSLogic_GetOAInfo");
    static void GetOATips(int ID, int ShopID) => GameMgr.Ask("CSLogic_GetOATips", ID, ShopID);
    static void GetActivityDetail(int ID) => GameMgr.Ask("CSLogic_GetActivityDetail", ID);
    static void GetActivityReward(int ID, int MID) => GameMgr.Ask("CSLogic_GetActivityReward", ID, MID);
    static void GetStoreDetail(int ID, int StoreID) => GameMgr.Ask("CSLogic_GetActivityStore", ID, StoreID);
    static void GetActivityStoreReward(int ID, int propID, int count) => GameMgr.Ask("CSLogic_GetActivityStoreReward", ID, propID, count);
    public static void GetActivityRank(int ID) => GameMgr.Ask("CSLogic_GetActivityRank", ID);

    /// <summary>An event that the tables don't know isn't shown.</summary>
    static ActivityInfo? InfoOf(int id) => Tables.activityInfoList.Find(info => info.id == id);

    // ---- the list on the left ----

    void GetOAInfoBack(ProtocolBytes proto)
    {
        // The marks are saved by row name before the rows are cleared, since AddEvent needs those
        // of the stores.
        var before = EventRows.ToDictionary(row => row.Name, row => row.Need("RedTip").Active);
        ListPane.Clear(activity);
        foreach (var (id, hasNews) in proto.GetList(8, p => (p.GetInt(), p.GetInt() == 1)))
            if (InfoOf(id) is { } info)
                AddEvent(info, hasNews, before);
        // This flag follows the list in the message, so it can be read only after the whole list.
        AnnBtn.Node.Need("RedTip").Active = proto.GetInt() == 1;
        SelectAgain();
    }

    /// <summary>
    /// Inactive children are left out, so that a hidden actObj, from which the rows are made,
    /// doesn't count as an event.
    /// </summary>
    List<Node> EventRows => [.. activity.Children.Where(row => row.Active)];

    /// <summary>Of stores that were listed before, it is known whether they have news.</summary>
    void AddEvent(ActivityInfo info, bool hasNews, Dictionary<string, bool> before)
    {
        AddLeftRow($"{info.id}", info.name, "OAPanel/" + info.icon, () => GetActivityDetail(info.id)).Need("RedTip").Active = hasNews;
        // A store gets a row only if the tables have an offer for it; the first offer also gives
        // the row its name.
        if (info.shopId == 0 || OffersOf(info.shopId).FirstOrDefault() is not { } store)
            return;
        var row = AddLeftRow($"{info.id}_{info.shopId}", store.name, "icon/shop", () =>
        {
            title.Content = store.name;
            GetStoreDetail(info.id, info.shopId);
        });
        if (before.TryGetValue(row.Name, out bool hadNews))
            row.Need("RedTip").Active = hadNews;
        else
            GetOATips(info.id, info.shopId);
    }

    /// <summary>What is on show already isn't asked for.</summary>
    void SelectAgain()
    {
        var before = leftSelect;
        // The old row has been cleared away with the list. Without this, SetLeftSelectStatus would
        // try to change its lettering.
        leftSelect = null;
        if (ListPane.StillChosen(EventRows, before, row => row.Name) is not { } chosen)
            return;
        chosen.Need("RedTip").Active = false;
        SetLeftSelectStatus(chosen);
        // A store's name such as "7_3" would make int.Parse throw, so a newly chosen row has to be
        // an event's. AddEvent puts each event above its own store, which makes the first row an
        // event.
        if (chosen.Name != before?.Name)
            GetActivityDetail(int.Parse(chosen.Name));
    }

    Node AddLeftRow(string name, string words, string icon, Action ask)
    {
        var row = activity.Need("actObj").Row(name);
        row.Need<Text>("Face/Text").Content = words;
        ListPane.Letter(row.Need<Text>("Face/Text"), Color0, isChosen: false);
        row.Need<Image>("Face/Icon").Sprite = icon;
        row.Need<Button>("").Clicked += () =>
        {
            row.Need("RedTip").Active = false;
            // Otherwise the countdown of the event being left would go on writing into
            // refreshTime.
            StopRoutine(nameof(CountDown));
            ask();
            SetLeftSelectStatus(row);
        };
        return row;
    }

    void GetOATipsBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        int shop = proto.GetInt();
        bool hasNews = proto.GetInt() == 1;
        // The list may have been rebuilt without this store since it was asked about; then nothing
        // happens.
        activity.Find($"{id}_{shop}/RedTip")?.Active = hasNews;
    }

    void SetLeftSelectStatus(Node row)
    {
        // The old row is reset before the new one is lettered, so choosing the same row twice
        // still leaves it marked.
        if (leftSelect is not null)
            ListPane.Letter(leftSelect.Need<Text>("Face/Text"), Color0, isChosen: false);
        ListPane.Letter(row.Need<Text>("Face/Text"), Color1, isChosen: true);
        Choose(leftSelect = row);
    }

    /// <summary>The chosen one of its kind is marked, and can't be tapped again.</summary>
    static void Choose(Node chosen)
    {
        ListPane.Mark(chosen, "Select");
        // Runs over all children of the parent, so each of them, template included, must carry a
        // button.
        foreach (var other in chosen.Parent!.Children)
            other.Need<Button>("").Interactable = other != chosen;
    }

    // ---- what missions and store share ----

    /// <summary>The right side is about to show what belongs to a row on the left. True when it does so already: then the player keeps their place in it.</summary>
    bool IsAgain(string row)
    {
        // Asking also records the row: a second call for the same answer would return true. Call
        // it once, and only when the answer is really going to be drawn.
        bool isAgain = onRight == row;
        onRight = row;
        return isAgain;
    }

    void ReSetStatus(ActivityInfo info, string Time)
    {
        var icon = skin.Need<Image>("Head/Icon");
        (icon.Sprite, icon.Node.Active) = ("OAPanel/" + info.icon, true);
        skin.Need<Text>("Head/Time").Content = Time == "" ? "" : "{活动时间}：" + Time;
        skin.Need<Text>("Head/Des").Content = info.des;
        // An event with rankID 0 has no ranking, and so no button for it.
        rank.Node.Active = info.rankID != 0;
        rank.Only(() =>
        {
            GetActivityRank(info.id);
            AwaitReply("SCLogic_GetActivityRank", rank);
        });
    }

    /// <summary>
    /// Must run before new rows are added, or they would join the old ones.
    /// </summary>
    void ClearRight(bool keepsPlace)
    {
        PropTrans.DestroyRows();
        if (!keepsPlace)
            skin.Need<Scroll>("Body/Right/List").Offset = default;
    }

    void ShowTabs(bool shown)
    {
        faTrans.Active = shown;
        // Reckoned from the whole body and not from the present height, so repeated calls don't
        // shrink it further. With a body of 600 and tabs of 80, the list gets 520, or 600 without
        // tabs.
        skin.Need("Body/Right").Height = skin.Need("Body").Height - (shown ? faTrans.Height : 0);
    }

    void ShowButton(Node row, string words, bool usable, Action click, bool costs = false)
    {
        if (usable)
            Allow(row.Need("GetBtn"), words, click, costs);
        else
            Shut(row.Need("GetBtn"), words);
    }

    /// <summary>
    /// The mark and the button take turns: a finished row can't be clicked, and one that is taken
    /// back gets its button again.
    /// </summary>
    static void ShowDone(Node row, bool done) => (row.Need("Done").Active, row.Need("GetBtn").Active) = (done, !done);
}
