namespace Marrowgate.Client;

/// <summary>A line of a strip, and what it shows.</summary>
public sealed class StripLine : Component
{
    public Chat_World Chat = null!;
    /// <summary>That of its words.</summary>
    public float Height;
}
