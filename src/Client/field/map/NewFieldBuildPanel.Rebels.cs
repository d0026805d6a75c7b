/*
 * Keeps three lists of rebel figures, rebelsComps, activeRebels and superRebels, in step with the
 * server. The full message replaces the state of rebelsComps, while news of a single rebel goes
 * through TakeRebelNews with the list and the creator of its kind. AddRebel makes the figures, and
 * after each message their visibility is set again. GiveUpOn ends the player's plans against an
 * enemy who is gone, and also serves the fortresses and leaders.
 */
using System.Numerics;

namespace Marrowgate.Client;

// Rebels, their master, and the enemies of events.
public sealed partial class NewFieldBuildPanel
{
    const int NearMainCityRebel = 2, RebelRemoved = 1, SmallestRebelEntry = 44;
    static readonly Vector2 KillShift = new(0, 30);

    /// <summary>
    /// Evaluated anew at each use, with ordinary rebels first, so they win where the first match at
    /// a cell is taken. Don't add or remove rebels while looping over it.
    /// </summary>
    IEnumerable<RebelFieldItemCompt> AllRebels => rebelsComps.Concat(activeRebels).Concat(superRebels);

    // ---- messages ----

    public void RequestRebelsInfo() => GameMgr.Ask("CSLogic_RequestRebelsInfo");

    void OnReciveRebelsInfo(ProtocolBytes proto)
    {
        // The message is complete: a rebel whose id isn't collected here is taken off the map
        // below.
        var named = new HashSet<int>();
        for (int index = 0, count = proto.GetCount(SmallestRebelEntry); index < count; index++)
        {
            // The number beside the info is the fight value here, but in TakeRebelNews it tells
            // whether the rebel was removed.
            var info = RebelInfo.Read(proto, out int fightValue);
            info.fightEqaul = fightValue;
            named.Add(info.rebelId);
            if (rebelsComps.Find(rebel => rebel.rebelId == info.rebelId) is { } known)
                known.UpdateInfo(info);
            else
                CreateRebel(info, index);
        }
        // FindAll returns a list of its own, so removing from rebelsComps inside the loop doesn't
        // disturb it.
        foreach (var gone in rebelsComps.FindAll(rebel => !named.Contains(rebel.rebelId)))
        {
            rebelsComps.Remove(gone);
            gone.Node.Destroy();
            GiveUpOn(gone);
        }
        ReSetRebelShowHidden();
        TargetsArrived(RebelTargets);
    }

    void OnReciveOneRebelInfoBack(ProtocolBytes proto)
    {
        TakeRebelNews(proto, rebelsComps, CreateRebel);
        ReSetRebelShowHidden();
    }

    void OnReciveActiveRebelInfo(ProtocolBytes proto)
    {
        TakeRebelNews(proto, activeRebels, CreateActiveRebel);
        ResetActiveRebelShowHidden();
    }

    void OnReciveSuperRebelInfo(ProtocolBytes proto)
    {
        var place = TakeRebelNews(proto, superRebels, CreateSuperRebel);
        ResetSuperRebelShowHidden();
        // The camera goes there once per request. News without a place leaves the request open for
        // the next message.
        if (!isNeedToSuperRebels || place is null)
            return;
        isNeedToSuperRebels = false;
        CameraMoveToPos(place.Value, true);
    }

    /// <summary>Where they stand or have fallen; null for those who went before they were seen.</summary>
    Vector2? TakeRebelNews<T>(ProtocolBytes proto, List<T> kind, Func<RebelInfo, int, T> create) where T : RebelFieldItemCompt
    {
        var info = RebelInfo.Read(proto, out int removed);
        // An unknown rebel is created, unless the news is of his removal: then there is no figure,
        // and so no place to return.
        if (kind.Find(rebel => rebel.rebelId == info.rebelId) is not { } known)
            return removed == RebelRemoved ? null : create(info, kind.Count).Node.Position;
        if (removed != RebelRemoved)
        {
            known.UpdateInfo(info);
            return known.Node.Position;
        }
        // Read before the figure is destroyed, since both the effect and the caller need it. At
        // (200, 100) the effect plays at (200, 130).
        var place = known.Node.Position;
        kind.Remove(known);
        FieldArmyMgr.Instance.GetKillAction(FightEqual, place + KillShift);
        known.Node.Destroy();
        GiveUpOn(known);
        return place;
    }

    /// <summary>An enemy has left the map: whoever was about to attack him would send a troop to an empty cell.</summary>
    static void GiveUpOn(IAIInfo enemy)
    {
        // The pane is matched by the enemy object itself, the choice of troops by its cell, and
        // that only while a choice is going on.
        var pane = ReferenceEquals(NewFieldAiInfoPanel.instance?.ai, enemy) ? NewFieldAiInfoPanel.instance : null;
        var main = MainPanel.instance is { ChoosingTroops: true } choosing && choosing.ReadyMoveToPos == enemy.AIPos ? choosing : null;
        // Nothing was aimed at this enemy, so the player gets no tip.
        if (pane is null && main is null)
            return;
        pane?.Close();
        main?.OverChoosingTroops();
        GameMgr.Instance.XFTip("{敌人已经离开}");
    }

    // ---- figures ----

    public RebelFieldItemCompt CreateRebel(RebelInfo info, int index) => AddRebel(rebelsComps, info, $"rebel_{index}");
    public SuperRebel CreateSuperRebel(RebelInfo info, int index) => AddRebel(superRebels, info, $"SuperRebel_{index}");
    public ActiveRebel CreateActiveRebel(RebelInfo info, int index) => AddRebel(activeRebels, info, $"ActiveRebel_{index}");

    T AddRebel<T>(List<T> kind, RebelInfo info, string name) where T : RebelFieldItemCompt, new()
    {
        var node = RebelItem.Copy(FieldArmyMoves);
        (node.Name, node.Active) = (name, true);
        var rebel = node.Add<T>();
        // Later messages find the figure by this id; the node's name plays no part in that.
        rebel.rebelId = info.rebelId;
        rebel.Arrive(info);
        kind.Add(rebel);
        return rebel;
    }

    public void ReSetRebelShowHidden() => ShowOrHide(AllRebels);
    public void ResetSuperRebelShowHidden() => ShowOrHide(superRebels);
    public void ResetActiveRebelShowHidden() => ShowOrHide(activeRebels);

    /// <summary>While troops wait at their cell, its marker stands for them.</summary>
    static void ShowOrHide(IEnumerable<RebelFieldItemCompt> rebels)
    {
        foreach (var rebel in rebels)
        {
            // Hidden figures stay in their lists, so RebelOfQueue can still place a marker beside
            // them.
            rebel.Node.Active = !rebel.isFightEqaul;
            rebel.WanderIfLeftAlone();
        }
    }

    public void UpdateRebelFocus(RebelFieldItemCompt? rebel)
    {
        // Passing null takes the focus from all of them, as no figure equals it.
        foreach (var any in AllRebels)
            any.SetFocus(ReferenceEquals(any, rebel));
    }

    public void UpdateRebelClick(RebelFieldItemCompt? rebel) => rebelsComps.ForEach(any => any.Hidden());

    // ---- look-ups ----

    public RebelFieldItemCompt? GetClickRebel(Vector2 screenPos) => rebelsComps.Find(rebel => rebel.Node.Active && rebel.IsInBround(screenPos));

    /// <summary>
    /// Null when no ordinary rebel has this number; the active and super rebels aren't searched.
    /// </summary>
    public RebelFieldItemCompt? GetNearMainCityRebel() => rebelsComps.Find(rebel => rebel.RebelNum == NearMainCityRebel);

    /// <summary>The enemy at the cell of a fight. Rebels count while they are hidden, too.</summary>
    public IAIInfo? TryGetOneAiInfo(Vector2Int cell) => (IAIInfo?)ShownBuildAt(cell)?.buildItem ?? AllRebels.FirstOrDefault(rebel => rebel.CreateAbsPos == cell);
}
