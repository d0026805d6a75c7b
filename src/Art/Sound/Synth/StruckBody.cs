/*
 * Turns a Material, a table of partials and a noise knock, into the sound of one blow. Strike
 * sizes a buffer for the longest partial, lets AddTone and AddKnock add into it, then levels and
 * fades the sum. Brightness sets each partial's level from the strength, and Evenness evens out
 * the loudness between materials. The materials hold ratios instead of pitches, so the caller's
 * frequency decides the tone.
 */
namespace Marrowgate.Art.Sound;

/// <summary>One way a struck body swings: ratio to the lowest tone, level, seconds to die away, seconds to bloom.</summary>
public readonly record struct Ringing(double Ratio, double Level, double Ring, double Bloom = 0);

/// <summary>
/// KnockTone goes to the filter as it is and does not follow the struck frequency, so a material
/// keeps the same knock at every pitch.
/// </summary>
public sealed record Material(double Knock, double KnockTone, params Ringing[] Ringings);

/// <summary>Metal, wood and stone: damped tones that start together, and the knock that wakes them.</summary>
public static class StruckBody
{
    public static readonly Material WoodBlock = new(0.35, 900,
        new(1, 1, 0.11), new(2.57, 0.35, 0.06), new(4.95, 0.10, 0.03));

    public static readonly Material Beam = new(0.5, 420,
        new(1, 1, 0.16), new(1.72, 0.5, 0.10), new(2.9, 0.3, 0.06), new(4.3, 0.12, 0.04));

    public static readonly Material Stone = new(0.7, 1500,
        new(1, 1, 0.08), new(1.83, 0.8, 0.07), new(2.71, 0.5, 0.05), new(4.1, 0.3, 0.04), new(5.9, 0.2, 0.03));

    public static readonly Material StoneChime = new(0.15, 1000,
        new(1, 1, 0.9), new(2.02, 0.22, 0.45), new(2.74, 0.12, 0.3), new(5.3, 0.03, 0.12));

    /// <summary>
    /// The partials at 1 and 1.003 beat against each other: 1.2 Hz apart at 400 Hz, before Strike
    /// detunes each one at random.
    /// </summary>
    public static readonly Material Bell = new(0.10, 1200,
        new(0.5, 0.35, 2.2), new(1, 1, 1.7), new(1.003, 0.5, 1.6), new(1.19, 0.16, 1.0),
        new(2.0, 0.35, 0.8), new(2.74, 0.13, 0.5), new(4.1, 0.05, 0.25));

    public static readonly Material SmallBell = new(0.05, 1500,
        new(1, 1, 1.1), new(1.004, 0.4, 1.0), new(2.71, 0.14, 0.35), new(5.15, 0.04, 0.12));

    public static readonly Material Gong = new(0.12, 300,
        new(1, 1, 5.5), new(1.007, 0.6, 5.0), new(1.48, 0.5, 4.2, 0.05), new(2.03, 0.45, 3.5, 0.08),
        new(2.71, 0.34, 2.8, 0.14), new(3.38, 0.26, 2.2, 0.2), new(4.27, 0.2, 1.8, 0.26),
        new(5.41, 0.13, 1.4, 0.32), new(6.9, 0.08, 1.1, 0.36), new(8.3, 0.05, 0.9, 0.4));

    public static readonly Material Coin = new(0.08, 1500,
        new(1, 0.8, 0.22), new(1.013, 0.5, 0.20), new(3.63, 0.7, 0.30), new(4.11, 0.45, 0.22), new(5.3, 0.16, 0.12));

    public static readonly Material Anvil = new(0.30, 700,
        new(1, 1, 0.42), new(1.61, 0.5, 0.34), new(2.37, 0.3, 0.24), new(3.72, 0.13, 0.14), new(9.1, 0.07, 0.08));

    public static readonly Material Blade = new(0.12, 1400,
        new(1, 1, 0.5), new(1.52, 0.6, 0.42), new(2.11, 0.35, 0.3), new(7.4, 0.14, 0.2), new(9.7, 0.08, 0.15));

    public static readonly Material Cup = new(0.12, 1100,
        new(1, 1, 0.16), new(2.32, 0.4, 0.1), new(4.25, 0.1, 0.05));

    public static float[] Strike(Material material, double frequency, double strength, Dice dice)
    {
        // Leaves room for the slowest partial to pass its 60 dB point: a Gong with 5.5 s gets
        // 6.375 s. Max throws on a material without Ringings.
        double longest = material.Ringings.Max(tone => tone.Ring);
        var output = new float[Clock.Samples(longest * 1.15 + 0.05)];
        foreach (Ringing tone in material.Ringings)
            AddTone(output, tone, frequency * dice.Between(0.9985, 1.0015), Brightness(tone, strength));
        AddKnock(output, material, strength, dice);
        // Evenness sums the partials' energy over the first 0.2 s. A partial's energy falls as
        // exp(-13.8 t / Ring), and 13.8 * 0.2 gives the 2.76 there.
        return output.Gain(strength * Evenness(material)).Fade(0.0004, 0.04);
    }

    /// <summary>Makes a short knock and a long bell equally loud to the ear, which listens for a fifth of a second.</summary>
    private static double Evenness(Material material) =>
        0.36 / Math.Sqrt(material.Ringings.Sum(tone => tone.Level * tone.Level * tone.Ring * (1 - Math.Exp(-2.76 / tone.Ring))));

    /// <summary>
    /// Soft blows dull the high partials: at strength 0.5 a ratio of 4.1 keeps 0.5^1.085, about
    /// 0.47 of its level. Max holds the exponent at zero for ratios below 1, which would otherwise
    /// grow louder as the blow gets softer.
    /// </summary>
    private static double Brightness(Ringing tone, double strength) =>
        tone.Level * Math.Pow(strength, 0.35 * (Math.Max(tone.Ratio, 1) - 1));

    /// <summary>
    /// Makes a damped sine without calling Sin per sample: each value is turn times the last minus
    /// back times the one before, which yields level * shrink^n * sin(n * angle). The two starting
    /// values, n = 0 and n = 1, must match that formula.
    /// </summary>
    private static void AddTone(float[] output, Ringing tone, double frequency, double level)
    {
        double angle = Clock.Radians(frequency * tone.Ratio);
        // An angle of pi is half the sample rate, beyond which a tone would fold back to a false
        // pitch; partials above 85% of that are left out.
        if (angle > Math.PI * 0.85)
            return;
        // The factor per sample that brings the tone down to a thousandth, or 60 dB, after Ring
        // seconds.
        double shrink = Math.Pow(10, -3 / (tone.Ring * Clock.Rate));
        double turn = 2 * shrink * Math.Cos(angle), back = shrink * shrink;
        double previous = 0, now = shrink * Math.Sin(angle) * level;
        // With a Bloom of 0.05 the level climbs in a straight line for 50 ms. Without one the
        // factor is 1 from the second sample on, and the first sample is zero anyway.
        double bloom = tone.Bloom > 0 ? 1 / (tone.Bloom * Clock.Rate) : 1;
        for (int at = 0; at < output.Length; at++)
        {
            output[at] += (float)(previous * Math.Min(1, at * bloom));
            (previous, now) = (now, turn * now - back * previous);
        }
    }

    private static void AddKnock(float[] output, Material material, double strength, Dice dice)
    {
        var filter = new StateFilter(material.KnockTone, 0.9);
        int length = Math.Min(output.Length, Clock.Samples(0.03));
        for (int at = 0; at < length; at++)
        {
            filter.Step(dice.Noise());
            // The burst decays with a time constant of 4 ms, so at the 30 ms cut it is down to
            // about 0.0006 and stops without a step.
            output[at] += (float)(filter.Band * material.Knock * strength * 2.5 * Math.Exp(-at / (0.004 * Clock.Rate)));
        }
    }
}
