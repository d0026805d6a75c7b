using System.Diagnostics;

namespace Marrowgate.Server.Tests;

/// <summary>A server in a process of its own, to be killed: this assembly, run as a program.</summary>
public sealed class ServerProcess : IDisposable
{
    readonly Process process;

    public ServerProcess(string folder)
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(ServerProcess).Assembly.Location, folder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        var greeting = process.StandardOutput.ReadLine() ?? throw new IOException("the server did not start");
        (Port, Ticket) = (int.Parse(greeting.Split(' ')[0]), greeting.Split(' ')[1]);
    }

    public int Port { get; }
    /// <summary>That of the first account.</summary>
    public string Ticket { get; }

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
        var server = new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, new Tables(), args[0], args[0], Console.Error.WriteLine);
        server.Game.Do(game => game.Accounts.All[0].NewTicket());
        Console.WriteLine($"{server.Setup.GamePort} {server.Game.Accounts.All[0].Ticket}");
        Console.In.ReadToEnd();     // never outlives its test
    }
}
