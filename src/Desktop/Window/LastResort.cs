using System.Runtime.InteropServices;
using Marrowgate.Engine;

namespace Marrowgate.Desktop;

/// <summary>
/// A driver may never return from giving up its screen or loudspeaker. If this hasn't been disposed in time, the process ends there,
/// with its Environment.ExitCode. What the player has must be saved before.
/// </summary>
sealed class LastResort : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Timer timer = new(_ => End(), null, Patience, Timeout.InfiniteTimeSpan);

    public void Dispose() => timer.Dispose();

    static void End()
    {
        Log.Warning("The driver doesn't give up its screen or loudspeaker, and the program ends without it");
        EndProcess(Environment.ExitCode);
    }

    /// <summary>Environment.Exit would have the driver's library tidy up, and might wait for it for ever.</summary>
    static void EndProcess(int code)
    {
        const nint thisProcess = -1;
        if (OperatingSystem.IsWindows())
            _ = TerminateProcess(thisProcess, code);
        else
            _exit(code);
    }

    [DllImport("kernel32")] static extern int TerminateProcess(nint process, int code);
    [DllImport("libc")] static extern void _exit(int code);
}
