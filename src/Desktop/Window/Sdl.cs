using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

enum SdlEventKind { MouseMove, MouseDown, MouseUp, Wheel, KeyDown, PlainKey, Text, Composing, Window }

/// <summary>What the player did. Number is the mouse button, the key, the caret or the kind of window event. Repeated: the key is held down.</summary>
readonly record struct SdlEvent(SdlEventKind Kind, int X = 0, int Y = 0, int Number = 0, int Modifiers = 0, string Text = "", bool Repeated = false);

/// <summary>
/// What MonoGame leaves out of SDL, which it runs on: it polls mouse and keys once a frame and so loses what is shorter
/// than a frame, and it knows neither clipboard nor input methods.
/// </summary>
static unsafe class Sdl
{
    const string Library = "SDL2 of MonoGame";

    public static readonly ConcurrentQueue<SdlEvent> Events = new();
    static bool listening;

    static Sdl()
    {
        string file = OperatingSystem.IsWindows() ? "SDL2" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, assembly, path) => name == Library ? NativeLibrary.Load(file, assembly, path) : 0);
    }

    /// <summary>Without a screen SDL is content with a window that nobody can see.</summary>
    public static bool DrawsNowhere =>
        Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") is null && VideoDriver is "offscreen" or "dummy" or null;

    static string? VideoDriver => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver());

    public static void Listen()
    {
        if (listening)
            return;
        listening = true;
        SDL_AddEventWatch(&Hear, null);
        if (Environment.GetEnvironmentVariable("XMODIFIERS") is "@im=ibus" or "@im=fcitx")
            _ = SDL_EventState(PlainEvent, 1);      // SDL talks with these itself, see UnheardKeys
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(void* _, byte* e)
    {
        if (Read(e) is { } known)
            Events.Enqueue(known);
        return 1;
    }

    /// <summary>As the window system tells it.</summary>
    const uint PlainEvent = 0x201;

    // The numbers are those of SDL's event structures.
    static SdlEvent? Read(byte* e) => *(uint*)e switch
    {
        0x200 => new(SdlEventKind.Window, Number: e[12]),
        PlainEvent => XKeys.Read(*(byte**)(e + 8)),
        0x300 => new(SdlEventKind.KeyDown, Number: KeyOf(*(int*)(e + 20), *(int*)(e + 16)), Modifiers: *(ushort*)(e + 24), Repeated: e[13] != 0),
        0x302 => Composing(Marshal.PtrToStringUTF8((nint)(e + 12)) ?? "", *(int*)(e + 44), *(int*)(e + 48)),
        0x305 => Composing(TakeText((nint*)(e + 16)), *(int*)(e + 24), *(int*)(e + 28)),
        0x303 => new(SdlEventKind.Text, Modifiers: SDL_GetModState(), Text: Marshal.PtrToStringUTF8((nint)(e + 12)) ?? ""),
        0x400 => new(SdlEventKind.MouseMove, *(int*)(e + 20), *(int*)(e + 24)),
        0x401 => new(SdlEventKind.MouseDown, *(int*)(e + 20), *(int*)(e + 24), e[16], SDL_GetModState()),
        0x402 => new(SdlEventKind.MouseUp, *(int*)(e + 20), *(int*)(e + 24), e[16]),
        0x403 => new(SdlEventKind.Wheel, *(int*)(e + 16), *(int*)(e + 20)),
        _ => null,
    };

    /// <summary>A layout without Latin letters, such as the Greek one, has them for orders where an English one has them.</summary>
    static int KeyOf(int key, int place)
    {
        const int placeOfA = 4, placeOfZ = 29;
        int letter = 'a' + place - placeOfA;
        return place is >= placeOfA and <= placeOfZ && SDL_GetScancodeFromKey(letter) == 0 ? letter : key;
    }

    /// <summary>An input method that takes Control itself keeps SDL from hearing of it, and then gets a plain letter: to paste would write one.</summary>
    public static void HoldControl(bool held)
    {
        const int left = 0x40, both = 0xC0;
        int known = SDL_GetModState();
        if (held != ((known & both) != 0))
            SDL_SetModState(held ? known | left : known & ~both);
    }

    /// <summary>The caret stands behind what the input method marks. Some don't say where that is.</summary>
    static SdlEvent Composing(string text, int marked, int length) =>
        new(SdlEventKind.Composing, Number: marked < 0 ? text.Length : marked + Math.Max(0, length), Text: text);

    /// <summary>Nobody else reads or frees it.</summary>
    static string TakeText(nint* place)
    {
        string text = Marshal.PtrToStringUTF8(*place) ?? "";
        SDL_free(*place);
        *place = 0;
        return text;
    }

    public static string Clipboard
    {
        get
        {
            nint text = SDL_GetClipboardText();
            return TakeText(&text);
        }
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Red is the lowest byte of a pixel, alpha the highest.</summary>
    public static void SetIcon(nint window, uint[] pixels, int width, int height)
    {
        fixed (uint* first = pixels)
        {
            nint surface = SDL_CreateRGBSurfaceFrom(first, width, height, 32, width * 4, 0xFF, 0xFF00, 0xFF0000, 0xFF000000);
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }

    /// <summary>The player's first language as a culture name, "" when the system doesn't say. .NET doesn't know either: it runs without cultures.</summary>
    public static string Language
    {
        get
        {
            var locales = (byte**)SDL_GetPreferredLocales();        // pairs of language and country
            if (locales is null)
                return "";
            string language = Marshal.PtrToStringUTF8((nint)locales[0]) ?? "", country = Marshal.PtrToStringUTF8((nint)locales[1]) ?? "";
            SDL_free((nint)locales);
            return country == "" ? language : $"{language}-{country}".Replace('_', '-');
        }
    }

    public static void SetHint(string name, string value) => SDL_SetHint(name, value);

    /// <summary>How much larger than on a plain screen Windows and X want windows to be. Other systems enlarge them themselves.</summary>
    static float Enlargement
    {
        get
        {
            const float plain = 96, most = 480;
            float dpi = 0;
            if (OperatingSystem.IsWindows())
                _ = SDL_GetDisplayDPI(0, &dpi, null, null);
            else if (VideoDriver == "x11")
                dpi = XDesktop.Dpi;
            return dpi is > plain and <= most ? dpi / plain : 1;
        }
    }

    /// <summary>
    /// The size for a new window, as much larger as the system wants while its screen has room for it and a title bar. Some window managers maximise
    /// one that is too large, and the player who then restores it finds its buttons off the screen.
    /// </summary>
    public static Vector2 Enlarged(Vector2 size)
    {
        const float mostOfScreen = 0.9f;
        int* pointer = stackalloc int[2], free = stackalloc int[4];
        _ = SDL_GetGlobalMouseState(pointer, pointer + 1);
        int screen = OperatingSystem.IsLinux() ? Math.Max(0, SDL_GetPointDisplayIndex(pointer)) : 0;        // where MonoGame opens it
        _ = SDL_GetDisplayUsableBounds(screen, free);
        float room = mostOfScreen * MathF.Min(free[2] / size.X, free[3] / size.Y);
        return size * MathF.Max(1, MathF.Min(Enlargement, room));
    }

    /// <summary>
    /// False while SDL believes the window to be smaller: where the window manager answers late, SDL doesn't know its size yet, and would make it
    /// only as large as this.
    /// </summary>
    public static bool SetLeastSize(nint window, int width, int height)
    {
        int nowWide, nowHigh;
        SDL_GetWindowSize(window, &nowWide, &nowHigh);
        if (nowWide < width || nowHigh < height)
            return false;
        SDL_SetWindowMinimumSize(window, width, height);
        return true;
    }

    public static void Hide(nint window) => SDL_HideWindow(window);

    /// <summary>Where the picture of a window may lie: what task bars leave of its screen, less its own frame. Null when the system doesn't say.</summary>
    public static (int X, int Y, int Width, int Height)? RoomFor(nint window)
    {
        int* free = stackalloc int[4];
        if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), free) != 0)
            return null;
        int top = 0, left = 0, bottom = 0, right = 0;
        _ = SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        return (free[0] + left, free[1] + top, free[2] - left - right, free[3] - top - bottom);
    }

    /// <summary>MonoGame can only wait for the graphics card by reading a picture back, and copies all of it even for one pixel.</summary>
    public static void FinishDrawing() => ((delegate* unmanaged<void>)SDL_GL_GetProcAddress("glFinish"))();

    public static void StartTyping() => SDL_StartTextInput();
    public static void StopTyping() => SDL_StopTextInput();

    /// <summary>An input method opens its list of candidates below this rectangle of the window.</summary>
    public static void TypeAt(int x, int y, int width, int height)
    {
        int* box = stackalloc int[] { x, y, width, height };
        SDL_SetTextInputRect(box);
    }

    [DllImport(Library)] static extern void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> watch, void* data);
    [DllImport(Library)] static extern byte SDL_EventState(uint kind, int state);
    [DllImport(Library)] static extern void SDL_SetModState(int state);
    [DllImport(Library)] static extern int SDL_SetHint([MarshalAs(UnmanagedType.LPUTF8Str)] string name, [MarshalAs(UnmanagedType.LPUTF8Str)] string value);
    [DllImport(Library)] static extern nint SDL_CreateRGBSurfaceFrom(uint* pixels, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);
    [DllImport(Library)] static extern void SDL_SetWindowMinimumSize(nint window, int width, int height);
    [DllImport(Library)] static extern void SDL_HideWindow(nint window);
    [DllImport(Library)] static extern void SDL_GetWindowSize(nint window, int* width, int* height);
    [DllImport(Library)] static extern int SDL_GetWindowDisplayIndex(nint window);
    [DllImport(Library)] static extern uint SDL_GetGlobalMouseState(int* x, int* y);
    [DllImport(Library)] static extern int SDL_GetPointDisplayIndex(int* point);
    [DllImport(Library)] static extern int SDL_GetDisplayDPI(int display, float* diagonal, float* across, float* down);
    [DllImport(Library)] static extern int SDL_GetDisplayUsableBounds(int display, int* area);
    [DllImport(Library)] static extern int SDL_GetWindowBordersSize(nint window, int* top, int* left, int* bottom, int* right);
    [DllImport(Library)] static extern void SDL_FreeSurface(nint surface);
    [DllImport(Library)] static extern void SDL_SetWindowIcon(nint window, nint surface);
    [DllImport(Library)] static extern nint SDL_GL_GetProcAddress([MarshalAs(UnmanagedType.LPUTF8Str)] string name);
    [DllImport(Library)] static extern nint SDL_GetCurrentVideoDriver();
    [DllImport(Library)] static extern nint SDL_GetPreferredLocales();
    [DllImport(Library)] static extern int SDL_GetModState();
    [DllImport(Library)] static extern int SDL_GetScancodeFromKey(int key);
    [DllImport(Library)] static extern nint SDL_GetClipboardText();
    [DllImport(Library)] static extern int SDL_SetClipboardText([MarshalAs(UnmanagedType.LPUTF8Str)] string text);
    [DllImport(Library)] static extern void SDL_free(nint memory);
    [DllImport(Library)] static extern void SDL_StartTextInput();
    [DllImport(Library)] static extern void SDL_StopTextInput();
    [DllImport(Library)] static extern void SDL_SetTextInputRect(int* box);
}
