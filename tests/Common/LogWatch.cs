using System.Reflection;
using System.Runtime.CompilerServices;
using Marrowgate.Engine;
using Xunit.Sdk;

// The stage and the log are the whole program's, so one test runs after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Marrowgate.Tests.LogWatch]

namespace Marrowgate.Tests;

/// <summary>Fails every test in which the program logged a warning or an error.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LogWatch : BeforeAfterTestAttribute
{
    public static Faults Logged { get; private set; } = new();
    static Faults before = new();

    /// <summary>Runs when the test has ended, before the log is read: what is still on its way may go wrong, too.</summary>
    public static Action? LastWords { get; set; }

    /// <summary>Says that the test makes the log hold lines with these words.</summary>
    public static void Provokes(params string[] words) => Logged.Provoke(words);

    [ModuleInitializer]
    internal static void Listen() => Log.Written += (level, text) =>
    {
        if (level != Log.Level.Note)
            Logged.Add(text);
    };

    /// <summary>The test before may have gone on provoking while it was cleared away.</summary>
    public override void Before(MethodInfo methodUnderTest) => Logged.Forgive(before);

    /// <summary>What a test has provoked doesn't count for the next.</summary>
    public override void After(MethodInfo methodUnderTest)
    {
        try
        {
            LastWords?.Invoke();
            Logged.Check();
        }
        finally
        {
            (before, Logged, LastWords) = (Logged, new(), null);
        }
    }
}
