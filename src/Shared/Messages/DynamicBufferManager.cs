using System.Buffers.Binary;
using System.Text;

namespace Marrowgate.Shared;

/// <summary>Received bytes that wait for the rest of their frame. The valid ones are at the start of Buffer.</summary>
public sealed class DynamicBufferManager(int bufferSize)
{
    public byte[] Buffer { get; set; } = new byte[bufferSize];
    public int DataCount { get; set; }

    public int GetDataCount() => DataCount;
    public int GetReserveCount() => Buffer.Length - DataCount;

    public void WriteBuffer(byte[] buffer) => WriteBuffer(buffer, 0, buffer.Length);

    public void WriteBuffer(byte[] buffer, int offset, int count)
    {
        SetBufferSize(DataCount + count);
        Array.Copy(buffer, offset, Buffer, DataCount, count);
        DataCount += count;
    }

    public void Clear() => DataCount = 0;

    /// <summary>Removes bytes from the front.</summary>
    public void Clear(int count)
    {
        var left = Math.Max(0, DataCount - count);
        if (left > 0)
            Array.Copy(Buffer, count, Buffer, 0, left);
        DataCount = left;
    }

    /// <summary>Makes room for this many bytes in all; never shrinks.</summary>
    public void SetBufferSize(int size)
    {
        if (Buffer.Length >= size)
            return;
        var larger = new byte[size];
        Array.Copy(Buffer, larger, DataCount);
        Buffer = larger;
    }

    /// <summary>Convert: the byte order of the network instead of the game's own.</summary>
    public void WriteShort(short value, bool convert) => WriteNumber(value, 2, convert);
    public void WriteInt(int value, bool convert) => WriteNumber(value, 4, convert);
    public void WriteLong(long value, bool convert) => WriteNumber(value, 8, convert);

    public void WriteString(string value) => WriteBuffer(Encoding.UTF8.GetBytes(value));

    void WriteNumber(long value, int size, bool convert)
    {
        var field = new byte[8];
        BinaryPrimitives.WriteInt64LittleEndian(field, value);
        if (convert)
            Array.Reverse(field, 0, size);
        WriteBuffer(field, 0, size);
    }
}
