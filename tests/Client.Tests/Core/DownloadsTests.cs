/*
 * Checks what the client accepts from outside: the names of files, the stored list of bundles, and
 * the answers of web servers. For the last of these a TcpListener writes raw HTTP, so that a test
 * can send labels and lengths that a proper server would not.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Marrowgate.Client.Tests;

public sealed class DownloadsTests : ClientRun
{
    public DownloadsTests() => Ip_address.Setup = new() { IsInside = true };

    [Theory]
    [InlineData("../settings.json")]
    [InlineData("panel/../../settings.json")]
    [InlineData("../downloads-too/x")]
    [InlineData(@"panel\..\..\settings.json")]
    [InlineData("/etc/passwd")]
    [InlineData("")]
    [InlineData(".")]
    [InlineData("panel\0")]
    public void A_name_can_not_lead_out_of_the_folder(string name) => Assert.Null(Downloads.PathOf(name));

    [Fact]
    public void The_list_survives_being_written_and_cut_short()
    {
        BundleList.Write(new() { ["panel/main"] = "1", ["b"] = "2", ["c"] = "3" });
        BundleList.Remove("b");
        Assert.Equal(["panel/main", "c"], BundleList.Read(Downloads.Folder).Keys);
        // "no value" has no separator and adds nothing, and the second c replaces 3 by 4. The
        // blank line ends the list, so later|5 is not read and two entries remain: panel/main and
        // c.
        File.AppendAllText(Downloads.PathOf(BundleList.File)!, "no value\nc|4\n\nlater|5\n");
        Assert.Equal("4", BundleList.Read(Downloads.Folder)["c"]);
        Assert.Equal(2, BundleList.Read(Downloads.Folder).Count);
    }

    [Theory]
    [InlineData("")]
    [InlineData("; charset=utf8")]          // its name is "utf-8"
    [InlineData("; charset=utf-8")]
    public async Task An_answer_is_read_whatever_its_label_says(string charset)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var answer = Web.Post($"http://{listener.LocalEndpoint}/");
        using (var client = await listener.AcceptTcpClientAsync())
        {
            // The answer carries no length, so closing the connection ends it. Its text begins
            // with a byte order mark, which must be gone from the result.
            await client.Client.ReceiveAsync(new byte[4096]);
            client.Client.Send(Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Type: application/json{charset}\r\nConnection: close\r\n\r\n\uFEFF致新城主"));
        }
        Assert.Equal("致新城主", await answer);
    }

    [Fact]
    public async Task A_server_that_sends_without_end_is_left()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var sending = Task.Run(() =>
        {
            using var client = listener.AcceptTcpClient();
            client.Client.Send("HTTP/1.1 200 OK\r\n\r\n"u8);
            // Sends a mebibyte at a time until the client hangs up. The exception from Send is the
            // proof that Web.Get has closed its socket and not merely stopped reading.
            for (var part = new byte[1 << 20]; ;)
                client.Client.Send(part);
        });
        await Assert.ThrowsAsync<InvalidDataException>(() => Web.Get($"http://{listener.LocalEndpoint}/"));
        await Assert.ThrowsAsync<SocketException>(() => sending);
    }
}
