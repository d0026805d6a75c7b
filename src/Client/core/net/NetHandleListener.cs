namespace Marrowgate.Client;

/// <summary>Tells of a connect that failed, once, to whoever has asked since the last time.</summary>
public sealed class NetHandleListener
{
    public delegate void HandleListenerBase(string text);

    public static NetHandleListener Instance { get; } = new();

    public event HandleListenerBase? LoginConnectFail;
    public event HandleListenerBase? GateWayConnectFail;

    public void NetHandleListenerConnectFail(string str) => Interlocked.Exchange(ref LoginConnectFail, null)?.Invoke(str);
    public void NetHandleListenerGateWayConnectFailFail(string str) => Interlocked.Exchange(ref GateWayConnectFail, null)?.Invoke(str);
}
