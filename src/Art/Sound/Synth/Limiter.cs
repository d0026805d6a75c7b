/*
 * Works out the gain each sample needs, spreads it to the moments before, smooths it and
 * multiplies it in place. One gain curve serves all channels, which keeps the balance between them
 * and requires them to be equally long.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Turns loud moments down a little before they come, so that no peak passes the ceiling.</summary>
public static class Limiter
{
    private const double LookAhead = 0.004;
    private const double Recovery = 0.08;

    public static void Apply(double ceiling, params float[][] channels)
    {
        float[] gain = Wanted(ceiling, channels);
        // Samples within the ceiling keep exactly 1, so a sound that needs no limiting stays
        // untouched.
        if (gain.Min() == 1)
            return;
        float[] held = HeldFor(gain, Clock.Samples(LookAhead));
        Smooth(held, gain, Clock.Samples(LookAhead));
        foreach (float[] channel in channels)
            for (int at = 0; at < channel.Length; at++)
                channel[at] *= gain[at];
    }

    private static float[] Wanted(double ceiling, float[][] channels)
    {
        var gain = new float[channels[0].Length];
        Array.Fill(gain, 1);
        // The lowest gain wins: with ceiling 0.5, a left sample of 1 gives 0.5, and 0.8 on the
        // right then passes as 0.4.
        foreach (float[] channel in channels)
            for (int at = 0; at < gain.Length; at++)
                if (Math.Abs(channel[at]) * gain[at] > ceiling)
                    gain[at] = (float)ceiling / Math.Abs(channel[at]);
        return gain;
    }

    /// <summary>Each moment takes the lowest gain of the moments just after it, then recovers slowly.</summary>
    private static float[] HeldFor(float[] gain, int reach)
    {
        var held = (float[])gain.Clone();
        for (int at = 0; at < gain.Length; at++)
            if (gain[at] < 1)
                for (int before = Math.Max(0, at - reach); before < at; before++)
                    held[before] = Math.Min(held[before], gain[at]);
        float recovery = (float)(1 / (Recovery * Clock.Rate));
        for (int at = 1; at < held.Length; at++)
            held[at] = Math.Min(held[at], held[at - 1] + (1 - held[at - 1]) * recovery);
        return held;
    }

    private static void Smooth(float[] held, float[] smooth, int reach)
    {
        // A running mean over 192 samples, begun as if held[0] had gone before. HeldFor has
        // lowered the whole window that ends on a peak, so the mean there is no higher than the
        // wanted gain.
        double sum = held[0] * reach;
        for (int at = 0; at < held.Length; at++)
        {
            sum += held[at] - held[Math.Max(at - reach, 0)];
            smooth[at] = (float)(sum / reach);
        }
    }
}
