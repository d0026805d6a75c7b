namespace Marrowgate.Content.Rules;

/// <summary>How the game grows with the level of the city hall: first in seconds, at the end in days.</summary>
public static class Curves
{
    public const int Levels = 25;

    /// <summary>Seconds that the city hall takes to reach a level, beside what any work takes.</summary>
    public static double Time(int level) => 300 * Math.Pow(level / 5.0, 4.6);

    /// <summary>Seconds that even the smallest work takes: short for the very first upgrades, then some more with each level.</summary>
    public static double LeastTime(int level) => Math.Max(30, 65 * (level - 1) - 25);

    /// <summary>What one farm makes in an hour.</summary>
    public static double Harvest(int level) => 2000 * Math.Pow(1.16, level - 1);

    /// <summary>
    /// What the city hall needs of food, of wood and of stone for a level: as much as the city makes in about the time
    /// that it is busy with that level, and enough at the start for the first stock to matter.
    /// </summary>
    public static double Cost(int level) => 1.3 * Harvest(level) * Time(level) / 3600 + 90 * Math.Pow(level, 1.5);

    /// <summary>Goes evenly from the value at level 1 to the one at the highest level; a bend above 1 starts slowly.</summary>
    public static double Between(double first, double last, int level, double bend = 1) =>
        first + (last - first) * Math.Pow((level - 1.0) / (Levels - 1), bend);

    /// <summary>How many of these levels have been reached.</summary>
    public static int Reached(int level, params int[] levels) => levels.Count(other => level >= other);

    /// <summary>Two digits that count, so that numbers are easy to read.</summary>
    public static int Round(double amount)
    {
        if (amount < 20)
            return (int)Math.Round(amount);
        var step = Math.Pow(10, Math.Floor(Math.Log10(amount)) - 1);
        return (int)(Math.Round(amount / step) * step);
    }

    /// <summary>Steps that fit the length of a time: 5 seconds, half a minute, 5 minutes, half an hour.</summary>
    public static int RoundTime(double seconds)
    {
        var step = seconds switch { < 100 => 5, < 1800 => 30, < 36_000 => 300, _ => 1800 };
        return Math.Max(5, (int)Math.Round(seconds / step) * step);
    }
}
