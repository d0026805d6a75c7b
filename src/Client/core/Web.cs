namespace Marrowgate.Client;

/// <summary>Downloads. Routines wait for the task and read result or failure from it.</summary>
public static class Web
{
    /// <summary>A server that doesn't even answer a connect is given up long before a slow download.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(15) }) { Timeout = TimeSpan.FromMinutes(10) };

    /// <summary>The pause between two tries.</summary>
    public static TimeSpan Pause { get; set; } = TimeSpan.FromSeconds(2);

    public static async Task<byte[]> Get(string url, int tries = 3)
    {
        while (true)
        {
            try
            {
                return await client.GetByteArrayAsync(url).ConfigureAwait(false);
            }
            catch (Exception error) when (--tries > 0 && error is HttpRequestException or TaskCanceledException)
            {
                await Task.Delay(Pause).ConfigureAwait(false);
            }
        }
    }

    public static async Task<string> Post(string url)
    {
        using var reply = await client.PostAsync(url, new FormUrlEncodedContent([])).ConfigureAwait(false);
        return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync().ConfigureAwait(false);
    }

    /// <summary>Why a finished task has no result, in one line.</summary>
    public static string Fault(Task task) => task.Exception?.GetBaseException().Message ?? "";
}
