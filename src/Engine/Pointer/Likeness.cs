namespace Marrowgate.Engine;

/// <summary>
/// What a player knows a button by: its place in the scene, its words, what it acts on, and the words of the row that it stands in. A row
/// that a list draws anew is known again; one that has moved up into its place is not, though the place is the same.
/// </summary>
/// <param name="Costs">As it was seen: a question has closed by the time its "yes" orders something.</param>
readonly record struct Likeness(Node? Taker, int What, long Number, bool Free, bool Costs)
{
    /// <summary>It wants to pay for something, and can wait with that.</summary>
    public bool Pays => Costs && Taker?.Get<Button>() is { Interactable: true, Answers: false };
    public bool UsesUp => Taker?.Get<Button>() is { UsesUp: true };

    /// <summary>A click anywhere would close it, so it wants to be read.</summary>
    public bool IsNotice => Taker is { IsBackdrop: true };

    /// <summary>A lower number is the same offer, such as the price of a work that goes on. A higher one costs more than was seen.</summary>
    public bool IsStill(Likeness seen) => What == seen.What && (!Costs || Number <= seen.Number);

    /// <summary>
    /// Clicks may go on from one to the other: whole chains of windows are closed, and rows of rewards claimed, on one spot. So are stacks used
    /// up, though a hero's next level takes a few more of them.
    /// </summary>
    public bool Follows(Likeness seen) => IsStill(seen) || Free && seen.Free || UsesUp && What == seen.What && Number - seen.Number <= seen.Number / 2;

    /// <summary>Of what takes a click there.</summary>
    public static Likeness At(Pointer p) => Of(Relay.Behind(Stage.Receiver<IClick>(p.Over), p.Position));

    /// <summary>Of what takes the click; the words on a map or on a whole screen that closes are no part of it.</summary>
    public static Likeness Of(Node? taker)
    {
        HashCode what = new();
        for (var node = taker; node is not null; node = node.Parent)
            what.Add(node.Name);
        long number = 0;
        if (taker is { IsBackdrop: false })
        {
            var row = RowOf(taker);
            what.Add(taker.Get<Button>()?.ActsOn);
            if (taker != row)
                AddWords(taker, taker, ref what, ref number, units: true);
            long counts = 0;        // they change with every use, and cost nothing; a row that is a button itself tells no price either
            if (row is not null)
                AddWords(row, row, ref what, ref counts, units: false);
        }
        var button = taker?.Get<Button>();
        return new(taker, what.ToHashCode(), number, button is { Free: true }, button is { Costs: true });
    }

    /// <summary>The row of a list that it is a part of, or itself as a card with a skin of its own.</summary>
    static Node? RowOf(Node taker)
    {
        if (taker.Origin is not null)
            return taker;
        for (Node? up = taker; up is { IsBackdrop: false }; up = up.Parent)
            if (up.IsRow)
                return up;
        return null;
    }

    /// <summary>All letters, and all digits as one number. Buttons that stand beside it speak for themselves.</summary>
    static void AddWords(Node node, Node of, ref HashCode hash, ref long number, bool units)
    {
        if (!node.Active || node != of && node.Get<Control>() is not null)
            return;
        foreach (var part in node.Parts)
            if (part is Text { Enabled: true } text)
                AddWords(text.Content, ref hash, ref number, units);
        foreach (var child in node.Children)
            AddWords(child, of, ref hash, ref number, units);
    }

    /// <summary>Units: also the letters right behind a digit, which a count changes on its way from 9,999 to 10K, and a time from 1m to 59s.</summary>
    static void AddWords(string words, ref HashCode hash, ref long number, bool units)
    {
        const long most = long.MaxValue / 10 - 9;
        bool inTag = false, inUnit = false;
        foreach (char sign in words)
        {
            inTag = sign == '<' || inTag && sign != '>';      // a colour tells no price
            if (inTag)
                continue;
            inUnit = char.IsAsciiDigit(sign) || inUnit && char.IsLetter(sign);
            if (char.IsLetter(sign) && (units || !inUnit))
                hash.Add(sign);
            else if (char.IsAsciiDigit(sign))
                number = Math.Min(most, number) * 10 + (sign - '0');
        }
    }
}
