using Marrowgate.Engine;

namespace Marrowgate.Client;

/// <summary>
/// The button that finishes a work for rubies, and sells the whole of the next one once none runs. A click that was aimed at the
/// last seconds of a work must not buy that.
/// </summary>
sealed class FinishNow
{
    const double LateClick = 2;
    /// <summary>With so little left, the server has perhaps ended the work already.</summary>
    const long LastSeconds = 2;

    Button button = null!;
    double deafUntil = double.MinValue;

    /// <param name="left">Where one request finishes a work and buys the next: the seconds that are left of the one on show; null while none runs.</param>
    public void Bind(Button button, Action click, Func<long?>? left = null)
    {
        this.button = button;
        button.Clicked += () =>
        {
            if (Clock.Now >= deafUntil && left?.Invoke() is not <= LastSeconds)
                click();
            else
                GameMgr.Instance.XFTip("{已完成}");
        };
    }

    /// <summary>What the button sells now is something else, also where it costs no more.</summary>
    public void WorkEnded()
    {
        deafUntil = Clock.Now + LateClick;
        button.ActsOn++;
    }
}
