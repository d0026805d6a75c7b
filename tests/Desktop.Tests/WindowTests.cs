namespace Marrowgate.Desktop.Tests;

/// <summary>The window itself, with the sheet of widgets in it.</summary>
public sealed class WindowTests() : WindowRun("Gallery", "--window", "widgets")
{
    [Fact]
    public void It_shows_the_scene_takes_clicks_follows_its_size_and_ends_when_told()
    {
        // The switch on the sheet of widgets: jade on its left side while it is on, dark while it is off.
        bool On(int x, int y) => screen[x, y] is var (r, g, b) && g > r + 30 && g > b;
        Until(() => On(702, 425), "The switch");

        Click(720, 425);
        Until(() => !On(702, 425), "The switch turned off");

        long hand = screen.PointerShape;
        Do("xdotool", "mousemove", "560", "496");
        Until(() => screen.PointerShape != hand, "The beam over a field");
        long beam = screen.PointerShape;
        Do("xdotool", "mousemove", "1270", "5");
        Until(() => screen.PointerShape is var shape && shape != hand && shape != beam, "The arrow over nothing");

        Do("xdotool", "search", "--sync", "--name", "Marrowgate", "windowsize", "640", "360");
        Click(360, 212);
        Until(() => On(351, 212), "The switch turned on in a window of half the size");

        End();
    }
}
