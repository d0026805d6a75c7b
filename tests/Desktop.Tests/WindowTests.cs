using System.Diagnostics;

namespace Marrowgate.Desktop.Tests;

/// <summary>The real program in a real window, with a mouse.</summary>
public sealed class WindowTests : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("marrowgate").FullName;
    readonly XScreen screen = new();
    readonly Process game;

    public WindowTests()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "../../Gallery/debug/Marrowgate.Gallery.dll");
        game = Process.Start(new ProcessStartInfo("dotnet", [program, "--window", "widgets"]) { Environment = { ["MARROWGATE_DATA"] = data, ["ALSOFT_DRIVERS"] = "null" } })!;
    }

    public void Dispose()
    {
        if (!game.HasExited)
            game.Kill();
        game.Dispose();
        screen.Dispose();
        Directory.Delete(data, true);
    }

    void Until(Func<bool> seen, string what)
    {
        for (var end = DateTime.UtcNow.AddSeconds(30); !seen(); Thread.Sleep(30))
            Assert.True(DateTime.UtcNow < end && !game.HasExited, $"{what} was not seen");
    }

    static void Do(string tool, params string[] words)
    {
        using var process = Process.Start(tool, words);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    [Fact]
    public void It_shows_the_scene_takes_clicks_follows_its_size_and_ends_when_told()
    {
        // The switch on the sheet of widgets: jade on its left side while it is on, dark while it is off.
        bool On(int x, int y) => screen[x, y] is var (r, g, b) && g > r + 30 && g > b;
        Until(() => On(702, 425), "The switch");

        Do("xdotool", "mousemove", "720", "425", "click", "1");
        Until(() => !On(702, 425), "The switch turned off");

        long hand = screen.PointerShape;
        Do("xdotool", "mousemove", "560", "496");
        Until(() => screen.PointerShape != hand, "The beam over a field");
        long beam = screen.PointerShape;
        Do("xdotool", "mousemove", "1270", "5");
        Until(() => screen.PointerShape is var shape && shape != hand && shape != beam, "The arrow over nothing");

        Do("xdotool", "search", "--sync", "--name", "Marrowgate", "windowsize", "640", "360");
        Do("xdotool", "mousemove", "360", "212", "click", "1");
        Until(() => On(351, 212), "The switch turned on in a window of half the size");

        Do("sh", "-c", $"kill {game.Id}");
        Assert.True(game.WaitForExit(10_000));
        Assert.Equal(0, game.ExitCode);
    }
}
