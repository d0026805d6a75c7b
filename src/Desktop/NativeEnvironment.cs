using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>What the libraries of window and sound read from the environment. Variables set by way of .NET stay unknown to them.</summary>
static class NativeEnvironment
{
    /// <summary>A thread that reads it while it grows would crash, so this comes before there is another. What the player has set stays.</summary>
    public static void Fill()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // What task bars group the window by, and volume mixers call its sound; unsaid, it is that of the runtime.
        foreach (string name in new[] { "SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS", "PULSE_PROP_application.name" })
            _ = setenv(name, MainWindow.Name, 0);
        // Over PipeWire's own interface the sound library never learns that the server has gone, over PulseAudio's it does. Servers of
        // both kinds offer the latter; where none does, and after the player's own choice, the library goes on as before.
        _ = setenv("ALSOFT_DRIVERS", "pulse,", 0);
    }

    [DllImport("libc")] static extern int setenv(string name, string value, int overwrite);
}
