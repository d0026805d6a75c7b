namespace Marrowgate.Client;

/// <summary>A phone has no console, so there the lines go to the window of <see cref="DebugManager"/>.</summary>
public static class Debugger
{
    public static void Log(object message) => Write(message, Engine.Log.Note);
    public static void LogWarning(object message) => Write(message, Engine.Log.Warning);
    public static void LogError(object message) => Write(message, Engine.Log.Error);

    static void Write(object message, Action<string> toConsole)
    {
        if (Platform.IsPhone)
            DebugManager.Log($"{message}");
        else
            toConsole($"{message}");
    }
}
