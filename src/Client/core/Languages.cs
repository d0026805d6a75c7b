namespace Marrowgate.Client;

/// <summary>The values of <see cref="Root.LanguageNum"/>; pictures and settings go by them, too.</summary>
public static class Languages
{
    public const int Simplified = 1, Traditional = 2, English = 3, Japanese = 4, Korean = 5;
}
