namespace Marrowgate.Client;

/// <summary>The code's side of the skin fragment of this name.</summary>
public static class ListPane
{
    /// <summary>The answer has come: the blank rows go, and a copy of the template for each entry replaces the rows that were there.</summary>
    public static void Refill<T>(Node template, IEnumerable<T> entries, Action<Node, T> fill)
    {
        Clear(template.Parent!);
        foreach (var entry in entries)
            fill(template.Row(), entry);
    }

    /// <summary>The same for a screen that adds the rows itself.</summary>
    public static void Clear(Node content)
    {
        var pane = content.GetInParents<Scroll>()!.Node.Parent!;
        if (pane.Find("Waiting") is { } waiting)
            (waiting.Active, pane.Need("Answered").Active) = (false, true);
        content.DestroyRows();
    }

    /// <summary>
    /// A list may be told again at any time: what the player has chosen in it stays so, by its id. When that is gone, or nothing was chosen
    /// yet, it is the first. Nobody has to be asked for what is on show already.
    /// </summary>
    public static T? StillChosen<T>(IReadOnlyList<T> entries, T? before, Func<T, object> idOf) where T : class =>
        before is null ? entries.FirstOrDefault() : entries.FirstOrDefault(entry => idOf(entry).Equals(idOf(before))) ?? entries.FirstOrDefault();

    /// <summary>For lists whose chosen entry is written in a quiet colour: its words are larger, and the others' step back.</summary>
    public static void Letter(Text words, Colour colour, bool isChosen)
    {
        const float larger = 4, back = 0.66f;
        (words.Colour, words.Node.Alpha) = (colour, isChosen ? 1 : back);
        words.Fit = (words.Fit?.Least ?? words.FontSize, words.FontSize + (isChosen ? larger : 0));
    }

    /// <summary>Shows the mark of one row, and of no other.</summary>
    public static void Mark(Node chosen, string mark)
    {
        foreach (var row in chosen.Parent!.Children)
            row.Need(mark).Active = row == chosen;
    }
}
