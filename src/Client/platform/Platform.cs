using System.Collections.Concurrent;
using System.Reflection;

namespace Marrowgate.Client;

/// <summary>By the numbers that the login messages carry.</summary>
public enum PlatformKind : byte { Other, Android, Ios, Windows }

/// <summary>What the game stands on in a phone. It answers through <see cref="Platform.Deliver"/>, or a <see cref="PlatformProxy"/>.</summary>
public interface IPlatform
{
    PlatformKind Kind { get; }

    /// <summary>Calls a method of the activity. Arguments are strings, whole numbers and proxies.</summary>
    void Call(string method, params object[] arguments);
}

/// <summary>An argument that the platform calls back, on a thread of its own.</summary>
public abstract class PlatformProxy(string javaInterface)
{
    public string JavaInterface { get; } = javaInterface;
}

/// <summary>The platform of this program, and its way back to the main thread. Nothing that passes here may be logged.</summary>
public static class Platform
{
    static readonly ConcurrentQueue<Action> posted = [];

    public static IPlatform Current { get; set; } = new NoPlatform();

    public static bool IsPhone => Current.Kind is PlatformKind.Android or PlatformKind.Ios;

    /// <summary>Does nothing anywhere else.</summary>
    public static void CallOnAndroid(this IPlatform platform, string method, params object[] arguments)
    {
        if (platform.Kind == PlatformKind.Android)
            platform.Call(method, arguments);
    }

    /// <summary>From any thread: it runs on the main one, after all that came before.</summary>
    public static void Post(Action work) => posted.Enqueue(work);

    /// <summary>From any thread: a result for a method of an object of the scene.</summary>
    public static void Deliver(string objectName, string method, string text = "") => Post(() =>
    {
        foreach (var component in Stage.Find(objectName)?.Components ?? [])
        {
            if (component.GetType().GetMethod(method, BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) is not { } entry)
                continue;
            entry.Invoke(component, entry.GetParameters().Length == 0 ? [] : [text]);
            return;
        }
        Log.Warning($"The platform calls {objectName}.{method}, which isn't there");
    });

    /// <summary>Every frame, from the first object.</summary>
    public static void Update()
    {
        while (posted.TryDequeue(out var work))
            Log.Guard("An answer of the platform", work);
    }
}

/// <summary>A desktop has no activity: calls do nothing, and no answer ever comes.</summary>
public sealed class NoPlatform : IPlatform
{
    public PlatformKind Kind => OperatingSystem.IsWindows() ? PlatformKind.Windows : PlatformKind.Other;

    public void Call(string method, params object[] arguments) { }
}
