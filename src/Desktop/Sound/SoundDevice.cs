using System.Runtime.InteropServices;
using Marrowgate.Engine;
using Microsoft.Xna.Framework.Audio;

namespace Marrowgate.Desktop;

/// <summary>
/// Opens the sound device while the game already runs: a sound server that hangs may take a minute to answer. MonoGame does that only once.
/// When the device is lost, as when a headset is pulled out or the sound server starts anew, this opens whichever the system plays on by then.
/// </summary>
sealed unsafe class SoundDevice
{
    const string Library = "openal";
    const double SecondsBetweenTries = 1;

    Task opening;
    bool hasOpened;
    double nextTry;

    public SoundDevice() => opening = Task.Factory.StartNew(Open, TaskCreationOptions.LongRunning);

    /// <summary>On a machine without a sound device it stays lost.</summary>
    void Open()
    {
        try
        {
            using var silence = new SoundEffect(new byte[2], OpusReader.Rate, AudioChannels.Mono);
            hasOpened = true;
        }
        catch (Exception error)
        {
            Log.Note($"There is no sound device, the game plays on in silence ({error.Message})");
        }
    }

    /// <summary>Asked every frame, with the seconds so far. Nothing can be started before it has been opened, nor heard while it is lost.</summary>
    public bool IsLost(double now)
    {
        if (!opening.IsCompleted || !hasOpened)
            return true;
        if (IsConnected)
            return false;
        if (now >= nextTry)
        {
            nextTry = now + SecondsBetweenTries;
            opening = Task.Run(OpenAnother);        // that may take a while
        }
        return true;
    }

    /// <summary>The library can't be left while it opens a device.</summary>
    public void Wait() => opening.Wait();

    static nint Device => alcGetContextsDevice(alcGetCurrentContext());

    static bool IsConnected
    {
        get
        {
            const int connected = 0x313;
            int answer = 1;
            alcGetIntegerv(Device, connected, 1, &answer);
            return answer != 0;
        }
    }

    static void OpenAnother()
    {
        nint device = Device;
        var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)alcGetProcAddress(device, "alcReopenDeviceSOFT");
        if (reopen is not null)
            reopen(device, 0, 0);
    }

    [DllImport(Library)] static extern nint alcGetCurrentContext();
    [DllImport(Library)] static extern nint alcGetContextsDevice(nint context);
    [DllImport(Library)] static extern void alcGetIntegerv(nint device, int question, int size, int* answer);
    [DllImport(Library)] static extern nint alcGetProcAddress(nint device, string name);
}
