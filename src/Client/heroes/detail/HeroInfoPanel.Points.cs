/*
 * Draws the hero's four attributes as plain values, as growth per level, or with a draft while
 * free points are being spread. AddValue holds the draft and FindGrow the view that the next click
 * on GrowUpBtn brings up. Opening the allot page clears the draft, ChangePointVal edits it, and
 * ConfirmPoints sends it to the server, whose answer leads back to ShowPageInfo or, after a
 * refusal, to UpdatePoints.
 */
namespace Marrowgate.Client;

// Attack, defence, damage and speed: as they are, as they grow, and while free points are shared out between them.
public sealed partial class HeroInfoPanel
{
    const int Attributes = 4, OneMore = 1, OneLess = 2;
    /// <summary>While allotting, a value is written as a sum and needs smaller digits.</summary>
    const float ValueSize = 28, SumSize = 20;

    /// <summary>The points that are being allotted.</summary>
    readonly int[] AddValue = new int[Attributes];
    /// <summary>
    /// The view on show is therefore !FindGrow: true means that plain values are visible and a
    /// click brings growth.
    /// </summary>
    bool FindGrow = true;

    Node AllotPointPage => InfoPage.Need("AllotPointPage");
    /// <summary>
    /// Falls below zero when the hero's free points shrink under a draft, which UpdatePoints takes
    /// as its sign to drop it.
    /// </summary>
    int MaxPoint => hero.ReMainPoint - AddValue.Sum();
    /// <summary>
    /// The order AD, DEF, DMG, SP must match in Totals, Allotted, AddValue, info.grow and Item1 to
    /// Item4, because one index serves them all.
    /// </summary>
    int[] Totals => [hero.AD, hero.DEF, hero.DMG, hero.SP];
    int[] Allotted => [hero.AddPointAD, hero.AddPointDEF, hero.AddPointDmg, hero.AddPointSp];

    void WirePoints()
    {
        skin.Need<Button>("InfoPage/GrowUpBtn").Clicked += () => ShowGrowth(FindGrow);
        skin.Need<Button>("InfoPage/WashBtn").Clicked += () => GameMgr.Ask("CSLogic_HeroResetPoint", hero.HeroId);
        skin.Need<Button>("InfoPage/AllotPointBtn").Clicked += OpenAllotPointPage;
        skin.Need<Button>("InfoPage/AllotPointPage/YesBtn").Clicked += ConfirmPoints;
        skin.Need<Button>("InfoPage/AllotPointPage/NoBtn").Clicked += CloseAllotPointPage;
        foreach (int item in Enumerable.Range(1, Attributes))
        {
            var (more, less) = (AllotPointPage.Need<AddPoint>($"Item{item}/AddBtn"), AllotPointPage.Need<AddPoint>($"Item{item}/AubtractBtn"));
            more.onClick = more.onLongPress = () => ChangePointVal(OneMore, item);
            less.onClick = less.onLongPress = () => ChangePointVal(OneLess, item);
        }
    }

    void ShowAttributes(Func<int, string> value, Func<int, string> addition, float size = ValueSize)
    {
        for (int i = 0; i < Attributes; i++)
        {
            var text = InfoPage.Need<Text>($"AttributeInfo/Item{i + 1}/Val");
            (text.Content, text.FontSize) = (value(i), size);
            InfoPage.Need<Text>($"AttributeInfo/Item{i + 1}/AddVal").Content = addition(i);
        }
    }

    /// <summary>
    /// Totals include the allotted points: a total of 120 with 20 allotted reads 100 and +20.
    /// </summary>
    void ShowHeroPoint() => ShowAttributes(i => $"{Totals[i] - Allotted[i]}", i => $"+{Allotted[i]}");

    void ShowFreePoints(int points) => InfoPage.Need<Text>("PointInfo/AllotPointTxt").Content = "{待分配点}:" + points;

    void ShowGrowth(bool growth)
    {
        FindGrow = !growth;
        InfoPage.Need<Text>("GrowUpBtn/Text").Content = growth ? "{查看属性}" : "{查看成长}";
        if (growth)
            ShowAttributes(_ => "", i => $"+{info.grow[i]:0.00}/{{级}}");
        else
            ShowHeroPoint();
    }

    // ---- allotting ----

    void OpenAllotPointPage()
    {
        Array.Clear(AddValue);
        // Puts FindGrow and the button's label back to plain values; the digits it writes are
        // replaced by ShowAllotment right after.
        ShowGrowth(false);
        ShowAllotPage(true);
        ShowAllotment();
    }

    void UpdatePoints()
    {
        if (!AllotPointPage.Active)
        {
            ShowValues(growth: !FindGrow);
            return;
        }
        // With 5 points drafted and 3 left, MaxPoint is -2 and the whole draft goes, not just the
        // excess.
        if (MaxPoint < 0)       // some of them are gone
            Array.Clear(AddValue);
        ShowAllotment();
    }

    void CloseAllotPointPage()
    {
        ShowAllotPage(false);
        ShowValues(growth: false);
    }

    void ShowValues(bool growth)
    {
        ShowGrowth(growth);
        ShowFreePoints(hero.ReMainPoint);
        InfoPage.Need("AllotPointBtn/News").Active = hero.ReMainPoint > 0 && !IsSpecialCard;       // those never fight
    }

    /// <summary>Its buttons take the place of the others.</summary>
    void ShowAllotPage(bool open)
    {
        AllotPointPage.Active = open;
        foreach (string part in (string[])["GrowUpBtn", "WashBtn", "AllotPointBtn", "AttributeInfo/Hints"])
            InfoPage.Need(part).Active = !open;
    }

    void ChangePointVal(int type, int Item)
    {
        // Keeps the draft between zero and the free points: with 3 free and [2, 1, 0, 0] drafted,
        // MaxPoint is 0 and a further plus changes nothing.
        if (type == OneMore && MaxPoint >= 1)
            AddValue[Item - 1]++;
        else if (type != OneMore && AddValue[Item - 1] >= 1)
            AddValue[Item - 1]--;
        ShowAllotment();
    }

    void ShowAllotment()
    {
        ShowFreePoints(MaxPoint);
        AllotPointPage.Need<Button>("YesBtn").Interactable = AddValue.Sum() > 0;
        ShowAttributes(i => $"{Totals[i] - Allotted[i]}+{Allotted[i]}", i => $"(+{AddValue[i]})", SumSize);
    }

    /// <summary>The numbers stay as they are until the server has answered. After a refusal they are again those that the hero has.</summary>
    void ConfirmPoints()
    {
        if (AddValue.Sum() == 0)
            return;
        GameMgr.Ask("CSLogic_HeroAddPoint", [hero.HeroId, .. AddValue]);
        ShowAllotPage(false);
        // The page is already hidden when a refusal comes, so UpdatePoints takes its closed branch
        // and draws the hero's own values.
        IfRefused("SCLogic_HeroAddPointBack", UpdatePoints);
    }

    void HeroAddPointBack(ProtocolBytes proto) => ShowPageInfo();
    void HeroResetPointBack(ProtocolBytes proto) => ShowPageInfo();
}
