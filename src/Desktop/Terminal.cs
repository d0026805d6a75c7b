using System.Text;

namespace Marrowgate.Desktop;

/// <summary>
/// Takes the program's lines. Who has started it with "&amp;" may close the terminal and play on: there each line would fail, and with it
/// whatever had something to tell, such as a lost connection.
/// </summary>
sealed class Terminal(TextWriter lines) : TextWriter
{
    public static void Open()
    {
        Console.SetOut(new Terminal(Console.Out));
        Console.SetError(new Terminal(Console.Error));
    }

    public override Encoding Encoding => lines.Encoding;
    public override void Write(char letter) => Try(() => lines.Write(letter));
    public override void WriteLine(string? line) => Try(() => lines.WriteLine(line));

    static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (IOException) { }
    }
}
