/*
 * Lists the experience props that the player owns and spends them on the hero. OnUseBtn sends the
 * request; the results come back through UpdateHero for the hero's values and UpdateProp for the
 * stock, in either order. Both work out the next offer from current numbers, so the later call
 * leaves the right one.
 */
namespace Marrowgate.Client;

/// <summary>Gives experience props to a hero. Opens with the <see cref="Hero"/>.</summary>
public sealed class HeroExpPanel : PanelBase<HeroExpPanel>
{
    Node ObjListTrans = null!;
    /// <summary>Its row offers as many as lead to the next level.</summary>
    int usedLast;

    public Hero hero => (Hero)args[0];

    public override void OnShowing()
    {
        ObjListTrans = skin.Need("List/Viewport/Content");
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Image>("Flag/Icon").Sprite = Function.Instance.GetArmyHeadImgPath(hero.HeroNum, 1, 1, 1);
        foreach (int id in Growth.ExperienceProps.Where(id => Player.Instance.CountOf(id) > 0))
            PropRow.Add(ObjListTrans.Need("Obj"), id, count => OnUseBtn(id, count), buy: () => { });
        SetTips();
    }

    void SetTips()
    {
        skin.Need("Bg/TipText").Active = !PropRow.In(ObjListTrans).Any();
        skin.Need<Text>("Flag/HeroLv").Content = "{等级}" + hero.HeroLv;
        skin.Need<Text>("Flag/ExpText").Content = $"{hero.CurrentExp:N0}{Function.OutOf(hero.UpExp)}";
        skin.Need<Image>("Flag/Slider/Fill").Fill = Function.Share(hero.CurrentExp, hero.UpExp);
    }

    public void OnUseBtn(int PropID, int UsePropCount)
    {
        // Withdraws the bulk offers, whose counts are out of date once the prop is spent;
        // OfferNextLevel restores one for the prop used last.
        foreach (var row in PropRow.In(ObjListTrans))
            row.OfferMany(0);
        GameMgr.Ask("CSLogic_UseHeroExpProp", hero.HeroId, PropID, UsePropCount);
    }

    /// <summary>The hero's new values may come before the prop is spent, or after it.</summary>
    public void UpdateHero()
    {
        if (PropRow.Find(ObjListTrans, usedLast) is { } row)
            OfferNextLevel(row);
        SetTips();
    }

    public void UpdateProp(Prop prop)
    {
        // Noted even if no row is found, so that a later UpdateHero knows which offer to renew.
        usedLast = prop.PropId;
        var row = PropRow.Find(ObjListTrans, prop.PropId);
        if (row is not null && prop.PropCount < 1)
        {
            row.Leave();
            skin.Need<Scroll>("List").MoveRows(() => row.Node.Destroy());
        }
        else if (row is not null)
            OfferNextLevel(row);
        MusicMgr.Instance.PlayOneShot("addspeed", 1);
        HeroInfoPanel.instance?.ShowPageInfo();
        HeroPanel.instance?.UpdateHeroInfo(hero);
        SetTips();
    }

    void OfferNextLevel(PropRow row)
    {
        // With 750 experience missing and 200 per prop, 3.75 rounds up to 4, or the result is 3 if
        // just 3 are owned. The cast to double keeps the fraction for Ceiling to round up.
        int needCount = (int)Math.Min(row.Owned, Math.Ceiling((hero.UpExp - hero.CurrentExp) / (double)row.Info.Amount));
        row.ShowOwned();
        // A count of 1 or less is passed on as 0, like the withdrawal in OnUseBtn.
        row.OfferMany(needCount > 1 ? needCount : 0);
        row.ManyButton.Need<Text>("Text").Content = $"X{needCount}";
    }
}
