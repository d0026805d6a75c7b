/*
 * Asks the server for the troops at one cell of a map and draws the answer, the first entry in the
 * head and the others as rows. Init has to store the cell and the map before OnShowing runs, since
 * the requests sent there are built from them. Answers come back through listeners, and OnTroops
 * rebuilds the rows from each one. The buttons that withdraw troops, add one or show the enemy
 * also close the panel.
 */
namespace Marrowgate.Client;

/// <summary>The troops that wait at a cell after an undecided fight: the enemy's foremost above, all others in a list.</summary>
public sealed class FightEqualPanel : PanelBase<FightEqualPanel>
{
    public const int FieldMap = 0;
    const int HelpText = 25;
    /// <summary>
    /// These tell the relations apart in ShowRow. The one called green, used for the player's own
    /// troops, holds a brown (90, 62, 43).
    /// </summary>
    static readonly Colour green = new(90, 62, 43), blue = new(34, 117, 188), red = new(176, 52, 57);

    public int PosX, PosY, MapNum;
    public List<FightEqualTroopInfo> fightEqualInfos = [];
    public Button AddArmyBtn = null!, BackAllArmyBtn = null!, DetailBtn = null!;
    public Node TroopCountent = null!;
    Node head = null!;

    Vector2Int Cell => new(PosX, PosY);

    public override void Init(params object[] args)
    {
        base.Init(args);
        // Only exactly three ints are taken. Other arguments leave the fields as they were, which
        // in a new panel means cell (0, 0) on map 0, the field map.
        if (args is [int x, int y, int map])
            (PosX, PosY, MapNum) = (x, y, map);
    }

    public override void OnShowing()
    {
        head = skin.Need("BgImg/Content/Head");
        TroopCountent = skin.Need("BgImg/Content/TroopList/Mask/TroopCountent");
        (AddArmyBtn, BackAllArmyBtn) = (skin.Need<Button>("BgImg/Btns/AddArmyBtn"), skin.Need<Button>("BgImg/Btns/BackAllArmyBtn"));
        DetailBtn = head.Need<Button>("DetailBtn");
        AddArmyBtn.Clicked += SendAnother;
        BackAllArmyBtn.Clicked += () => Withdraw("CSLogic_FightEvacuationAll", PosX, PosY);
        DetailBtn.Clicked += ShowEnemy;
        skin.Need<Button>("BgImg/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BgImg/BackBtn").Clicked += Close;

        // The listener is in place before the request goes out, so that the answer finds it.
        Listen("SCLogic_ResponseFightEqualInfo", OnTroops);
        GameMgr.Ask("CSLogic_RequestFightEqualInfos", MapNum, PosX, PosY);

        // To join costs as much as to attack, which only the enemy's description tells.
        Listen("SCLogic_AiInfoBack", proto => AiInfo.Read(proto).ShowCost(AddArmyBtn.Node.Need<Text>("Words/Vit")));
        // Without a known enemy nothing is asked, and the cost text stays as the skin has it.
        if (Enemy is { } enemy)
            GameMgr.Ask("CSLogic_GetAiTroopsInfo", enemy.AIType, enemy.AIPos.X, enemy.AIPos.Y);
    }

    /// <summary>
    /// Looked up anew at each use, so it can turn null while the panel is open. It is also null on
    /// any map but the field, and when the field panel is not there.
    /// </summary>
    IAIInfo? Enemy => MapNum == FieldMap ? NewFieldBuildPanel.instance?.TryGetOneAiInfo(Cell) : null;

    /// <summary>It closes when nobody waits any more.</summary>
    public void CheckFightEquals()
    {
        // Comparing with true also covers a missing field panel: the null result closes this one
        // too.
        if (NewFieldBuildPanel.instance?.PosIsFightBattle(Cell) != true)
            Close();
    }

    // ---- the troops ----

    void OnTroops(ProtocolBytes proto)
    {
        fightEqualInfos = proto.GetList(FightEqualTroopInfo.SmallestBytes, FightEqualTroopInfo.Read);
        ShowForemost(fightEqualInfos.FirstOrDefault());
        // Rows of the previous answer go first, or each answer would add its troops to the old
        // ones.
        TroopCountent.DestroyRows();
        foreach (var troop in fightEqualInfos.Skip(1))
            ShowRow(TroopCountent.Need("TroopItem").Row(), troop);
        // The first troop stands in the head and has no row. With 3 troops there are 2 rows and no
        // notice; with 1 there is no row, and the notice shows.
        skin.Need("BgImg/Content/Nobody").Active = fightEqualInfos.Count < 2;
    }

    void ShowForemost(FightEqualTroopInfo troop)
    {
        ShowHeroes(head.Need("TroopHeros"), troop);
        head.Need<Text>("TroopNum/TroopNumText").Content = "{队伍}" + troop.TroopNum;
        head.Need<Text>("ArmyCount/ArmyCountText").Content = $"{troop.HealthSoilderCount:N0} / {troop.MaxSoilderCount:N0}";
        head.Need<Image>("ArmyCount/SoilderCountProgress/SoilderCountHandle").Fill = Function.Share(troop.HealthSoilderCount, troop.MaxSoilderCount);
    }

    static void ShowHeroes(Node heads, FightEqualTroopInfo troop)
    {
        heads.DestroyRows();
        foreach (int hero in new[] { troop.TroopHero1Num, troop.TroopHero2Num, troop.TroopHero3Num })
            heads.Need("HeroItem").Row().Need<Image>("").Sprite = Function.SmallHead(hero);
    }

    void ShowRow(Node row, FightEqualTroopInfo troop)
    {
        var name = row.Need<Text>("UserNameText");
        name.Content = troop.relation == FightEqualTroopInfo.Foe ? "{等待交战的}:\n" + troop.TroopUserName : Text.Literal(troop.TroopUserName);
        // A relation other than these three keeps the colour that the skin gave the text.
        name.Colour = troop.relation switch { FightEqualTroopInfo.Foe => red, FightEqualTroopInfo.Own => green, FightEqualTroopInfo.Friend => blue, _ => name.Colour };
        ShowHeroes(row.Need("Heros"), troop);
        ShowSoldiers(row.Need("TroopInfo"), troop);

        bool isOwn = troop.relation == FightEqualTroopInfo.Own;
        var (time, recall) = (row.Need<Text>("Operator/TimeTickText"), row.Need<Button>("Operator/BackArmyBtn"));
        time.Node.Active = recall.Node.Active = isOwn;
        row.Need("Operator/NoTextLB").Active = !isOwn;
        // Only the player's own troops get past here, so the recall button and the countdown are
        // wired for them alone.
        if (!isOwn)
            return;
        recall.Clicked += () => Withdraw("CSLogic_FightEvacuation", troop.TroopNum);
        time.Run(Countdown.In(time, troop.NowNeadFightEqaulTime));
    }

    static void ShowSoldiers(Node block, FightEqualTroopInfo troop)
    {
        var (healthy, wounded) = (troop.HealthSoilderCount, troop.LittleDmgSoilderCount);
        block.Need<Text>("HealthSoilderCountText").Content = "{健康士兵}:" + $"{healthy:N0}";
        block.Need<Text>("LittleDmgSoilderCountText").Content = "{轻伤士兵}:" + $"{wounded:N0}";
        block.Need("LittleDmgSoilderCountText").Active = wounded > 0;
        block.Need<Image>("SoilderCountProgress/HealthSoilderCountHandle").Fill = Function.Share(healthy, troop.MaxSoilderCount);
        // This bar takes healthy and wounded together, so what reaches past the healthy bar is the
        // wounded. With 600 healthy and 200 wounded of 1,000, the bars get 600 and 800 of 1,000.
        block.Need<Image>("SoilderCountProgress/LittleDmgSoilderCountHandle").Fill = Function.Share(healthy + wounded, troop.MaxSoilderCount);
    }

    // ---- the buttons ----

    void Withdraw(string request, params int[] what)
    {
        // The panel closes without waiting for an answer, so a refusal by the server would not
        // show here.
        GameMgr.Ask(request, what);
        Close();
    }

    void SendAnother()
    {
        // Without the main panel no troop can be chosen, so this one stays open.
        if (MainPanel.instance is not { } main)
            return;
        main.SetChoosingTroops(Cell);
        Close();
    }

    void ShowEnemy()
    {
        if (Enemy is not { } enemy)
            return;
        Close();        // first, as both listen for the enemy's description
        PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", enemy);
    }
}
