namespace Marrowgate.Shared;

/// <summary>One word or paragraph in all five languages.</summary>
public sealed class Language
{
    /// <summary>Number of a paragraph; 0 for a word, whose key is <see cref="Simplified_Text"/>.</summary>
    public int Id;
    public string Simplified_Text = "";
    public string Traditional_Text = "";
    public string English_Text = "";
    public string Japanese_Text = "";
    public string Korean_Text = "";
}

/// <summary>A help text, opened with the "?" buttons.</summary>
public sealed class IntroduceInfo
{
    public int id;
    public string title = "";
    public string Content = "";
}
