using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Whole numbers or a range; a lower maximum pulls the value down.</summary>
public class Slider : Component, IPress, IDrag
{
    float value, least, most = 1;
    bool whole;

    public float Value { get => value; set => Take(value); }
    public float Least { get => least; set { least = value; Take(this.value); Place(); } }
    public float Most { get => most; set { most = value; Take(this.value); Place(); } }
    public bool Whole { get => whole; set { whole = value; Take(this.value); } }
    public bool Interactable { get; set; } = true;

    /// <summary>The bar that shows the share, and the knob that stands at its end.</summary>
    public Image? Bar { get; set; }
    public Node? Knob { get; set; }

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public event Action<float>? Changed;
    public void Clear() => Changed = null;

    public float Share => most > least ? (value - least) / (most - least) : 0;

    void Take(float wanted)
    {
        if (float.IsNaN(wanted)) wanted = least;
        if (whole) wanted = MathF.Round(wanted);
        wanted = Math.Clamp(wanted, least, Math.Max(least, most));
        if (wanted == value) return;
        value = wanted;
        Place();
        Changed?.Invoke(value);
    }

    void Place()
    {
        if (Node is null) return;
        if (Bar is { Alive: true }) Bar.Fill = Share;
        if (Knob is { Alive: true })
        {
            var (min, max) = Node.Box;
            Knob.Position = new(min.X + (max.X - min.X) * Share, Knob.Position.Y);
        }
    }

    protected override void Created() => Place();

    public void OnPress(Pointer p) => Follow(p);
    public void OnDragStart(Pointer p) { }
    public void OnDrag(Pointer p) => Follow(p);
    public void OnDragEnd(Pointer p) { }

    void Follow(Pointer p)
    {
        if (!Interactable) return;
        var (min, max) = Node.Box;
        if (max.X > min.X) Value = least + (most - least) * Math.Clamp((Node.ToLocal(p.Position).X - min.X) / (max.X - min.X), 0, 1);
    }
}
