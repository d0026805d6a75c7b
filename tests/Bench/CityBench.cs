/*
 * Measures one city in two states: as the scene loads it, then after Pave has filled it up to 1500
 * decorations. The local functions share the screen, the draw list and the frame counter, and most
 * of them go through Show, which makes a change, advances and draws. Order matters: the menu's
 * first opening can be timed only once, and the bare figures must be taken before Pave changes the
 * city for good.
 */
using System.Numerics;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>A city full of decorations beside a new one, one more tile in it, and the build menu.</summary>
static class CityBench
{
    const int Frames = 30, Pieces = 1500, FirstTile = 401, TileTypes = 9;

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(GalleryScene.All.Single(scene => scene.Name == "city"));
        var city = CityPanel.instance!;
        int frame = 0;

        var opening = Timing.Time(OpenMenu);
        Report.Line("build menu, opened for the first time", opening.TotalMilliseconds, "ms");
        // Adds the opening already timed, since a first opening can't be repeated.
        Report.Line("build menu, opened for the first time, until all its pictures are drawn", (opening + Timing.Time(DrawMenuWhole)).TotalMilliseconds, "ms");
        CloseMenu();
        Report.Line("build menu, opened again", Timing.Best(OpenMenu, CloseMenu).First.TotalMilliseconds, "ms");
        // Adding the delegates makes one action that opens the menu and then draws it whole;
        // closing is the second action, whose time is dropped.
        Report.Line("build menu, opened again, until all its pictures are drawn", Timing.Best((Action)OpenMenu + DrawMenuWhole, CloseMenu).First.TotalMilliseconds, "ms");

        var bare = Timing.Best(Rest, Drag);
        var list = new DrawList();
        var bareList = Timing.Best(Rest, DragUnseen).Second;
        var path = Pave(city);
        var full = Timing.Best(Rest, Drag);
        Compare("frame of the city", bare.First, full.First);
        Compare("frame of the dragged city", bare.Second, full.Second);
        Compare("frame of the dragged city, without filling pixels,", bareList, Timing.Best(Rest, DragUnseen).Second);

        var last = path.POSList[^1];
        // Adding undoes the removal, and only the adding is reported. Both hand the path to the
        // city again through AddNewBuild.
        var tile = Timing.Best(() => Change(() => path.POSList.Remove(last)), () => Change(() => path.POSList.Add(last)));
        Report.Line($"one more tile among {Pieces} decorations", tile.Second.TotalMilliseconds, "ms");

        void OpenMenu() => Show(city.BulidBtnOnClick);
        void CloseMenu() => Show(CityBuildPanel.instance!.ClosePanel);
        void Rest() => Show(() => { }, Frames);
        // Of 60 calls, 30 move the map by 2 and 30 by -2, so it ends where it began. Drag and
        // DragUnseen go on with the same counter.
        void Shift() => city.Di.Position += new Vector2(++frame % 60 < 30 ? 2 : -2, 0);
        void Drag() => Show(Shift, Frames);

        void DrawMenuWhole()
        {
            foreach (var arrival in CityBuildPanel.instance!.skin.GetAll<Arrival>())
                arrival.Finish();
            screen.Renderer.DrawWhole(screen.Stage);
            screen.Renderer.Finish();
        }

        void DragUnseen()
        {
            // Fills a draw list of its own and leaves the renderer out.
            for (int i = 0; i < Frames; i++)
            {
                Shift();
                screen.Stage.Advance();
                list.Update(screen.Stage);
            }
        }

        void Change(Action change) => Show(() =>
        {
            change();
            city.AddNewBuild(path);
        });

        void Show(Action change, int frames = 1)
        {
            for (int i = 0; i < frames; i++)
            {
                change();
                screen.Stage.Advance();
                screen.Renderer.Draw(screen.Stage);
            }
            screen.Renderer.Finish();
        }
    }

    static void Compare(string name, TimeSpan bare, TimeSpan full)
    {
        Report.Line($"{name} of a newcomer", bare.TotalMilliseconds / Frames, "ms");
        Report.Line($"{name} with {Pieces} decorations", full.TotalMilliseconds / Frames, "ms");
        // Both times cover the same number of frames, so their ratio needs no division.
        Report.Line($"{name} with {Pieces} decorations against a newcomer's", full / bare, "times");
    }

    /// <summary>Lays paths and fences on the free cells nearest to the middle, and returns one of their types.</summary>
    static DecBuild Pave(CityPanel city)
    {
        var tile = Function.Instance.GetBulidInfo(FirstTile)!;
        var free = from x in Enumerable.Range(1, Plot.Ground)
                   from y in Enumerable.Range(0, Plot.Ground)
                   where MeshInfo.Instance.BulidIsCanDown(new MapBulid(tile, new Vector2Int(x, y)))
                   orderby Math.Abs(x - Plot.Ground / 2) + Math.Abs(y - Plot.Ground / 2)
                   select new Vector2Int(x, y);
        // Decorations already there count: with 100 in the city, 1400 are laid.
        int missing = Pieces - Player.Instance.DecBuildList.Sum(kind => kind.POSList.Count);
        // Deals the cells out in turn, nearest first: piece 0 gets type 401, piece 8 gets 409,
        // piece 9 gets 401 again. ToList ends the query before the first piece is laid, so the
        // free cells are judged on the city as it was.
        var kinds = free.Take(missing).Index().GroupBy(piece => piece.Index % TileTypes, piece => piece.Item)
            .Select(cells => new DecBuild { DecType = FirstTile + cells.Key, POSList = [.. cells] }).ToList();
        kinds.ForEach(city.AddNewBuild);
        return kinds[0];
    }
}
