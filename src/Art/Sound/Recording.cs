namespace Marrowgate.Art.Sound;

/// <summary>A finished sound at 48 kHz, one float array for each channel.</summary>
public sealed record Recording(string Name, params float[][] Channels)
{
    public int Length => Channels[0].Length;
}
