/*
 * Makes pitchless noises and small animal calls, each method returning a fresh buffer. Rustle,
 * Whoosh and Wind push random noise through a StateFilter and shape it by changing its level or
 * retuning the filter on the way. Bird lays short Bend tones on a Track, while Cricket is computed
 * from time alone and needs no Dice. Between smooths the random gusts for Wind.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Sounds without a pitch: paper, cloth, sand, wind.</summary>
public static class Texture
{
    /// <summary>A leaf of paper or a fold of cloth moving: noise broken into many small crackles.</summary>
    public static float[] Rustle(double seconds, double tone, double grains, Dice dice)
    {
        var output = new float[Clock.Samples(seconds)];
        var body = new StateFilter(tone, 0.7);
        var crisp = new StateFilter(7500, 1.2);
        double crackle = 0, ground = 0.25;
        for (int at = 0; at < output.Length; at++)
        {
            // Dividing by the sample rate makes grains a count per second, not per sample. Max
            // keeps a weak new crackle from cutting off a stronger one that is still dying away.
            if (dice.Unit() < grains / Clock.Rate)
                crackle = Math.Max(crackle, dice.Between(0.3, 1));
            // Each crackle falls to about 37% in 3.5 ms, whatever the sample rate.
            crackle *= 1 - 1 / (0.0035 * Clock.Rate);
            double noise = dice.Noise() * (ground + crackle);
            body.Step(noise);
            // The noise is multiplied by crackle a second time, so the crisp band falls silent
            // between crackles while the body keeps its ground level.
            crisp.Step(noise * crackle);
            output[at] = (float)(body.Band + 0.18 * crisp.Band);
        }
        return output.Bell(3200, 0.8, 0.45);
    }

    /// <summary>Air moved by something passing: a noise band that travels from one tone to another.</summary>
    public static float[] Whoosh(double seconds, double from, double to, Dice dice)
    {
        var output = new float[Clock.Samples(seconds)];
        var filter = new StateFilter(from, 1.1);
        for (int at = 0; at < output.Length; at++)
        {
            // Retuning every 32 samples saves work. The glide moves by equal ratios, so from 400
            // to 1600 it stands at 800 halfway; both ends must be above zero.
            if (at % 32 == 0)
                filter.Tune(from * Math.Pow(to / from, (double)at / output.Length));
            filter.Step(dice.Noise());
            output[at] = (float)filter.Band;
        }
        return output;
    }

    /// <summary>Wind that wanders in tone and strength.</summary>
    public static float[] Wind(double seconds, double tone, Dice dice)
    {
        var output = new float[Clock.Samples(seconds)];
        var filter = new StateFilter(tone, 1.2);
        // One gust value per second, with spares because Between also reads the next one: 4.5 s
        // makes 7 values, of which the last sample needs numbers 4 and 5.
        double[] gusts = Enumerable.Range(0, (int)seconds + 3).Select(_ => dice.Between(0.25, 1)).ToArray();
        double gust = 0;
        for (int at = 0; at < output.Length; at++)
        {
            if (at % 64 == 0)
            {
                gust = Between(gusts, (double)at / Clock.Rate);
                // Gusts of 0.25 to 1 move the filter between 0.9 and 1.5 times the tone, so
                // stronger wind also sounds higher.
                filter.Tune(tone * (0.7 + 0.8 * gust));
            }
            filter.Step(dice.Noise());
            output[at] = (float)(filter.Band * gust);
        }
        return output.LowPass(tone * 3);
    }

    /// <summary>A small bird far off: two or three quick bends of a thin tone.</summary>
    public static float[] Bird(double frequency, Dice dice)
    {
        var song = new Track();
        int calls = 2 + dice.Below(3);
        // The random spacing is multiplied by the call number, so the first call starts at 0 and
        // later ones wander more: the second at 0.11 to 0.15 s, the third at 0.22 to 0.30 s.
        for (int call = 0; call < calls; call++)
            song.Add(call * dice.Between(0.11, 0.15), Bend(0.07, frequency * dice.Between(0.95, 1.1), dice.Between(-0.25, 0.2)));
        return song.ToArray();
    }

    /// <summary>A cricket: a high tone cut into short pulses, four to a call.</summary>
    public static float[] Cricket(double seconds, double frequency)
    {
        var output = new float[Clock.Samples(seconds)];
        for (int at = 0; at < output.Length; at++)
        {
            double time = (double)at / Clock.Rate, call = time % 0.62;
            // The squared sine touches zero every 0.05 s, which makes four pulses in 0.2 s. The
            // cut to silence falls on such a zero, so it does not click.
            double pulse = call < 0.2 ? Math.Pow(Math.Sin(Math.PI * call / 0.05), 2) : 0;
            output[at] = (float)(pulse * Math.Sin(2 * Math.PI * frequency * time));
        }
        return output.Fade(seconds * 0.3, seconds * 0.3);
    }

    private static float[] Bend(double seconds, double frequency, double bend)
    {
        var output = new float[Clock.Samples(seconds)];
        double phase = 0;
        for (int at = 0; at < output.Length; at++)
        {
            // The pitch moves in a straight line towards frequency * (1 + bend); a bend of -0.25
            // ends near three quarters of the start. Summing the phase keeps the wave unbroken
            // meanwhile.
            phase += Clock.Radians(frequency * (1 + bend * at / output.Length));
            output[at] = (float)Math.Sin(phase);
        }
        return output.Swell(0.35, 1.5);
    }

    /// <summary>
    /// Eases between neighbours along half a cosine, so the curve is flat at each whole place: 1.5
    /// gives the mean of values[1] and values[2]. The place must not be negative, and values[at +
    /// 1] must exist.
    /// </summary>
    private static double Between(double[] values, double place)
    {
        int at = (int)place;
        double part = 0.5 - 0.5 * Math.Cos(Math.PI * (place - at));
        return values[at] + (values[at + 1] - values[at]) * part;
    }
}
