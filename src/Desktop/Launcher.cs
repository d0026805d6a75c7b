using System.Runtime;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Server;
using Marrowgate.Shared;
using Microsoft.Xna.Framework.Graphics;

namespace Marrowgate.Desktop;

/// <summary>The ways to start the program. Each returns its exit code.</summary>
static class Launcher
{
    const int Failed = 1;

    /// <summary>On a server of its own, which starts while the window opens.</summary>
    /// <param name="loaded">For measuring: the scene has been made.</param>
    public static int PlayHere(Action? loaded = null)
    {
        CompileAhead();
        var server = Task.Factory.StartNew(StartServer, TaskCreationOptions.LongRunning);
        return Play(() => server.GetAwaiter().GetResult().Setup, loaded, save: () =>
        {
            Task.WaitAny(server);       // where no window can open, it may still be starting
            if (server.IsCompletedSuccessfully)
                server.Result.Dispose();
        });
    }

    static LocalServer StartServer()
    {
        Settings.Open(Folders.Data);        // the window may be later, and a new world's lords need names in the player's language
        var culture = Sdl.Language;
        return LocalServer.Inside(Folders.Program, Folders.Data, Log.Warning, () => Languages.CodeOf(Languages.Chosen(culture)));
    }

    public static int PlayAt(string address)
    {
        CompileAhead();
        return Play(() => Setup.Load().ConnectTo(address));
    }

    /// <summary>The runtime notes what it had to compile during this start, and has another thread do that early in the next.</summary>
    static void CompileAhead()
    {
        ProfileOptimization.SetProfileRoot(Folders.Data);
        ProfileOptimization.StartProfile("start.profile");
    }

    static int Play(Func<Setup> setup, Action? loaded = null, Action? save = null)
    {
        Environment.ExitCode = Failed;      // until the game stands; a driver that hangs at the end mustn't change it
        bool shown = OpenWindow(() =>
        {
            try
            {
                Ip_address.Setup = setup();
                GameScene.Load();
                Environment.ExitCode = 0;
                loaded?.Invoke();
            }
            catch (Exception error) when (FailedStart.Explains(error))
            {
                var failure = new FailedStart(error, Stage.Current.Host.Language);
                failure.Print();
                Stage.Current.Load(failure.Show);
            }
        }, save: () =>
        {
            NetMgr.srvConn.AppClose();
            save?.Invoke();
        });
        return shown ? Environment.ExitCode : Refuse("there is no screen to open a window on, or it can't draw with OpenGL");
    }

    public static int Serve()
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
            Environment.ExitCode = Failed;      // as in Play
            // Servers are started by scripts, too, and those close no box.
            if (!Console.IsInputRedirected && !Console.IsErrorRedirected)
                OpenWindow(() => Stage.Current.Load(failure.ShowBriefly));
            return Failed;
        }
    }

    /// <summary>Returns when it is closed; false when there can be none.</summary>
    static bool OpenWindow(Action load, Action? save = null)
    {
        try
        {
            MainWindow.Show(load, prepare: () =>
            {
                Resources.OpenBuiltIn(Folders.Program, everything: false);
                GameScene.Prepare(Sdl.Language);
            }, save);
            return true;
        }
        catch (Exception error) when (error is StartException or NoSuitableGraphicsDeviceException)
        {
            return false;
        }
    }

    public static int Refuse(string reason)
    {
        Console.Error.WriteLine($"Marrowgate can't start: {reason}");
        return Failed;
    }
}
