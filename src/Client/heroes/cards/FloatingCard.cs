using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The copy of a card that hangs on the pointer.</summary>
static class FloatingCard
{
    /// <summary>Degrees between a move and the way up, from 0 to 180.</summary>
    public static float AngleOf(Vector2 move) => MathF.Round(float.RadiansToDegrees(MathF.Atan2(MathF.Abs(move.X), move.Y)), 3);

    public static Node Of(Node card, Node page)
    {
        var copy = card.Copy(page);
        copy.Get<Drag>()?.Remove();
        copy.Scale = Vector2.One;
        copy.TakesPointer = false;
        if (NewGuidanceManager.Running)
            copy.Raise(NewGuidanceManager.CarriedOrder, takesPointer: false);
        return copy;
    }

    public static void Follow(Node copy, Pointer p)
    {
        copy.Position = copy.Parent!.ToLocal(p.Position);
        if (p.Over is { } over)
            copy.Turn = over.Turn;
    }
}
