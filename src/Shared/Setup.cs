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
    /// <summary>Where the client finds its login server, and where a server listens: "0.0.0.0" is on all its addresses.</summary>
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

    /// <summary>Plays on another login server: "HOST:PORT". Its tables may be newer than those of this program.</summary>
    public Setup ConnectTo(string address)
    {
        if (address.Split(':') is not [var host, var port] || host == "" || !int.TryParse(port, out var number))
            throw new FormatException($"\"{address}\" is no HOST:PORT");
        return this with { IpAddress = host, Port = Possible(number), XmlHotUpdate = true, IsInside = false };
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
            var setup = JsonSerializer.Deserialize<Setup>(text, json) ?? new Setup();
            return setup with { Port = Possible(setup.Port), GamePort = Possible(setup.GamePort), WebPort = Possible(setup.WebPort) };
        }
        catch (JsonException error)
        {
            throw new SetupException($"{path}: {error.Message}", error);
        }
    }

    static int Possible(int port) => port is >= IPEndPoint.MinPort and <= IPEndPoint.MaxPort ? port : throw new PortException(port);
}

[JsonConverter(typeof(JsonStringEnumConverter<IdentityCheck>))]
public enum IdentityCheck { Never, AtLogin, InGame }

/// <summary>What the setup file says makes no sense.</summary>
public sealed class SetupException(string message, Exception cause) : FormatException(message, cause);

/// <summary>A number that no port can have.</summary>
public sealed class PortException(int port) : FormatException($"there is no port {port}");
