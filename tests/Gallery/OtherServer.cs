using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Gallery;

/// <summary>A local server with other habits, to be played on with ./run --connect.</summary>
static class OtherServer
{
    public static int Run(Habit habits)
    {
        var tables = Tables.ReadFolder(Path.Combine(Folders.Program, "Xml"));
        using var server = new LocalServer(Setup.Load(), tables, Path.Combine(Folders.Data, "server"), Folders.Program, Console.WriteLine);
        _ = new Habits(server, habits);
        foreach (string service in server.Services)
            Console.WriteLine(service);
        Console.WriteLine("Enter ends it.");
        Console.ReadLine();
        return 0;
    }
}
