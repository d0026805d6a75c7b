using System.Diagnostics;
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
            for (var i = 0; i < fields; i++) message.AddInt(i);
            var frame = Frame.Write(message, "");
            var rounds = Messages / (1 + fields / 10);
            Measure(() => Decrypt(frame, rounds / 10), () => Receive(frame, rounds / 10));
            var (cipher, all) = Measure(() => Decrypt(frame, rounds), () => Receive(frame, rounds));
            Console.WriteLine($"a message of {frame.Length} bytes: {all.TotalMicroseconds / rounds:0.00} µs, {all / cipher:0.00} times the cipher alone");
        }
    }

    /// <summary>The best of five turns each, so that whatever else the machine does counts least.</summary>
    static (TimeSpan, TimeSpan) Measure(Action first, Action second)
    {
        var (least, leastSecond) = (TimeSpan.MaxValue, TimeSpan.MaxValue);
        for (var i = 0; i < 5; i++)
        {
            least = Min(least, Time(first));
            leastSecond = Min(leastSecond, Time(second));
        }
        return (least, leastSecond);
    }

    static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;

    static TimeSpan Time(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed;
    }

    static void Decrypt(byte[] frame, int times)
    {
        var cipher = DES.GetInstance();
        for (var i = 0; i < times; i++) cipher.DesDecrypt(frame.AsSpan(4), "");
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
