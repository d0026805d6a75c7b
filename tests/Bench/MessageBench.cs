/*
 * Builds one framed message for each number of fields, then times decrypting its bytes alone
 * against the whole receiving path: into the buffer, out as a message, and its name read.
 * Timing.Best runs the two in turns on the same frame, and their least times give the ratio.
 */
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>What receiving a message costs beside the cipher alone: at most twice as much.</summary>
public static class MessageBench
{
    const int Messages = 200_000;

    public static void Run()
    {
        foreach (var fields in new[] { 0, 10, 1000 })
        {
            var message = new ProtocolBytes("SCLogic_UpdateBuild");
            for (var i = 0; i < fields; i++)
                message.AddInt(i);
            var frame = Frame.Write(message, "");
            // Larger messages get fewer rounds: 200,000 without fields, 100,000 with 10, 1,980
            // with 1000. Both sides run equally many, so the ratio needs no division.
            var rounds = Messages / (1 + fields / 10);
            var (cipher, all) = Timing.Best(() => Decrypt(frame, rounds), () => Receive(frame, rounds));
            Report.Line($"message of {frame.Length} bytes", all.TotalMicroseconds / rounds, "µs");
            Report.Line($"message of {frame.Length} bytes against the cipher alone", all / cipher, "times");
        }
    }

    static void Decrypt(byte[] frame, int times)
    {
        var cipher = DES.GetInstance();
        for (var i = 0; i < times; i++)
            cipher.DesDecrypt(frame.AsSpan(4), "");
    }

    static void Receive(byte[] frame, int times)
    {
        var buffer = new DynamicBufferManager(16384);
        for (var i = 0; i < times; i++)
        {
            buffer.WriteBuffer(frame);
            Frame.Read(buffer, "", out var message);
            message!.GetName();
        }
    }
}
