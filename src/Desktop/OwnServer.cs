using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Desktop;

/// <summary>
/// The server that the game is played on. When none is named, on the command line or in the setup file, this program
/// hosts one of its own. It starts while the window opens.
/// </summary>
sealed class OwnServer(string? address) : IDisposable
{
    readonly Task<(LocalServer? Server, Setup Setup)> starting = Task.Run(() => Start(address));

    /// <summary>What the client needs to find it.</summary>
    public Setup Setup
    {
        get
        {
            try { return starting.GetAwaiter().GetResult().Setup; }
            catch (Exception error) { throw new StartException($"There is no server to play on: {error.Message}", error); }
        }
    }

    static (LocalServer?, Setup) Start(string? address)
    {
        var (setup, standard) = (Setup.Load(), new Setup());
        if (address is not null) return (null, setup.ConnectTo(address));
        if (setup.IpAddress != standard.IpAddress) return (null, setup);

        // Several copies may run side by side: only ports that someone has chosen are fixed.
        int Port(int chosen, int usual) => chosen == usual ? 0 : chosen;
        var own = setup with { Port = Port(setup.Port, standard.Port), GamePort = Port(setup.GamePort, standard.GamePort), WebPort = Port(setup.WebPort, standard.WebPort) };
        var tables = Tables.Read(name => File.OpenRead(Path.Combine(Folders.Program, "Xml", name + ".xml")));
        var server = new LocalServer(own, tables, Path.Combine(Folders.Data, "server"), Folders.Program, line => Engine.Log.Note($"Server: {line}"));
        return (server, server.Setup);
    }

    public void Dispose()
    {
        if (starting.IsCompletedSuccessfully) starting.Result.Server?.Dispose();
    }
}
