namespace Marrowgate.Client;

/// <summary>Music, effects and the noise of fights. The player's two volume values become levels in decibels.</summary>
public sealed class MusicMgr : SingleKeldFile<MusicMgr>
{
    public const string BGM1 = "Audio/BGM1", BGM2 = "Audio/BGM2", LoginBgm = "Audio/Login";
    const string Effects = "Audio/SoundEffect/";
    const float Quiet = 0.25f, Full = 0.5f;
    const int FadeSteps = 20;

    string? music;
    double musicEnds;
    bool fighting;

    protected override void Started()
    {
        ReadVolume("BGMVolume", -1, ChangeBGMVolume);
        ReadVolume("SEVolume", 1, ChangeSEVolume);
        PlayBGM(LoginBgm, false);
    }

    /// <summary>The client may start anew in the middle of a fight.</summary>
    protected override void Destroyed() => FightSound(false);

    // ---- music ----

    /// <summary>With StartLoop the two pieces of the game follow each other from then on.</summary>
    public void PlayBGM(string clip, bool StartLoop)
    {
        music = clip;
        musicEnds = Clock.Now + Audio.Length(clip);
        Audio.PlayMusic(clip, loop: false, Quiet);
        Run(Swell(Audio.Length(clip)), nameof(Swell));
        if (StartLoop)
            Run(Alternate(), nameof(Alternate));
    }

    /// <summary>The piece comes and goes gently.</summary>
    static IEnumerator<Wait> Swell(float length)
    {
        yield return Wait.Frame;
        yield return Wait.For(Fade(Quiet, Full));
        yield return Wait.Seconds(length - 4);
        yield return Wait.For(Fade(Full, Quiet));
    }

    static IEnumerator<Wait> Fade(float from, float to)
    {
        for (int step = 1; step <= FadeSteps; step++)
        {
            yield return Wait.Seconds(0.1f);
            Audio.SetMusicVolume(float.Lerp(from, to, step / (float)FadeSteps));
        }
    }

    /// <summary>One piece, a while of birds or wind, the other piece.</summary>
    IEnumerator<Wait> Alternate()
    {
        var second = Wait.Every(1);
        for (int ambient = 1; ;)
        {
            yield return Wait.Frame;
            while (Clock.Now < musicEnds)
                yield return second;
            yield return Wait.Seconds(2);
            float length = Audio.Length($"{Effects}EAX{ambient}");
            if (length > 0)
            {
                PlayOneShot($"EAX{ambient}", 1);
                ambient = 3 - ambient;
            }
            yield return Wait.Seconds(length > 0 ? length + 1 : 2);
            if (music is BGM1 or BGM2)
                PlayBGM(music == BGM1 ? BGM2 : BGM1, false);
        }
    }

    // ---- effects ----

    /// <summary>Some effects have a volume of their own, whatever the caller says.</summary>
    public void PlayOneShot(string name, float volumeScale)
    {
        string path = Effects + name;
        if (Audio.Length(path) == 0)
            Log.Error("缺失音效资源:" + name);
        else
            Audio.PlayOnce(path, OwnVolume(name) ?? volumeScale);
    }

    public void PlayOneShot(SoundClip? clip, float volumeScale)
    {
        if (clip is null)
            Log.Error("缺失音效资源:" + Node.Name);
        else
            Audio.PlayOnce(clip.Path, volumeScale);
    }

    static float? OwnVolume(string name) => name switch
    {
        "recycle" or "playermailtip" or "getonehero" or "getfivehero" => 0.8f,
        "addspeed" or "getres" or "stage" or "getiron" or "getstone" or "getonehero_" or "getfivehero_" => 0.6f,
        "addsoldier" or "startsoldier" or "skillup" or "getwood" or "getgold" => 0.5f,
        "lockhero" => 0.3f,
        "getrubin" => 0.2f,
        _ => null,
    };

    /// <summary>False when there is no such clip. Those who examine the game hear heroes only in the tutorial.</summary>
    public bool PlayHeroShot(string path, float volumeScale)
    {
        if (Root.instance is { IsAudit: true } && !NewGuidanceManager.Running)
            return false;
        StopHeroSpeak();
        if (Audio.LengthIfAny(path) == 0)
            return false;
        Audio.PlayVoice(path, volumeScale);
        return true;
    }

    /// <summary>A line that stands in a bubble as well. Not all have been recorded, so that is no fault.</summary>
    public void Say(string path)
    {
        if (!PlayHeroShot(path, 1))
            Log.Note("错误播放路径:" + path);
    }

    /// <summary>Effects that are playing end with the voice.</summary>
    public void StopHeroSpeak() => Audio.PlayVoice(null);

    public void FightSound(bool Play)
    {
        if (Play == fighting)
            return;
        fighting = Play;
        Audio.PlayLoop(Play ? Effects + "startfight" : null);
    }

    // ---- volumes ----

    static void ReadVolume(string key, float otherwise, Action<float> change)
    {
        if (!Settings.Has(key))
            Settings.Set(key, otherwise);
        change(Settings.Get(key, otherwise));
    }

    public void ChangeBGMVolume(float value) => Audio.SetLevel("BGM", Decibels(value));
    public void ChangeSEVolume(float value) => Audio.SetLevel("SE", Decibels(value));

    public void SetBGMVolume(float value) => Settings.Set("BGMVolume", value);
    public void SetSEVolume(float value) => Settings.Set("SEVolume", value);

    static float Decibels(float value) => value <= -8 ? -80 : 3 * value;
}
