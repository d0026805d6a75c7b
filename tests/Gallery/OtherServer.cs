/*
 * Runs a local server with changed tables and, for some habits, delayed messages, until Enter is
 * pressed. Run has AssetsWith write the changed tables to a folder, starts the server on them, and
 * lets a timer drive the Habits object. If PaceOf returns a pace, the server itself moves to other
 * ports and two SlowLines stand at the ports of the setup, so that clients go through them.
 */
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Gallery;

/// <summary>A local server with other habits, to be played on with ./run --connect.</summary>
static class OtherServer
{
    const int BeatMilliseconds = 300;

    public static int Run(Habit habits)
    {
        var setup = Setup.Load();
        string assets = AssetsWith(habits);
        var pace = PaceOf(habits);
        // Port 0 lets the system pick free ports, so those of the setup stay free for the slow
        // lines. The picked ones are read back from server.Setup below.
        using var server = new LocalServer(pace is null ? setup : setup with { Port = 0, GamePort = 0 },
            Tables.ReadFolder(Path.Combine(assets, "Xml")), Path.Combine(Folders.Data, "server"), assets, Console.WriteLine);
        var taken = new Habits(server, habits);
        using var beats = new Timer(_ => taken.Beat(), null, BeatMilliseconds, BeatMilliseconds);
        foreach (string service in server.Services)
            Console.WriteLine(service);
        if (pace is not null)
        {
            _ = new SlowLine(server.Setup.Port, setup.Port) { Pace = pace };
            _ = new SlowLine(server.Setup.GamePort, setup.GamePort) { Pace = pace };
            server.Game.Do(game => game.Setup = server.Setup with { GamePort = setup.GamePort });
            Console.WriteLine($"Its messages are held back: connect to port {setup.Port}.");
        }
        Console.WriteLine("Enter ends it.");
        Console.ReadLine();
        return 0;
    }

    /// <summary>Two seconds between two messages; or all that have come meanwhile together, once a second.</summary>
    static Func<Task>? PaceOf(Habit habits)
    {
        const int crowdsEvery = 1000, crowdPasses = 100;
        // At 250 ms into a second the wait is 750 ms, to the start of the next; at 40 ms there is
        // none. Crowds goes before Trickles if both are set.
        if (habits.HasFlag(Habit.Crowds))
            return () => Environment.TickCount64 % crowdsEvery is var at && at < crowdPasses ? Task.CompletedTask : Task.Delay((int)(crowdsEvery - at));
        return habits.HasFlag(Habit.Trickles) ? () => Task.Delay(TimeSpan.FromSeconds(2)) : null;
    }

    /// <summary>The client downloads the tables as this server tells them.</summary>
    static string AssetsWith(Habit habits)
    {
        string folder = Path.Combine(Folders.Data, "assets"), bundles = Path.Combine(folder, "bundles"), tables = Path.Combine(folder, "Xml");
        Directory.CreateDirectory(tables);
        if (!Directory.Exists(bundles))
            Directory.CreateSymbolicLink(bundles, Path.Combine(Folders.Program, "bundles"));
        foreach (string file in Directory.GetFiles(Path.Combine(Folders.Program, "Xml")))
            File.WriteAllText(Path.Combine(tables, Path.GetFileName(file)), Habits.Told(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file), habits));
        // With a version of "12" and habits of value 4 this writes "12.4", so each set of habits
        // has a version of its own.
        File.WriteAllText(Path.Combine(folder, "XmlVersion.txt"), $"{File.ReadAllText(Path.Combine(Folders.Program, "XmlVersion.txt")).Trim()}.{(int)habits}");
        return folder;
    }
}
