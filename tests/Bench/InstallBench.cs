/*
 * Copies the sources to a temporary folder, runs the build step of the scripts there with bash,
 * and reports the seconds and the lines it printed. Working on a copy leaves the checkout's own
 * build output alone.
 */
using System.Diagnostics;
using Marrowgate.Desktop;

namespace Marrowgate.Bench;

/// <summary>What the first ./run does before the window opens: a copy of the sources is built, and every picture painted. Packages are already there.</summary>
static class InstallBench
{
    static readonly string[] Sources = ["src", "content", "scripts"];

    public static void Run()
    {
        var copy = Directory.CreateTempSubdirectory("marrowgate-bench");
        // Resolved from the program's folder, not from the current directory.
        CopySources(Path.GetFullPath("../..", Folders.Program), copy.FullName);
        var start = new ProcessStartInfo("bash", ["-c", "source scripts/need.sh; build src/Desktop"]) { WorkingDirectory = copy.FullName, RedirectStandardOutput = true };
        // A cache inside the copy starts out empty and is deleted with it.
        start.Environment["MARROWGATE_CACHE"] = Path.Combine(copy.FullName, "cache");
        // Keeps MSBuild from leaving worker processes behind for the next build.
        start.Environment["MSBUILDDISABLENODEREUSE"] = "1";

        var watch = Stopwatch.StartNew();
        using var build = Process.Start(start)!;
        // Read to the end before waiting: a full pipe would otherwise block the build for ever.
        string said = build.StandardOutput.ReadToEnd();
        build.WaitForExit();
        if (build.ExitCode == 0)
            Report.Line("the first build, painting included", watch.Elapsed.TotalSeconds, $"s ({said.Count('\n')} lines of progress)");
        else
            Console.Error.WriteLine($"The first build has failed:\n{said}");
        copy.Delete(true);
    }

    static void CopySources(string checkout, string copy)
    {
        var files = Sources.SelectMany(folder => Directory.GetFiles(Path.Combine(checkout, folder), "*", SearchOption.AllDirectories));
        // Of the top folder only the files themselves are taken, not its other subfolders.
        foreach (string file in files.Concat(Directory.GetFiles(checkout)))
        {
            string target = Path.Combine(copy, Path.GetRelativePath(checkout, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }
}
