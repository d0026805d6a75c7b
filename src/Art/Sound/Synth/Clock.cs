/*
 * Converts seconds to whole samples and hertz to radians per sample.
 */
namespace Marrowgate.Art.Sound;

public static class Clock
{
    public const int Rate = 48000;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    public static double Radians(double frequency) => 2 * Math.PI * frequency / Rate;
}
