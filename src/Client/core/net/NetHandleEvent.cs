namespace Marrowgate.Client;

/// <summary>What the socket threads tell the main thread.</summary>
public enum NetHandleEvent { None, Close, ConnectFail, ConnectSuccess }
