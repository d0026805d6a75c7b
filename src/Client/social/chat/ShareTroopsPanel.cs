/*
 * Draws the heroes of a troop, each on the line of its fight position, with the unlocked skills in
 * numbered slots. Init takes the heroes and whether to offer sending. The send button hands the
 * troop's number to SharePanel, which closes this panel once it has sent.
 */
namespace Marrowgate.Client;

/// <summary>The heroes of a troop with their skills: one that somebody shared, or the player's own before it is shared.</summary>
public sealed class ShareTroopsPanel : PanelBase<ShareTroopsPanel>
{
    List<Hero> HeroList = [];
    bool isShowSendBtn;

    public override void Init(params object[] args)
    {
        base.Init(args);
        (HeroList, isShowSendBtn) = ([.. (IEnumerable<Hero>)args[0]], (bool)args[1]);
    }

    public override void OnShowing()
    {
        skin.Need("SendBtn").Active = skin.Need("CancelBtn").Active = isShowSendBtn;
        skin.Need("Hint").Active = !isShowSendBtn;
        skin.Need<Button>("SendBtn").Clicked += Share;
        skin.Need<Button>("SendBtn").Interactable = HeroList.Exists(hero => hero.TroopsNum != 0);
        skin.Need<Button>("CancelBtn").Clicked += OtherClose;
        skin.Need<Button>("CloseBtn").Clicked += OtherClose;
        MusicMgr.Instance.PlayOneShot("openbook", 1);
        ShowPageInfo();
    }

    public void OtherClose() => Close();

    /// <summary>
    /// First throws when no hero has a troop number, which is why OnShowing enables the button just
    /// when one has.
    /// </summary>
    void Share() => PanelMgr.instance.OpenPanel<SharePanel>("", SharePanel.Troop, HeroList.First(hero => hero.TroopsNum != 0).TroopsNum);

    void ShowPageInfo()
    {
        foreach (var hero in HeroList)
        {
            if (skin.Find($"Line{hero.FightPOSNum}") is not { } line)
                continue;
            CloneObj.Instance.CloneHero(line.Need("Post"), hero);
            // The index counts from 0 and the slots from 1, so the third skill goes to Skill3. A
            // skipped skill leaves its slot as the skin has it.
            foreach (var (at, skill) in hero.HeroSkillList.Index())
                if (skill is { Lock: 1, ST: not 0, SNum: not 0 } && line.Find($"Skill{at + 1}") is { } slot)
                    ShowSkill(slot, skill);
        }
    }

    static void ShowSkill(Node slot, HeroSkill skill)
    {
        (slot.Need("Lock").Active, slot.Need("Img").Active) = (false, true);
        slot.Need<Image>("Img").Sprite = $"SkillImg/{skill.ST}";
        // ST 12 with SNum 3 looks up 12_3; an unknown skill still shows its level, without a name.
        slot.Need<Text>("Lable").Content = Function.Instance.GetSkillInfo($"{skill.ST}_{skill.SNum}")?.Name + "-{等级}" + skill.SLv;
        slot.Need<Button>("").Interactable = true;
        slot.Need<Button>("").Clicked += Opens<SkillInfoPanel>(SkillInfoPanel.Sources, skill.ST, skill.SNum);
    }
}
