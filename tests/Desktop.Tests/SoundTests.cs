/*
 * Checks the built-in sounds in two ways: OpusReader decodes their files into samples that are
 * counted and compared, and a Speaker plays them on an OpenAL device. The constructor loads the
 * resources afresh for each test. No game loop runs here, so the tests call the speaker's Update
 * themselves and choose how much time passes.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Marrowgate.Engine;
using Microsoft.Xna.Framework;

namespace Marrowgate.Desktop.Tests;

/// <summary>The sounds that the build made, and the device that plays them.</summary>
public sealed class SoundTests
{
    public SoundTests()
    {
        Resources.Forget();
        Resources.OpenBuiltIn(Folders.Program, everything: true);
    }

    static byte[] Read(string path) => Resources.SoundFile(path)!.GetAwaiter().GetResult();

    [Theory]
    [InlineData("Audio/SoundEffect/tap")]
    [InlineData("Audio/SoundEffect/startfight")]        // it is looped: one sample too many would click
    public void A_sound_is_as_long_as_its_entry_says_and_the_same_each_time(string path)
    {
        var reader = new OpusReader(Read(path));
        // Seconds are rounded to whole samples per channel, then multiplied by the channels: 1.5
        // seconds at a rate of 48000 in stereo would be 144000. The buffer has 100 to spare, so
        // that a surplus shows in the count.
        int length = (int)MathF.Round(Resources.Sound(path)!.Seconds * OpusReader.Rate) * reader.Channels;
        var first = new short[length + 100];
        Assert.Equal(length, reader.Read(first));
        // Silence of the right length would pass the count alone. The cast matters, as Math.Abs
        // throws for the lowest short.
        Assert.Contains(first, sample => Math.Abs((int)sample) > 500);

        reader.Restart();
        var again = new short[length + 100];
        int read = 0;
        // Now in pieces of at most 777, to show that the size of the buffer changes neither the
        // count nor the samples.
        for (int part; (part = reader.Read(again.AsSpan(read, Math.Min(777, again.Length - read)))) > 0;)
            read += part;
        Assert.Equal(length, read);
        Assert.Equal(first, again);
    }

    static Speaker Open()
    {
        var device = new SoundDevice();
        device.Wait();
        Assert.False(device.IsLost(0), "There is no sound device: ALSOFT_DRIVERS=null stands in for one");
        return new(device);
    }

    [Fact]
    public void A_voice_ends_the_effects_that_play_and_those_that_are_still_being_decoded()
    {
        using var speaker = Open();
        speaker.PlayOnce("Audio/SoundEffect/startfight", 1);
        speaker.Update(0);
        // No Update follows this one, unlike the first, so the voice meets the two effects in
        // different states.
        speaker.PlayOnce("Audio/SoundEffect/tap", 1);
        Assert.Equal(2, speaker.EffectCount);
        speaker.PlayVoice(null, 1);
        Assert.Equal(0, speaker.EffectCount);
    }

    [Fact]
    public void A_sound_that_many_ask_for_at_once_is_played_once()
    {
        using var speaker = Open();
        for (int i = 0; i < 5; i++)
            speaker.PlayOnce("Audio/SoundEffect/startfight", 1);
        Assert.Equal(1, speaker.EffectCount);
        // Only requests close together are merged: after 0.2 seconds the same sound counts again,
        // beside the first, which is still playing.
        speaker.Update(0.2f);
        speaker.PlayOnce("Audio/SoundEffect/startfight", 1);
        Assert.Equal(2, speaker.EffectCount);
    }

    [Fact]
    public void A_frame_in_which_no_sound_begins_takes_no_memory()
    {
        using var speaker = Open();
        // This call goes first so that what is allocated only once isn't measured. The counter
        // covers this thread alone.
        speaker.Update(0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        speaker.Update(0);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Music_is_heard_while_effects_are_off_and_effects_while_music_is()
    {
        const string endless = "Audio/BGM1";        // on a busy machine a short one could be over before it is looked for
        using var speaker = Open();
        speaker.SetLevel("SE", -80);
        speaker.PlayMusic(endless, loop: true, 1);
        Until(1);
        speaker.SetLevel("BGM", -80);
        Until(0);
        speaker.SetLevel("SE", 0);
        speaker.PlayLoop("Audio/SoundEffect/startfight", 1);
        Until(1);
        // The music's file, played as an effect, is heard although BGM is still down: the level
        // follows the way of playing, not the file.
        speaker.PlayOnce(endless, 1);
        Until(2);

        // Polls, because sounds and levels need updates and time to take effect. It returns at the
        // first match, so each call must expect another count than the one before, as 1, 0, 1, 2
        // do; otherwise it would pass without waiting.
        void Until(int expected)
        {
            for (var waited = Stopwatch.StartNew(); CountAudible() != expected; Thread.Sleep(10))
            {
                Assert.True(waited.Elapsed < TimeSpan.FromMinutes(3), $"{CountAudible()} sounds are heard, not {expected}");
                FrameworkDispatcher.Update();
                speaker.Update(0.01f);
            }
        }
    }

    /// <summary>Asks each voice of the device whether it plays, and how loud.</summary>
    static int CountAudible() => Enumerable.Range(1, 256).Count(source =>
    {
        // OpenAL's numbers for AL_GAIN, AL_SOURCE_STATE and AL_PLAYING. It has no call that lists
        // its sources, so the numbers 1 to 256 are tried, and a source beyond them would go
        // uncounted.
        const int loudness = 0x100A, state = 0x1010, playing = 0x1012;
        alGetSourcei(source, state, out int now);
        alGetSourcef(source, loudness, out float gain);
        return now == playing && gain > 0;
    });

    [DllImport("openal")]
    static extern void alGetSourcei(int source, int question, out int answer);
    [DllImport("openal")]
    static extern void alGetSourcef(int source, int question, out float answer);

    [Fact]
    public void A_damaged_file_is_refused_and_a_cut_one_ends_early()
    {
        Assert.Throws<InvalidDataException>(() => new OpusReader("nonsense"u8.ToArray()));
        byte[] file = Read("Audio/SoundEffect/startfight");
        var cut = new OpusReader(file[..(file.Length / 2)]);
        // Must have room for more than the cut file yields, or both counts would stop at the
        // buffer's end and be equal.
        var samples = new short[30 * OpusReader.Rate];
        Assert.InRange(cut.Read(samples), 1, new OpusReader(file).Read(samples) - 1);
    }
}
