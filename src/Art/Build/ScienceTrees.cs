using System.Xml.Linq;
using Marrowgate.Art.Things;

namespace Marrowgate.Art.Build;

/// <summary>The academy's trees as skins, one for each branch: an object for each row, in it a cell for each science, and lines behind them.
/// Of the union's trees only the lines: their screen puts the cells on them.</summary>
public static class ScienceTrees
{
    static readonly TreeLayout Measures = new(Width: 667, CellWidth: 150, CellHeight: 112, Across: 162, Down: 144, Margin: 10);
    /// <summary>As the rows in UnionSiencePanel.xml.</summary>
    static readonly TreeLayout UnionMeasures = new(Width: 1012, CellWidth: 210, CellHeight: 150, Across: 246, Down: 194, Margin: 16);

    public static IEnumerable<(string Path, string Text)> Skins =>
    [
        .. Branches(ScienceRow.All).Select(branch => ($"TechPanel/Tree{branch.Key}", Tree([.. branch]).ToString())),
        .. Branches(ScienceRow.OfUnions).Select(branch => ($"UnionSiencePanel/Tree{branch.Key}", Lines([.. branch], UnionMeasures).ToString())),
    ];

    static IEnumerable<IGrouping<int, ScienceRow>> Branches(ScienceRow[] sciences) => sciences.GroupBy(science => science.Number / 1000);

    static XElement Lines(ScienceRow[] branch, TreeLayout measures)
    {
        var cells = measures.Place(branch.Select(science => science.Number));
        var needs = from science in branch from need in science.Needs select (cells[need], cells[science.Number]);
        return new("Node",
            new XAttribute("size", $"{measures.Width} {cells.Values.Max(cell => cell.Bottom) + measures.Margin}"),
            from line in measures.Lines(needs) select new XElement("Shade", new XAttribute("colour", "brass"), Box(line)));
    }

    static XElement Tree(ScienceRow[] branch)
    {
        var tree = Lines(branch, Measures);
        tree.Add(
            from cell in Measures.Place(branch.Select(science => science.Number))
            group cell by TreeLayout.RowOf(cell.Key) into row
            let top = row.First().Value.Top
            select new XElement("Node", new XAttribute("name", row.Key), Box(SKRectI.Create(0, top, Measures.Width, Measures.CellHeight)),
                row.Select(cell => new XElement("ScienceCell", new XAttribute("name", cell.Key), Box(SKRectI.Create(new(cell.Value.Left, 0), cell.Value.Size))))));
        return tree;
    }

    static XAttribute Box(SKRectI box) => new("box", $"{box.Left} {box.Top} {box.Width} {box.Height}");
}
