using System.Xml.Linq;
using Marrowgate.Art.Things;

namespace Marrowgate.Art.Build;

/// <summary>The academy's trees as skins, one for each branch: an object for each row, in it a cell for each science, and lines behind them.</summary>
public static class ScienceTrees
{
    static readonly TreeLayout Measures = new(Width: 667, CellWidth: 150, CellHeight: 112, Across: 162, Down: 144, Margin: 10);

    public static IEnumerable<(string Path, string Text)> Skins =>
        ScienceRow.All.GroupBy(science => science.Number / 1000).Select(branch => ($"TechPanel/Tree{branch.Key}", Tree([.. branch]).ToString()));

    static XElement Tree(ScienceRow[] branch)
    {
        var cells = Measures.Place(branch.Select(science => science.Number));
        var needs = from science in branch from need in science.Needs select (cells[need], cells[science.Number]);
        return new("Node",
            new XAttribute("size", $"{Measures.Width} {cells.Values.Max(cell => cell.Bottom) + Measures.Margin}"),
            from line in Measures.Lines(needs) select new XElement("Shade", new XAttribute("colour", "brass"), Box(line)),
            from cell in cells
            group cell by TreeLayout.RowOf(cell.Key) into row
            let top = row.First().Value.Top
            select new XElement("Node", new XAttribute("name", row.Key), Box(SKRectI.Create(0, top, Measures.Width, Measures.CellHeight)),
                row.Select(cell => new XElement("ScienceCell", new XAttribute("name", cell.Key), Box(SKRectI.Create(new(cell.Value.Left, 0), cell.Value.Size))))));
    }

    static XAttribute Box(SKRectI box) => new("box", $"{box.Left} {box.Top} {box.Width} {box.Height}");
}
