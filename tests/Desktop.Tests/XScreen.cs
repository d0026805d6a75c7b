using System.Runtime.InteropServices;

namespace Marrowgate.Desktop.Tests;

/// <summary>The X screen that the tests run on, as a person would see it.</summary>
public sealed class XScreen : IDisposable
{
    const string Library = "libX11.so.6";
    readonly nint display = XOpenDisplay(null);

    public XScreen() => Assert.True(display != 0, "There is no screen. ./test runs the tests under a virtual one.");

    /// <summary>Red, green and blue of a point.</summary>
    public (int R, int G, int B) this[int x, int y]
    {
        get
        {
            nint image = XGetImage(display, XDefaultRootWindow(display), x, y, 1, 1, ulong.MaxValue, 2);
            ulong pixel = XGetPixel(image, 0, 0);
            XDestroyImage(image);
            return ((int)(pixel >> 16 & 255), (int)(pixel >> 8 & 255), (int)(pixel & 255));
        }
    }

    /// <summary>The upper left part of the screen at one moment, line by line, as 0xRRGGBB.</summary>
    public int[] Picture(int width, int height)
    {
        const int placeOfData = 16;
        nint image = XGetImage(display, XDefaultRootWindow(display), 0, 0, (uint)width, (uint)height, 0xFFFFFF, 2);
        var points = new int[width * height];
        Marshal.Copy(Marshal.ReadIntPtr(image, placeOfData), points, 0, points.Length);
        XDestroyImage(image);
        return points;
    }

    /// <summary>Size and hot spot of the mouse pointer, which tell its shapes apart.</summary>
    public long PointerShape
    {
        get
        {
            const int afterPlace = 4;
            nint image = XFixesGetCursorImage(display);
            long shape = Marshal.ReadInt64(image, afterPlace);
            _ = XFree(image);
            return shape;
        }
    }

    /// <summary>Does to the window under the mouse what the closing button of its title bar would do. Nobody here gives windows such a bar.</summary>
    public void CloseWindow()
    {
        const int message = 33, bitsOfNumbers = 32;
        nint window = 0;
        Assert.True(SpinWait.SpinUntil(() => (window = WindowUnderMouse()) != 0, TimeSpan.FromMinutes(1)), "There is no window under the mouse");
        nint[] e = new nint[24];
        (e[0], e[4], e[5], e[6], e[7]) = (message, window, XInternAtom(display, "WM_PROTOCOLS", false), bitsOfNumbers, XInternAtom(display, "WM_DELETE_WINDOW", false));
        _ = XSendEvent(display, window, false, 0, e);
        _ = XFlush(display);
    }

    nint WindowUnderMouse()
    {
        _ = XQueryPointer(display, XDefaultRootWindow(display), out _, out nint window, out _, out _, out _, out _, out _);
        return window;
    }

    public void Dispose() => XCloseDisplay(display);

    [DllImport(Library)] static extern nint XOpenDisplay(string? name);
    [DllImport(Library)] static extern int XCloseDisplay(nint display);
    [DllImport(Library)] static extern nint XDefaultRootWindow(nint display);
    [DllImport(Library)] static extern nint XGetImage(nint display, nint window, int x, int y, uint width, uint height, ulong planes, int format);
    [DllImport(Library)] static extern ulong XGetPixel(nint image, int x, int y);
    [DllImport(Library)] static extern int XDestroyImage(nint image);
    [DllImport(Library)] static extern int XFree(nint data);
    [DllImport(Library)] static extern int XFlush(nint display);
    [DllImport(Library)] static extern nint XInternAtom(nint display, string name, bool onlyKnown);
    [DllImport(Library)] static extern int XSendEvent(nint display, nint window, bool passesOn, nint kinds, nint[] e);
    [DllImport(Library)]
    static extern int XQueryPointer(nint display, nint window, out nint root, out nint child,
        out int rootX, out int rootY, out int x, out int y, out uint buttons);
    [DllImport("libXfixes.so.3")] static extern nint XFixesGetCursorImage(nint display);
}
