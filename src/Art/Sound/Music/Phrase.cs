using System.Globalization;

namespace Marrowgate.Art.Sound;

/// <summary>A tone of a tune: a step of the five-note scale (0 is the key note, 5 its octave) and its length.</summary>
public readonly record struct Tone(int Step, double Beats)
{
    public const int Rest = int.MinValue;
    public const int Open = int.MaxValue;

    public bool IsRest => Step == Rest;

    public bool IsOpen => Step == Open;
}

/// <summary>A stretch of tune, written as "step:beats" pairs; "r" is a rest, "?" a tone that the rules shall find.</summary>
public sealed record Phrase(IReadOnlyList<Tone> Tones)
{
    public double Beats => Tones.Sum(tone => tone.Beats);

    public static Phrase Read(string text) => new(text.Split(' ').Select(ReadTone).ToArray());

    public Phrase Moved(int steps) =>
        new(Tones.Select(tone => tone.IsRest ? tone : tone with { Step = tone.Step + steps }).ToArray());

    /// <summary>Only the tones on the strong beats, each held until the next.</summary>
    public Phrase Bones()
    {
        var bones = new List<Tone>();
        double beat = 0;
        foreach (Tone tone in Tones)
        {
            if (beat % 2 == 0 || bones.Count == 0)
                bones.Add(tone);
            else
                bones[^1] = bones[^1] with { Beats = bones[^1].Beats + tone.Beats };
            beat += tone.Beats;
        }
        return new Phrase(bones);
    }

    /// <summary>The same tune with some long tones broken into passing and neighbouring ones; the last tone stays.</summary>
    public Phrase Adorned(Dice dice, double amount)
    {
        var adorned = new List<Tone>();
        for (int at = 0; at < Tones.Count - 1; at++)
            adorned.AddRange(dice.Unit() < amount ? Adorn(Tones[at], Tones[at + 1]) : [Tones[at]]);
        return new Phrase([.. adorned, Tones[^1]]);
    }

    private static Tone[] Adorn(Tone tone, Tone next)
    {
        if (tone.IsRest || next.IsRest || tone.Beats < 1)
            return [tone];
        int way = next.Step - tone.Step;
        double half = tone.Beats / 2;
        return Math.Abs(way) switch
        {
            2 or 3 => [new(tone.Step, half), new(tone.Step + Math.Sign(way), half)],
            0 or 1 when tone.Beats >= 2 => [new(tone.Step, tone.Beats - 1), new(tone.Step + (way > 0 ? -1 : 1), 0.5), new(tone.Step, 0.5)],
            _ => [tone],
        };
    }

    private static Tone ReadTone(string text)
    {
        string[] parts = text.Split(':');
        int step = parts[0] switch { "r" => Tone.Rest, "?" => Tone.Open, var number => int.Parse(number, CultureInfo.InvariantCulture) };
        return new Tone(step, double.Parse(parts[1], CultureInfo.InvariantCulture));
    }
}
