namespace Marrowgate.Content.Rules;

public static class Skills
{
    const int Levels = 10;
    /// <summary>How many heroes may learn one book.</summary>
    const int Uses = 3;

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("skills"))
            for (var level = 1; level <= Levels; level++)
                book.Add("SkillInfo", row[0], row[1], row[2], level, row[4], row[5],
                    $"{Between(row.Ints(6), level)}%", row[3], Uses, $"{row[8]}: {Between(row.Ints(7), level)}%");
    }

    static int Between(int[] ends, int level) => ends[0] + (ends[1] - ends[0]) * (level - 1) / (Levels - 1);
}
