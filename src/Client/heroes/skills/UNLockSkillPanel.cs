/*
 * Lets the player put two hero cards into places and asks to open a slot of the given hero with
 * them. CardChoice offers the cards that Fits accepts, and Unlock sends the request only when both
 * places are filled. The panel stays open until the reply, which refreshes HeroInfoPanel and
 * closes this one.
 */
namespace Marrowgate.Client;

/// <summary>Opens a hero's last skill slot, for two cards of his stars.</summary>
public sealed class UNLockSkillPanel : PanelBase<UNLockSkillPanel>
{
    const int Help = 9;

    public CardChoice choice = null!;

    Hero hero = null!;

    public override void Init(params object[] args)
    {
        base.Init(args);
        hero = (Hero)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("UNLockBtn").Clicked += Unlock;
        AddBtnSizeEffct(skin.Need("UNLockBtn"));
        CloneObj.Instance.CloneCard(skin.Need("Hero/Post"), hero);
        choice = skin.Add<CardChoice>();
        choice.Offer(Fits, leads: card => card.HeroNum == Growth.SlotOpener);
        Listen("SCLogic_UnLockSkillBack", UnLockSkillBack);
    }

    /// <summary>
    /// The hero's own card is left out by its id; the rest is decided from the table records of
    /// both heroes.
    /// </summary>
    bool Fits(Hero card) =>
        card.HeroId != hero.HeroId && Growth.OpensSlot(Function.Instance.GetHeroInfo(card.HeroNum), Function.Instance.GetHeroInfo(hero.HeroNum));

    void Unlock()
    {
        // Each place must hold exactly one card; an empty place or a second card in it gives the
        // tip.
        if (skin.Need("SCList/Card1").Children is [var first] && skin.Need("SCList/Card2").Children is [var second])
            GameMgr.Ask("CSLogic_UnLockSkill", hero.HeroId, CloneObj.IdOf(first), CloneObj.IdOf(second));
        else
            GameMgr.Instance.XFTip("{解锁技能槽2需要两张相同星级的英雄卡}");
    }

    void UnLockSkillBack(ProtocolBytes proto)
    {
        HeroInfoPanel.instance?.ShowPageInfo();
        MusicMgr.Instance.PlayOneShot("unlockskill", 1);
        Close();
    }
}
