namespace Marrowgate.Client;

/// <summary>On a place of the arena's troops: asks the server to put the hero there who is dropped on it.</summary>
public sealed class Drop_CardConfig : Component, IDrop
{
    public int TroopsVal;
    /// <summary>The place in the troop, 1 to 3.</summary>
    public int PostVal;

    public void OnDrop(Pointer eventData)
    {
        if (Drag.LiftedBy(eventData) is not { } card || TroopsConfigPanel.instance?.HeroOf(CloneObj.IdOf(card)) is not { } hero)
            return;
        int other = Drop_CardTroops.HeroIn(Node);
        if (other != 0 && hero.TroopsNum != 0)
            GameMgr.Ask("CSLogic_HeroExchangePOS_JJC", hero.HeroId, other);
        else if (other != 0)
            GameMgr.Ask("CSLogic_ReplaceHero_JJC", other, hero.HeroId);
        else if (hero.TroopsNum != 0)
            GameMgr.Ask("CSLogic_HeroChangePos_JJC", hero.HeroId, PostVal, TroopsVal);
        else
            GameMgr.Ask("CSLogic_TroopsAddHero_JJC", hero.HeroId, TroopsVal, PostVal);
    }
}
