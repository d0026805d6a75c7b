namespace Marrowgate.Engine;

/// <summary>The minus or plus beside a slider: a click moves it by a share of its way.</summary>
public sealed class Nudge : Component, IClick
{
    public Slider Of { get; set; } = null!;
    public float By { get; set; }

    public void OnClick(Pointer p)
    {
        if (Of.Interactable)
            Of.Value += By * (Of.Most - Of.Least);
    }
}
