using System.Numerics;

namespace Marrowgate.Engine;

public enum Align { Left, Centre, Right }
public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>
/// A text. Tags change colour and size inside it: &lt;color=#952d36&gt;..&lt;/color&gt;, &lt;size=20&gt;..&lt;/size&gt;,
/// &lt;b&gt;..&lt;/b&gt;; the inner one wins.
/// </summary>
public class Text : Graphic
{
    string content = "";
    float fontSize = 16;
    bool bold, wrap = true, plain;
    Align align;
    VerticalAlign verticalAlign = VerticalAlign.Middle;
    (float Least, float Most)? fit;
    Colour? outline, shadow;
    float lineSpacing = 1;

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (value == content) return;
            content = value;
            Unread = true;
            LayoutChanged();
        }
    }

    /// <summary>The content has changed since the screen last translated its texts.</summary>
    public bool Unread { get; set; } = true;

    /// <summary>Tags and keys in it are shown as they stand: for everything that players typed.</summary>
    public bool Plain { get => plain; set => SetLayout(ref plain, value); }

    public float FontSize { get => fontSize; set => SetLayout(ref fontSize, value); }
    public bool Bold { get => bold; set => SetLayout(ref bold, value); }
    public bool Wrap { get => wrap; set => SetLayout(ref wrap, value); }
    public Align Align { get => align; set => SetLayout(ref align, value); }
    public VerticalAlign VerticalAlign { get => verticalAlign; set => SetLayout(ref verticalAlign, value); }
    public float LineSpacing { get => lineSpacing; set => SetLayout(ref lineSpacing, value); }

    /// <summary>Shrinks between these sizes until it fits its rectangle; dots when it still doesn't.</summary>
    public (float Least, float Most)? Fit { get => fit; set => SetLayout(ref fit, value); }

    public Colour? Outline { get => outline; set => Set(ref outline, value); }
    public Colour? Shadow { get => shadow; set => Set(ref shadow, value); }

    void SetLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        LayoutChanged();
    }

    /// <summary>Its own size may have changed, and with it the list that it stands in.</summary>
    protected virtual void LayoutChanged()
    {
        LookChanged();
        if (Node is not null && Node.Arranger is not null) Node.ArrangementChanged();
    }
}
