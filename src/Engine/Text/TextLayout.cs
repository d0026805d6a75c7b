using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// What a text's lines depend on. Room is the rectangle it should fit; lengths are units of its object, y goes down.
/// Typeset: nobody types in it, so lines may end early or be indented where that reads better.
/// </summary>
readonly record struct TextShape(float Size, bool Wrap, Vector2 Room, (float Least, float Most)? Fit, float ParagraphGap, bool Typeset);

/// <summary>A character in its place: X from the start of its line.</summary>
readonly record struct PlacedGlyph(Face? Face, ushort Glyph, float X, float Width, float Size, Colour? Colour, int Source, int Link, int Picture);

/// <summary>Glyphs from First to End. Top counts from the top of the text, Baseline from the top of the line.</summary>
readonly record struct TextLine(int First, int End, float Width, float Top, float Height, float Baseline);

/// <summary>A text broken into lines. It never changes, so copies of a text share it.</summary>
sealed class TextLayout
{
    const float LineHeight = 1.4f;
    /// <summary>Digits, capitals and Chinese characters look centred when the baseline lies this far below the middle, in sizes of the font.</summary>
    const float BelowMiddle = 0.37f;
    /// <summary>Sums of widths differ in the last digits from the size that was made from them.</summary>
    const float Tolerance = 0.05f;
    /// <summary>How full a line must stay that ends early for the reader's sake.</summary>
    const float LeastFill = 0.4f;
    /// <summary>How many characters it may give up.</summary>
    const int MostMoved = 9;

    public readonly PlacedGlyph[] Glyphs;
    public readonly TextLine[] Lines;
    public readonly Vector2 Size;
    /// <summary>A word was longer than a line.</summary>
    readonly bool cutsWords;
    bool isShortened;

    TextLayout(List<PlacedGlyph> glyphs, List<TextLine> lines, bool cutsWords)
    {
        (Glyphs, Lines, this.cutsWords) = ([.. glyphs], [.. lines], cutsWords);
        foreach (var line in Lines)
            Size = new(MathF.Max(Size.X, line.Width), line.Top + line.Height);
    }

    public static TextLayout Make(List<Letter> letters, TextShape shape)
    {
        if (shape.Fit is not { } fit)
            return Break(letters, shape, 1);
        float steps = MathF.Max(0, MathF.Floor(fit.Most - fit.Least));
        for (float less = 0; less < steps; less++)
            if (Break(letters, shape, (fit.Most - less) / shape.Size) is var tried && tried.Fits(shape))
                return tried;
        var least = Break(letters, shape, fit.Least / shape.Size);
        return least.HasRoom(shape) || letters.Count == 0 ? least : Shorten(letters, shape, fit.Least / shape.Size);
    }

    /// <summary>Better small than with a word torn apart.</summary>
    bool Fits(TextShape shape) => !cutsWords && HasRoom(shape);

    bool HasRoom(TextShape shape) =>
        Size.X <= shape.Room.X + Tolerance && (Lines.Length == 1 || Size.Y <= shape.Room.Y + Tolerance);

    /// <summary>What keeps it from being read whole in its rectangle; null when nothing does.</summary>
    public string? FlawIn(TextShape shape) =>
        isShortened ? "ends in dots" : cutsWords ? "is torn inside a word" : HasRoom(shape) ? null : "leaves its box";

    // ---- lines ----

    static TextLayout Break(List<Letter> letters, TextShape shape, float scale)
    {
        var glyphs = new List<PlacedGlyph>(letters.Count);
        var lines = new List<TextLine>();
        float room = shape.Wrap ? shape.Room.X + Tolerance : float.PositiveInfinity, top = 0, hanging = 0;
        bool cuts = false;
        for (int at = 0; at < letters.Count || lines.Count == 0;)
        {
            bool opensParagraph = at == 0 || letters[at - 1].Rune == '\n';
            if (opensParagraph && shape.Typeset)
                hanging = BulletWidth(letters, at) * scale;
            float indent = opensParagraph ? 0 : hanging;
            int end = LineEnd(letters, at, scale, room - indent, ref cuts);
            if (shape.Typeset)
                end = BetterEnd(letters, at, end, (room - hanging) / scale);
            var line = Place(letters, at, end, scale, shape, new(indent, top), glyphs);
            lines.Add(line);
            top += line.Height;
            if (end > 0 && letters[end - 1].Rune == '\n')
                top += shape.ParagraphGap;
            at = end;
            // A line break at the very end opens an empty line, as it does while someone types.
            if (at == letters.Count && at > 0 && letters[at - 1].Rune == '\n')
                lines.Add(Place(letters, at, at, scale, shape, new(0, top), glyphs));
        }
        return new(glyphs, lines, cuts);
    }

    static int LineEnd(List<Letter> letters, int start, float scale, float room, ref bool cuts)
    {
        float width = 0;
        int lastBreak = -1;
        for (int i = start; i < letters.Count; i++)
        {
            if (letters[i].Rune == '\n')
                return i + 1;
            if (i > start && LineBreaks.Allowed(letters[i - 1].Rune, letters[i].Rune))
                lastBreak = i;
            width += Width(letters[i]) * scale;
            if (width <= room || letters[i].Rune == ' ' || i == start)
                continue;
            if (lastBreak > start)
                return lastBreak;
            cuts = true;
            return i;
        }
        return letters.Count;
    }

    /// <summary>The further lines of a list's point start under its first word.</summary>
    static float BulletWidth(List<Letter> letters, int at) =>
        at + 1 >= letters.Count || letters[at].Rune is not ('·' or '・') ? 0 : Width(letters[at]) + (letters[at + 1].Rune == ' ' ? Width(letters[at + 1]) : 0);

    /// <summary>
    /// Chinese and Japanese lines end wherever they are full. What the last line of a paragraph has room for moves down to it,
    /// so that it starts with a clause, or else with a word, or is at least more than a stray character.
    /// </summary>
    static int BetterEnd(List<Letter> letters, int start, int end, float room)
    {
        if (end == letters.Count || end - start < 2 || letters[end - 1].Rune == '\n')
            return end;
        // A number may follow the line's last character, behind a blank.
        if (!LineBreaks.Ideographic(letters[end].Rune) && !LineBreaks.Ideographic(letters[end - 2].Rune))
            return end;
        int last = letters.FindIndex(end, letter => letter.Rune == '\n') is >= 0 and var next ? next : letters.Count;
        float rest = Width(letters, end, last), kept = Width(letters, start, end);
        int? word = null, longEnough = null;
        for (int at = end; at > start && end - at <= MostMoved && rest <= room && kept >= room * LeastFill; at--)
        {
            var (before, after) = (letters[at - 1].Rune, letters[at].Rune);
            if (LineBreaks.Allowed(before, after))
            {
                if (LineBreaks.EndsClause(before))
                    return at;
                word ??= LineBreaks.EndsWord(before, after) ? at : null;
                longEnough ??= last - at > (LineBreaks.EndsClause(letters[last - 1].Rune) ? 2 : 1) ? at : null;
            }
            rest += Width(letters[at - 1]);
            kept -= Width(letters[at - 1]);
        }
        return word ?? longEnough ?? end;
    }

    static TextLine Place(List<Letter> letters, int first, int end, float scale, TextShape shape, Vector2 corner, List<PlacedGlyph> glyphs)
    {
        int from = glyphs.Count;
        float x = corner.X, width = 0, size = 0;
        for (int i = first; i < end; i++)
        {
            var letter = letters[i];
            float own = letter.Size * scale, step = Width(letter) * scale;
            var form = letter.Picture >= 0 || letter.Rune == '\n' ? default : Faces.Find(letter.Rune, letter.Bold, letter.Western);
            glyphs.Add(new(form.Face, form.Glyph, x, step, own, letter.Colour, letter.Source, letter.Link, letter.Picture));
            x += step;
            size = MathF.Max(size, letter.Picture >= 0 ? own / LineHeight : own);
            // Blanks at the end of a wrapped line hang out of it; those that end the text are being typed.
            if (letter.Rune is not (' ' or '\n') || end == letters.Count)
                width = x;
        }
        if (size == 0)
            size = shape.Size * scale;
        float height = size * LineHeight;
        return new(from, glyphs.Count, width, corner.Y, height, height / 2 + size * BelowMiddle);
    }

    static float Width(List<Letter> letters, int first, int end)
    {
        float width = 0;
        for (int i = first; i < end; i++)
            width += Width(letters[i]);
        return width;
    }

    static float Width(Letter letter)
    {
        if (letter.Picture >= 0)
            return letter.Size * letter.Share;
        if (letter.Rune == '\n')
            return 0;
        return Faces.Find(letter.Rune, letter.Bold, letter.Western).Advance * letter.Size;
    }

    // ---- too long at the smallest size ----

    /// <summary>Ends with dots in the last line that there is room for.</summary>
    static TextLayout Shorten(List<Letter> letters, TextShape shape, float scale)
    {
        int low = 0, high = letters.Count - 1;      // the most letters that fit together with the dots
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (Break(Dotted(letters, middle), shape, scale).HasRoom(shape))
                low = middle;
            else
                high = middle - 1;
        }
        var shortened = Break(Dotted(letters, low), shape, scale);
        shortened.isShortened = true;
        return shortened;
    }

    static List<Letter> Dotted(List<Letter> letters, int count)
    {
        int kept = count;
        while (kept > 0 && letters[kept - 1].Rune is ' ' or '\n')
            kept--;
        var result = letters.GetRange(0, kept);
        var dot = letters[Math.Max(0, kept - 1)] with { Picture = -1, Source = letters[count].Source };
        if (LineBreaks.Ideographic(dot.Rune))
            result.Add(dot with { Rune = '…' });
        else
            for (int i = 0; i < 3; i++)
                result.Add(dot with { Rune = '.' });
        return result;
    }
}
