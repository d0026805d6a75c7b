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

    public void Dispose() => XCloseDisplay(display);

    [DllImport(Library)] static extern nint XOpenDisplay(string? name);
    [DllImport(Library)] static extern int XCloseDisplay(nint display);
    [DllImport(Library)] static extern nint XDefaultRootWindow(nint display);
    [DllImport(Library)] static extern nint XGetImage(nint display, nint window, int x, int y, uint width, uint height, ulong planes, int format);
    [DllImport(Library)] static extern ulong XGetPixel(nint image, int x, int y);
    [DllImport(Library)] static extern int XDestroyImage(nint image);
    [DllImport(Library)] static extern int XFree(nint data);
    [DllImport("libXfixes.so.3")] static extern nint XFixesGetCursorImage(nint display);
}
