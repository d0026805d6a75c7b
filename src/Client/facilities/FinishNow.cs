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

    double deafUntil = double.MinValue;

    public void WorkEnded() => deafUntil = Clock.Now + LateClick;

    /// <param name="left">Where one request finishes a work and buys the next: the seconds that are left of the one on show; null while none runs.</param>
    public Action Guard(Action click, Func<long?>? left = null) => () =>
    {
        if (Clock.Now >= deafUntil && left?.Invoke() is not <= LastSeconds)
            click();
        else
            GameMgr.Instance.XFTip("{已完成}");
    };
}
