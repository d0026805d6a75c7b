using System.Globalization;

namespace Marrowgate.Shared;

public enum NumberType { None = 0, Int = 1, Float = 2, Percent = 3 }

/// <summary>Finds the numbers that stand in a text, such as the bonus in "attack +10%".</summary>
public static class NumberParse
{
    /// <summary>An int for each whole number, a float for each decimal one, a fraction for each percentage.</summary>
    public static List<object> ToNumberList(string? str) => [.. ToNumberInfoList(str).Select(number => number.Value)];

    /// <summary>Null when one of the numbers isn't whole.</summary>
    public static int[]? ToWholeNumbers(string? str) =>
        ToNumberList(str) is var numbers && numbers.TrueForAll(number => number is int) ? [.. numbers.Cast<int>()] : null;

    /// <summary>The numbers as they are written.</summary>
    public static List<string> ToNumberStrList(string? str) => [.. Scan(str ?? "")];

    public static List<NumberInfo> ToNumberInfoList(string? str)
    {
        var numbers = new List<NumberInfo>();
        foreach (var text in Scan(str ?? ""))
        {
            var type = GetNumberType(text);
            if (type == NumberType.Int)
            {
                if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole))
                    numbers.Add(new NumberInfo { numberType = type, Value = whole });
            }
            else if (float.TryParse(text.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                numbers.Add(new NumberInfo { numberType = type, Value = type == NumberType.Percent ? number / 100 : number });
        }
        return numbers;
    }

    public static NumberType GetNumberType(string? str)
    {
        if (string.IsNullOrEmpty(str))
            return NumberType.None;
        var digits = str[0] is '-' or '+' ? str[1..] : str;
        if (digits == "" || (digits[0] == '0' && digits.Length > 1 && digits[1] != '.'))
            return NumberType.None;
        var percent = digits[^1] == '%';
        if (percent)
            digits = digits[..^1];
        if (digits.Any(c => !IsDigit(c) && c != '.') || digits.Count(c => c == '.') > 1)
            return NumberType.None;
        return percent ? NumberType.Percent : digits.Contains('.') ? NumberType.Float : NumberType.Int;
    }

    /// <summary>
    /// A number starts at a digit or a sign and goes on over digits, "." and "%". The character that ends it is used up:
    /// "5-3" holds 5 and 3, not -3.
    /// </summary>
    static IEnumerable<string> Scan(string text)
    {
        var start = -1;
        for (var i = 0; i <= text.Length; i++)
        {
            var inside = i < text.Length && (IsDigit(text[i]) || (start >= 0 && text[i] is '.' or '%'));
            if (start < 0)
            {
                if (i < text.Length && (inside || text[i] is '-' or '+'))
                    start = i;
                continue;
            }
            if (inside)
                continue;
            var number = text[start..i];
            start = -1;
            if (GetNumberType(number) != NumberType.None)
                yield return number;
        }
    }

    static bool IsDigit(char c) => c is >= '0' and <= '9';
}

/// <summary>A number found in a text: an int, or a float for decimals and percentages (50% is 0.5).</summary>
public sealed class NumberInfo
{
    public NumberType numberType = NumberType.Int;
    public object Value = 0;

    public int IntValue => (int)Value;
    public float floatValue => (float)Value;

    public static implicit operator float(NumberInfo? number) => number?.numberType switch
    {
        null or NumberType.None => 0,
        NumberType.Int => number.IntValue,
        _ => number.floatValue,
    };

    public override string ToString() => numberType switch
    {
        NumberType.Int => $"int:{Value}",
        NumberType.Float => $"float:{Value}",
        NumberType.Percent => $"Percent:{floatValue * 100}%",
        _ => "",
    };
}
