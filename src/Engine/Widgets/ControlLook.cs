using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Shows a control's state on its object: another picture behind it, its words a little lower while it is pressed, and
/// everything on it faded while it can't be used.
/// </summary>
public sealed class ControlLook : Component
{
    const float IconFade = 0.4f;

    readonly List<(Graphic Part, Colour Own, Colour Faded)> faded = [];

    public Image? Face { get; set; }
    /// <summary>The face's pictures: this and ".normal", ".hover", ".pressed" or ".disabled"; a toggle has ".on" and ".off".</summary>
    public string Sprites { get; set; } = "";
    /// <summary>Words on a control that can't be used.</summary>
    public Colour Off { get; set; } = Colour.White;
    /// <summary>Words on a toggle that is on; none: as on others.</summary>
    public Colour? On { get; set; }
    public bool Sinks { get; set; }

    public void Show(Control control)
    {
        if (Face != null) Face!.Sprite = $"{Sprites}.{StateOf(control)}";
        Node.Sink = Sinks && control is { Down: true, Interactable: true } ? new(0, -1) : Vector2.Zero;
        var words = !control.Interactable ? Off : control is Toggle { On: true } ? On : null;
        Restore();
        if (words is { } colour) Fade(colour, control.Interactable ? 1 : IconFade);
    }

    static string StateOf(Control control) => control switch
    {
        Toggle toggle => toggle.On ? "on" : "off",
        { Interactable: false } => "disabled",
        { Down: true } => "pressed",
        { Hovered: true } => "hover",
        _ => "normal",
    };

    void Fade(Colour words, float icons)
    {
        foreach (var part in Node.GetAll<Graphic>())
        {
            if (ReferenceEquals(part, Face)) continue;
            var now = part is Text ? words : part.Colour.WithAlpha(icons);
            faded.Add((part, part.Colour, now));
            part.Colour = now;
        }
    }

    /// <summary>What code has coloured meanwhile stays as it is.</summary>
    void Restore()
    {
        foreach (var (part, own, now) in faded)
            if (part.Alive && part.Colour == now) part.Colour = own;
        faded.Clear();
    }

    protected override void Copied() => faded.Clear();
}
