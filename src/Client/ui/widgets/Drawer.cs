using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A screen that leaves by sliding down, slowly at first, and uncovers the game behind it.</summary>
public sealed class Drawer : Component
{
    public const float Seconds = 0.66f;

    /// <summary>Set to send it on its way.</summary>
    public bool IsClose;

    float time;

    protected override void Step()
    {
        if (!IsClose)
            return;
        foreach (var ground in Node.Components.OfType<Shade>())
            ground.Drawn = false;
        float before = Gone;
        time += Clock.Frame;
        Node.Position -= new Vector2(0, (Gone - before) * Stage.Current.Root.Height);
    }

    float Gone => MathF.Pow(MathF.Min(1, time / Seconds), 2);
}
