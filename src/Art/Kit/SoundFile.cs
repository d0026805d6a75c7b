namespace Marrowgate.Art.Kit;

/// <summary>A sound under the path where the game asks for it, as an Opus file.</summary>
public sealed record SoundFile(string Name, float Seconds, int Channels, byte[] Opus);
