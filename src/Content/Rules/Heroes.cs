namespace Marrowgate.Content.Rules;

public static class Heroes
{
    /// <summary>How a hero's strength is shared out between attack, defence, damage and speed, and the skills to learn.</summary>
    sealed record Calling(double[] Shares, string Skills);

    static readonly Dictionary<string, Calling> Callings = new()
    {
        ["commander"] = new([0.30, 0.30, 0.22, 0.18], "1_1 2_2 3_1"),
        ["scholar"] = new([0.22, 0.24, 0.32, 0.22], "1_2 2_1 3_2"),
        ["blade"] = new([0.36, 0.20, 0.20, 0.24], "4_2 2_2 3_3"),
        ["rider"] = new([0.30, 0.20, 0.16, 0.34], "4_1 1_3 2_2"),
        ["noble"] = new([0.24, 0.32, 0.26, 0.18], "1_1 1_2 3_2"),
        ["wanderer"] = new([0.28, 0.18, 0.22, 0.32], "4_3 1_3 3_2"),
        ["veteran"] = new([0.24, 0.40, 0.20, 0.16], "3_1 3_3 4_2"),
        ["artisan"] = new([0.18, 0.28, 0.38, 0.16], "2_3 2_1 3_3"),
    };

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("heroes"))
        {
            var (number, stars) = (row.Int(0), row.Int(3));
            if (!Callings.TryGetValue(row[4], out var calling))
                throw row.Error($"there is no calling \"{row[4]}\"");
            var strength = 120 + 40 * stars;
            var growth = 2 + 1.2 * stars;
            var cells = new List<object> { number, row[1], row[2], stars, 1 };
            cells.AddRange(calling.Shares.Select(share => (object)(int)Math.Round(strength * share)));
            cells.AddRange(calling.Shares.Select(share => (object)Math.Round(growth * share, 2)));
            cells.AddRange(calling.Skills.Split(' ', '_'));
            cells.Add(number);
            book.Add("HeroInfo", [.. cells]);
            book.Add("HeroDes", number, row[1], 0, 0, 0, 0, 0, $"{{hero.{number}}}");
        }
    }
}
