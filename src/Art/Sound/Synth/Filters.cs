/*
 * Filters whole sounds, or single samples where the cutoff moves. The extension methods run a
 * fresh StateFilter over the sound and return a new array, leaving the input as it was. The filter
 * is a mutable struct: a copy carries its own state, so Step has to be called on the variable that
 * is kept.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Two-pole filter that gives its low, middle and high part at once.</summary>
public struct StateFilter(double cutoff, double resonance = 0.707)
{
    private readonly double _damping = 1 / resonance;
    /// <summary>
    /// The tangent runs to infinity at half the sample rate, so the cutoff stops at 0.45 of the
    /// rate, 21600 Hz.
    /// </summary>
    private double _gain = Math.Tan(Math.PI * Math.Min(cutoff, 0.45 * Clock.Rate) / Clock.Rate);
    private double _first;
    private double _second;

    public double Low { get; private set; }
    public double Band { get; private set; }
    public double High { get; private set; }

    /// <summary>
    /// Changes the gain but keeps the state, so the cutoff can move at each sample without
    /// restarting the filter.
    /// </summary>
    public void Tune(double frequency) =>
        _gain = Math.Tan(Math.PI * Math.Min(frequency, 0.45 * Clock.Rate) / Clock.Rate);

    public void Step(double input)
    {
        double a1 = 1 / (1 + _gain * (_gain + _damping));
        double toSecond = input - _second;
        double band = a1 * (_first + _gain * toSecond);
        double low = _second + _gain * band;
        _first = 2 * band - _first;
        _second = 2 * low - _second;
        Low = low;
        // Scaled by the damping, the band has gain 1 at its centre whatever the resonance; Bell
        // counts on that.
        Band = band * _damping;
        High = input - band * _damping - low;
    }
}

public static class Filters
{
    public static float[] LowPass(this float[] sound, double cutoff) =>
        Each(sound, new StateFilter(cutoff), static filter => filter.Low);

    public static float[] HighPass(this float[] sound, double cutoff) =>
        Each(sound, new StateFilter(cutoff), static filter => filter.High);

    public static float[] BandPass(this float[] sound, double centre, double resonance) =>
        Each(sound, new StateFilter(centre, resonance), static filter => filter.Band);

    /// <summary>Lowers (or lifts) the band around a frequency by the given gain factor.</summary>
    public static float[] Bell(this float[] sound, double centre, double resonance, double gain)
    {
        float[] band = sound.BandPass(centre, resonance);
        return sound.Select((value, at) => (float)(value + (gain - 1) * band[at])).ToArray();
    }

    private static float[] Each(float[] sound, StateFilter filter, Func<StateFilter, double> part)
    {
        var filtered = new float[sound.Length];
        for (int at = 0; at < sound.Length; at++)
        {
            filter.Step(sound[at]);
            filtered[at] = (float)part(filter);
        }
        return filtered;
    }
}
