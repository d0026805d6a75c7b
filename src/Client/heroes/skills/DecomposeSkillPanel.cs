/*
 * Shows which skills a hero would leave and, if opened with the hero too, lets the player trade
 * him for one. Init reads number and hero from the arguments, ShowSkill lists the skills and
 * selects the first, and a click moves SelectSkillInfo. After confirmation the server is asked,
 * and its reply opens SkillPanel on the new skill.
 */
namespace Marrowgate.Client;

/// <summary>A hero leaves, and a book of skill stays. Opened with his number alone, it only shows what he would leave.</summary>
public sealed class DecomposeSkillPanel : PanelBase<DecomposeSkillPanel>
{
    const int Help = 6;

    Hero? hero;
    HeroInfo info = null!;
    SkillInfo? SelectSkillInfo;

    Node SkillList => skin.Need("HeroSkill/SkillList");

    public override void Init(params object[] args)
    {
        base.Init(args);
        info = Function.Instance.GetHeroInfo((int)args[0]);
        // Stays null when just the number was passed, which hides the decompose button later.
        hero = args.ElementAtOrDefault(1) as Hero;
    }

    public override void OnShowing()
    {
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        var portrait = CloneObj.Instance.CloneHero(skin.Need("HeroSkill/Post"), hero, info);
        portrait.Need("Lv").Active = hero is not null;
        // Without a hero, as many stars are lit as the rarity allows.
        CloneObj.ShowStars(portrait.Need("StarList"), info.rare, hero?.AdvLv ?? info.rare);
        ShowSkill();

        var button = skin.Need<Button>("HeroSkill/DecomposeBtn");
        button.Node.Active = hero is not null;
        // Read after ShowSkill, which selects the first skill found; if neither key is known, the
        // selection stays null and the button is off.
        button.Interactable = SelectSkillInfo is not null;
        button.Clicked += SendDecomposeProtcol;
        Listen("SCLogic_ResolveSkillBack", ResolveSkillBack);
    }

    void ShowSkill()
    {
        string[] keys = [$"{info.CanGetSkillType1}_{info.CanGetSkillNum1}", $"{info.CanGetSkillType2}_{info.CanGetSkillNum2}"];
        foreach (var skill in keys.Select(Function.Instance.GetSkillInfo).OfType<SkillInfo>())
        {
            var widget = CloneObj.Instance.CloneSkill(SkillList, null, skill.Type, skill.Id);
            widget.Need("HasGet").Active = Function.Instance.GetStoreSkill(skill.Type, skill.Id) is not null;
            widget.Need<Button>("").Clicked += () => ShowSkillInfo(skill, widget);
            if (SelectSkillInfo is null)
                ShowSkillInfo(skill, widget);
        }
    }

    void ShowSkillInfo(SkillInfo skillInfo, Node trf)
    {
        SkillDescription.Show(skin.Need("SkillInfo/SkillType"), skin.Need("SkillInfo/SkillInfo"), skillInfo);
        foreach (var widget in SkillList.Children)
            widget.Need("Select").Active = widget == trf;
        SelectSkillInfo = skillInfo;
    }

    /// <summary>
    /// Both ! rest on the button: it is hidden without a hero and off without a selection. The
    /// skill is read when Yes is pressed.
    /// </summary>
    void SendDecomposeProtcol() => TipssPanel.Ask("{是否确认分解该英雄}\n{分解后英雄将会消失,但同时会获得选择的技能}",
        yes: () => GameMgr.Ask("CSLogic_ResolveSkill", hero!.HeroId, SelectSkillInfo!.Type, SelectSkillInfo.Id));

    void ResolveSkillBack(ProtocolBytes proto)
    {
        // Read to step past the first number, as type and number come after it.
        proto.GetInt();
        int type = proto.GetInt();
        int number = proto.GetInt();
        HeroInfoPanel.instance?.ClosePanel();
        HeroPanel.instance?.OtherClose();
        PanelMgr.instance.OpenPanel<SkillPanel>("", SkillPanel.ShowingNew, type, number);
        MusicMgr.Instance.PlayOneShot("getskillexp", 1);
        Close();
    }
}
