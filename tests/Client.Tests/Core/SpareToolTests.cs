/*
 * Tries out components that are added by hand here: the carriage, the log window, the simple
 * updater, the scrolling strip and the simple moves. Play moves the client's clock in fixed steps,
 * so the expected places follow from the number of frames. The updater alone depends on a server,
 * and is waited for with Until.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What a scene or a skin may carry, though none does.</summary>
public sealed class SpareToolTests : ScreenRun
{
    /// <summary>
    /// An eighth of a second has an exact binary form, so the sums carry no rounding error. Eight
    /// frames make one second.
    /// </summary>
    void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
            stage.Advance(0.125f);
    }

    [Fact]
    public void A_carriage_turns_to_its_goal_and_stops_there()
    {
        var carriage = new Node("Carriage", Layer(PanelLayer.Panel)).Add<Carriage>();
        carriage.SetPosition(new(10, 0));
        carriage.MoveTo(new(10, 25), Speed: 10);
        // Ten units a frame at this frame length, so two frames lead to 20. The third would lead
        // to 30 and must end at 25.
        Play(2);
        Assert.Equal((20, -1), (MathF.Round(carriage.Node.Position.Y), carriage.Node.Scale.X));
        Play(3);
        Assert.Equal(new(10, 25), Vector2.Round(carriage.Node.Position));
    }

    [Fact]
    public void On_a_phone_the_log_goes_to_a_window()
    {
        using var phone = new StandIn();
        Stage.Find("Managers")!.Add<DebugManager>();
        DebugManager.Switch();
        // Made only for the line it logs about its empty list.
        _ = new WeightRandomList([]);
        Play(2);
        var skin = Layer(PanelLayer.Panel).Parent!.Children.Single(child => child.Find("ShowBtn") is not null);
        IEnumerable<string> Lines() => skin.Need("Window/Lines/Content").Children.Where(line => line.Visible).Select(line => Shown(line));
        Assert.Equal([$"{DebugManager.DebugCount}", "all Weight <=0"], Lines());

        var window = skin.Need("Window");
        // The rim is a point ten units below the window's upper edge, where it can be dragged.
        var (place, rim) = (window.Position, window.ToScreen(new(0, window.Box.Max.Y - 10)));
        stage.Press(rim);
        stage.Move(rim + new Vector2(60, 0));
        stage.Release();
        Play(1);
        Assert.Equal(place + new Vector2(60, 0), window.Position);

        Tap(skin.Need("ClearBtn"));
        // The braces must be shown as they are: the log's text is not looked up among the words.
        Debugger.Log("{升级}");
        Play(1);
        Assert.Equal(["{升级}"], Lines());
        // Hides the lines but leaves the recorded list as it is.
        Tap(skin.Need("ShowBtn"));
        Assert.Empty(Lines());
        Assert.Single(DebugManager.errorInfoList);
    }

    [Fact]
    public void The_simple_updater_fetches_what_differs_and_believes_only_what_it_has_saved()
    {
        ServeFiles(AnyPorts);
        // Creates maps as well, but keeps its parent, the folder that all served names start from.
        string served = Directory.CreateDirectory(Path.Combine(folder, "assets/bundles/MRRWGATE/Android/maps")).Parent!.FullName;
        Ip_address.Setup = server.Setup with { DownloadAddress = server.Setup.DownloadUrl("/MRRWGATE/Android/Assetbundle"), IsInside = true };
        Stage.Find("Managers")!.Add<GameMgr>();
        Stage.Find("Managers")!.Add<assetbudle>();
        Play(1);
        void Serve(string name, string text) => File.WriteAllText(Path.Combine(served, name), text);
        // Goes straight to the dispatcher, as if a server had just told its version.
        void Announce(string version) => NetMgr.srvConn.msgDist.DispatchMsgEvent(Server.Tests.TestClient.Message("", version, "1"));
        static string Saved(string name) => File.ReadAllText(Path.Combine(Downloads.Folder, name));

        // Nothing is served yet, so the list itself can't be fetched, and the version must not be
        // stored.
        Announce("1");
        Until(() => Tips.Any(tip => tip.Contains("网络错误")));
        Assert.False(Settings.Has("ABVersion"));

        // maps\b is listed but not served. Since that download fails, the list isn't saved either,
        // and the next announcement tries again.
        Serve("UpdateInfo.txt", "a:1\r\nmaps\\b:1\r\n");
        Serve("a", "old");
        Announce("1");
        Until(() => Tips.Any(tip => tip.Contains("下载文件失败")));
        Assert.False(File.Exists(Downloads.PathOf("UpdateInfo.txt")));

        Serve("maps/b", "old");
        Announce("1");
        Until(() => Settings.Has("ABVersion"));

        // Both files change on the server, but only the number of maps\b does. That a stays "old"
        // shows that it was not fetched again.
        Serve("UpdateInfo.txt", "a:1\r\nmaps\\b:2\r\n");
        Serve("a", "new");
        Serve("maps/b", "new");
        Announce("2");
        Until(() => Settings.Get("ABVersion", "") == "2");
        Assert.Equal(("old", "new"), (Saved("a"), Saved("maps/b")));
    }

    [Fact]
    public void A_strip_moves_against_the_pointer_once_it_is_measured_and_stops_at_its_end()
    {
        var view = new Node("View", Layer(PanelLayer.Panel)) { Size = new(1200, 100) };
        var content = new Node("Content", view) { Size = new(2200, 100) };
        var scroll = view.Add<MyScrollView>();
        // Press, move and release each get a frame of their own. The content keeps its place
        // between calls, so each expectation builds on the one before.
        float After(float from, float to)
        {
            stage.Press(view.ToScreen(new(from, 0)));
            Play(1);
            stage.Move(view.ToScreen(new(to, 0)));
            Play(1);
            stage.Release();
            Play(1);
            return content.Position.X;
        }

        Assert.Equal(0, After(0, 250));
        scroll.SetMinContentPosX();
        Play(5);
        Assert.Equal(-850, After(0, 250), 0.1);
        Assert.Equal(-850, After(0, 630), 0.1);
        Assert.Equal(-1600, After(-500, 500), 0.1);
    }

    [Fact]
    public void A_simple_move_waits_can_be_held_and_tells_of_its_arrival_only()
    {
        Node mover = new("Mover", stage.Root) { Position = new(5, 5) }, doomed = new("Doomed", stage.Root);
        int arrivals = 0;
        MoveAction move = SimpleAction.MoveBy(mover, new(10, 0), 0.5f), lost = SimpleAction.MoveTo(doomed, Vector2.One, 0.5f);
        // Both moves count in the same place. The zero further down, long after the lost move's
        // half second, shows that a destroyed node reports nothing.
        move.OnEndFun = lost.OnEndFun = () => arrivals++;
        move.waitTime = 0.95f;
        SimpleAction.RunAction(move);
        SimpleAction.RunAction(lost);
        doomed.Destroy();

        // Eight frames are 1.0 seconds, so the wait of 0.95 runs out during the last of them and
        // the node has not moved yet.
        Play(8);
        Assert.Equal(new(5, 5), mover.Position);
        Play(2);
        move.actionState = ActionState.Stop;
        // Nine frames last longer than the whole move, so one that was not held would have arrived
        // by now.
        Play(9);
        move.actionState = ActionState.Running;
        Play(2);
        Assert.Equal((new Vector2(10, 5), 0), (mover.Position, arrivals));
        Play(1);
        Assert.Equal((ActionState.End, 1), (move.actionState, arrivals));
    }
}
