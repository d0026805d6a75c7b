using System.Collections;
using System.Text.Json;
using System.Xml.Linq;

namespace Marrowgate.Shared.Tests;

/// <summary>A column that is read in the place of another looks right in a table where the two are alike.</summary>
public class ColumnTests
{
    /// <summary>Enough to have rows of each kind.</summary>
    const int RowsTried = 400;

    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    [Fact]
    public void The_game_reads_every_column_but_the_numbers_of_the_tips() =>
        Assert.Equal(["Tips 0"], Tables.Names.SelectMany(table => Unread(table, RowsOf(table)).Select(column => $"{table} {column}")));

    static List<string[]> RowsOf(string table) =>
        [.. TableFile.Read(File.OpenRead(Path.Combine(MadeTables.Folder, $"{table}.xml"))).Take(RowsTried).Select(row => Enumerable.Range(0, row.Count).Select(row.Text).ToArray())];

    /// <summary>Those whose cells can change places unnoticed.</summary>
    static IEnumerable<int> Unread(string table, List<string[]> rows)
    {
        string? known = Known(table, rows);
        return from column in Enumerable.Range(0, rows[0].Length)
               where rows.DistinctBy(row => row[column]).Count() > 1 && Known(table, Turned(rows, column)) == known
               select column;
    }

    /// <summary>Last to first: of neighbours only one may count.</summary>
    static List<string[]> Turned(List<string[]> rows, int column) =>
        [.. rows.Select((row, at) => row.Select((cell, place) => place == column ? rows[^(at + 1)][column] : cell).ToArray())];

    /// <summary>All that the game knows when it has this table alone. Null when it finds a fault in it.</summary>
    static string? Known(string table, List<string[]> rows)
    {
        var xml = new XElement("root", rows.Select(row => new XElement("r", row.Select(cell => new XElement("c", cell)))));
        try
        {
            var tables = TableReaderTests.ReadXml(table, xml.ToString(SaveOptions.DisableFormatting));
            var lists = typeof(Tables).GetFields().Where(field => !field.IsStatic).Select(field => field.GetValue(tables));
            return JsonSerializer.Serialize(lists.Select(list => list is IDictionary map ? new { map.Keys, map.Values } : list), withFields);
        }
        catch (TableException)
        {
            return null;
        }
    }
}
