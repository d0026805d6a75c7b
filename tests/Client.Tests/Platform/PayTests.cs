/*
 * Buys through the panel where the player chooses how to pay, with StandIn taking the calls meant
 * for the phone. PayGifyFun opens the panel, a tap picks the method, and RoundTrip comes before
 * the checks so that the server has answered.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Buying in a build that belongs to no store.</summary>
public sealed class PayTests : CityRun
{
    static Node Choice => SelectPayPanel.instance!.skin;

    [Theory]
    [InlineData("AliPay", "Alipay", "^order=")]
    [InlineData("WeCharPay", "WechatPay", """^{"order":"\w+","product":"offer_8_1_3"}$""")]
    public void An_offer_is_bought_once_however_often_the_player_taps(string button, string method, string orderText)
    {
        using var phone = new StandIn();
        int before = lord.Rubine;
        Function.Instance.PayGifyFun(8, 1, 3);
        Assert.Equal("购买 : 每日大礼", Shown(Choice, "Name"));
        Assert.Equal("需支付 : <color=#952d36>￥6</color>", Shown(Choice, "Price"));

        // Holding the replies keeps the first tap unanswered while the others follow. The waiting
        // panel is closed by hand to play a player who goes on tapping.
        game.HoldsReplies = true;
        Tap(Choice.Need(button));
        WaitPanel.instance!.ClosePage();
        Tap(Choice.Need("AliPay"));
        Tap(Choice.Need("WeCharPay"));
        RoundTrip();

        Assert.Null(SelectPayPanel.instance);
        Assert.NotNull(GetPropPanel.instance);
        Assert.Equal(before + 60, Player.Instance.Rubine);
        // Single fails on a second call, so the later taps must have paid nothing.
        Assert.Equal(method, phone.Calls.Single().Method);
        Assert.Matches(orderText, (string)phone.Calls[0].Arguments.Single());
    }

    [Fact]
    public void A_refusal_is_told_and_ends_the_waiting()
    {
        Function.Instance.PayGifyFun(8, 1, 99);
        Tap(Choice.Need("AliPay"));
        RoundTrip();
        Assert.Contains("该商品已下架", Tips);
        Assert.Null(SelectPayPanel.instance);
        Assert.Null(WaitPanel.instance);
    }

    [Fact]
    public void Examiners_can_buy_nothing()
    {
        Root.instance.IsAudit = true;
        Function.Instance.PayGifyFun(8, 1, 3);
        Assert.Null(SelectPayPanel.instance);
        stage.Advance();
        Assert.Contains("充值系统暂未开放", Tips);
    }
}
