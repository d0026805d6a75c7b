using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Shows a control's state on its object and all that stands on it: lighter under the pointer, darker and a little lower
/// while it is pressed, faded while it can't be used.
/// </summary>
public sealed class ControlLook : Component
{
    /// <summary>A picture adds a share of its own light, so a dark one needs more of it.</summary>
    internal const float OnLight = 0.14f, OnPicture = 0.26f, OnColour = 0.4f, OnDark = 0.65f;
    const float IconFade = 0.4f, FaceFade = 0.55f;
    static readonly Colour Pressed = new(184, 184, 184), PressedAlready = new(232, 232, 232);
    static readonly Vector2 Sunk = new(0, -1.5f);

    public Image? Face { get; set; }
    /// <summary>The face's pictures: this, a dot and the control's state; none: it has only one.</summary>
    public string Sprites { get; set; } = "";
    /// <summary>Words on a control that can't be used; none: their own colour, faded.</summary>
    public Colour? Off { get; set; }
    /// <summary>Words on a toggle that is on; none: as on others.</summary>
    public Colour? On { get; set; }
    /// <summary>The shine of its face under the pointer.</summary>
    public float Shine { get; set; } = OnPicture;
    /// <summary>Which of the looks in styles.xml it is.</summary>
    public string Name { get; set; } = "";

    public void Show(Control control)
    {
        bool answers = control is { Interactable: true } and ({ Hovered: true } or { Down: true }) && !Node.IsBackdrop;
        bool down = answers && control is { Down: true } and not Input, lit = answers && !down;
        ShowFace(control, lit);
        ShowPress(control, down);
        Node.Get<Text>()?.Underlined = answers && Face == null;
        ShowParts(Node, control, lit ? OnPicture : 0);
    }

    void ShowFace(Control control, bool lit)
    {
        if (Face == null)
            return;
        if (Sprites != "")
            Face!.Sprite = $"{Sprites}.{control.State}";
        bool hasPicture = Sprites != "" && control.State == "disabled";
        Face!.Faded = control.Interactable || hasPicture ? null : Face.Colour.WithAlpha(FaceFade);
        Face.Shine = !lit ? 0 : control is Toggle { On: true } ? OnLight : Shine;
    }

    void ShowPress(Control control, bool down)
    {
        bool hasPicture = Sprites != "" && control.State == "pressed";
        Node.Dimming = !down ? Colour.White : hasPicture ? PressedAlready : Pressed;
        Node.Sink = down && control is not Slider ? Sunk : Vector2.Zero;
    }

    /// <summary>Controls that stand on this one look after themselves.</summary>
    void ShowParts(Node node, Control control, float shine)
    {
        foreach (var component in node.Parts)
        {
            if (component is not Graphic part || ReferenceEquals(part, Face))
                continue;
            part.Shine = shine;
            if (part is Text)
                part.Faded = !control.Interactable ? Off ?? part.Colour.WithAlpha(FaceFade) : control is Toggle { On: true } ? On : null;
            else
                part.Faded = control.Interactable ? null : part.Colour.WithAlpha(IconFade);
        }
        foreach (var child in node.Children)
            if (child.Get<ControlLook>() is null)
                ShowParts(child, control, shine);
    }
}
