using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml;
using Marrowgate.Content.Rules;
using Marrowgate.Content.Sources;
using Marrowgate.Shared;

namespace Marrowgate.Content;

/// <summary>The rows of all tables: written by hand in content/tables, or made by a rule from a shorter list there.</summary>
public sealed class TableBook
{
    readonly string folder;
    readonly Texts texts;
    readonly Dictionary<string, List<string[]>> tables = Tables.Names.ToDictionary(name => name, _ => new List<string[]>());

    TableBook(string content)
    {
        folder = Path.Combine(content, "tables");
        texts = new Texts(Path.Combine(content, "texts"));
    }

    public static TableBook Make(string content)
    {
        var book = new TableBook(content);
        foreach (var name in Tables.Names.Where(name => File.Exists(book.Source(name))))
            foreach (var row in book.Read(name))
                book.tables[name].Add([.. row.Cells.Select(cell => book.texts.Resolve(cell, row.Error))]);
        Buildings.Write(book);
        book.tables["Language"].AddRange(book.texts.Rows);
        return book;
    }

    string Source(string name) => Path.Combine(folder, $"{name}.txt");

    /// <summary>The lines of content/tables/name.txt.</summary>
    public List<SourceRow> Read(string name) => SourceRow.ReadFile(Source(name));

    public void Add(string table, params object[] cells) => tables[table].Add([.. cells.Select(cell =>
        texts.Resolve(Convert.ToString(cell, CultureInfo.InvariantCulture)!, reason => new SourceException(table, tables[table].Count + 1, reason)))]);

    /// <summary>Writes only what is different, so that nothing that uses these files is made anew for nothing.</summary>
    public void Write(string output)
    {
        Directory.CreateDirectory(Path.Combine(output, "Xml"));
        using var version = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (name, rows) in tables)
        {
            var file = ToXml(rows);
            version.AppendData(file);
            WriteIfDifferent(Path.Combine(output, "Xml", $"{name}.xml"), file);
        }
        WriteIfDifferent(Path.Combine(output, "XmlVersion.txt"), Encoding.ASCII.GetBytes(Convert.ToHexStringLower(version.GetHashAndReset())[..12]));
    }

    static byte[] ToXml(List<string[]> rows)
    {
        using var file = new MemoryStream();
        using (var xml = XmlWriter.Create(file, new XmlWriterSettings { Encoding = new UTF8Encoding(false), NewLineHandling = NewLineHandling.Entitize }))
        {
            xml.WriteStartElement("root");
            foreach (var row in rows)
            {
                xml.WriteWhitespace("\n");
                xml.WriteStartElement("r");
                foreach (var cell in row) xml.WriteElementString("c", cell);
                xml.WriteEndElement();
            }
            xml.WriteEndElement();
        }
        return file.ToArray();
    }

    static void WriteIfDifferent(string path, byte[] content)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(content)) File.WriteAllBytes(path, content);
    }
}
