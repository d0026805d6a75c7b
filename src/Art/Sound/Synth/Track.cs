/*
 * Mixes sounds into one growing buffer: Add has Reserve make room, then sums the samples, so
 * overlapping sounds blend. Length marks the end of the furthest sound, not the buffer's capacity.
 */
namespace Marrowgate.Art.Sound;

/// <summary>A strip of silence that grows as sounds are laid on it.</summary>
public sealed class Track
{
    private float[] _samples = new float[Clock.Rate];

    public int Length { get; private set; }

    public float[] ToArray() => _samples[..Length];

    public Track Add(double atSeconds, float[] sound, double gain = 1)
    {
        // A negative time is moved to 0, so the sound starts late instead of losing its beginning.
        int start = Clock.Samples(Math.Max(atSeconds, 0));
        Reserve(start + sound.Length);
        for (int at = 0; at < sound.Length; at++)
            _samples[start + at] += (float)(sound[at] * gain);
        return this;
    }

    private void Reserve(int length)
    {
        Length = Math.Max(Length, length);
        if (Length > _samples.Length)
            Array.Resize(ref _samples, Math.Max(Length, _samples.Length * 2));
    }
}
