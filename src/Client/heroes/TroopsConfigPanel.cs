/*
 * Lets the player place heroes and choose their soldiers for the arena. Drops and the YesBtn send
 * orders through Placing, which handles them in turn. Each reply is applied to HeroList by
 * TroopsConfigBack, and UpdatePos then redraws the board and the row from that list. Closing waits
 * its turn behind the open orders and is refused while a placed hero has no soldiers.
 */
namespace Marrowgate.Client;

/// <summary>
/// Arranges the troops that fight in the arena. It is opened with copies of the heroes, which hold their places and soldiers
/// there; only the server's replies change them.
/// </summary>
public sealed class TroopsConfigPanel : PanelBase<TroopsConfigPanel>
{
    const float ListScale = 0.6f, NameY = -75.9f;

    /// <summary>
    /// Drops on the board pass this list to Placing, which reads from it who stands where.
    /// </summary>
    public List<Hero> HeroList = [];

    /// <summary>
    /// Set by the first reply that changes something, and read on closing to decide whether the
    /// server must be told of the end.
    /// </summary>
    bool HasChangeConfig;
    int CurrentSeleteSoldierT;

    TroopBoard Board => new(skin);
    public Node CardList => skin.Need("CardList");
    public Node SoldierTPage => skin.Need("SoldierTPage");

    public Hero? HeroOf(int id) => HeroList.Find(hero => hero.HeroId == id);

    /// <summary>
    /// The first argument must be the list of heroes; anything else fails at the cast. OnShowing
    /// draws from it, so it has to be set by then.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        HeroList = (List<Hero>)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += CloseInTurn;
        foreach (int type in Enumerable.Range(1, Limits.SoldierKinds))
            SoldierTPage.Need<Button>($"List/Soldier{type}").Clicked += () => Choose(type);
        Board.Uncover(UsableTroops());
        foreach (var hero in HeroList)
            AddToList(hero);
        UpdatePos();
        Listen("SCLogic_TroopsConfigBack", TroopsConfigBack);
    }

    public override void OnClosing()
    {
        if (HasChangeConfig)
            Placing.EndInArena();
    }

    /// <summary>The drops before it are answered first. On a line that stands still that takes long, and the player is told.</summary>
    void CloseInTurn()
    {
        const float patience = 2;
        // Shared by the order and by TellWhy. If the order runs at once, it is already true below
        // and no waiting starts; if the answer comes within the two seconds, the tip is left out.
        bool isOver = false;
        Placing.InTurn(() =>
        {
            isOver = true;
            CloseIfComplete();
        });
        if (!isOver)
            Run(TellWhy());

        IEnumerator<Wait> TellWhy()
        {
            yield return Wait.Seconds(patience);
            if (!isOver)
                GameMgr.Instance.XFTip("{正在等待服务器回应}");
        }
    }

    /// <summary>
    /// A hero in a troop with SoldierT 0 keeps the panel open, and the tip names the first one
    /// found. Heroes outside the troops don't count.
    /// </summary>
    void CloseIfComplete()
    {
        if (!Alive)
            return;     // clicked twice before the answer
        if (HeroList.Find(hero => hero is { TroopsNum: not 0, SoldierT: 0 }) is { } alone)
            GameMgr.Instance.XFTip(Function.Instance.GetHeroInfo(alone.HeroNum).name + " {还未设置士兵种类}");
        else
            Close();
    }

    /// <summary>As the city hall's description has it.</summary>
    static int UsableTroops()
    {
        var hall = Player.Instance.BuildOf(BuildTypeEnum.ShiZhengTing);
        var description = hall is null ? null : Function.Instance.GetBuildInfoDes((int)hall.BulidType, hall.BulidLv);
        return int.TryParse(description?.DesDic.LastOrDefault(line => line.Key.Contains("部队数")).Value, out int count) ? count : 0;
    }

    /// <summary>
    /// Every hero gets a card here, placed or not; UpdatePos decides which are seen.
    /// </summary>
    void AddToList(Hero hero)
    {
        var card = CloneObj.Instance.CloneHero(CardList.Need("List/Content"), hero);
        card.Need("Name").Position = new(0, NameY);
        card.Need("Number").Active = false;
        card.Scale = new(ListScale);
        card.Add<Drag>();
    }

    public void UpdatePos()
    {
        Board.Clear(HeroList);
        // All buttons go off first, so that a place which has lost its hero doesn't keep his; the
        // loop below turns on those of occupied places.
        foreach (var place in Board.Places)
            place.Need("Title/AddBtn").Active = false;
        foreach (var hero in HeroList)
        {
            if (Board.Put(hero) is { } place)
                ShowSoldierButton(place.Need("Title/AddBtn"), hero);
        }
        Board.ShowEffects(HeroList);
        // Relies on each card's hero still being in HeroList, so replies may change heroes there
        // but not remove them.
        foreach (var card in CardList.Need("List/Content").Children)
            card.Active = HeroOf(CloneObj.IdOf(card))!.TroopsNum == 0;
    }

    void ShowSoldierButton(Node button, Hero hero)
    {
        button.Active = true;
        button.Need<Text>("Kind").Content = hero.SoldierT == 0 ? "{兵种}" : Function.Instance.RetSoliderName(hero.SoldierT);
        button.Need("Missing").Active = hero.SoldierT == 0;
        // Runs again for the same button at each redraw, hence Only and not another += handler.
        button.Need<Button>("").Only(() => AddSoldierT(hero));
    }

    // ---- the page of soldiers ----

    /// <summary>For a hero without soldiers, the last choice stays.</summary>
    public void AddSoldierT(Hero hero)
    {
        SoldierTPage.Active = true;
        if (hero.SoldierT != 0)
            Choose(hero.SoldierT);
        SoldierTPage.Need<Button>("YesBtn").Only(() =>
        {
            // An unchanged choice sends nothing: a hero with kind 2 and 2 still chosen just closes
            // the page. The same holds when both are still 0.
            if (CurrentSeleteSoldierT != hero.SoldierT)
                Placing.ArmInArena(hero.HeroId, CurrentSeleteSoldierT);
            SoldierTPage.Active = false;
        });
    }

    /// <summary>
    /// Exactly one mark is lit, or none if the number lies outside the kinds.
    /// </summary>
    void Choose(int chosen)
    {
        CurrentSeleteSoldierT = chosen;
        for (int type = 1; type <= Limits.SoldierKinds; type++)
            SoldierTPage.Need($"List/Soldier{type}/Select").Active = type == chosen;
    }

    /// <summary>
    /// The copies are changed before the redraw, which reads nothing but them.
    /// </summary>
    void TroopsConfigBack(ProtocolBytes reply)
    {
        ArenaChange.Read(reply).ApplyTo(HeroList);
        HasChangeConfig = true;
        UpdatePos();
    }
}
