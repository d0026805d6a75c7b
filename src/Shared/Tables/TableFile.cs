using System.Xml;

namespace Marrowgate.Shared;

/// <summary>
/// The format of all table files: an XML document with the element "root", its children the rows, their children the
/// cells. Element names, comments and white space between elements mean nothing.
/// </summary>
public static class TableFile
{
    static readonly XmlReaderSettings Settings = new()
    {
        IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true, CloseInput = true,
    };

    public static List<TableRow> Read(Stream stream)
    {
        using var xml = XmlReader.Create(stream, Settings);
        if (xml.MoveToContent() != XmlNodeType.Element || xml.Name != "root")
            throw new FormatException("there is no \"root\"");

        var rows = new List<TableRow>();
        if (!xml.IsEmptyElement)
            while (xml.Read() && xml.Depth > 0)
                rows.Add(ReadRow(xml));
        while (xml.Read())
        { }  // an error after the last row is an error, too
        return rows;
    }

    static TableRow ReadRow(XmlReader xml)
    {
        if (xml.NodeType != XmlNodeType.Element)
            throw new FormatException($"\"{xml.Value.Trim()}\" stands between the rows");
        var cells = new List<string>();
        if (!xml.IsEmptyElement)
            while (xml.Read() && xml.Depth > 1)
                cells.Add(ReadCell(xml));
        return new TableRow([.. cells]);
    }

    static string ReadCell(XmlReader xml)
    {
        if (xml.NodeType != XmlNodeType.Element)
            return xml.Value;
        var text = "";
        if (!xml.IsEmptyElement)
            while (xml.Read() && xml.Depth > 2)
                text += xml.Value;
        return text;
    }
}
