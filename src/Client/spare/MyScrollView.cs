namespace Marrowgate.Client;

/// <summary>Scrolls the wide child "Content" sideways as a slider would: the pointer goes right, the strip goes left.</summary>
public sealed class MyScrollView : Component
{
    /// <summary>How much of the whole way one pixel of the pointer is.</summary>
    public float sliderXStrength = 0.001f;

    Node content = null!;
    float minContentPosX, maxContentPosX, mouseEndPosX, valueX, ThisWith;
    bool isDrag, isCanMove;

    protected override void Created()
    {
        content = Node.Need("Content");
        ThisWith = Node.Width / 2;
        maxContentPosX = -ThisWith;
    }

    /// <summary>Call it when the content has been filled: nothing moves before.</summary>
    public void SetMinContentPosX()
    {
        if (Node.Visible)
            Run(Measure(), nameof(Measure));
    }

    IEnumerator<Wait> Measure()
    {
        yield return Wait.Seconds(0.5f);
        minContentPosX = ThisWith - content.Width;
        isCanMove = true;
        content.Position = content.Position with { X = -ThisWith };
    }

    protected override void Step()
    {
        var mouse = Stage.Current.Mouse;
        if (mouse.Down && !isDrag)
            mouseEndPosX = mouse.Position.X;
        isDrag = mouse.Down;
        float way = maxContentPosX - minContentPosX;
        if (!isDrag || !isCanMove || way < ThisWith / 2 - 200 || !Node.Contains(mouse.Position))
            return;
        valueX = Math.Clamp(valueX + (mouse.Position.X - mouseEndPosX) * sliderXStrength, 0, 1);
        mouseEndPosX = mouse.Position.X;
        content.Position = new(maxContentPosX - valueX * way, 0);
    }
}
