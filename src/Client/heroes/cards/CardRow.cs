namespace Marrowgate.Client;

/// <summary>On the window of a row of cards: the wheel moves the row, and a row that has lost cards comes back into view.</summary>
public sealed class CardRow : Component, IWheel
{
    const float WheelStep = 160, Pace = 16;     // units for a notch; how fast they are made up for

    /// <summary>Where the wheel has sent it.</summary>
    float? goal;

    Node Content => Node.Need("Content");

    float Within(float x) => Math.Clamp(x, Math.Min(0, Node.Width - Content.Width), 0);

    public void OnWheel(Pointer p, float notches)
    {
        GameMgr.Instance.StopScroll(Content.GetAll<Drag>().FirstOrDefault());
        goal = Within((goal ?? Content.Position.X) + notches * WheelStep);
    }

    protected override void Step()
    {
        var row = Content;
        float x = row.Position.X, to = Within(goal ?? x);
        if (x == to || Stage.Current.Touches > 0)
        {
            goal = null;
            return;
        }
        row.Position = row.Position with { X = Math.Abs(to - x) < 0.5f ? to : float.Lerp(to, x, MathF.Exp(-Pace * Clock.Frame)) };
    }
}
