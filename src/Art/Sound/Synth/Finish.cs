/*
 * Brings a sound to a wanted loudness in place, or cuts off its quiet end and returns the rest as
 * a new array.
 */
namespace Marrowgate.Art.Sound;

/// <summary>The last steps of every sound: common loudness, no peak over the ceiling, no dead tail.</summary>
public static class Finish
{
    private const double ShortWindow = 0.2;

    public static void Level(double lufs, double ceiling, float[] sound)
    {
        // Limiting takes away some loudness, which the next round makes up for.
        for (int round = 0; round < 3; round++)
        {
            sound.Gain(Math.Pow(10, (lufs - LoudnessMeter.Loudest(ShortWindow, sound)) / 20));
            Limiter.Apply(ceiling, sound);
        }
    }

    public static float[] Trim(float[] sound, double longest)
    {
        // About 56 dB below the peak.
        double audible = sound.Max(Math.Abs) * 0.0015;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound[end - 1]) < audible)
            end--;
        int limit = Clock.Samples(longest);
        return end <= limit ? sound[..end].Fade(0, 0.03) : sound[..limit].Fade(0, longest * 0.4);
    }
}
