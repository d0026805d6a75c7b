/*
 * Answers the engine from plain properties: a test can set screen size and clipboard, quitting
 * does nothing, and asking for the data folder throws.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Tests;

/// <summary>A scene without a window.</summary>
sealed class TestHost : IHost
{
    public Vector2 ScreenSize { get; set; } = new(1280, 720);
    public string Language => "en-GB";
    public string DataFolder => throw new NotSupportedException("These tests keep no data.");
    public string ProgramFolder => AppContext.BaseDirectory;
    public string Clipboard { get; set; } = "";
    public void Quit() { }
    public byte[] ScreenshotJpeg() => [];
}
