/*
 * Shows who holds a siege's gate and which troops defend it, with the heroes of one troop in
 * focus. ShowPage redraws from the map's data: UpdateAllTroops matches the rows to the current
 * defenders, then ShowFocus picks a troop and UpdateAllSolider adds up the soldiers. Between such
 * calls Step refreshes the occupation alone. troopsObjs holds the rows in the order shown, and
 * focus is one of them or null.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A troop that defends a gate, and its row.</summary>
public sealed record DoorDefendTroops(CityFightTroops defendTroops, Node troopObj)
{
    /// <summary>The row's, from 1.</summary>
    public int index = 1;

    /// <summary>Players know their own armies by number. Those of others are only counted.</summary>
    public string Title => defendTroops.PlayerName + "({队伍}:" + (defendTroops.IsSelf ? defendTroops.TroopNum : index) + ")";
    public TroopsMoveKey Key => defendTroops.moveKey;

    /// <summary>
    /// Sum gives healthy, wounded, most, the reverse of the out parameters here, so go by the names
    /// and not by the places.
    /// </summary>
    public static void SumTroops(List<DoorDefendTroops> troops, out int maxSoilder, out int wound, out int soilder) =>
        (soilder, wound, maxSoilder) = CityFightTroops.Sum(troops.ConvertAll(row => row.defendTroops));

    /// <summary>The player's own come first.</summary>
    public static List<DoorDefendTroops> GetSortTroops(List<DoorDefendTroops> troops) => [.. troops.OrderByDescending(row => row.defendTroops.IsSelf)];
}

/// <summary>Who defends a gate of a siege's centre. The map keeps it up to date.</summary>
public sealed class CityFightDoorPanel : PanelBase<CityFightDoorPanel>
{
    const int HelpText = 33;
    const float CardScale = 0.83f;

    public CityFightDoor door = null!;
    public readonly List<DoorDefendTroops> troopsObjs = [];
    CityFightPanel map = null!;
    Node left = null!, TroopContent = null!, detail = null!;
    DoorDefendTroops? focus;
    /// <summary>Those whose cards are shown; news of a troop's soldiers replaces them.</summary>
    HeroDataBase[] shownHeroes = [];

    public TroopsMoveKey focusTroops => focus?.Key ?? default;

    /// <summary>
    /// The map must be open already: its data feeds the redraws, and door is what selects the
    /// defenders from it.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        (door, map) = ((CityFightDoor)args[0], CityFightPanel.instance!);
    }

    public override void OnShowing()
    {
        (left, detail) = (skin.Need("BgImg/Left"), skin.Need("BgImg/Center/TroopDetail"));
        TroopContent = skin.Need("BgImg/Center/TroopList/Mask/TroopContent");
        TroopContent.Add<RowAim>();
        skin.Need<Button>("BgImg/Title/TipsBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BgImg/BackBtn").Clicked += Close;
        left.Need<Button>("ToCityBtn").Clicked += () =>
        {
            // Attack or garrison, the way is the same: the map picks troops for the gate's
            // position, and isOurs in UpdateOccupy changes just the button's words.
            map.ChooseTroops(BattleMap.ChooseMarch, default, door.DoorPos);
            Close();
        };
        if (door.Build.buildType == CityFightBuildType.BigCheckPoint)
            left.Need<Image>("DoorIcon").Sprite = "CityPanel/BuildImg/Icon/2_1";
        ShowPage();
    }

    public void ShowPage()
    {
        UpdateOccupy();
        UpdateAllTroops();
    }

    protected override void Step()
    {
        // left is null until OnShowing has run. Outside the Running state the page waits for
        // ShowPage.
        if (left is not null && map.occupyData.state == SiegeOccupation.Running)
            UpdateOccupy();
    }

    void UpdateOccupy()
    {
        var occupation = map.occupyData;
        bool isOurs = occupation.unionId == Player.Instance.UnionId;
        left.Need<Text>("Ascript/AscriptText").Content = "{占领方}: " + occupation.occuName;
        left.Need<Text>("ToCityBtn/Text").Content = isOurs ? "{驻守城市}" : "{发起攻击}";
        left.Need<Text>("Occupy/OccuyText").Content = "{占领进度}: " + (occupation.state == SiegeOccupation.Occupied ? 100 : occupation.Percent) + "%";
        left.Need<Image>("Occupy/OccupyProgress/OccupyHandle").Fill = occupation.Pesent;
    }

    // ---- the defenders ----

    /// <summary>Rows stay while their troops do: news must not take a row from under the pointer.</summary>
    void UpdateAllTroops()
    {
        var defenders = map.GetDefends(door);
        TroopContent.Get<RowAim>()!.RowsMove();
        foreach (var gone in troopsObjs.Where(row => !defenders.Contains(row.defendTroops)))
            gone.troopObj.Destroy();
        // Known troops keep their row and new ones get one. troopsObjs is searched here, so it can
        // be cleared after this and not before.
        var rows = DoorDefendTroops.GetSortTroops(
            defenders.ConvertAll(troop => troopsObjs.Find(row => ReferenceEquals(row.defendTroops, troop)) ?? CreateOneTroops(troop)));
        troopsObjs.Clear();
        troopsObjs.AddRange(rows);
        foreach (var (at, row) in rows.Index())
            ShowRow(row, at + 1);

        skin.Need("BgImg/Center/TroopList/NoTroopsNotice").Active = rows.Count == 0;
        // The focus survives news if its row does; otherwise the first row takes over, or null
        // when nobody defends. ReferenceEquals asks for the very row, where a record's equality
        // would compare its contents, index among them.
        ShowFocus(rows.Find(row => ReferenceEquals(row, focus)) ?? rows.FirstOrDefault());
        UpdateAllSolider();
    }

    DoorDefendTroops CreateOneTroops(CityFightTroops tp)
    {
        var row = new DoorDefendTroops(tp, TroopContent.Need("Item").Row($"{tp.moveKey.UserId}_{tp.TroopNum}"));
        foreach (var hero in HeroesOf(tp))
            row.troopObj.Need<Image>($"HeroList/Hero{hero.PosNum}").Sprite = Function.SmallHead(hero.heroNum);
        row.troopObj.Need("IsMy").Active = row.troopObj.Need("BackHomeBtn").Active = tp.IsSelf;
        row.troopObj.Need<Button>("BackHomeBtn").Clicked += () => map.RequestBackHome(tp.TroopNum);
        row.troopObj.Need<Button>("").Clicked += () => ShowFocus(row);
        return row;
    }

    /// <summary>
    /// The place goes into node names such as Hero3, so heroes outside 1 to Places are dropped. No
    /// troop gives an empty array.
    /// </summary>
    static HeroDataBase[] HeroesOf(CityFightTroops? troop) => [.. troop?.heroDatas.Where(hero => hero.PosNum is >= 1 and <= TroopEffects.Places) ?? []];

    static void ShowRow(DoorDefendTroops row, int index)
    {
        // Set before the text, because Title reads it: another player's troop in the third row is
        // number 3, while an own troop keeps its TroopNum.
        row.index = index;
        // The rows come here in list order, so sending each to the end leaves them all in that
        // order.
        row.troopObj.Index = int.MaxValue;
        row.troopObj.Need<Text>("PlayerNameText").Content = row.Title;
        row.troopObj.Need<Text>("TroopNumText").Content = $"{row.defendTroops.GetSoilderCount():N0}";
    }

    void UpdateAllSolider()
    {
        DoorDefendTroops.SumTroops(troopsObjs, out int most, out int wounded, out int healthy);
        left.Need<Text>("Defend/DefendText").Content = "{驻军队伍数}: " + troopsObjs.Count;
        left.Need<Text>("Troops/TroopsText").Content = "{驻防队伍总兵力}:\n" + $"{healthy:N0} / {most:N0}";
        left.Need<Image>("Troops/TroopsCountProgress/HealthHandle").Fill = Function.Share(healthy, most);
        // The wounded are added to the healthy: with 600 and 200 of 1,000, one bar stands for 600
        // and this one for 800.
        left.Need<Image>("Troops/TroopsCountProgress/WoundHandle").Fill = Function.Share(healthy + wounded, most);
    }

    // ---- the heroes of one of them ----

    void ShowFocus(DoorDefendTroops? chosen)
    {
        focus = chosen;
        troopsObjs.ForEach(row => row.troopObj.Need("Checkd").Active = ReferenceEquals(row, chosen));
        detail.Active = chosen is not null;
        detail.Need<Text>("TroopDetailText").Content = chosen?.Title + " {详情}";
        ShowTroopsHeros(chosen?.defendTroops);
    }

    void ShowTroopsHeros(CityFightTroops? tp)
    {
        var heroes = HeroesOf(tp);
        // The cards stay if the heroes are equal, so news that doesn't touch them builds nothing.
        if (heroes.SequenceEqual(shownHeroes))
            return;
        shownHeroes = heroes;
        // Every place is cleared, since the next troop may have no hero where the last one had.
        foreach (var place in detail.Need("HerosDetail").Children)
            place.DestroyRows();
        foreach (var hero in heroes)
        {
            var card = CloneObj.Instance.CloneHero(detail.Need($"HerosDetail/Hero{hero.PosNum}"), new()
            {
                HeroNum = hero.heroNum, AdvLv = hero.AdvLv, SoldierT = hero.SoilderT, SoldierLv = hero.SoilderLv, SoldierCount = hero.SoilderCount,
            });
            (card.Name, card.Position, card.Scale) = ("HeroObj", Vector2.Zero, new(CardScale));
            card.Need("Lv").Active = false;      // a battle map doesn't tell a hero's level
            (card.Get<Button>() ?? card.Add<Button>()).Only(() => RequestHeroDetail(tp!, hero));
        }
    }

    static void RequestHeroDetail(CityFightTroops troop, HeroDataBase hero)
    {
        // A user id of 0 marks a troop of the computer's, whose hero is looked up by aiKey and
        // heroNum; a player's is asked for by heroId.
        if (troop.moveKey.UserId == 0)
            GameMgr.Instance.RequestAIHeroDetail(troop.aiKey.type, troop.aiKey.diffcult, troop.aiKey.id, hero.heroNum);
        else
            GameMgr.AskAbout("CSLogic_HeroDetailInfo", troop.moveKey.UserId, hero.heroId);
    }
}
