namespace Marrowgate.Art.Sound;

/// <summary>Note names such as "D4" and "F#3"; A4 is 440 Hz.</summary>
public static class Pitch
{
    private static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    public static double Of(string name) => Of(Number(name));

    public static double Of(int number) => 440 * Math.Pow(2, (number - 69) / 12.0);

    public static int Number(string name) => Array.IndexOf(Names, name[..^1]) + 12 * (name[^1] - '0' + 1);
}
