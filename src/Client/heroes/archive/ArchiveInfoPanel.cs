/*
 * Fills one page from a table row rather than from a hero the player owns: OnShowing sets
 * pictures, stars, skill and story once, and leaves the four values to ShowValues.
 */
namespace Marrowgate.Client;

/// <summary>A hero as the tavern would bring them. Opens with their <see cref="HeroInfo"/>.</summary>
public sealed class ArchiveInfoPanel : PanelBase<ArchiveInfoPanel>
{
    HeroInfo Info => (HeroInfo)args[0];

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("DecomposeBtn").Clicked += Opens<DecomposeSkillPanel>(Info.HeroNum, null!);
        // A rarity below 1 still gets backdrop 1.
        skin.Need<Image>("Backdrop").Sprite = $"hero.backdrop.{Math.Max(1, Info.rare)}";
        skin.Need<Image>("Img").Sprite = $"Hero/Img/{Info.HeroNum}";

        var page = skin.Need("RightPanel");
        page.Need<Text>("HeroName").Content = Info.name;
        page.Need<Image>("RaceImg").Sprite = $"Hero/HeroType/{Info.type}";
        CloneObj.ShowStars(page.Need("StarList"), Info.rare, Info.rare);
        // With null for the book, CloneSkill looks the skill up by type and number: type 2, number
        // 5 becomes the key "2_5".
        var skill = CloneObj.Instance.CloneSkill(page.Need("SkillPos"), null, Info.CanGetSkillType0, Info.CanGetSkillNum0);
        skill.Need<Button>("").Clicked += Opens<SkillInfoPanel>(SkillInfoPanel.Reading, Info.CanGetSkillType0, Info.CanGetSkillNum0);
        ShowValues(page.Need("StateList"));
        // A hero without a story leaves the text as the skin has it.
        if (Data.Instance.HeroDesDic.TryGetValue(Info.HeroNum, out var story))
            page.Need<Text>("ScrollView/Viewport/Des").Content = story.des;
        MusicMgr.Instance.PlayOneShot("openbook", 1);
    }

    void ShowValues(Node list)
    {
        (string Name, int Start)[] values = [("Atk", Info.AttakeCount), ("Def", Info.DefendCount), ("Dam", Info.DestroyCount), ("Spd", Info.SpeedCount)];
        // Zip pairs by position and stops at the shorter side, so Info.grow must follow the order
        // Atk, Def, Dam, Spd.
        foreach (var ((name, start), growth) in values.Zip(Info.grow))
        {
            list.Need<Text>($"{name}/StartState").Content = $"{start}";
            list.Need<Text>($"{name}/GrowUp").Content = $"+{growth:0.00}/{{级}}";
        }
    }
}
