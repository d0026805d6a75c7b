using System.Buffers.Binary;
using System.Collections.Concurrent;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Shared;

namespace Marrowgate.Tests;

/// <summary>
/// Hands the client damaged copies of what it listens to. A handler may throw, which the dispatcher logs; but nothing may be left
/// that throws in a later frame, and no count may be believed. MARROWGATE_DAMAGE=100 damages each message in so many ways.
/// </summary>
public sealed class MessageDamage(Stage stage)
{
    const long MostBytes = 100 << 20;
    static readonly int Ways = int.Parse(Environment.GetEnvironmentVariable("MARROWGATE_DAMAGE") ?? "4");
    static readonly int[] Wrong = [-1, 0, 1, 99, 1_000_000, int.MaxValue, int.MinValue];

    readonly ConcurrentDictionary<string, byte[]> samples = [];
    readonly Random luck = new(1);

    public SortedSet<string> Tried { get; } = [];
    public List<string> Faults { get; } = [];

    public static List<string> Listened() => [.. NetMgr.srvConn.msgDist.Names.Where(name => name.StartsWith("SC"))];

    public bool HasSample(string name) => samples.ContainsKey(name);

    /// <summary>Keeps the longest of each name. From any thread.</summary>
    public void Sample(ProtocolBytes message)
    {
        byte[] bytes = message.Encode()!;
        samples.AddOrUpdate(message.GetString(0), bytes, (_, old) => old.Length > bytes.Length ? old : bytes);
    }

    public void Hit(string name)
    {
        Tried.Add(name);
        for (int way = 0; way < Ways && Listened().Contains(name); way++)
        {
            byte[] bytes = Damaged(name, way);
            long memory = GC.GetAllocatedBytesForCurrentThread();
            NetMgr.srvConn.msgDist.DispatchMsgEvent(new ProtocolBytes().Decode(bytes, 0, bytes.Length));
            string? fault = ThrownLater() ?? (GC.GetAllocatedBytesForCurrentThread() - memory > MostBytes ? "takes too much memory" : null);
            if (fault is null)
                continue;
            Faults.Add($"{name} {Convert.ToHexString([.. bytes.Skip(name.Length + 4).Take(64)])} {fault}");
            return;
        }
    }

    string? ThrownLater()
    {
        string? thrown = null;
        void Hear(Log.Level level, string text)
        {
            if (text.Contains("Exception") && !text.StartsWith("SC"))
                thrown ??= "throws later: " + string.Join("\n", text.Split('\n').Where((line, at) => at == 0 || line.Contains("Marrowgate")).Take(3));
        }

        Log.Written += Hear;
        stage.Advance(0.1f);
        stage.Advance(1);
        Log.Written -= Hear;
        return thrown;
    }

    /// <summary>Cut short, or with a wrong number in it. Where the server gave no sample, small numbers stand in.</summary>
    byte[] Damaged(string name, int way)
    {
        var invented = new ProtocolBytes(name);
        int head = invented.Encode()!.Length;
        invented.AddInts([.. Enumerable.Range(0, 40).Select(_ => luck.Next(3))]);
        byte[] bytes = [.. samples.GetValueOrDefault(name) is { } sample && sample.Length >= head + 12 ? sample : invented.Encode()!];
        if (way % 4 == 0)
            return bytes[..luck.Next(head, bytes.Length)];
        int numbers = (bytes.Length - head) / 4, at = luck.Next(way % 4 == 1 ? numbers : Math.Min(numbers, 12));
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(head + 4 * at), Wrong[luck.Next(Wrong.Length)]);
        return bytes;
    }
}
