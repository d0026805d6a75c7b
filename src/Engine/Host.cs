using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>What stands around a scene: the window, or a test.</summary>
public interface IHost
{
    /// <summary>Pixels of the drawing area.</summary>
    Vector2 ScreenSize { get; }
    /// <summary>The device's language as a culture name: "zh-Hans-CN", "en-GB", "ja".</summary>
    string Language { get; }
    /// <summary>Settings, downloads and pictures of the screen live here.</summary>
    string DataFolder { get; }
    /// <summary>What came with the program.</summary>
    string ProgramFolder { get; }
    void Quit();
    /// <summary>The last frame that was drawn.</summary>
    byte[] ScreenshotJpeg();
    string Clipboard { get; set; }
}
