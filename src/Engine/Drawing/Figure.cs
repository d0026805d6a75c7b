using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// A flipbook that plays its clips around the pivot of its object. Time stands still for it while it is hidden. A missing
/// clip is no error: nothing is shown.
/// </summary>
public class Figure : Graphic
{
    const float FadeSeconds = 0.15f, Beat = 0.05f;

    string? source;
    Colour cloth = Colour.White;
    (Bundle Bundle, FigureEntry Entry)? book;
    bool lookedUp;
    ClipEntry? playing, fading;
    int frame, lastFrame, plays;
    float seconds, fade = 1;

    /// <summary>The path of the figure: "soldier_1_T4".</summary>
    public string? Source
    {
        get => source;
        set
        {
            if (value == source)
                return;
            (source, lookedUp, fading) = (value, false, null);
            playing = Clip is null ? null : Find(Clip);
            LookChanged();
        }
    }

    /// <summary>For what moves among figures: smooth enough, and at the moments at which they turn their pages, so that the screen rests between.</summary>
    public static Wait NextBeat { get; } = new OnBeat();

    sealed class OnBeat : Wait
    {
        internal override bool Over => BeatAt(Clock.Now) != BeatAt(Clock.Now - Clock.Frame);

        static long BeatAt(double time) => (long)(time / Beat);
    }

    /// <summary>The army's colour.</summary>
    public Colour Cloth { get => cloth; set => Set(ref cloth, value); }

    /// <summary>The clip that was played last.</summary>
    public string? Clip { get; private set; }
    public float Speed { get; set; } = 1;

    /// <summary>Told the name of a clip that has played as often as it should.</summary>
    public event Action<string>? Complete;

    /// <summary>times: 0 as the clip says, -1 for ever. fades: the clip before it shows through for a moment.</summary>
    public void Play(string clip, int times = 0, bool fades = false)
    {
        (fading, lastFrame, fade) = fades ? (playing, frame, 0) : (null, 0, 1);
        (Clip, playing, seconds) = (clip, Find(clip), 0);
        frame = playing?.Order[0] ?? 0;
        plays = playing is null ? 0 : times != 0 ? times : playing.Loop ? -1 : 1;
        LookChanged();
    }

    /// <summary>It stays as it is now.</summary>
    public void Stop() => plays = 0;

    /// <summary>Copies of one template don't move in step, but all turn their pages at the same moments, so that the screen can rest between.</summary>
    protected override void Copied()
    {
        if (plays < 0 && playing is { } clip)
            seconds = (float)(Clock.Now % (1 / clip.Rate)) + 3 * copies++ % clip.Order.Length / clip.Rate;
    }

    static int copies;

    /// <summary>Seconds at normal speed; 0 when there is no such clip.</summary>
    public float Length(string clip) => Find(clip)?.Length ?? 0;

    ClipEntry? Find(string clip)
    {
        if (!lookedUp || book is null)
            (book, lookedUp) = (source is null ? null : Resources.FigurePicture(source), true);
        return book?.Entry.Clips.GetValueOrDefault(clip);
    }

    protected override void Step()
    {
        if (fade < 1)
        {
            fade += Clock.Frame / FadeSeconds;
            LookChanged();
        }
        if (playing is not { } clip || plays == 0)
            return;
        seconds += Clock.Frame * Speed;
        if (plays < 0 && seconds >= clip.Length)
            seconds -= clip.Length;        // small numbers stay exact for hours
        int step = (int)(seconds * clip.Rate);
        bool complete = plays > 0 && step >= plays * clip.Order.Length;
        int now = clip.Order[complete ? ^1 : step % clip.Order.Length];
        if (now != frame)
        {
            frame = now;
            LookChanged();
        }
        if (!complete)
            return;
        plays = 0;
        Complete?.Invoke(Clip!);
    }

    // ---- drawing ----

    internal override void Paint(Brush brush)
    {
        if (playing is null || book is not var (bundle, figure) || brush.Page(bundle, figure.Page, figure.Scale) is not { } sheet)
            return;
        // Each is nearly whole while the other one comes or goes, so the ground hardly shows through.
        if (fade < 1 && fading is not null)
            PaintFrame(brush, sheet, figure.Scale, fading, lastFrame, MathF.Min(1, 2 - 2 * fade));
        PaintFrame(brush, sheet, figure.Scale, playing, frame, MathF.Min(1, 2 * fade));
    }

    void PaintFrame(Brush brush, PageSheet sheet, float scale, ClipEntry clip, int number, float alpha)
    {
        PaintPiece(brush, sheet, scale, clip.Frames[number], Colour.WithAlpha(alpha));
        if (clip.Cloth is { } cloths)
            PaintPiece(brush, sheet, scale, cloths[number], cloth.WithAlpha(alpha * Colour.A / 255));
    }

    static void PaintPiece(Brush brush, PageSheet sheet, float scale, int[] piece, Colour colour)
    {
        float x = piece[0], y = piece[1], width = piece[2], height = piece[3];
        if (width == 0)
            return;
        var page = sheet.Painted;
        var corner = new Vector2(piece[4], -piece[5]) / scale;
        brush.Rectangle(new(sheet), corner - new Vector2(0, height / scale), corner + new Vector2(width / scale, 0),
            new(x / page.X, y / page.Y, (x + width) / page.X, (y + height) / page.Y), brush.Shade(colour));
    }
}
