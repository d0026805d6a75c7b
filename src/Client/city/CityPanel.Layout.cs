namespace Marrowgate.Client;

// Layout mode: a tap picks an object, a drag moves it over the ground, and where it fits it is put down.
public sealed partial class CityPanel
{
    public bool IsOpenLayout;
    /// <summary>The picked object has been dragged, so putting it down is a request to the server.</summary>
    public bool Is_Drag_Move;

    /// <summary>The building that comes down when the server agrees to its move.</summary>
    Node? movedBuild;

    /// <summary>Called by the main screen's switch.</summary>
    public void OnLayoutBtn(bool Val)
    {
        StopPlacing();
        Settle();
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
            case DragState.Down:
                Is_Drag_Move = false;
                PutDown(obj);
                break;
            case DragState.CanMove:
                Pick(obj);
                break;
            case DragState.CanMoveDown:
                PutDown(obj);
                break;
            case DragState.OnSelect:
                LetGo(obj);
                break;
            case DragState.CleanSelect when LastCtrlObj != null:
                LetGo(LastCtrlObj!);
                break;
        }
    }

    void Pick(Node obj)
    {
        if (LastCtrlObj != obj)
            Settle();
        LastCtrlObj = obj;
        Is_Drag_Move = false;
        MakeMovable(obj);
        obj.Need<Drag_Map>("").CanMoveDownOnClick = DragEndOnClick;
    }

    /// <summary>A drag has ended where there is room.</summary>
    void DragEndOnClick(Node obj, DragState state, int bulidId) => ChangeState(obj, DragState.CanMoveDown, bulidId);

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
        var drag = obj.Need<Drag_Map>("");
        drag.Enabled = drag.IsHeld = false;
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
        IfRefused("SCLogic_LayoutBuildBack", EndRefusedMove);
        if (plot.Build is { } build)
        {
            movedBuild = obj;
            GameMgr.Ask("CSLogic_LayoutBuild", 0, build.BulidId, to.X, to.Y);
            return;
        }
        landing = to;
        AskToMoveDecoration(plot.BT, from, to);
    }

    /// <summary>The cell (0, 0) is the stock, at either end.</summary>
    static void AskToMoveDecoration(int type, Vector2Int from, Vector2Int to) =>
        GameMgr.Ask("CSLogic_LayoutBuild", 1, type, from.X, from.Y, to.X, to.Y);

    /// <summary>Ends what is going on with the object that was touched last.</summary>
    void Settle()
    {
        if (LastCtrlObj == null)
            return;
        MoveBuildToOldPost();
        PutDown(LastCtrlObj!);
    }

    /// <summary>The object that was touched last goes back if it doesn't fit where it is. One that is being placed goes away.</summary>
    public void MoveBuildToOldPost()
    {
        StopPlacing();
        if (LastCtrlObj == null || MeshInfo.Instance.BulidIsCanDown(PlotOf(LastCtrlObj!)))
            return;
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
        proto.GetInt();
        if (proto.GetInt() == -1)
        {
            EndRefusedMove();
            return;
        }
        if (movedBuild != null && !IsDragged(movedBuild!))
            PlayBuildAnimator(movedBuild!, BuildEffect.Landing);
        movedBuild = null;
        SetBulidTier();
    }

    void EndRefusedMove()
    {
        TakeBackMoves();
        movedBuild = null;
        SetBulidTier();
    }

    /// <summary>
    /// A refusal doesn't say what it is about, and not every request gets an answer to count by. So all goes back to where the
    /// server last had it; a move that it still agrees to comes with its new cell.
    /// </summary>
    void TakeBackMoves()
    {
        foreach (var obj in BulidObj.Children)
            if (PlotOf(obj).Home is not null && !IsDragged(obj))
                GoHome(obj);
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
