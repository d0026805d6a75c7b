/*
 * Synthesises one drum hit. Hit adds the decaying partials of Skin into a shared buffer through
 * AddMode, then the noise through AddThump, and last scales and fades the sum. The buffer is sized
 * from ring first, because both helpers write only within its length.
 */
namespace Marrowgate.Art.Sound;

/// <summary>A hide over a barrel: the tone falls as the skin relaxes, a felt thump goes before it.</summary>
public static class SkinDrum
{
    private static readonly Ringing[] Skin =
        [
            new(1, 0.8, 0.45), new(1.59, 0.8, 0.32), new(2.14, 0.7, 0.24),
            new(2.65, 0.6, 0.2), new(3.16, 0.5, 0.17), new(4.06, 0.35, 0.13), new(5.13, 0.2, 0.09),
        ];

    public static float[] Hit(double frequency, double strength, Dice dice, double ring = 1)
    {
        var output = new float[Clock.Samples(0.75 * ring + 0.05)];
        // A soft hit weakens the high partials more: at strength 0.25 the 3.16 partial keeps
        // 0.25^1.08, about 0.22 of its level, while the partial of ratio 1 is untouched.
        foreach (Ringing mode in Skin)
            AddMode(output, mode, frequency, ring, mode.Level * Math.Pow(strength, 0.5 * (mode.Ratio - 1)));
        AddThump(output, frequency, dice);
        return output.Gain(0.8 * strength).Fade(0.0005, 0.05);
    }

    private static void AddMode(float[] output, Ringing mode, double frequency, double ring, double level)
    {
        double phase = 0;
        for (int at = 0; at < output.Length; at++)
        {
            double time = (double)at / Clock.Rate;
            // The phase is summed step by step because the pitch slides down from 1.35 times its
            // final value, with a time constant of 28 ms.
            phase += Clock.Radians(frequency * mode.Ratio * (1 + 0.35 * Math.Exp(-time / 0.028)));
            output[at] += (float)(level * Math.Sin(phase) * Math.Pow(10, -3 * time / (mode.Ring * ring)));
        }
    }

    private static void AddThump(float[] output, double frequency, Dice dice)
    {
        var filter = new StateFilter(frequency * 6, 0.8);
        for (int at = 0; at < Math.Min(output.Length, Clock.Samples(0.08)); at++)
        {
            filter.Step(dice.Noise());
            output[at] += (float)(1.4 * filter.Low * Math.Exp(-at / (0.011 * Clock.Rate)));
        }
    }
}
