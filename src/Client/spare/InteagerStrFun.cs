using System.Text.RegularExpressions;

namespace Marrowgate.Client;

/// <summary>The runs of digits in a text.</summary>
public sealed partial class InteagerStrFun(string? data)
{
    public readonly List<string> Numbers = [.. Digits().Matches(data ?? "").Select(run => run.Value)];

    public static bool IsNumber(char ch) => char.IsAsciiDigit(ch);
    /// <summary>0 for a run that is too long.</summary>
    public int[] ToIntArr() => [.. Numbers.Select(Lenient.Int)];
    public static string toPointString(long arg) => $"{arg}";

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
