namespace Marrowgate.Server;

/// <summary>What many messages hold.</summary>
public static class MessageExtensions
{
    /// <summary>Day and time as players read them.</summary>
    public static string AsShown(this DateTime time) => $"{time.ToLocalTime():yyyy-MM-dd HH:mm}";
}
