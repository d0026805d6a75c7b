namespace Marrowgate.Client;

/// <summary>A target of a <see cref="CardChoice"/>. What it does depends on where it sits: the row, a slot, or the list of candidates.</summary>
public abstract class Drop_Material : Component, IDrop
{
    public bool TakesCards => Node.Name == "SCList" || Node.Name is "Card1" or "Card2" && Node.Children.Count == 0;

    public void OnDrop(Pointer eventData)
    {
        if (Drag.LiftedBy(eventData) is not { } card || Node.GetInParents<CardChoice>() is not { } choice)
            return;
        if (Node.Name == "List")
            choice.Return(card);
        else if (TakesCards)
            choice.Take(card, Node);
    }
}

public sealed class Drop_HeroAdvance : Drop_Material;
public sealed class Drop_HeroConvertExp : Drop_Material;
public sealed class Drop_SkillResearch : Drop_Material;
public sealed class Drop_HeroSkillUp : Drop_Material;
