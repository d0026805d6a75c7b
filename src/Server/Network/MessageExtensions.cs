namespace Marrowgate.Server;

/// <summary>What many messages hold.</summary>
public static class MessageExtensions
{
    /// <summary>A player's words inside a text that the client translates. It draws these private characters as the signs they stand for.</summary>
    public static string AsTyped(this string typed) => string.Concat(typed.Select(c => "<>{}".Contains(c) ? (char)('\uE000' + c) : c));

    /// <summary>Day and time as players read them.</summary>
    public static string AsShown(this DateTime time) => $"{time.ToLocalTime():yyyy-MM-dd HH:mm}";
}
