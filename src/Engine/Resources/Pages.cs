namespace Marrowgate.Engine;

/// <summary>The pages of the bundles as textures: read when a picture on them is first drawn, away from the main thread.</summary>
public static partial class Pages
{
    /// <summary>Pages that nothing shows are kept for a window that is opened again: so many bytes of them, for so many seconds.</summary>
    const long SpareBytes = 32 << 20, SpareSeconds = 20;
    /// <summary>None are kept beyond this for all pages together: a map that fills the screen in full size needs the room.</summary>
    const long Plenty = 240 << 20;

    static readonly Dictionary<(Bundle Bundle, int Page, int Shrink), PageSheet> Open = [];
    static readonly Dictionary<PictureEntry, PageSheet> Patterns = new(ReferenceEqualityComparer.Instance);
    static readonly List<PageSheet> Loading = [];
    /// <summary>A few at a time: each needs room for its page in full size.</summary>
    static readonly TaskFactory Readers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, ReadAtOnce).ConcurrentScheduler);
    /// <summary>A zoom asks for a whole map in another size. The old size stands in, so these wait their turn: unless it is the smallest, memory is at its fullest just then.</summary>
    static readonly List<PageSheet> Resized = [];
    const int ReadAtOnce = 4, ResizedAtOnce = 2;
    internal const int Smallest = 4;

    /// <summary>The size that suits a picture which was painted with so many pixels for each one of the screen.</summary>
    internal static int ShrinkFor(float pixels) => pixels > 3.8f ? Smallest : pixels > 1.9f ? 2 : 1;

    /// <summary>
    /// Shrink 2 or 4: a copy of half or a quarter of the size, for pictures that are drawn much smaller than they were
    /// painted. Others would glitter. What is far off the screen waits its turn: else a map's land would hold up all that is seen.
    /// </summary>
    internal static PageSheet Of(Bundle bundle, int page, int shrink = 1, bool isFarOff = false)
    {
        if (!Open.TryGetValue((bundle, page, shrink), out var sheet))
        {
            Open[(bundle, page, shrink)] = sheet = new(bundle, page) { Shrink = shrink };
            if (!isFarOff && InAnySize(bundle, page) is null)
                Load(sheet);
            else
                Resized.Add(sheet);
        }
        sheet.Asked = true;
        return sheet;
    }

    /// <summary>Called when a frame has been painted. A size that it didn't ask for again is one that the zoom has passed, and is never read.</summary>
    internal static void Resize()
    {
        if (Resized.Count == 0)
            return;
        foreach (var sheet in Resized.OrderBy(sheet => sheet.Shrink).ToList())      // what is off the screen comes last
        {
            if (!sheet.Asked)
                Free(sheet);
            else if (Loading.Count < (InAnySize(sheet.Page.Bundle, sheet.Page.Number) is { Shrink: < Smallest } ? ResizedAtOnce : ReadAtOnce))
                Load(sheet);
            else
            {
                sheet.Asked = false;
                continue;
            }
            Resized.Remove(sheet);
        }
    }

    internal static PageSheet? InAnySize(Bundle bundle, int page)
    {
        for (int shrink = 1; shrink <= Smallest; shrink *= 2)
            if (Open.TryGetValue((bundle, page, shrink), out var known) && known.Ready)
                return known;
        return null;
    }

    /// <summary>One picture on a sheet of its own, which repeats.</summary>
    internal static PageSheet Pattern(Picture picture)
    {
        if (Patterns.TryGetValue(picture.Entry, out var known))
            return known;
        return Patterns[picture.Entry] = Load(new(picture.Bundle, picture.Entry.Page, picture.Entry));
    }

    /// <summary>The pixels of one picture, premultiplied.</summary>
    public static (uint[] Pixels, int Width, int Height) Read(Picture picture)
    {
        var sheet = new PageSheet(picture.Bundle, picture.Entry.Page, picture.Entry);
        sheet.Read();
        var pixels = new uint[sheet.Width * sheet.Height];
        sheet.Pixels.CopyTo(pixels);
        sheet.Free();
        return (pixels, sheet.Width, sheet.Height);
    }

    static PageSheet Load(PageSheet sheet)
    {
        if (Kept.Contains(sheet.Page))
            sheet.WithSmallerSizes = true;
        Loading.Add(sheet);
        sheet.Work = Readers.StartNew(sheet.Read);
        return sheet;
    }

    /// <summary>Called before a frame: what has been read can be drawn from now on.</summary>
    internal static void TakeLoaded()
    {
        StartReadingAhead();
        if (Loading.Count == 0)
            return;
        for (int i = Loading.Count - 1; i >= 0; i--)
        {
            if (!Loading[i].Work.IsCompleted)
                continue;
            Take(Loading[i]);
            Loading.RemoveAt(i);
            Changes.Picture();
        }
    }

    static void Take(PageSheet sheet)
    {
        sheet.Finish();
        if (sheet.Broken)
            Unsent.Remove(sheet);
        foreach (var smaller in sheet.TakeSmallerSizes())
        {
            var key = (smaller.Page.Bundle, smaller.Page.Number, smaller.Shrink);
            if (Open.TryGetValue(key, out var asked) && Resized.Remove(asked))
                Open.Remove(key);
            if (Open.TryAdd(key, smaller))
                smaller.Finish();
            else
                smaller.Free();
        }
    }

    /// <summary>Whether pictures are missing from the screen because they are still being read.</summary>
    public static bool Busy => Loading.Count > 0;

    /// <summary>Unlike <see cref="Busy"/> this ends without a frame being drawn, as in a window that is minimised.</summary>
    public static bool AreBeingRead => Loading.Exists(sheet => !sheet.Work.IsCompleted);

    /// <summary>For the first frame, and for pictures of screens.</summary>
    public static void WaitForAll()
    {
        Task.WaitAll([.. Loading.Select(sheet => sheet.Work)]);
        TakeLoaded();
    }

    /// <summary>Called now and then: frees what nothing has shown for a while, or is shown in another size now. It is read again when it is needed.</summary>
    internal static void LetGo(Func<Sheet, bool> isUsed)
    {
        foreach (var sheet in Open.Values)
            Sort(sheet, isUsed);
        foreach (var sheet in Patterns.Values)
            Sort(sheet, isUsed);
        long room = Plenty;
        foreach (var sheet in Used)
        {
            (sheet.UsedAt, sheet.IsExpected) = (Clock.Now, false);
            room -= sheet.Bytes;
        }
        room = Math.Min(SpareBytes, room);
        Spare.Sort((a, b) => b.UsedAt.CompareTo(a.UsedAt));
        foreach (var sheet in Spare)
            if (IsUsedInOtherSize(sheet) || (room -= sheet.Bytes) < 0 || Clock.Now - sheet.UsedAt > SpareSeconds)
                Free(sheet);
        Used.Clear();
        Spare.Clear();
        if (!Busy)
            Workbench.PutAway();
    }

    /// <summary>Kept from one time to the next, and walked with plain loops: a window at rest makes no garbage.</summary>
    static readonly List<PageSheet> Used = [], Spare = [];

    static void Sort(PageSheet sheet, Func<Sheet, bool> isUsed)
    {
        if (!sheet.Ready)
            return;
        if (isUsed(sheet))
            Used.Add(sheet);
        else if (!IsHeld(sheet))
            Spare.Add(sheet);
    }

    static bool IsUsedInOtherSize(PageSheet sheet)
    {
        foreach (var used in Used)
            if (sheet.IsOtherSizeOf(used))
                return true;
        return false;
    }

    static void Free(PageSheet sheet)
    {
        sheet.Free();
        Unsent.Remove(sheet);
        var place = (sheet.Page.Bundle, sheet.Page.Number, sheet.Shrink);
        if (Open.TryGetValue(place, out var open) && open == sheet)
            Open.Remove(place);
        foreach (var key in Patterns.Keys.Where(key => Patterns[key] == sheet).ToList())
            Patterns.Remove(key);
    }

    /// <summary>What all pages take.</summary>
    public static long Bytes => Open.Values.Concat(Patterns.Values).Where(sheet => sheet.Ready).Sum(sheet => sheet.Bytes);
}
