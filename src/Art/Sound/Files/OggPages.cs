/*
 * Packs whole packets into Ogg pages and writes each page to the stream as soon as it is built. A
 * page is a 27-byte header, the lacing bytes and then the packet data. A running counter numbers
 * the pages, so one instance serves one stream and pages must be written in playing order.
 */
using System.Buffers.Binary;

namespace Marrowgate.Art.Sound;

/// <summary>The Ogg envelope round Opus packets: one or more packets to a page, each page with its checksum.</summary>
internal sealed class OggPages(Stream stream)
{
    private const uint Serial = 1;
    private static readonly uint[] Table = Enumerable.Range(0, 256).Select(number => Remainder((uint)number << 24)).ToArray();
    private uint _page;

    public void Write(IReadOnlyList<byte[]> packets, long position, bool isFirst, bool isLast)
    {
        byte[] lacing = packets.SelectMany(Lacing).ToArray();
        var page = new byte[27 + lacing.Length + packets.Sum(packet => packet.Length)];
        "OggS"u8.CopyTo(page);
        page[5] = (byte)((isFirst ? 2 : 0) | (isLast ? 4 : 0));
        BinaryPrimitives.WriteInt64LittleEndian(page.AsSpan(6), position);
        BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(14), Serial);
        BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(18), _page++);
        // The count fills a single byte, so the packets of one page may take 255 lacing bytes at
        // most.
        page[26] = (byte)lacing.Length;
        lacing.CopyTo(page, 27);
        packets.SelectMany(packet => packet).ToArray().CopyTo(page, 27 + lacing.Length);
        // This comes last because the sum covers the finished page while its own four bytes are
        // still zero.
        BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(22), Checksum(page));
        stream.Write(page);
    }

    /// <summary>
    /// A value below 255 ends a packet: 600 bytes give 255, 255, 90, and 255 bytes give 255, 0.
    /// </summary>
    private static IEnumerable<byte> Lacing(byte[] packet) =>
        Enumerable.Repeat((byte)255, packet.Length / 255).Append((byte)(packet.Length % 255));

    private static uint Checksum(byte[] page) =>
        page.Aggregate(0u, (sum, value) => (sum << 8) ^ Table[(sum >> 24) ^ value]);

    /// <summary>
    /// Divides bit by bit, highest first: 01000000 hex shifts seven times and then becomes
    /// 04C11DB7, which is Table[1].
    /// </summary>
    private static uint Remainder(uint value)
    {
        for (int bit = 0; bit < 8; bit++)
            value = (value & 0x80000000) != 0 ? (value << 1) ^ 0x04C11DB7 : value << 1;
        return value;
    }
}
