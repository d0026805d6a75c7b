using Marrowgate.Engine;

namespace Marrowgate.Client;

/// <summary>
/// The button that finishes a work for rubies, and sells the whole of the next one once none runs. A click that was aimed at the
/// last seconds of a work must not buy that.
/// </summary>
sealed class FinishNow
{
    const double LateClick = 2;

    double deafUntil = double.MinValue;

    public void WorkEnded() => deafUntil = Clock.Now + LateClick;

    public Action Guard(Action click) => () =>
    {
        if (Clock.Now >= deafUntil)
            click();
        else
            GameMgr.Instance.XFTip("{已完成}");
    };
}
