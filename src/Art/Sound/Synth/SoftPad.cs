/*
 * Builds a sustained tone. Hold adds five harmonics of the frequency, each with a fainter and
 * slightly sharper twin, into one buffer and then fades both ends. AddPartial draws a random phase
 * and a slow swell for every sine, so the partials do not rise and fall together.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Reeds breathing far away: slightly untuned partials that come and go slowly.</summary>
public static class SoftPad
{
    private static readonly double[] Partials = [1, 0.42, 0.2, 0.1, 0.05];

    public static float[] Hold(double frequency, double seconds, double strength, Dice dice)
    {
        var output = new float[Clock.Samples(seconds)];
        for (int number = 1; number <= Partials.Length; number++)
        {
            AddPartial(output, frequency * number, Partials[number - 1] * strength, dice);
            // At 220 Hz the twin of the first partial lies 0.46 Hz higher, so the pair beats about
            // once in two seconds.
            AddPartial(output, frequency * number * 1.0021, Partials[number - 1] * strength * 0.28, dice);
        }
        // A tone of 2 s fades over 0.84 s at each end; from about 5.24 s upwards the fade stays at
        // 2.2 s.
        double edge = Math.Min(seconds * 0.42, 2.2);
        return output.Gain(0.4).Fade(edge, edge);
    }

    private static void AddPartial(float[] output, double frequency, double level, Dice dice)
    {
        double phase = dice.Between(0, 2 * Math.PI), step = Clock.Radians(frequency);
        double wave = dice.Between(0, 2 * Math.PI), waveStep = Clock.Radians(dice.Between(0.09, 0.22));
        for (int at = 0; at < output.Length; at++)
        {
            output[at] += (float)(level * Math.Sin(phase) * (0.8 + 0.2 * Math.Sin(wave)));
            phase += step;
            wave += waveStep;
        }
    }
}
