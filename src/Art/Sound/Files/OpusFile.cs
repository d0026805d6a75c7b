/*
 * Encodes a recording into Opus packets in Ogg pages, and reads length and channels back from such
 * a file. Write sends a head page, a tags page and then the sound, up to 50 packets to a page. The
 * encoder's delay ties both directions together: Write stores it in the head and adds it to the
 * closing position, and Measure subtracts it again.
 */
using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Marrowgate.Art.Sound;

/// <summary>Opus in an Ogg file; it tells exactly how many samples it holds, so loops stay seamless.</summary>
public static class OpusFile
{
    private const int Frame = 960;
    private const int FramesOnPage = 50;
    private const int MonoBits = 64000;
    private const int StereoBits = 80000;

    public static void Write(Stream stream, Recording recording)
    {
        int channels = recording.Channels.Length;
        using IOpusEncoder encoder = OpusCodecFactory.CreateEncoder(Clock.Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = channels == 1 ? MonoBits : StereoBits;
        encoder.UseVBR = true;
        encoder.Complexity = 10;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        int delay = encoder.Lookahead;
        var pages = new OggPages(stream);
        pages.Write([Head(channels, delay)], 0, isFirst: true, isLast: false);
        pages.Write([Tags()], 0, isFirst: false, isLast: false);
        WriteSound(pages, Encode(encoder, recording, delay), recording.Length + delay);
    }

    /// <summary>How long a file plays, and on how many channels; it stands in the first and the last page.</summary>
    public static (float Seconds, int Channels) Measure(ReadOnlySpan<byte> file)
    {
        int head = file.IndexOf("OpusHead"u8), last = file.LastIndexOf("OggS"u8);
        if (head < 0 || last < 0)
            throw new InvalidDataException("This is no Opus file.");
        // The offsets 6 here and 9 and 10 below match the places that OggPages.Write and Head
        // fill, so they must change together.
        long end = BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]);
        int delay = BinaryPrimitives.ReadUInt16LittleEndian(file[(head + 10)..]);
        return ((end - delay) / (float)Clock.Rate, file[head + 9]);
    }

    private static void WriteSound(OggPages pages, List<byte[]> packets, long end)
    {
        for (int first = 0; first < packets.Count; first += FramesOnPage)
        {
            List<byte[]> some = packets.GetRange(first, Math.Min(FramesOnPage, packets.Count - first));
            bool isLast = first + some.Count == packets.Count;
            // A full page ends at the packets so far times 960, but the last page states the true
            // end: 120 packets give 48000, 96000 and then end.
            pages.Write(some, isLast ? end : (long)(first + some.Count) * Frame, isFirst: false, isLast);
        }
    }

    private static List<byte[]> Encode(IOpusEncoder encoder, Recording recording, int delay)
    {
        int channels = recording.Channels.Length;
        var packets = new List<byte[]>();
        var frame = new float[Frame * channels];
        var packet = new byte[4000];
        // Runs past the recording by the delay, feeding zeros, so that the encoder gives out the
        // last samples. With 1000 samples and a delay of 312, two frames hold 1920 samples and the
        // last page says 1312.
        for (int start = 0; start < recording.Length + delay; start += Frame)
        {
            // Interleaves the channels: in stereo, index 5 is sample 2 of channel 1.
            for (int at = 0; at < frame.Length; at++)
                frame[at] = start + at / channels < recording.Length ? recording.Channels[at % channels][start + at / channels] : 0;
            // The slice copies the bytes, which is needed because the next frame overwrites the
            // buffer.
            packets.Add(packet[..encoder.Encode(frame, Frame, packet, packet.Length)]);
        }
        return packets;
    }

    private static byte[] Head(int channels, int delay)
    {
        // Bytes 16 to 18 stay zero, which means no gain and the plain mapping for one or two
        // channels.
        var head = new byte[19];
        "OpusHead"u8.CopyTo(head);
        head[8] = 1;
        head[9] = (byte)channels;
        BinaryPrimitives.WriteUInt16LittleEndian(head.AsSpan(10), (ushort)delay);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(12), Clock.Rate);
        return head;
    }

    /// <summary>
    /// The 10 is the byte length of the name after it and must change with it; the last four zeros
    /// say that no comments follow.
    /// </summary>
    private static byte[] Tags() =>
        [.. "OpusTags"u8, 10, 0, 0, 0, .. "Marrowgate"u8, 0, 0, 0, 0];
}
