/*
 * Asks the real X and SDL libraries how far a window grows with the letter size that a desktop
 * wants. The setting goes into the environment before Dpi is read, and SDL runs only while sizes
 * are asked for.
 */
using System.Runtime.InteropServices;
using Marrowgate.Engine;

namespace Marrowgate.Desktop.Tests;

public sealed class XDesktopTests
{
    [Fact]
    public void A_desktop_that_wants_letters_twice_as_large_gets_such_a_window_where_the_screen_has_room()
    {
        string told = Path.GetTempFileName();
        File.WriteAllText(told, "Xft.dpi: 192\n");
        _ = setenv("XENVIRONMENT", told, 1);        // counts as if it stood on the screen itself
        Assert.Equal(192, XDesktop.Dpi);
        Assert.Equal(0, SDL_Init(Screens));
        // 192 is twice the usual 96 dots per inch, so 400 by 225 becomes 800 by 450.
        Assert.Equal(new(800, 450), Sdl.Enlarged(new(400, 225)));
        Assert.Equal(Stage.LeastSize, Sdl.Enlarged(Stage.LeastSize));       // fills the tests' screen already
        SDL_Quit();
        _ = unsetenv("XENVIRONMENT");
        File.Delete(told);
    }

    const uint Screens = 0x20;
    [DllImport("libSDL2-2.0.so.0")] static extern int SDL_Init(uint parts);
    [DllImport("libSDL2-2.0.so.0")] static extern void SDL_Quit();
    [DllImport("libc")] static extern int setenv(string name, string value, int overwrite);
    [DllImport("libc")] static extern int unsetenv(string name);
}
