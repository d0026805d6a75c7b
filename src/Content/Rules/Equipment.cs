using Marrowgate.Content.Sources;

namespace Marrowgate.Content.Rules;

/// <summary>Every sort in every grade. Ids rise grade by grade, so that the better piece of a kind has the higher one.</summary>
public static class Equipment
{
    const int FirstId = 3001, PowerOfAPoint = 20, Essence = 1600, BestMaterial = 5;

    static readonly (string Name, int Times)[] Grades = [("乡勇", 1), ("巡河", 2), ("边关", 3), ("御林", 5), ("龙纹", 7), ("月华", 10)];

    public static void Write(TableBook book)
    {
        var (id, sorts) = (FirstId, book.Read("equipment"));
        for (var grade = 1; grade <= Grades.Length; grade++)
            foreach (var sort in sorts)
                AddPiece(book, id++, sort, grade);
    }

    static void AddPiece(TableBook book, int id, SourceRow sort, int grade)
    {
        var name = $"{{{Grades[grade - 1].Name}{sort[4]}}}";
        int[] gains = [.. sort.Ints(2).Select(gain => gain * Grades[grade - 1].Times)];
        var (recipe, returns) = Materials(sort.Ints(3), grade);
        book.Add("EquipInfo", id, sort[1], name, grade, gains.Sum() * PowerOfAPoint, recipe, returns, Gains.Words(gains), Gains.Cell(gains), 0, 0, 0, 0, 0);
        Items.AddEquipment(book, id, $"{sort[0]}.{grade}", name, grade, $"{Gains.Words(gains)}\n{{equipment.{grade}}}");
    }

    /// <summary>Half of the stuffs come back. The last grade has no stuffs of its own: it takes more of the best, and essence.</summary>
    static (string Recipe, string Returns) Materials(int[] stuffs, int grade)
    {
        var (main, other) = (Items.Material(stuffs[0], Math.Min(grade, BestMaterial)), Items.Material(stuffs[1], Math.Min(grade, BestMaterial)));
        return grade <= BestMaterial
            ? ($"{main}_4+{other}_2", $"{main}_2+{other}_1")
            : ($"{main}_8+{other}_4+{Essence}_10", $"{main}_4+{other}_2");
    }
}
