namespace Marrowgate.Engine;

/// <summary>The program's log: one line for each event. Tests listen to <see cref="Written"/>.</summary>
public static class Log
{
    public enum Level { Note, Warning, Error }

    public static event Action<Level, string>? Written;

    public static void Note(string text) => Write(Level.Note, text);
    public static void Warning(string text) => Write(Level.Warning, text);
    public static void Error(string text) => Write(Level.Error, text);
    public static void Error(string where, Exception error) => Write(Level.Error, $"{where}: {error}");

    /// <summary>Does something whose fault must end there. False: it has failed, and that is logged.</summary>
    public static bool Guard(string where, Action? step)
    {
        try
        {
            step?.Invoke();
            return true;
        }
        catch (Exception error)
        {
            Error(where, error);
            return false;
        }
    }

    static void Write(Level level, string text)
    {
        var to = level == Level.Error ? Console.Error : Console.Out;
        to.WriteLine(level == Level.Note ? text : $"{level}: {text}");
        Written?.Invoke(level, text);
    }
}
