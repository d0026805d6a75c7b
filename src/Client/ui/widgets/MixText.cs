namespace Marrowgate.Client;

/// <summary>A line of chat: faces in it, and links that can be clicked. See <see cref="Function.ReplaceImg"/> and <see cref="Function.ReplaceUrl"/>.</summary>
public sealed class MixText : RichText
{
    /// <summary>Told the target of the link.</summary>
    public event Action<string> onHrefClick { add => LinkClicked += value; remove => LinkClicked -= value; }

    protected override string? SpriteOf(string name) => "Emoji/" + name;
}
