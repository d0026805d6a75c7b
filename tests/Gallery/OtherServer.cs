using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Gallery;

/// <summary>A local server with other habits, to be played on with ./run --connect.</summary>
static class OtherServer
{
    const int BeatMilliseconds = 300;

    public static int Run(Habit habits)
    {
        var tables = Tables.ReadFolder(Path.Combine(Folders.Program, "Xml"));
        using var server = new LocalServer(Setup.Load(), tables, Path.Combine(Folders.Data, "server"), Folders.Program, Console.WriteLine);
        var taken = new Habits(server, habits);
        using var beats = new Timer(_ => taken.Beat(), null, BeatMilliseconds, BeatMilliseconds);
        foreach (string service in server.Services)
            Console.WriteLine(service);
        Console.WriteLine("Enter ends it.");
        Console.ReadLine();
        return 0;
    }
}
