using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Marrowgate.Desktop.Tests;

/// <summary>
/// A real program in a real window, with a mouse, and with a file in place of loudspeakers. A test waits for what it sees and hears there,
/// never for a time.
/// </summary>
public abstract class WindowRun : IDisposable
{
    /// <summary>Only a test that fails waits so long.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);
    const int SoundRate = 8000;

    protected readonly string data = Directory.CreateTempSubdirectory("marrowgate").FullName;
    protected readonly XScreen screen = new();
    readonly ConcurrentQueue<string> console = [];
    readonly ProcessStartInfo start;
    readonly string heard;
    Process game;

    protected WindowRun(string project, params string[] args)
    {
        heard = Path.Combine(data, "heard.wav");
        string sound = Path.Combine(data, "sound.conf");
        File.WriteAllText(sound, $"[general]\nfrequency={SoundRate}\nchannels=mono\nsample-type=int16\n[wave]\nfile={heard}\n");
        File.CreateSymbolicLink(heard, "/dev/full");        // a device that is lost as soon as anything plays on it
        string program = Path.Combine(AppContext.BaseDirectory, $"../../{project}/debug/Marrowgate.{project}.dll");
        start = new ProcessStartInfo("dotnet", [program, .. args])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                ["MARROWGATE_DATA"] = data, ["ALSOFT_DRIVERS"] = "wave", ["ALSOFT_CONF"] = sound, ["LANG"] = "en_GB.UTF-8",
            },
        };
        game = Start();
    }

    Process Start()
    {
        var started = Process.Start(start)!;
        started.OutputDataReceived += (_, line) => console.Enqueue(line.Data ?? "");
        started.ErrorDataReceived += (_, line) => console.Enqueue(line.Data ?? "");
        started.BeginOutputReadLine();
        started.BeginErrorReadLine();
        return started;
    }

    public void Dispose()
    {
        game.Kill();
        game.WaitForExit();
        game.Dispose();
        screen.Dispose();
        Directory.Delete(data, true);
    }

    protected void Until(Func<bool> seen, string what)
    {
        for (var waited = Stopwatch.StartNew(); !seen(); Thread.Sleep(100))
            if (waited.Elapsed > Patience || game.HasExited)
                Assert.Fail($"{what} was not seen. The program said:\n{string.Join('\n', console)}");
    }

    /// <summary>The program has begun without any that would last.</summary>
    protected void PlugInLoudspeakers()
    {
        Until(() => console.Any(line => line.Contains("Error writing to file")), "The loss of the sound device");
        File.Delete(heard);
    }

    /// <summary>The next start gets no answer from its sound device: a pipe isn't open before somebody reads from it.</summary>
    protected void HangLoudspeakers()
    {
        File.Delete(heard);
        Do("mkfifo", heard);
    }

    protected void FreeLoudspeakers()
    {
        using var reader = File.Open(heard, FileMode.Open, FileAccess.ReadWrite);       // never waits, though the program may have gone
        File.Delete(heard);
    }

    /// <summary>So far, pauses not counted.</summary>
    protected double SecondsHeard()
    {
        const int silence = 30;
        int loud = 0;
        foreach (short sample in MemoryMarshal.Cast<byte, short>(File.Exists(heard) ? File.ReadAllBytes(heard) : []))
            loud += sample is > silence or < -silence ? 1 : 0;
        return (double)loud / SoundRate;
    }

    protected static void Click(int x, int y) => Do("xdotool", "mousemove", $"{x}", $"{y}", "click", "1");

    protected static void Do(string tool, params string[] words)
    {
        using var process = Process.Start(tool, words);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>As the system ends it.</summary>
    protected void End()
    {
        Do("sh", "-c", $"kill {game.Id}");
        SeeItEnd();
    }

    /// <summary>As players end it, and come back.</summary>
    protected void CloseAndStartAgain()
    {
        screen.CloseWindow();
        SeeItEnd();
        game.Dispose();
        game = Start();
    }

    /// <summary>It must go in good order, and have logged no fault.</summary>
    void SeeItEnd()
    {
        Assert.True(game.WaitForExit(Patience), "It was closed, and runs on");
        game.WaitForExit();     // for its last lines
        Assert.Equal(0, game.ExitCode);
        Assert.DoesNotContain(console, line => line.StartsWith("Warning: ") || line.StartsWith("Error: "));
    }
}
