/*
 * Turns a Piece into a Score: the opening, the sections, then the ending. _beat is the start of
 * the current phrase and notes are placed relative to it, so EndPhrase, which moves it on, has to
 * follow everything else in the phrase. The accompanist adds to the same note list and draws from
 * the same dice, so the order of steps shapes the random choices too.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Writes a piece out, theme by theme: who sings, with which touch, and what the accompanist adds.</summary>
public sealed class Composer
{
    private readonly Piece _piece;
    private readonly Dice _dice;
    private readonly List<Note> _notes = [];
    private readonly List<double> _phraseEnds = [];
    private readonly Accompanist _accompanist;
    private double _beat;

    private Composer(Piece piece)
    {
        _piece = piece;
        _dice = new Dice(piece.Seed);
        _accompanist = new Accompanist(piece.Mode, _dice, _notes);
    }

    public static Score Write(Piece piece)
    {
        var composer = new Composer(piece);
        composer.WriteOpening(Phrase.Read(piece.Opening));
        foreach (Section section in piece.Sections)
            composer.WriteSection(section);
        composer.WriteEnding(Phrase.Read(piece.Ending));
        return new Score(piece.Name, piece.BeatsPerMinute, composer._beat, composer._notes, composer._phraseEnds, composer._accompanist.Grounds);
    }

    private void WriteOpening(Phrase phrase)
    {
        Add(Part.Gong, _beat + 2, 4, _accompanist.BassOf(0), 0.3);
        WriteFrame(phrase, bassBeat: 4);
    }

    private void WriteEnding(Phrase phrase)
    {
        // Step 5 is the key note an octave up, struck four beats before the end.
        Add(Part.Bell, _beat + phrase.Beats - 4, 4, _piece.Mode.PitchOf(5), 0.3);
        WriteFrame(phrase, bassBeat: 0);
    }

    private void WriteFrame(Phrase phrase, double bassBeat)
    {
        Add(Part.Bass, _beat + bassBeat, 4, _accompanist.BassOf(0), 0.4);
        _accompanist.Rest(_beat, phrase.Beats);
        Sing(Part.Zither, phrase, 0.45);
        EndPhrase(phrase);
    }

    private void WriteSection(Section section)
    {
        if (section.SweepsIn)
            AddSweep();
        Phrase[] phrases = section.Theme.Phrases;
        string[] voices = section.Voices.Split(' ');
        for (int at = 0; at < phrases.Length; at++)
        {
            Phrase plain = Melody.Fill(phrases[at], _dice).Moved(section.Lift);
            Phrase adorned = plain.Adorned(_dice, section.Adornment);
            // Voices needs one word per phrase, parted by single spaces; a missing word throws
            // here. The third phrase is played a tenth louder.
            Sing(voices[at], plain, adorned, section.Strength * (at == 2 ? 1.1 : 1));
            // Only a lift by whole octaves, a multiple of 5, leaves the first bar at home. The
            // fourth phrase is the one that closes, so a shorter theme gets no close.
            _accompanist.Play(section, adorned, _beat, startsHome: at == 0 && section.Lift % 5 == 0, closes: at == 3);
            EndPhrase(adorned);
        }
    }

    private void Sing(string voices, Phrase plain, Phrase adorned, double strength)
    {
        if (voices.Contains('f'))
            Sing(Part.Flute, adorned, strength);
        // Alone, the zither carries the adorned tune. Beside a flute it plays the bones of the
        // plain phrase instead, five steps lower and softer.
        if (voices == "z")
            Sing(Part.Zither, adorned, strength);
        else if (voices.Contains('z'))
            Sing(Part.Zither, plain.Bones().Moved(-5), strength * 0.85);
    }

    private void Sing(Part part, Phrase phrase, double strength)
    {
        double place = 0;
        int before = Tone.Rest;
        foreach (Tone tone in phrase.Tones)
        {
            // Halfway through a 16-beat phrase that starts on a multiple of 4, accent and arch
            // give 1.06 * 1.08, about 1.145 times the strength.
            double level = strength * Accent(_beat + place) * Arch(place / phrase.Beats);
            if (!tone.IsRest)
                Add(part, _beat + place, tone.Beats, _piece.Mode.PitchOf(tone.Step), level, TouchFor(tone, before));
            before = tone.Step;
            place += tone.Beats;
        }
    }

    private static double Arch(double place) => 0.9 + 0.18 * Math.Sin(Math.PI * place);

    private static double Accent(double beat) => beat % 4 == 0 ? 1.06 : beat % 2 == 0 ? 1 : beat % 1 == 0 ? 0.93 : 0.84;

    /// <summary>
    /// Tones under 1.5 beats return before the dice is drawn. Of the longer ones that escape the
    /// 0.35 chance, those of 3 beats or more roll, a rise slides and the others shake; after a rest
    /// there is nothing to slide from.
    /// </summary>
    private Touch TouchFor(Tone tone, int before)
    {
        if (tone.Beats < 1.5 || _dice.Unit() < 0.35)
            return Touch.Plain;
        if (tone.Beats >= 3)
            return Touch.Roll;
        return before < tone.Step && before != Tone.Rest ? Touch.Slide : Touch.Shake;
    }

    private void AddSweep()
    {
        // Steps -3 to 4 climb into the section from one beat before it; the last starts 0.195
        // beats ahead, and the strength grows from 0.16 to 0.30.
        for (int at = 0; at < 8; at++)
            Add(Part.Zither, _beat - 1 + at * 0.115, 1, _piece.Mode.PitchOf(at - 3), 0.16 + 0.02 * at);
    }

    private void EndPhrase(Phrase phrase)
    {
        _beat += phrase.Beats;
        // Performer looks for note beats exactly equal to these. That works because the next
        // phrase's first tone is placed at this same value.
        _phraseEnds.Add(_beat);
    }

    private void Add(Part part, double beat, double beats, int pitch, double strength, Touch touch = Touch.Plain) =>
        _notes.Add(new Note(part, beat, beats, pitch, strength, touch));
}
