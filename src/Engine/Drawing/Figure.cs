using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A flipbook that plays its clips. A missing clip or a hidden figure is no error.</summary>
public class Figure : Graphic
{
    string? source;
    Colour cloth = Colour.White;

    /// <summary>The path of the figure: "soldier_1_T4".</summary>
    public string? Source { get => source; set => Set(ref source, value); }
    /// <summary>The army's colour.</summary>
    public Colour Cloth { get => cloth; set => Set(ref cloth, value); }
    public string? Clip { get; private set; }
    public float Speed { get; set; } = 1;

    /// <summary>Told the name of a clip that has played as often as it should.</summary>
    public event Action<string>? Complete;

    internal int Frame { get; private set; }
    double startedAt;
    int plays;

    /// <summary>times: 0 as the clip says, -1 for ever.</summary>
    public void Play(string clip, int times = 0)
    {
        (Clip, startedAt, Frame) = (clip, Clock.Now, 0);
        plays = times != 0 ? times : Entry is { Loop: true } ? -1 : 1;
        LookChanged();
    }

    /// <summary>Copies of one template don't move in step, but all turn their pages at the same moments, so that the screen can rest between.</summary>
    protected override void Copied()
    {
        if (plays < 0 && Entry is { } clip) startedAt = -3 * copies++ / clip.Rate;
    }

    static int copies;

    public void Stop() => Clip = null;

    /// <summary>Seconds at normal speed; 0 when there is no such clip.</summary>
    public float Length(string clip) => ClipEntry(clip)?.Length ?? 0;

    ClipEntry? Entry => Clip is null ? null : ClipEntry(Clip);
    ClipEntry? ClipEntry(string clip) => source is null ? null : Resources.Figure(source)?.Clips.GetValueOrDefault(clip);

    protected override void Step()
    {
        if (Entry is not { } clip || plays == 0) return;
        int step = (int)((Clock.Now - startedAt) * Speed * clip.Rate);
        bool complete = plays > 0 && step >= plays * clip.Order.Length;
        int frame = clip.Order[complete ? ^1 : step % clip.Order.Length];
        if (frame != Frame)
        {
            Frame = frame;
            LookChanged();
        }
        if (!complete) return;
        plays = 0;
        Complete?.Invoke(Clip!);
    }

    internal override void Paint(Brush brush)
    {
        if (Entry is not { } clip || Resources.FigurePicture(source!) is not var (bundle, figure)) return;
        var sheet = Pages.Of(bundle, figure.Page);
        if (!brush.Has(sheet)) return;
        PaintFrame(brush, sheet, figure.Scale, clip.Frames[Frame], Colour);
        if (clip.Cloth is { } cloths) PaintFrame(brush, sheet, figure.Scale, cloths[Frame], cloth with { A = (byte)(cloth.A * Colour.A / 255) });
    }

    static void PaintFrame(Brush brush, Sheet sheet, float scale, int[] frame, Colour colour)
    {
        float x = frame[0], y = frame[1], width = frame[2], height = frame[3];
        if (width == 0) return;
        var corner = new Vector2(frame[4], -frame[5]) / scale;
        brush.Rectangle(new(sheet), corner - new Vector2(0, height / scale), corner + new Vector2(width / scale, 0),
            new(x / sheet.Width, y / sheet.Height, (x + width) / sheet.Width, (y + height) / sheet.Height), brush.Shade(colour));
    }
}
