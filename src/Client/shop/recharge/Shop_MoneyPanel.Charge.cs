/*
 * Fills three pages of the shop: ruby packs, the reward for a first purchase and the reward for
 * the current tier of the total. OnFirstChargeInfo decides between the last two, as the tier's tab
 * stays hidden until the first reward is claimed. Both claim replies carry the next tier and pass
 * it to ShowNextTier, which shows it or leaves its tab hidden. The field charged remembers what
 * was last heard, so that a repeated message doesn't turn the page.
 */
namespace Marrowgate.Client;

// Ruby packs, and the rewards for paying: for the first time, and for each tier of the total.
public sealed partial class Shop_MoneyPanel
{
    const int Shopkeeper = 95, PackPictures = 6;
    /// <summary>
    /// The server sends these values as they are: OnFirstChargeInfo and OnFirstChargeClaimed
    /// compare them with the number they read.
    /// </summary>
    const int ChargeClaimed = 1, ChargeClaimable = 0, ChargeNotReached = -1;
    const float SpeechSeconds = 5.7f;

    bool HasPlayMusic;
    /// <summary>How far the first purchase is, and whether the next tier's reward waits; null until the server has said so.</summary>
    (int, bool)? charged;

    // ---- ruby packs ----

    void OnRubyPacks(ProtocolBytes proto)
    {
        var list = PageOf(RubyPacks).Need("Content");
        list.DestroyRows();
        foreach (var (key, doubles) in proto.GetList(16, p => (OfferKey.Read(p), p.GetInt() == 1)))
        {
            // A pack missing from the tables is left out, and the rest are still shown.
            if (Offer(key) is not { } pack)
                continue;
            var card = list.Need("Item").Row($"{key.Id}");
            // Ids above 6 share the last picture: id 4 takes SJ_4, id 9 takes SJ_6.
            card.Need<Image>("Showcase/Img").Sprite = $"Shop_MoneyPanel/SJ_{Math.Min(key.Id, PackPictures)}";
            // The tag is fixed text. The amount further down comes from ShopRules.RubyBonus with
            // the same flag, so a change to the bonus has to be made in both.
            card.Need<Text>("Tag/Text").Content = doubles ? "+100%" : "+30%";
            card.Need<Text>("Title").Content = $"{pack.Rubies:N0} {{红宝石}}";
            card.Need<Text>("Line").Content = $"+{ShopRules.RubyBonus(pack, doubles):N0} {{红宝石}}";
            Sell(card.Need("BuyBtn"), key, pack.Price);
        }
    }

    // ---- the first purchase ----

    /// <summary>Once in each opening. Where there is no recording, the words are only read.</summary>
    void Speak()
    {
        if (HasPlayMusic)
            return;
        // Set before the recording is looked up, so a missing one isn't searched for again. A call
        // of "0" counts as missing too.
        HasPlayMusic = true;
        if (!Data.Instance.HeroDesDic.TryGetValue(Shopkeeper, out var voice) || voice.call == "0")
            return;
        MusicMgr.Instance.Say($"Audio/Hero/{voice.file_name}/4");
        var bubble = PageOf(FirstCharge).Need("Speech");
        bubble.Need<Text>("Text").Content = voice.click3;
        bubble.Active = true;
        After(SpeechSeconds, () => bubble.Active = false);
    }

    void OnFirstChargeInfo(ProtocolBytes proto)
    {
        // State, key and tier lie in this order in the message, so all three are read before any
        // branch, even if one goes unused.
        int state = proto.GetInt();
        var key = OfferKey.Read(proto);
        var tier = Tier.Read(proto);
        var reached = (state, tier.IsReached);
        // Before the first message charged is null, which differs from any pair, so the first
        // message counts as news.
        bool isNews = charged != reached;       // to hear the same again is no reason to take the player from their page
        charged = reached;
        TabOf(FirstCharge).Active = state != ChargeClaimed;
        // Hidden to begin with. ShowTier brings it back if the first reward is claimed and a tier
        // is open.
        TabOf(TotalCharge).Active = false;
        if (state != ChargeClaimed)
        {
            // A player looking at the ruby packs is left there, news or not.
            if (isNews && PageVal != RubyPacks)
                BtnChangeBtn(FirstCharge);
            ShowFirstChargeState(state);
            if (Offer(key) is not { } reward)
                return;
            ShowGoods(PageOf(FirstCharge).Need("Shelf/Goods/Content"), reward.Contents);
        }
        else if (tier.IsOpen)
            ShowTier(tier, turnsPage: isNews && tier.GoOnRubine == 0);
        if (isNews && PageVal == Pass)
            BtnChangeBtn(Pass);
    }

    void ShowFirstChargeState(int state)
    {
        var button = PageOf(FirstCharge).Need("GetBtn");
        // The dot calls for attention only while the reward can be collected.
        DotOf(FirstCharge).Active = state == ChargeClaimable;
        if (state is ChargeClaimed or ChargeNotReached)
            Shut(button, state == ChargeClaimed ? "{已领取}" : "{未达成}");
        else
            Allow(button, "{领取}", () => GameMgr.Ask("CSLogic_RecvFirstCharge"));
    }

    void OnFirstChargeClaimed(ProtocolBytes proto)
    {
        int result = proto.GetInt();
        var tier = Tier.Read(proto);
        // A result outside the three known states leaves the button as it was. Only a successful
        // claim goes on to the next tier.
        if (result is ChargeClaimed or ChargeClaimable or ChargeNotReached)
            ShowFirstChargeState(result);
        if (result != ChargeClaimed)
            return;
        TabOf(FirstCharge).Active = false;
        // The first purchase's tab has just gone, so the page turns to an open tier even if its
        // reward isn't reached yet.
        ShowNextTier(tier, turnsPage: true);
    }

    // ---- the total ----

    sealed record Tier(bool IsOpen, int GoOnRubine, int PriceValue, List<Prop> Items)
    {
        /// <summary>
        /// IsOpen matters here: a closed tier may also have nothing left to pay, and would
        /// otherwise count as reached.
        /// </summary>
        public bool IsReached => IsOpen && GoOnRubine == 0;

        /// <summary>
        /// Arguments are evaluated from left to right, so their order is that of the message.
        /// </summary>
        public static Tier Read(ProtocolBytes proto) => new(proto.GetInt() != 0, proto.GetInt(), proto.GetInt(), proto.GetProps());
    }

    void OnTierClaimed(ProtocolBytes proto)
    {
        var tier = Tier.Read(proto);
        // Turns the page only if the next reward is already waiting.
        ShowNextTier(tier, turnsPage: tier.GoOnRubine == 0);
    }

    void ShowNextTier(Tier tier, bool turnsPage)
    {
        // A tier can follow only a claimed first purchase, so that half is known. Storing the pair
        // here keeps a later OnFirstChargeInfo with the same state from counting as news.
        charged = (ChargeClaimed, tier.IsReached);
        TabOf(TotalCharge).Active = false;
        if (tier.IsOpen)
            ShowTier(tier, turnsPage);
        else
            BtnChangeBtn(PageVal);
    }

    void ShowTier(Tier tier, bool turnsPage)
    {
        TabOf(TotalCharge).Active = true;
        DotOf(TotalCharge).Active = tier.IsReached;
        ShowActivePage(tier.GoOnRubine, tier.PriceValue, tier.Items);
        if (turnsPage)
            BtnChangeBtn(TotalCharge);
    }

    void ShowActivePage(int GoOnRubine, int PriceValue, List<Prop> items)
    {
        var page = PageOf(TotalCharge);
        // GoOnRubine is what is still missing: at 300 the line names 300 and the button is shut,
        // at 0 the reward can be claimed. The button below uses the same test, so the two agree.
        page.Need<Text>("Line").Content = GoOnRubine <= 0 ? "{充值已达标，请领取奖励}" : $"{{累计充值}} <size=23>{GoOnRubine:N0}</size> {{红宝石}},{{即可领取}}";
        page.Need<Text>("Worth").Content = $"{{赠送道具,价值}} <size=23>{PriceValue:N0}</size> {{红宝石}}";
        ShowGoods(page.Need("Shelf/Goods/Content"), items);
        if (GoOnRubine <= 0)
            Allow(page.Need("GetBtn"), "{领取}", () => GameMgr.Ask("CSLogic_GetLCActiveAward"));
        else
            Shut(page.Need("GetBtn"), "{未达成}");
    }
}
