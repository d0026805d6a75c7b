using System.Globalization;
using System.Numerics;

namespace Marrowgate.Engine;

// As in every field of a desktop: a press places the caret, a second one selects the word, a third one everything.
public partial class Input
{
    int presses;
    double pressed = double.MinValue;
    Vector2 pressedAt;

    public override void OnPress(Pointer p)
    {
        base.OnPress(p);
        if (!Interactable)
            return;
        float seen = slid;
        EndWord();
        CountPresses(p);
        bool extends = p.Held.HasFlag(Held.Shift) && Focused;
        bool isOffered = IsSuggestion || IsAmount && (!Focused || Untouched);       // a 5 beside the 1 that stood there would be 51
        Stage.Current.Focus = this;
        Slide(seen);        // else the text has moved to its old caret, and the click is for other letters
        (Untouched, IsSuggestion) = (false, false);
        if (extends)
            MoveTo(At(p), selects: true);
        else if (isOffered || presses > 2 || presses == 2 && Password)
            OnKey(Key.SelectAll, false);
        else if (presses == 2)
            SelectWord(p);
        else
            MoveTo(At(p), selects: false);
        selectsAlong = extends || presses == 1 && !isOffered;
    }

    void CountPresses(Pointer p)
    {
        bool goesOn = Sight.Latest - pressed < Sight.Pause && !Sight.IsFar(p.Position, pressedAt);
        (presses, pressed, pressedAt) = (goesOn ? presses + 1 : 1, Clock.Now, p.Position);
    }

    // ---- dragging ----

    /// <summary>A hand that slips loses nothing of what its click has selected.</summary>
    bool selectsAlong;

    public void OnDragStart(Pointer p) { }

    public void OnDrag(Pointer p)
    {
        if (Interactable && selectsAlong)
            MoveTo(At(p), selects: true);
    }

    public void OnDragEnd(Pointer p) { }

    /// <summary>The nearest gap between characters.</summary>
    int At(Pointer p) => Shown == null ? content.Length : Math.Clamp(Shown!.IndexAt(Shown.Node.ToLocal(p.Position)), 0, content.Length);

    // ---- words ----

    void SelectWord(Pointer p)
    {
        int at = At(p);
        bool isBefore = at == content.Length || Shown!.CaretAt(at).Top.X > Shown.Node.ToLocal(p.Position).X;      // it has hit the character before the gap
        anchor = Math.Max(0, isBefore ? at - 1 : at);
        caret = Math.Min(anchor + 1, content.Length);
        while (anchor > 0 && !IsBetweenWords(anchor))
            anchor--;
        while (caret < content.Length && !IsBetweenWords(caret))
            caret++;
        Show();
    }

    /// <summary>Chinese and Japanese have no blanks: there a word ends with its sentence, or where the script changes.</summary>
    bool IsBetweenWords(int gap)
    {
        char before = content[gap - 1], after = content[gap];
        return !IsInWord(before) || !IsInWord(after) || LineBreaks.Ideographic(before) != LineBreaks.Ideographic(after) || LineBreaks.EndsWord(before, after);
    }

    /// <summary>Letters, their marks and digits, and signs that are written as several characters.</summary>
    static bool IsInWord(char sign) =>
        sign is '_' or '\'' || char.GetUnicodeCategory(sign) is <= UnicodeCategory.OtherNumber or UnicodeCategory.Format or UnicodeCategory.Surrogate;
}
