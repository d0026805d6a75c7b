using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Its object fades in and rises to its place whenever it is shown. That is for the eye alone: it is where it belongs from the
/// first moment.
/// </summary>
public sealed class Arrival : Component
{
    /// <summary>The furthest that anything rises, also when one arrives inside another.</summary>
    internal const float Reach = 48;
    const float Seconds = 0.13f;
    /// <summary>So long it waits for pictures that are still being read, so that they come with it.</summary>
    const float Patience = 0.25f;
    /// <summary>Too faint to be seen; what is not drawn at all wouldn't ask for its pictures.</summary>
    const float Unseen = 0.001f;

    static long dimmingLeftAt = long.MinValue;

    float time, waited;
    bool begun, fades;
    double came;

    public float Rise { get; set; } = 14;

    /// <summary>One window takes the place of another: the map must not flash up between them.</summary>
    bool Replaces => Node.Dims && dimmingLeftAt >= Clock.Frames - 1;

    /// <summary>When it came unasked. What a click has opened at once was expected.</summary>
    internal double Came => begun ? came : Now;
    static double Now => Stage.Current.IsActed ? double.MinValue : Clock.Now;

    /// <summary>It is there at once, as for a picture of the screen.</summary>
    public void Finish()
    {
        (begun, time) = (true, Seconds);
        Show();
    }

    protected override void Created() => Rewind();

    protected override void Hidden()
    {
        if (begun && Node.Dims)
            dimmingLeftAt = Clock.Frames;
        Rewind();
    }

    void Rewind()
    {
        (time, waited, begun, fades) = (0, 0, false, !Replaces);
        Show();
    }

    protected override void Step()
    {
        if (time >= Seconds)
            return;
        if (!begun)
            Begin();
        else if (fades && Pages.Busy && waited < Patience)
            waited += Clock.Frame;
        else
            time += Clock.Frame;
        Show();
    }

    void Begin()
    {
        (begun, came) = (true, Now);
        fades = !Replaces;
        AskForPictures(Node, inTemplate: false);
    }

    /// <summary>Rows often come with the server's answer, a moment after their window. Their templates tell what they will need.</summary>
    static void AskForPictures(Node node, bool inTemplate)
    {
        if (inTemplate && node.Get<Image>()?.Picture is { } picture)
            Pages.Of(picture.Bundle, picture.Entry.Page);
        foreach (var child in node.Children)
            if (child.Active || node.Arranger is Arrangement)
                AskForPictures(child, inTemplate || !child.Active);
    }

    void Show()
    {
        float left = 1 - MathF.Min(1, time / Seconds);
        Node.Presence = fades ? MathF.Max(Unseen, 1 - left * left) : 1;
        Node.Drift = new Vector2(0, -Rise * left * left * left);
    }
}
