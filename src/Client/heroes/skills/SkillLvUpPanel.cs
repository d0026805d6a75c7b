/*
 * Shows the skill in one slot of a hero, with its present level, the next one and the price. The
 * buttons only send requests with the hero's id and the slot; the panel changes when the replies
 * arrive, a raise redrawing level and price, a reset closing it. SkillDescription fills the list
 * of levels first, because ScrollToLevel looks for its rows by name. A slot without a skill leaves
 * the level and price texts empty and both buttons off.
 */
namespace Marrowgate.Client;

/// <summary>Raises, resets or forgets the skill in a hero's slot. Its arguments: the skill's kind and number, the hero, and the slot.</summary>
public sealed class SkillLvUpPanel : PanelBase<SkillLvUpPanel>
{
    Hero hero = null!;
    SkillInfo? info;
    int slot;

    /// <summary>None in an empty slot.</summary>
    HeroSkill? Skill => info is not null && hero.HeroSkillList.ElementAtOrDefault(slot) is { SNum: not 0 } skill ? skill : null;
    Node UpInfo => skin.Need("UpInfo");

    public override void Init(params object[] args)
    {
        base.Init(args);
        var (type, number) = ((int)args[0], (int)args[1]);
        hero = (Hero)args[2];
        info = Function.Instance.GetSkillInfo($"{type}_{number}");
        // A fourth argument that is an int gives the slot directly; otherwise the hero is searched
        // for the skill. FindIndex gives -1 when he lacks it, which ElementAtOrDefault turns into
        // no Skill.
        slot = args is [_, _, _, int given] ? given : hero.HeroSkillList.FindIndex(skill => skill.ST == type && skill.SNum == number);
    }

    public override void OnShowing()
    {
        bool isTalent = slot == Growth.TalentSlot;
        skin.Need<Button>("CloseBtn").Clicked += Close;
        UpInfo.Need<Text>("RemoveSkillBtn/Text").Content = isTalent ? "{重置}" : "{遗忘}";
        UpInfo.Need<Text>("Refund").Content = Skill is null ? "" : isTalent ? "{skill.reset}" : "{skill.forget}";
        UpInfo.Need<Button>("RemoveSkillBtn").Clicked += () => GameMgr.Ask("CSLogic_ResetHeroSkill", hero.HeroId, slot);
        UpInfo.Need<Button>("UpLvBtn").Clicked += () => GameMgr.Ask("CSLogic_UpHeroSkill", hero.HeroId, slot);
        UpInfo.Need<Button>("RemoveSkillBtn").Interactable = UpInfo.Need<Button>("UpLvBtn").Interactable = Skill is not null;
        ShowPageInfo();
        Listen("SCLogic_UpHeroSkillBack", UpHeroSkillBack);
        Listen("SCLogic_ResetHeroSkillBack", ResetHeroSkillBack);
        Watch("SkillExp_Event", _ => ShowSkillLvInfo());
    }

    void ShowPageInfo()
    {
        if (info is not null)
            CloneObj.Instance.CloneSkill(skin.Need("Skill/Post"), null, info.Type, info.Id);
        SkillDescription.Show(skin.Need("Info"), skin.Need("Info/SkillInfo"), info);
        ShowSkillLvInfo();
        ScrollToLevel();
    }

    /// <summary>The present level is marked, and comes to the top as far as the list reaches.</summary>
    void ScrollToLevel()
    {
        var levels = skin.Need<Scroll>("Info/SkillInfo/Mask");
        // SkillDescription names each row after its level, so level 3 is found as "3/Reached", and
        // the parent of that mark is the row.
        if (levels.Content.Find($"{Skill?.SLv}/Reached")?.Parent is not { } row)
            return;
        ListPane.Mark(row, "Reached");
        // A row at -250 with a height of 100 gives 200; if Room.Y is only 150, the clamp stops
        // there.
        levels.Offset = new(0, Math.Clamp(-row.Position.Y - row.Height / 2, 0, levels.Room.Y));
    }

    void ShowSkillLvInfo()
    {
        // Level 3, when below the highest, shows 3, 4 and the price; at the highest, the second
        // and third text both say so instead.
        var (now, next, price) = Skill switch
        {
            null => ("", "", ""),
            { SLv: < Growth.HighestSkillLevel } skill => ("{等级}" + skill.SLv, "{等级}" + (skill.SLv + 1), $"{Function.Instance.GetSkillUpExp(skill):N0}"),
            var skill => ("{等级}" + skill.SLv, "{最大等级}", "{最大等级}"),
        };
        UpInfo.Need<Text>("Lv/NowLv").Content = now;
        UpInfo.Need<Text>("Lv/UpLv").Content = next;
        UpInfo.Need<Text>("NeedSkillExp/SkillExpVal").Content = price;
        UpInfo.Need<Text>("Stock/Val").Content = $"{Player.Instance.SkillExp:N0}";
        UpInfo.Need("Short").Active = Skill is { } held && Function.Instance.GetSkillUpExp(held) > Player.Instance.SkillExp;
    }

    void UpHeroSkillBack(ProtocolBytes proto)
    {
        // The reply is not read: the new level comes from hero and the stock from Player, so both
        // must be up to date by now.
        ShowSkillLvInfo();
        ScrollToLevel();
        MusicMgr.Instance.PlayOneShot("skillup", 1);
        HeroInfoPanel.instance?.ShowSkillInfo();
    }

    void ResetHeroSkillBack(ProtocolBytes proto)
    {
        HeroInfoPanel.instance?.ShowSkillInfo();
        Close();
        MusicMgr.Instance.PlayOneShot("forgetskill", 1);
    }
}
