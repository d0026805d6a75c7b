namespace Marrowgate.Art.Build;

/// <summary>Tells how far the painters are: on a line of the terminal that moves, since a quiet build swallows what is printed; else line by line.</summary>
public static class Progress
{
    static readonly StreamWriter? Terminal = Open();
    static readonly Lock Turn = new();

    public static void Say(string line)
    {
        lock (Turn)
        {
            if (Terminal is null)
                Console.WriteLine(line);
            else
                Terminal.Write($"\r\e[K{line}");
        }
    }

    public static void End() => Terminal?.Write("\r\e[K");

    static StreamWriter? Open()
    {
        try
        {
            return new(new FileStream("/dev/tty", FileMode.Open, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
