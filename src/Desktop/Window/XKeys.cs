/*
 * Turns an X11 key press inside an SDL message into a PlainKey event. Read returns null for
 * anything else; releases and loss of focus only clear held, which it keeps between calls to
 * recognise repeats.
 */
using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>Keys as an X server tells of them, whatever an input method then does with them.</summary>
static unsafe class XKeys
{
    const string Library = "libX11.so.6";
    const int OfX11 = 2, Press = 2, Release = 3, FocusOut = 10;
    const int Shift = 0x0001, Control = 0x0004, AltOrSuper = 0x0048;

    /// <summary>The numbers of X, and those of SDL.</summary>
    static readonly Dictionary<nint, int> Keys = new()
    {
        [0xFF0D] = 13, [0xFF8D] = 0x40000058, [0xFF09] = 9, [0xFE20] = 9, [0xFF08] = 8, [0xFF1B] = 27, [0xFFFF] = 127,
        [0xFF51] = 0x40000050, [0xFF53] = 0x4000004F, [0xFF52] = 0x40000052, [0xFF54] = 0x40000051, [0xFF50] = 0x4000004A, [0xFF57] = 0x4000004D,
    };

    static uint held;

    /// <summary>The numbers are those of the structures of SDL and X.</summary>
    public static SdlEvent? Read(byte* message)
    {
        byte* e = message + 8;
        int kind = *(int*)e;
        // Offsets 80 and 84 fit XKeyEvent only where longs and pointers take 8 bytes.
        uint code = *(uint*)(e + 84);
        if (*(int*)(message + 4) != OfX11)
            return null;
        // Only the latest press counts: after A, then B, releasing A leaves held at B.
        if (kind == FocusOut || kind == Release && code == held)
            held = 0;
        if (kind != Press)
            return null;
        bool isRepeated = code == held;
        held = code;
        uint state = *(uint*)(e + 80);
        Sdl.HoldControl((state & Control) != 0);
        // Shortcuts yield an event without number or text, so they type nothing.
        if ((state & (Control | AltOrSuper)) != 0)
            return new(SdlEventKind.PlainKey);
        nint symbol = 0;
        byte letter = 0;
        // Enter gives byte 13, which is no text, but its symbol 0xFF0D still finds 13 in Keys.
        bool isLetter = XLookupString(e, &letter, 1, &symbol, null) == 1 && letter is >= (byte)' ' and < 127;
        return new(SdlEventKind.PlainKey, Number: Keys.GetValueOrDefault(symbol), Modifiers: (int)state & Shift, Text: isLetter ? $"{(char)letter}" : "",
            Repeated: isRepeated);
    }

    [DllImport(Library)] static extern int XLookupString(byte* key, byte* letters, int room, nint* symbol, void* state);
}
