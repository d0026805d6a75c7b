namespace Marrowgate.Client;

/// <summary>
/// The static data of the game, and a few values of the current login. A soft restart puts a fresh one in its place.
/// </summary>
public sealed partial class Data : SingleFile<Data>
{
    volatile string protocolKey = "";

    /// <summary>The key of every frame sent and received; empty: the built-in one. The socket threads read it, too.</summary>
    public string ProtocolKey { get => protocolKey; set => protocolKey = value; }

    /// <summary>Sent with registration and login.</summary>
    public string PackageChannelText = "";

    /// <summary>Whose words this player doesn't want to see.</summary>
    public List<ulong> ShieldList = [];

    /// <summary>Whom the player writes letters with.</summary>
    public readonly List<Linkman> linkmanList = [];

    /// <summary>Broadcasts that wait for the banner.</summary>
    public readonly List<string> SystemBroadList = [];

    public readonly Colour enmyColor = new(255, 88, 88);
    public readonly Colour myColor = new(59, 250, 103);
    public readonly Colour firendColor = new(59, 219, 255);
}
