/*
 * Renders one plucked note as a mono array. Play builds two strings a hair apart in pitch, feeds
 * each a burst from Pluck, and sends the mix through Soundboard. Run keeps the burst circling in a
 * delay line about one period long, where a one-pole low-pass dulls it and _loss makes it die
 * away. The constructor works out both from the note, so that pitch and ring come out as asked.
 */
namespace Marrowgate.Art.Sound;

public sealed record StringNote(double Frequency)
{
    public double Seconds { get; init; } = 3;
    public double Strength { get; init; } = 0.7;
    /// <summary>
    /// Seconds in which the fundamental falls to a thousandth, unless the cap on _loss ends it
    /// sooner.
    /// </summary>
    public double Ring { get; init; } = 4;
    public double PluckedAt { get; init; } = 0.17;
    /// <summary>Semitones from which the left hand presses the string up into the note.</summary>
    public double SlideFrom { get; init; }
    /// <summary>Width in cents of the left hand's shaking.</summary>
    public double Vibrato { get; init; }
}

/// <summary>A zither string: a pluck running round a damped loop (extended Karplus-Strong).</summary>
public sealed class PluckedString
{
    /// <summary>
    /// A power of two, because At masks the index; the mask also wraps negative indexes, which %
    /// would not.
    /// </summary>
    private const int LineLength = 4096;
    private const double HighNotesRing = 0.8;
    private const double HighNote = 3000;
    private readonly float[] _line = new float[LineLength];
    private readonly StringNote _note;
    private readonly double _softening;
    private readonly double _loss;
    private readonly double _filterDelay;

    private PluckedString(StringNote note)
    {
        _note = note;
        _softening = Softening(note);
        double angle = Clock.Radians(note.Frequency);
        // The low-pass delays the fundamental by this many samples; if Run didn't take them off
        // the line, notes would sound flat.
        _filterDelay = Math.Atan2(_softening * Math.Sin(angle), 1 - _softening * Math.Cos(angle)) / angle;
        // The low-pass already weakens the fundamental this much, so it is divided out of the
        // wanted level. The cap keeps the loop's gain below 1.
        double passed = (1 - _softening) / Math.Sqrt(1 - 2 * _softening * Math.Cos(angle) + _softening * _softening);
        _loss = Math.Min(LevelAfterOnePeriod(note.Frequency, note.Ring) / passed, 0.9997);
    }

    public static float[] Play(StringNote note, Dice dice)
    {
        float[] first = new PluckedString(note).Run(Pluck(note, dice));
        // The factor 1.0006 is about one cent, so the strings beat slowly against each other.
        float[] second = new PluckedString(note with { Frequency = note.Frequency * 1.0006 }).Run(Pluck(note, dice));
        var mixed = new float[first.Length];
        for (int at = 0; at < mixed.Length; at++)
            mixed[at] = (float)((0.62 * first[at] + 0.38 * second[at]) * note.Strength);
        return Soundboard(mixed).Fade(0.0005, 0.06);
    }

    private float[] Run(float[] pluck)
    {
        var output = new float[Clock.Samples(_note.Seconds)];
        double held = 0;
        double delay = 0;
        for (int at = 0; at < output.Length; at++)
        {
            if (at % 16 == 0)
                delay = Clock.Rate / FrequencyAt((double)at / Clock.Rate) - _filterDelay;
            double returned = Read(at, delay);
            held = returned * (1 - _softening) + held * _softening;
            double now = held * _loss + (at < pluck.Length ? pluck[at] : 0);
            _line[at % LineLength] = (float)now;
            output[at] = (float)now;
        }
        return output;
    }

    private double FrequencyAt(double time)
    {
        double tension = 5 * _note.Strength * Math.Exp(-time / 0.08);
        // SlideFrom -2 starts 200 cents low, holds for 0.03 s and reaches the note at 0.16 s.
        double slide = _note.SlideFrom * 100 * (0.5 + 0.5 * Math.Cos(Math.PI * Math.Clamp((time - 0.03) / 0.13, 0, 1)));
        double shaking = _note.Vibrato * Math.Clamp((time - 0.25) / 0.4, 0, 1) * Math.Sin(2 * Math.PI * 4.8 * time);
        return _note.Frequency * Math.Pow(2, (tension + slide + shaking) / 1200);
    }

    private double Read(int at, double delay)
    {
        // Keeps part between 1 and 2, in the middle of the four points: a delay of 100.25 gives
        // whole 99 and part 1.25, between p1 and p2.
        int whole = (int)delay - 1;
        double part = delay - whole;
        double p0 = At(at - whole), p1 = At(at - whole - 1), p2 = At(at - whole - 2), p3 = At(at - whole - 3);
        double a = part, b = part - 1, c = part - 2, d = part - 3;
        return -p0 * b * c * d / 6 + p1 * a * c * d / 2 - p2 * a * b * d / 2 + p3 * a * b * c / 6;
    }

    private double At(int index) => _line[index & (LineLength - 1)];

    private static double Softening(StringNote note)
    {
        double wanted = Math.Pow(LevelAfterOnePeriod(note.Frequency, Math.Min(HighNotesRing, note.Ring * 0.5)), 2);
        // Solves the low-pass's power gain at 3000 Hz for its coefficient. The two roots multiply
        // to 1; the smaller is taken, since the filter is stable only below 1.
        double curve = (1 - wanted * Math.Cos(Clock.Radians(HighNote))) / (1 - wanted);
        return curve - Math.Sqrt(curve * curve - 1);
    }

    private static double LevelAfterOnePeriod(double frequency, double ring) => Math.Pow(10, -3 / (frequency * ring));

    private static float[] Pluck(StringNote note, Dice dice)
    {
        int period = (int)(Clock.Rate / note.Frequency);
        int echo = Math.Max(1, (int)(period * note.PluckedAt));
        var raw = new float[period + echo];
        for (int at = 0; at < period; at++)
            raw[at] = 0.09f * dice.Noise() + (at < 6 ? 1.2f : 0);
        // Taking away a copy delayed by the plucking point thins the harmonics that have a node
        // there. It runs backwards so that raw[at - echo] is still unchanged.
        for (int at = raw.Length - 1; at >= echo; at--)
            raw[at] -= raw[at - echo];
        return raw.LowPass(1300 + 4200 * note.Strength).Gain(Math.Sqrt(period / 100.0));
    }

    private static float[] Soundboard(float[] sound)
    {
        float[] low = sound.BandPass(196, 2.5), middle = sound.BandPass(410, 3);
        float[] bright = sound.BandPass(3200, 0.8);
        for (int at = 0; at < sound.Length; at++)
            sound[at] += 0.5f * low[at] + 0.3f * middle[at] - 0.35f * bright[at];
        return sound;
    }
}
