namespace Marrowgate.Engine;

// Pages that are there before anything shows them: read ahead for a screen that is about to open, or kept for one that comes back.
public static partial class Pages
{
    /// <summary>Pixels for a unit, for reading ahead before it is known how large a picture will be shown.</summary>
    public const float InSmallestSize = 0.01f;

    /// <summary>What was read ahead waits so long for its screen.</summary>
    const double ExpectedSeconds = 5;

    static readonly List<(Bundle Bundle, int Page, int Shrink)> Wanted = [];
    static long wantedInFrame;
    /// <summary>Read ahead, and not yet taken by the window.</summary>
    static readonly List<PageSheet> Unsent = [];
    static HashSet<(Bundle Bundle, int Number)> Kept = [];

    /// <summary>
    /// These will soon be shown with so many pixels for a unit, or smaller. Reading begins when this frame is drawn,
    /// so it costs nothing where there is no window.
    /// </summary>
    public static void ReadAhead(IEnumerable<Picture> pictures, float pixelsPerUnit)
    {
        ForgetUndrawnFrames();
        Wanted.AddRange(pictures.Select(picture => (picture.Bundle, picture.Entry.Page, ShrinkFor(Image.Fineness(picture.Entry) / pixelsPerUnit))).Distinct());
    }

    static void ForgetUndrawnFrames()
    {
        if (wantedInFrame != Clock.Frames)
            Wanted.Clear();
        wantedInFrame = Clock.Frames;
    }

    /// <summary>For the first screen, while its window is still being made.</summary>
    public static void StartReadingAhead()
    {
        ForgetUndrawnFrames();
        foreach (var (bundle, page, finest) in Wanted)
            Expect(bundle, page, finest);
        Wanted.Clear();
    }

    static void Expect(Bundle bundle, int page, int finest)
    {
        for (int shrink = finest; shrink <= Smallest; shrink *= 2)
        {
            if (!Open.TryGetValue((bundle, page, shrink), out var sheet))
            {
                Unsent.Add(Open[(bundle, page, shrink)] = Load(new(bundle, page) { Shrink = shrink, WithSmallerSizes = true, IsExpected = true }));
                return;
            }
            (sheet.IsExpected, sheet.UsedAt) = (true, Clock.Now);
            if (sheet is { Ready: false, WithSmallerSizes: true })
                return;
        }
    }

    /// <summary>A page that has been read ahead, for a window that has time to make its texture now.</summary>
    public static Sheet? TakeUnsent()
    {
        int at = Unsent.FindIndex(static sheet => sheet.Ready);
        if (at < 0)
            return null;
        var sheet = Unsent[at];
        Unsent.RemoveAt(at);
        return sheet;
    }

    /// <summary>
    /// Once these have been read they stay for good in their smallest size, in place of those that were kept before. Their
    /// screen then comes back whole at once, and gets sharp a moment later.
    /// </summary>
    public static void KeepSmall(IEnumerable<Picture> pictures) => Kept = [.. pictures.Select(picture => (picture.Bundle, picture.Entry.Page))];

    static bool IsHeld(PageSheet sheet) =>
        (sheet.IsExpected && Clock.Now - sheet.UsedAt < ExpectedSeconds) || (sheet.Shrink == Smallest && Kept.Contains(sheet.Page));
}
