using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A player far from the server: what both say is under way for a while, and the clicks go on meanwhile.</summary>
public abstract class DistantRun : UnionRun
{
    const float Frame = 0.02f, Held = 0.06f;

    readonly Queue<(double At, Func<bool> HasCome)> underWay = [];

    /// <summary>Seconds from a request to its answer.</summary>
    protected double delay = 0.24;

    protected DistantRun(bool rich = false) : base(rich) => isOneSided = true;

    /// <summary>Unlike Wait, this lets the answers come late.</summary>
    protected void Play(float seconds)
    {
        game.HoldsReplies = true;
        for (float left = seconds; left > Frame / 2; left -= Frame)
        {
            underWay.Enqueue((Clock.Now + delay, game.StartRoundTrip()));
            for (; underWay.TryPeek(out var next) && next.At <= Clock.Now; underWay.Dequeue())
                StandStillUntil(() =>
                {
                    if (!next.HasCome())
                        SampleGame.LetOneCome();
                    return next.HasCome();
                });
            stage.Advance(Frame);
        }
    }

    /// <summary>One click, and then a pause until the next one.</summary>
    protected void ClickAndPlay(Vector2 at, float apart)
    {
        stage.Press(at);
        Play(Held);
        stage.Release();
        Play(apart - Held);
    }

    /// <summary>Clicks on one spot, without a look at what lies there.</summary>
    protected void ClickSteadily(Vector2 at, int clicks, float apart)
    {
        stage.Move(at);
        Play(1);
        for (; clicks > 0; clicks--)
            ClickAndPlay(at, apart);
        Play(1);
        RoundTrip();
    }
}
