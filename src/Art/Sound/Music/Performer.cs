/*
 * Composes a piece and renders it as a finished stereo recording. Flute notes are gathered into
 * breaths and blown as one sound each, while the other notes are rendered singly and in parallel;
 * the mixer then places them all by time and seat. Finished cuts the mix to length, sets its
 * loudness and fades it out. Each note or breath has a dice of its own, so the result does not
 * depend on the order in which threads finish.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Plays a score: every voice from its seat, with the small unevenness of hands and breath.</summary>
public sealed class Performer
{
    private const double Tail = 3;
    private const double Loudness = -20;
    private const double Ceiling = 0.6;

    private static readonly Dictionary<Part, Seat> Seats = new()
    {
        [Part.Zither] = new(-0.22, 1.0, 0.40),
        [Part.Bass] = new(0.05, 0.85, 0.22),
        [Part.Flute] = new(0.30, 0.46, 0.62),
        [Part.Pad] = new(0, 0.17, 0.35),
        [Part.Drum] = new(0.12, 0.7, 0.5),
        [Part.Gong] = new(-0.35, 0.9, 0.45),
        [Part.Bell] = new(0.4, 0.5, 0.5),
    };

    private readonly Score _score;
    private readonly TempoMap _tempo;
    private readonly Mixer _mixer = new();

    private Performer(Score score)
    {
        _score = score;
        _tempo = new TempoMap(score);
    }

    public static Recording Play(Piece piece) => new Performer(Composer.Write(piece)).Perform();

    private Recording Perform()
    {
        (Note Note, float[] Sound)[] played = _score.Notes.Where(note => note.Part != Part.Flute)
            .AsParallel().AsOrdered().Select((note, at) => (note, PlayNote(note, new Dice((ulong)at)))).ToArray();
        // The mixer is filled on one thread, after the parallel work is done and in score order.
        foreach ((Note note, float[] sound) in played)
            _mixer.Add(StartOf(note), sound, SeatOf(note));
        foreach (List<Note> breath in Breaths())
            _mixer.Add(_tempo.SecondsAt(breath[0].Beat), Blow(breath), Seats[Part.Flute]);
        return Finished();
    }

    private Recording Finished()
    {
        (float[] left, float[] right) = _mixer.Mix(_tempo.SecondsAt(_score.Beats) + Tail);
        // The low end is cut before the loudness is measured, so rumble does not count. A reading
        // of -26 then needs 6 dB, a gain of about 2.
        left = left.HighPass(35);
        right = right.HighPass(35);
        double gain = Math.Pow(10, (Loudness - LoudnessMeter.Integrated(left, right)) / 20);
        Limiter.Apply(Ceiling, left.Gain(gain), right.Gain(gain));
        return new Recording(_score.Name, left.Fade(0.02, Tail), right.Fade(0.02, Tail));
    }

    private double StartOf(Note note)
    {
        // The seed comes from beat and pitch, so a note gets the same shift of up to 9 ms on each
        // run. Pads start 0.4 s early instead; with the 1.6 s added in PlayNote they end 1.2 s
        // after their written end and overlap the next chord.
        double haste = new Dice((ulong)(note.Beat * 64) * 31 + (ulong)note.Pitch).Between(-0.009, 0.009);
        return _tempo.SecondsAt(note.Beat) + (note.Part == Part.Pad ? -0.4 : haste);
    }

    /// <summary>
    /// Even pitches go left and odd ones right. A pad's root and fifth lie 7 semitones apart, so
    /// they land on opposite sides.
    /// </summary>
    private static Seat SeatOf(Note note) =>
        note.Part == Part.Pad ? Seats[Part.Pad] with { Side = note.Pitch % 2 == 0 ? -0.45 : 0.45 } : Seats[note.Part];

    private float[] PlayNote(Note note, Dice dice)
    {
        double seconds = _tempo.SecondsAt(note.End) - _tempo.SecondsAt(note.Beat), frequency = Pitch.Of(note.Pitch);
        // Flute notes are filtered out by Perform; the last arm would ring them as bells.
        return note.Part switch
        {
            Part.Zither or Part.Bass => Pluck(note, seconds, dice),
            Part.Pad => SoftPad.Hold(frequency, seconds + 1.6, note.Strength, dice),
            Part.Drum => SkinDrum.Hit(frequency, note.Strength, dice),
            Part.Gong => StruckBody.Strike(StruckBody.Gong, frequency, note.Strength, dice),
            _ => StruckBody.Strike(StruckBody.Bell, frequency, note.Strength, dice),
        };
    }

    private static float[] Pluck(Note note, double seconds, Dice dice)
    {
        double frequency = Pitch.Of(note.Pitch);
        // Low strings ring longer: 5 s at 220 Hz, about 3.9 s at 440 Hz. The sound runs 1.3 s past
        // the written note, and the fade takes up the last 0.9 s.
        var tone = new StringNote(frequency)
        {
            Strength = note.Strength * dice.Between(0.94, 1.06),
            Seconds = seconds + 1.3,
            PluckedAt = note.Part == Part.Bass ? 0.29 : 0.17,
            Ring = 5 * Math.Pow(220 / frequency, 0.35),
            SlideFrom = note.Touch == Touch.Slide ? -2 : 0,
            Vibrato = note.Touch == Touch.Shake ? 14 : 0,
        };
        float[] sound = PluckedString.Play(tone, dice).Fade(0, 0.9);
        if (note.Touch != Touch.Roll)
            return sound;
        // A roll sounds the octave below first and the note itself 0.05 s later. The copy keeps
        // the ring and the strength already drawn.
        StringNote below = tone with { Frequency = frequency / 2, Strength = tone.Strength * 0.6 };
        return new Track().Add(0, PluckedString.Play(below, dice).Fade(0, 0.9)).Add(0.05, sound).ToArray();
    }

    private IEnumerable<List<Note>> Breaths()
    {
        var breath = new List<Note>();
        foreach (Note note in _score.Of(Part.Flute))
        {
            // A new breath starts after a rest or at a phrase end, even when the notes touch. The
            // small allowance keeps rounding from parting joined notes.
            if (breath.Count > 0 && (note.Beat > breath[^1].End + 0.01 || _score.PhraseEnds.Contains(note.Beat)))
            {
                yield return breath;
                // A new list is made rather than the old one cleared, because the caller still
                // holds the one just handed out.
                breath = [];
            }
            breath.Add(note);
        }
        if (breath.Count > 0)
            yield return breath;
    }

    private float[] Blow(List<Note> breath)
    {
        double start = _tempo.SecondsAt(breath[0].Beat);
        var tones = new List<FluteNote>();
        for (int at = 0; at < breath.Count; at++)
        {
            Note note = breath[at];
            bool isLast = at == breath.Count - 1;
            // Equal pitches need 0.08 s between them to be heard as two notes; different ones join
            // without a gap. A breath of C, C, D gets gaps of 0.08, 0 and 0.16 s.
            double gap = isLast ? 0.16 : breath[at + 1].Pitch == note.Pitch ? 0.08 : 0;
            double begin = _tempo.SecondsAt(note.Beat);
            // Times count from the start of the breath, as Perform places the whole sound at that
            // second.
            tones.Add(new FluteNote(begin - start, _tempo.SecondsAt(note.End) - begin - gap, Pitch.Of(note.Pitch), note.Strength));
        }
        return BambooFlute.Play(tones, Dice.For(_score.Name + start));
    }
}
