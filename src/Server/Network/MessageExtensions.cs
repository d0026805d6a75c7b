using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What many messages hold.</summary>
public static class MessageExtensions
{
    /// <summary>1 or 0. Anything else refuses the request: taken for a "no", it might choose the way that costs.</summary>
    public static bool GetFlag(this ProtocolBytes request) => request.GetInt() switch
    {
        0 => false,
        1 => true,
        var other => throw new InvalidDataException($"{other} is neither yes nor no"),
    };

    /// <summary>Day and time as players read them.</summary>
    public static string AsShown(this DateTime time) => $"{time.ToLocalTime():yyyy-MM-dd HH:mm}";
}
