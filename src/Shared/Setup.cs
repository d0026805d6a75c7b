using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Marrowgate.Shared;

/// <summary>
/// What an installation can set, for client and server alike. "setup.json" beside the program, or the file that
/// MARROWGATE_SETUP names, replaces any of these values by name.
/// </summary>
public sealed record Setup
{
    // Keys: client and server must hold the same ones.
    public string InitEncryptKey { get; init; } = "mulgawen@708_946...";
    public string LoginHandshakeKey { get; init; } = "gatehouse#3157_lantern";
    public string GameHandshakeKey { get; init; } = "ramparts#8264_brazier";

    // Addresses. Port 0 lets a server take any free one.
    /// <summary>Where the client finds its login server, by name or number, and where a server listens: "0.0.0.0" is on all its addresses.</summary>
    public string IpAddress { get; init; } = "127.0.0.1";
    /// <summary>What a server behind a router tells its players. Empty: the address at which they have arrived.</summary>
    public string PublicAddress { get; init; } = "";
    public string AuditIpAddress { get; init; } = "127.0.0.1";
    public int Port { get; init; } = 16665;
    public int GamePort { get; init; } = 16666;
    public int WebPort { get; init; } = 16000;
    /// <summary>Where tables and bundles come from, with http or https. Empty: the login server's host at WebPort.</summary>
    public string DownloadAddress { get; init; } = "";
    /// <summary>Where login notices come from, likewise.</summary>
    public string NoticeAddress { get; init; } = "";

    /// <summary>The file that says all this, for whoever must correct it.</summary>
    [JsonIgnore] public string Source { get; init; } = "";

    /// <summary>The server runs inside the program, for this player alone. No file can say so.</summary>
    [JsonIgnore] public bool IsInside { get; init; }

    /// <summary>What that player reads, as the code of a translation's language.</summary>
    [JsonIgnore] public Func<string>? PlayersLanguage { get; init; }

    /// <summary>The local server's new players start with everything, to try out screens.</summary>
    public bool RichPlayers { get; init; }

    /// <summary>Where the local server asks players who they are, until they have said so once.</summary>
    public IdentityCheck AsksIdentity { get; init; }

    // The client's build.
    public string Version { get; init; } = "1.0.0";
    public string XmlVerSion { get; init; } = "1.0.0";
    public bool XmlHotUpdate { get; init; }
    public bool IsTest { get; init; }
    public bool IsAudit { get; init; }
    public bool International { get; init; }
    /// <summary>4 Google, 5 Zoq, 6 Huawei, 7 Samsung, anything else none.</summary>
    public int AndriodPay { get; init; }

    public string DownloadUrl(string path) => (DownloadAddress == "" ? $"http://{IpAddress}:{WebPort}" : DownloadAddress.TrimEnd('/')) + path;
    public string NoticeUrl(string path) => (NoticeAddress == "" ? $"http://{IpAddress}:{WebPort}" : NoticeAddress.TrimEnd('/')) + path;

    /// <summary>By number only: a machine's own name often stands for an address at which nobody else finds it.</summary>
    public IPAddress ListensAt() =>
        IPAddress.TryParse(IpAddress, out var address) ? address : throw new SetupException(Source, $"\"IpAddress\": \"{IpAddress}\" is no IP address");

    /// <summary>Plays on another login server: "HOST:PORT". Its tables may be newer than those of this program.</summary>
    public Setup ConnectTo(string address)
    {
        if (address.Trim().Split(':') is not [var host, var port] || host == "" || !ushort.TryParse(port, out ushort number))
            throw new FormatException($"\"{address}\" is no HOST:PORT");
        return this with { IpAddress = host, Port = number, XmlHotUpdate = true, IsInside = false };
    }

    public static Setup Load()
    {
        var named = Environment.GetEnvironmentVariable("MARROWGATE_SETUP");
        var path = string.IsNullOrEmpty(named) ? Path.Combine(AppContext.BaseDirectory, "setup.json") : named;
        if (path != named && !File.Exists(path))
            return new Setup();
        var text = File.ReadAllText(path);
        var json = new JsonSerializerOptions
        {
            ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, RespectNullableAnnotations = true,
            UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,       // a misspelt name would change nothing, without a word
        };
        try
        {
            var setup = JsonSerializer.Deserialize<Setup>(text, json) ?? throw new JsonException("it holds no settings");
            return setup.Fault() is { } fault ? throw new SetupException(path, fault) : setup with { Source = path };
        }
        catch (JsonException error)
        {
            throw new SetupException(path, error.Message);
        }
    }

    /// <summary>The first value that can't work, if any. All that players would see of it is a server that can't be reached.</summary>
    string? Fault()
    {
        foreach (var (name, port) in new[] { (nameof(Port), Port), (nameof(GamePort), GamePort), (nameof(WebPort), WebPort) })
            if (port is < IPEndPoint.MinPort or > IPEndPoint.MaxPort)
                return $"\"{name}\": there is no port {port}";
        if (DownloadAddress != "" && !(Uri.TryCreate(DownloadAddress, UriKind.Absolute, out var url) && url.Scheme is "http" or "https"))
            return $"\"DownloadAddress\": \"{DownloadAddress}\" is no address with http:// or https://";
        if (PublicAddress != "" && Uri.CheckHostName(PublicAddress) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
            return $"\"PublicAddress\": \"{PublicAddress}\" is neither a host's name nor an IPv4 address";
        return null;
    }
}

[JsonConverter(typeof(JsonStringEnumConverter<IdentityCheck>))]
public enum IdentityCheck { Never, AtLogin, InGame }

/// <summary>What the setup file says makes no sense.</summary>
public sealed class SetupException(string file, string fault) : FormatException($"{file}: {fault}");
