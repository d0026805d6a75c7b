/*
 * Shapes the loudness of a sound in place. Each method overwrites the array it is given and
 * returns that same array, so calls can be chained.
 */
namespace Marrowgate.Art.Sound;

public static class Envelope
{
    /// <summary>Soft start and end; the middle stays untouched.</summary>
    public static float[] Fade(this float[] sound, double attack, double release)
    {
        // A fade longer than the sound is cut to its length; one of zero seconds runs no step and
        // so never divides by zero.
        int rise = Math.Min(Clock.Samples(attack), sound.Length);
        int fall = Math.Min(Clock.Samples(release), sound.Length);
        for (int at = 0; at < rise; at++)
            sound[at] *= HalfCosine((at + 0.5) / rise);
        for (int at = 0; at < fall; at++)
            sound[^(at + 1)] *= HalfCosine((at + 0.5) / fall);
        return sound;
    }

    /// <summary>Rises to full level at the given part of the length, then dies away.</summary>
    public static float[] Swell(this float[] sound, double peakAt, double sharpness = 2)
    {
        for (int at = 0; at < sound.Length; at++)
        {
            double place = (double)at / sound.Length;
            // With the peak at 0.25, place 0.625 gives 0.375 / 0.75 = 0.5, which sharpness 2 turns
            // into 0.25.
            double level = place < peakAt ? place / peakAt : (1 - place) / (1 - peakAt);
            sound[at] *= (float)Math.Pow(Math.Max(level, 0), sharpness);
        }
        return sound;
    }

    public static float[] Gain(this float[] sound, double gain)
    {
        for (int at = 0; at < sound.Length; at++)
            sound[at] *= (float)gain;
        return sound;
    }

    private static float HalfCosine(double place) => (float)(0.5 - 0.5 * Math.Cos(Math.PI * place));
}
