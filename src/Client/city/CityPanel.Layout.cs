namespace Marrowgate.Client;

// Layout mode: a tap picks an object, a drag moves it over the ground, and where it fits it is put down.
public sealed partial class CityPanel
{
    public bool IsOpenLayout;
    /// <summary>The picked object has been dragged, so putting it down is a request to the server.</summary>
    public bool Is_Drag_Move;

    /// <summary>Objects that the server has been asked to move, in the order in which it answers.</summary>
    readonly Queue<Node?> asked = [];

    /// <summary>Also called by the main screen's switch, which follows this mode.</summary>
    public void OnLayoutBtn(bool Val)
    {
        if (LastCtrlObj != null) MoveBuildToOldPost();
        CloseMenu();
        IsOpenLayout = Val;
        Di.Need("LayoutImg").Active = Val;
        IsShowMesh(Val);
        foreach (var part in new[] { Door1, tower2 }) part.Alpha = Val ? 0.5f : 1;      // they stand before the ground
    }

    public void ChangeState(Node obj, DragState state, int bulidType)
    {
        switch (state)
        {
            case DragState.Up: StartPlacing(obj); break;
            case DragState.Down:
                LetGo(obj);
                ShowBuildFloat(obj, false);
                Is_Drag_Move = false;
                SetBulidTier();
                break;
            case DragState.CanMove: Pick(obj); break;
            case DragState.CanMoveDown: PutDown(obj); break;
            case DragState.OnSelect:
                if (LastCtrlObj != null) LetGo(LastCtrlObj!);
                LetGo(obj);
                break;
            case DragState.CleanSelect:
                if (LastCtrlObj != null) LetGo(LastCtrlObj!);
                break;
        }
    }

    void Pick(Node obj)
    {
        if (LastCtrlObj != null && LastCtrlObj != obj)
        {
            LetGo(LastCtrlObj!);
            MoveBuildToOldPost();
        }
        LastCtrlObj = obj;
        var drag = obj.Need<Drag_Map>("");
        drag.Enabled = true;
        drag.CanMoveDownOnClick = ChangeState;
        drag.PostCanMove();
        obj.Need("MoveTip").Active = true;
        obj.Index = int.MaxValue;
    }

    /// <summary>It can't be dragged any more, and nothing marks it.</summary>
    void LetGo(Node obj)
    {
        obj.Need<Drag_Map>("").Enabled = false;
        foreach (string mark in new[] { "CanMove", "NotCanMove", "MoveTip" }) obj.Need(mark).Active = false;
        ShowBuildColor(obj, false);
    }

    void PutDown(Node obj)
    {
        LetGo(obj);
        if (Is_Drag_Move) AskToMove(obj);
        else SetBulidTier();
        Is_Drag_Move = false;
    }

    void AskToMove(Node obj)
    {
        var plot = PlotOf(obj);
        var (to, from) = (plot.Cell, plot.Home ?? default);
        if (plot.Build is { } build) AskToMove(obj, 0, build.BulidId, to.X, to.Y);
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
        if (HaveCreatBuild)
        {
            StopPlacing();
            return;
        }
        var obj = LastCtrlObj!;
        if (!MeshInfo.Instance.BulidIsCanDown(PlotOf(obj))) GoHome(obj);
        PutDown(obj);
    }

    static void GoHome(Node obj)
    {
        var plot = PlotOf(obj);
        if (plot.Home is not { } home) return;
        plot.Settle(home);
        obj.Position = MeshInfo.Instance.RetPost(home);
    }

    // ---- what the server says ----

    void LayoutBuildBack(ProtocolBytes proto)
    {
        GameMgr.SkipHead(proto);
        proto.GetInt();
        bool refused = proto.GetInt() == -1;
        asked.TryDequeue(out var obj);
        if (obj == null) return;        // a decoration that did move has been drawn anew meanwhile
        if (refused) GoHome(obj!);
        else if (PlotOf(obj!).Build is not null) PlayBuildAnimator(obj!, BuildEffect.Landing);
        SetBulidTier();
    }

    public void UpodateBuildPosInfo(Build build)
    {
        if (BulidObj.Find($"{build.BulidId}") is not { } obj) return;
        PlotOf(obj).Settle(build.Post);
        obj.Position = MeshInfo.Instance.RetPost(build.Post);
        SetBulidTier();
    }
}
