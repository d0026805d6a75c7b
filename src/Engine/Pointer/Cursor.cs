namespace Marrowgate.Engine;

public enum Cursor { Arrow, Hand, Beam }

public sealed partial class Stage
{
    /// <summary>The shape of the mouse pointer: it tells what a click would do.</summary>
    public Cursor Cursor
    {
        get
        {
            for (var node = Mouse.Down ? Mouse.Pressed : Mouse.Over; node is { Alive: true }; node = node.Parent)
                foreach (var component in node.Parts)
                    if (component is (Control or IClick) and { Enabled: true })
                        return CursorOver(component);
            return Cursor.Arrow;
        }
    }

    Cursor CursorOver(Component taker) => taker switch
    {
        Control { Interactable: false } => Cursor.Arrow,
        Input => Cursor.Beam,
        RichText text => text.LinkAt(Mouse.Position) is null ? Cursor.Arrow : Cursor.Hand,
        _ => taker.Node.IsBackdrop ? Cursor.Arrow : Cursor.Hand,
    };
}

public sealed partial class Node
{
    /// <summary>It may take clicks, but nobody would call it a button: a map, or a whole screen that closes on a tap.</summary>
    internal bool IsBackdrop => Width * Height > Stage.LeastSize.X * Stage.LeastSize.Y / 3 || Dims;

    /// <summary>It covers everything behind it with a shade.</summary>
    internal bool Dims
    {
        get
        {
            foreach (var component in components)
                if (component is Shade { Everywhere: true })
                    return true;
            return false;
        }
    }
}
