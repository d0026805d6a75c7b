namespace Marrowgate.Art.Sound;

public enum Part { Zither, Flute, Bass, Pad, Drum, Gong, Bell }

public enum Touch { Plain, Shake, Slide, Roll }

public readonly record struct Note(Part Part, double Beat, double Beats, int Pitch, double Strength, Touch Touch = Touch.Plain)
{
    public double End => Beat + Beats;
}

/// <summary>The written music: notes in beats, the beats at which phrases end, and the ground of each bar.</summary>
public sealed record Score(
    string Name, double BeatsPerMinute, double Beats, IReadOnlyList<Note> Notes, IReadOnlyList<double> PhraseEnds, IReadOnlyList<int> Grounds)
{
    public const double Bar = 4;

    public IReadOnlyList<Note> Of(Part part) => Notes.Where(note => note.Part == part).OrderBy(note => note.Beat).ToArray();
}
