using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Every screen of the gallery, left alone. One is still when no pixel changes: then nothing should be drawn, and no memory taken.</summary>
static class RestBench
{
    const int SettlingSeconds = 8, Seconds = 3, FramesASecond = 60, Named = 3;

    /// <summary>ByClocks: the bytes of those frames in which a text was written, as countdowns do beneath a window, too.</summary>
    sealed record Rest(string Scene, bool Moves, int Drawn, long Bytes, long ByClocks);

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        var tour = new ScreenTour(screen);
        var seen = new HashSet<string>();
        var rests = new List<Rest>();
        foreach (var scene in GalleryScene.All.OrderByDescending(scene => scene.IsRich))
            if (tour.Play(scene).Count(each => each.Panel.Alive && seen.Add(each.Name)) > 0)
                rests.Add(Watch(screen, tour, scene.Name));

        var still = rests.FindAll(rest => !rest.Moves);
        string all = $"{still.Count} screens in which nothing moves, in {Seconds} s each";
        Report.Line($"drawn by {all}", still.Sum(rest => rest.Drawn), "frames");
        Report.Line($"memory taken by {all}", still.Sum(rest => rest.Bytes), "bytes");
        Report.Line("besides, by countdowns that go on beneath one of them, at most", still.Max(rest => rest.ByClocks) / 1e3 / Seconds, "kB a second");
        foreach (var rest in still.Where(rest => rest.Drawn > 0 || rest.Bytes > 0).OrderByDescending(rest => (rest.Drawn, rest.Bytes)).Take(Named))
            Report.Line($"memory taken by {rest.Scene}, in which nothing moves", rest.Bytes, $"bytes ({rest.Drawn} frames drawn)");
        foreach (var rest in rests.Except(still).OrderByDescending(rest => rest.Bytes).Take(Named))
            Report.Line($"memory taken by {rest.Scene}, in which something moves", (rest.Bytes + rest.ByClocks) / 1e3 / Seconds, "kB a second");
    }

    static Rest Watch(Offscreen screen, ScreenTour tour, string scene)
    {
        Settle(screen, tour);
        var first = Pixels(screen);
        var (moves, wrote, drawn, bytes, byClocks) = (false, false, 0, 0L, 0L);
        Stage.Translate += _ => wrote = true;       // until the next scene puts its own there
        for (int frame = 0; frame < Seconds * FramesASecond; frame++)
        {
            wrote = false;
            long before = GC.GetAllocatedBytesForCurrentThread();
            screen.Stage.Advance();
            // Once it is known to move, filling pixels would only take time.
            bool draws = moves ? screen.Renderer.List.Update(screen.Stage) : screen.Renderer.Draw(screen.Stage);
            (wrote ? ref byClocks : ref bytes) += GC.GetAllocatedBytesForCurrentThread() - before;
            drawn += draws ? 1 : 0;
            moves = moves || (draws && !Pixels(screen).AsSpan().SequenceEqual(first));
        }
        screen.Renderer.Forget();
        return new(scene, moves, drawn, bytes, byClocks);
    }

    /// <summary>Until windows have arrived and tips have gone.</summary>
    static void Settle(Offscreen screen, ScreenTour tour)
    {
        for (int second = 0; second < SettlingSeconds; second++)
        {
            for (int frame = 0; frame < FramesASecond; frame++)
                screen.Stage.Advance();
            tour.DrawWhole();
        }
    }

    static uint[] Pixels(Offscreen screen)
    {
        var picture = screen.Renderer.Picture!;
        var pixels = new uint[picture.Width * picture.Height];
        picture.GetData(pixels);
        return pixels;
    }
}
