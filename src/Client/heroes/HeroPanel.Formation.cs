/*
 * Draws one chosen troop and answers the server's replies about it. PrepareFormation fills Slots
 * and the troop buttons and must run before anything that draws. ShowFormationTroops is the way in
 * for a click or a reply: it sets SelectTroopsVal, then redraws places and effects from the
 * heroes' records, which are the only source of who stands where. The row of free heroes follows
 * through ShowHideHero.
 */
namespace Marrowgate.Client;

// The formation page: the five troops, the three places of the chosen one, and what its heroes earn together.
// It never changes a troop itself. A drop asks the server, and the reply redraws the page.
public sealed partial class HeroPanel
{
    const int MostTroops = 5, FormationHelp = 3;
    const float OpenTroopWidth = 95, LockedTroopWidth = 72, TroopTextHeight = 45;
    /// <summary>What is seen of an effect that the troop doesn't have.</summary>
    const float Unearned = 0.5f;

    public int SelectTroopsVal = 1;

    /// <summary>"Card1" to "Card3".</summary>
    Node[] Slots = [];

    Node TroopsList => LeftPage.Need("TroopsList");
    Node? TroopButton(int troop) => TroopsList.Find($"Troops_{troop}_Btn");
    /// <summary>
    /// Worked out anew at each read, so it follows SelectTroopsVal and the latest records without a
    /// cache to refresh.
    /// </summary>
    List<Hero> ShownHeroes => Me.HeroList.FindAll(hero => hero.TroopsNum == SelectTroopsVal);

    public int GetTroopsVal() => SelectTroopsVal;

    void PrepareFormation()
    {
        // Place 1 lands at index 0, so readers of Slots subtract one from a place.
        Slots = [.. Enumerable.Range(1, TroopEffects.Places).Select(PrepareSlot)];
        FormationPage.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(FormationHelp);
        TroopsList.Need<Button>("UnLockInfo/GotoBtn").Clicked += GoToCityHall;
        AttributeInfo.Need<Button>("ConfigBtn/RecruitBtn").Clicked += () => PanelMgr.instance.OpenPanel<ConscriptPanel>("", SelectTroopsVal);
        AttributeInfo.Need<Button>("ConfigBtn/ExchangeBtn").Clicked += Opens<ExchangeHeroPanel>();
        AttributeInfo.Need<Button>("ShareBtn").Clicked += () => PanelMgr.instance.OpenPanel<ShareTroopsPanel>("", ShownHeroes, true);
        // With MaxTroopCount 3, troops 4 and 5 get the lock.
        foreach (int troop in Enumerable.Range(1, MostTroops))
            PrepareTroopButton(troop, locked: troop > Function.Instance.MaxTroopCount());
    }

    /// <summary>
    /// A drop on the place asks the server for this Post in the chosen troop; a click on it only
    /// opens the row of free heroes.
    /// </summary>
    Node PrepareSlot(int place)
    {
        var slot = FormationPage.Need($"Card{place}");
        slot.Add(new Drop_CardTroops { PageVal = TroopsPage, Post = place });
        slot.Need<Button>("").Clicked += ShowCardList;
        return slot;
    }

    void PrepareTroopButton(int troop, bool locked)
    {
        var button = TroopButton(troop)!;
        button.Need("Lock").Active = locked;
        button.Need("text").Size = new(locked ? LockedTroopWidth : OpenTroopWidth, TroopTextHeight);
        button.Need<Button>("").Clicked += () => ShowFormationTroops(troop);
    }

    /// <summary>For a troop that is locked it says what opens the next one, and the troop on show stays.</summary>
    public void ShowFormationTroops(int Val)
    {
        // The active Lock node is itself the record of a locked troop. Returning before
        // SelectTroopsVal changes is what keeps the current troop on show.
        if (TroopButton(Val)?.Need("Lock") is { Active: true })
        {
            ShowUnlockNotice();
            return;
        }
        // Must come before the drawing below, since ShownHeroes filters by it.
        SelectTroopsVal = Val;
        TroopsList.Need("UnLockInfo").Active = false;
        // The chosen troop's button is switched off, which also marks it as chosen; the other four
        // can be clicked.
        for (int troop = 1; troop <= MostTroops; troop++)
            TroopButton(troop)!.Need<Button>("").Interactable = troop != Val;
        for (int place = 1; place <= TroopEffects.Places; place++)
            ShowPlace(place);
        ShowTroopsEffect();
    }

    /// <summary>
    /// A place without a hero is emptied. Otherwise the card is rebuilt, even for the same hero,
    /// unless the player is holding that very card: destroying it would break off the drag.
    /// </summary>
    void ShowPlace(int place)
    {
        var slot = Slots[place - 1];
        if (ShownHeroes.Find(hero => hero.FightPOSNum == place) is not { } hero)
            Empty(slot);
        else if (slot.Find($"{hero.HeroId}") is not { } card || !Drag.IsHeld(card))
            TroopsHero(hero, place);
    }

    /// <summary>
    /// Empty turns the background on, so it is hidden only afterwards. The row is filtered again
    /// because this hero may just have stopped being free. Emptying a place doesn't do that, so
    /// replies that can leave one empty call ShowHideHero themselves.
    /// </summary>
    public void TroopsHero(Hero hero, int Post)
    {
        var slot = Slots[Post - 1];
        Empty(slot);
        slot.Need("bg").Active = false;
        AddCard(slot, hero, 1, OpenDetail).Add<Drag>().JustDrag();
        ShowHideHero();
    }

    /// <summary>
    /// Whatever is not part of the place's own furniture counts as a card and goes.
    /// </summary>
    static void Empty(Node slot)
    {
        foreach (var card in slot.Children.Where(child => child.Name is not ("bg" or "TitleImg")))
            card.Destroy();
        slot.Need("bg").Active = true;
    }

    /// <summary>
    /// The notice appears even when the hall's information is missing; only its picture and name
    /// are then left as they were.
    /// </summary>
    void ShowUnlockNotice()
    {
        var notice = TroopsList.Need("UnLockInfo");
        notice.Active = true;
        if (Function.Instance.GetBulidInfo((int)BuildTypeEnum.ShiZhengTing) is not { } hall)
            return;
        notice.Need<Image>("BuildImg").Sprite = CityView.IconOf(hall.BT);
        notice.Need<Text>("Name").Content = hall.name + " {等级}" + Function.Instance.TroopAddNestLv();
    }

    /// <summary>
    /// This panel closes first, also when the player has no such hall and nothing opens after it.
    /// </summary>
    void GoToCityHall()
    {
        Close();
        if (Me.BuildOf(BuildTypeEnum.ShiZhengTing) is { } hall)
            PanelMgr.instance.OpenPanel<CityUpLvPanel>("", hall);
    }

    /// <summary>
    /// Takes the heroes of the chosen troop together; an effect that comes back null is shown faded
    /// with a text for none.
    /// </summary>
    public void ShowTroopsEffect()
    {
        var effects = TroopEffects.Of(Data.Instance.Tables, ShownHeroes);
        ShowEffect("SoldierEffect", effects.Soldier);
        ShowEffect("RaceEffect", effects.Race);
        ShowEffect("FetterEffect", effects.Fetter);
        AttributeInfo.Need<Text>("EffectObj/FetterEffect/Title").Content = effects.Fetter?.Name ?? "{羁绊组合效果}";
    }

    void ShowEffect(string name, TroopsEffectInfo? effect)
    {
        var line = AttributeInfo.Need($"EffectObj/{name}");
        line.Need<Text>("Content").Content = effect?.Des ?? "{无}";
        line.Alpha = effect is null ? Unearned : 1;
    }

    // ---- replies; the heroes' records have been pushed before them ----

    void ListenToReplies()
    {
        Listen("SCLogic_TroopsAddHeroBack", TroopsAddHeroBack);
        Listen("SCLogic_HeroExchangePOSBack", HeroExchangePOSBask);
        Listen("SCLogic_ReplaceHeroBack", ReplaceHeroBack);
        Listen("SCLogic_TroopsRemoveHeroBack", TroopsRemoveHeroBreak);
        Listen("SCLogic_HeroChangePosBack", HeroChangePosBack);
    }

    /// <summary>
    /// A refusal is the single number -1, and nothing is read after it. Otherwise the hero's id and
    /// his troop follow, in that order, and the page turns to that troop.
    /// </summary>
    void TroopsAddHeroBack(ProtocolBytes reply)
    {
        const int refused = -1;
        if (reply.GetInt() == refused)
            return;
        int id = reply.GetInt();
        int troop = reply.GetInt();
        ShowFormationTroops(troop);
        Refresh(id);
        MainPanel.instance?.UpdateTroopsShow();
    }

    /// <summary>
    /// Reads nothing from the reply: the pushed records already hold the swapped places.
    /// </summary>
    void HeroExchangePOSBask(ProtocolBytes reply)
    {
        ShowFormationTroops(SelectTroopsVal);
        ExchangeHeroPanel.instance?.UpdatePos();
    }

    void ReplaceHeroBack(ProtocolBytes reply)
    {
        ShowFormationTroops(SelectTroopsVal);
        ShowHideHero();     // the player may have turned to an empty troop meanwhile
        // Two ids follow, one for each hero of the replacement, and each gets his cards refilled.
        Refresh(reply.GetInt());
        Refresh(reply.GetInt());
    }

    void TroopsRemoveHeroBreak(ProtocolBytes reply)
    {
        ShowFormationTroops(SelectTroopsVal);
        ShowHideHero();
        MainPanel.instance?.UpdateTroopsShow();
        Refresh(reply.GetInt());
    }

    /// <summary>
    /// The first two numbers are read only to reach the third, the troop, to which the page then
    /// turns.
    /// </summary>
    void HeroChangePosBack(ProtocolBytes reply)
    {
        reply.GetInt();
        reply.GetInt();
        int troop = reply.GetInt();
        ShowFormationTroops(troop);
        ExchangeHeroPanel.instance?.UpdatePos();
    }

    /// <summary>
    /// An id that the player no longer owns is passed over.
    /// </summary>
    void Refresh(int heroId)
    {
        if (Function.Instance.GetHero(heroId) is { } hero)
            UpdateHeroInfo(hero);
    }
}
