using System.Runtime.InteropServices;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class LocalServer
{
    /// <summary>For the program itself: on free ports, so that several copies run side by side.</summary>
    /// <param name="language">See <see cref="Setup.PlayersLanguage"/>.</param>
    public static LocalServer Inside(string programFolder, string dataFolder, Action<string> log, Func<string>? language = null)
    {
        var setup = Setup.Load() with { IpAddress = "127.0.0.1", Port = 0, GamePort = 0, WebPort = 0, IsInside = true, PlayersLanguage = language };
        var server = Open(setup, programFolder, dataFolder, log);
        server.TellGiftCode();
        return server;
    }

    /// <summary>Runs alone on the ports of the setup, says where its services are, and serves until the process is ended.</summary>
    public static void RunAlone(string programFolder, string dataFolder)
    {
        using var ended = new ManualResetEventSlim();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        using var server = Open(Setup.Load(), programFolder, dataFolder, Console.WriteLine);
        foreach (var service in server.Services)
            Console.WriteLine(service);
        server.TellGiftCode();
        ended.Wait();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;   // the players are saved first
            ended.Set();
        }
    }

    void TellGiftCode() => Game.Note($"the gift code is {Profiles.GiftCode}");

    static LocalServer Open(Setup setup, string programFolder, string dataFolder, Action<string> log)
    {
        SaveFormat.LearnAhead();
        Store.LoadAhead();
        var tables = Tables.ReadFolder(Path.Combine(programFolder, "Xml"));
        return new LocalServer(setup, tables, Path.Combine(dataFolder, "server"), programFolder, log);
    }
}
