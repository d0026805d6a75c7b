/*
 * Keeps the queues of waiting troops by cell in fightBattleInfos and shows a marker with a
 * countdown for them. Server messages and JoinQueue change the queues, after which
 * UpdateFightBattles throws away the markers and builds them anew. FightEqualTimeTickItorAll
 * lowers the seconds of all who wait; the routine of each marker only displays them, and at zero
 * takes its troop out and has everything shown again.
 */
using System.Numerics;

namespace Marrowgate.Client;

// After an undecided fight a troop waits at the cell. A marker stands for all who wait there, and counts down to the next fight.
public sealed partial class NewFieldBuildPanel
{
    const int StalemateSeconds = 60;

    /// <summary>
    /// An emptied queue keeps its key in the dictionary, so the list must hold someone, not merely
    /// exist.
    /// </summary>
    public bool PosIsFightBattle(Vector2Int pos) => fightBattleInfos.GetValueOrDefault(pos) is [_, ..];

    /// <summary>
    /// Stores a new list for an unknown cell. Don't call it while looping over fightBattleInfos,
    /// since adding a key breaks the enumeration.
    /// </summary>
    List<FightBattleInfo> QueueAt(Vector2Int cell) => fightBattleInfos.GetValueOrDefault(cell) ?? (fightBattleInfos[cell] = []);

    void JoinQueue(Vector2Int cell, int troopNum)
    {
        // A troop that already waits here keeps its time: with 25 seconds left it isn't put back
        // to 60.
        if (!QueueAt(cell).Exists(waiting => waiting.TroopNum == troopNum))
            SetWaiting(cell, troopNum, StalemateSeconds);
        UpdateFightBattles();
    }

    // ---- what the server says ----

    void OnReciveFightBattleInfoBack(ProtocolBytes proto)
    {
        fightBattleInfos.Clear();
        for (int left = proto.GetCount(smallestEntry: 20); left > 0; left--)
        {
            var waiting = ReadWaiting(proto);
            QueueAt(waiting.pos).Add(waiting);
        }
        ShowQueues();
    }

    void OnReciveOneFightBattleInfoBack(ProtocolBytes proto)
    {
        var waiting = ReadWaiting(proto);
        SetWaiting(waiting.pos, waiting.TroopNum, waiting.TickTime);
        ShowQueues();
        FightEqualPanel.instance?.CheckFightEquals();
    }

    void OnRecivePosFightBattleInfoBack(ProtocolBytes proto)
    {
        var cell = proto.GetCell();
        int count = proto.GetCount(smallestEntry: 12);
        // A count of zero clears the cell. Otherwise only the troops that are named change, and
        // the others in the queue stay.
        if (count <= 0)
            fightBattleInfos.Remove(cell);
        for (int i = 0; i < count; i++)
            SetWaiting(cell, proto.GetInt(), proto.GetLong());
        ShowQueues();
        FightEqualPanel.instance?.CheckFightEquals();
    }

    /// <summary>
    /// Initializers run in written order, which is the order of the message; swapping them would
    /// misread it.
    /// </summary>
    static FightBattleInfo ReadWaiting(ProtocolBytes proto) => new() { TroopNum = proto.GetInt(), TickTime = proto.GetLong(), pos = proto.GetCell() };

    /// <summary>With no seconds left the troop leaves the queue.</summary>
    void SetWaiting(Vector2Int cell, int troopNum, long seconds)
    {
        // A known troop gets its new time on the same object, so a marker that is already counting
        // shows it without being rebuilt.
        var queue = QueueAt(cell);
        if (seconds < 1)
        {
            if (queue.RemoveAll(waiting => waiting.TroopNum == troopNum) > 0)
                SiteAnchoredAt(cell)?.Node.Active = true;
        }
        else if (queue.Find(waiting => waiting.TroopNum == troopNum) is { } known)
            known.TickTime = seconds;
        else
            queue.Add(new() { pos = cell, TroopNum = troopNum, TickTime = seconds });
    }

    /// <summary>
    /// Matches the anchor cell only, unlike ShownBuildAt, which accepts any cell for which IsInIt
    /// holds.
    /// </summary>
    FieldBuildForComponent? SiteAnchoredAt(Vector2Int cell) => fieldsComp.Find(build => build.buildItem.AbsPos == cell);
    RebelFieldItemCompt? RebelOfQueue(Vector2Int cell) => AllRebels.FirstOrDefault(rebel => rebel.CreateAbsPos == cell);

    // ---- markers ----

    readonly Dictionary<Node, Vector2Int> markers = [];

    /// <summary>The cell that is fought for; null for what is no marker.</summary>
    Vector2Int? CellOfMarker(Node hit) => markers.FirstOrDefault(marker => marker.Key.Holds(hit)) is { Key: not null } marker ? marker.Value : null;

    void ShowQueues()
    {
        UpdateFightBattles();
        ReSetTroopShowHidden();
        ReSetRebelShowHidden();
    }

    public void UpdateFightBattles()
    {
        FightEqual.DestroyRows();
        markers.Clear();
        foreach (var (cell, queue) in fightBattleInfos)
        {
            // The marker shows whoever fights next: of 40 and 15 seconds, the 15. An empty queue,
            // or a next troop without an army on the map, gets no marker.
            if (queue.MinBy(waiting => waiting.TickTime) is not { } next || ArmyOf(next.TroopNum) is not { } army)
                continue;
            var marker = Skins.Create(FightEqualEffect, FightEqual) ?? throw new MissingPartException($"There is no marker {FightEqualEffect}");
            markers[marker] = cell;
            marker.Position = MarkerPlace(cell, army);
            marker.Need<Button>("MaskBtn").Clicked += () => OpenQueue(cell);
            Run(FightEqualTimeTickItor(marker.Need<Text>("TimeTickBackImg/TimeTickText"), next, marker));
        }
    }

    /// <summary>
    /// Halfway between enemy and army: (100, 200) and (140, 240) give (120, 220). A rebel is
    /// preferred to a site; with neither, the cell's own place is used.
    /// </summary>
    Vector2 MarkerPlace(Vector2Int cell, FieldArmyItem army) =>
        (RebelOfQueue(cell)?.nowObjPos ?? SiteAnchoredAt(cell)?.buildItem.ItemCellterPos) is { } enemy ? (enemy + army.NowPos) / 2 : FieldArmyMgr.GetDrawWayPosByAbsPos(cell);

    void OpenQueue(Vector2Int cell)
    {
        CloseInfoPanel();
        PanelMgr.instance.OpenPanel<FightEqualPanel>("", cell.X, cell.Y, FightEqualPanel.FieldMap);
    }

    /// <summary>It looks in every frame: a beat of its own would skip or repeat seconds beside the one that counts.</summary>
    public IEnumerator<Wait> FightEqualTimeTickItor(Text TimeTickText, FightBattleInfo battleInfo, Node parent)
    {
        long shown = 0;
        do
        {
            if (shown != battleInfo.TickTime)
                TimeTickText.Content = Function.Instance.GetTimeTick(shown = battleInfo.TickTime);
            yield return Wait.Frame;
            // A rebuild has destroyed this marker. Its successor counts on, so the troop must not
            // be removed here.
            if (parent == null)
                yield break;
        }
        while (battleInfo.TickTime > 0);
        // The loop yields at least one frame before this, even at zero seconds, so the queues
        // aren't changed while UpdateFightBattles is still looping over them.
        QueueAt(battleInfo.pos).RemoveAll(waiting => waiting.TroopNum == battleInfo.TroopNum);
        ShowQueues();
    }

    public IEnumerator<Wait> FightEqualTimeTickItorAll() => Countdown.EachSecond(passed =>
    {
        // Stops at zero: 2 seconds left and 3 passed give 0, which ends the marker's loop.
        foreach (var waiting in fightBattleInfos.Values.SelectMany(queue => queue))
            waiting.TickTime = Math.Max(0, waiting.TickTime - passed);
    });
}
