using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// The ribbon across which the broadcasts scroll, one after another. It closes when none is left. Windows have their titles where
/// it hangs: over them the lines scroll along the lower edge of the screen, and beside a pane of the world map above the zoom.
/// </summary>
public sealed class SystemBroadCS : PanelBase<SystemBroadCS>
{
    const string Unroll = "1";
    const float Pause = 1.5f;
    /// <summary>The height of its middle: below the upper edge of the screen, or above the lower one.</summary>
    const float Hanging = 119, OverWindow = 11, OverZoom = 66;
    const float SlimSize = 0.85f, StripMargin = 14;

    /// <summary>Units in each frame.</summary>
    public float Speed = 2;

    Text text = null!;
    float TextWidth, OldPost;

    /// <summary>The one that scrolls stays first until it is through.</summary>
    static List<string> Queue => Data.Instance.SystemBroadList;

    public override void Init(params object[] args)
    {
        base.Init(args);
        layer = PanelLayer.Tips;
    }

    public override void OnShowing()
    {
        text = skin.Need<Text>("Mask/Text");
        OldPost = text.Node.Position.X;
        Run(KeepClear());
        StartMove();
    }

    /// <summary>Windows open and close while it scrolls.</summary>
    IEnumerator<Wait> KeepClear()
    {
        Node strip = skin.Need("Strip"), mask = skin.Need("Mask");
        float ribbonWidth = mask.Width, height = -Hanging;
        for (; ; )
        {
            float wanted = PanelMgr.instance.HasWindowOverMap ? OverWindow : WorldSpacePanel.instance?.HasPane == true ? OverZoom : -Hanging;
            if (height != wanted)
            {
                height = wanted;
                bool lies = height > 0;
                skin.Anchor(new(0.5f, lies ? 0 : 1));
                skin.Anchored = new(0, height);
                skin.Scale = new(lies ? SlimSize : 1);
                mask.Width = lies ? strip.Width - 2 * StripMargin : ribbonWidth;
                strip.Active = lies;
                skin.Find("tanchuang")?.Scale = lies ? Vector2.Zero : Vector2.One;
            }
            yield return Wait.Frame;
        }
    }

    public void StartMove()
    {
        if (skin.Find("tanchuang")?.Get<Figure>() is not { } ribbon || ribbon.Length(Unroll) == 0)
        {
            Log.Error("龙骨动画报错!");
            NextInfo();
            return;
        }
        ribbon.Complete += _ => NextInfo();
        ribbon.Play(Unroll, 1);
    }

    public void StartMove(string Val)
    {
        text.Content = Val;
        Function.Instance.TranslateText(text);
        text.Node.Width = text.NaturalSize.X;
        TextWidth = text.Node.Width + 2 * OldPost;
        Run(Move());
    }

    IEnumerator<Wait> Move()
    {
        for (float way = 0; way < TextWidth;)
        {
            yield return Wait.Frame;
            way = MathF.Min(TextWidth, way + Speed);
            text.Node.Position = new(OldPost - way, 0);
        }
        if (Queue.Count > 0)
            Queue.RemoveAt(0);
        text.Node.Position = new(OldPost, 0);
        yield return Wait.Seconds(Pause);
        NextInfo();
    }

    public void NextInfo()
    {
        if (Queue.Count == 0)
            Close();
        else
            StartMove(Queue[0]);
    }
}
