namespace Marrowgate.Art.Kit;

/// <summary>One painted frame. Colours are premultiplied; colour without alpha adds light. Cloth, when present, is tinted with the army's colour and added.</summary>
public sealed record Cel(SKBitmap Body, Vector2 Anchor, SKBitmap? Cloth = null);

/// <summary>A named piece of motion. Order lists painted frames; naming one twice holds it and costs nothing.</summary>
public sealed record Clip(string Name, float Rate, bool Loop, int[] Order, Func<float, Cel> Paint)
{
    public int Painted => Order.Max() + 1;
    public float Seconds => Order.Length / Rate;

    /// <summary>A loop never shows its end, which is its beginning; a single run shows both.</summary>
    public Cel[] PaintAll()
    {
        var cels = new Cel[Painted];
        Parallel.For(0, Painted, i => cels[i] = Paint(Painted == 1 ? 0 : (float)i / (Loop ? Painted : Painted - 1)));
        return cels;
    }
}

/// <summary>Something that moves, under the name by which skins ask for it. Trigger only tells the reader when it is played.</summary>
public sealed record Figure(string Name, string Trigger = "")
{
    /// <summary>Pixels of its cels for one unit: see Sharp.</summary>
    public float Scale { get; init; } = 1;
    public List<Clip> Clips { get; } = [];

    public Figure Once(string clip, float rate, int frames, Func<float, Cel> paint) => Add(clip, rate, false, Enumerable.Range(0, frames).ToArray(), paint);
    /// <summary>For effects that begin and end with nothing: neither of the two empty moments gets a frame.</summary>
    public Figure Fleeting(string clip, float rate, int frames, Func<float, Cel> paint) => Once(clip, rate, frames, t => paint(0.05f + 0.88f * t));
    public Figure Endless(string clip, float rate, int frames, Func<float, Cel> paint) => Add(clip, rate, true, Enumerable.Range(0, frames).ToArray(), paint);

    public Figure Add(string clip, float rate, bool loop, int[] order, Func<float, Cel> paint)
    {
        Clips.Add(new(clip, rate, loop, order, paint));
        return this;
    }
}
