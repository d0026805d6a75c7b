using System.Numerics;

namespace Marrowgate.Client;

// A new building or decoration hangs near the middle of the screen until the player says yes or no to its place.
public sealed partial class CityPanel
{
    public bool HaveCreatBuild;
    /// <summary>The type of the decoration that was placed last.</summary>
    int laidType;
    /// <summary>The grid lines that streets run along, in both directions.</summary>
    static readonly float[] Streets = [1, 16.5f, 32.5f, 48.5f, 64];

    /// <summary>One at a time.</summary>
    public void InitBuild(BuildInfo buildInfo)
    {
        if (HaveCreatBuild)
            return;
        SwitchLayout(true);
        CloseMenu();
        var plot = new MapBulid(buildInfo) { AbstractPost = NextInRow(buildInfo) ?? NearestRoom(buildInfo) ?? RangPost(buildInfo) };
        if (MeshInfo.Instance.RetPost(plot.AbstractPost) is var place && !IsWellInSight(place))
            LookAt(place);
        string grade = plot.IsDecoration ? "" : "_1";
        if (view.AddObject($"{buildInfo.BT}", $"{buildInfo.BT}{grade}", plot) is { } obj)
            ChangeState(obj, DragState.Up, buildInfo.BT);
    }

    /// <summary>The grid point for which a plot lies in the middle of the screen.</summary>
    public Vector2 RangPost(BuildInfo buildInfo)
    {
        var middle = Di.ToLocal(Stage.Current.Host.ScreenSize / 2);
        return MeshInfo.Instance.RetCoord(middle) + new Vector2(buildInfo.x, -buildInfo.y) / 2;
    }

    /// <summary>The middle of the screen is mostly built on, and there "yes" would be dead. None when the city is full.</summary>
    Vector2? NearestRoom(BuildInfo info)
    {
        var (ground, middle) = (MeshInfo.Instance, RangPost(info));
        return Enumerable.Range(1, ground.MeshWidth)
            .SelectMany(x => Enumerable.Range(0, ground.MeshHeight).Select(y => new MapBulid(info, new Vector2Int(x, y))))
            .OrderBy(plot => !plot.IsFlat && BlocksStreet(plot.Plot))
            .ThenBy(plot => ground.Way(plot.AbstractPost - middle).LengthSquared())
            .FirstOrDefault(ground.BulidIsCanDown)?.AbstractPost;
    }

    /// <summary>A lord may build on the streets that are painted on the ground, but that is never proposed while there is other room.</summary>
    static bool BlocksStreet(Plot plot) =>
        Array.Exists(Streets, at => plot.Left - 2 < at && at < plot.Right + 1 || plot.Bottom - 1 < at && at < plot.Top + 2);

    /// <summary>
    /// Who lays a path shouldn't drag each tile from the middle of the screen: it starts beside the last one, straight on if there
    /// is room. None for the first of its type, or when that place can't be seen.
    /// </summary>
    Vector2? NextInRow(BuildInfo info)
    {
        if (laidType != info.BT || Player.Instance.DecBuildList.Find(kind => kind.DecType == laidType) is not { POSList: [.., var last] cells })
            return null;
        var before = cells.Count > 1 ? cells[^2] : last;
        var ground = MeshInfo.Instance;
        return new (int X, int Y)[] { (info.x, 0), (0, info.y), (-info.x, 0), (0, -info.y) }
            .OrderByDescending(step => step == (last.X - before.X, last.Y - before.Y))
            .Select(step => new MapBulid(info, new Vector2Int(last.X + step.X, last.Y + step.Y)))
            .FirstOrDefault(plot => ground.BulidIsCanDown(plot) && IsWellInSight(ground.RetPost(plot.AbstractPost)))?.AbstractPost;
    }

    /// <summary>With room for yes and no above it.</summary>
    bool IsWellInSight(Vector2 place)
    {
        var window = Di.Parent!;
        var (seen, (min, max)) = (Di.To(window, place), window.Box);
        return seen == Vector2.Clamp(seen, min + new Vector2(80, 40), max - new Vector2(80, 200));
    }

    void StartPlacing(Node obj)
    {
        (LastCtrlObj, HaveCreatBuild) = (obj, true);
        Di.Need("Times").Active = false;        // they would lie over yes and no
        BinBtn(obj, RingType.Placing);
        MakeMovable(obj);
        ShowBuildColor(obj, true);
        ShowBuildFloat(obj, true);
    }

    void StopPlacing()
    {
        if (!HaveCreatBuild)
            return;
        HaveCreatBuild = Is_Drag_Move = false;
        Di.Need("Times").Active = true;
        if (LastCtrlObj != null)
            view.RemoveObject(LastCtrlObj!);
    }

    /// <summary>Does nothing where the object doesn't fit. It goes; the server's answer brings the real one.</summary>
    public void OnYesBtn(Node obj, int BT)
    {
        if (!obj.Need("CanMove").Active)
            return;
        if (CityBuildPanel.IsFull(BT))
        {
            Log.Note("该建筑创建已达到最大值!");
            return;
        }
        var cell = PlotOf(obj).Cell;
        if (PlotOf(obj).IsDecoration)
        {
            (landing, laidType) = (cell, BT);
            AskToMoveDecoration(BT, default, cell);
        }
        else
            GameMgr.Ask("CSLogic_CreateNewBuild", BT, cell.X, cell.Y);
        OnNoBtn();
    }

    public void OnNoBtn()
    {
        StopPlacing();
        SwitchLayout(false);
    }

    /// <summary>By the main screen's switch, so that the two never differ.</summary>
    void SwitchLayout(bool on)
    {
        if (MainPanel.instance is { } main)
            main.LayoutBtn.On = on;
        else
            OnLayoutBtn(on);
    }

    static void CreateNewBuildBack(ProtocolBytes proto)
    {
        if (proto.GetInt() == 1)
            ShowCanBuild();
    }
}
