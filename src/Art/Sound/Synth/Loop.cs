/*
 * Folds what rings past the loop's length back onto its start, treats the circle, and turns it to
 * begin at a quiet spot.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Bends a sound into a circle, so that it can be repeated without a seam.</summary>
public static class Loop
{
    public static float[] Close(float[] sound, double seconds, Func<float[], float[]> treatment)
    {
        float[] circle = Wrap(sound, Clock.Samples(seconds));
        // Filters and echoes start from silence, so only the second round is kept, where the end
        // already rings into the start. The treatment must keep the length.
        float[] secondRound = treatment([.. circle, .. circle])[circle.Length..];
        return StartAt(secondRound, QuietestCrossing(secondRound));
    }

    private static float[] Wrap(float[] sound, int length)
    {
        var circle = new float[length];
        for (int at = 0; at < sound.Length; at++)
            circle[at % length] += sound[at];
        return circle;
    }

    private static float[] StartAt(float[] circle, int start) => [.. circle[start..], .. circle[..start]];

    private static int QuietestCrossing(float[] circle)
    {
        int reach = Clock.Samples(0.01);
        // Without any rising zero crossing in this range, MinBy throws.
        return Enumerable.Range(reach, circle.Length - 2 * reach)
            .Where(at => circle[at - 1] <= 0 && circle[at] > 0)
            .MinBy(at => circle[(at - reach)..(at + reach)].Max(Math.Abs));
    }
}
