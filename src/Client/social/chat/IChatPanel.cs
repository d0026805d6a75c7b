namespace Marrowgate.Client;

/// <summary>A screen with a strip of the latest chat.</summary>
public interface IChatPanel
{
    /// <summary>The hidden template of a line.</summary>
    Node chatClone { get; }
    Node chatParent { get; }
    /// <summary>There are letters that haven't been read.</summary>
    Node chatRedTip { get; }
}
