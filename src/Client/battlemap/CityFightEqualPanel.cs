/*
 * Draws a live fight spot: totals for both sides in the head, and below them a row for each
 * battle. OnShowing wires the buttons and then calls UpdateShow, which drops the rows of battles
 * that are over, fills the others and sums up both sides. Step calls UpdateShow again when the
 * seconds left or the soldiers differ from those last shown. Init has to run before OnShowing,
 * because the drawing and the buttons read posDeatil.
 */
namespace Marrowgate.Client;

/// <summary>The battles of a fight spot, the player's side on the left, and above them how strong both sides are.</summary>
public sealed class CityFightEqualPanel : PanelBase<CityFightEqualPanel>
{
    const int HelpText = 25;

    public FightBattlePosDeatil posDeatil = null!;
    /// <summary>A row stays while its battle does: the server's news don't spoil a tap on its button.</summary>
    readonly Dictionary<FightBattleMsg, Node> rows = [];
    Node head = null!, Content = null!;
    (long Seconds, (int, int, int) Soldiers) shown;

    BattleMap Map => posDeatil.Map;
    /// <summary>
    /// A side that isn't on the map is null and drops out, and a troop in several battles counts
    /// once: one attacker against three others gives four troops, not six.
    /// </summary>
    List<CityFightTroops> Troops => [.. posDeatil.battleMsgs.SelectMany(battle => new[] { battle.AttackTroops, battle.OtherTroops }).OfType<CityFightTroops>().Distinct()];
    (long, (int, int, int)) Numbers => (posDeatil.battleMsgs.Sum(battle => battle.TickTime), CityFightTroops.Sum(Troops));

    public override void Init(params object[] args)
    {
        base.Init(args);
        posDeatil = (FightBattlePosDeatil)args[0];
    }

    public override void OnShowing()
    {
        (head, Content) = (skin.Need("BgImg/Head"), skin.Need("BgImg/TroopList/Mask/Content"));
        Content.Add<RowAim>();
        skin.Need<Button>("BgImg/Title/TipsBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BgImg/BackBtn").Clicked += Close;

        var (add, recall) = (skin.Need<Button>("BgImg/AddTroopNumBtn"), skin.Need<Button>("BgImg/AllBackToHomeBtn"));
        recall.Node.Active = Map.CanRecall;
        add.Clicked += SendMore;
        // The troops are looked up at the tap, so those that joined after the panel opened go home
        // too; allies stay.
        recall.Clicked += () => Troops.FindAll(troop => troop.IsSelf).ForEach(troop => Map.RequestBackHome(troop.TroopNum));
        UpdateShow();
    }

    /// <summary>The spot's clock strikes, and losses arrive, without news of a battle.</summary>
    protected override void Step()
    {
        base.Step();
        // Until the first UpdateShow there are no rows, and the spot isn't read.
        if (rows.Count > 0 && shown != Numbers)
            UpdateShow();
    }

    /// <summary>It closes when the last battle is over.</summary>
    public void UpdateShow()
    {
        if (posDeatil.battleMsgs.Count == 0)
        {
            Close();
            return;
        }
        shown = Numbers;
        skin.Need("BgImg/AddTroopNumBtn").Active = posDeatil.isCanAddTroops;
        Content.Get<RowAim>()!.RowsMove();
        // Battles are compared by reference, so a new message object gets a new row even with the
        // same FightId. The list is made first because the loop removes from rows.
        foreach (var over in rows.Keys.Except(posDeatil.battleMsgs).ToList())
        {
            rows[over].Destroy();
            rows.Remove(over);
        }
        foreach (var battle in posDeatil.battleMsgs)
            ShowBattle(rows.GetValueOrDefault(battle) ?? AddRow(battle), battle);

        var troops = Troops;
        ShowSide(troops.FindAll(troop => !troop.IsEnemy), "MyTroopsText", "MyTroopProgress/My");
        ShowSide(troops.FindAll(troop => troop.IsEnemy), "EnmyCountText", "EnmyProgress/Enmy");
        skin.Need<Button>("BgImg/AllBackToHomeBtn").Interactable = troops.Exists(troop => troop.IsSelf);
    }

    void ShowSide(List<CityFightTroops> troops, string count, string bar)
    {
        var (healthy, wounded, most) = CityFightTroops.Sum(troops);
        head.Need<Text>(count).Content = "{队伍数}:" + troops.Count;
        head.Need<Image>(bar + "HealthHandle").Fill = Function.Share(healthy, most);
        // The wounded are stacked on the healthy: with 600 healthy and 200 wounded of 1000, the
        // bars stand for 600 and 800, and the 200 between them are the wounded.
        head.Need<Image>(bar + "WoundHandle").Fill = Function.Share(healthy + wounded, most);
        head.Need<Text>(bar + "TroopNumText").Content = $"{healthy:N0} / {most:N0}";
    }

    /// <summary>
    /// The sides are swapped only when the other troop is known and no enemy, while the attacker is
    /// an enemy or missing. Otherwise the attacker stays on the left, so Own can be null or an
    /// enemy, and callers must check it.
    /// </summary>
    static (CityFightTroops? Own, CityFightTroops? Enemy) SidesOf(FightBattleMsg battle) =>
        battle is { AttackTroops: null or { IsEnemy: true }, OtherTroops.IsEnemy: false }
            ? (battle.OtherTroops, battle.AttackTroops)
            : (battle.AttackTroops, battle.OtherTroops);

    Node AddRow(FightBattleMsg battle)
    {
        var row = rows[battle] = Content.Need("Item").Row($"{battle.FightId}");
        // Own isn't null here, because ShowBattle shows this button only for a troop of the
        // player's.
        row.Need<Button>("TroopBackBtn").Clicked += () => Map.RequestBackHome(SidesOf(battle).Own!.TroopNum);
        return row;
    }

    void ShowBattle(Node row, FightBattleMsg battle)
    {
        var (own, enemy) = SidesOf(battle);
        row.Need("TroopBackBtn").Active = own is { IsSelf: true } && Map.CanRecall;
        InitTroopsInfo(row.Need("MyTroopInfo"), own, row.Need<Text>("FirendNameText"));
        InitTroopsInfo(row.Need("EnmyTroopInfo"), enemy, row.Need<Text>("EnmyNameText"));
        row.Need<Text>("FightBattleTickText").Content = Function.Instance.GetTimeTick(battle.TickTime);
    }

    static void InitTroopsInfo(Node troopsInfo, CityFightTroops? troops, Text playerName)
    {
        troopsInfo.Active = troops is not null;
        if (troops is null)
            return;
        playerName.Content = $"<color=#5a3e2bff>{troops.PlayerName}</color><color={(troops.IsEnemy ? "#d13845ff" : "#2275bcff")}>[{troops.unionName}]</color>";
        // PosNum counts from 1 and names the picture, Hero1 for the first place; heroes with a
        // number outside the places are passed over.
        foreach (var hero in troops.heroDatas.Where(hero => hero.PosNum is >= 1 and <= TroopEffects.Places))
            troopsInfo.Need<Image>($"Heros/Hero{hero.PosNum}").Sprite = Function.SmallHead(hero.heroNum);

        var (healthy, wounded, most) = CityFightTroops.Sum([troops]);
        var soldiers = troopsInfo.Need("SoilderInfo");
        soldiers.Need<Text>("SoilderNumText").Content = "{健康士兵}:" + $"{healthy:N0}";
        soldiers.Need<Text>("WoundNumText").Content = "{轻伤士兵}:" + $"{wounded:N0}";
        soldiers.Need<Image>("SoilderProgress/HealthSoilderHandle").Fill = Function.Share(healthy, most);
        soldiers.Need<Image>("SoilderProgress/WoundSoilderHandle").Fill = Function.Share(healthy + wounded, most);
    }

    void SendMore()
    {
        // This is the longest time left of the spot's battles, and 0 without any, so no help is
        // sent once the last one has run out.
        if (posDeatil.NowFightBattelTime < 1)
            return;
        Map.ChooseTroops(BattleMap.ChooseMarch, default, Map.HelpedFrom(posDeatil));
        Close();
    }
}
