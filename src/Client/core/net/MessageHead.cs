namespace Marrowgate.Client;

/// <summary>What stands before a message's own fields. The beginning of its name tells what that is.</summary>
static class MessageHead
{
    /// <summary>A handler that begins with the first field behind the head.</summary>
    public static MsgDistribution.Delegate Skipped(MsgDistribution.Delegate handler) => message =>
    {
        Skip(message);
        handler(message);
    };

    static void Skip(ProtocolBytes message)
    {
        string name = message.GetString();
        if (name.StartsWith("SCBroad_", StringComparison.Ordinal))
            message.GetInt();
        else if (name.StartsWith("SCPart_", StringComparison.Ordinal))
            message.SkipHearers();
        else if (name.Contains('_'))        // the login server's have none, and name nobody
            message.GetULong();
    }
}
