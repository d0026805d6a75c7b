using System.Numerics;
using Marrowgate.Engine;
using Mouse = Microsoft.Xna.Framework.Input.Mouse;
using MouseCursor = Microsoft.Xna.Framework.Input.MouseCursor;

namespace Marrowgate.Desktop;

/// <summary>Passes mouse, keys and typed text on to the scene.</summary>
sealed class PlayerInput(Stage stage, Action toggleFullScreen)
{
    const int LeftButton = 1, RightButton = 3, Escape = 27, F11 = 0x40000044, Control = 0x00C0, Command = 0x0C00, Shift = 0x0003;
    const int LeftControl = 0x0040, LeftAlt = 0x0100, Alt = 0x0300;

    /// <summary>SDL's numbers.</summary>
    static readonly Dictionary<int, Key> Keys = new()
    {
        [Escape] = Key.Back, [13] = Key.Enter, [0x40000058] = Key.Enter, [9] = Key.Tab, [8] = Key.Backspace, [127] = Key.Delete,
        [0x40000050] = Key.Left, [0x4000004F] = Key.Right, [0x40000052] = Key.Up, [0x40000051] = Key.Down,
        [0x4000004A] = Key.Home, [0x4000004D] = Key.End,
    };

    static readonly Dictionary<int, Key> WithControl = new() { ['c'] = Key.Copy, ['x'] = Key.Cut, ['v'] = Key.Paste, ['a'] = Key.SelectAll };

    static Held HeldAt(SdlEvent e) => ((e.Modifiers & LeftControl) != 0 ? Held.Control : Held.None)
        | ((e.Modifiers & LeftAlt) != 0 ? Held.Alt : Held.None) | ((e.Modifiers & Shift) != 0 ? Held.Shift : Held.None);

    readonly UnheardKeys unheard = new();
    SdlEvent last;
    bool isComposing;

    public void Pass(SdlEvent e)
    {
        e = unheard.See(e);
        PassUnheard();
        Handle(e);
    }

    void Handle(SdlEvent e)
    {
        var at = new Vector2(e.X, stage.Host.ScreenSize.Y - e.Y);
        switch (e.Kind)
        {
            case SdlEventKind.MouseMove:
                stage.Move(at);
                break;
            case SdlEventKind.MouseDown when e.Number == LeftButton:
                stage.Press(at, held: HeldAt(e));
                break;
            case SdlEventKind.MouseDown when e.Number == RightButton:
                stage.PressRight(at, HeldAt(e));
                break;
            case SdlEventKind.MouseUp when e.Number == LeftButton:
                stage.Release();
                break;
            case SdlEventKind.Wheel when e.Y != 0:
                stage.Wheel(e.Y);
                break;
            case SdlEventKind.Text when IsTypedByOrder(e):
                break;
            case SdlEventKind.Text:
                stage.Type(e.Text);
                break;
            case SdlEventKind.Composing:
                isComposing = e.Text != "";
                stage.Compose(e.Text, e.Number);
                break;
            case SdlEventKind.KeyDown when e.Repeated && (e.Number is Escape or F11 || IsSending(e.Number)):
                break;      // or it would close one window, or send one form, after the other
            case SdlEventKind.KeyDown when e.Number == F11:
                toggleFullScreen();
                break;
            case SdlEventKind.KeyDown:
                PassKey(e);
                break;
        }
        last = e;
    }

    /// <summary>All events of the frame have been passed.</summary>
    public void EndFrame()
    {
        unheard.EndFrame();
        PassUnheard();
    }

    void PassUnheard()
    {
        while (unheard.HandedOn.TryDequeue(out var key))
            if (key.Text == "")
                Handle(key with { Kind = SdlEventKind.KeyDown });
            else
                stage.Type(key.Text);
    }

    bool IsSending(int key) => Keys.TryGetValue(key, out var known) && known == Key.Enter && stage.Focus is not Input { ManyLines: true };

    /// <summary>AltGr, which types signs, is Control and Alt on Windows.</summary>
    static bool IsOrder(SdlEvent e) => (e.Modifiers & (OperatingSystem.IsMacOS() ? Command : Control)) != 0 && (e.Modifiers & Alt) == 0;

    /// <summary>
    /// Letters that aren't Latin are typed also with Control, and would replace what is to be copied. But an input method may hand over its
    /// last word just then.
    /// </summary>
    bool IsTypedByOrder(SdlEvent text)
    {
        const int leftControl = 0x400000E0, rightCommand = 0x400000E7;
        return IsOrder(text) && !isComposing && last is { Kind: SdlEventKind.KeyDown, Number: < leftControl or > rightCommand };
    }

    void PassKey(SdlEvent e)
    {
        if ((IsOrder(e) ? WithControl : Keys).TryGetValue(e.Number, out var key))
            stage.Press(key, (e.Modifiers & Shift) != 0);
        else
            stage.PressOther();
    }

    Cursor cursor;

    public void ShowCursor()
    {
        if (cursor == stage.Cursor)
            return;
        cursor = stage.Cursor;
        Mouse.SetCursor(cursor switch { Cursor.Hand => MouseCursor.Hand, Cursor.Beam => MouseCursor.IBeam, _ => MouseCursor.Arrow });
    }

    // ---- input methods ----

    ITyping? typing;
    string late = "";
    (Vector2, Vector2) caret;

    /// <summary>Typing is on while a field has the focus, and candidates open beside its caret.</summary>
    public void FollowCaret()
    {
        bool isCutShort = stage.Late != "" && stage.Late != late;
        late = stage.Late;
        if (isCutShort || !ReferenceEquals(typing, stage.Focus))
        {
            (typing, caret) = (stage.Focus, default);
            Sdl.StopTyping();       // else an input method goes on with the same word, in another place
            if (typing is not null)
                Sdl.StartTyping();
        }
        if (typing is null || typing.Caret == caret)
            return;
        caret = typing.Caret;
        var (min, max) = caret;
        Sdl.TypeAt((int)min.X, (int)(stage.Host.ScreenSize.Y - max.Y), (int)(max.X - min.X) + 1, (int)(max.Y - min.Y));
    }
}
