/*
 * Runs the benchmark groups that the arguments choose, or all of them without arguments, and exits
 * with the number of groups that failed. Some groups need a fresh process: OwnProcess starts this
 * program again with one marker word, and the checks before the loop then run that task instead of
 * any group.
 */
using System.Diagnostics;
using System.Globalization;
using Marrowgate.Bench;
using Marrowgate.Desktop;
using Marrowgate.Engine;

// One figure a line, "name: value unit". Words after the command choose groups.
var groups = new (string Name, Action Run)[]
{
    ("frames", FrameBench.Run),
    ("screens", ScreenBench.Run),
    ("rest", RestBench.Run),
    ("drags", DragBench.Run),
    ("city", CityBench.Run),
    ("field", FieldBench.Run),
    ("battles", BattleBench.Run),
    ("lists", ListBench.Run),
    ("bag", BagBench.Run),
    ("chat", ChatBench.Run),
    ("sciences", ScienceBench.Run),
    ("heroes", HeroBench.Run),
    ("start", StartBench.Run),
    ("memory", MemoryBench.Run),
    ("messages", MessageBench.Run),
    ("server", ServerBench.Run),
    ("crowd", CrowdBench.Run),
    ("tables", TableBench.Run),
    ("install", InstallBench.Run),
};
NativeEnvironment.Fill();
// This child measures from its process's start, so it must branch off before the resources are
// opened, or that time would count.
if (args is [StartBench.Child]) return StartBench.RunChild();
Resources.OpenBuiltIn(Folders.Program, everything: true);
if (args is [MemoryBench.Child]) return MemoryBench.RunChild();
if (args is [ScreenBench.Child]) return ScreenBench.RunChild();
int failed = 0;
// An argument matches any part of a name: "sc" runs both screens and sciences.
foreach (var (name, run) in groups)
    if (args.Length == 0 || args.Any(name.Contains))
        failed += Passes(name, run) ? 0 : 1;
return failed;

// A group that throws is reported and counted, and the next ones still run.
static bool Passes(string name, Action run)
{
    try
    {
        run();
        return true;
    }
    catch (Exception error)
    {
        Console.Error.WriteLine($"{name} has failed: {error}");
        return false;
    }
}

static class Report
{
    public static void Line(string name, double value, string unit) =>
        Console.WriteLine($"{name}: {value.ToString("0.##", CultureInfo.InvariantCulture)} {unit}");
}

/// <summary>For what must be measured in a program that has done nothing else.</summary>
static class OwnProcess
{
    /// <summary>
    /// The task must arrive as the child's only argument, since the checks above match nothing
    /// longer.
    /// </summary>
    public static ProcessStartInfo For(string task) => new(Environment.ProcessPath!, [typeof(OwnProcess).Assembly.Location, task]);

    public static void Run(string task)
    {
        using var child = Process.Start(For(task))!;
        child.WaitForExit();
        if (child.ExitCode != 0)
            throw new InvalidOperationException($"{task} has ended with {child.ExitCode}");
    }
}
