namespace Marrowgate.Client;

/// <summary>On the row of free heroes: who is dropped on it from a place leaves his troop.</summary>
public sealed class Drop_CardList : Component, IDrop
{
    public void OnDrop(Pointer eventData)
    {
        if (eventData.Dragged is not { Parent: { } origin } card)
            return;
        if (Drop_CardTroops.IsSlot(origin))
            Placing.TakeOut(CloneObj.IdOf(card));
        else if (IsOtherList(origin) && Function.Instance.GetHero(CloneObj.IdOf(card)) is { } hero)
            CloneObj.Instance.CloneCard(Node, hero);
    }

    bool IsOtherList(Node origin) => origin.Name == "Content" && origin.Parent != Node && Node.Find("List/Content") is null;
}
