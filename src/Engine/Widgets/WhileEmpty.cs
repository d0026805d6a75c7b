namespace Marrowgate.Engine;

/// <summary>What is drawn on this object shows only while a list has no visible row.</summary>
public sealed class WhileEmpty : Component
{
    public Node Of { get; set; } = null!;
    /// <summary>The other way round, for the frame of a list.</summary>
    public bool Hides { get; set; }

    protected override void Created() => Show();
    protected override void Step() => Show();

    void Show()
    {
        bool empty = true;
        foreach (var row in Of.Children)
            empty &= !row.Active;
        foreach (var part in Node.Parts)
            if (part is Graphic graphic)
                graphic.Drawn = empty != Hides;
    }
}
