/*
 * Adds bass, pad and drum notes to a list it shares with its caller, as it does the dice. Grounds
 * holds one scale step per bar; Rest and Play append to it, and the choice for a new bar looks
 * back at the last entry. Calls must therefore come in playing order, and a Play that does not
 * start home needs an earlier bar to look at.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Finds for each bar the ground that agrees best with the tune, and plays left hand, pad and drum on it.</summary>
public sealed class Accompanist(Mode mode, Dice dice, List<Note> notes)
{
    private const int LowestBass = 41;
    private const int DrumPitch = 43;
    private static readonly int[] FigureSemitones = [0, 7, 12];

    public List<int> Grounds { get; } = [];

    /// <summary>
    /// Folds pitches from 41 up into 41 to 52: 62 lies 21 above, 21 % 12 is 9, and the result is
    /// 50.
    /// </summary>
    public int BassOf(int ground) => LowestBass + (mode.PitchOf(ground) - LowestBass) % 12;

    public void Rest(double beat, double beats)
    {
        Grounds.AddRange(Enumerable.Repeat(0, (int)(beats / Score.Bar)));
        HoldPad(beat, beats, 0, 0.5);
    }

    public void Play(Section section, Phrase phrase, double beat, bool startsHome, bool closes)
    {
        int bars = (int)Math.Ceiling(phrase.Beats / Score.Bar), first = Grounds.Count;
        // Five steps make an octave, so 0, 5 and -5 all count as the key note.
        bool comesHome = closes && phrase.Tones.Last(tone => !tone.IsRest).Step % 5 == 0;
        for (int bar = 0; bar < bars; bar++)
        {
            bool isCadence = bar == bars - 1;
            bool isHome = (bar == 0 && startsHome) || (isCadence && comesHome);
            // The ground is added before the figure is played, because the next line reads it as
            // the last entry.
            Grounds.Add(isHome ? 0 : GroundFor(phrase, bar * Score.Bar));
            PlayFigure(isCadence ? Cadence(phrase, comesHome) : section.Under, beat + bar * Score.Bar, Grounds[^1]);
        }
        PlayPads(beat, first, section.Padding);
        if (section.Drums)
            PlayDrums(beat, phrase.Beats, closes);
    }

    /// <summary>When the key note comes only in the middle of the last bar, the left hand waits for it.</summary>
    private static string Cadence(Phrase phrase, bool comesHome) =>
        comesHome && phrase.Tones[^1].Beats < 3 ? "r:2 0:2" : "0:2 1:2";

    /// <summary>
    /// The lowest sum wins: the clash, plus 0.25 away from home, plus 1.2 for repeating the last
    /// bar's ground, so a repeat must be clearly smoother. On a tie the lower step wins, as the
    /// grounds come in rising order.
    /// </summary>
    private int GroundFor(Phrase phrase, double barStart) =>
        mode.Grounds.MinBy(ground => Clash(phrase, barStart, ground) + (ground == 0 ? 0 : 0.25) + (Grounds[^1] == ground ? 1.2 : 0));

    private double Clash(Phrase phrase, double barStart, int ground)
    {
        double beat = 0, clash = 0;
        foreach (Tone tone in phrase.Tones)
        {
            // A one-beat tone weighs 2 on an even beat and 0.6 elsewhere. It counts in full for
            // the bar it starts in, even if it lasts beyond.
            double weight = tone.Beats * (beat % 2 == 0 ? 2 : 0.6);
            if (!tone.IsRest && beat >= barStart && beat < barStart + Score.Bar)
                clash += Harmony.Roughness(mode.PitchOf(tone.Step) - mode.PitchOf(ground)) * weight;
            beat += tone.Beats;
        }
        return clash;
    }

    private void PlayFigure(string figure, double beat, int ground)
    {
        foreach (Tone tone in Phrase.Read(figure).Tones)
        {
            // Rests and roots draw no dice, so a changed figure also shifts later draws, the
            // composer's included.
            bool isLeftOut = tone.IsRest || (tone.Step > 0 && dice.Unit() < 0.15);
            if (!isLeftOut)
                Add(Part.Bass, beat, tone.Beats, BassOf(ground) + FigureSemitones[tone.Step], tone.Step == 0 ? 0.5 : 0.34);
            beat += tone.Beats;
        }
    }

    private void PlayPads(double beat, int bar, double strength)
    {
        for (int length; bar < Grounds.Count; bar += length)
        {
            int ground = Grounds[bar];
            // The bar matches itself, so the length is at least 1 and the loop moves on. Grounds
            // 0, 3, 3, 0 give pads of one, two and one bars.
            length = Grounds.Skip(bar).TakeWhile(next => next == ground).Count();
            HoldPad(beat, length * Score.Bar, ground, strength);
            beat += length * Score.Bar;
        }
    }

    private void HoldPad(double beat, double beats, int ground, double strength)
    {
        int low = BassOf(ground) + 12;
        Add(Part.Pad, beat, beats, low, strength);
        Add(Part.Pad, beat, beats, low + 7, strength * 0.6);
        if (mode.ThirdOver(ground) is > 0 and var third)
            Add(Part.Pad, beat, beats, low + 12 + third, strength * 0.3);
    }

    private void PlayDrums(double beat, double beats, bool closes)
    {
        Add(Part.Drum, beat, 1, DrumPitch, 0.4);
        // A closing phrase goes without the two beats that otherwise lead into the next one.
        if (closes)
            return;
        Add(Part.Drum, beat + beats - 2, 1, DrumPitch, 0.2);
        Add(Part.Drum, beat + beats - 1, 1, DrumPitch, 0.28);
    }

    private void Add(Part part, double beat, double beats, int pitch, double strength) =>
        notes.Add(new Note(part, beat, beats, pitch, strength));
}
