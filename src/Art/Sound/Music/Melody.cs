/*
 * Fills the open tones of a phrase by a search that grows many lines tone by tone. After each tone
 * only the 80 cheapest lines go on, so the result is the best one found, not surely the best
 * possible. Cost judges each new step by the up to three before it, and the first line left
 * supplies the steps.
 */
namespace Marrowgate.Art.Sound;

/// <summary>Finds the open tones of a phrase: many lines are tried side by side and the most singable one is kept.</summary>
public static class Melody
{
    private const int LinesKept = 80;
    /// <summary>
    /// Indexed by the size of the move in steps: a neighbour is free, a repeat costs 1.1, and six
    /// or more cost 5.
    /// </summary>
    private static readonly double[] LeapCosts = [1.1, 0, 0.3, 1.1, 2, 2.4, 5];

    public static Phrase Fill(Phrase phrase, Dice dice)
    {
        int[] bones = phrase.Tones.Where(tone => !tone.IsRest && !tone.IsOpen).Select(tone => tone.Step).ToArray();
        // The range runs from one below the lowest fixed tone to the highest: bones 2 and 5 allow
        // 1 to 5. A phrase without a fixed tone throws here.
        int[] choices = Enumerable.Range(bones.Min() - 1, bones.Max() - bones.Min() + 2).ToArray();
        List<(int[] Steps, double Cost)> lines = [([], 0)];
        foreach (Tone tone in phrase.Tones.Where(tone => !tone.IsRest))
            lines = lines.SelectMany(line => (tone.IsOpen ? choices : [tone.Step])
                    .Select(step => ((int[])[.. line.Steps, step], line.Cost + Cost(line.Steps, step) + (tone.IsOpen ? dice.Between(0, 0.4) : 0))))
                .OrderBy(line => line.Item2).Take(LinesKept).ToList();
        var found = new Queue<int>(lines[0].Steps);
        // The queue holds one step for each tone that is not a rest, so both run out together.
        return new Phrase(phrase.Tones.Select(tone => tone.IsRest ? tone : tone with { Step = found.Dequeue() }).ToArray());
    }

    private static double Cost(int[] line, int next)
    {
        if (line.Length == 0)
            return 0;
        int way = next - line[^1];
        double cost = LeapCosts[Math.Min(Math.Abs(way), LeapCosts.Length - 1)];
        if (line.Length == 1)
            return cost;
        int wayBefore = line[^1] - line[^2];
        bool leapRunsOn = Math.Abs(wayBefore) >= 3 && Math.Sign(way) == Math.Sign(wayBefore);
        bool turnsBack = next == line[^2];
        // After 2, 3, 2 another 3 costs 0 for the move, 0.4 for turning back and 1.5 for the
        // trill.
        bool trills = turnsBack && line.Length > 2 && line[^1] == line[^3];
        return cost + (leapRunsOn ? 1.2 : 0) + (turnsBack ? 0.4 : 0) + (trills ? 1.5 : 0);
    }
}
