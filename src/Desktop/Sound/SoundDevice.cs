using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>
/// MonoGame opens the sound device only once. When that one is lost, as when a headset is pulled out or the sound server starts anew,
/// this opens whichever the system plays on by then.
/// </summary>
sealed unsafe class SoundDevice
{
    const string Library = "openal";
    const double SecondsBetweenTries = 1;

    Task opening = Task.CompletedTask;
    double nextTry;

    /// <summary>
    /// Over PipeWire's own interface the library never learns that the server has gone, over PulseAudio's it does. Servers of both
    /// kinds offer the latter; where none does, and after the player's own choice, the library goes on as before.
    /// </summary>
    public static void PreferOneThatTellsItsLoss()
    {
        if (OperatingSystem.IsLinux())
            _ = setenv("ALSOFT_DRIVERS", "pulse,", 0);      // .NET's own would stay unknown to the library
    }

    /// <summary>Asked every frame, with the seconds so far. Nothing that is started while it is lost will be heard.</summary>
    public bool IsLost(double now)
    {
        if (!opening.IsCompleted)
            return true;
        nint device = alcGetContextsDevice(alcGetCurrentContext());
        if (IsConnected(device))
            return false;
        if (now >= nextTry)
        {
            nextTry = now + SecondsBetweenTries;
            opening = Task.Run(() => OpenAnother(device));      // that may take a while
        }
        return true;
    }

    /// <summary>The library can't be left while it opens a device.</summary>
    public void Wait() => opening.Wait();

    static bool IsConnected(nint device)
    {
        const int connected = 0x313;
        int answer = 1;
        alcGetIntegerv(device, connected, 1, &answer);
        return answer != 0;
    }

    static void OpenAnother(nint device)
    {
        var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)alcGetProcAddress(device, "alcReopenDeviceSOFT");
        if (reopen is not null)
            reopen(device, 0, 0);
    }

    [DllImport("libc")] static extern int setenv(string name, string value, int overwrite);
    [DllImport(Library)] static extern nint alcGetCurrentContext();
    [DllImport(Library)] static extern nint alcGetContextsDevice(nint context);
    [DllImport(Library)] static extern void alcGetIntegerv(nint device, int question, int size, int* answer);
    [DllImport(Library)] static extern nint alcGetProcAddress(nint device, string name);
}
