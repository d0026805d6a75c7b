namespace Marrowgate.Client;

/// <summary>
/// A list of lines that opens at its newest and follows it, unless the player has scrolled up. Older lines are drawn only
/// when the player scrolls towards them, so a conversation of any length opens at once.
/// </summary>
public sealed class ChatList : Component
{
    const int Page = 20;
    const float NearEnd = 24, NearTop = 300;

    /// <summary>Each draws its line into the node that it is given, or nothing.</summary>
    readonly List<Func<Node, Node?>> lines = [];
    /// <summary>The lines from the one up to the other are drawn.</summary>
    int first, end;

    public Node Content => Scroll.Content;
    Scroll Scroll => Node.Need<Scroll>("");

    public void Add(Func<Node, Node?> draw) => lines.Add(draw);

    public void Clear()
    {
        lines.Clear();
        (first, end) = (0, 0);
        Content.DestroyRows();
    }

    /// <summary>Makes a change that may make the list longer.</summary>
    public void Follow(Action change)
    {
        bool follows = end == 0 || Scroll.Offset.Y >= Scroll.Room.Y - NearEnd;
        change();
        if (follows)
            ShowNewest();
    }

    public void ShowNewest() => Scroll.At = new(0, 1);

    protected override void Step()
    {
        if (end < lines.Count)
            Follow(DrawNewer);
        else if (first > 0 && Scroll.Offset.Y < NearTop)
            DrawOlder();
    }

    void DrawNewer()
    {
        if (end == 0)
            first = end = Math.Max(0, lines.Count - Page);
        while (end < lines.Count)
            lines[end++](Content);
    }

    /// <summary>What the player is reading stays where it is.</summary>
    void DrawOlder()
    {
        float below = Scroll.Room.Y - Scroll.Offset.Y;
        for (int last = Math.Max(0, first - Page); first > last;)
            lines[--first](Content)?.Index = 0;
        Scroll.Offset = Scroll.Offset with { Y = Scroll.Room.Y - below };
    }
}
