/*
 * Runs the built program as a process of its own and checks what it writes to its console and how
 * it exits. Each test has a temporary folder for settings, setup and save, which Run hands over
 * through environment variables. Start writes the setup and calls Run, which lists the process, so
 * that Dispose can kill it before deleting the folder. LineOf and ReasonOf read a console up to
 * the line wanted, so a test must ask for the reason before the detail that follows it.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Marrowgate.Desktop.Tests;

/// <summary>The real program, when it can't start.</summary>
public sealed class FailedStartTests : IDisposable
{
    const string AnyPorts = """{"Port":0,"GamePort":0,"WebPort":0}""";

    /// <summary>
    /// Found from the test's own output folder, so the debug build of the program must be there
    /// first.
    /// </summary>
    static readonly string Program = Path.Combine(AppContext.BaseDirectory, "../../Desktop/debug/Marrowgate.Desktop.dll");

    readonly string data = Directory.CreateTempSubdirectory("marrowgate").FullName;
    readonly List<Process> started = [];

    /// <summary>
    /// The reasons looked for are mostly English, so the language is set before any start; the test
    /// of the damaged save writes another over it.
    /// </summary>
    public FailedStartTests() => File.WriteAllText(Path.Combine(data, "settings.json"), """{"LanguageNum":"3"}""");

    public void Dispose()
    {
        foreach (var process in started)
        {
            // Kill doesn't wait for the end, and a process still alive could use the folder while
            // it is being deleted.
            process.Kill();
            process.WaitForExit();
            process.Dispose();
        }
        Directory.Delete(data, true);
    }

    /// <param name="setup">What the named file holds; null if there is none.</param>
    Process Start(string? setup, params string[] args)
    {
        // With null, the environment still names setup.json, so the program is sent to a file that
        // isn't there.
        if (setup is not null)
            File.WriteAllText(Path.Combine(data, "setup.json"), setup);
        return Run("dotnet", [Program, .. args]);
    }

    Process Run(string tool, params string[] words)
    {
        started.Add(Process.Start(new ProcessStartInfo(tool, words)
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
            Environment = { ["MARROWGATE_DATA"] = data, ["MARROWGATE_SETUP"] = Path.Combine(data, "setup.json"), ["ALSOFT_DRIVERS"] = "null" },
        })!);
        return started[^1];
    }

    /// <summary>
    /// Lines before the match are dropped, and the reader is left just behind it. The 60 seconds
    /// count anew for each line, and running out of them throws; a console that closes first gives
    /// an empty string.
    /// </summary>
    static async Task<string> LineOf(StreamReader console, string start)
    {
        while (await console.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(60)) is { } line)
            if (line.StartsWith(start))
                return line;
        return "";
    }

    static Task<string> ReasonOf(Process game) => LineOf(game.StandardError, "Marrowgate");

    [Fact]
    public async Task A_second_start_says_that_the_game_is_running()
    {
        await LineOf(Start(AnyPorts, "--server").StandardOutput, "login");
        var second = Start(AnyPorts);
        Assert.Contains("already running", await ReasonOf(second));
        Assert.False(second.WaitForExit(500), "Its box didn't wait to be read");
        using var screen = new XScreen();
        screen.CloseWindow();
        Assert.True(second.WaitForExit(30_000), "It was closed, and runs on");
        Assert.Equal(1, second.ExitCode);
    }

    [Fact]
    public async Task A_server_that_is_told_to_end_while_it_starts_gets_ready_first_and_then_ends()
    {
        var server = Start(AnyPorts, "--server");
        var address = LineOf(server.StandardOutput, "login");
        // The line is awaited only afterwards, so that signals go out about every 5 ms while the
        // server starts. If one ended it early, its output would close without the line, and the
        // empty string from LineOf would fail the check below.
        while (!address.IsCompleted)
        {
            await Task.Delay(5);
            if (HasSave)        // before, it doesn't listen yet
                _ = kill(server.Id, Terminate);
        }
        Assert.NotEqual("", await address);
        Assert.True(server.WaitForExit(30_000), "It was told to end, and runs on");
    }

    /// <summary>As when it was started with "&amp;", and the terminal has been closed since.</summary>
    [Fact]
    public void A_server_whose_lines_nobody_takes_serves_all_the_same()
    {
        File.WriteAllText(Path.Combine(data, "setup.json"), AnyPorts);
        // Each write to /dev/full fails as on a full disk, so no line can be waited for, and the
        // file behind HasSave shows the progress instead. With exec the server takes over the
        // shell's process number, so the signal reaches the server itself.
        var server = Run("sh", "-c", $"exec dotnet '{Program}' --server > /dev/full");
        Assert.True(SpinWait.SpinUntil(() => HasSave, TimeSpan.FromMinutes(1)));
        _ = kill(server.Id, Terminate);
        Assert.True(server.WaitForExit(30_000), "It was told to end, and runs on");
        Assert.Equal(0, server.ExitCode);
    }

    bool HasSave => File.Exists(Path.Combine(data, "server", "in-use"));

    /// <summary>
    /// SIGTERM, which a program can handle; Process.Kill sends SIGKILL, which it can't.
    /// </summary>
    const int Terminate = 15;
    [DllImport("libc")] static extern int kill(int process, int signal);

    [Fact]
    public async Task A_damaged_save_says_in_the_chosen_language_how_its_copy_serves()
    {
        File.WriteAllText(Path.Combine(data, "settings.json"), """{"LanguageNum":"4"}""");
        string saves = Directory.CreateDirectory(Path.Combine(data, "server")).FullName;
        Array.ForEach(["store.db", "store.last-good.db"], file => File.WriteAllText(Path.Combine(saves, file), "garbage"));
        var program = Start("{}", "--server");
        Assert.Contains("破損", await ReasonOf(program));
        Assert.Contains("store.last-good.db を複製", await program.StandardError.ReadLineAsync());
    }

    [Theory]
    [InlineData("{ broken", "", "mistake in the setup file", "setup.json")]
    [InlineData("null", "--server", "mistake in the setup file", "setup.json")]
    [InlineData("""{"ipAddress":"0.0.0.0"}""", "--server", "mistake in the setup file", "'ipAddress'")]
    [InlineData(null, "--server", "can't be read", "setup.json")]
    [InlineData("{}", "--connect localhost:99999", "port can't be used", "99999")]
    [InlineData("""{"Port":70000}""", "--server", "mistake in the setup file", "setup.json: \"Port\": there is no port 70000")]
    [InlineData("""{"IpAddress":"localhost"}""", "--server", "mistake in the setup file", "setup.json: \"IpAddress\": \"localhost\"")]
    [InlineData("""{"PublicAddress":"castle.example:16666"}""", "--server", "mistake in the setup file", "setup.json: \"PublicAddress\"")]
    [InlineData("""{"PublicAddress":"2001:db8::5"}""", "--server", "mistake in the setup file", "setup.json: \"PublicAddress\"")]
    [InlineData("""{"DownloadAddress":"castle.example:16000"}""", "", "mistake in the setup file", "setup.json: \"DownloadAddress\"")]
    [InlineData("""{"Port":0,"GamePort":0,"WebPort":TAKEN}""", "--server", "port is taken", ":TAKEN")]
    [InlineData("""{"Port":0,"GamePort":TAKEN,"WebPort":0}""", "--server", "port is taken", ":TAKEN")]
    public async Task It_says_why(string? setup, string args, string reason, string detail)
    {
        // Keeps a port occupied until the test ends. If the system gives 41000, TAKEN becomes
        // 41000 both in the setup and in the detail expected.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        string taken = $"{((IPEndPoint)other.LocalEndpoint).Port}";
        var program = Start(setup?.Replace("TAKEN", taken), args.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Assert.Contains(reason, await ReasonOf(program));
        Assert.Contains(detail.Replace("TAKEN", taken), await program.StandardError.ReadLineAsync());
        if (args != "--server")
            return;
        Assert.True(program.WaitForExit(30_000), "A script would wait for ever");
        Assert.Equal(1, program.ExitCode);
    }
}
