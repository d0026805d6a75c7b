namespace Marrowgate.Shared;

/// <summary>One row of a table file. Columns have no names: a cell is known by its place.</summary>
public readonly struct TableRow(string[] cells)
{
    public int Count => cells.Length;

    public string Text(int cell) => cell < cells.Length
        ? cells[cell]
        : throw new FormatException($"the row has {cells.Length} cells, but cell {cell} is needed");

    /// <summary>A whole number; 0 for anything else.</summary>
    public int Int(int cell) => Lenient.Int(Text(cell));

    /// <summary>A number; 0 for anything else.</summary>
    public float Float(int cell) => Lenient.Float(Text(cell));

    /// <summary>A whole number; anything else is an error.</summary>
    public int StrictInt(int cell) => Strict.Int(Text(cell));

    /// <summary>A number; anything else is an error.</summary>
    public float StrictFloat(int cell) => Strict.Float(Text(cell));
}
