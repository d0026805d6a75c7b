using System.Buffers.Binary;

namespace Marrowgate.Shared;

public enum FrameState { Incomplete, Complete, Broken }

/// <summary>
/// How a message travels: the length of the cipher text, then the cipher text; inside it the length of the message,
/// the message, and zeros up to a whole block.
/// </summary>
public static class Frame
{
    /// <summary>No message and no cipher text may be longer.</summary>
    public const int Limit = 10 * 1024 * 1024;
    const int Count = sizeof(int);

    static readonly ProtocolBytes proto = new();

    public static byte[] Write(ProtocolBase protocol, string key)
    {
        var body = protocol.Encode() ?? [];
        var cipher = DES.GetInstance().DesEncrypt(ProtocolBytes.ConcatBytes(Bytes(body.Length), body), key);
        return ProtocolBytes.ConcatBytes(Bytes(cipher.Length), cipher);
    }

    /// <summary>
    /// Takes the first message off the buffer. An incomplete frame stays and waits for more bytes. So does a broken one,
    /// since it may only need another key; what follows it can't be read either.
    /// </summary>
    public static FrameState Read(DynamicBufferManager buffer, string key, out ProtocolBytes? message)
    {
        message = null;
        if (buffer.DataCount <= Count)
            return FrameState.Incomplete;

        var length = BinaryPrimitives.ReadInt32LittleEndian(buffer.Buffer);
        if (length is <= 0 or > Limit)
            return FrameState.Broken;
        if (buffer.DataCount < Count + length)
        {
            buffer.SetBufferSize(Count + length);
            return FrameState.Incomplete;
        }

        var plain = DES.GetInstance().DesDecrypt(buffer.Buffer.AsSpan(Count, length), key);
        if (plain == null)
            return FrameState.Broken;
        // A message holds at least the count of its name.
        var size = BinaryPrimitives.ReadInt32LittleEndian(plain);
        if (size < Count || size > plain.Length - Count)
            return FrameState.Broken;

        message = (ProtocolBytes)proto.Decode(plain, Count, size);
        buffer.Clear(Count + length);
        return FrameState.Complete;
    }

    static byte[] Bytes(int number)
    {
        var bytes = new byte[Count];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, number);
        return bytes;
    }
}
