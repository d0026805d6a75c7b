using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// One lord and everything they own, as it stands in the store. This part says who they are; each feature keeps its own
/// part beside its code.
/// </summary>
public sealed partial class Player : Document
{
    public const string Kind = "lord";

    public ulong Id { get; init; }
    public ulong AccountId { get; init; }
    public string Name { get; set; } = "";
    public byte Region { get; init; }
    public short HeadPicture { get; set; } = 1;
    public short HeadFrame { get; set; } = 6000;

    /// <summary>Their head, as the messages about a lord have it.</summary>
    public void AddHead(ProtocolBytes message) => message.AddInts(HeadPicture, HeadFrame);

    /// <summary>The connection on which the player is in the game; null while they are away.</summary>
    [JsonIgnore] public Session? Session { get; set; }

    internal override Row ToRow() => SaveFormat.Write(this, Kind, Id, AccountId, Name);

    /// <summary>Starts a reply or push: its name and the player's id.</summary>
    public ProtocolBytes Message(string name)
    {
        Changed = true;     // what they are told of must be stored by then
        var message = new ProtocolBytes(name);
        message.AddULong(Id);
        return message;
    }

    public void Send(ProtocolBytes message) => Session?.Send(message);

    /// <summary>The usual short reply: some whole numbers.</summary>
    public void Send(string name, params ReadOnlySpan<int> numbers)
    {
        var message = Message(name);
        message.AddInts(numbers);
        Send(message);
    }

    /// <summary>A reply whose body a record writes.</summary>
    public void Send(string name, Action<ProtocolBytes> write)
    {
        var message = Message(name);
        write(message);
        Send(message);
    }

    /// <summary>Starts the push of one of the player's values.</summary>
    public ProtocolBytes Message(PlayerValue value)
    {
        var message = Message("SCLogic_UpdatePlayerDate");
        message.AddInt((int)value);
        return message;
    }

    public void Send(PlayerValue value, params ReadOnlySpan<int> numbers)
    {
        var message = Message(value);
        message.AddInts(numbers);
        Send(message);
    }

    /// <summary>Says in one line why something can't be done.</summary>
    public void Tip(string text)
    {
        var message = Message("SCLogic_ErrorTip");
        message.AddInt(1);
        message.AddString(text);
        Send(message);
    }
}
