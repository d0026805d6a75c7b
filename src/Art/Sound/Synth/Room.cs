/*
 * Turns a mono input into a stereo echo, one sample for each Step call. Four all-pass lines
 * thicken the input, then eight damped delay lines pass it round among themselves. The tail lives
 * in the lines between calls, so it is heard to its end only if Step goes on being fed zeros. The
 * result holds the echo alone, without the input.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Eight delay lines that feed each other: one room for every sound of the game.</summary>
public sealed class Room
{
    private static readonly double[] LineSeconds = [0.0297, 0.0343, 0.0371, 0.0411, 0.0437, 0.0479, 0.0523, 0.0571];
    private static readonly double[] SpreadSeconds = [0.0047, 0.0071, 0.0113, 0.0149];
    private const double SpreadGain = 0.62;
    private readonly DelayLine[] _lines;
    private readonly DelayLine[] _spread;
    private readonly double[] _keep;
    private readonly double[] _dull = new double[8];
    private readonly double _damping;

    public Room(double size, double ring, double damping)
    {
        _lines = LineSeconds.Select(seconds => new DelayLine(seconds * size)).ToArray();
        _spread = SpreadSeconds.Select(seconds => new DelayLine(seconds)).ToArray();
        // Longer lines lose more per pass, so that all fall 60 dB in ring seconds: the Hall's
        // first line, 0.037 s against 2.3 s, keeps 0.89.
        _keep = LineSeconds.Select(seconds => Math.Pow(10, -3 * seconds * size / ring)).ToArray();
        _damping = damping;
    }

    public static Room Courtyard() => new(0.55, 0.55, 0.45);

    public static Room Hall() => new(1.25, 2.3, 0.5);

    public (float Left, float Right) Step(double input)
    {
        double dense = input;
        foreach (DelayLine line in _spread)
            dense = Spread(line, dense);
        Span<double> heard = stackalloc double[8];
        double sum = 0;
        for (int at = 0; at < 8; at++)
        {
            _dull[at] += (_lines[at].Oldest - _dull[at]) * (1 - _damping);
            heard[at] = _dull[at] * _keep[at];
            sum += heard[at];
        }
        // Taking a quarter of the sum from each of the eight mirrors them without changing their
        // energy, so the fading comes from _keep and _dull.
        for (int at = 0; at < 8; at++)
            _lines[at].Push(heard[at] - sum / 4 + dense);
        return ((float)(heard[0] - heard[2] + heard[4] - heard[6]) * 0.5f, (float)(heard[1] - heard[3] + heard[5] - heard[7]) * 0.5f);
    }

    private static double Spread(DelayLine line, double input)
    {
        double delayed = line.Oldest;
        double fed = input + SpreadGain * delayed;
        line.Push(fed);
        return delayed - SpreadGain * fed;
    }

    private sealed class DelayLine(double seconds)
    {
        private readonly float[] _samples = new float[Clock.Samples(seconds)];
        private int _place;

        /// <summary>
        /// Push overwrites this very slot, so Oldest has to be read first.
        /// </summary>
        public double Oldest => _samples[_place];

        public void Push(double value)
        {
            _samples[_place] = (float)value;
            _place = _place + 1 == _samples.Length ? 0 : _place + 1;
        }
    }
}
