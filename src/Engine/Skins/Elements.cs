using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>What single elements have. All others are written as markup, see <see cref="Fragments"/>.</summary>
sealed partial class SkinBuilder
{
    delegate void Make(SkinBuilder builder, Tag tag, Node node, bool light);

    static readonly Dictionary<string, Make> Elements = new()
    {
        ["Node"] = (_, _, _, _) => { },
        ["Image"] = (_, tag, node, _) => Fill(tag, Attach(node, new Image())),
        ["Text"] = (_, tag, node, light) => Fill(tag, Attach(node, new Text()), light),
        ["Figure"] = (_, tag, node, _) => Attach(node, new Figure { Source = tag.Word("source") }),
        ["Button"] = AddButton,
        ["Column"] = (_, tag, node, _) => Fill(tag, Attach(node, new Column())),
        ["Row"] = (_, tag, node, _) => Fill(tag, Attach(node, new Row())),
        ["Grid"] = (_, tag, node, _) => Fill(tag, Attach(node, new Grid { Cell = tag.Pair("cell") ?? new(72), Columns = (int)(tag.Number("columns") ?? 0) })),
        ["Scroll"] = AddScroll,
        ["Toggle"] = AddToggle,
        ["ToggleGroup"] = (_, tag, node, _) => Attach(node, new ToggleGroup { MayBeNone = tag.Flag("none") ?? false }),
        ["Slider"] = AddSlider,
        ["Input"] = AddInput,
        ["DropDown"] = AddDropDown,
    };

    /// <summary>These draw on the object that they stand in and are no objects themselves.</summary>
    static readonly Dictionary<string, Make> Layers = new()
    {
        ["Frame"] = (_, tag, node, _) => Fill(tag, Attach(node, new Image { Decor = true, Area = AreaOf(tag, node.Size) })),
        ["Caption"] = (_, tag, node, light) => Fill(tag, Attach(node, new Text { Decor = true, Area = AreaOf(tag, node.Size) }), light),
    };

    static void Fill(Tag tag, Image image)
    {
        image.Sprite = tag.Word("sprite");
        image.Colour = Styles.Current.ColourOf(tag, "colour") ?? Colour.White;
        image.Fill = tag.Number("fill") ?? 1;
        image.FillSide = tag.Choice<Image.FillFrom>("from") ?? Image.FillFrom.Left;
        image.Grey = tag.Flag("grey") ?? false;
        image.TakesPointer = tag.Flag("touch");
    }

    static void Fill(Tag tag, Text text, bool light, string style = "body")
    {
        string? icon = Styles.Current.Apply(tag, text, light, style);
        icon = tag.Word("icon") is { Length: > 0 } own ? own : icon;
        text.Content = tag.Word("text") ?? "";
        text.Wrap = tag.Flag("wrap") ?? true;
        text.Plain = tag.Flag("plain") ?? false;
        text.TakesPointer = tag.Flag("touch");
        if (tag.Flag("fit") ?? true) text.Fit = (MathF.Min(14, text.FontSize), text.FontSize);
        foreach (string word in (tag.Word("align") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (word)
            {
                case "left": text.Align = Align.Left; break;
                case "centre" or "center": text.Align = Align.Centre; break;
                case "right": text.Align = Align.Right; break;
                case "top": text.VerticalAlign = VerticalAlign.Top; break;
                case "middle": text.VerticalAlign = VerticalAlign.Middle; break;
                case "bottom": text.VerticalAlign = VerticalAlign.Bottom; break;
                default: tag.Wrong("align", "made of left, centre or right, and top, middle or bottom"); break;
            }
        if (icon is not null) Attach(text.Node, TextIcon.Before(text, icon));
    }

    static void Fill(Tag tag, Arrangement list)
    {
        list.Gap = tag.Pair("gap") ?? Vector2.Zero;
        list.Align = tag.Choice<Align>("align") ?? Align.Left;
        list.Grows = tag.Flag("grows") ?? true;
        if (tag.Numbers("padding", 4) is [var left, var top, var right, var bottom]) list.Padding = (left, top, right, bottom);
    }

    static void AddButton(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        string look = tag.Word("look") ?? "";
        if (look != "") Attach(node, new Image { Decor = true, Sprite = $"button.{look}.normal" });
        if (tag.Has("text")) Fill(tag, Attach(node, new Text { Decor = true, Align = Align.Centre }), look == "primary", "button");
        if (tag.Word("sprite") is not null || look == "") Fill(tag, Attach(node, new Image()));
        Attach(node, new Button { Interactable = tag.Flag("usable") ?? true });
    }

    static void AddScroll(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        Attach(node, new Mask());
        Attach(node, new Image { Decor = true, TakesPointer = true });
        var scroll = Attach(node, new Scroll { Horizontal = tag.Flag("horizontal") ?? false, Vertical = tag.Flag("vertical") ?? true });
        builder.links.Add(() => scroll.Content = node.Children.FirstOrDefault()!);
    }

    static void AddToggle(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        var toggle = Attach(node, new Toggle { Interactable = tag.Flag("usable") ?? true });
        bool on = tag.Flag("on") ?? false;
        builder.links.Add(() =>
        {
            toggle.Mark = node.Find(tag.Word("mark") ?? "Checkmark");
            toggle.Group = node.GetInParents<ToggleGroup>();
            toggle.SetSilently(on);
        });
        tag.Word("mark");
    }

    static void AddSlider(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        var slider = Attach(node, new Slider { Interactable = tag.Flag("usable") ?? true, Least = tag.Number("least") ?? 0, Most = tag.Number("most") ?? 1, Whole = tag.Flag("whole") ?? false });
        slider.Value = tag.Number("value") ?? slider.Least;
        builder.links.Add(() =>
        {
            slider.Bar = node.Find("Fill")?.Get<Image>();
            slider.Knob = node.Find("Knob");
        });
    }

    static void AddInput(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        var input = Attach(node, new Input
        {
            DigitsOnly = tag.Flag("digits") ?? false, Password = tag.Flag("password") ?? false, Limit = (int)(tag.Number("limit") ?? 0),
        });
        builder.links.Add(() =>
        {
            input.Shown = node.Find("Text")?.Get<Text>();
            input.Hint = node.Find("Placeholder");
        });
    }

    static void AddDropDown(SkinBuilder builder, Tag tag, Node node, bool light)
    {
        var list = Attach(node, new DropDown());
        builder.links.Add(() => list.Caption = node.Find("Label")?.Get<Text>());
    }
}
