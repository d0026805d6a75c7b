namespace Marrowgate.Art.Sound;

/// <summary>One named sound: what it tells the player and how it is made.</summary>
public sealed record Effect(string Name, string Meaning, Action<Sketch> Recipe)
{
    private const double Ceiling = 0.6;
    /// <summary>Room for the codec's first ripple, so that no sound starts with a click.</summary>
    private const double LeadIn = 0.004;

    /// <summary>LUFS of the loudest fifth of a second.</summary>
    public double Loudness { get; init; } = -18;
    public double LongestSeconds { get; init; } = 1.5;
    /// <summary>Length of a sound that runs in a circle: what rings on past its end is heard at its start.</summary>
    public double LoopSeconds { get; init; }

    public Recording Render()
    {
        var sketch = new Sketch(Name);
        Recipe(sketch);
        float[] sound = LoopSeconds > 0 ? Loop.Close(sketch.Dry, LoopSeconds, InCourtyard) : Once(sketch.Dry);
        Finish.Level(Loudness, Ceiling, sound);
        return new Recording(Name, sound);
    }

    private float[] Once(float[] dry) =>
        Finish.Trim(InCourtyard([.. Silence(LeadIn), .. dry, .. Silence(0.5)]), LongestSeconds).Fade(0.0006, 0.02);

    private static float[] Silence(double seconds) => new float[Clock.Samples(seconds)];

    private static float[] InCourtyard(float[] dry)
    {
        Room room = Room.Courtyard();
        var heard = new float[dry.Length];
        for (int at = 0; at < heard.Length; at++)
        {
            (float left, float right) = room.Step(dry[at]);
            heard[at] = dry[at] + 0.16f * (left + right);
        }
        return heard.HighPass(45);
    }
}
