/*
 * Turns the tags of a skin into components on nodes. Elements and Layers map a tag's name to a
 * Make, which attaches the components and sets them from the attributes, mostly through the
 * overloads of Fill. A Make may change the ground it gets by reference, so that texts inside a
 * control suit its face. Wrong values of as, grows and align are reported through the tag and
 * building goes on with a default. Links to nodes that may not exist yet are put off through
 * builder.links.
 */
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>What single elements have. All others are written as markup, see <see cref="Fragments"/>.</summary>
sealed partial class SkinBuilder
{
    /// <summary>What texts stand on: parchment and brass are light, and on a button they are centred.</summary>
    readonly record struct Ground(bool Light, bool Centred = false);

    /// <summary>
    /// The ground comes by reference so that an element can change it for its content; Dress does
    /// so for controls, while simple elements leave it as it is.
    /// </summary>
    delegate void Make(SkinBuilder builder, Tag tag, Node node, ref Ground ground);

    static readonly Dictionary<string, Make> Elements = new()
    {
        ["Node"] = (_, _, _, ref _) => { },
        ["Image"] = (_, tag, node, ref _) => Fill(tag, Attach(node, new Image())),
        ["Text"] = (_, tag, node, ref ground) => Fill(tag, Attach(node, TextOf(tag)), ground),
        ["Figure"] = (_, tag, node, ref _) =>
        {
            // Source is set before a clip is played, since the clip is started on the finished
            // figure.
            var figure = Attach(node, new Figure { Source = tag.Word("source") });
            if (tag.Word("clip") is { } clip)
                figure.Play(clip);
        },
        ["Column"] = (_, tag, node, ref _) => Fill(tag, Attach(node, new Column())),
        ["Row"] = (_, tag, node, ref _) => Fill(tag, Attach(node, new Row())),
        ["Grid"] = (_, tag, node, ref _) =>
            Fill(tag, Attach(node, new Grid { Cell = tag.Pair("cell") ?? new(72), Columns = (int)(tag.Number("columns") ?? 0) })),
        ["Scroll"] = AddScroll,
        ["Button"] = AddButton,
        ["Toggle"] = AddToggle,
        ["Slider"] = AddSlider,
        ["Input"] = AddInput,
        ["DropDown"] = AddDropDown,
    };

    /// <summary>These draw on the object that they stand in and are no objects themselves.</summary>
    static readonly Dictionary<string, Make> Layers = new()
    {
        ["Frame"] = (_, tag, node, ref _) =>
        {
            // Fill sets colour and pointer from the style and the sprite, so alpha and touch have
            // to come after it or they would be overwritten. Without touch, the sprite decides.
            var image = Attach(node, new Image { Decor = true, Area = AreaOf(tag, node.Size) });
            Fill(tag, image);
            image.Colour = image.Colour.WithAlpha(tag.Number("alpha") ?? 1);
            image.TakesPointer = tag.Flag("touch") ?? image.TakesPointer;
        },
        ["Caption"] = (_, tag, node, ref ground) =>
            Fill(tag, Attach(node, new Text { Decor = true, Area = AreaOf(tag, node.Size) }), ground),
        ["Shade"] = AddShade,
        ["Layers"] = (builder, tag, node, ref ground) =>
        {
            // Adds nothing itself: its children go straight onto the node around it, each with the
            // same ground.
            foreach (var child in tag.Children)
                builder.Add(child, node, ground);
        },
    };

    static void AddShade(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        var shade = Attach(node, new Shade
        {
            Decor = true, Everywhere = tag.Flag("everywhere") ?? false, TakesPointer = tag.Flag("touch"), Area = AreaOf(tag, node.Size),
            Colour = (Styles.Current.ColourOf(tag, "colour") ?? Colour.Black).WithAlpha(tag.Number("alpha") ?? 1),
        });
        // An Arrival that the node has already is kept, so it has to be attached before the shade
        // to count.
        if (shade.Everywhere && node.Get<Arrival>() is null)
            Attach(node, new Arrival { Rise = 0 });
    }

    static void Fill(Tag tag, Image image)
    {
        image.Sprite = tag.Word("sprite");
        image.TakesPointer = Styles.Current.Catches(image.Sprite);
        image.Colour = Styles.Current.ColourOf(tag, "colour") ?? Colour.White;
        image.Fill = tag.Number("fill") ?? 1;
        image.FillSide = tag.Choice<Image.FillFrom>("from") ?? Image.FillFrom.Left;
        image.Grey = tag.Flag("grey") ?? false;
        // Only a written stretch="no" keeps the shape; a missing flag is null, not false, and lets
        // the image stretch.
        image.KeepsShape = tag.Flag("stretch") == false;
    }

    /// <summary>as="MixText": a kind of text of the game's own.</summary>
    static Text TextOf(Tag tag)
    {
        // An empty name counts as none. A kind has to be a class derived from Text that can be
        // made without arguments; for any other name a plain Text stands in, so the rest of the
        // skin is still built.
        if (tag.Word("as") is not { Length: > 0 } name)
            return new();
        if (Skins.Components.TryGetValue(name, out var type) && type.IsSubclassOf(typeof(Text)))
            return (Text)Activator.CreateInstance(type)!;
        tag.Wrong("as", "the name of a kind of text");
        return new();
    }

    static void Fill(Tag tag, Text text, Ground ground, string style = "body")
    {
        string? icon = Styles.Current.Apply(tag, text, ground.Light, style);
        // The tag's own icon goes before that of the style, but an empty one doesn't remove it.
        icon = tag.Word("icon") is { Length: > 0 } own ? own : icon;
        text.Content = tag.Word("text") ?? "";
        text.Wrap = tag.Flag("wrap") ?? true;
        text.Plain = tag.Flag("plain") ?? false;
        text.ParagraphGap = tag.Number("paragraphs") ?? 0;
        var grows = tag.Word("grows");
        (text.GrowsWide, text.GrowsHigh) = (grows is "wide" or "both", grows is "high" or "both");
        // A wrong word is reported and makes the text grow in neither direction. As grows is then
        // not null, the text isn't fitted by default either.
        if (grows is not (null or "wide" or "high" or "both"))
            tag.Wrong("grows", "wide, high or both");
        float least = tag.Number("least") ?? 14;
        // Fits by default only what doesn't grow. The smallest size never exceeds the font's own:
        // 20 gives 14 to 20, but 12 gives 12 to 12. It reads FontSize, so the style has to be
        // applied before.
        if (tag.Flag("fit") ?? grows is null)
            text.Fit = (MathF.Min(least, text.FontSize), text.FontSize);
        (text.Align, text.VerticalAlign) = AlignOf(tag, ground.Centred ? Align.Centre : text.Align, text.VerticalAlign);
        if (icon is not null)
            Attach(text.Node, TextIcon.Before(text, icon));
        if (tag.Flag("plate") ?? false)
            text.Node.AttachBehind(new TextPlate { Decor = true, Sprite = "plate", Behind = text }, text);
    }

    /// <summary>
    /// Starts from the values passed in and changes only the direction that a word names: on a
    /// centred ground, align="top" stays centred, while "left top" doesn't. Of several words for
    /// one direction the last wins; unknown ones are reported and skipped.
    /// </summary>
    static (Align Across, VerticalAlign Down) AlignOf(Tag tag, Align across, VerticalAlign down)
    {
        foreach (string word in (tag.Word("align") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (word)
            {
                case "left":
                    across = Align.Left;
                    break;
                case "centre" or "center":
                    across = Align.Centre;
                    break;
                case "right":
                    across = Align.Right;
                    break;
                case "top":
                    down = VerticalAlign.Top;
                    break;
                case "middle":
                    down = VerticalAlign.Middle;
                    break;
                case "bottom":
                    down = VerticalAlign.Bottom;
                    break;
                default:
                    tag.Wrong("align", "made of left, centre or right, and top, middle or bottom");
                    break;
            }
        return (across, down);
    }

    static void Fill(Tag tag, Arrangement list)
    {
        list.Gap = tag.Pair("gap") ?? Vector2.Zero;
        list.Grows = tag.Flag("grows") ?? true;
        list.Scaled = tag.Flag("scaled") ?? false;
        list.Least = tag.Number("least") ?? 0;
        (list.Align, list.VerticalAlign) = AlignOf(tag, list.Align, list.VerticalAlign);
        // Padding is set only when there are exactly four numbers, in the order left, top, right,
        // bottom; otherwise the list keeps what it had.
        if (tag.Numbers("padding", 4) is [var left, var top, var right, var bottom])
            list.Padding = (left, top, right, bottom);
    }

    static void AddScroll(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        // Has no sprite, but takes the pointer, so that the gaps between the contents belong to
        // the scroll too.
        Attach(node, new Image { Decor = true, TakesPointer = true });
        var scroll = Attach(node, new Scroll { Horizontal = tag.Flag("across") ?? false, Vertical = tag.Flag("down") ?? true, TakesWheel = tag.Flag("wheel") ?? true });
        if (tag.Flag("clips") ?? true)
            Attach(node, new Mask());
        if (tag.Flag("bar") ?? false)
            AddScrollBar(node, scroll);
        string? content = tag.Word("content");
        builder.links.Add(() =>
        {
            // Without a name the first child is scrolled. This has to wait for the link, as the
            // children are not built when the scroll is made. If nothing is found, that is
            // reported and Content stays as it was.
            if ((content is null ? node.Children.FirstOrDefault() : node.Find(content)) is { } found)
                scroll.Content = found;
            else
                Tag.Report(tag.Place, $"<{tag.Name}> has no \"{content}\" to scroll");
        });
    }

    static void AddScrollBar(Node node, Scroll scroll)
    {
        // A strip 10 units wide along the right edge, over the full height: both anchors are at 1
        // across, and the left side is moved in by 10. The track is attached before the thumb,
        // which needs it.
        var edge = new Area(new(1, 0), Vector2.One, new(-10, 0), Vector2.Zero);
        var track = Attach(node, new Image { Decor = true, Sprite = "scroll.track", Area = edge });
        scroll.Bar = Attach(node, new ScrollBar { Decor = true, Sprite = "scroll.thumb", Of = scroll, Track = track });
    }
}
