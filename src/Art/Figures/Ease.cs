namespace Marrowgate.Art.Figures;

/// <summary>Time curves: t and the answer run from 0 to 1.</summary>
public static class Ease
{
    public static float Part(float t, float from, float to) => Math.Clamp((t - from) / (to - from), 0, 1);
    public static float In(float t) => t * t * t;
    public static float Out(float t) => 1 - In(1 - t);
    public static float Both(float t) => t * t * (3 - 2 * t);
    /// <summary>Shoots past its aim and comes back.</summary>
    public static float Back(float t, float past = 1.7f) => 1 + (past + 1) * In(t - 1) + past * (t - 1) * (t - 1);
    /// <summary>Up and down again once.</summary>
    public static float Hump(float t) => MathF.Sin(Math.Clamp(t, 0, 1) * MathF.PI);
    /// <summary>A wave that fits a loop.</summary>
    public static float Wave(float t, float shift = 0, int times = 1) => MathF.Sin((t * times + shift) * MathF.Tau);
    /// <summary>Swings that die away.</summary>
    public static float Ring(float t, float swings = 2) => MathF.Sin(t * swings * MathF.Tau) * (1 - t) * (1 - t);
    public static float Mix(float a, float b, float t) => a + (b - a) * t;
}
