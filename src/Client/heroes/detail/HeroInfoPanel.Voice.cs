/*
 * Shows and plays the hero's next spoken line, and hides its bubble when the time is up.
 * OnClickHero picks the line by HeroMusicIndex, and Greet plays a general sound if no voice was
 * heard.
 */
namespace Marrowgate.Client;

// What the hero says: four lines in turn.
public sealed partial class HeroInfoPanel
{
    const int SpokenLines = 4;
    const float SecondsWithoutClip = 3;

    int HeroMusicIndex = 1;
    float CloseTime;

    Node TipImg => skin.Need("TipImg");

    void Greet()
    {
        if (Root.instance?.LanguageNum == Languages.English)
            TipImg.Need<Text>("Text").Fit = (14, 18);
        if (!OnClickHero())
            MusicMgr.Instance.PlayOneShot("heroinfo", 1);
    }

    /// <summary>Shows the next line; true when it is also heard.</summary>
    public bool OnClickHero()
    {
        if (!Data.Instance.HeroDesDic.TryGetValue(hero.HeroNum, out var voice))
            return false;
        string clip = $"Audio/Hero/{voice.file_name}/{HeroMusicIndex}";
        string line = HeroMusicIndex switch { 1 => voice.call, 2 => voice.click1, 3 => voice.click2, _ => voice.click3 };
        TipImg.Need<Text>("Text").Content = line;
        // A text of "0" stands for no line: the bubble stays hidden, though the clip is still
        // tried.
        TipImg.Active = line != "0";

        CloseTime = Audio.LengthIfAny(clip) is > 0 and var length ? length : SecondsWithoutClip;
        // Without this, the timer of the line before would hide the new one too soon.
        StopRoutine(nameof(CloseTip));
        Run(CloseTip(), nameof(CloseTip));
        // Runs 1, 2, 3, 4 and back to 1, as 4 % 4 + 1 is 1.
        HeroMusicIndex = HeroMusicIndex % SpokenLines + 1;
        return MusicMgr.Instance.PlayHeroShot(clip, 1);
    }

    IEnumerator<Wait> CloseTip()
    {
        yield return Wait.Seconds(CloseTime);
        TipImg.Active = false;
    }
}
