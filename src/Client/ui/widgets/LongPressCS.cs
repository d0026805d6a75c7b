/*
 * Tells a click from a held press by timing the press in Step. Once the threshold is passed, Held
 * runs a single time for that press, and the click that may follow no longer calls onClick.
 * AddPoint overrides Held and LetGo to start and stop a routine that calls onLongPress over and
 * over.
 */
namespace Marrowgate.Client;

/// <summary>One object with two actions: a click, and a press that is held.</summary>
public class LongPressCS : Component, IPress, IRelease, IHover, IClick
{
    public float durationThreshold = 1;
    public Action? onLongPress, onClick;

    protected bool isPointerDown, longPressTriggered;
    double timePressStarted;

    public void OnPress(Pointer p) => (timePressStarted, isPointerDown, longPressTriggered) = (Clock.Now, true, false);
    /// <summary>
    /// Leaves longPressTriggered as it is, because OnClick still has to read it; only the next
    /// press resets it.
    /// </summary>
    public void OnRelease(Pointer p) => LetGo();
    public void OnEnter(Pointer p) { }
    /// <summary>
    /// Leaving ends the hold too, and coming back doesn't resume it without a new press.
    /// </summary>
    public void OnLeave(Pointer p) => LetGo();

    public void OnClick(Pointer p)
    {
        if (!longPressTriggered)
            onClick?.Invoke();
        p.PassOn();
    }

    protected override void Step()
    {
        if (!isPointerDown || longPressTriggered || Clock.Now - timePressStarted <= durationThreshold)
            return;
        longPressTriggered = true;
        Held();
    }

    protected virtual void Held() => onLongPress?.Invoke();
    protected virtual void LetGo() => isPointerDown = false;
}

/// <summary>A button that goes on counting while it is held.</summary>
public sealed class AddPoint : LongPressCS
{
    const float Interval = 0.05f;
    Routine? repeat;

    public AddPoint() => durationThreshold = 0.5f;

    protected override void Held()
    {
        repeat?.Stop();
        repeat = Run(Repeat());
    }

    IEnumerator<Wait> Repeat()
    {
        yield return Wait.Frame;
        while (true)
        {
            onLongPress?.Invoke();
            yield return Wait.Seconds(Interval);
        }
    }

    /// <summary>
    /// The base call ends the press; stopping the routine ends the endless loop in Repeat.
    /// </summary>
    protected override void LetGo()
    {
        base.LetGo();
        repeat?.Stop();
    }
}
