using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A click anywhere on this object counts for a button: on a line of text, too, unless it hits a link.</summary>
public sealed class Relay : Component, IClick
{
    public Node To { get; set; } = null!;

    public void OnClick(Pointer p) => To.Need<Button>("").OnClick(p);

    /// <summary>What a click there is for: the button, while lines come and go over it.</summary>
    internal static Node? Behind(Node? taker, Vector2 at)
    {
        if (taker?.Get<RichText>() is { } line)
            return line.LinkAt(at) is null ? taker.GetInParents<Relay>()?.To ?? taker : taker;
        return taker?.Get<Relay>()?.To ?? taker;
    }
}
