/*
 * Builds a table of the seconds at which each eighth of a beat falls, adding up steps stretched by
 * Slowness; SecondsAt then reads between its entries.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Turns beats into seconds: the tune lingers a little where a phrase ends and slows down at the close.</summary>
public sealed class TempoMap
{
    private const int StepsToBeat = 8;
    private const double Linger = 0.11;
    private const double ClosingBeats = 14;
    private readonly double[] _seconds;

    public TempoMap(Score score)
    {
        int steps = (int)(score.Beats + 16) * StepsToBeat;
        _seconds = new double[steps + 1];
        for (int step = 0; step < steps; step++)
        {
            double beat = (double)step / StepsToBeat;
            _seconds[step + 1] = _seconds[step] + 60 / score.BeatsPerMinute / StepsToBeat * Slowness(score, beat);
        }
    }

    public double SecondsAt(double beat)
    {
        double place = Math.Max(beat, 0) * StepsToBeat;
        // Beats past the table carry on at the pace of its last step.
        int step = Math.Min((int)place, _seconds.Length - 2);
        return _seconds[step] + (place - step) * (_seconds[step + 1] - _seconds[step]);
    }

    private static double Slowness(Score score, double beat)
    {
        bool phraseEnds = score.PhraseEnds.Any(end => beat < end && beat >= end - 1.5);
        // Climbs from 0 at 14 beats before the end to 1 at the end, which alone stretches a beat
        // by up to 35 percent.
        double closing = Math.Clamp((beat - score.Beats + ClosingBeats) / ClosingBeats, 0, 1);
        return 1 + (phraseEnds ? Linger : 0) + 0.35 * closing;
    }
}
