namespace Marrowgate.Engine;

public enum Align { Left, Centre, Right }
public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>
/// A text. Tags change colour and size inside it: &lt;color=#952d36&gt;..&lt;/color&gt;, &lt;size=20&gt;..&lt;/size&gt;,
/// &lt;b&gt;..&lt;/b&gt;; the inner one wins.
/// </summary>
public partial class Text : Graphic, IArranger
{
    string content = "";
    float fontSize = 16, paragraphGap;
    bool bold, wrap = true, plain, growsWide, growsHigh;
    Align align;
    VerticalAlign verticalAlign = VerticalAlign.Middle;
    (float Least, float Most)? fit;
    Colour? outline, shadow;

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (value == content)
                return;
            content = value;
            Stage.Offer(this);
            LayoutChanged();
        }
    }

    /// <summary>Waits to be offered for translation, see <see cref="Stage.Translate"/>.</summary>
    internal bool Unread;

    /// <summary>Tags and keys in it are shown as they stand: for a text that a player typed.</summary>
    public bool Plain { get => plain; set => SetLayout(ref plain, value); }

    /// <summary>A player's words, ready to stand in any text: no tag and no key is found in them.</summary>
    public static string Literal(string typed) => typed.AsTyped();

    /// <summary>The character that is drawn for one of the content.</summary>
    public static char Shown(char c) => TypedWords.Shown(c);

    public float FontSize { get => fontSize; set => SetLayout(ref fontSize, MathF.Max(1, value)); }
    public bool Bold { get => bold; set => SetLayout(ref bold, value); }
    public bool Wrap { get => wrap; set => SetLayout(ref wrap, value); }
    /// <summary>The air after each line break.</summary>
    public float ParagraphGap { get => paragraphGap; set => SetLayout(ref paragraphGap, value); }
    public Align Align { get => align; set => Set(ref align, value); }
    public VerticalAlign VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }

    /// <summary>Shrinks between these sizes until it fits its rectangle; dots when it still doesn't.</summary>
    public (float Least, float Most)? Fit { get => fit; set => SetLayout(ref fit, value); }

    /// <summary>A line around the letters.</summary>
    public Colour? Outline { get => outline; set => Set(ref outline, value); }
    /// <summary>A rim below the letters that lifts them off a picture.</summary>
    public Colour? Shadow { get => shadow; set => Set(ref shadow, value); }

    /// <summary>The object becomes as wide as the longest line.</summary>
    public bool GrowsWide { get => growsWide; set => SetGrowth(ref growsWide, value); }
    /// <summary>The object becomes as high as the text.</summary>
    public bool GrowsHigh { get => growsHigh; set => SetGrowth(ref growsHigh, value); }

    void SetLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        LayoutChanged();
    }

    void SetGrowth(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        if (Node is null)
            return;
        if (growsWide || growsHigh)
            Node.Arranger = this;
        else if (ReferenceEquals(Node.Arranger, this))
            Node.Arranger = null;
    }

    protected override void Created()
    {
        if (growsWide || growsHigh)
            Node.Arranger = this;       // a copy
    }

    protected override void Destroyed()
    {
        if (ReferenceEquals(Node.Arranger, this))
            Node.Arranger = null;
    }

    protected override void Copied()
    {
        if (!Unread)
            return;
        Unread = false;
        Stage.Offer(this);
    }

    /// <summary>Its own size may have changed, and with it the list that it stands in.</summary>
    protected virtual void LayoutChanged()
    {
        (markup, layout) = (null, null);
        LookChanged();
        if (Node is not null && Node.Arranger is not null)
            Node.ArrangementChanged();
    }

    void IArranger.Arrange()
    {
        // A text that has only a part of its object, beside an icon for example, makes room for the rest as well.
        var size = Node.Raw;
        var rest = size - Room;
        if (growsWide)
            size.X = Measure(new(float.PositiveInfinity)).X + rest.X;
        if (growsHigh)
            size.Y = Measure(size - rest).Y + rest.Y;
        Node.Resize(size);
    }
}
