namespace Marrowgate.Client;

/// <summary>On a place of the arena's troops: asks the server to put the hero there who is dropped on it.</summary>
public sealed class Drop_CardConfig : Component, IDrop
{
    public int TroopsVal;
    /// <summary>The place in the troop, 1 to 3.</summary>
    public int PostVal;

    public void OnDrop(Pointer eventData)
    {
        if (Drag.LiftedBy(eventData) is { } card && TroopsConfigPanel.instance is { } panel)
            Placing.PutInArena(panel.HeroList, CloneObj.IdOf(card), TroopsVal, PostVal);
    }
}
