namespace Marrowgate.Tests;

/// <summary>What was logged as a warning or an error during one test. It fails the test, unless that provoked it.</summary>
public sealed class Faults
{
    readonly List<string> lines = [], provoked = [];

    public List<string> Lines
    {
        get { lock (lines) return [.. lines]; }
    }

    /// <summary>From any thread.</summary>
    public void Add(string line)
    {
        lock (lines)
            lines.Add(line);
    }

    /// <summary>Lines that hold one of these words are the test's own doing.</summary>
    public void Provoke(params string[] words) => provoked.AddRange(words);

    /// <summary>Drops the lines so far that another test has provoked.</summary>
    public void Forgive(Faults other)
    {
        lock (lines)
            lines.RemoveAll(line => other.provoked.Exists(line.Contains));
    }

    public void Check()
    {
        var unasked = Lines.FindAll(line => !provoked.Exists(line.Contains));
        if (unasked.Count > 0)
            Assert.Fail($"The log says:\n{string.Join("\n", unasked.Distinct())}");
    }

    public override string ToString() => Lines is [_, ..] all ? $"The log says:\n{string.Join("\n", all)}" : "The log is empty.";
}
