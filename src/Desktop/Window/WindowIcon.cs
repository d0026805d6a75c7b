using Marrowgate.Engine;

namespace Marrowgate.Desktop;

/// <summary>The window's icon is one of the game's own pictures. Another thread reads it, so that it doesn't delay the start.</summary>
sealed class WindowIcon(nint window)
{
    Task<(uint[] Pixels, int Width, int Height)>? reading = Resources.Picture("icon/city") is { } picture ? Task.Run(() => Pages.Read(picture)) : null;

    /// <summary>Called every frame; does its work once.</summary>
    public void Update()
    {
        if (reading is not { IsCompleted: true })
            return;
        var (pixels, width, height) = reading.Result;
        reading = null;
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = Straight(pixels[i]);
        if (width > 0)
            Sdl.SetIcon(window, pixels, width, height);
    }

    /// <summary>Window systems want colours that are not premultiplied.</summary>
    static uint Straight(uint colour)
    {
        uint alpha = colour >> 24;
        if (alpha is 0 or 255)
            return colour;
        uint Channel(int shift) => Math.Min(255, (colour >> shift & 255) * 255 / alpha) << shift;
        return Channel(0) | Channel(8) | Channel(16) | alpha << 24;
    }
}
