/*
 * Draws one BTHeroInfo, the first argument, into a fixed layout. OnShowing writes portrait, name
 * and values, then hands each skill and each piece of equipment to a helper; their places are
 * found by name, and what has no place in the layout is left out.
 */
namespace Marrowgate.Client;

/// <summary>A hero as they stood in a battle, or as they wait for one among the computer's troops.</summary>
public sealed class BattelHeroInfo : PanelBase<BattelHeroInfo>
{
    const float PieceScale = 0.8f;

    public override void OnShowing()
    {
        var hero = (BTHeroInfo)args[0];
        var info = Function.Instance.GetHeroInfo(hero.HeroNum);
        skin.Need<Button>("BG/CloseBtn").Clicked += Close;
        skin.Need<Image>("BG/HeroImg").Sprite = $"Hero/Img/{info.icon}";
        skin.Need<Text>("BG/Right/NameInfo/Name").Content = info.name;

        ShowValue("Item1", hero.AttackCount, hero.AddAttackCount);
        ShowValue("Item2", hero.DefenseCount, hero.AddDefenseCount);
        ShowValue("Item3", hero.DamgeCount, hero.AddDamgeCount);
        ShowValue("Item4", hero.SpeedCount, hero.AddSpeedCount);
        // The position in the list is the number of the slot, so the order matters: the first
        // skill goes to Skill0, which is labelled as the innate one.
        foreach (var (at, skill) in hero.bTSkillInfos.Index())
            if (skin.Find($"BG/Right/SkillInfo/Skill{at}") is { } slot)
                ShowSkill(slot, at, skill);
        hero.equipIds.ForEach(ShowPiece);
    }

    void ShowValue(string item, int total, int bonus)
    {
        // The total includes the bonus, which is taken off again here: 120 with a bonus of 20
        // reads 100 and +20.
        skin.Need<Text>($"BG/Right/AttributeInfo/{item}/Val").Content = $"{total - bonus}";
        skin.Need<Text>($"BG/Right/AttributeInfo/{item}/AddVal").Content = $"+{bonus}";
    }

    static void ShowSkill(Node slot, int at, BTSkillInfo skill)
    {
        // Locked means that all four fields are 0. With skillNum 0 and any other field set, the
        // slot is open but empty.
        bool locked = skill is { skillType: 0, skillNum: 0, skillLv: 0, skillLock: 0 };
        var label = slot.Need<Text>("Lable");
        slot.Active = true;
        slot.Need("Lock").Active = locked;
        slot.Need("Img").Active = skill.skillNum != 0;
        slot.Need("BgImg").Active = skill.skillNum == 0;
        if (skill.skillNum == 0)
        {
            label.Content = "{技能槽}" + at + (locked ? "\n{未解锁}" : "\n{未装配}");
            return;
        }
        slot.Need<Image>("Img").Sprite = $"SkillImg/{skill.skillType}";
        var info = Function.Instance.GetSkillInfo(skill.key.ToString());
        label.Content = (at == 0 ? "{天赋技能}" : "{技能槽}" + at) + "\n" + info?.Name + "-{等级}" + skill.skillLv;
        // A skill that the table doesn't know still gets its label, without a name, but a tap on
        // it opens nothing.
        if (info is not null)
            slot.Need<Button>("").Clicked += Opens<SkillInfoPanel>(SkillInfoPanel.Reading, skill.skillType, skill.skillNum);
    }

    void ShowPiece(int id)
    {
        // Skips id 0, an unknown id and a piece whose type has no slot.
        if (id == 0 || Function.Instance.GetEquipInfo(id) is not { } piece || skin.Find($"BG/Left/{piece.type}") is not { } slot)
            return;
        GameMgr.Instance.InitPropObj(slot, new(id, 0), false).Scale = new(PieceScale);
    }
}
