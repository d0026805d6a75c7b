using System.Net.Sockets;

namespace Marrowgate.Client;

/// <summary>Downloads. Routines wait for the task and read result or failure from it.</summary>
public static class Web
{
    /// <summary>In bytes. A server may be anybody's, and a file is held in memory until it is whole; the largest of ours has less than half.</summary>
    const int Largest = 128 << 20, LargestNotice = 1 << 20;

    static readonly HttpClient client = new() { MaxResponseContentBufferSize = LargestNotice };

    /// <summary>A download may take as long as it likes, but not this long without a byte. Then there is no other try.</summary>
    public static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>The pause between two tries.</summary>
    public static TimeSpan Pause { get; set; } = TimeSpan.FromSeconds(2);

    /// <summary>How much of a download has come, from 0 to 1, for whoever waits.</summary>
    public sealed class Progress { public volatile float Share; }

    public static async Task<byte[]> Get(string url, int tries = 3, Progress? progress = null)
    {
        while (true)
        {
            try
            {
                return await Read(url, progress ?? new()).ConfigureAwait(false);
            }
            catch (Exception error) when (--tries > 0 && error is HttpRequestException or IOException)
            {
                await Task.Delay(Pause).ConfigureAwait(false);
            }
            catch (OperationCanceledException)
            {
                throw new TimeoutException("no answer in time");
            }
        }
    }

    static async Task<byte[]> Read(string url, Progress progress)
    {
        using var limit = new CancellationTokenSource(Patience);
        using var reply = await client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
        using var from = await reply.EnsureSuccessStatusCode().Content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
        using var whole = new MemoryStream();
        var part = new byte[64 * 1024];
        for (int size; (size = await from.ReadAsync(part, limit.Token).ConfigureAwait(false)) > 0;)
        {
            limit.CancelAfter(Patience);
            whole.Write(part, 0, size);
            if (whole.Length > Largest)
                throw new InvalidDataException("the file is too large");
            if (reply.Content.Headers.ContentLength is > 0 and var length)
                progress.Share = (float)whole.Length / length;
        }
        progress.Share = 1;
        return whole.ToArray();
    }

    /// <summary>The answer is read as UTF-8, which JSON always is: what servers call it varies, and not every name is known.</summary>
    public static async Task<string> Post(string url)
    {
        using var reply = await client.PostAsync(url, new FormUrlEncodedContent([])).ConfigureAwait(false);
        using var text = new StreamReader(await reply.EnsureSuccessStatusCode().Content.ReadAsStreamAsync().ConfigureAwait(false));
        return await text.ReadToEndAsync().ConfigureAwait(false);
    }

    public static bool HasStalled(Task task) => task.Exception?.GetBaseException() is TimeoutException;

    /// <summary>The server can't be reached, or the line broke.</summary>
    public static bool WasCut(Task task) => task.Exception?.GetBaseException() is HttpRequestException { StatusCode: null } or HttpIOException or IOException { InnerException: SocketException };

    /// <summary>Why a finished task has no result, in one line.</summary>
    public static string Fault(Task task) => task.Exception?.GetBaseException().Message ?? "";
}
