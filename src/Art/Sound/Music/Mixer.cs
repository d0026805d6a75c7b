namespace Marrowgate.Art.Sound;

/// <summary>Where a voice sits: -1 is left and 1 right; how loud it is, and how much of the hall one hears with it.</summary>
public readonly record struct Seat(double Side, double Level, double Hall);

/// <summary>Two channels and the hall behind them.</summary>
public sealed class Mixer
{
    private readonly Track _left = new();
    private readonly Track _right = new();
    private readonly Track _hall = new();

    public void Add(double seconds, float[] sound, Seat seat)
    {
        double angle = (seat.Side + 1) * Math.PI / 4;
        _left.Add(seconds, sound, seat.Level * Math.Cos(angle) * Math.Sqrt(2));
        _right.Add(seconds, sound, seat.Level * Math.Sin(angle) * Math.Sqrt(2));
        _hall.Add(seconds, sound, seat.Level * seat.Hall);
    }

    public (float[] Left, float[] Right) Mix(double seconds)
    {
        float[] left = Cut(_left, seconds), right = Cut(_right, seconds), sent = Cut(_hall, seconds);
        Room hall = Room.Hall();
        for (int at = 0; at < left.Length; at++)
        {
            (float hallLeft, float hallRight) = hall.Step(sent[at]);
            left[at] += hallLeft;
            right[at] += hallRight;
        }
        return (left, right);
    }

    private static float[] Cut(Track track, double seconds)
    {
        float[] whole = track.ToArray();
        Array.Resize(ref whole, Clock.Samples(seconds));
        return whole;
    }
}
