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
}
