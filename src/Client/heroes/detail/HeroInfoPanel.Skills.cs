/*
 * Draws up to three skill slots from hero.HeroSkillList and decides where a click on one leads.
 * ShowSkillInfo hides slots without an entry and hands the others to ShowSkill, which also ties
 * the click to SkillOnClick. From there the way goes to levelling, choosing or unlocking a skill,
 * or to a tip that names the missing condition.
 */
namespace Marrowgate.Client;

// The three skill slots: the talent, one that opens by itself, one that the player opens.
public sealed partial class HeroInfoPanel
{
    const int SkillSlots = 3, SlotThatOpens = 1;

    public void ShowSkillInfo()
    {
        for (int i = 0; i < SkillSlots; i++)
        {
            var slot = InfoPage.Need($"SkillInfo/Skill{i}");
            slot.Active = i < hero.HeroSkillList.Count;
            if (slot.Active)
                ShowSkill(slot, i, hero.HeroSkillList[i]);
        }
        InfoPage.Need("SkillInfo/None").Active = hero.HeroSkillList.Count == 0;
    }

    void ShowSkill(Node slot, int index, HeroSkill skill)
    {
        // Exactly one state holds: locked (Lock 0), open but empty (SNum 0), or filled.
        bool locked = skill.Lock == 0, filled = !locked && skill.SNum != 0;
        slot.Need("BgImg").Active = !filled;
        slot.Need("Lock").Active = locked;
        slot.Need("AddBtn").Active = !locked && !filled;
        slot.Need("Img").Active = filled;
        slot.Need<Image>("Img").Sprite = filled ? $"SkillImg/{skill.ST}" : null;

        string title = filled && index == Growth.TalentSlot ? "{天赋技能}" : "{技能槽}" + index;
        // If the skill's info isn't found, the null name joins as empty text and the level still
        // shows.
        string state = locked ? "{未解锁}" : !filled ? "{未装配}" : Function.Instance.GetSkillInfo($"{skill.ST}_{skill.SNum}")?.Name + "-{等级}" + skill.SLv;
        slot.Need<Text>("Lable").Content = $"{title}\n{state}";
        // ShowSkill runs again at each refresh, so adding with += would pile up handlers.
        slot.Need<Button>("").Only(() => SkillOnClick(index, skill));
    }

    void SkillOnClick(int index, HeroSkill Skill)
    {
        // The talent slot goes to levelling whatever its lock says, so the later branches deal
        // with the other slots.
        if (index == Growth.TalentSlot || Skill is { Lock: 1, SNum: not 0 })
            Open<SkillLvUpPanel>(Skill.ST, Skill.SNum, hero, index);
        else if (Skill.Lock == 1)
            Open<SkillPanel>(SkillPanel.Choosing, hero, index);
        else if (index == SlotThatOpens)
            GameMgr.Instance.XFTip("{英雄等级5自动解锁}");
        else if (!Growth.IsRipeForLastSlot(hero))
            GameMgr.Instance.XFTip("{英雄等级20且天赋技能等级10后可解锁}");
        else
            Open<UNLockSkillPanel>(hero);
    }

    void UseStoreSkillBack(ProtocolBytes proto)
    {
        ShowPageInfo();
        MusicMgr.Instance.PlayOneShot("herogetskill", 1);
    }
}
