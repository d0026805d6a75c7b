using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// Zooms the map in a scroll view with the wheel, towards the pointer. Others may scale the map as well: what was in the
/// middle stays there, and the map never gets smaller than its window.
/// </summary>
public sealed class MapZoom : Component, IWheel
{
    const float Notch = 1.15f, Pace = 12;

    Scroll scroll = null!;
    float scale, target;
    Vector2 focus;

    /// <summary>The nearest zoom, where no slider says it.</summary>
    public float Most = 1.6f;
    /// <summary>The main screen's slider, which also keeps the value.</summary>
    public Slider? Slider;
    /// <summary>Whether the wheel works although the map can't be moved.</summary>
    public Func<bool>? WhileHeld;
    /// <summary>Told the new scale.</summary>
    public event Action<float>? Zoomed;

    Node Map => scroll.Content;
    float Least => MathF.Max(scroll.View.Width / Map.Width, scroll.View.Height / Map.Height);

    protected override void Created()
    {
        scroll = Node.Need<Scroll>("");
        scroll.Springs = false;
        scale = target = Map.Scale.X;
    }

    /// <summary>At once, for a map that has just opened: whoever looks for a place on it next finds it in its final size.</summary>
    public void JumpTo(float zoom)
    {
        scale = target = MathF.Max(zoom, Least);
        Map.Scale = new(scale);
        Zoomed?.Invoke(scale);
    }

    public void OnWheel(Pointer p, float notches)
    {
        if (!scroll.Enabled && WhileHeld?.Invoke() != true)
            return;     // whoever holds the map still means its zoom, too
        var (least, most) = Slider != null ? (MathF.Max(Least, Slider!.Least), Slider.Most) : (Least, Most);
        target = Math.Clamp(target * MathF.Pow(Notch, notches), least, most);
        focus = scroll.View.ToLocal(p.Position);
    }

    protected override void Step()
    {
        float now = MathF.Max(Map.Scale.X, Least);
        if (now != scale)
            (target, focus) = (now, Vector2.Zero);
        else if (target != now)
            now = Approach(now);
        else
            return;

        Map.Scale = new(now);
        Map.Position = focus + (Map.Position - focus) * now / scale;
        scroll.Offset = Vector2.Clamp(scroll.Offset, Vector2.Zero, scroll.Room);
        scale = now;
        if (now == target && Slider != null)
            Slider!.Value = now;
        Zoomed?.Invoke(now);
    }

    float Approach(float now) =>
        MathF.Abs(target - now) < 0.003f ? target : target + (now - target) * MathF.Exp(-Pace * Clock.Frame);
}

/// <summary>Stands on a map and stays as large as it is however far the map is zoomed out.</summary>
public sealed class SteadySize : Component
{
    public float Size = 1;
    MapZoom? zoom;
    /// <summary>Of the layers between it and the map, as they were when it came.</summary>
    float layerScale;

    protected override void Created()
    {
        zoom = Node.GetInParents<MapZoom>();
        if (zoom == null)
            return;
        zoom!.Zoomed += Fit;
        var map = zoom.Node.Need<Scroll>("").Content;
        layerScale = 1;
        for (var layer = Node.Parent; layer is not null && layer != map; layer = layer.Parent)
            layerScale *= layer.Scale.X;
        Fit(map.Scale.X);
    }

    void Fit(float scale) => Node.Scale = new(Size / MathF.Min(1, scale) / layerScale);

    protected override void Destroyed()
    {
        if (zoom is not null)
            zoom.Zoomed -= Fit;
    }
}
