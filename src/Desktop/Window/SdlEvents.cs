/*
 * Turns SDL's raw events into SdlEvent records and queues them in the order heard. Start sets up
 * loading of the native library and registers Watch, which SDL then calls for new events. Watch
 * lets Read decode the bytes and queues what it recognises; before Start, nothing here fills
 * Queue.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Marrowgate.Desktop.Window;

/// <summary>What the player did, as SDL told it.</summary>
readonly record struct SdlEvent(SdlEventKind Kind, int X, int Y, int Detail = 0, int Modifiers = 0, string? Text = null);

/// <summary>
/// X and Y are a position only for the mouse's moves and buttons: Wheel keeps its scroll amounts
/// there, and Editing the start of its marked text in X.
/// </summary>
enum SdlEventKind { MouseMove, MouseDown, MouseUp, Wheel, KeyDown, Text, Editing, Window }

/// <summary>MonoGame polls mouse and keys once a frame and so loses what is shorter than a frame: this takes it from SDL's own queue.</summary>
static unsafe partial class SdlEvents
{
    public static readonly ConcurrentQueue<SdlEvent> Queue = new();

    const string Library = "SDL2-of-MonoGame";
    static bool started;

    public static void Start()
    {
        // A second watch would queue every event twice.
        if (started) return;
        started = true;
        string file = OperatingSystem.IsWindows() ? "SDL2" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        // Must precede the first SDL call, since Library is only a label that this maps to a real
        // file. Returning 0 leaves other names to the runtime's usual search.
        NativeLibrary.SetDllImportResolver(typeof(SdlEvents).Assembly, (name, assembly, path) => name == Library ? NativeLibrary.Load(file, assembly, path) : 0);
        SDL_AddEventWatch(&Watch, null);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Watch(void* _, byte* e)
    {
        // The pointer is good only during this call, so Read copies numbers and text out.
        if (Read(e) is { } known) Queue.Enqueue(known);
        // SDL ignores what a watch returns, so MonoGame still gets the event.
        return 1;
    }

    // The offsets are those of SDL's event structures.
    static SdlEvent? Read(byte* e) => *(uint*)e switch
    {
        0x200 => new(SdlEventKind.Window, 0, 0, e[12]),
        0x300 => new(SdlEventKind.KeyDown, 0, 0, *(int*)(e + 20), *(ushort*)(e + 24)),
        0x302 => new(SdlEventKind.Editing, *(int*)(e + 44), 0, Text: Marshal.PtrToStringUTF8((nint)(e + 12))),
        0x303 => new(SdlEventKind.Text, 0, 0, Text: Marshal.PtrToStringUTF8((nint)(e + 12))),
        0x400 => new(SdlEventKind.MouseMove, *(int*)(e + 20), *(int*)(e + 24)),
        0x401 => new(SdlEventKind.MouseDown, *(int*)(e + 20), *(int*)(e + 24), e[16]),
        0x402 => new(SdlEventKind.MouseUp, *(int*)(e + 20), *(int*)(e + 24), e[16]),
        0x403 => new(SdlEventKind.Wheel, *(int*)(e + 16), *(int*)(e + 20)),
        _ => null,
    };

    [DllImport(Library)] static extern void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> watch, void* data);
}
