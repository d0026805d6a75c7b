namespace Marrowgate.Client;

// Buying scrolls: any number at the full price, and now and then one for half of it.
public sealed partial class PubPanel
{
    Node BuyReel = null!;

    Input Amount => BuyReel.Need<Input>("CountInputField");

    int BuyReelCount
    {
        get => int.TryParse(Amount.Content, out int count) ? count : 0;
        set => Amount.Content = $"{Math.Clamp(value, 1, Scrolls.MostAtOnce)}";
    }

    void WirePurchase()
    {
        BuyReel = skin.Need("BuyReel");
        On("TopImg/MyReel/AddReelBtn", OpenPurchase);
        On("BuyReel/CloseBtn", ClosePurchase);
        On("BuyReel/AddCountBtn", () => BuyReelCount++);
        On("BuyReel/RecCountBtn", () => BuyReelCount--);
        On("BuyReel/MaxCountBtn", () => BuyReelCount = Scrolls.MostAtOnce);
        On("BuyReel/BuyReelBtn", () => GameMgr.Ask("CSLogic_BuyReel", 0, BuyReelCount));
        On("BuyReel/HalfReelBtn", () => GameMgr.Ask("CSLogic_BuyReel", 1, 1));
        Amount.Changed += _ => ShowTotal();
        ShowTotal();
        ShowHalfPrice();
    }

    void OpenPurchase()
    {
        BuyReel.Active = true;
        DestroyUICanvas();
    }

    void ClosePurchase()
    {
        BuyReel.Active = false;
        BuyReelCount = 1;
    }

    void ShowTotal()
    {
        BuyReel.Need<Text>("ReelImg2/PriceText").Content = $"{BuyReelCount * Scrolls.Price:N0}";
        BuyReel.Need<Button>("BuyReelBtn").Interactable = BuyReelCount is >= 1 and <= Scrolls.MostAtOnce;
    }

    void ShowHalfPrice()
    {
        var offer = BuyReel.Need("HalfReelBtn");
        bool open = HalfFareTime < 1;
        offer.Need<Button>("").Interactable = open;
        offer.Need<Text>("Text").Content = open ? "{购买}" : Dull("{购买}");
        offer.Need<Text>("TimeText").Content = open ? "{可购买}" : Dull(Function.Instance.RetTime_Val(HalfFareTime));

        static string Dull(string words) => $"<color=#363636>{words}</color>";
    }
}
