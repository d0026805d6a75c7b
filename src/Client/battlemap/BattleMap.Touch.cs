using System.Numerics;

namespace Marrowgate.Client;

// A press picks one of the player's troops, a drag shows its way and the drop sends it; a tap offers to attack an enemy.
public abstract partial class BattleMap
{
    public const int NoTroop = -1;
    const int AttackEffect = 1, MarchEffect = 2;
    static readonly Vector2 TempLineSize = new(20, 15);

    public int FocusTroopNum { get; private set; } = NoTroop;
    /// <summary>The way that is drawn ahead.</summary>
    public readonly List<DrawLineByImg> tempWays = [];
    (Vector2Int Start, Vector2Int End)? tempWayEnds;
    /// <summary>What drags the troop in focus.</summary>
    Pointer? dragging;
    /// <summary>The last press was on bare ground within the ring of the troop in focus: a drag still moves the troop, a tap lets it go.</summary>
    bool isPressedInRing;
    /// <summary>The enemy whose buttons are shown.</summary>
    CityFightTroops? tempAttack;
    Node tempFlag = null!;
    Node? wayEffect;

    /// <summary>Beside the scroll view, which gets the same drags while no troop has the focus. Buttons keep their presses.</summary>
    sealed class MapPointer(BattleMap map) : Component, IPress, IClick, IDrag
    {
        Vector2? pressedAt;

        public void OnPress(Pointer p)
        {
            pressedAt = p.Position;
            map.OnPointerDown(p);
        }

        public void OnClick(Pointer p) => map.OnPointerClick(p);
        public void OnDragStart(Pointer p) => map.dragging = p.PressedAt == pressedAt && map.FocusTroopNum != NoTroop ? p : null;
        public void OnDrag(Pointer p) { }
        public void OnDragEnd(Pointer p) => map.OnEndDrag(p);
    }

    void BindPointer()
    {
        tempFlag = WaysSlib.Need("Flags/TempFlag");
        MapScroll.Node.Add(new MapPointer(this));
    }

    /// <summary>Those that are seen at a point of the screen, the one on top first.</summary>
    IEnumerable<CityFightTroops> TroopsAt(Vector2 screen) =>
        activeTroops.Where(troop => troop.IsClick(screen)).OrderByDescending(troop => troop.Node.Index);

    // ---- press and tap ----

    void OnPointerDown(Pointer p)
    {
        var hit = TroopsAt(p.Position).ToList();
        isPressedInRing = hit.Count == 0 && MyTroop(FocusTroopNum) is { } picked && MayPick(picked) && picked.IsInRing(p.Position);
        if (isPressedInRing)
            return;
        // In a crowd, the troop that was picked from the list is the one that is meant.
        var own = hit.Where(troop => troop.IsSelf)
            .MinBy(troop => (troop.TroopNum != FocusTroopNum, troop.StdAbsPos.X, -troop.StdAbsPos.Y));
        SetFocusTroops(own is not null && MayPick(own) ? own.TroopNum : NoTroop);
    }

    void OnPointerClick(Pointer p)
    {
        if (isPressedInRing)
            SetFocusTroops(NoTroop);
        var hit = TroopsAt(p.Position).FirstOrDefault();
        OfferAttack(hit is { IsEnemy: true } && FocusTroopNum == NoTroop ? hit : null);
        if (hit is null)
            OnTapGround(CellOfBuilding(p.Position) ?? CellAt(p.Position));
    }

    void OfferAttack(CityFightTroops? enemy)
    {
        tempAttack?.ShowButtons(false);
        tempAttack = enemy;
        tempAttack?.ShowButtons(true);
        ShowHint();
    }

    public void SetFocusTroops(int troopNum)
    {
        var (before, next) = (MyTroop(FocusTroopNum), MyTroop(troopNum));
        FocusTroopNum = next is null ? NoTroop : troopNum;
        EndDrag();
        AllowPanning();
        ShowFocus(before, false);
        ShowFocus(next, true);
        ShowHeadLights();
    }

    void ShowFocus(CityFightTroops? troop, bool isFocus)
    {
        if (troop is null)
            return;
        troop.SetFocus(isFocus);
        troop.ShowButtons(isFocus);
        CheckTroopsShow(troop);
    }

    // ---- drag and drop ----

    /// <summary>In every frame, since troop and view also move under a pointer that rests.</summary>
    void FingerMoveCheck()
    {
        if (dragging is null || MyTroop(FocusTroopNum) is not { } troop)
            return;
        troop.ShowButtons(false);       // they would cover the way
        if (GoalAt(dragging) is { } goal)
            FindTempWay(troop.StdAbsPos, goal.Cell);
        else
            CloseTempWay();
        SlideTowards(dragging.Position);
    }

    /// <summary>
    /// Where a drop sends the troop in focus: after one of the computer's, or to a cell. What is seen there counts, not the ground behind
    /// it. Null where it sends it nowhere: on the screen's controls, to which players take a troop to let it be, and on its own badge.
    /// </summary>
    (CityFightTroops? Quarry, Vector2Int Cell)? GoalAt(Pointer p)
    {
        if (!MapScroll.Node.Holds(p.Over))
            return null;
        var troops = TroopsAt(p.Position).ToList();
        if (troops.Find(troop => troop.Ascription == CityFightAscription.System) is { } quarry)
            return (quarry, quarry.StdAbsPos);
        if (CellOfMarker(p.Over!) is { } marked)
            return (null, marked);
        // A building comes before the troops: whoever marches past a gate, or stands before it, must not lead others beside it.
        var building = CellOfBuilding(p.Position);
        var own = MyTroop(FocusTroopNum);
        if (own?.IsOnBadge(p.Position) == true && (building is null || own.IsOnBadge(p.PressedAt)))
            return null;
        return (null, building ?? troops.Find(troop => !IsPicked(troop))?.StdAbsPos ?? CellOfFlag(p.Position) ?? CellAt(p.Position));
    }

    /// <summary>The end of the march whose flag is seen at a point of the screen.</summary>
    Vector2Int? CellOfFlag(Vector2 screen) =>
        allMoveFlags.Values.FirstOrDefault(flag => flag.Need("Flag/Banner").Contains(screen)) is { } flag ? GetStdAbsPos(flag.Position) : null;

    /// <summary>The cell on which an army enters the building that is seen at a point of the screen.</summary>
    protected virtual Vector2Int? CellOfBuilding(Vector2 screen) => null;

    /// <summary>The cell that a marker above the map stands for.</summary>
    protected virtual Vector2Int? CellOfMarker(Node marker) =>
        fightBattlePosS.Find(spot => spot.FightBattleTrans.Holds(marker)) is { } spot ? HelpedFrom(spot) : null;

    /// <summary>Where a troop is sent that helps in a fight.</summary>
    public virtual Vector2Int HelpedFrom(FightBattlePosDeatil spot) => spot.OwnCell;

    void OnEndDrag(Pointer p)
    {
        if (dragging != p)
            return;
        if (GoalAt(p) is { } goal)
            Send(goal.Quarry, goal.Cell);
        SetFocusTroops(NoTroop);
    }

    void Send(CityFightTroops? quarry, Vector2Int cell)
    {
        if (quarry is null)
            RequestMoveTo(FocusTroopNum, cell);
        else
            RequestTrack(FocusTroopNum, quarry.moveKey);
        ShowOneWayEffect(quarry is null ? MarchEffect : AttackEffect, MapGrid.CentreOf(cell));
        hasOrdered = true;
        ShowHint();
    }

    void EndDrag()
    {
        dragging = null;
        CloseTempWay();
    }

    public void FindTempWay(Vector2Int start, Vector2Int end)
    {
        if (tempWayEnds == (start, end))
            return;
        CloseTempWay();
        tempWayEnds = (start, end);
        foreach (var way in FieldArmyMgr.GetMoveWays(WayBetween(start, end)))
        {
            tempWays.Add(DrawLineByImg.Create($"temp_{tempWays.Count}", WaysSlib.Need("Lines"), way.StartPos, way.EndPos, TempLineSize, FieldArmyMgr.TempWay2D));
            (tempFlag.Position, tempFlag.Active) = (way.EndPos, true);
        }
    }

    public void CloseTempWay()
    {
        tempWays.ForEach(line => line.Node.Destroy());
        tempWays.Clear();
        (tempWayEnds, tempFlag.Active) = (null, false);
    }

    void ShowOneWayEffect(int effectType, Vector2 position)
    {
        wayEffect?.Destroy();
        wayEffect = Function.Instance.CreateOneTroopsEffect(effectType, EffectSlib, position);
        var figure = wayEffect.Need<Figure>("");
        figure.Play("1", 1);
        wayEffect.Destroy(figure.Length("1"));
    }
}
