using Marrowgate.Server;

namespace Marrowgate.Desktop.Tests;

/// <summary>The program as ./run starts it, played by a newcomer who has nothing but eyes, ears and a mouse.</summary>
public sealed class FirstMinutesTests() : WindowRun("Desktop")
{
    const int Width = 1280, Height = 720;

    [Fact]
    public void A_newcomer_upgrades_the_hall_as_the_guide_says_closes_the_game_and_goes_on_there_later()
    {
        PlugInLoudspeakers();
        Until(() => SecondsHeard() > 1, "The music of the title");      // no click has sounded yet
        Do("xdotool", "search", "--class", "Marrowgate");       // task bars group the window by it
        Press("Play as Guest", IsBrass, 885, 1170, 274);
        Press("Enter the City", IsBrass, 885, 1170, 414);
        Press("New Lord", IsJade, 1068, 1172, 248);
        Press("Build Your City", IsBrass, 920, 1235, 662);

        Until(FollowTheGuide, "The guide's frame around the way to the wilds");
        HangLoudspeakers();
        CloseAndStartAgain();
        Press("Enter", IsJade, 1072, 1174, 280);
        Until(() => IsWayToWilds(MiddleOfFrame()), "The same frame after a new start");
        FreeLoudspeakers();
        Until(() => SecondsHeard() > 1, "The music of the city");
        End();

        using var store = new Store(Path.Combine(data, "server"));
        var row = Assert.Single(store.ReadAll(), row => row is { Kind: Player.Kind, Owner: not 0 });
        var lord = SaveFormat.Read<Player>(row, SaveFormat.Upgrades);
        Assert.Equal(2, lord.TutorialChapter);
        Assert.Contains(lord.Buildings, building => building is { Type: Buildings.Hall } and ({ Level: 2 } or { UpgradeSeconds: > 0 }));
    }

    // ---- the title ----

    static bool IsBrass((int R, int G, int B) colour) => colour is ( > 185 and < 215, > 140 and < 170, > 60 and < 95);
    static bool IsJade((int R, int G, int B) colour) => colour is ( > 50 and < 80, > 130 and < 160, > 105 and < 135);

    /// <summary>A button is there when both its ends have its colour.</summary>
    void Press(string button, Func<(int, int, int), bool> hasItsColour, int left, int right, int y)
    {
        Until(() => hasItsColour(screen[left, y]) && hasItsColour(screen[right, y]), button);
        Thread.Sleep(TimeSpan.FromSeconds(1));      // no hand is there at once, and the game counts no click that is
        Click((left + right) / 2, y);
    }

    // ---- the guide ----

    /// <summary>Clicks into the frame, or else "anywhere". A click that comes too late meets the mask, and does no harm.</summary>
    bool FollowTheGuide()
    {
        var frame = MiddleOfFrame();
        if (IsWayToWilds(frame))
            return true;
        var (x, y) = frame ?? (Width / 3, 2);
        Click(x, y);
        return false;
    }

    static bool IsWayToWilds((int X, int Y)? place) => place is ( > Width - 130, > Height - 130);

    /// <summary>The guide's frame is two long golden lines of the same length, one above the other.</summary>
    (int X, int Y)? MiddleOfFrame()
    {
        const int gold = 0xF2D48A, leastSide = 36;
        int[] picture = screen.Picture(Width, Height);
        var lines = new List<(int Middle, int Length, int Y)>();
        for (int at = 0; (at = Array.IndexOf(picture, gold, at)) >= 0;)
        {
            int length = Math.Max(1, picture.AsSpan(at).IndexOfAnyExcept(gold));
            if (length >= leastSide)
                lines.Add((at % Width + length / 2, length, at / Width));
            at += length;
        }
        foreach (var top in lines)
            foreach (var bottom in lines)
                if (bottom.Y - top.Y >= leastSide && Math.Abs(bottom.Middle - top.Middle) < 4 && Math.Abs(bottom.Length - top.Length) < 8)
                    return (top.Middle, (top.Y + bottom.Y) / 2);
        return null;
    }
}
