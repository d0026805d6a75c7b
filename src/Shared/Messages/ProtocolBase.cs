namespace Marrowgate.Shared;

/// <summary>A message as the connection and the dispatcher see it.</summary>
public class ProtocolBase
{
    public virtual ProtocolBase Decode(byte[] readbuff, int start, int length) => new();
    public virtual byte[]? Encode() => [];
    public virtual string GetName() => "";
    public virtual string GetDesc() => "";
    public virtual void ResetOffset() { }
}
