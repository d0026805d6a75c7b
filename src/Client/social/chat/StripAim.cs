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

    /// <summary>Where the lines stood before each new one.</summary>
    readonly List<(double Until, List<Place> Lines)> before = [];

    readonly record struct Place(Chat_World Line, Vector2 Min, Vector2 Max)
    {
        public bool Holds(Vector2 at) => Vector2.Clamp(at, Min, Max) == at;
    }

    /// <summary>That of the last press; null for one beside the lines.</summary>
    public Chat_World? Line { get; private set; }

    public void LinesMove()
    {
        before.RemoveAll(seen => !IsRecent(seen.Until));
        before.Add((Clock.Now, Places()));
    }

    protected override void Created() => Stage.Current.Pressed += Press;
    protected override void Destroyed() => Stage.Current.Pressed -= Press;

    void Press(Pointer p)
    {
        var seen = before.Find(seen => IsRecent(seen.Until)).Lines ?? Places();
        var at = Stage.Current.ScreenToRoot(p.Position);
        Line = seen.Find(place => place.Holds(at)).Line;
    }

    static bool IsRecent(double time) => time >= Clock.Now - Glance;

    List<Place> Places() => [.. Node.Children.Select(PlaceOf).OfType<Place>()];

    static Place? PlaceOf(Node line)
    {
        var (min, max) = line.RootBounds();
        return line.Get<StripLine>() is { } shown ? new(shown.Chat, min, max) : null;
    }
}
