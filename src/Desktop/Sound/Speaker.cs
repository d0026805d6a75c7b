using Marrowgate.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Marrowgate.Desktop;

/// <summary>Plays the game's sounds. Short ones are decoded once, by another thread, and kept; music is decoded while it plays.</summary>
sealed class Speaker(SoundDevice device) : ISpeaker, IDisposable
{
    /// <summary>The device takes at most 1, and the highest level that players can choose is 3 decibels.</summary>
    const float Headroom = 0.708f;
    /// <summary>More at once are only noise, and the device has its limit: the oldest makes room.</summary>
    const int MostEffects = 24;
    /// <summary>Copies of one sound that begin closer together add up until they clip, and are heard as one anyway.</summary>
    const double RepeatSeconds = 0.1;

    readonly Dictionary<string, Task<SoundEffect?>> effects = [];
    readonly Dictionary<string, double> askedAt = [];
    readonly List<(string Path, float Volume)> waiting = [];
    readonly List<SoundEffectInstance> playing = [];
    readonly List<Music> music = [];        // the last one plays, the others fade
    SoundEffectInstance? voice, loop;
    string? voicePath, loopPath;
    double now;
    float voiceVolume, loopVolume, effectLevel = Headroom, musicLevel = Headroom;

    // ---- short sounds ----

    /// <summary>Those that have been started or are about to be.</summary>
    public int EffectCount => waiting.Count + playing.Count;

    Task<SoundEffect?> Find(string path)
    {
        if (effects.TryGetValue(path, out var known))
            return known;
        return effects[path] = Resources.SoundFile(path) is { } file ? Decode(path, file) : Task.FromResult<SoundEffect?>(null);
    }

    static async Task<SoundEffect?> Decode(string path, Task<byte[]> file)
    {
        try
        {
            var reader = new OpusReader(await file.ConfigureAwait(false));
            var samples = new MemoryStream();
            var part = new short[OpusReader.Rate];
            for (int count = part.Length; count == part.Length;)
            {
                count = reader.Read(part);
                samples.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(part.AsSpan(0, count)));
            }
            return new(samples.ToArray(), OpusReader.Rate, (AudioChannels)reader.Channels);
        }
        catch (Exception error)
        {
            Log.Error($"The sound \"{path}\" can't be played: {error.Message}");
            return null;
        }
    }

    public void PlayOnce(string path, float volume)
    {
        if (askedAt.TryGetValue(path, out double last) && now - last < RepeatSeconds)
            return;
        askedAt[path] = now;
        waiting.Add((path, volume));
    }

    public void PlayVoice(string? path, float volume)
    {
        EndEffects();
        (voice, voicePath, voiceVolume) = (End(voice), path, volume);
    }

    void StartEffect(SoundEffect effect, float volume)
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].State != SoundState.Stopped && playing.Count - i < MostEffects)
                continue;
            playing[i].Dispose();
            playing.RemoveAt(i);
        }
        var started = effect.CreateInstance();
        started.Volume = Effect(volume);
        started.Play();
        playing.Add(started);
    }

    void EndEffects()
    {
        askedAt.Clear();
        waiting.Clear();
        playing.ForEach(effect => effect.Dispose());
        playing.Clear();
    }

    public void PlayLoop(string? path, float volume) => (loop, loopPath, loopVolume) = (End(loop), path, volume);

    static SoundEffectInstance? End(SoundEffectInstance? old)
    {
        old?.Dispose();
        return null;
    }

    /// <summary>Starts it as soon as it has been decoded.</summary>
    SoundEffectInstance? Start(string path, bool looped)
    {
        if (Find(path) is not { IsCompleted: true, Result: { } effect })
            return null;
        var started = effect.CreateInstance();
        (started.IsLooped, started.Volume) = (looped, 0);
        started.Play();
        return started;
    }

    // ---- music ----

    public void PlayMusic(string? path, bool loop, float volume)
    {
        foreach (var old in music)
            old.Fades = true;
        if (path is not null && Resources.SoundFile(path) is { } file)
            music.Add(new(path, file, loop) { Volume = volume });
    }

    public void SetMusicVolume(float volume)
    {
        if (music.Count > 0)
            music[^1].Volume = volume;
    }

    // ---- levels ----

    public void SetLevel(string group, float decibels)
    {
        float level = decibels <= -80 ? 0 : MathF.Pow(10, decibels / 20) * Headroom;
        if (group == "BGM")
            musicLevel = level;
        else
            effectLevel = level;
    }

    float Effect(float volume) => Math.Clamp(volume * effectLevel, 0, 1);

    /// <summary>Called every frame.</summary>
    public void Update(float seconds)
    {
        now += seconds;
        if (device.IsLost(now))
        {
            Hush();
            return;
        }
        for (int i = 0; i < waiting.Count; i++)
        {
            var (path, volume) = waiting[i];
            var effect = Find(path);
            if (!effect.IsCompleted)
                continue;
            if (effect.Result is { } decoded)
                StartEffect(decoded, volume);
            waiting.RemoveAt(i--);
        }
        if (voicePath is not null)
            voice ??= Start(voicePath, looped: false);
        if (loopPath is not null)
            loop ??= Start(loopPath, looped: true);
        if (voice is not null)
            voice.Volume = Effect(voiceVolume);
        if (loop is not null)
            loop.Volume = Effect(loopVolume);
        for (int i = 0; i < music.Count; i++)
            if (!music[i].Update(musicLevel, seconds))
                music.RemoveAt(i--);
    }

    /// <summary>The next device goes on with the music and the loop. All else would come too late, and all of it at once.</summary>
    void Hush()
    {
        PlayVoice(null, 0);
        loop = End(loop);
        for (int i = music.Count - 1; i >= 0; i--)
        {
            if (!music[i].Fades)
                continue;
            music[i].Dispose();
            music.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        device.Wait();
        EndEffects();
        End(voice);
        End(loop);
        foreach (var piece in music)
            piece.Dispose();
    }
}
