/*
 * Fills three pages of the shop from server replies and sends the claims made on them.
 * AddPageBaseEvent must run first: it binds the buttons and finds boxAni, which ShowFreeBox needs
 * when OnDailyGifts arrives. Fund rows are named by id, so later state replies find them without a
 * rebuild. The free box goes through a short local animation before its claim is sent, and
 * isBoxOpening keeps replies from disturbing it meanwhile.
 */
namespace Marrowgate.Client;

// What pays over time: the growth fund, the month cards, and the daily gifts with their free box.
public sealed partial class Shop_MoneyPanel
{
    /// <summary>
    /// The highest picture number in use; fund rows with a larger id share it, so id 12 shows
    /// picture 9.
    /// </summary>
    const int FundPictures = 9;
    const string BoxWaits = "5010_1", BoxOpens = "5010_2";
    const float OpeningSpeed = 1.5f;

    /// <summary>
    /// The order counts twice: the place plus one is the card's number in its offer key, and
    /// OnMonthCards reads the cards' figures in this order.
    /// </summary>
    static readonly string[] Cards = ["PTMonthCard", "HHMonthCard"];

    Figure boxAni = null!;

    void AddPageBaseEvent()
    {
        foreach (var (at, name) in Cards.Index())
        {
            // The first card has the key (MonthCard, 1, 1), the second (MonthCard, 2, 1). Without
            // an offer for the key, the button is left as it is.
            var key = new OfferKey(OfferKinds.MonthCard, at + 1, 1);
            if (Offer(key) is { } card)
                Sell(PageOf(MonthCards).Need($"{name}/BuyBtn"), key, card.Price);
        }
        boxAni = FreeBox.Need<Figure>("Showcase/BoxAni");
        for (int n = 1; n <= ShopRules.DailyGifts; n++)
            BindDailyGift(n);
    }

    // ---- the fund ----

    Node FundList => PageOf(Fund).Need("List/Content");
    Node FundButton => PageOf(Fund).Need("BuyBtn");

    /// <summary>
    /// The key and price are read even when the fund is bought, because the flag comes after them.
    /// The button is therefore put on sale first and shut again if the flag is 1.
    /// </summary>
    void OnFund(ProtocolBytes proto)
    {
        Sell(FundButton, OfferKey.Read(proto), proto.GetInt());
        if (proto.GetInt() == 1)
            Shut(FundButton, "{已购买}");
        FundList.DestroyRows();
        foreach (var (id, need, reward, state) in proto.GetList(10, p => (p.GetInt(), p.GetString(), p.GetString(), p.GetInt())))
        {
            var row = FundList.Need("Item").Row($"{id}");
            row.Need<Image>("Img").Sprite = $"Shop_MoneyPanel/CZJJ_{Math.Min(id, FundPictures)}";
            row.Need<Text>("Des").Content = need;
            row.Need<Text>("Reward").Content = reward;
            ShowFundState(id, state);
        }
    }

    /// <summary>
    /// Serves both the full list and the later state changes. An id without a row is ignored, and a
    /// state other than the three leaves the button as it was.
    /// </summary>
    void ShowFundState(int id, int state)
    {
        const int claimable = 0, claimed = 1, notReached = 2;
        if (FundList.Find($"{id}/GetBtn") is not { } button)
            return;
        if (state == claimable)
            Allow(button, "{领取}", () => GameMgr.Ask("CSLogic_RecvGrowthFund", id));
        else if (state is claimed or notReached)
            Shut(button, state == claimed ? "{已领取}" : "{未达成}");
    }

    /// <summary>
    /// Only a 1 counts as bought; with anything else the button stays on sale.
    /// </summary>
    void OnFundBought(ProtocolBytes proto)
    {
        if (proto.GetInt() != 1)
            return;
        Shut(FundButton, "{已购买}");
        MusicMgr.Instance.PlayOneShot("unlockskill", 1);
    }

    void OnFundStates(ProtocolBytes proto)
    {
        foreach (var (id, state) in proto.GetList(8, p => (p.GetInt(), p.GetInt())))
            ShowFundState(id, state);
    }

    // ---- month cards ----

    void OnMonthCards(ProtocolBytes proto)
    {
        // Each card takes three numbers from the message: the days, the rubies at once and the
        // rubies a day.
        foreach (var card in Cards.Select(PageOf(MonthCards).Need))
        {
            int days = proto.GetInt();
            int atOnce = proto.GetInt();
            int daily = proto.GetInt();
            card.Need<Text>("Days/Val").Content = $"{days}";
            card.Need<Text>("Tip1").Content = $"{{立即获得}} <size=23>{atOnce}</size> {{红宝石}}";
            card.Need<Text>("Tip2").Content = $"{{每日可领取}} <size=23>{daily}</size> {{红宝石}}";
            // 300 at once and 100 a day make 300 + 100 times CardDays.
            card.Need<Text>("Total").Content = $"{{累计可获得}} {atOnce + daily * ShopRules.CardDays:N0} {{红宝石}}";
        }
    }

    // ---- daily gifts ----

    static PayInfo? DailyOffer(int n) => Offer(new(OfferKinds.DailyGift, 1, n));
    Node DailyCard(int n) => PageOf(DailyGifts).Need($"DayGift{n}");
    Node FreeBox => PageOf(DailyGifts).Need("FreeBox");

    /// <summary>
    /// The info buttons work even without an offer; the list they open is then empty. The buy
    /// button isn't touched here, since OnDailyGifts decides whether it sells.
    /// </summary>
    void BindDailyGift(int n)
    {
        var card = DailyCard(n);
        card.Need<Button>("InfoBtn").Clicked += () => ShowDayGiftContent(n);
        card.Need<Button>("Contents").Clicked += () => card.Need("Contents").Active = false;
        if (DailyOffer(n) is not { } gift)
            return;
        card.Need<Text>("Title").Content = gift.Name;
        card.Need<Text>("Line").Content = $"{{立即获得}} {gift.Rubies:N0}";
        card.Need<Text>("Worth").Content = $"{{赠送道具,价值}} {gift.value:N0} {{红宝石}}";
    }

    void ShowDayGiftContent(int n)
    {
        DailyCard(n).Need("Contents").Active = true;
        ShowGoods(DailyCard(n).Need("Contents/Goods/Content"), DailyOffer(n)?.BesideRubies ?? []);
    }

    void OnDailyGifts(ProtocolBytes proto)
    {
        // The box's flag leads the message, before those of the gifts, and 0 means that it is
        // still to be claimed.
        ShowFreeBox(waits: proto.GetInt() == 0);
        for (int n = 1; n <= ShopRules.DailyGifts; n++)
        {
            var button = DailyCard(n).Need("BuyBtn");
            // The read stands left of the && so that it happens in each round. Behind the check
            // for an offer, a gift without one would leave its flag unread and shift the rest.
            if (proto.GetInt() != 1 && DailyOffer(n) is { } gift)
                Sell(button, gift.Key, gift.Price);
            else
                Shut(button, "{已售罄}");
        }
    }

    // ---- the free box ----

    bool isBoxOpening;

    void ShowFreeBox(bool waits)
    {
        if (isBoxOpening)   // the claim is still to be sent, and its answer will say how things stand
            return;
        var button = FreeBox.Need("GetBtn");
        // The animated box and the still picture take turns: one is shown while the box waits, the
        // other once it is claimed.
        boxAni.Node.Active = button.Need("RedTip").Active = waits;
        FreeBox.Need("Showcase/Img").Active = !waits;
        if (!waits)
        {
            Shut(button, "{已领取}");
            return;
        }
        Allow(button, "{领取}", OpenFreeBox);
        boxAni.Speed = 1;
        boxAni.Play(BoxWaits);
    }

    /// <summary>The clip's length is waited for, not its end: on a page that has been left, it would never come.</summary>
    void OpenFreeBox()
    {
        isBoxOpening = true;
        // Disabled at once, so that a second click can't start a second claim while the box opens.
        FreeBox.Need<Button>("GetBtn").Interactable = FreeBox.Need("GetBtn/RedTip").Active = false;
        boxAni.Speed = OpeningSpeed;
        boxAni.Play(BoxOpens, times: 1);
        // Faster play shortens the wait by the same factor: a clip of 3 seconds at speed 1.5 takes
        // 2.
        After(boxAni.Length(BoxOpens) / OpeningSpeed, () =>
        {
            // Cleared before the request, else ShowFreeBox would ignore the answer. If the claim
            // is refused, the box is shown as waiting again.
            isBoxOpening = false;
            GameMgr.Ask("CSLogic_GetDayFreeBox");
            IfRefused("SCLogic_DayGiftBack", () => ShowFreeBox(waits: true));
        });
    }
}
