using System.Numerics;
using System.Runtime.InteropServices;

namespace Marrowgate.Engine;

/// <summary>How a graphic looked when it was last painted. It is painted again only when something about it has changed.</summary>
sealed class Drawn(Graphic graphic)
{
    public readonly Graphic Graphic = graphic;

    /// <summary>Its number in the drawing order, and the walk through the scene that found it there.</summary>
    public int Place;
    public long Walk;
    /// <summary>What cuts it off; none: the screen.</summary>
    public Clip? Clip;

    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, quadCount);
    public ReadOnlySpan<InkRun> Runs => runs.AsSpan(0, runCount);
    /// <summary>What it covers on the screen, without what is cut off; and where it hides everything behind it.</summary>
    public PixelBox Seen, Solid;

    Quad[] quads = [];
    InkRun[] runs = [];
    int quadCount, runCount;
    PixelBox extent, solid, clippedTo;
    Matrix3x2 map;
    (Vector2, Vector2) box;
    (float, Colour) shade;
    int look = -1, version = -1, faces;
    float letterScale;
    long movedAt = -1;
    bool waits;

    /// <summary>It was drawn while it moved and must be drawn once more when it rests.</summary>
    public bool Restless { get; private set; }

    /// <summary>Paints it when needed. True: the screen differs where it was, and where it is now.</summary>
    public bool Refresh(Brush brush, in Matrix3x2 toPixels, bool newScreen, in PixelBox screen, long frame)
    {
        if (!Graphic.Drawn && Quads.Length == 0)
            return Restless = false;                        // it only catches the pointer, as each of a city's thousand plots does
        var node = Graphic.Node;
        var nowShade = node.Shade;                          // brings place and version up to date
        var clip = Clip?.Box ?? screen;
        bool settled = look == node.Look && faces == Faces.Revision && !waits && !Restless && !newScreen;
        if (settled && version == node.Version && clippedTo == clip)
            return false;

        var nowMap = node.SeenWorld * toPixels;
        bool moved = nowMap != map, first = version < 0;
        bool same = settled && !moved && box == Graphic.Box && shade == nowShade;
        version = node.Version;
        if (same && clippedTo == clip)
            return false;

        bool differs = newScreen || clippedTo != clip;
        if (!same)
        {
            // What moves for the second frame in a row is under way.
            bool still = first || !moved || movedAt < frame - 1;
            if (moved)
                movedAt = frame;
            (map, box, shade, look, faces, Restless) = (nowMap, Graphic.Box, nowShade, node.Look, Faces.Revision, !still);
            differs |= Paint(brush, still);
        }
        clippedTo = clip;
        (Seen, Solid) = (extent.Within(clip), solid.Within(clip));
        return differs;
    }

    /// <summary>False: it looks as it did, like a selection in which the unseen caret blinks.</summary>
    bool Paint(Brush brush, bool still)
    {
        brush.Begin(map, shade, still);
        if (still || letterScale == 0 || brush.Scale / letterScale is > 2 or < 0.5f)
            letterScale = brush.Scale;
        brush.LetterScale = letterScale;
        try
        {
            if (Graphic.Drawn && shade.Item1 > 0 && brush.Scale > 0)
                Graphic.Paint(brush);
        }
        catch (Exception error)
        {
            Log.Error($"{Graphic.GetType().Name} on {Graphic.Node.Name}", error);
        }
        waits = brush.Waits;
        solid = brush.Solid;
        extent = PixelBox.None;
        foreach (var quad in brush.Quads)
            extent = extent.With(quad.Bounds);
        return Keep(ref quads, ref quadCount, brush.Quads) | Keep(ref runs, ref runCount, brush.Runs);
    }

    /// <summary>True when they differ from those kept. The room stays, so what comes and goes makes no garbage.</summary>
    static bool Keep<T>(ref T[] kept, ref int count, List<T> now) where T : IEquatable<T>
    {
        if (kept.AsSpan(0, count).SequenceEqual(CollectionsMarshal.AsSpan(now)))
            return false;
        if (kept.Length < now.Count)
            kept = new T[now.Count];
        else
            Array.Clear(kept);      // or it would hold on to sheets that have gone
        now.CopyTo(kept);
        count = now.Count;
        return true;
    }

    public bool Uses(Sheet sheet)
    {
        foreach (var run in Runs)
            if (run.Ink.Sheet == sheet)
                return true;
        return false;
    }
}

/// <summary>A mask, and the masks around it.</summary>
sealed class Clip(Node mask, Clip? outer)
{
    public PixelBox Box { get; private set; }

    /// <summary>Clips are refreshed from the outermost inwards.</summary>
    public void Refresh(in Matrix3x2 toPixels, in PixelBox screen)
    {
        var (low, high) = mask.Bounds(mask.SeenWorld * toPixels);
        var own = new PixelBox((int)MathF.Round(low.X), (int)MathF.Round(low.Y), (int)MathF.Round(high.X), (int)MathF.Round(high.Y));
        Box = own.Within(outer?.Box ?? screen);
    }
}
