using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What many messages hold.</summary>
public static class MessageExtensions
{
    const int HighestId = 999_999_999;

    /// <summary>1 or 0. Anything else refuses the request: taken for a "no", it might choose the way that costs.</summary>
    public static bool GetFlag(this ProtocolBytes request) => request.GetInt() switch
    {
        0 => false,
        1 => true,
        var other => throw new InvalidDataException($"{other} is neither yes nor no"),
    };

    /// <summary>
    /// The number of something that may be gone by now. That is no fault of the client's and gets no word; a number that nothing
    /// has ever had refuses the request.
    /// </summary>
    public static int GetId(this ProtocolBytes request) => request.GetInt() switch
    {
        >= 0 and <= HighestId and var id => id,
        var other => throw new InvalidDataException($"nothing has the number {other}"),
    };

    /// <summary>Day and time as players read them.</summary>
    public static string AsShown(this DateTime time) => $"{time.ToLocalTime():yyyy-MM-dd HH:mm}";
}
