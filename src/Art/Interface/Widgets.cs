/*
 * Draws the parts of the interface in code and lists them in All, each a Sprite with a name, a
 * size, its slices and a painter. States turns one painter into a sprite for each State, and
 * Buttons feeds it PaintButton with a material. A painter gets the canvas and the box to fill, and
 * lays its layers from back to front, so the order of its calls decides what stays visible.
 * PaintGroove, PaintRow, PaintInput, PaintButton and PaintKnob also serve as the ground or a part
 * of other painters.
 */
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

/// <summary>
/// The names matter beyond the code: States puts them, in lower case, at the end of sprite names,
/// as in button.primary.pressed. Renaming a member renames sprites, and a new one adds a sprite to
/// each set that States makes.
/// </summary>
public enum State { Normal, Pressed, Disabled }

/// <summary>Frames, buttons and the other parts that styles.xml gives its looks by. Text and icons are drawn on top by the layout.</summary>
public static class Widgets
{
    /// <summary>How solid bars and counters are: the names on a map beneath must not show through their words.</summary>
    const float OverMaps = 0.98f;

    /// <summary>
    /// Each read builds the list anew. The numbers after a name begin with width, height and the
    /// slices across and down, in the order in which States passes them on. A change to a painter's
    /// corners or marks has to be checked against these slices.
    /// </summary>
    public static IEnumerable<Sprite> All =>
    [
        // Frames
        new("window", 112, 112, 44, 44, 16, PaintWindow),
        new("ribbon", 128, 48, 48, 0, 8, (c, box) => c.Ribbon(box, Vermilion)),
        new("panel.parchment", 48, 48, 18, 18, 2, PaintParchment),
        new("panel.dark", 32, 32, 12, 12, 2, PaintDark),
        new("panel.hud", 32, 32, 12, 12, 4, PaintHud),
        new("row.normal", 64, 56, 16, 20, 4, (c, box) => PaintRow(c, box, Wood.Mix(LacquerDark, 0.4f), BrassDark)),
        new("row.selected", 64, 56, 16, 20, 4, PaintSelectedRow),
        new("row.locked", 64, 56, 16, 20, 4, (c, box) => PaintRow(c, box, Lacquer, WoodDark)),

        // Buttons
        .. Buttons("button.primary", 56, 48, Brass),
        .. Buttons("button.secondary", 56, 48, Indigo),
        .. Buttons("button.danger", 56, 48, Vermilion),
        .. Buttons("button.quiet", 56, 48, Lacquer),
        .. Buttons("button.small", 44, 36, Jade),
        .. States("button.round", 56, 56, 0, 0, PaintRound),
        .. States("button.close", 44, 44, 0, 0, (c, box, s) => PaintSign(c, box, s, Vermilion, Glyph.Cross)),
        .. States("button.back", 44, 44, 0, 0, (c, box, s) => PaintSign(c, box, s, Lacquer, Glyph.Left)),

        // Choices
        new("tab.on", 56, 44, 18, 14, 4, (c, box) => PaintTab(c, box, true)),
        new("tab.off", 56, 44, 18, 14, 4, (c, box) => PaintTab(c, box, false)),
        new("toggle.on", 60, 32, 0, 0, 4, (c, box) => PaintToggle(c, box, true)),
        new("toggle.off", 60, 32, 0, 0, 4, (c, box) => PaintToggle(c, box, false)),
        new("check.on", 28, 28, 0, 0, 4, (c, box) => PaintCheck(c, box, true)),
        new("check.off", 28, 28, 0, 0, 4, (c, box) => PaintCheck(c, box, false)),
        new("input.normal", 40, 44, 14, 16, 4, (c, box) => PaintInput(c, box, false)),
        new("input.focus", 40, 44, 14, 16, 4, (c, box) => PaintInput(c, box, true)),
        new("dropdown", 88, 44, 42, 16, 4, PaintDropDown),

        // Amounts
        new("bar.track", 32, 18, 10, 8, 2, PaintTrack),
        Bar("jade", Jade), Bar("brass", Brass), Bar("vermilion", Vermilion), Bar("indigo", Indigo),
        new("slider.knob", 28, 28, 0, 0, 4, PaintKnob),
        new("scroll.track", 10, 32, 0, 10, 1, (c, box) => PaintGroove(c, Rounded(box, 5))),
        new("scroll.thumb", 10, 48, 0, 20, 1, PaintThumb),
        new("pill", 48, 32, 18, 0, 4, PaintPill),
        new("tag", 40, 24, 14, 0, 4, PaintPill),
        new("badge.count", 24, 22, 10, 0, 3, (c, box) => PaintAlert(c, Rounded(box, 11))),
        new("badge.dot", 14, 14, 0, 0, 3, (c, box) => PaintAlert(c, Disc(box.MidX, box.MidY, 7))),

        // Notes and ornaments
        new("tooltip", 48, 48, 16, 16, 12, PaintTooltip),
        new("tooltip.pointer", 24, 13, 0, 0, 0, PaintPointer),
        new("bubble", 48, 56, 0, 0, 6, PaintBubble),
        new("tip.strip", 240, 44, 110, 0, 0, PaintTipStrip),
        new("divider", 128, 12, 60, 0, 0, PaintDivider),
        new("head", 88, 88, 0, 0, 8, PaintHead),
        .. Enumerable.Range(1, 6).Select(rarity =>
            new Sprite($"slot.{rarity}", 72, 72, 0, 0, 4, (c, box) => PaintSlot(c, box, rarity))),
    ];

    /// <summary>
    /// Runs over the enum in the order of its values, so one call gives the normal, the pressed and
    /// the disabled sprite. The painter receives the state and alone decides how they differ.
    /// </summary>
    static IEnumerable<Sprite> States(string name, int width, int height, int sliceX, int sliceY, Action<SKCanvas, SKRect, State> paint) =>
        Enum.GetValues<State>().Select(state =>
            new Sprite($"{name}.{state.ToString().ToLowerInvariant()}", width, height, sliceX, sliceY, 6, (c, box) => paint(c, box, state)));

    /// <summary>
    /// Slices of 18 and 14 suit the smallest size used here: 44 by 36 leaves a middle of 8 by 8.
    /// </summary>
    static IEnumerable<Sprite> Buttons(string name, int width, int height, Material material) =>
        States(name, width, height, 18, 14, (c, box, state) => PaintButton(c, box, state, material));

    static Sprite Bar(string name, Material material) => new($"bar.{name}", 24, 12, 8, 5, 0, (c, box) => PaintBar(c, box, material));

    static void PaintWindow(SKCanvas canvas, SKRect box)
    {
        var body = Rounded(box, 5);
        canvas.Shadow(body, 10, 0.6f);
        // The ink goes down before the fill, which then covers whatever part of the line lies
        // inside the body. The other painters that draw a line and then fill the same shape rely
        // on this too.
        canvas.Line(body, Ink, 2);
        canvas.Fill(body, Down(box, LacquerLight, LacquerLight.Mix(LacquerDark, 0.6f), LacquerDark));
        canvas.Rim(body, 3, Brass);
        canvas.Line(Rounded(box.Shrink(3.5f), 3), Ink.Fade(0.7f), 1);
        canvas.Line(Scooped(box.Shrink(9.5f), 9), BrassDark.Fade(0.75f), 1);
        // The mounts come last, as they lie over the rim and both inner lines. Their 32 units stay
        // within the window's slices of 44.
        canvas.CornerMounts(box, 32);
    }

    static void PaintParchment(SKCanvas canvas, SKRect box)
    {
        var sheet = Rounded(box, 4);
        canvas.Line(sheet, Ink.Fade(0.8f), 2);
        canvas.Fill(sheet, Down(box, ParchmentLight, ParchmentLight.Mix(ParchmentDark, 0.45f)));
        canvas.Hollow(sheet, 3, 0.22f);
        canvas.Line(Scooped(box.Shrink(5.5f), 6), EarthDark.Fade(0.45f), 1);
    }

    static void PaintDark(SKCanvas canvas, SKRect box)
    {
        PaintGroove(canvas, Rounded(box, 4));
        // A negative shrink widens the box by half a unit, and the radius grows from 4 to 4.5 with
        // it, so the line runs around the groove and not over its hollow.
        canvas.Line(Rounded(box.Shrink(-0.5f), 4.5f), WoodDark.Fade(0.8f), 1);
    }

    /// <summary>
    /// Takes a finished path instead of a box, so that the dark panel, the scroll track and the bar
    /// track can share one look with different corners.
    /// </summary>
    static void PaintGroove(SKCanvas canvas, SKPath shape)
    {
        canvas.Fill(shape, Ink.Mix(LacquerDark, 0.35f));
        canvas.Hollow(shape, 3, 0.7f);
    }

    static void PaintHud(SKCanvas canvas, SKRect box)
    {
        var plate = Rounded(box, 5);
        canvas.Shadow(plate, 3, 0.35f);
        canvas.Fill(plate, LacquerDark.Fade(OverMaps));
        canvas.Line(Rounded(box.Shrink(0.5f), 4.5f), BrassDark.Fade(0.8f), 1);
    }

    static void PaintRow(SKCanvas canvas, SKRect box, Material material, SKColor rim)
    {
        var plank = Rounded(box, 4);
        canvas.Shadow(plank, 2.5f, 0.45f);
        // The face runs from near the shade tone into ink, and the light tone appears only in the
        // bevel. That keeps rows darker than buttons of the same material.
        canvas.Fill(plank, Down(box, material.Shade.Mix(material.Base, 0.35f), material.Shade, material.Shade.Mix(Ink, 0.18f)));
        canvas.Bevel(plank, 1, material.Light.Fade(0.35f), Ink.Fade(0.5f));
        canvas.Line(Rounded(box.Shrink(0.5f), 3.5f), rim.Fade(0.55f), 1);
    }

    static void PaintSelectedRow(SKCanvas canvas, SKRect box)
    {
        PaintRow(canvas, box, Wood.Mix(BrassMid, 0.28f), BrassLight);
        canvas.Rim(Rounded(box, 4), 2.5f, Brass);
        // The marker is 4 wide and leaves 10 free above and below: a row of 56 gets a strip of 36.
        // Both round ends lie within the slices of 20, and its width, from 5 to 9, within the 16
        // at the left. A box must be higher than 20 to show it.
        canvas.Fill(Rounded(Box(box.Left + 5, box.Top + 10, 4, box.Height - 20), 2), BrassLight);
    }

    static void PaintButton(SKCanvas canvas, SKRect box, State state, Material material)
    {
        // Dulling the material first lets the face below follow without a case of its own.
        if (state == State.Disabled)
            material = material.Mix(LacquerLight, 0.72f);
        // Brass is compared by its three tones, since Material is a record. A brass button gets a
        // brighter rim because the usual one would have the very tones of its face.
        var rim = state == State.Disabled ? Brass.Mix(LacquerLight, 0.7f) : material == Brass ? new(Snow, BrassLight, BrassDark) : Brass;
        // The box is a struct, so the shift moves this copy only. Plate, gradient and inner line
        // follow it, but a caller that draws on top has to add the same 1 itself, as PaintSign
        // does.
        if (state == State.Pressed)
            box.Offset(0, 1);
        var plate = Scooped(box, 6);
        if (state == State.Normal)
            canvas.Shadow(plate, 4, 0.55f);
        canvas.Line(plate, Ink, 2);
        canvas.Fill(plate, FaceOf(box, state, material));
        if (state == State.Pressed)
            canvas.Hollow(plate, 5, 0.45f);
        canvas.Rim(plate, 2, rim);
        if (state == State.Normal)
            canvas.Line(Scooped(box.Shrink(3), 6), material.Shade.Fade(0.55f), 1);
    }

    /// <summary>
    /// A normal face falls from light to dark, while pressed and disabled ones grow lighter towards
    /// the foot, from 0.35 to 0.6 of the base tone. That turn makes them look sunk.
    /// </summary>
    static SKShader FaceOf(SKRect box, State state, Material material) => state == State.Normal
        ? Down(box, material.Light.Mix(material.Base, 0.35f), material.Base, material.Base.Mix(material.Shade, 0.55f))
        : Down(box, material.Shade.Mix(material.Base, 0.35f), material.Shade.Mix(material.Base, 0.6f));

    static void PaintRound(SKCanvas canvas, SKRect box, State state)
    {
        // The radius comes from the width alone, so the box has to be square. Pressing lowers the
        // disc by 1 but leaves the gradient in place, as that is laid over the unmoved box.
        var (x, y, radius) = (box.MidX, box.MidY + (state == State.Pressed ? 1 : 0), box.Width / 2);
        var disc = Disc(x, y, radius);
        // Unlike PaintButton, this keeps the shadow when disabled and drops it only when pressed.
        if (state != State.Pressed)
            canvas.Shadow(disc, 4, 0.55f);
        canvas.Line(disc, Ink, 2);
        canvas.Fill(disc, Slanted(box, Lacquer.Light, LacquerLight, LacquerDark));
        canvas.Rim(disc, 3, state == State.Disabled ? Brass.Mix(LacquerLight, 0.65f) : Brass);
        canvas.Line(Disc(x, y, radius - 3.5f), Ink.Fade(0.7f), 1);
        if (state == State.Pressed)
            canvas.Hollow(Disc(x, y, radius - 3), 5, 0.7f);
    }

    static void PaintSign(SKCanvas canvas, SKRect box, State state, Material material, SKPath sign)
    {
        PaintButton(canvas, box, state, material);
        var lift = state == State.Pressed ? 1 : 0;
        var color = state == State.Disabled ? EarthDark : Snow;
        // A dark copy, 0.7 to the right and 1.4 lower, goes first so that the sign stands out from
        // any material. Both copies share the lift and stay together when pressed.
        Glyph.Draw(canvas, sign, box.MidX + 0.7f, box.MidY + 1.4f + lift, 24, Ink.Fade(0.6f));
        Glyph.Draw(canvas, sign, box.MidX, box.MidY + lift, 24, color);
    }

    static void PaintTab(SKCanvas canvas, SKRect box, bool on)
    {
        canvas.Save();
        // The clip ends at the foot of the box but leaves 4 units free on the other sides for line
        // and rim.
        canvas.ClipRect(new(box.Left - 4, box.Top - 4, box.Right + 4, box.Bottom));
        // The shape runs 10 past the foot, more than its radius of 7, so the clip cuts off the
        // lower corners and the lower edge and the tab stands open below. A tab that is off starts
        // 4 lower and looks shorter than its neighbour.
        var tab = Rounded(new(box.Left, on ? box.Top : box.Top + 4, box.Right, box.Bottom + 10), 7);
        canvas.Line(tab, Ink, 2);
        canvas.Fill(tab, on ? Down(box, Snow, ParchmentLight) : Down(box, WoodDark, LacquerLight));
        if (on)
            canvas.Rim(tab, 2.5f, new(BrassLight, BrassMid, BrassMid));
        else
            canvas.Line(Rounded(new(box.Left + 0.5f, box.Top + 4.5f, box.Right - 0.5f, box.Bottom + 10), 6.5f), BrassDark.Fade(0.8f), 1);
        canvas.Restore();
    }

    static void PaintToggle(SKCanvas canvas, SKRect box, bool on)
    {
        var groove = Rounded(box.Shrink(2), box.Height / 2 - 2);
        canvas.Line(groove, BrassDark, 2);
        canvas.Fill(groove, on ? Down(box, JadeDark, JadeMid) : Down(box, Ink, LacquerLight));
        canvas.Hollow(groove, 3, 0.5f);
        // On a box 60 wide the knob's square spans 29 to 61 when on and -1 to 31 when off. Shrunk
        // by 1 it becomes 30 to 60 or 0 to 30, flush with either end.
        PaintKnob(canvas, Box(on ? box.Right - 31 : box.Left - 1, box.Top, 32, 32).Shrink(1));
    }

    static void PaintKnob(SKCanvas canvas, SKRect box)
    {
        var disc = Disc(box.MidX, box.MidY, box.Width / 2 - 1);
        canvas.Shadow(disc, 3);
        canvas.Solid(disc, Brass, 1, 1.5f);
        // The glyph's middle is at 12,12, hence the move by the box's middle less 12. Equal
        // positive factors make Mirrored a plain scaling about that middle: the diamond's half
        // width of 8 becomes 4.4.
        canvas.Solid(Glyph.Diamond.Moved(box.MidX - 12, box.MidY - 12).Mirrored(0.55f, 0.55f, box.MidX, box.MidY), Vermilion, 0.7f, 1);
    }

    static void PaintCheck(SKCanvas canvas, SKRect box, bool on)
    {
        var well = Rounded(box.Shrink(1), 4);
        canvas.Line(well, Ink, 2);
        canvas.Fill(well, Down(box, ParchmentDark, ParchmentLight));
        canvas.Hollow(well, 2.5f, 0.35f);
        canvas.Rim(well, 2, Brass);
        if (!on)
            return;
        Glyph.Draw(canvas, Glyph.Check, box.MidX, box.MidY, 22, JadeDark);
    }

    static void PaintInput(SKCanvas canvas, SKRect box, bool focus)
    {
        var well = Rounded(box, 4);
        canvas.Fill(well, Ink.Mix(LacquerDark, 0.5f).Fade(0.94f));
        canvas.Hollow(well, 4, 0.7f);
        // Focus replaces the thin line with a rim and leaves the size alone, so the two sprites
        // can be swapped without a shift.
        if (focus)
            canvas.Rim(well, 2, Brass);
        else
            canvas.Line(Rounded(box.Shrink(0.5f), 3.5f), BrassDark, 1);
    }

    static void PaintDropDown(SKCanvas canvas, SKRect box)
    {
        PaintInput(canvas, box, false);
        // The cap spans 40 to 4 units from the right edge, which puts its middle at 22, where the
        // arrow is drawn. The sprite's slice of 42 holds it whole.
        var cap = Scooped(new SKRect(box.Right - 40, box.Top + 4, box.Right - 4, box.Bottom - 4), 4);
        canvas.Solid(cap, Brass, 0.7f, 1.2f);
        Glyph.Draw(canvas, Glyph.Down, box.Right - 22, box.MidY + 1, 20, Ink);
    }

    static void PaintTrack(SKCanvas canvas, SKRect box)
    {
        var groove = Rounded(box, 9);
        PaintGroove(canvas, groove);
        canvas.Line(Rounded(box.Shrink(0.5f), 8.5f), BrassDark, 1);
    }

    static void PaintBar(SKCanvas canvas, SKRect box, Material material)
    {
        var bar = Rounded(box, 6);
        canvas.Fill(bar, Down(box, material.Base, material.Base.Mix(material.Shade, 0.4f), material.Shade));      // deep, for white digits on it
        // The gloss stops 4 short of both ends, where the bar's radius of 6 already curves away
        // from the top.
        canvas.Fill(Rounded(new(box.Left + 4, box.Top + 0.8f, box.Right - 4, box.Top + 1.8f), 0.5f), material.Light.Fade(0.8f));
    }

    static void PaintThumb(SKCanvas canvas, SKRect box)
    {
        var thumb = Rounded(box.Shrink(1), 4);
        canvas.Line(thumb, Ink, 1);
        // Shaded across, not down, because the thumb stands upright and is stretched along its
        // height.
        canvas.Fill(thumb, Across(box, BrassLight, BrassMid, BrassDark));
    }

    static void PaintPill(SKCanvas canvas, SKRect box)
    {
        // Half the height as radius gives round ends at any size: 16 for the pill and 12 for the
        // tag, inside their slices of 18 and 14.
        var pill = Rounded(box, box.Height / 2);
        canvas.Shadow(pill, 3, 0.4f);
        canvas.Fill(pill, Down(box, Ink.Fade(OverMaps), LacquerDark.Fade(OverMaps)));
        canvas.Line(Rounded(box.Shrink(0.5f), box.Height / 2 - 0.5f), BrassDark, 1);
    }

    static void PaintAlert(SKCanvas canvas, SKPath shape)
    {
        canvas.Shadow(shape, 2, 0.5f);
        // The gradient is laid over the path's own bounds, as the caller hands over a rounded box
        // or a disc and no rectangle.
        canvas.Fill(shape, Slanted(shape.Bounds, VermilionLight, Loss.Mix(VermilionMid, 0.5f), VermilionMid));
        canvas.Line(shape, Snow, 1.5f);
    }

    static void PaintTooltip(SKCanvas canvas, SKRect box)
    {
        var bubble = Rounded(box, 6);
        canvas.Shadow(bubble, 7, 0.6f);
        canvas.Fill(bubble, Down(box, LacquerLight, LacquerDark));
        canvas.Line(Rounded(box.Shrink(0.75f), 5.25f), BrassMid, 1.5f);
    }

    static void PaintPointer(SKCanvas canvas, SKRect box)
    {
        // These coordinates are made for the 24 by 13 given in All and take nothing from the box,
        // so another size needs another path. The fill matches the lowest tone of the tooltip.
        canvas.Fill(Svg("M1,0 L12,12 L23,0 Z"), LacquerDark);
        // Left open at the top, so no brass line parts the pointer from the tooltip above it.
        canvas.Line(Svg("M2,1 L12,11.5 L22,1"), BrassMid, 1.5f);
    }

    static void PaintBubble(SKCanvas canvas, SKRect box)
    {
        // The tail starts at height 42, where the disc still reaches from about 11 to 37. Its base
        // from 14 to 34 is thus inside the disc, and the union has one outline without a seam.
        var bubble = Disc(24, 24, 22).Op(Svg("M14,42 H34 L24,55 Z"), SKPathOp.Union).Moved(box.Left, box.Top);
        canvas.Shadow(bubble, 4);
        canvas.Solid(bubble, Brass, 1, 1.2f);
        canvas.Fill(Disc(box.MidX, box.Top + 24, 18.5f), Down(box, Snow, ParchmentDark));
    }

    static void PaintTipStrip(SKCanvas canvas, SKRect box)
    {
        // The opacities mirror each other, and the two equal ones in the middle keep the tone
        // level where the strip is stretched, between the slices of 110.
        float[] fade = [0, 0.12f, 0.45f, 0.78f, 0.9f, 0.9f, 0.78f, 0.45f, 0.12f, 0];
        canvas.Fill(Rounded(box, 0), Across(box, [.. fade.Select(opacity => LacquerDark.Fade(opacity))]));
        foreach (var y in new[] { box.Top, box.Bottom - 1 })
            canvas.Fill(Rounded(Box(box.Left, y, box.Width, 1), 0), Across(box, BrassMid.Fade(0), BrassMid, BrassMid, BrassMid.Fade(0)));
    }

    static void PaintDivider(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Rounded(Box(box.Left, box.MidY - 0.5f, box.Width, 1), 0), Across(box, BrassDark.Fade(0), BrassMid, BrassMid, BrassDark.Fade(0)));
        // At size 10 a diamond reaches about 3.3 to each side, so at 50 from the end it stays
        // within the slice of 60 and keeps its shape when the line grows.
        foreach (var x in new[] { box.Left + 50, box.Right - 50 })
            Glyph.Draw(canvas, Glyph.Diamond, x, box.MidY, 10, BrassMid);
    }

    static void PaintHead(SKCanvas canvas, SKRect box)
    {
        // Taking the inner disc away leaves a real hole, so whatever lies beneath shows through
        // the ring.
        var ring = Disc(box.MidX, box.MidY, 43).Op(Disc(box.MidX, box.MidY, 36), SKPathOp.Difference);
        canvas.Shadow(ring, 5, 0.6f);
        canvas.Solid(ring, Brass, 1, 1.2f);
        // One stone is set at the top, 4.5 below the edge, and then turned about the middle. That
        // is the centre of the band: in a box of 88 the ring runs from 1 to 8 below the edge.
        foreach (var degrees in new[] { 0, 90, 180, 270 })
            canvas.Solid(Glyph.Diamond.Moved(box.MidX - 12, box.Top - 7.5f).Mirrored(0.5f, 0.5f, box.MidX, box.Top + 4.5f).Turned(degrees, box.MidX, box.MidY), Vermilion, 0.8f, 1);
    }

    static void PaintSlot(SKCanvas canvas, SKRect box, int rarity)
    {
        var material = RarityMaterial(rarity);
        var frame = Rounded(box, 5);
        canvas.Shadow(frame, 3);
        canvas.Line(frame, Ink, 2);
        canvas.Fill(frame, Slanted(box, material.Base.Mix(LacquerDark, 0.4f), material.Base.Mix(LacquerDark, 0.75f)));
        canvas.Rim(frame, 3, material);
        canvas.Line(Rounded(box.Shrink(3.5f), 2.5f), Ink.Fade(0.6f), 1);
        // The pips stand 9 apart, centred on the box: rarity 3 gives -9, 0 and 9, rarity 2 gives
        // -4.5 and 4.5. The division by 2f matters, as whole numbers would push even counts off
        // centre. The move and the pivot must use the same offset.
        for (var pip = 0; pip < rarity; pip++)
            canvas.Solid(Glyph.Diamond.Moved(box.MidX - 12 + (pip - (rarity - 1) / 2f) * 9, box.Top - 10).Mirrored(0.45f, 0.45f, box.MidX + (pip - (rarity - 1) / 2f) * 9, box.Top + 2), material, 0.8f, 0.7f);
    }
}
