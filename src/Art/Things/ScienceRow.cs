namespace Marrowgate.Art.Things;

/// <summary>What pictures and trees need of a row of a table of sciences.</summary>
public sealed record ScienceRow(int Number, int[] Needs, string Sign)
{
    public static readonly ScienceRow[] All = Read("content/tables/sciences.txt"), OfUnions = Read("content/tables/unionsciences.txt");

    static ScienceRow[] Read(string table)
    {
        const int number = 0, needs = 4, sign = 8;
        return [.. Embedded.Rows(table, '|').Select(cells => new ScienceRow(int.Parse(cells[number]), NumbersIn(cells[needs]), cells[sign]))];
    }

    static int[] NumbersIn(string needs) => needs == "0" ? [] : [.. needs.Split('+').Select(need => int.Parse(need.Split('_')[0]))];
}
