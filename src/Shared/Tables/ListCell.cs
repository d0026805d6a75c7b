namespace Marrowgate.Shared;

/// <summary>Cells that hold a list: "+" between the items, "_" between the parts of one item.</summary>
public static class ListCell
{
    public static string[] Items(string cell) => cell.Split('+');

    public static string[] Parts(string item) => item.Split('_');

    /// <summary>The first two parts of an item; further ones are not looked at.</summary>
    public static (string First, string Second) Pair(string item)
    {
        var parts = Parts(item);
        return parts.Length > 1 ? (parts[0], parts[1]) : throw new FormatException($"\"{item}\" lacks its second part");
    }

    public static IEnumerable<(string First, string Second)> Pairs(string cell) => Items(cell).Select(Pair);

    /// <summary>Item stacks, each written as id_count.</summary>
    public static List<Prop> Props(string cell) =>
        [.. Pairs(cell).Select(pair => new Prop(Strict.Int(pair.First), Strict.Int(pair.Second)))];
}
