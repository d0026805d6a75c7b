namespace Marrowgate.Engine;

/// <summary>What the window's sound device does. None: the game plays on in silence.</summary>
public interface ISpeaker
{
    void PlayOnce(string path, float volume);
    void PlayVoice(string? path, float volume);
    void PlayLoop(string? path, float volume);
    void PlayMusic(string? path, bool loop, float volume);
    void SetMusicVolume(float volume);
    void SetLevel(string group, float decibels);
}

/// <summary>One-shots, one voice line at a time, one looping fight sound, and music; two levels, "BGM" and "SE", in decibels.</summary>
public static class Audio
{
    public static ISpeaker? Speaker { get; set; }

    public static void PlayOnce(string path, float volume = 1) => Speaker?.PlayOnce(path, volume);
    /// <summary>Ends the line before it and all one-shots; none only ends them.</summary>
    public static void PlayVoice(string? path, float volume = 1) => Speaker?.PlayVoice(path, volume);
    /// <summary>None ends it.</summary>
    public static void PlayLoop(string? path, float volume = 1) => Speaker?.PlayLoop(path, volume);
    public static void PlayMusic(string? path, bool loop = true, float volume = 1) => Speaker?.PlayMusic(path, loop, volume);
    /// <summary>Of the piece that plays.</summary>
    public static void SetMusicVolume(float volume) => Speaker?.SetMusicVolume(volume);
    public static void SetLevel(string group, float decibels) => Speaker?.SetLevel(group, decibels);
    public static float Length(string path) => Resources.Sound(path)?.Seconds ?? 0;
    /// <summary>For sounds that a game may well come without: 0 then, and no line in the log.</summary>
    public static float LengthIfAny(string path) => Resources.HasSound(path) ? Length(path) : 0;
}
