using System.Numerics;

namespace Marrowgate.Client;

// The view: where it glides to, and the targets that tasks lead to.
public sealed partial class NewFieldBuildPanel
{
    public const int RebelTargets = 1, FortressTargets = 2, LeaderTargets = 3, SourceTargets = 4;
    const int NoTargets = -1;
    /// <summary>Map units to either side of a cell that show whoever holds it.</summary>
    const float RoomForEnemy = 190;
    /// <summary>From the middle of the view up and down; beyond, a fight would lie under the main screen.</summary>
    const float ClearHeight = 130;
    const float MarkSeconds = 8;

    Routine? CameraMoveAction;
    Node? marked;
    /// <summary>The kind of target that was asked for last, and which one of it comes next.</summary>
    int TryFocusTarget = NoTargets, FocusTargetIndex;
    /// <summary>That request waits for its list.</summary>
    bool targetWaits;
    /// <summary>The kinds of target whose list has arrived.</summary>
    readonly HashSet<int> isGetTryFocus = [];

    public Vector2 ContentScale { get => Content.Scale; set => Content.Scale = value; }
    public Vector2 MapScale => Content.Scale;
    public Vector2 cavSz => MapScroll.View.Size;

    void ApplyZoom()
    {
        var zoom = MapScroll.Node.Need<MapZoom>("");
        zoom.JumpTo(Settings.Get("fieldSize", MapScale.X));
        zoom.Slider = MainPanel.instance?.FieldSize;
        zoom.WhileHeld = () => FocusTroopNum != NoTroop && CameraMoveAction is not { Running: true } && !NewGuidanceManager.Running;
    }

    /// <param name="isTask">The map can be moved again afterwards; for a troop in focus it stays still.</param>
    public void CameraMoveToPos(Vector2 targetPos, bool isTask)
    {
        CameraMoveAction?.Stop();
        MapScroll.Enabled = false;
        CameraMoveAction = MapCamera.GlideTo(Content, MapScroll.View, targetPos, () =>
        {
            if (isTask && FocusTroopNum == NoTroop)
                MapScroll.Enabled = true;
        });
    }

    /// <summary>Slides the map just far enough for the cell to be seen beside a pane at the right, and clear of the main screen.</summary>
    public void ShowBeside(Node pane, Vector2Int cell)
    {
        float edge = MapScroll.View.ToLocal(pane.ToScreen(pane.Box.Min)).X;
        var seenAt = Content.Position + MapGrid.CentreOf(cell) * MapScale;
        var covered = new Vector2(Math.Max(0, seenAt.X + RoomForEnemy * MapScale.X - edge), seenAt.Y - Math.Clamp(seenAt.Y, -ClearHeight, ClearHeight));
        if (covered == Vector2.Zero || FocusTroopNum != NoTroop || CameraMoveAction is { Running: true })
            return;
        CameraMoveAction = MapCamera.SlideBy(Content, MapScroll.View, -covered);
    }

    /// <summary>The view will glide to the troop that gets the focus next.</summary>
    public void ResetTouchArgs()
    {
        CameraMoveAction?.Stop();
        // Its end would have set the map free, and the next troop may be one that can't be picked.
        if (FocusTroopNum == NoTroop && !NewGuidanceManager.Running)
            MapScroll.Enabled = true;
        isMoveCamera = true;
    }

    // ---- targets ----

    /// <summary>Shows the nearest target of a kind; asked again, one after the other.</summary>
    public void FocusOnTarget(int type)
    {
        if (type is < RebelTargets or > SourceTargets)
            return;
        targetWaits = !isGetTryFocus.Contains(type);
        if (!targetWaits)
            ShowTarget(type, isNext: TryFocusTarget == type);
        TryFocusTarget = type;
    }

    /// <summary>The server has sent all targets of a kind.</summary>
    void TargetsArrived(int type)
    {
        isGetTryFocus.Add(type);
        JumpToTryTarget();
    }

    public void JumpToTryTarget()
    {
        if (!targetWaits || !isGetTryFocus.Contains(TryFocusTarget))
            return;
        ShowTarget(TryFocusTarget, isNext: false);
        (targetWaits, TryFocusTarget) = (false, NoTargets);
    }

    void ShowTarget(int type, bool isNext)
    {
        var targets = TargetsOf(type).ToList();
        if (targets.Count == 0)
            return;
        if (FocusTargetIndex >= targets.Count)
            FocusTargetIndex = 0;
        var target = isNext ? targets[FocusTargetIndex] : targets.MinBy(node => Vector2.Distance(node.Position, MainCity.Position))!;
        FocusTargetIndex++;
        FocusTroops(NoTroop);       // a troop that is left behind must not take the next pan for an order
        CloseInfoPanel();
        CameraMoveToPos(target.Position, true);
        Mark(target);
    }

    /// <summary>Of the dozen things in view, this is the one that the task means.</summary>
    void Mark(Node? target)
    {
        StopRoutine(nameof(Unmark));
        if (marked is { Alive: true } && marked != focusBuild?.Node)
            marked.Get<IFocus>()?.SetFocus(false);
        marked = target;
        if (target is null)
            return;
        target.Get<IFocus>()?.SetFocus(true);
        Run(Unmark(), nameof(Unmark));
    }

    IEnumerator<Wait> Unmark()
    {
        yield return Wait.Seconds(MarkSeconds);
        Mark(null);
    }

    IEnumerable<Node> TargetsOf(int type) => type switch
    {
        RebelTargets => rebelsComps.Select(rebel => rebel.Node),
        FortressTargets => ShownBuilds<BarbarinFieldBuildItem>(),
        LeaderTargets => ShownBuilds<RewardBoxFieldItem>(),
        _ => ShownBuilds<SourceFieldBuildItem>(),
    };

    IEnumerable<Node> ShownBuilds<T>() => fieldsComp.Where(build => build.buildItem is T && build.Node.Active).Select(build => build.Node);

    public void JumpToSuperRebel()
    {
        if (superRebels is [var master, ..])
            CameraMoveToPos(master.Node.Position, true);
    }

    // ---- from the screen to the map ----

    /// <summary>The cell under the pointer.</summary>
    public Vector2Int GetClickAbsPos() => CellAt(Stage.Current.Mouse.Position);

    Vector2Int CellAt(Vector2 screen) => GetStdAbsPos(MapImg.ToLocal(screen));

    public static (Vector2 Min, Vector2 Max) RectTransToScreenPos(Node rt) => (rt.ToScreen(rt.Box.Min), rt.ToScreen(rt.Box.Max));
}
