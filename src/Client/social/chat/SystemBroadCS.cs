namespace Marrowgate.Client;

/// <summary>The ribbon across which the broadcasts scroll, one after another. It closes when none is left.</summary>
public sealed class SystemBroadCS : PanelBase<SystemBroadCS>
{
    const string Unroll = "1";
    const float Pause = 1.5f;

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
        StartMove();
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
