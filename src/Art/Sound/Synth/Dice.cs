/*
 * Steps a 64-bit counter and mixes its bits (SplitMix64). The public draws all scale one Unit, so
 * each moves the state one step and the order of calls decides the sound.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Repeatable random numbers: the same seed gives the same sound on every machine.</summary>
public sealed class Dice(ulong seed)
{
    private ulong _state = seed;

    public static Dice For(string name)
    {
        // FNV-1a, since string.GetHashCode changes from run to run.
        ulong hash = 14695981039346656037;
        foreach (char letter in name)
            hash = (hash ^ letter) * 1099511628211;
        return new Dice(hash);
    }

    /// <summary>
    /// The top 53 bits fit a double exactly, giving 0 up to but not including 1.
    /// </summary>
    public double Unit() => (Next() >> 11) * (1.0 / (1UL << 53));

    public double Between(double low, double high) => low + (high - low) * Unit();

    public float Noise() => (float)(2 * Unit() - 1);

    public int Below(int count) => (int)(Unit() * count);

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];

    private ulong Next()
    {
        _state += 0x9E3779B97F4A7C15;
        ulong mixed = _state;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }
}
