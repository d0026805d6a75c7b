using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// What must be drawn so that the screen shows the scene. The screen keeps its picture from frame to frame; this finds the
/// parts that differ and draws them anew. The window only has to pass quads and textures on.
/// </summary>
public sealed class DrawList
{
    readonly Patches patches = new();
    readonly Batches batches = new();
    readonly DrawOrder order = new();
    readonly Brush brush = new();
    readonly List<Drawn> texts = [];
    PixelBox screen;
    long seen = -1;
    double freedAt = Clock.Now;
    bool restless, hasWarned;

    public IReadOnlyList<Batch> Batches => batches.Found;
    /// <summary>The quads of all batches; there may be more room than they need.</summary>
    public Quad[] Quads => batches.Quads;
    public int QuadCount => batches.Count;

    /// <summary>The sheet of all texts.</summary>
    public Sheet Letters => brush.Atlas;

    /// <summary>Everything is drawn anew in the next frame: the window has lost its picture.</summary>
    public void Forget() => screen = PixelBox.None;

    /// <summary>True when there is something to draw.</summary>
    public bool Update(Stage stage)
    {
        FreeUnused();
        Pages.TakeLoaded();
        var pixels = stage.Host.ScreenSize;
        var size = new PixelBox(0, 0, (int)pixels.X, (int)pixels.Y);
        if (seen == Changes.Seen && size == screen && !restless)
            return false;

        bool newScreen = size != screen;
        (seen, screen) = (Changes.Seen, size);
        patches.Start(size);
        brush.Screen = size;
        float scale = stage.PixelsPerUnit;
        var toPixels = new Matrix3x2(scale, 0, 0, -scale, pixels.X / 2, pixels.Y / 2);
        order.Refresh(stage, toPixels, size, newScreen, patches);
        if (newScreen)
            patches.Change(size);
        Repaint(toPixels, newScreen);
        Pages.Resize();
        FreeUnused();       // a page's old size goes before the window copies the new one
        if (patches.All.Empty)
            return false;

        patches.Divide(order.All);
        if (patches.Found.Count == 0)
            return false;
        Compose();
        return batches.Count > 0;
    }

    void Repaint(in Matrix3x2 toPixels, bool newScreen)
    {
        PaintChanged(toPixels, newScreen);
        if (!brush.Atlas.Full)
            return;
        brush.Atlas.Clear();
        PaintChanged(toPixels, true);
        if (brush.Atlas.Full && !hasWarned)
            Log.Warning("There is more text on the screen than can be drawn");
        hasWarned |= brush.Atlas.Full;      // it may be so in every frame
    }

    /// <summary>
    /// Texts come last: beneath something that fills the screen they wait until they can be seen again, so that hidden countdowns
    /// aren't set anew each second. Pictures never wait, or their pages would be missing then.
    /// </summary>
    void PaintChanged(in Matrix3x2 toPixels, bool all)
    {
        restless = false;
        int cover = -1;
        foreach (var drawn in order.All)
        {
            if (!all && drawn.Graphic is Text and not RichText && drawn.Runs.Length > 0)
                texts.Add(drawn);
            else
                PaintChanged(drawn, toPixels, all);
            if (drawn.Solid == screen)
                cover = drawn.Place;
        }
        foreach (var text in texts)
            if (text.Place > cover)
                PaintChanged(text, toPixels, all);
        texts.Clear();
    }

    void PaintChanged(Drawn drawn, in Matrix3x2 toPixels, bool all)
    {
        var was = drawn.Seen;
        if (drawn.Refresh(brush, toPixels, all, screen, Clock.Frames))
        {
            patches.Change(was, drawn.Place);
            patches.Change(drawn.Seen, drawn.Place);
        }
        restless |= drawn.Restless;
    }

    void Compose()
    {
        batches.Start(screen);
        foreach (var patch in patches.Found)
            if (patch.From < 0)
                batches.Add(new(brush.Atlas), Ground(patch.Box), patch.Box, whole: true);
        foreach (var drawn in order.All)
            if (drawn.Runs.Length > 0 && drawn.Seen.Meets(patches.All))
                Compose(drawn);
        batches.Finish();
    }

    void Compose(Drawn drawn)
    {
        foreach (var patch in patches.Found)
        {
            if (drawn.Place < patch.From || !drawn.Seen.Meets(patch.Box))
                continue;
            var part = drawn.Seen.Within(patch.Box);
            int at = 0;
            foreach (var run in drawn.Runs)
            {
                batches.Add(run.Ink, drawn.Quads[at..run.End], part, whole: false);
                at = run.End;
            }
        }
    }

    readonly Quad[] ground = new Quad[1];

    ReadOnlySpan<Quad> Ground(in PixelBox box)
    {
        var (u, v) = GlyphAtlas.White;
        Corner Black(int x, int y) => new(x, y, 0xFF000000, u, v);
        ground[0] = new(Black(box.Left, box.Top), Black(box.Right, box.Top), Black(box.Right, box.Bottom), Black(box.Left, box.Bottom));
        return ground;
    }

    // ---- memory ----

    /// <summary>Once a second, also while the screen rests; at once while new pages need room.</summary>
    void FreeUnused()
    {
        if (Clock.Now - freedAt < (Pages.Busy ? 0 : 1))
            return;
        freedAt = Clock.Now;
        Pages.LetGo(isUsed ??= IsUsed);
    }

    Func<Sheet, bool>? isUsed;

    bool IsUsed(Sheet sheet)
    {
        foreach (var drawn in order.All)
            if (drawn.Uses(sheet))
                return true;
        return false;
    }
}
