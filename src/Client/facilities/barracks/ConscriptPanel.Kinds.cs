/*
 * Lets the player pick a kind, a tier and a number of soldiers for one hero. OpenChangeSoliderPage
 * clears the last choice and lays out a card for each kind and tier; picking a card sets the
 * slider's range and ties YesBtn to that card. Confirming writes an entry through Plan, closes the
 * page and redraws the panel behind it, while NoBtn_ alone leaves the plan as it was.
 * PrepareConfigPage has to run first, since it wires the slider and the way out.
 */
namespace Marrowgate.Client;

// The page on which kind and number of one hero's soldiers are chosen.
public sealed partial class ConscriptPanel
{
    /// <summary>What is seen of a kind of which there is none.</summary>
    const float NoneFree = 0.45f;

    Node? LastSelectObj;
    /// <summary>How many the hero can lead; none before a kind is picked.</summary>
    int? MaxCount;

    public Node SoldierConfigPage => skin.Need("SoldierConfigPage");
    Node Kinds => SoldierConfigPage.Need("SoldierList/Viewport/Content");
    Slider Slider => SoldierConfigPage.Need<Slider>("Slider");

    void PrepareConfigPage()
    {
        SoldierConfigPage.Need<Button>("NoBtn").Clicked += NoBtn_;
        // Whole steps, so the cast to int on confirming cuts nothing off.
        Slider.Whole = true;
        Slider.Changed += _ => ShowNewAdd();
    }

    public void OpenChangeSoliderPage(Hero hero)
    {
        (LastSelectObj, MaxCount) = (null, null);
        (Slider.Interactable, Slider.Value) = (false, 0);
        SoldierConfigPage.Need<Text>("Hero").Content = Function.Instance.GetHeroInfo(hero.HeroNum).name;
        SoldierConfigPage.Need<Text>("MyCount").Content = "";
        ShowNewAdd();
        SoldierConfigPage.Active = true;

        Kinds.DestroyRows();
        for (int type = 1; type <= Limits.SoldierKinds; type++)
        {
            for (int level = 1; level <= Limits.SoldierTiers; level++)
                AddKind(hero, type, level);
        }
    }

    void AddKind(Hero hero, int T, int Lv)
    {
        // His own planned soldiers count as free, because a new choice replaces them.
        int free = FreeFor(hero, T, Lv);
        var card = Kinds.Need("Soldier").Row($"{T}_{Lv}");
        card.Need<Image>("Image").Sprite = Soldiers.Picture(T, Lv);
        card.Need<Text>("Name").Content = Function.Instance.GetSoldierInfo(T, Lv)?.name ?? "";
        card.Need<Text>("CountText/Text").Content = $"x{free:N0}";
        card.Alpha = free > 0 ? 1 : NoneFree;
        card.Need<Button>("").Clicked += () => StoreSoldierOnClick(hero, T, Lv, free, card);
        // Picks the card he already has, planned or led. Kinds count from 1, so a hero with kind 0
        // matches no card and the hint stays.
        if (KindOf(hero) == (T, Lv))
            StoreSoldierOnClick(hero, T, Lv, free, card);
    }

    void StoreSoldierOnClick(Hero hero, int T, int Lv, int AllowUseCount, Node card)
    {
        LastSelectObj?.Active = false;
        (LastSelectObj = card.Need("Select")).Active = true;

        int led = Led(hero, T, Lv);
        MaxCount = MostOf(hero);
        Slider.Interactable = true;
        // Room and reserve both limit him: able to lead 1000, leading 300 of this kind, with 500
        // free, he is offered 500. For another kind the room is the full 1000.
        Slider.Most = Math.Clamp(MostOf(hero) - led, 0, AllowUseCount);
        Slider.Value = Slider.Most;
        SoldierConfigPage.Need<Text>("MyCount").Content = $"{{士兵数量}}:{led:N0}";
        ShowNewAdd();
        // The handler keeps this card's kind but reads the slider only at the click, so later
        // moves count.
        SoldierConfigPage.Need<Button>("YesBtn").Only(() => YesBtn_(hero, T, Lv, (int)Slider.Value));
    }

    void ShowNewAdd()
    {
        SoldierConfigPage.Need<Text>("NewAdd").Content = MaxCount is null ? "" : $"(+{Slider.Value:N0})/{MaxCount:N0}";
        SoldierConfigPage.Need("Hint").Active = MaxCount is null;
    }

    void YesBtn_(Hero hero, int T, int Lv, int AddCount)
    {
        // The page stays open here, and no empty entry reaches the plan.
        if (AddCount < 1)
        {
            GameMgr.Instance.XFTip("{征兵数量不能为零}");
            return;
        }
        Plan(hero, T, Lv, AddCount);
        NoBtn_();
        ShowPageInfo();
    }

    void NoBtn_()
    {
        SoldierConfigPage.Active = false;
        Kinds.DestroyRows();
    }
}
