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

        Do("xdotool", "search", "--sync", "--class", "Marrowgate", "windowsize", "960", "540");
        Click(540, 319);
        Until(() => On(526, 319), "The switch turned on in a smaller window");

        // Nobody here makes a window fill the screen, but it comes back as from there: to the middle, and no larger than the player had it.
        PressFullScreen();
        Until(() => !On(526, 319), "The picture for the full screen");
        PressFullScreen();
        Until(() => On(686, 409), "The switch in the smaller window again");
        End();

        static void PressFullScreen() => Do("xdotool", "search", "--name", "Marrowgate", "windowfocus", "--sync", "key", "F11");
    }

    [Fact]
    public void Keys_copy_and_paste_by_their_place_where_a_layout_has_no_Latin_letters()
    {
        const string a = "38", c = "54", v = "55";
        Do("setxkbmap", "ru");
        try
        {
            Until(() => IsWritten(690, 740), "The name in its field");
            Click(765, 496);
            Do("xdotool", "search", "--name", "Marrowgate", "windowfocus", "--sync", "key", "ctrl+" + a, "ctrl+" + c, "End", "ctrl+" + v);
            Until(() => IsWritten(760, 800), "The name twice");
        }
        finally
        {
            Do("setxkbmap", "us");
        }
        End();

        bool IsWritten(int left, int right) => Enumerable.Range(left, right - left).Count(x => screen[x, 496].R > 150) > 5;
    }
}
