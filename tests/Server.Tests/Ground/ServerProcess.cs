using System.Diagnostics;

namespace Marrowgate.Server.Tests;

/// <summary>A server in a process of its own, to be killed: this assembly, run as a program.</summary>
public sealed class ServerProcess : IDisposable
{
    readonly Process process;

    /// <param name="at">With a time it serves the <see cref="RealWorld"/> of <see cref="KillTests"/>, and its clock stands there.</param>
    public ServerProcess(string folder, DateTime? at = null)
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(ServerProcess).Assembly.Location, folder, $"{at?.Ticks}"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        var greeting = process.StandardOutput.ReadLine() ?? throw new IOException("the server did not start");
        (Port, Tickets) = (int.Parse(greeting.Split(' ')[0]), greeting.Split(' ')[1..]);
    }

    public int Port { get; }
    /// <summary>One for each account.</summary>
    public string[] Tickets { get; }

    /// <summary>Returns when the time has passed, or the server is dead.</summary>
    public void Skip(int seconds)
    {
        process.StandardInput.WriteLine(seconds);
        process.StandardOutput.ReadLine();
    }

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }

    static void Main(string[] args)
    {
        var server = args[1] == ""
            ? new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, new Tables(), args[0], args[0], Console.Error.WriteLine)
            : RealWorld.Serve(args[0], line => Environment.FailFast(line), new DateTime(long.Parse(args[1]), DateTimeKind.Utc));
        if (args[1] != "")
            server.Game.Do(KillTests.Prepare);
        server.Game.Do(game => game.Accounts.All.ToList().ForEach(account => account.NewTicket()));
        Console.WriteLine($"{server.Setup.GamePort} {string.Join(' ', server.Game.Accounts.All.Select(account => account.Ticket))}");
        while (Console.ReadLine() is { } seconds)      // never outlives its test
        {
            server.Game.Skip(TimeSpan.FromSeconds(int.Parse(seconds)));
            Console.WriteLine();
        }
    }
}
