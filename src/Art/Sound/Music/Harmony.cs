namespace Marrowgate.Art.Sound;

public static class Harmony
{
    private static readonly double[] Roughnesses = [0, 3, 1.2, 0.1, 0.1, 0.5, 3, 0, 0.3, 0.2, 0.9, 3];

    /// <summary>How much a tone rubs against the ground under it, by their distance in semitones.</summary>
    public static double Roughness(int semitones) => Roughnesses[(semitones % 12 + 12) % 12];
}
