using System.Diagnostics;
using Marrowgate.Desktop;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>Reading all tables. The first time is the one that a start waits for.</summary>
static class TableBench
{
    public static void Run()
    {
        Report.Line("all tables, first time", Read(), "ms");
        Report.Line("all tables, later", Enumerable.Range(0, 10).Min(_ => Read()), "ms");
    }

    static double Read()
    {
        var watch = Stopwatch.StartNew();
        Tables.Read(name => File.OpenRead(Path.Combine(Folders.Program, "Xml", name + ".xml")));
        return watch.Elapsed.TotalMilliseconds;
    }
}
