namespace Marrowgate.Client;

/// <summary>The values of <see cref="Root.LanguageNum"/>; pictures and settings go by them, too.</summary>
public static class Languages
{
    public const int Simplified = 1, Traditional = 2, English = 3, Japanese = 4, Korean = 5;

    /// <summary>The stored one, if there is such a language; else the device's.</summary>
    public static int Chosen(string culture) => Settings.Get("LanguageNum", 0) is >= Simplified and <= Korean and var stored ? stored : Root.LanguageOf(culture);

    /// <summary>By which a server knows it.</summary>
    public static string CodeOf(int language) => language switch
    {
        Simplified => "zh-CN",
        Traditional => "zh-TW",
        Japanese => "ja",
        Korean => "ko",
        _ => "en",
    };

    /// <summary>By which its letters are drawn.</summary>
    public static string ScriptOf(int language) => language switch
    {
        Simplified => "zh-Hans",
        Traditional => "zh-Hant",
        _ => CodeOf(language),
    };
}
