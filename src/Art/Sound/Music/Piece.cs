namespace Marrowgate.Art.Sound;

/// <summary>One stretch of the form: which theme, which voices sing its four phrases, and what lies under it.</summary>
public sealed record Section(Theme Theme, string Voices)
{
    public int Lift { get; init; }
    public double Adornment { get; init; }
    public double Strength { get; init; } = 0.6;
    /// <summary>The left hand's figure for a bar: 0 is the ground, 1 its fifth, 2 its octave.</summary>
    public string Under { get; init; } = "0:4";
    public double Padding { get; init; } = 0.5;
    public bool Drums { get; init; }
    public bool SweepsIn { get; init; }
}

/// <summary>Everything that is chosen by hand; the composer's rules do the rest.</summary>
public sealed record Piece(string Name, ulong Seed, Mode Mode, double BeatsPerMinute, string Opening, string Ending, params Section[] Sections);
