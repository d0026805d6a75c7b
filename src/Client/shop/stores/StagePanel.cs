/*
 * Switches between two states on the server's word: the merchant is here with offers and a
 * countdown to his leave, or away with a countdown to his return. GetStageInfoBreak handles both,
 * and UntilTheNextRefreshBack starts the second countdown, which asks for the offers again when it
 * ends. Both countdowns run as Time_Val under one name, and awaitsReturn tells which of them it
 * is. Purchases only mark a row as sold out; the rows are rebuilt when offers arrive.
 */
namespace Marrowgate.Client;

/// <summary>The travelling merchant at the trading post: his offers while he is there, else the time until he is back.</summary>
public sealed class StagePanel : StorePanel<StagePanel>
{
    /// <summary>
    /// Indexed by group number minus one, so it needs an entry for each group up to
    /// StageInfo.Groups.
    /// </summary>
    static readonly string[] Captions = ["{资源}", "{加速}", "{其它}"];
    /// <summary>
    /// An offer in a currency that isn't listed here keeps the icon that its row came with.
    /// </summary>
    static readonly Dictionary<int, string> CurrencyIcons = new()
    {
        [PropIds.Food] = "Prop_/32_32/m_1019", [PropIds.Wood] = "Prop_/32_32/m_1026",
        [PropIds.Gold] = "Prop_/32_32/m_1410", [PropIds.Rubies] = "Prop_/32_32/m_1010",
    };

    Node Lines = null!, FlushBtn = null!;
    /// <summary>
    /// Kept from the last reply and sent back with a refresh.
    /// </summary>
    int refreshState;
    /// <summary>The countdown is that to his return, not to his leave.</summary>
    bool awaitsReturn;

    public override void OnShowing()
    {
        (Lines, FlushBtn) = (skin.Need("Lines"), skin.Need("FlushBtn"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        FlushBtn.Need<Button>("").Clicked += () => GameMgr.Ask("CSLogic_FlushStageInfo", refreshState);
        WatchRubies();
        ShowPurse();
        WatchStock(ShowPurse);
        Watch("Gold_Event", _ => ShowPurse());
        Listen("SCLogic_GetStageInfo", GetStageInfoBreak);
        Listen("SCLogic_StageBuyProp", StageBuyPropBack);
        Listen("SCLogic_UntilTheNextRefresh", UntilTheNextRefreshBack);
        GameMgr.Ask("CSLogic_GetStageInfo");
    }

    void ShowPurse()
    {
        var me = Player.Instance;
        skin.Need<Text>("Food/Text").Content = Function.ConverToW(me.FoodCount);
        skin.Need<Text>("Wood/Text").Content = Function.ConverToW(me.WoodCount);
        skin.Need<Text>("Gold/Text").Content = $"{me.Gold:N0}";
    }

    void GetStageInfoBreak(ProtocolBytes proto)
    {
        long seconds = proto.GetLong();
        bool isHere = seconds > 0;
        // Here: the old countdown stops, whichever it was. Away without a known return: the
        // countdown to his leave stops, so that SeeOff doesn't run. Away with awaitsReturn set:
        // the countdown to his return goes on.
        if (isHere || !awaitsReturn)        // the time of his return may have come before the word that he is away
            StopRoutine(nameof(Time_Val));
        // Cleared when he is here, and otherwise unchanged; only UntilTheNextRefreshBack sets it.
        awaitsReturn &= !isHere;
        skin.Need("Away").Active = !isHere;
        ShowRefresh(isHere);
        if (!isHere)
        {
            Lines.DestroyRows();
            // What follows in the message is read only while he is here.
            return;
        }
        MusicMgr.Instance.PlayOneShot("stage", 1);
        FlushBtn.Need<Text>("Price/Cost").Content = $"{proto.GetInt()}";
        skin.Need<Text>("FlushNum").Content = proto.GetString();
        ShowBtn(proto.GetInt());
        // The groups arrive nested and are flattened; each offer has its group's number from
        // ReadGroup, by which InitStageInfo sorts them into lines.
        InitStageInfo([.. proto.GetList(8, ReadGroup).SelectMany(group => group)]);
        Run(Time_Val("{行脚商人离开时间}:", seconds, SeeOff), nameof(Time_Val));
    }

    /// <summary>
    /// The group's number comes once, before its offers, and is handed to each of them.
    /// </summary>
    static List<StageInfo> ReadGroup(ProtocolBytes proto)
    {
        int group = proto.GetInt();
        return proto.GetList(28, p => StageInfo.Read(p, group));
    }

    void ShowRefresh(bool shown) => FlushBtn.Active = skin.Need("FlushNum").Active = shown;

    /// <summary>
    /// For the free refresh the price is hidden and the button isn't marked as costing anything;
    /// for any other value both are on.
    /// </summary>
    void ShowBtn(int val)
    {
        refreshState = val;
        FlushBtn.Need<Text>("Text").Content = val == StoreRules.FreeRefresh ? "{本次免费}" : "{刷新}\n";
        FlushBtn.Need("Price").Active = FlushBtn.Need<Button>("").Costs = val != StoreRules.FreeRefresh;
    }

    void InitStageInfo(List<StageInfo> offers)
    {
        // Runs over the groups and not over the offers, so a group without offers still gets its
        // line, with old rows removed.
        for (int group = 1; group <= StageInfo.Groups; group++)
        {
            var line = Lines.Find($"{group}") ?? Lines.Need("Line").Row($"{group}");       // one that is there stays where it is scrolled to
            line.Need("Offers/Content").DestroyRows();
            line.Need<Text>("Caption").Content = Captions[group - 1];
            line.Need<Image>("Icon").Sprite = group switch { 1 => "icon/food", 2 => "icon/speedup", _ => "icon/scroll" };
            foreach (var offer in offers.Where(offer => offer.type_Prop == group))
                ShowOffer(line.Need("Offers/Content/Item").Row($"{offer.Id}"), offer);
        }
    }

    void ShowOffer(Node row, StageInfo offer)
    {
        ShowWare(row, new(offer.PropId, offer.PropNum), showCount: true).Name = $"{offer.Id}";
        row.Need("Tag").Active = offer.val != "";
        row.Need<Text>("Tag/Text").Content = offer.val;
        // The icon says what is paid with, while the price itself is set below.
        if (CurrencyIcons.TryGetValue(offer.Type_, out string? icon))
            row.Need<Image>("BuyBtn/Price/Icon").Sprite = icon;
        SetPrice(row, offer.BuyPrice, () => BuyOnClick(offer));
        SetSoldOut(row, offer.IsBuy == 1);
    }

    /// <summary>
    /// Sends the group along with the offer's id.
    /// </summary>
    static void BuyOnClick(StageInfo info) => GameMgr.Ask("CSLogic_StageBuyProp", info.type_Prop, info.Id);

    void StageBuyPropBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        // The reply names only the offer and not its group, so the lines are searched for a row of
        // that name.
        foreach (var line in Lines.Children)
            if (line.Find($"Offers/Content/{id}") is { } row)
                SetSoldOut(row, true);
    }

    /// <summary>A second at least, so that a server that says 0 isn't asked in every frame.</summary>
    void UntilTheNextRefreshBack(ProtocolBytes proto)
    {
        ShowRefresh(false);
        awaitsReturn = true;
        // A reported 0 becomes 1 second. At the end the offers are asked for again, which leads
        // back to GetStageInfoBreak.
        Run(Time_Val("{行脚商人归来时间}:", Math.Max(1, proto.GetLong()), () => GameMgr.Ask("CSLogic_GetStageInfo")), nameof(Time_Val));
    }

    /// <summary>
    /// The action runs only if the countdown reaches its end; a routine stopped before that doesn't
    /// call it.
    /// </summary>
    IEnumerator<Wait> Time_Val(string caption, long seconds, Action then)
    {
        var text = skin.Need<Text>("TimeText");
        yield return Wait.For(Countdown.From(seconds, left => text.Content = $"{caption}\n{Function.Instance.RetTime_Val(left)}"));
        then();
    }

    /// <summary>
    /// Closes the panel, since the offers on view have run out with the merchant's time.
    /// </summary>
    void SeeOff()
    {
        GameMgr.Instance.XFTip("{贸易站的行脚商人已经离开}");
        Close();
    }
}
