using System.Buffers.Binary;
using Concentus;

namespace Marrowgate.Engine;

/// <summary>Decodes an Ogg Opus file bit by bit: 48000 samples a second, channels side by side.</summary>
public sealed class OpusReader
{
    public const int Rate = 48000;
    /// <summary>The longest packet of the format, for each channel.</summary>
    const int LongestPacket = 5760;

    readonly byte[] file;
    readonly List<(int Start, int Length)> packets = [];
    readonly IOpusDecoder decoder;
    readonly short[] frame;
    readonly int skip;              // samples at the start that are no sound yet
    readonly long end;
    int next, at, ready;
    long position;

    public OpusReader(byte[] file)
    {
        this.file = file;
        end = FindPackets();
        if (packets.Count < 3 || !file.AsSpan(packets[0].Start).StartsWith("OpusHead"u8))
            throw new InvalidDataException("no Opus file");
        var head = file.AsSpan(packets[0].Start, packets[0].Length);
        Channels = head[9];
        if (Channels is not (1 or 2))
            throw new InvalidDataException($"{Channels} channels");
        skip = BinaryPrimitives.ReadUInt16LittleEndian(head[10..]);
        decoder = OpusCodecFactory.CreateDecoder(Rate, Channels);
        frame = new short[LongestPacket * Channels];
        Restart();
    }

    public int Channels { get; }

    /// <summary>The next Read starts from the beginning again.</summary>
    public void Restart()
    {
        decoder.ResetState();
        (next, at, ready, position) = (2, 0, 0, 0);         // after the head and the tags
    }

    /// <summary>How many samples it has written; fewer than there is room for: the end.</summary>
    public int Read(Span<short> samples)
    {
        int written = 0;
        while (written < samples.Length)
        {
            if (at == ready && !Decode())
                break;
            int count = Math.Min(ready - at, samples.Length - written);
            frame.AsSpan(at, count).CopyTo(samples[written..]);
            (at, written) = (at + count, written + count);
        }
        return written;
    }

    bool Decode()
    {
        while (next < packets.Count)
        {
            var (start, length) = packets[next++];
            int count = decoder.Decode(file.AsSpan(start, length), frame, LongestPacket);
            long from = Math.Clamp(skip - position, 0, count), to = Math.Clamp(end - position, 0, count);
            position += count;
            (at, ready) = ((int)from * Channels, (int)to * Channels);
            if (at < ready)
                return true;
        }
        (at, ready) = (0, 0);
        return false;
    }

    /// <summary>Goes through the pages; the last one tells where the sound ends. Files of the build have no packet that goes over two pages.</summary>
    long FindPackets()
    {
        long last = 0;
        for (int page = 0; page + 27 <= file.Length && file.AsSpan(page).StartsWith("OggS"u8);)
        {
            last = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(page + 6));
            int segments = file[page + 26], body = page + 27 + segments, length = 0;
            if (body > file.Length)
                break;
            foreach (byte part in file.AsSpan(page + 27, segments))
            {
                length += part;
                if (part == 255)
                    continue;
                if (body + length > file.Length)
                    return last;
                packets.Add((body, length));
                (body, length) = (body + length, 0);
            }
            page = body;
        }
        return last;
    }
}
