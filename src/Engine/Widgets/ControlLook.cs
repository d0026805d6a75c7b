using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Shows a control's state on its object: another picture behind it, its words a little lower while it is pressed, and
/// everything on it faded while it can't be used.
/// </summary>
public sealed class ControlLook : Component
{
    const float IconFade = 0.4f, HoverShine = 0.12f;

    public Image? Face { get; set; }
    /// <summary>The face's pictures: this, a dot and the control's state; none: it has only one.</summary>
    public string Sprites { get; set; } = "";
    /// <summary>Words on a control that can't be used.</summary>
    public Colour Off { get; set; } = Colour.White;
    /// <summary>Words on a toggle that is on; none: as on others.</summary>
    public Colour? On { get; set; }
    public bool Sinks { get; set; }

    public void Show(Control control)
    {
        if (Face != null)
        {
            if (Sprites != "") Face!.Sprite = $"{Sprites}.{control.State}";
            Face!.Shine = control is { Hovered: true, Down: false, Interactable: true } ? HoverShine : 0;
        }
        Node.Sink = Sinks && control is { Down: true, Interactable: true } ? new(0, -1) : Vector2.Zero;
        var words = !control.Interactable ? Off : control is Toggle { On: true } ? On : null;
        foreach (var part in Node.GetAll<Graphic>())
            if (part is Text) part.Faded = words;
            else if (!ReferenceEquals(part, Face)) part.Faded = control.Interactable ? null : part.Colour.WithAlpha(IconFade);
    }
}
