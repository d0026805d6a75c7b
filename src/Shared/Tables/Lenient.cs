using System.Globalization;

namespace Marrowgate.Shared;

/// <summary>Numbers of the cells that may hold anything: what isn't a number counts as 0.</summary>
public static class Lenient
{
    public static int Int(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static float Float(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number : 0;
}

/// <summary>Numbers of the cells that must hold one.</summary>
public static class Strict
{
    public static int Int(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number : throw new FormatException($"\"{text}\" is not a whole number");

    public static float Float(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number : throw new FormatException($"\"{text}\" is not a number");
}
