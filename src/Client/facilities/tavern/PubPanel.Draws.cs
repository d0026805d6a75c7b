/*
 * Asks the server for a draw and leads its answer to the page where the cards are turned. Draw
 * locks all four buttons; a success opens GetHeroPanel through ShowGetHero, and the buttons stay
 * locked until Nest is called, while a failure goes through OfferDraws back to the pools. Nest
 * raises the two copies on the result page, and DestroyUICanvas lowers them before the next draw
 * or a purchase. WireDraws must run before anything shows prices.
 */
namespace Marrowgate.Client;

// A draw, and the page on which its cards are turned. That page has the two buttons once more, for the next draw.
public sealed partial class PubPanel
{
    const int AboveResults = 10;

    Node ResultPage = null!;
    Button DrawOne = null!, DrawFive = null!, DrawOneCopy = null!, DrawFiveCopy = null!;
    /// <summary>
    /// True from the request to its answer; it keeps the red tip off while a free draw may already
    /// be spent.
    /// </summary>
    bool awaitsCards;

    Button[] DrawButtons => [DrawOne, DrawFive, DrawOneCopy, DrawFiveCopy];

    void WireDraws()
    {
        ResultPage = skin.Need("GetHeroPanel");
        (DrawOne, DrawFive) = (CardPool.Need<Button>("DrawOne"), CardPool.Need<Button>("DrawFive"));
        (DrawOneCopy, DrawFiveCopy) = (ResultPage.Need<Button>("DrawOne"), ResultPage.Need<Button>("DrawFive"));
        // The result page is itself a button, so a click on it leads back to the pools.
        skin.Need<Button>("GetHeroPanel").Clicked += BackCardPoolPage;
        DrawOne.Clicked += OnDrawOne;
        DrawOneCopy.Clicked += OnDrawOne;
        DrawFive.Clicked += OnDrawFive;
        DrawFiveCopy.Clicked += OnDrawFive;
        foreach (var button in DrawButtons)
            AddBtnSizeEffct(button);
    }

    void ShowPrices()
    {
        bool gold = CurrentPoolNum == GoldPool;
        foreach (var button in DrawButtons)
            button.Node.Need<Image>("Img").Sprite = gold ? "Prop_/32_32/m_1410" : "Prop_/32_32/m_1411";
        // Sets the price of the single draw, which can be free; the loop below sets that of five,
        // which never is.
        SetFree(IsFree);
        foreach (var five in new[] { DrawFive.Node, DrawFiveCopy.Node })
            five.Need<Text>("CostText").Content = PriceOf(5);
    }

    void SetFree(bool free)
    {
        foreach (var one in new[] { DrawOne.Node, DrawOneCopy.Node })
        {
            one.Need<Text>("CostText").Content = free ? "{免费}" : PriceOf(1);
            one.Need("RedTip").Active = free && !awaitsCards;
        }
    }

    /// <summary>
    /// The gold pool charges GoldForDraw for each card, the others one scroll: five cards there
    /// read "x5".
    /// </summary>
    string PriceOf(int cards) => $"x{(CurrentPoolNum == GoldPool ? cards * Scrolls.GoldForDraw : cards):N0}";

    /// <summary>
    /// Whether it is free is decided at the click, so a countdown that has just ended counts.
    /// </summary>
    void OnDrawOne() => Draw(1, IsFree);
    void OnDrawFive() => Draw(5, free: false);

    void Draw(int cards, bool free)
    {
        GetHeroPanel.instance?.ClosePanel();
        GameMgr.Ask("CSLogic_GetHeroCard", free ? 1 : 0, cards, CurrentPoolNum);
        // Must precede ShowPrices, which would otherwise leave the tip on.
        awaitsCards = true;
        AllowDraws(false);
        DestroyUICanvas();
        ShowPrices();
        IfRefused("SCLogic_GetHeroCardBack", OfferDraws);
    }

    /// <summary>After a draw that came to nothing.</summary>
    void OfferDraws()
    {
        awaitsCards = false;
        ShowPrices();
        AllowDraws(true);
        BackCardPoolPage();
    }

    void AllowDraws(bool allowed)
    {
        foreach (var button in DrawButtons)
            button.Interactable = allowed;
    }

    void OnGetHeroCardBack(ProtocolBytes proto)
    {
        // Anything but 0 is a failure, and no hero ids are read then.
        if (proto.GetInt() != 0)
        {
            OfferDraws();
            return;
        }
        awaitsCards = false;
        ShowPrices();
        ShowGetHero(proto.GetIds());
    }

    void ShowGetHero(List<int> heroes)
    {
        // What was opened while the answer was on its way would stand between this page and its cards.
        ArchiveInfoPanel.instance?.Close();
        ArchivePanel.instance?.Close();
        ClosePurchase();

        (CardPool.Active, ResultPage.Active) = (false, true);
        // The gold pool has no guarantees to count down.
        ResultPage.Need("CountInfo").Active = CurrentPoolNum != GoldPool;
        ResultPage.Need<Text>("CountInfo/Text").Content = Guarantees("\n");
        PanelMgr.instance.OpenPanel<GetHeroPanel>("", heroes);
    }

    public void BackCardPoolPage() => (CardPool.Active, ResultPage.Active) = (true, false);

    /// <summary>The cards have been turned: the next draw can be asked for through the panel that shows them.</summary>
    public void Nest()
    {
        // Buttons come back only here after a success, so no second draw starts while cards are
        // still being turned.
        AllowDraws(true);
        DrawOneCopy.Node.Raise(AboveResults);
        DrawFiveCopy.Node.Raise(AboveResults);
    }

    public void DestroyUICanvas()
    {
        DrawOneCopy.Node.Lower();
        DrawFiveCopy.Node.Lower();
    }
}
