using System.Diagnostics;
using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Bench;

/// <summary>From the start of the program to the first picture of the login screen, in a process of its own.</summary>
static class StartBench
{
    public const string Child = "first-frame";

    public static void Run()
    {
        double best = double.MaxValue;
        for (int i = 0; i < 3; i++)
        {
            using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(StartBench).Assembly.Location, Child]) { RedirectStandardOutput = true })!;
            string last = child.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1];
            if (double.TryParse(last, System.Globalization.CultureInfo.InvariantCulture, out double seconds))
                best = Math.Min(best, seconds);
        }
        if (best < double.MaxValue)
            Report.Line("start to first frame", best, "s");
        else
            Console.Error.WriteLine("start to first frame: the window could not be opened");
    }

    public static int RunChild()
    {
        Resources.OpenBuiltIn(Folders.Program);
        Resources.ReadAhead();
        var server = Task.Run(() => LocalServer.Inside(Folders.Program, Folders.Data, _ => { }));
        using var window = new MainWindow(() =>
        {
            Ip_address.Setup = server.GetAwaiter().GetResult().Setup;
            GameScene.Load();
            Stage.Current.Root.Add<FirstFrame>();
        });
        window.Run();
        server.Result.Dispose();
        return 0;
    }

    sealed class FirstFrame : Component
    {
        protected override void Created() => Run(Tell());

        static IEnumerator<Wait> Tell()
        {
            yield return Wait.EndOfFrame;
            Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds.ToString(System.Globalization.CultureInfo.InvariantCulture));
            Stage.Current.Host.Quit();
        }
    }
}
