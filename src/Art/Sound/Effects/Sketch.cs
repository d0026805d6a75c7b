/*
 * Turns the calls of a recipe into samples: each gesture has an instrument render its sound, and
 * Lay adds that to one track at the given second. The gestures other than Cricket draw on one dice
 * seeded from the name, so the order of calls can change the result even when the times stay the
 * same. Dry reads out what has been laid so far.
 */
namespace Marrowgate.Art.Sound;

/// <summary>What a recipe writes on: each call lays one gesture at a time in seconds, with a strength from 0 to 1.</summary>
public sealed class Sketch(string name)
{
    private readonly Track _track = new();
    private readonly Dice _dice = Dice.For(name);

    public float[] Dry => _track.ToArray();

    /// <summary>
    /// The rendered length follows the ring up to 1.6 s: the default gives 1.4 s, while a ring of 3
    /// is cut to 1.6 s.
    /// </summary>
    public Sketch Pluck(double at, string pitch, double strength, double ring = 1.4, double slideFrom = 0) =>
        Lay(at, PluckedString.Play(new StringNote(Pitch.Of(pitch))
        {
            Strength = strength, Ring = ring, Seconds = Math.Min(ring, 1.6), SlideFrom = slideFrom,
        }, _dice));

    /// <summary>
    /// The note starts at 0 within its own sound, because Lay does the shifting to its place in the
    /// track.
    /// </summary>
    public Sketch Flute(double at, string pitch, double seconds, double strength) =>
        Lay(at, BambooFlute.Play(new FluteNote(0, seconds, Pitch.Of(pitch), strength), _dice));

    public Sketch Ring(double at, Material material, string pitch, double strength) =>
        Strike(at, material, Pitch.Of(pitch), strength);

    /// <summary>
    /// The class name is needed, since a bare Strike would be looked up among this class's own
    /// methods.
    /// </summary>
    public Sketch Strike(double at, Material material, double frequency, double strength) =>
        Lay(at, StruckBody.Strike(material, frequency, strength, _dice));

    public Sketch Drum(double at, double frequency, double strength, double ring = 0.7) =>
        Lay(at, SkinDrum.Hit(frequency, strength, _dice, ring));

    public Sketch Rustle(double at, double seconds, double tone, double strength, double peakAt = 0.4) =>
        Lay(at, Texture.Rustle(seconds, tone, 260, _dice).Swell(peakAt, 1.4).Gain(strength));

    public Sketch Whoosh(double at, double seconds, double from, double to, double strength, double peakAt = 0.5) =>
        Lay(at, Texture.Whoosh(seconds, from, to, _dice).Swell(peakAt, 2).Gain(strength));

    public Sketch Wind(double at, double seconds, double tone, double strength) =>
        Lay(at, Texture.Wind(seconds, tone, _dice).Fade(1, 1).Gain(strength));

    public Sketch Bird(double at, double frequency, double strength) =>
        Lay(at, Texture.Bird(frequency, _dice).Gain(strength));

    public Sketch Cricket(double at, double seconds, double frequency, double strength) =>
        Lay(at, Texture.Cricket(seconds, frequency).Gain(strength));

    private Sketch Lay(double at, float[] sound)
    {
        _track.Add(at, sound);
        return this;
    }
}
