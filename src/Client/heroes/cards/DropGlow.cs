namespace Marrowgate.Client;

/// <summary>The layer "slot.drop" of this object glimmers while a card is lifted, and shines while the card is over it.</summary>
public sealed class DropGlow : Component
{
    const float Glimmer = 0.35f;

    Image glow = null!;

    protected override void Created()
    {
        glow = Node.Components.OfType<Image>().First(layer => layer.Sprite == "slot.drop");
        glow.Colour = Colour.White.WithAlpha(0);
    }

    protected override void Step()
    {
        var mouse = Stage.Current.Mouse;
        glow.Colour = Colour.White.WithAlpha(Drag.LiftedBy(mouse) is null ? 0 : Node.Contains(mouse.Position) ? 1 : Glimmer);
    }
}
