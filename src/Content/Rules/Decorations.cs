namespace Marrowgate.Content.Rules;

/// <summary>Decorations are buildings without levels: they have a place in the build menu and a price.</summary>
public static class Decorations
{
    /// <summary>Everyone has it from the start and nobody may put it away, so the build menu leaves it out.</summary>
    const int NoticeBoard = 104;

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("decorations"))
        {
            var (type, group) = (row.Int(0), row.Int(0) / 100);
            var cells = row.Ints(2);
            book.Add("BuildInfo", type, row[1], type == NoticeBoard ? 0 : group + 2, cells[0], cells[1], $"{{decoration.{group}}}");
            book.Add("DecbuildNeed", row[1], type, row.Int(3), row.Int(4), row.Int(5), row.Int(6), row.Int(7));
        }
    }
}
