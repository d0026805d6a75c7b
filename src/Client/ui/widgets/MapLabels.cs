namespace Marrowgate.Client;

/// <summary>Keeps the <see cref="MapLabel"/>s below it from covering one another. It allocates nothing.</summary>
public sealed class MapLabels : Component
{
    const float Pause = 0.1f;

    /// <summary>Where labels that stand in front are drawn: after all that carries one.</summary>
    public Node Layer = null!;

    List<MapLabel> labels = null!, placed = null!;
    double nextAt;
    long settledAt;

    protected override void Created() => (labels, placed) = ([], []);

    internal void Join(MapLabel label)
    {
        labels.Add(label);
        (nextAt, settledAt) = (0, -1);
    }

    protected override void Step()
    {
        if (Clock.Now >= nextAt && Changes.Seen != settledAt)
            Settle();
        foreach (var label in labels)
            if (label.Alive)
                label.Glide(Clock.Frame);
    }

    void Settle()
    {
        (nextAt, settledAt) = (Clock.Now + Pause, Changes.Seen);
        labels.RemoveAll(static label => !label.Alive);
        for (int i = 0; i < labels.Count; i++)
        {
            labels[i].Measure();
            SortIn(labels, i, static (label, other) => label.Rank != other.Rank ? label.Rank > other.Rank : label.Depth < other.Depth - 0.1f);
        }

        placed.Clear();
        foreach (var label in labels)
        {
            if (!label.Settle(placed))
                continue;
            placed.Add(label);
            SortIn(placed, placed.Count - 1, static (label, other) => label.Room.Min.Y < other.Room.Min.Y);
        }
    }

    /// <summary>Moves one into the sorted part before it. Equal ones keep their order, so they don't take turns.</summary>
    static void SortIn(List<MapLabel> list, int at, Func<MapLabel, MapLabel, bool> comesBefore)
    {
        for (; at > 0 && comesBefore(list[at], list[at - 1]); at--)
            (list[at], list[at - 1]) = (list[at - 1], list[at]);
    }
}
