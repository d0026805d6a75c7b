namespace Marrowgate.Client;

/// <summary>On a place among the five troops: asks the server to move the hero there who is dropped on it, or to swap the two.</summary>
public sealed class Drop_ExchangeHero : Component, IDrop
{
    public int TroopsVal;
    /// <summary>The place in the troop, 1 to 3.</summary>
    public int PostVal;

    public void OnDrop(Pointer eventData)
    {
        if (eventData.Dragged is { } widget)
            Placing.Put(CloneObj.IdOf(widget), TroopsVal, PostVal);
    }
}
