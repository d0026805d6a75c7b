/*
 * Builds gallery scenes for exchanging troops, arranging the arena's troops and conscripting
 * soldiers. The helpers open a panel and return its instance, so that a scene can go on to call a
 * method on it.
 */
using ArenaTroops = Marrowgate.Server.ArenaTroops;

namespace Marrowgate.Gallery;

/// <summary>All troops side by side, the arena's troops, and conscription.</summary>
sealed class TroopScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("troops-exchange", () =>
        {
            PanelMgr.instance.OpenPanel<HeroPanel>();
            PanelMgr.instance.OpenPanel<ExchangeHeroPanel>();
        }, rich: true),
        InGame("troops-arena", () => OpenArena(), rich: true),
        InGame("troops-arena-empty", () => OpenArena()),
        InGame("troops-arena-soldiers", () => OpenArena().AddSoldierT(TroopsConfigPanel.instance!.HeroOf(2)!), rich: true),
        InGame("troops-conscript", () => OpenConscription().MaxBtnOnClick(), rich: true),
        InGame("troops-conscript-kinds", () => OpenConscription().OpenChangeSoliderPage(Function.Instance.GetHero(1)!), rich: true),
        InGame("troops-conscript-first", () => FirstConscription()),
        InGame("troops-conscript-first-kinds", () => FirstConscription().OpenChangeSoliderPage(Function.Instance.GetHero(1)!)),
    ];

    /// <summary>
    /// The returned panel also fixes the order in troops-arena-soldiers: C# evaluates the receiver
    /// before the arguments, so the panel's instance exists when HeroOf(2) is called on it.
    /// </summary>
    static TroopsConfigPanel OpenArena()
    {
        List<Hero> heroes = [];
        // The list is filled inside the server's game and read right after, so this relies on Do
        // having run the action before it returns.
        Server.Game.Do(_ => heroes = ArenaTroops.Of(Lord));
        PanelMgr.instance.OpenPanel<TroopsConfigPanel>("", heroes);
        return TroopsConfigPanel.instance!;
    }

    static ConscriptPanel OpenConscription()
    {
        PanelMgr.instance.OpenPanel<ConscriptPanel>("", 1);
        return ConscriptPanel.instance!;
    }

    static ConscriptPanel FirstConscription()
    {
        // Hero 1 gets troop 1, position 1 before the panel opens, so that it finds him there.
        var hero = Function.Instance.GetHero(1)!;
        (hero.TroopsNum, hero.FightPOSNum) = (1, 1);
        return OpenConscription();
    }
}
