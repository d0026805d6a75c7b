namespace Marrowgate.Client;

/// <summary>Holds the one connection.</summary>
public static class NetMgr
{
    /// <summary>A soft restart puts a new one here, with a dispatcher that knows nobody yet.</summary>
    public static Connection srvConn { get; set; } = new();

    /// <summary>Every frame, from the first object.</summary>
    public static void Update() => srvConn.Update();

    public static ProtocolBytes GetHeatBeatProtocol() => new("HeatBeat");
}
