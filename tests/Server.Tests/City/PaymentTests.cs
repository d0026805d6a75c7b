/*
 * Follows purchases from the request to the goods. With Alipay a purchase is settled at once,
 * while Samsung first gets an order whose text a later report must bring back. Answers gathers the
 * replies up to the closing of the wait panel, which ends the handling of each request, so each
 * call belongs to one request. The tests compare these names and the player's rubies to see that
 * an order pays the right player, in the right amount and only once.
 */
namespace Marrowgate.Server.Tests;

public class PaymentTests : ServerTests
{
    const int Ruby = 6, Alipay = 1, Samsung = 7;

    public PaymentTests() => tables.PayList.Add(new() { gift_type = 80, type = 1, Id = 1, PropDic = { [Ruby] = 60 } });

    /// <summary>Sells once, with a bonus.</summary>
    sealed class OneOnly : IShop
    {
        bool isSold;

        /// <summary>
        /// A null lets the sale go on; a text stops it. It stays null until Sold has been called.
        /// </summary>
        public string? Refusal(Player player, PayInfo offer) => isSold ? "sold out" : null;
        public IEnumerable<Prop> Extras(Player player, PayInfo offer) => [new(Ruby, 5)];

        public void Sold(Player player, PayInfo offer)
        {
            isSold = true;
            player.Send("Page");
        }
    }

    static IEnumerable<string> Answers(TestClient game) =>
        game.HearUntil("SCLogic_CloseWaitPanel").Where(name => name != "SCBroad_GameNotice").Select(name => name.Replace("SCLogic_", ""));

    static readonly string[] Refused = ["ErrorTip", "ClosePaymentPanel", "CloseWaitPanel"];

    [Fact]
    public void A_shop_adds_its_bonus_its_reply_and_its_limit()
    {
        using var game = Play();
        server.Game.Do(all => all.Offers.Shops.Add(new OneOnly()));
        var before = Player().Rubine;
        game.Send("CSLogic_BuyGift", 0ul, Alipay, 80, 1, 1);
        // Page is what OneOnly sends from Sold. It comes after the prop message, so a shop hears
        // of a sale once the goods have been given.
        Assert.Equal(["Alipay", "UpdatePlayerDate", "GetNewProp", "Page", "ErrorTip", "ClosePaymentPanel", "CloseWaitPanel"], Answers(game));
        game.Send("CSLogic_BuyGift", 0ul, Samsung, 80, 1, 1);
        Assert.Equal(Refused, Answers(game));
        // The offer's 60 and the shop's 5 are paid once; the refused second purchase adds nothing.
        Assert.Equal(before + 65, Player().Rubine);
    }

    [Fact]
    public void A_report_must_name_an_order_that_was_made_for_that_store()
    {
        using var game = Play();
        var before = Player().Rubine;
        game.Send("CSLogic_BuyGift", 0ul, Samsung, 80, 1, 1);
        var order = game.HearLogic("SCLogic_SanXingPay").GetString();

        (string Name, object[] Fields)[] wrong =
        [
            ("CSLogic_BuyGift", [3, 80, 1, 1]),
            ("CSLogic_SanXingPay", ["purchase", "made up"]),
            ("CSLogic_ZoqPay", [$$"""{"cpOrderId":"{{order}}"}"""]),
            ("CSLogic_ZoqPay", ["null"]),
            ("CSLogic_HuaweiPay", [0, 0, "[no object", ""]),
        ];
        // Of these the third is the subtle one: its order is real but was made for Samsung, so
        // another store can't redeem it. The last two carry text that holds no usable object and
        // must end in a plain refusal too.
        foreach (var (name, fields) in wrong)
        {
            game.Send(name, [0ul, .. fields]);
            Assert.Equal(Refused, Answers(game));
        }
        Assert.Equal(before, Player().Rubine);
    }

    [Fact]
    public void An_order_pays_only_its_own_lord_and_only_once()
    {
        using TestClient ada = Play(), bob = Play("Bob");
        var before = Player().Rubine;
        ada.Send("CSLogic_BuyGift", 0ul, Samsung, 80, 1, 1);
        var order = ada.HearLogic("SCLogic_SanXingPay").GetString();

        // Bob puts the other player's id in front, where the requests otherwise have 0. He is
        // refused all the same, so that id doesn't decide who is acting.
        bob.Send("CSLogic_SanXingPay", Player().Id, "purchase", order);
        Assert.Equal(Refused, Answers(bob));
        ada.Send("CSLogic_SanXingPay", 0ul, "purchase", order);
        ada.Send("CSLogic_SanXingPay", 0ul, "another purchase", order);
        string[] settled = ["SanXingPayConsume", "ClosePaymentPanel", "CloseWaitPanel"];
        Assert.Equal(["UpdatePlayerDate", "GetNewProp", .. settled], Answers(ada));
        // The repeated report is still answered as settled, only without goods, even though it
        // names another purchase.
        Assert.Equal(settled, Answers(ada));
        Assert.Equal((before + 60, before), (Player().Rubine, Player("Bob").Rubine));
    }

    [Theory]
    [InlineData(OfferKinds.Fund, 1)]
    [InlineData(OfferKinds.Pass, 0)]
    public void An_order_that_is_paid_beyond_the_limit_brings_its_price_in_rubies(int kind, int limit)
    {
        tables.PayList.Add(new() { gift_type = kind, type = 1, Id = 1, Price = 3, Limit = limit, PropDic = { [Ruby] = 1000 } });
        using var game = Play();
        server.Game.Do(all => Player().Pass = new() { End = all.Clock.Today.AddDays(9) });
        var before = Player().Rubine;
        // Both orders are made before either is paid, so neither has reached the limit yet. It is
        // met only when the second one is reported.
        string[] orders = [Order(), Order()];
        // The second order is reported twice, to show that the payment in rubies isn't repeated
        // either.
        foreach (var order in orders.Append(orders[1]))
        {
            game.Send("CSLogic_SanXingPay", 0ul, "purchase", order);
            Assert.Contains("SanXingPayConsume", Answers(game));
        }
        // The first order brings its 1000. The second brings its price of 3 as 3 * 10 = 30 rubies.
        // Both count as recharged, 2 * 30 = 60, and the third report adds nothing.
        Assert.Equal((before + 1000 + 30, 60), (Player().Rubine, Player().Recharged));

        string Order()
        {
            game.Send("CSLogic_BuyGift", 0ul, Samsung, kind, 1, 1);
            return game.HearLogic("SCLogic_SanXingPay").GetString();
        }
    }

    [Fact]
    public void Nobody_shows_an_identity_for_an_account_that_they_have_not_proved()
    {
        var (account, _) = LogIn();
        using var stranger = ToLogin();
        // The account exists, but it was another connection that logged in to it, so this one gets
        // 0.
        stranger.Send("CSAuthentication", account, "Ada", "11010519491231002X");
        Assert.Equal(0, stranger.Hear("SCAuthentication").GetInt());
    }
}
