/*
 * Times one reading of the tables, then five more and reports their least, so that costs paid only
 * once show in the first figure.
 */
using Marrowgate.Desktop;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>Reading all tables, as at every start.</summary>
static class TableBench
{
    public static void Run()
    {
        void Read() => Tables.ReadFolder(Path.Combine(Folders.Program, "Xml"));
        Report.Line("reading all tables for the first time", Timing.Time(Read).TotalMilliseconds, "ms");
        Report.Line("reading all tables again", Enumerable.Range(0, 5).Min(_ => Timing.Time(Read).TotalMilliseconds), "ms");
    }
}
