namespace Marrowgate.Client;

/// <summary>Asks how an offer is to be paid. It opens with the offer's three numbers, and the server closes it.</summary>
public sealed class SelectPayPanel : PanelBase<SelectPayPanel>
{
    Button AliPayBtn = null!, WeCharPayBtn = null!;
    int type_Pay, type_Data, id;

    public override void Init(params object[] args)
    {
        base.Init(args);
        (type_Pay, type_Data, id) = ((int)args[0], (int)args[1], (int)args[2]);
    }

    public override void OnShowing()
    {
        if (Root.instance.IsAudit)
        {
            ClosePanel();
            GameMgr.Instance.XFTip("{充值系统暂未开放}");
            return;
        }
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        AliPayBtn = skin.Need<Button>("AliPay");
        AliPayBtn.Clicked += () => Pay(PayChannel.Alipay);
        WeCharPayBtn = skin.Need<Button>("WeCharPay");
        WeCharPayBtn.Clicked += () => Pay(PayChannel.Wechat);
        ShowOffer();
        Listen("SCLogic_ClosePaymentPanel", _ => ClosePanel());
    }

    void ShowOffer()
    {
        if (Data.Instance.Tables.Offer(type_Pay, type_Data, id) is not { } offer)
            return;
        skin.Need<Text>("Name").Content = "{购买} : " + offer.Name;
        skin.Need<Text>("Price").Content = "{需支付} : <color=#952d36>{￥" + offer.Price + "}</color>";
    }

    void Pay(PayChannel channel)
    {
        AwaitReply("SCLogic_ClosePaymentPanel", AliPayBtn, WeCharPayBtn);
        Function.BuyGift((int)channel, type_Pay, type_Data, id);
    }
}
