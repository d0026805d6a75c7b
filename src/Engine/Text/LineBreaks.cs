namespace Marrowgate.Engine;

/// <summary>
/// Where a line may end. Chinese and Japanese break between any two characters, except that no line starts with closing
/// punctuation or ends with opening punctuation, and a word in katakana stays whole; everything else, Korean too, breaks at
/// blanks and after hyphens.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "，。、；：！？）」』】》〉〕｝］”’…—·・％℃～〜ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.;:!?)]}%";
    const string NeverLast = "（「『【《〈〔｛［“‘([{¥￥$#";

    public static bool Allowed(int before, int after)
    {
        if (after == ' ')
            return false;
        if (before == ' ')
            return true;
        if (NeverFirst.Contains((char)after) || NeverLast.Contains((char)before) || IsKatakana(before) && IsKatakana(after))
            return false;
        return Ideographic(before) || Ideographic(after) || before == '-' && !char.IsAsciiDigit((char)after);
    }

    public static bool EndsClause(int rune) => rune is '，' or '。' or '、' or '；' or '：' or '！' or '？';

    /// <summary>Japanese words end in hiragana, and the next one begins with another script.</summary>
    public static bool EndsWord(int before, int after) => IsHiragana(before) && !IsHiragana(after);

    static bool IsHiragana(int rune) => rune is >= 'ぁ' and <= 'ゖ';
    static bool IsKatakana(int rune) => rune is >= 'ァ' and <= 'ヺ' or 'ー';

    /// <summary>Also inline pictures, which have no character.</summary>
    public static bool Ideographic(int rune) => rune is 0 or (>= 0x2E80 and < 0xA4D0) or (>= 0xF900 and < 0xFB00) or (>= 0xFE30 and < 0xFFDD) or >= 0x1F000;
}
