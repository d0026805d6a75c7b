namespace Marrowgate.Client;

/// <summary>
/// A list that moves sideways by whole pages, with one toggle for each. It stands on the object of the list, whose content
/// holds the pages.
/// </summary>
public sealed class SlidePage : Component, IDrag
{
    const float smooting = 4;

    /// <summary>How much further a flick carries.</summary>
    public float sensitivity;
    /// <summary>Holds the toggles.</summary>
    public Node? toggleList;

    readonly List<float> posList = [];
    Scroll rect = null!;
    float targethorizontal, startTime, startDragHorizontal;
    bool isDrag, stopMove = true;

    protected override void Started()
    {
        rect = Node.Need<Scroll>("");
        rect.Glides = false;        // it would carry a flicked page past its place
        int count = rect.Content.Children.Count;
        rect.Content.Size = new(count * Node.Width, Node.Height);
        for (int i = 0; i < count; i++)
            posList.Add(count > 1 ? i / (count - 1f) : 0);
    }

    protected override void Step()
    {
        if (isDrag || stopMove)
            return;
        startTime += Clock.Frame;
        float share = Math.Min(1, startTime * smooting);
        Show(float.Lerp(rect.At.X, targethorizontal, share));
        stopMove = share >= 1;
    }

    void Show(float horizontal) => rect.At = rect.At with { X = horizontal };

    public void OnDragStart(Pointer p) => (isDrag, startDragHorizontal) = (true, rect.At.X);
    public void OnDrag(Pointer p) { }

    public void OnDragEnd(Pointer p)
    {
        isDrag = false;
        if (posList.Count == 0)
            return;
        float aim = Math.Clamp(rect.At.X + (rect.At.X - startDragHorizontal) * sensitivity, 0, 1);
        int page = posList.IndexOf(posList.MinBy(at => Math.Abs(at - aim)));
        GetIndex(page);
        (targethorizontal, startTime, stopMove) = (posList[page], 0, false);
    }

    public void pageTo(int index)
    {
        if (index < 0 || index >= posList.Count)
            return;
        Show(posList[index]);
        GetIndex(index);
    }

    public void GetIndex(int index)
    {
        if (toggleList != null)
            toggleList!.Children[index].Need<Toggle>("").On = true;
    }

    /// <summary>For the owner to run: turns the pages for ever.</summary>
    public IEnumerator<Wait> AutoMove()
    {
        yield return Wait.Seconds(3);
        for (int page = 0; ; page = page + 1 < posList.Count ? page + 1 : 0)
        {
            pageTo(page);
            yield return Wait.Seconds(5);
        }
    }
}
