namespace Marrowgate.Engine;

/// <summary>Whole numbers or a range; a lower maximum pulls the value down.</summary>
public class Slider : Control, IDrag
{
    float value, least, most = 1;
    bool whole;

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public float Value { get => value; set => Take(value); }
    public float Least { get => least; set { least = value; Take(this.value); Place(); } }
    public float Most { get => most; set { most = value; Take(this.value); Place(); } }
    public bool Whole { get => whole; set { whole = value; Take(this.value); } }

    /// <summary>The bar that shows the share, and the knob that stands at its end.</summary>
    public Image? Bar { get; set; }
    public Node? Knob { get; set; }

    public event Action<float>? Changed;

    public float Share => most > least ? (value - least) / (most - least) : 0;

    void Take(float wanted)
    {
        if (float.IsNaN(wanted))
            wanted = least;
        if (whole)
            wanted = MathF.Round(wanted, MidpointRounding.AwayFromZero);
        wanted = Math.Clamp(wanted, least, Math.Max(least, most));
        if (wanted == value)
            return;
        value = wanted;
        Place();
        Changed?.Invoke(value);
    }

    void Place()
    {
        if (Bar != null)
            Bar!.Fill = Share;
        if (Knob != null)
            Knob!.Anchor(new(Share, 0.5f));
    }

    protected override void Created()
    {
        base.Created();
        Place();
    }

    // ---- pointer ----

    public override void OnPress(Pointer p)
    {
        base.OnPress(p);
        Follow(p);
    }

    public void OnDragStart(Pointer p) { }
    public void OnDrag(Pointer p) => Follow(p);
    public void OnDragEnd(Pointer p) { }

    /// <summary>The knob's middle goes no further than half a knob from the ends.</summary>
    void Follow(Pointer p)
    {
        if (!Interactable)
            return;
        var (min, max) = Node.Box;
        float from = min.X + SliderKnob.Edge / 2, way = max.X - min.X - SliderKnob.Edge;
        if (way > 0)
            Value = least + (most - least) * Math.Clamp((Node.ToLocal(p.Position).X - from) / way, 0, 1);
    }
}
