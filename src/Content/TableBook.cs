/*
 * Gathers the rows of each table in memory and writes them out as XML. Make is the way in: it
 * loads the texts, copies the tables that have a file of their own, lets the rule classes append
 * theirs, and fills Language last. Names in braces are resolved as cells come in, so the lists
 * hold finished text. What can't be resolved gathers in one list of faults, and Make then throws
 * instead of returning a book.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml;
using Marrowgate.Content.Rules;
using Marrowgate.Content.Sources;
using Marrowgate.Shared;

namespace Marrowgate.Content;

/// <summary>
/// The rows of all tables. A file of content/tables that is named like a table holds its rows as they are; from the other
/// files there, the rules make rows.
/// </summary>
public sealed class TableBook
{
    readonly string folder;
    readonly List<SourceException> faults = [];
    /// <summary>
    /// Each known table has its list from the start: one without rows is still written, as a bare
    /// root, and a name that is not in Tables.Names throws on lookup.
    /// </summary>
    readonly Dictionary<string, List<string[]>> tables = Tables.Names.ToDictionary(name => name, _ => new List<string[]>());

    TableBook(string content)
    {
        folder = Path.Combine(content, "tables");
        Texts = new Texts(Path.Combine(content, "texts"));
    }

    public Texts Texts { get; }

    public static TableBook Make(string content)
    {
        var book = new TableBook(content);
        // A fault found here carries the file and line of its row, and reading goes on, so that
        // one run reports them all.
        foreach (var name in Tables.Names.Where(name => File.Exists(book.PathOf(name))))
            foreach (var row in book.Read(name))
                book.tables[name].Add([.. row.Cells.Select(cell => book.Texts.Resolve(cell, reason => book.faults.Add(row.Error(reason))))]);
        Buildings.Write(book);
        Decorations.Write(book);
        Items.Write(book);
        Equipment.Write(book);
        Heroes.Write(book);
        Bonds.Write(book);
        Opponents.Write(book);
        Soldiers.Write(book);
        Skills.Write(book);
        Sciences.Write(book);
        UnionSciences.Write(book);
        Tips.Write(book);
        // Has to follow everything that fills Pay, because PriceTexts reads the prices from its
        // rows.
        book.tables["Language"].AddRange(book.Texts.Rows.Concat(book.PriceTexts));
        return book.faults.Count == 0 ? book : throw new SourceException(book.faults);
    }

    /// <summary>Screens ask for a price as for a word, "{￥6}". It reads the same in every language.</summary>
    IEnumerable<string[]> PriceTexts =>
        tables["Pay"].Select(offer => "￥" + offer[4]).Distinct().Select(price => (string[])["0", .. Enumerable.Repeat(price, Texts.Languages)]);

    string PathOf(string name) => Path.Combine(folder, $"{name}.txt");

    /// <summary>The lines of content/tables/name.txt.</summary>
    public List<SourceRow> Read(string name) => SourceRow.ReadFile(PathOf(name));

    /// <summary>
    /// Cells are turned to text without regard to the machine's culture, so 1.5 stays "1.5"
    /// everywhere, and null becomes an empty cell. A rule has no source line to blame, so a fault
    /// names the table.
    /// </summary>
    public void Add(string table, params object[] cells)
    {
        void Report(string reason) => faults.Add(new SourceException($"src/Content/Rules, {table}", 1, reason));
        tables[table].Add([.. cells.Select(cell => Texts.Resolve(Convert.ToString(cell, CultureInfo.InvariantCulture)!, Report))]);
    }

    /// <summary>Writes only what is different, so that nothing that uses these files is made anew for nothing.</summary>
    public void Write(string output)
    {
        Directory.CreateDirectory(Path.Combine(output, "Xml"));
        using var version = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (name, rows) in tables)
        {
            var file = ToXml(rows);
            // The version depends on the bytes of all tables in this order, whether or not a file
            // is rewritten. The file of names is not part of it.
            version.AppendData(file);
            WriteIfDifferent(Path.Combine(output, "Xml", $"{name}.xml"), file);
        }
        WriteIfDifferent(Path.Combine(output, "Xml", Tables.NamesFile), ToXml(Texts.NameRows));
        WriteIfDifferent(Path.Combine(output, "XmlVersion.txt"), Encoding.ASCII.GetBytes(Convert.ToHexStringLower(version.GetHashAndReset())[..12]));
    }

    /// <summary>
    /// One element for each row and one for each cell, told apart by position alone, so the order
    /// of cells matters to the reader.
    /// </summary>
    static byte[] ToXml(IEnumerable<string[]> rows)
    {
        using var file = new MemoryStream();
        using (var xml = XmlWriter.Create(file, new XmlWriterSettings { Encoding = new UTF8Encoding(false) }))
        {
            xml.WriteStartElement("root");
            foreach (var row in rows)
            {
                xml.WriteWhitespace("\n");
                xml.WriteStartElement("r");
                foreach (var cell in row)
                    xml.WriteElementString("c", cell);
                xml.WriteEndElement();
            }
            xml.WriteEndElement();
        }
        // The writer must be closed by now, else the end of the document could still be in its
        // buffer.
        return file.ToArray();
    }

    static void WriteIfDifferent(string path, byte[] content)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(content))
            File.WriteAllBytes(path, content);
    }
}
