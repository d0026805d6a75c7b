using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>What desktops tell programs through the X server. SDL doesn't read it.</summary>
static class XDesktop
{
    const string Library = "libX11.so.6";

    /// <summary>The dots in an inch that letters shall be drawn for; 0 when none are told.</summary>
    public static float Dpi
    {
        get
        {
            nint display = XOpenDisplay(null);
            if (display == 0)
                return 0;
            _ = float.TryParse(Marshal.PtrToStringUTF8(XGetDefault(display, "Xft", "dpi")), out float dpi);
            _ = XCloseDisplay(display);
            return dpi;
        }
    }

    [DllImport(Library)] static extern nint XOpenDisplay(string? name);
    [DllImport(Library)] static extern nint XGetDefault(nint display, string program, string option);
    [DllImport(Library)] static extern int XCloseDisplay(nint display);
}
