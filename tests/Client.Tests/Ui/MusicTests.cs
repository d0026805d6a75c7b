/*
 * Checks what MusicMgr tells the speaker to play and how loud. The test class is itself the
 * speaker: it plays nothing and writes the calls down in heard, levels and musicVolume. The
 * constructor puts it in place before MusicMgr is added and a frame passes, so the levels and the
 * login piece of the start are noted too. Tests that don't care about the start clear heard first.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class MusicTests : ScreenRun, ISpeaker
{
    readonly List<string> heard = [];
    readonly Dictionary<string, float> levels = [];
    float musicVolume;

    public MusicTests()
    {
        Audio.Speaker = this;
        new Node("Music", stage.Root).Add<MusicMgr>();
        stage.Advance();
    }

    public override void Dispose()
    {
        // The speaker is static and would otherwise outlive this test.
        Audio.Speaker = null;
        base.Dispose();
    }

    /// <summary>
    /// The folder is cut off by its length, so an effect has to come from there. Voices and loops
    /// are noted with their whole path.
    /// </summary>
    void ISpeaker.PlayOnce(string path, float volume) => heard.Add($"{path["Audio/SoundEffect/".Length..]} {volume}");
    void ISpeaker.PlayVoice(string? path, float volume) => heard.Add($"voice {path ?? "ends"}");
    void ISpeaker.PlayLoop(string? path, float volume) => heard.Add(path ?? "quiet");
    void ISpeaker.PlayMusic(string? path, bool loop, float volume) => heard.Add(path!);
    void ISpeaker.SetMusicVolume(float volume) => musicVolume = volume;
    void ISpeaker.SetLevel(string group, float decibels) => levels[group] = decibels;

    [Fact]
    public void It_starts_with_the_stored_levels_or_the_usual_ones()
    {
        // A level is three times the setting: -1 gives -3 and 1 gives 3, and below -7.9 gives
        // -23.7. At -8 it drops to -80 instead of -24. The settings are read with 0 as a fallback,
        // which shows that -1 and 1 were really stored.
        Assert.Equal((-3, 3), (levels["BGM"], levels["SE"]));
        Assert.Equal((-1, 1), (Settings.Get("BGMVolume", 0f), Settings.Get("SEVolume", 0f)));
        MusicMgr.Instance.ChangeBGMVolume(-7.9f);
        MusicMgr.Instance.ChangeSEVolume(-8);
        Assert.Equal(-23.7f, levels["BGM"], 3);
        Assert.Equal(-80, levels["SE"]);
    }

    [Fact]
    public void Two_pieces_take_turns_with_a_pause_between_them()
    {
        MusicMgr.Instance.PlayBGM(MusicMgr.BGM1, true);
        Wait(3);
        Assert.Equal(0.5f, musicVolume, 3);
        // Long enough for both pieces and the pauses after them, in which the ambient sounds are
        // played.
        Wait(Audio.Length(MusicMgr.BGM1) + Audio.Length(MusicMgr.BGM2) + 50);
        Assert.Equal(["Audio/Login", "Audio/BGM1", "EAX1 1", "Audio/BGM2", "EAX2 1", "Audio/BGM1"], heard);
    }

    [Fact]
    public void A_missing_ambient_sound_waits_and_keeps_its_place()
    {
        Provokes("EAX1");
        MusicMgr.Instance.PlayBGM(MusicMgr.BGM1, true);
        Wait(Audio.Length(MusicMgr.BGM1));
        // The resources vanish just as the first pause begins, so EAX1 can't be loaded, and they
        // return once the error has been reported.
        Resources.Forget();
        Until(() => errors.Count > 0);
        Resources.OpenBuiltIn(Assets, everything: true);
        Wait(1.5f);
        Assert.Equal("Audio/BGM1", heard[^1]);
        Wait(Audio.Length(MusicMgr.BGM2) + 5);
        // The failed sound is left out of the first pause and comes in the second, where EAX2
        // would otherwise have been.
        Assert.Equal(["Audio/Login", "Audio/BGM1", "Audio/BGM2", "EAX1 1"], heard);
    }

    [Fact]
    public void A_clip_plays_as_loud_as_it_is_told_and_a_missing_voice_still_ends_the_one_before()
    {
        Provokes("nobody", "缺失音效资源:Music");
        heard.Clear();
        const string path = "Audio/SoundEffect/playermailtip";
        var music = MusicMgr.Instance;
        music.PlayOneShot(LoadRes.Load<SoundClip>(path), 0.4f);
        music.PlayOneShot((SoundClip?)null, 1);
        Assert.True(music.PlayHeroShot(path, 1));
        Assert.False(music.PlayHeroShot("nobody", 1));
        // The null clip leaves no effect in the list. The last entry belongs to the voice that
        // wasn't found: it returns false but has silenced the one before.
        Assert.Equal(["playermailtip 0.4", "voice ends", $"voice {path}", "voice ends"], heard);
        Assert.Contains("缺失音效资源:Music", errors);
    }

    [Fact]
    public void Effects_play_by_name_and_the_noise_of_a_fight_starts_once()
    {
        Provokes("nonsense");
        heard.Clear();
        var music = MusicMgr.Instance;
        music.PlayOneShot("playermailtip", 1);
        music.PlayOneShot("openbook", 0.7f);
        music.PlayOneShot("nonsense", 1);
        music.FightSound(true);
        music.FightSound(true);
        music.FightSound(false);
        // By name, playermailtip asked for at 1 is heard at 0.8, unlike the clip that is passed in
        // directly. The second call to start the fight adds nothing.
        Assert.Equal(["playermailtip 0.8", "openbook 0.7", "Audio/SoundEffect/startfight", "quiet"], heard);
        Assert.Single(errors, "缺失音效资源:nonsense");
    }
}
