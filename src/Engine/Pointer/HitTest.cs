/*
 * Tries the raised nodes from the last to the first, then the tree from its root, and stops at the
 * first node that catches the point. Within a node, later children come before earlier ones, and
 * the node itself comes last.
 */
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Finds the front-most graphic that catches a point: drawing order, from the front.</summary>
static class HitTest
{
    public static Node? At(Vector2 screen)
    {
        var stage = Stage.Current;
        var raised = stage.Raised;
        for (int i = raised.Count - 1; i >= 0; i--)
            if (raised[i].TakesPointer && raised[i].Node.Visible && Below(raised[i].Node, screen, top: true) is { } hit)
                return hit;
        return Below(stage.Root, screen, top: true);
    }

    static Node? Below(Node node, Vector2 screen, bool top = false)
    {
        if (!node.Active || !node.TakesPointer || node.Scale.X == 0 || node.Scale.Y == 0)
            return null;
        // At tries raised nodes on their own, so the walk down from a parent skips them; top lets
        // that first call in.
        if (!top && node.RaisedTo is { TakesPointer: true })
            return null;
        // Stops before the children, so that what the mask cuts off can't be hit.
        if (node.Masks && !node.Contains(screen))
            return null;

        var children = node.Children;
        for (int i = children.Count - 1; i >= 0; i--)
            if (Below(children[i], screen) is { } hit)
                return hit;
        return Catches(node, screen) ? node : null;
    }

    static bool Catches(Node node, Vector2 screen)
    {
        const Component.Kinds graphics = Component.Kinds.Graphic, pointing = Component.Kinds.Pointing, control = Component.Kinds.Control;
        Component.Kinds on = 0, off = 0;
        foreach (var component in node.Parts)
            if (component.Enabled)
                on |= component.Kind;
            else
                off |= component.Kind;
        bool handles = (on & pointing) != 0;
        // A disabled control with no enabled pointing component lets the point through to what
        // lies behind.
        if ((on & graphics) == 0 || (off & control) != 0 && !handles)
            return false;
        // A graphic whose TakesPointer is null follows handles: it catches only beside an enabled
        // pointing component.
        foreach (var component in node.Parts)
            if ((component.Kind & graphics) != 0 && component is Graphic { Enabled: true } graphic && (graphic.TakesPointer ?? handles) && graphic.Covers(screen))
                return true;
        return false;
    }
}
