using System.Globalization;

namespace Marrowgate.Content.Sources;

/// <summary>One line of a source file, split at its "|".</summary>
public sealed record SourceRow(string File, int Line, string[] Cells)
{
    public string this[int cell] => cell < Cells.Length ? Cells[cell] : throw Error($"there are only {Cells.Length} cells");

    public int Int(int cell) => int.TryParse(this[cell], NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
        ? number : throw Error($"\"{this[cell]}\" is not a whole number");

    public double Number(int cell) => double.TryParse(this[cell], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number : throw Error($"\"{this[cell]}\" is not a number");

    /// <summary>Whole numbers with blanks between them.</summary>
    public int[] Ints(int cell) => [.. this[cell].Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(text => int.TryParse(text, out var number) ? number : throw Error($"\"{text}\" is not a whole number"))];

    public SourceException Error(string reason) => new(File, Line, reason);

    /// <summary>Empty lines and remarks, which start with "# ", are passed over.</summary>
    public static List<SourceRow> ReadFile(string file) => [.. System.IO.File.ReadLines(file)
        .Select((text, i) => (Text: text.Trim(), Line: i + 1))
        .Where(line => line.Text is not ("" or "#" or ['#', ' ', ..]))
        .Select(line => new SourceRow(file, line.Line, [.. line.Text.Split('|').Select(cell => cell.Trim())]))];
}

/// <summary>Something is wrong in a source file; written so that the build shows it at its line.</summary>
public sealed class SourceException : Exception
{
    public SourceException(string file, int line, string reason) : base($"{file}({line}): error CONTENT: {reason}") { }

    public SourceException(IEnumerable<SourceException> faults) : base(string.Join('\n', faults.Select(fault => fault.Message).Distinct())) { }
}
