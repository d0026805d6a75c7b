/*
 * Builds buttons, toggles, sliders, input fields and drop-downs on a node from the attributes of a
 * tag. Each method attaches its control and passes it to Dress, which adds the face, words or icon
 * and the ControlLook, and changes the ground for what stands on the control. What has to be
 * looked up among other nodes goes into builder.links, to be run once those exist. The order of
 * attaching matters, since the control's Face is the first image of the node that has a sprite.
 */
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Elements that can be used.</summary>
sealed partial class SkinBuilder
{
    static void AddButton(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        // costs="stack" sets both Costs and UsesUp; any other value is read as a flag and sets
        // Costs alone.
        bool usesUp = tag.Word("costs") == "stack";
        var button = new Button { Free = tag.Flag("free") ?? false, Costs = usesUp || (tag.Flag("costs") ?? false), UsesUp = usesUp };
        var words = Dress(builder, tag, node, Attach(node, button), ref ground);
        if (tag.Word("sprite") is { } sprite)
            Attach(node, new Image { Sprite = sprite });
        if (words is null || !tag.Children.Exists(c => c.Name == "Text" && !c.Has("box")))
            return;
        // A price or the like after the words.
        Attach(node, new Line { Words = words });
        // With grows set, Fill no longer fits the text to its box by default, so a price keeps its
        // font size. A child's own grows is kept.
        foreach (var child in tag.Children)
            if (child.Name == "Text" && !child.Has("grows"))
                child.Attributes.Add(new("grows", "both", child.Place));
    }

    /// <summary>Gives a control its face, its words and a component that shows its state with them.</summary>
    static Text? Dress(SkinBuilder builder, Tag tag, Node node, Control control, ref Ground ground)
    {
        control.Interactable = tag.Flag("usable") ?? true;
        control.LooksDown = tag.Flag("down") ?? false;
        var look = Styles.Current.LookOf(tag);
        if (look is not null)
            Attach(node, new Image { Decor = true, Stays = control is Button, Sprite = $"{look.Sprites}.{control.State}", Area = FaceArea(look) });
        // Only a style whose face fills the control centres its texts. Beside a face of fixed size
        // they are not centred, and without a style the light of the ground below is kept.
        ground = new(look?.Light ?? ground.Light, Centred: look is { Face: null });

        // Text goes before icon: with both, the icon is left to Fill, which puts it with the
        // words; alone, it is a picture in the middle. Null tells AddButton that there are no
        // words to line up.
        Text? words = null;
        if (tag.Has("text"))
            words = AddWords(tag, node, look, ground);
        else if (tag.Has("icon"))
            Attach(node, new Image { Decor = true, Sprite = tag.Word("icon"), Area = InMiddle(node.Size) });
        control.Look = Attach(node, new ControlLook
        {
            Sprites = look?.Sprites ?? "", On = look?.On, Off = look?.Off ?? Styles.Current.ColourOf("earth"),
            Name = look?.Name ?? "", Shine = look?.Shine ?? (!tag.Has("frame") ? ControlLook.OnPicture : ground.Light ? ControlLook.OnLight : ControlLook.OnDark),
        });
        // Put off, as callers may attach more images after Dress: a button without style, text or
        // icon gets its face from its own sprite that way.
        builder.links.Add(() => control.Look.Face = node.Parts.ToArray().OfType<Image>().FirstOrDefault(image => image.Sprite is not null));
        return words;
    }

    /// <summary>
    /// A face of fixed size stands at the left; a wider one fills the node and goes beyond its
    /// right edge by Wider units; otherwise the image gets no area of its own.
    /// </summary>
    static Area? FaceArea(Look look) =>
        look.Face is { } size ? AtLeft(size) : look.Wider > 0 ? new(Vector2.Zero, Vector2.One, Vector2.Zero, new(look.Wider, 0)) : null;

    static Text AddWords(Tag tag, Node node, Look? look, Ground ground)
    {
        float left = look?.Face is { } face ? face.X + 10 : 12, right = look?.Face is null ? 12 : 0;
        // Leaves a strip 41 units high in the middle: a node of 81 gives up 20 above and 20 below,
        // one of 41 or less nothing.
        float above = MathF.Max(0, (node.Height - 41) / 2);
        var words = Attach(node, new Text { Decor = true, Area = new(Vector2.Zero, Vector2.One, new(left, above), new(-right, -above)) });
        Fill(tag, words, ground, look?.Style ?? "button");
        // Lower buttons have smaller words. There is room for two lines, but only of the smallest size.
        words.FontSize = MathF.Min(words.FontSize, MathF.Max(14, MathF.Floor(node.Height * 0.44f)));
        // Replaces the range that Fill may have set, which still ends at the size before it was
        // lowered. A node 40 high allows at most 17 (40 * 0.44 = 17.6, rounded down), so the range
        // is 14 to 17; a style of size 12 stays at 12.
        words.Fit = (MathF.Min(14, words.FontSize), words.FontSize);
        return words;
    }

    static Area AtLeft(Vector2 size) => new(new(0, 0.5f), new(0, 0.5f), new(0, -size.Y / 2), new(size.X, size.Y / 2));

    /// <summary>
    /// A square around the middle, sized by the shorter side: in a room of 100 by 40, half is 12
    /// (12.4 rounded) and the icon 24 wide.
    /// </summary>
    static Area InMiddle(Vector2 room)
    {
        var half = new Vector2(MathF.Round(MathF.Min(room.X, room.Y) * 0.31f));
        return new(new(0.5f), new(0.5f), -half, half);
    }

    static void AddToggle(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        var toggle = Attach(node, new Toggle());
        Dress(builder, tag, node, toggle, ref ground);
        bool on = tag.Flag("on") ?? false;
        string mark = tag.Word("mark") ?? "Select";
        builder.links.Add(() =>
        {
            // Mark and group come before the state, so that the toggle has both when it is
            // switched.
            toggle.Mark = Follow(node, mark);
            toggle.Group = node.GetInParents<ToggleGroup>();
            toggle.SetSilently(on);
        });
    }

    static void AddSlider(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        const float inset = 3;
        var slider = new Slider { Least = tag.Number("least") ?? 0, Most = tag.Number("most") ?? 1, Whole = tag.Flag("whole") ?? false };
        // Needs Least first, as that is the default: least="5" without a value starts at 5.
        slider.Value = tag.Number("value") ?? slider.Least;
        string? bar = tag.Word("bar"), knob = tag.Word("knob");
        // A band around the middle line, drawn in by the same amount on each side: Groove(0) is 18
        // high and as wide as the node, Groove(3) is 12 high and 3 shorter at either end.
        Area Groove(float by) => new(new(0, 0.5f), new(1, 0.5f), new(by, -9 + by), new(-by, 9 - by));
        Attach(node, new Image { Decor = true, Sprite = "bar.track", Area = Groove(0) });
        if (bar is null)
            slider.Bar = Attach(node, new Image { Decor = true, Sprite = "bar.brass", Area = Groove(inset) });
        var ownKnob = knob is null ? Attach(node, new SliderKnob { Decor = true, Sprite = "slider.knob", Of = slider }) : null;
        Attach(node, slider);
        Dress(builder, tag, node, slider, ref ground);
        builder.links.Add(() =>
        {
            // Has to run after the link of Dress, which finds the track as the first image with a
            // sprite. The slider's own knob takes its place as Face; with a knob given by name,
            // the track stays.
            slider.Look!.Face = ownKnob ?? slider.Look.Face;
            if (bar is not null)
                slider.Bar = node.Find(bar)?.Get<Image>();
            if (knob is not null)
                slider.Knob = node.Find(knob);
        });
    }

    static void AddInput(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        var input = Attach(node, new Input
        {
            DigitsOnly = tag.Flag("digits") ?? false, IsAmount = tag.Flag("amount") ?? false, Password = tag.Flag("password") ?? false,
            ManyLines = tag.Flag("lines") ?? false, IsDraft = tag.Flag("draft") ?? false, Limit = (int)(tag.Number("limit") ?? 0),
        });
        string hint = tag.Word("hint") ?? "", text = tag.Word("text") ?? "";
        // Otherwise Dress would make a label of the content, next to the text that shows what is
        // typed.
        tag.Attributes.RemoveAll(a => a.Name == "text");
        Dress(builder, tag, node, input, ref ground);
        ground = ground with { Centred = false };
        Attach(node, new Mask());
        input.Marks = Attach(node, new TypingMarks { Decor = true });

        string place = input.ManyLines ? "top" : "middle";
        // The last word for a direction wins in AlignOf, so the field decides the height:
        // align="right top" on a field of one line becomes "right top middle", which is right and
        // middle.
        builder.AddPart(tag, node, ground, "Placeholder", ("text", hint), ("style", $"{tag.Word("style")} earth"), ("align", $"{tag.Word("align")} {place}"));
        builder.AddPart(tag, node, ground, "Text", ("plain", "yes"), ("fit", "no"), ("style", tag.Word("style") ?? ""), ("align", $"{tag.Word("align")} {place}"));
        (input.Hint, input.Shown) = (node.Need("Placeholder"), node.Need<Text>("Text"));
        input.Marks.Of = input.Shown;
        // Only now, when the parts that show hint and content are built and linked.
        input.Content = text;
        if (tag.Word("enter") is { } button)
            builder.Set(tag, input, nameof(Input.Submits), button);
    }

    /// <summary>A text inside a field, unless its skin brings its own.</summary>
    void AddPart(Tag tag, Node node, Ground ground, string name, params (string Name, string Value)[] attributes)
    {
        var own = tag.Children.Find(c => c.Word("name") == name);
        // It is built here by Add, and would be built again if it stayed among the children.
        if (own is not null)
            tag.Children.Remove(own);
        var part = own ?? new Tag("Text", tag.Place);
        if (!part.Has("name"))
            part.Attributes.Add(new("name", name, tag.Place));
        // Leaves 12 units at the sides and 4 above and below: a field of 200 by 40 gives "12 4 176
        // 32". What the skin has written itself is not replaced, here or below.
        if (!part.Has("box"))
            part.Attributes.Add(new("box", FormattableString.Invariant($"12 4 {node.Width - 24} {node.Height - 8}"), tag.Place));
        if (!part.Has("pin"))
            part.Attributes.Add(new("pin", "fill", tag.Place));
        foreach (var (key, value) in attributes)
            if (!part.Has(key))
                part.Attributes.Add(new(key, value, tag.Place));
        Add(part, node, ground);
    }

    static void AddDropDown(SkinBuilder builder, Tag tag, Node node, ref Ground ground)
    {
        var list = Attach(node, new DropDown());
        list.Options.AddRange((tag.Word("options") ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries));
        Attach(node, new Image { Decor = true, Sprite = "dropdown" });
        Dress(builder, tag, node, list, ref ground);
        ground = ground with { Centred = false };
        list.Caption = Attach(node, new Text { Decor = true, Area = new(Vector2.Zero, Vector2.One, new(14, 0), new(-46, 0)) });
        Fill(tag, list.Caption, ground);
        // A list from the skin is still to be built, so the link below looks for either kind by
        // the name List.
        if (!tag.Children.Exists(c => c.Word("name") == "List"))
            builder.Add(new("Choices", tag.Place) { Attributes = [new("name", "List", tag.Place)] }, node, new());
        builder.links.Add(() => list.List = node.Find("List"));
        list.Value = (int)(tag.Number("value") ?? 0);
    }
}
