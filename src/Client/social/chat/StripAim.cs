using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A line of a strip, and what it shows.</summary>
public sealed class StripLine : Component
{
    public Chat_World Chat = null!;
}

/// <summary>
/// Tells for which line of a strip a click is. New ones push the others up, also while the button is down, and just before: the player
/// means what they saw under the pointer when they decided to click.
/// </summary>
public sealed class StripAim : Component
{
    /// <summary>Seconds from seeing a line to pressing on it.</summary>
    const float Glance = 0.5f;

    readonly List<(double At, Vector2 Pointer, Chat_World? Line)> before = [];

    /// <summary>That of the last press; null for one beside the lines.</summary>
    public Chat_World? Line { get; private set; }

    public void LinesMove()
    {
        before.RemoveAll(seen => seen.At < Clock.Now - Glance);
        before.Add((Clock.Now, Stage.Current.Mouse.Position, LineAt(Stage.Current.Mouse)));
    }

    protected override void Created() => Stage.Current.Pressed += Press;
    protected override void Destroyed() => Stage.Current.Pressed -= Press;

    void Press(Pointer p)
    {
        int first = before.FindIndex(seen => seen.At >= Clock.Now - Glance && seen.Pointer == p.Position);
        Line = first < 0 ? LineAt(p) : before[first].Line;
    }

    Chat_World? LineAt(Pointer p) => Node.Children.FirstOrDefault(line => line.Holds(p.Over))?.Get<StripLine>()?.Chat;
}
