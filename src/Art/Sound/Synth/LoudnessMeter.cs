/*
 * Measures loudness from the squared, weighted samples of all channels added together.
 * WeightedPower makes that curve; Loudest slides a window over it, and Integrated averages gated
 * blocks of it. Finish.Level uses the former.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Loudness as the ear weighs it (the K curve of BS.1770), in LUFS.</summary>
public static class LoudnessMeter
{
    private const double Silence = -120;

    /// <summary>The loudest stretch of the given length; short sounds count as if silence followed.</summary>
    public static double Loudest(double window, params float[][] channels)
    {
        double[] power = WeightedPower(channels);
        int length = Clock.Samples(window);
        double sum = 0, highest = 0;
        for (int at = 0; at < power.Length; at++)
        {
            // The sum gains the newest sample and drops the one leaving the window. Dividing by
            // the full window makes a steady 0.1 s sound in a 0.2 s window count half, 3 dB less.
            sum += power[at] - (at >= length ? power[at - length] : 0);
            highest = Math.Max(highest, sum / length);
        }
        return ToLufs(highest);
    }

    /// <summary>The whole piece, leaving out its silences.</summary>
    public static double Integrated(params float[][] channels)
    {
        double[] blocks = Blocks(WeightedPower(channels)).Where(power => ToLufs(power) > -70).ToArray();
        if (blocks.Length == 0)
            return Silence;
        // The second gate lies 10 dB under the mean of the blocks that passed -70, so quiet
        // passages don't pull the result down.
        double gate = ToLufs(blocks.Average()) - 10;
        return ToLufs(blocks.Where(power => ToLufs(power) > gate).Average());
    }

    private static IEnumerable<double> Blocks(double[] power)
    {
        // Blocks of 19200 samples start every 4800; a sound under 0.4 s yields none and is
        // measured as Silence.
        int length = Clock.Samples(0.4), step = length / 4;
        for (int start = 0; start + length <= power.Length; start += step)
            yield return power[start..(start + length)].Average();
    }

    private static double[] WeightedPower(float[][] channels)
    {
        var power = new double[channels[0].Length];
        // A single channel counts double, as if two speakers played it.
        double share = channels.Length == 1 ? 2 : 1;
        foreach (float[] channel in channels)
        {
            // These coefficients hold for 48 kHz and depend on Clock.Rate; each channel needs its
            // own filter state.
            var shelf = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var high = new Biquad(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (int at = 0; at < channel.Length; at++)
            {
                double weighted = high.Step(shelf.Step(channel[at]));
                power[at] += share * weighted * weighted;
            }
        }
        return power;
    }

    private static double ToLufs(double power) => power < 1e-12 ? Silence : -0.691 + 10 * Math.Log10(power);

    private sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double _first;
        private double _second;

        public double Step(double input)
        {
            double output = b0 * input + _first;
            _first = b1 * input - a1 * output + _second;
            _second = b2 * input - a2 * output;
            return output;
        }
    }
}
