namespace Marrowgate.Art.Build;

/// <summary>Where the cells of a tree stand and the lines between them run. Across and Down are the steps from cell to cell.</summary>
public sealed record TreeLayout(int Width, int CellWidth, int CellHeight, int Across, int Down, int Margin)
{
    const int Thickness = 2;

    /// <summary>The digits of a number: tree, row (two), place.</summary>
    public static int RowOf(int number) => number / 10 % 100;

    /// <summary>Each row is centred. Rows that nothing stands in take no room.</summary>
    public Dictionary<int, SKRectI> Place(IEnumerable<int> numbers) => (
        from row in numbers.Order().GroupBy(RowOf).Index()
        let left = (Width - (row.Item.Count() - 1) * Across - CellWidth) / 2
        from cell in row.Item.Index()
        select (cell.Item, SKRectI.Create(left + cell.Index * Across, Margin + row.Index * Down, CellWidth, CellHeight))).ToDictionary();

    /// <summary>Down from what is needed, across in the gap above what needs it, and down again.</summary>
    public IEnumerable<SKRectI> Lines(IEnumerable<(SKRectI From, SKRectI To)> needs) => needs.SelectMany(need =>
    {
        var (from, to, bend) = (need.From.MidX - Thickness / 2, need.To.MidX - Thickness / 2, need.To.Top - (Down - CellHeight + Thickness) / 2);
        return new SKRectI[]
        {
            new(from, need.From.Bottom, from + Thickness, bend),
            new(Math.Min(from, to), bend, Math.Max(from, to) + Thickness, bend + Thickness),
            new(to, bend, to + Thickness, need.To.Top),
        };
    }).Distinct();
}
