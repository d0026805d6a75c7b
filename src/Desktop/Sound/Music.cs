/*
 * Streams one piece of music through a queue of half-second buffers. Each Update calls Feed, which
 * either starts Decode on a pool thread or, once that has finished, submits its bytes and forgets
 * the task. One decode runs at a time, and Feed leaves part and reader alone until it is done, so
 * they need no lock. When Update returns false, the piece has already disposed itself and the
 * caller only drops it.
 */
using System.Runtime.InteropServices;
using Marrowgate.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Marrowgate.Desktop;

/// <summary>A piece that plays. Another thread decodes it, half a second at a time.</summary>
sealed class Music(string path, Task<byte[]> file, bool loop) : IDisposable
{
    const int PartsAhead = 3;
    const float FadeSeconds = 0.8f;

    byte[] part = [];
    OpusReader? reader;
    DynamicSoundEffectInstance? sound;
    Task<int>? decoding;
    float fade = 1;
    bool over;

    public float Volume;
    /// <summary>Another piece has begun: this one gets quieter and ends.</summary>
    public bool Fades;

    /// <summary>False: it has ended.</summary>
    public bool Update(float level, float seconds)
    {
        // At 60 frames a second each frame takes about 0.02 off, so silence comes after some 48.
        if (Fades)
            fade -= seconds / FadeSeconds;
        try
        {
            if (fade > 0 && Feed())
            {
                SetVolume(level);
                return true;
            }
        }
        catch (Exception error)
        {
            Log.Error($"The music \"{path}\" can't be played: {error.Message}");
        }
        Dispose();
        return false;
    }

    void SetVolume(float level)
    {
        if (sound is not null)
            sound.Volume = Math.Clamp(Volume * level * fade, 0, 1);
    }

    /// <summary>False when all of it has been heard.</summary>
    bool Feed()
    {
        if (decoding is null)
        {
            if (!over && (sound?.PendingBufferCount ?? 0) < PartsAhead)
                decoding = Task.Run(Decode);
            // After the last part nothing more is decoded, but the piece lives until its queued
            // buffers have been played.
            return !over || sound?.PendingBufferCount > 0;
        }
        if (!decoding.IsCompleted)
            return true;
        // Throws again what Decode threw, so that Update logs it and ends the piece.
        int count = decoding.GetAwaiter().GetResult();
        decoding = null;
        sound ??= new(OpusReader.Rate, (AudioChannels)reader!.Channels);
        if (count > 0)
            sound.SubmitBuffer(part, 0, count);
        over = count < part.Length;
        if (sound.State != SoundState.Playing && sound.PendingBufferCount > 0)
        {
            // Silent only until SetVolume, which Update calls right after this.
            sound.Volume = 0;
            sound.Play();
        }
        return true;
    }

    /// <summary>The number of bytes; fewer than a whole part: the end.</summary>
    int Decode()
    {
        if (reader is null)
        {
            reader = new(file.GetAwaiter().GetResult());
            part = new byte[OpusReader.Rate / 2 * reader.Channels * sizeof(short)];
        }
        var samples = MemoryMarshal.Cast<byte, short>(part.AsSpan());
        int count = reader.Read(samples);
        while (loop && count < samples.Length)
        {
            reader.Restart();
            int more = reader.Read(samples[count..]);
            // Nothing even from the start: an empty piece would loop here for ever.
            if (more == 0)
                break;
            count += more;
        }
        return count * sizeof(short);
    }

    public void Dispose() => sound?.Dispose();
}
