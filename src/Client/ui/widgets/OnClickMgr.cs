namespace Marrowgate.Client;

/// <summary>Every tap on something that can be used is heard, and seen for a moment.</summary>
public sealed class OnClickMgr : Component
{
    const string OnClickEffect_UI = "OnClickEffect_UI";
    internal const float EffectTime = 0.5f;

    protected override void Created() => Stage.Current.Pressed += Tap;
    protected override void Destroyed() => Stage.Current.Pressed -= Tap;

    void Tap(Pointer p)
    {
        if (Stage.Current.Touches != 1 || Stage.Current.Selected is null)
            return;
        MusicMgr.Instance.PlayOneShot("tap", 1);
        if (Skins.Create(OnClickEffect_UI, Node) is not { } effect)
            return;
        effect.Position = Node.ToLocal(p.Position);
        effect.Active = true;
        effect.Destroy(EffectTime);
    }
}

/// <summary>A ring that widens and fades.</summary>
public sealed class TapRipple : Component
{
    float time;

    protected override void Step()
    {
        time += Clock.Frame;
        float share = Math.Min(1, time / OnClickMgr.EffectTime);
        Node.Scale = new(0.3f + 0.7f * share);
        Node.Alpha = 1 - share;
    }
}
