using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The ring that covers the screen while a payment is under way. It never stays longer than half a minute.</summary>
public sealed class WaitPanel : PanelBase<WaitPanel>
{
    const float maxWaitTime = 30, fillActionTime = 3, ringActionTime = 1.5f;
    static readonly Vector2 startScale = new(0.4f), endScale = Vector2.One;

    public override void Init(params object[] args)
    {
        base.Init(args);
        layer = PanelLayer.Tip;
    }

    public override void OnShowing()
    {
        IfRefused("SCLogic_CloseWaitPanel", ClosePage);
        Run(Turn(skin.Need<Image>("BackImg/HeadImg"), skin.Need<Image>("Ring")));
    }

    /// <summary>The head fills, while a ring swells and fades around it.</summary>
    IEnumerator<Wait> Turn(Image head, Image ring)
    {
        ring.Node.Scale = startScale;
        for (float time = 0; time < maxWaitTime; time += Clock.Frame)
        {
            head.Fill = Function.Instance.Fade(time % fillActionTime / fillActionTime);
            float swelling = Function.Instance.Fade(time % ringActionTime / ringActionTime);
            ring.Node.Scale = Vector2.Lerp(startScale, endScale, swelling);
            ring.Colour = ring.Colour with { A = (byte)(255 * (1 - swelling)) };
            yield return Wait.EndOfFrame;
        }
        ClosePage();
    }

    public void ClosePage() => ClosePanel();
}
