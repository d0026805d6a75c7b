namespace Marrowgate.Client;

/// <summary>A target of a <see cref="CardChoice"/>. What it does depends on where it sits: the row, a slot, or the list of candidates.</summary>
public abstract class Drop_Material : Component, IDrop
{
    public void OnDrop(Pointer eventData)
    {
        if (Drag.LiftedBy(eventData) is not { } card || Node.GetInParents<CardChoice>() is not { } choice)
            return;
        bool isChosen = choice.Drag_List.Contains(CloneObj.IdOf(card));
        bool takesCards = Node.Name == "SCList" || Node.Name is "Card1" or "Card2" && Node.Children.Count == 0;
        if (isChosen && Node.Name == "List")
            choice.PutBack(card);
        else if (!isChosen && takesCards && Function.Instance.GetHero(CloneObj.IdOf(card)) is { } hero && choice.HasRoom())
            choice.Choose(hero, Node);
        else
            return;
        choice.ShowCard();      // a card that is hidden ends its drag
    }
}

public sealed class Drop_HeroAdvance : Drop_Material;
public sealed class Drop_HeroConvertExp : Drop_Material;
public sealed class Drop_SkillResearch : Drop_Material;
public sealed class Drop_HeroSkillUp : Drop_Material;
