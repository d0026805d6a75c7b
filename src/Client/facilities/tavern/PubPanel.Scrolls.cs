/*
 * Keeps the purchase dialog, whose input field is the only store of the chosen amount. Buttons
 * write it through BuyReelCount, and each change of the field renews the total and the buy button.
 */
namespace Marrowgate.Client;

// Buying scrolls: any number at the full price, and now and then one for half of it.
public sealed partial class PubPanel
{
    Node BuyReel = null!;

    Input Amount => BuyReel.Need<Input>("CountInputField");

    int BuyReelCount
    {
        // Empty or unreadable text counts as 0, which ShowTotal shows as a total of 0 with buying
        // switched off.
        get => int.TryParse(Amount.Content, out int count) ? count : 0;
        // Stepping down from 1 gives 0 and is clamped back to 1.
        set => Amount.Content = $"{Math.Clamp(value, 1, Scrolls.MostAtOnce)}";
    }

    void WirePurchase()
    {
        BuyReel = skin.Need("BuyReel");
        skin.Need<Button>("TopImg/MyReel/AddReelBtn").Clicked += OpenPurchase;
        skin.Need<Button>("BuyReel/CloseBtn").Clicked += ClosePurchase;
        skin.Need<Button>("BuyReel/AddCountBtn").Clicked += () => BuyReelCount++;
        skin.Need<Button>("BuyReel/RecCountBtn").Clicked += () => BuyReelCount--;
        skin.Need<Button>("BuyReel/MaxCountBtn").Clicked += () => BuyReelCount = Scrolls.MostAtOnce;
        skin.Need<Button>("BuyReel/BuyReelBtn").Clicked += () => GameMgr.Ask("CSLogic_BuyReel", 0, BuyReelCount);
        skin.Need<Button>("BuyReel/HalfReelBtn").Clicked += () => GameMgr.Ask("CSLogic_BuyReel", 1, 1);
        Amount.Changed += _ => ShowTotal();
        ShowTotal();
        ShowHalfPrice();
    }

    void OpenPurchase()
    {
        BuyReel.Active = true;
        // Lowers the draw buttons that Nest may have raised on the result page.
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

    /// <summary>
    /// Called on each tick of the tavern's countdowns, so the offer opens as soon as HalfFareTime
    /// falls below 1.
    /// </summary>
    void ShowHalfPrice()
    {
        var offer = BuyReel.Need("HalfReelBtn");
        bool open = HalfFareTime < 1;
        offer.Need<Button>("").Interactable = open;
        offer.Need<Text>("Text").Content = open ? "{购买}" : Function.Greyed("{购买}");
        offer.Need<Text>("TimeText").Content = open ? "{可购买}" : Function.Greyed(Function.Instance.RetTime_Val(HalfFareTime));
    }
}
