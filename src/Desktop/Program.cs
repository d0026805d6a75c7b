using System.Net.Sockets;
using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Server;
using Marrowgate.Shared;

try
{
    return args switch
    {
        [] => PlayHere(),
        ["--connect", var address] => PlayOn(address),
        ["--server"] => LocalServer.RunAlone(Folders.Program, Folders.Data),
        _ => throw new FormatException("the choices are --connect HOST:PORT and --server"),
    };
}
catch (Exception error) when (error is IOException or SocketException or TableException or FormatException or StartException)
{
    Console.Error.WriteLine($"Marrowgate can't start: {error.Message}");
    return 1;
}

// On a server of its own, which starts while the window opens.
static int PlayHere()
{
    var server = Task.Run(() => LocalServer.Inside(Folders.Program, Folders.Data, Log.Warning));
    try
    {
        return Play(() => server.GetAwaiter().GetResult().Setup);
    }
    finally
    {
        if (server.IsCompletedSuccessfully)
            server.Result.Dispose();
    }
}

static int PlayOn(string address)
{
    var setup = Setup.Load().ConnectTo(address);
    return Play(() => setup);
}

static int Play(Func<Setup> setup)
{
    Resources.OpenBuiltIn(Folders.Program, everything: false);
    Resources.ReadAhead();
    MainWindow.Show(() =>
    {
        Ip_address.Setup = setup();
        GameScene.Load();
    });
    NetMgr.srvConn.AppClose();
    return 0;
}
