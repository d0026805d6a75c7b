namespace Marrowgate.Art.Sound;

/// <summary>A five-note scale from its key note. All pieces share the notes F G A C D, and so do the effects.</summary>
public sealed record Mode(string Key, params int[] Intervals)
{
    public static Mode Yu(string key) => new(key, 0, 3, 5, 7, 10);

    public static Mode Gong(string key) => new(key, 0, 2, 4, 7, 9);

    public static Mode Shang(string key) => new(key, 0, 2, 5, 7, 10);

    public int PitchOf(int step)
    {
        int octave = (int)Math.Floor(step / 5.0);
        return Pitch.Number(Key) + 12 * octave + Intervals[step - 5 * octave];
    }

    /// <summary>The steps on which a clean fifth stands, and which can therefore carry a bar.</summary>
    public IEnumerable<int> Grounds => Enumerable.Range(0, 5).Where(step => StepsToFifth(step) > 0);

    /// <summary>Semitones to the third over a step, or 0 where the scale has none.</summary>
    public int ThirdOver(int step) =>
        Enumerable.Range(1, 4).Select(steps => PitchOf(step + steps) - PitchOf(step)).FirstOrDefault(semitones => semitones is 3 or 4);

    public int StepsToFifth(int step) =>
        Enumerable.Range(1, 4).FirstOrDefault(steps => PitchOf(step + steps) - PitchOf(step) == 7);
}
