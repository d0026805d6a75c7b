namespace Marrowgate.Client;

// Times and counts look the same on every screen.
public sealed partial class Function
{
    /// <summary>hh:mm:ss; the hours are not capped.</summary>
    public string GetTimeTick(long timeSeconds) => $"{timeSeconds / 3600:D2}:{timeSeconds % 3600 / 60:D2}:{timeSeconds % 60:D2}";
    public string RetTime_Val(long time) => GetTimeTick(time);

    /// <summary>Seconds since 1970 of a clock in UTC+8.</summary>
    public long GetTimeStamp(DateTime time) => (long)Math.Round((time - new DateTime(1970, 1, 1, 8, 0, 0)).TotalSeconds);

    const long Large = 1_000_000, Sizeable = 100_000;

    /// <summary>A million and more in units of ten thousand; in English, which doesn't count that way, in millions.</summary>
    public static string ConverToW(long Value) => Value < Large ? $"{Value:N0}" : InUnits(Value);
    public static string ConverToW(int Value) => ConverToW((long)Value);

    /// <summary>
    /// A count that stands beside another, such as a price beside the stock: in that one's unit, as long as that says enough, and in
    /// full where both would look equal but aren't.
    /// </summary>
    public static string ConverToW(long value, long beside)
    {
        string shown = Beside(value, beside);
        return value != beside && shown == Beside(beside, value) ? $"{value:N0}" : shown;
    }

    static string Beside(long value, long other) => value >= Sizeable && other >= Large ? InUnits(value) : ConverToW(value);

    static string InUnits(long value) => LanguageNum == Languages.English ? Millions(value) : $"{value / 10_000:N0}{{万}}";

    /// <summary>Three digits: 1.23M, 12.3M, 123M. Never more than there is.</summary>
    static string Millions(long value) => value switch
    {
        < 10_000_000 => $"{value / 10_000 / 100m:N2}M",
        < 100_000_000 => $"{value / 100_000 / 10m:N1}M",
        _ => $"{value / 1_000_000:N0}M",
    };

    /// <summary>The line that says how many of a thing the player owns.</summary>
    public static string Owned(int count) => $"{{拥有数量}}:{count:N0}";

    /// <summary>An amount that the player lacks, or that has reached its limit, is red.</summary>
    public static string RedIf(bool red, string text) => red ? $"<color=#FF5858FF>{text}</color>" : text;

    /// <summary>The words of a button that can't be used.</summary>
    public static string Greyed(string text) => $"<color=#363636>{text}</color>";

    /// <summary>How full a bar is. One that has no total is empty.</summary>
    public static float Share(double part, double total) => total > 0 ? (float)Math.Clamp(part / total, 0, 1) : 0;

    /// <summary>What stands behind a count that has a limit. A server says 0 or -1 where there is none: then the count stands alone.</summary>
    public static string OutOf(long limit, string slash = "/") => limit > 0 ? $"{slash}{limit:N0}" : "";

    public string TranslateNumToChinese(int Num)
    {
        const string digits = "零一二三四五六七八九";
        long value = Math.Abs((long)Num);
        if (value < 10)
            return digits[(int)value].ToString();
        if (value >= 100)
            return "";
        var (tens, ones) = ((int)value / 10, (int)value % 10);
        return (tens > 1 ? digits[tens].ToString() : "") + "十" + (ones > 0 ? digits[ones].ToString() : "");
    }
}
