using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Server;
using Marrowgate.Shared;
using Microsoft.Xna.Framework.Graphics;

return args switch
{
    [] => PlayHere(),
    ["--connect", var address] => Play(() => Setup.Load().ConnectTo(address)),
    ["--server"] => Serve(),
    _ => Refuse("the choices are --connect HOST:PORT and --server"),
};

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

static int Play(Func<Setup> setup)
{
    int result = 0;
    bool shown = OpenWindow(() =>
    {
        try
        {
            Ip_address.Setup = setup();
            GameScene.Load();
        }
        catch (Exception error) when (FailedStart.Explains(error))
        {
            var failure = new FailedStart(error, Stage.Current.Host.Language);
            failure.Print();
            Stage.Current.Load(failure.Show);
            result = 1;
        }
    });
    NetMgr.srvConn.AppClose();
    return shown ? result : Refuse("there is no screen to open a window on, or it can't draw with OpenGL");
}

static int Serve()
{
    try
    {
        LocalServer.RunAlone(Folders.Program, Folders.Data);
        return 0;
    }
    catch (Exception error) when (FailedStart.Explains(error))
    {
        Settings.Open(Folders.Data);
        var failure = new FailedStart(error, Sdl.Language);
        failure.Print();
        // Servers are started by scripts, too, and those close no box.
        if (!Console.IsInputRedirected && !Console.IsErrorRedirected)
            OpenWindow(() => Stage.Current.Load(failure.ShowBriefly));
        return 1;
    }
}

// Returns when it is closed; false when there can be none.
static bool OpenWindow(Action load)
{
    Resources.OpenBuiltIn(Folders.Program, everything: false);
    Resources.ReadAhead();
    try
    {
        MainWindow.Show(load);
        return true;
    }
    catch (Exception error) when (error is StartException or NoSuitableGraphicsDeviceException)
    {
        return false;
    }
}

static int Refuse(string reason)
{
    Console.Error.WriteLine($"Marrowgate can't start: {reason}");
    return 1;
}
