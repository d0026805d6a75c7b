using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Marrowgate.Shared;

/// <summary>
/// One message: fields in a row without tags, the first one its name. Sender and handler agree on the order.
/// Reading past the end gives zeros, empty texts and no error, so older and newer peers get along.
/// Between our own two ends it is a mistake, so both log it, and the server refuses such a request.
/// </summary>
public sealed class ProtocolBytes : ProtocolBase
{
    /// <summary>No peer lacks so many fields: the reader believes a wrong count, and would go on for minutes.</summary>
    const int MostMissed = 1000;

    byte[]? bytes;
    int length;
    int offset;
    int missed;

    public ProtocolBytes() { }

    /// <summary>Starts a message with its name.</summary>
    public ProtocolBytes(string name) => AddString(name);

    // ---- writing: each call adds one field at the end ----

    public void AddString(string str)
    {
        var count = Encoding.UTF8.GetByteCount(str);
        AddInt(count);
        Encoding.UTF8.GetBytes(str, Room(count));
    }

    public void AddByte(byte num) => Room(1)[0] = num;
    public void AddShort(short num) => BinaryPrimitives.WriteInt16LittleEndian(Room(2), num);
    public void AddUShort(ushort num) => BinaryPrimitives.WriteUInt16LittleEndian(Room(2), num);
    public void AddInt(int num) => BinaryPrimitives.WriteInt32LittleEndian(Room(4), num);
    public void AddUInt(uint num) => BinaryPrimitives.WriteUInt32LittleEndian(Room(4), num);
    public void AddLong(long num) => BinaryPrimitives.WriteInt64LittleEndian(Room(8), num);
    public void AddULong(ulong num) => BinaryPrimitives.WriteUInt64LittleEndian(Room(8), num);
    public void AddFloat(float num) => BinaryPrimitives.WriteSingleLittleEndian(Room(4), num);

    public void AddPoint(Vector2 point)
    {
        AddFloat(point.X);
        AddFloat(point.Y);
    }

    Span<byte> Room(int count)
    {
        var start = length;
        if (bytes == null || bytes.Length - start < count)
            Array.Resize(ref bytes, Math.Max(start + count, Math.Max(32, start * 2)));
        length += count;
        return bytes.AsSpan(start, count);
    }

    // ---- reading: a field that isn't all there reads as 0 or "" and leaves the place as it is ----

    /// <summary>Whether a field was asked for that isn't there, since the reading last began.</summary>
    public bool WasReadPastEnd => missed > 0;

    /// <summary>Then such a field throws an <see cref="InvalidDataException"/>, as does a count that can't be true: nothing is done with zeros that nobody has sent.</summary>
    public bool MustBeWhole { get; set; }
    public int BytesRead => offset;

    void Miss()
    {
        if (++missed > MostMissed || MustBeWhole)
            throw new InvalidDataException("it was read past its end");
    }

    public string GetString()
    {
        var text = StringAt(offset, out var size);
        if (size == 0)
            Miss();
        offset += size;
        return text;
    }

    public string GetString(int start) => StringAt(start, out _);

    public byte GetByte() => Next(1, out var field) ? field[0] : (byte)0;
    public short GetShort() => Next(2, out var field) ? BinaryPrimitives.ReadInt16LittleEndian(field) : (short)0;
    public ushort GetUShort() => Next(2, out var field) ? BinaryPrimitives.ReadUInt16LittleEndian(field) : (ushort)0;
    public int GetInt() => Next(4, out var field) ? BinaryPrimitives.ReadInt32LittleEndian(field) : 0;
    public uint GetUInt() => Next(4, out var field) ? BinaryPrimitives.ReadUInt32LittleEndian(field) : 0;
    public long GetLong() => Next(8, out var field) ? BinaryPrimitives.ReadInt64LittleEndian(field) : 0;
    public ulong GetULong() => Next(8, out var field) ? BinaryPrimitives.ReadUInt64LittleEndian(field) : 0;
    public float GetFloat() => Next(4, out var field) ? BinaryPrimitives.ReadSingleLittleEndian(field) : 0;
    public Vector2 GetPoint() => new(GetFloat(), GetFloat());

    /// <summary>Reads the count before a list. See <see cref="Cap"/>.</summary>
    public int GetCount(int smallestEntry) => Cap(GetInt(), smallestEntry);

    /// <summary>
    /// Cuts a count down to the entries that can still follow, so that a wrong count can't keep a reader busy for
    /// minutes. A last entry that is cut short counts: its missing fields read as zeros.
    /// </summary>
    public int Cap(int count, int smallestEntry)
    {
        var most = (length - offset + smallestEntry - 1) / smallestEntry;
        if (count > most || (count < 0 && MustBeWhole))
            Miss();
        return Math.Clamp(count, 0, most);
    }

    public int GetEndInt() => length < 4 ? -1 : BinaryPrimitives.ReadInt32LittleEndian(End(4));
    public short GetEndShort() => length < 2 ? (short)-1 : BinaryPrimitives.ReadInt16LittleEndian(End(2));
    public long GetEndLong() => length < 8 ? -1 : BinaryPrimitives.ReadInt64LittleEndian(End(8));

    ReadOnlySpan<byte> End(int size) => bytes.AsSpan(length - size, size);

    bool Next(int size, out ReadOnlySpan<byte> field)
    {
        field = default;
        if (length - offset < size)
        {
            Miss();
            return false;
        }
        field = bytes.AsSpan(offset, size);
        offset += size;
        return true;
    }

    string StringAt(int start, out int size)
    {
        size = 0;
        if (length - start < 4)
            return "";
        var count = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(start));
        if (count < 0)
            throw new InvalidDataException($"a text of {count} bytes");
        if (length - start - 4 < count)
            return "";
        size = 4 + count;
        return Encoding.UTF8.GetString(bytes.AsSpan(start + 4, count));
    }

    // ---- the message as a whole ----

    public override ProtocolBase Decode(byte[] readbuff, int start, int length) =>
        new ProtocolBytes { bytes = readbuff.AsSpan(start, length).ToArray(), length = length };

    public override byte[]? Encode()
    {
        if (bytes != null && bytes.Length != length)
            Array.Resize(ref bytes, length);
        return bytes;
    }

    /// <summary>Also puts the reading place back to the start, where handlers expect it.</summary>
    public override string GetName()
    {
        ResetOffset();
        return GetString(0);
    }

    public override string GetDesc() => string.Concat(bytes.AsSpan(0, length).ToArray().Select(b => $"{b} "));

    public override void ResetOffset() => (offset, missed) = (0, 0);

    public static byte[] ConcatBytes(params byte[][] sourceBytesArray)
    {
        var all = new byte[GetCopyToIndex(sourceBytesArray, sourceBytesArray.Length)];
        for (var i = 0; i < sourceBytesArray.Length; i++)
            sourceBytesArray[i].CopyTo(all, GetCopyToIndex(sourceBytesArray, i));
        return all;
    }

    /// <summary>Where the array of this index starts in the joined one.</summary>
    public static int GetCopyToIndex(byte[][] sourceBytesArray, int index) => sourceBytesArray.Take(index).Sum(source => source.Length);
}
