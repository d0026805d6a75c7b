namespace Marrowgate.Shared;

/// <summary>What the messages of all battle maps are made of.</summary>
public static class BattleFields
{
    /// <summary>Starts a push whose name begins with "SCPart_": it names all who get it.</summary>
    public static ProtocolBytes Part(string name, IReadOnlyCollection<ulong> hearers)
    {
        var message = new ProtocolBytes(name);
        message.AddList(hearers, message.AddULong);
        return message;
    }

    /// <summary>Reads those names, which stand behind the message's own.</summary>
    public static void SkipHearers(this ProtocolBytes message) => message.GetList(sizeof(ulong), message.GetULong);
}
