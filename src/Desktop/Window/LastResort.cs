using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>
/// Drivers of screens and sound have been seen to hang when they are given up. If this hasn't been disposed in time, the process
/// ends there. Whatever the player has must be saved before.
/// </summary>
sealed class LastResort : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Timer timer = new(_ => End(Environment.ExitCode), null, Patience, Timeout.InfiniteTimeSpan);

    public void Dispose() => timer.Dispose();

    /// <summary>Environment.Exit would let the driver's library tidy up, and wait for it.</summary>
    static void End(int code)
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
