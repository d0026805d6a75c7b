namespace Marrowgate.Art.Things;

/// <summary>What pictures and trees need of a row of a table of sciences.</summary>
public sealed record ScienceRow(int Number, int[] Needs, string Sign)
{
    public static readonly ScienceRow[] All = Read("sciences"), OfUnions = Read("unionsciences");

    static ScienceRow[] Read(string name)
    {
        const int number = 0, needs = 4, sign = 8;
        using var table = new StreamReader(typeof(ScienceRow).Assembly.GetManifestResourceStream($"content/tables/{name}.txt")!);
        return
        [
            .. from line in table.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
               where line[0] != '#'
               let cells = line.Split('|', StringSplitOptions.TrimEntries)
               select new ScienceRow(int.Parse(cells[number]), NumbersIn(cells[needs]), cells[sign]),
        ];
    }

    static int[] NumbersIn(string needs) => needs == "0" ? [] : [.. needs.Split('+').Select(need => int.Parse(need.Split('_')[0]))];
}
