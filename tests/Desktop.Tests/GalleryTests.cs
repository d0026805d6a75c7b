using System.Diagnostics;

namespace Marrowgate.Desktop.Tests;

/// <summary>The gallery is the gate for screens: it inspects every one, without a window.</summary>
public sealed class GalleryTests
{
    [Theory]
    [InlineData("--check")]         // every screen passes in all five languages
    [InlineData("--clicks")]        // every button orders once by a double click, and is not deaf
    public async Task No_scene_has_a_fault(string mode)
    {
        var faults = await Task.WhenAll(Enumerable.Range(1, 5).Select(language => FaultsIn(mode, language)));
        Assert.True(faults.All(told => told == ""), string.Concat(faults));
    }

    static async Task<string> FaultsIn(string mode, int language)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "../../Gallery/debug/Marrowgate.Gallery.dll");
        var start = new ProcessStartInfo("dotnet", [program, mode, "--language", $"{language}"]) { RedirectStandardError = true };
        start.Environment["LP_NUM_THREADS"] = "1";      // five run side by side as it is
        using var gallery = Process.Start(start)!;
        string told = await gallery.StandardError.ReadToEndAsync();
        await gallery.WaitForExitAsync();
        return gallery.ExitCode == 0 ? "" : $"Language {language} ended with {gallery.ExitCode}:\n{told}";
    }
}
