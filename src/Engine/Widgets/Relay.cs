namespace Marrowgate.Engine;

/// <summary>A click anywhere on this object counts for a button: on a line of text, too, unless it hits a link.</summary>
public sealed class Relay : Component, IClick
{
    public Node To { get; set; } = null!;

    public void OnClick(Pointer p) => To.Need<Button>("").OnClick(p);
}
