using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Shows a control's state on its object: another picture behind it, its words a little lower while it is pressed, and
/// everything on it faded while it can't be used.
/// </summary>
public sealed class ControlLook : Component
{
    const float IconFade = 0.4f, FaceFade = 0.55f, HoverShine = 0.12f;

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
            if (Sprites != "")
                Face!.Sprite = $"{Sprites}.{control.State}";
            bool hasPicture = Sprites != "" && control.State == "disabled";
            Face!.Faded = control.Interactable || hasPicture ? null : Face.Colour.WithAlpha(FaceFade);
            Face.Shine = control is { Hovered: true, Down: false, Interactable: true } ? HoverShine : 0;
        }
        Node.Sink = Sinks && control is { Down: true, Interactable: true } ? new(0, -1) : Vector2.Zero;
        var words = !control.Interactable ? Off : control is Toggle { On: true } ? On : null;
        Fade(Node, words, control.Interactable ? null : IconFade);
    }

    /// <summary>Controls that stand on this one look after themselves.</summary>
    void Fade(Node node, Colour? words, float? icons)
    {
        foreach (var component in node.Parts)
            if (component is Text text)
                text.Faded = words;
            else if (component is Graphic part && !ReferenceEquals(part, Face))
                part.Faded = icons is { } alpha ? part.Colour.WithAlpha(alpha) : null;
        foreach (var child in node.Children)
            if (child.Get<ControlLook>() is null)
                Fade(child, words, icons);
    }
}
