using System.Globalization;
using System.Text;

namespace Marrowgate.Server;

/// <summary>Names of lords, unions and rooms. Two that look alike are one name.</summary>
public static class Names
{
    /// <summary>Signs that are drawn as nothing or as a gap, though they count as letters, marks or symbols.</summary>
    const string Blanks = "\u034F\u115F\u1160\u17B4\u17B5\u180B\u180C\u180D\u180F\u2800\u3164\uFFA0\uFFFC";

    /// <summary>A new name without what nobody can see, and with one blank between its words.</summary>
    public static string Clean(string typed)
    {
        string seen = string.Concat(typed.EnumerateRunes().Where(sign => Rune.IsWhiteSpace(sign) || !IsInvisible(sign)));
        return string.Join(' ', seen.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>Earlier ones were never cleaned.</summary>
    public static bool AreAlike(string one, string other) => Clean(one).Equals(Clean(other), StringComparison.OrdinalIgnoreCase);

    /// <summary>Private signs are drawn as others: see <see cref="TypedWords"/>.</summary>
    static bool IsInvisible(Rune sign) =>
        Rune.GetUnicodeCategory(sign) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse
        || sign.Value is >= 0xFE00 and <= 0xFE0F or >= 0xE0000 and <= 0xE0FFF
        || sign.IsBmp && Blanks.Contains((char)sign.Value);
}
