/*
 * Renders a line of flute notes sample by sample into one mono array. Blow finds the note of the
 * moment and lets level and frequency run after its values; Voice turns both into harmonics and
 * filtered noise. Phase, drift and filter states carry over from note to note, so the line sounds
 * as one breath. Each Play call starts a fresh flute.
 */
namespace Marrowgate.Art.Sound;

public readonly record struct FluteNote(double Start, double Seconds, double Frequency, double Strength);

/// <summary>One breath line: a few harmonics, vibrato that grows with the note, and the air beside them.</summary>
public sealed class BambooFlute
{
    private const double Attack = 0.055;
    private const double Release = 0.09;
    private const double Glide = 0.018;
    private readonly Dice _dice;
    private StateFilter _air = new(800, 5);
    private StateFilter _hiss = new(1700, 0.8);
    private double _phase;
    private double _drift;

    private BambooFlute(Dice dice) => _dice = dice;

    public static float[] Play(IReadOnlyList<FluteNote> notes, Dice dice) => new BambooFlute(dice).Blow(notes);

    public static float[] Play(FluteNote note, Dice dice) => Play([note], dice);

    private float[] Blow(IReadOnlyList<FluteNote> notes)
    {
        // The list needs at least one note and must be sorted by start: the last note sets the
        // length, and the search below only moves forward.
        FluteNote last = notes[^1];
        var output = new float[Clock.Samples(last.Start + last.Seconds + 0.5)];
        double frequency = notes[0].Frequency * 0.985;
        double level = 0;
        int current = 0;
        for (int at = 0; at < output.Length; at++)
        {
            double time = (double)at / Clock.Rate;
            while (current + 1 < notes.Count && time >= notes[current + 1].Start)
                current++;
            FluteNote note = notes[current];
            double age = time - note.Start;
            bool sounding = age >= 0 && age < note.Seconds;
            // In the attack the level closes 1/2640 of the gap per sample (0.055 s at 48 kHz), so
            // it never jumps and clicks.
            level += ((sounding ? note.Strength * Shape(age, note.Seconds) : 0) - level) / ((sounding ? Attack : Release) * Clock.Rate);
            frequency += (note.Frequency - frequency) / (Glide * Clock.Rate);
            output[at] = (float)Voice(frequency, level, age);
        }
        return output.Gain(0.33).Fade(0.005, 0.1);
    }

    /// <summary>The breath swells through a note and gives way for a moment when the fingers change.</summary>
    private static double Shape(double age, double seconds)
    {
        double swell = Math.Min(0.4, 0.16 * seconds) * (Math.Sin(Math.PI * Math.Clamp(age / seconds, 0, 1)) - 0.6);
        return (1 + swell) * (1 - 0.45 * Math.Exp(-age / 0.045));
    }

    private double Voice(double frequency, double level, double age)
    {
        double depth = Math.Clamp((age - 0.25) / 0.6, 0, 1);
        double shake = Math.Sin(2 * Math.PI * 4.6 * age);
        // A random walk pulled back towards zero, with a time constant of 100000 samples, about 2
        // seconds.
        _drift += 0.00002 * _dice.Noise() - 0.00001 * _drift;
        _phase += Clock.Radians(frequency * (1 + 0.008 * depth * shake + 0.8 * _drift));
        _phase %= 2 * Math.PI;
        double loudness = level * (1 + 0.10 * depth * shake);
        return loudness * (Harmonics(level) + Air(frequency, age));
    }

    private double Harmonics(double level)
    {
        // Each harmonic follows from the two before it, by sin((n+1)x) = 2 cos x sin nx -
        // sin((n-1)x), without further sine calls.
        double sine = Math.Sin(_phase), twice = 2 * Math.Cos(_phase);
        double second = twice * sine, third = twice * second - sine, fourth = twice * third - second;
        double fifth = twice * fourth - third;
        return sine + level * (0.30 * second + 0.22 * third + 0.07 * fourth + 0.04 * fifth);
    }

    private double Air(double frequency, double age)
    {
        double noise = _dice.Noise();
        _air.Tune(frequency * 1.01);
        _air.Step(noise);
        _hiss.Step(noise);
        // Age is negative before the first note; unclamped, the exponential would be huge there.
        double chiff = Math.Exp(-Math.Max(age, 0) / 0.05);
        return (0.50 + 0.7 * chiff) * _air.Band + (0.10 + 0.15 * chiff) * _hiss.Band;
    }
}
