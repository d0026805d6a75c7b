namespace Marrowgate.Client;

// Layout mode: a tap picks an object, a drag moves it over the ground, and where it fits it is put down.
public sealed partial class CityPanel
{
    public bool IsOpenLayout;
    /// <summary>The picked object has been dragged, so putting it down is a request to the server.</summary>
    public bool Is_Drag_Move;

    /// <summary>Objects that the server has been asked to move, in the order in which it answers.</summary>
    readonly Queue<Node?> asked = [];

    /// <summary>Called by the main screen's switch.</summary>
    public void OnLayoutBtn(bool Val)
    {
        StopPlacing();
        CloseMenu();
        IsOpenLayout = Val;
        Di.Need("LayoutImg").Active = Val;
        IsShowMesh(Val);
        foreach (var part in new[] { Door1, tower2 })
            part.Alpha = Val ? 0.5f : 1;      // they stand before the ground
    }

    public void ChangeState(Node obj, DragState state, int bulidType)
    {
        switch (state)
        {
            case DragState.Up:
                StartPlacing(obj);
                break;
            case DragState.CanMove:
                Pick(obj);
                break;
            case DragState.CanMoveDown:
                PutDown(obj);
                break;
        }
    }

    void Pick(Node obj)
    {
        if (LastCtrlObj != null && LastCtrlObj != obj)
            MoveBuildToOldPost();
        LastCtrlObj = obj;
        Is_Drag_Move = false;
        MakeMovable(obj);
        obj.Need<Drag_Map>("").CanMoveDownOnClick = ChangeState;
    }

    static void MakeMovable(Node obj)
    {
        var drag = obj.Need<Drag_Map>("");
        drag.Enabled = true;
        drag.PostCanMove();
        obj.Need("MoveTip").Active = true;
        obj.Index = int.MaxValue;
    }

    /// <summary>It can't be dragged any more, and nothing marks it.</summary>
    void LetGo(Node obj)
    {
        obj.Need<Drag_Map>("").Enabled = false;
        foreach (string mark in new[] { "CanMove", "NotCanMove", "MoveTip" })
            obj.Need(mark).Active = false;
        ShowBuildColor(obj, false);
    }

    void PutDown(Node obj)
    {
        LetGo(obj);
        if (Is_Drag_Move)
            AskToMove(obj);
        else
            SetBulidTier();
        Is_Drag_Move = false;
    }

    void AskToMove(Node obj)
    {
        var plot = PlotOf(obj);
        var (to, from) = (plot.Cell, plot.Home ?? default);
        if (plot.Build is { } build)
            AskToMove(obj, 0, build.BulidId, to.X, to.Y);
        else
        {
            landing = to;
            AskToMove(obj, 1, plot.BT, from.X, from.Y, to.X, to.Y);
        }
    }

    void AskToMove(Node? obj, params ReadOnlySpan<int> way)
    {
        asked.Enqueue(obj);
        GameMgr.Ask("CSLogic_LayoutBuild", way);
    }

    /// <summary>Ends what is going on with the object that was touched last: one that doesn't fit where it is goes back.</summary>
    public void MoveBuildToOldPost()
    {
        if (!MeshInfo.Instance.BulidIsCanDown(PlotOf(LastCtrlObj!)))
            GoHome(LastCtrlObj!);
        PutDown(LastCtrlObj!);
    }

    static void GoHome(Node obj)
    {
        PlotOf(obj).GoHome();
        obj.Position = MeshInfo.Instance.RetPost(PlotOf(obj).AbstractPost);
    }

    // ---- what the server says ----

    /// <summary>It may already be on its next way.</summary>
    bool IsDragged(Node obj) => Is_Drag_Move && obj == LastCtrlObj;

    void LayoutBuildBack(ProtocolBytes proto)
    {
        GameMgr.SkipHead(proto);
        proto.GetInt();
        bool refused = proto.GetInt() == -1;
        asked.TryDequeue(out var obj);
        if (obj == null || IsDragged(obj!))
            return;     // a decoration that did move has been drawn anew
        if (refused)
            GoHome(obj!);
        else if (PlotOf(obj!).Build is not null)
            PlayBuildAnimator(obj!, BuildEffect.Landing);
        SetBulidTier();
    }

    public void UpodateBuildPosInfo(Build build)
    {
        if (BulidObj.Find($"{build.BulidId}") is not { } obj)
            return;
        PlotOf(obj).Home = build.Post;
        if (IsDragged(obj))
            return;
        GoHome(obj);
        SetBulidTier();
    }
}
