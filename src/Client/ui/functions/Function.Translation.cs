using System.Globalization;
using System.Text.RegularExpressions;

namespace Marrowgate.Client;

// Texts are written with keys in braces: "{领取}" is a word, "{12}" a whole paragraph. What players typed never passes
// through here as it stands: it goes into a text through Text.Literal, or into one that is Plain.
public sealed partial class Function
{
    /// <summary>How often keys may come back that were replaced before. A word whose translation holds its own key would never be done.</summary>
    const int MostReturns = 10;
    readonly HashSet<string> neverDone = [];

    static int LanguageNum => Root.instance == null ? Languages.Simplified : Root.instance!.LanguageNum;

    /// <summary>What stands between two words: a blank in English and Korean, else nothing.</summary>
    public static string Gap => LanguageNum is Languages.English or Languages.Korean ? " " : "";

    /// <summary>Puts the chosen language in the place of a text's keys. Screens needn't call it, unless they measure the text at once.</summary>
    public void TranslateText(Text? text)
    {
        if (text == null || text!.Plain || !HasKey(text.Content))
            return;
        text.Content = Translated(text.Content);
    }

    string Translated(string raw)
    {
        string text = Dashed(raw) ?? Named(raw) ?? WithPhrases(WithNumbers(raw.Replace("\r\n", "\n")));
        var replaced = new HashSet<string>();
        for (int returns = 0; returns < MostReturns;)
        {
            string next = GetTramsWorld(text);
            if (next == text)
                return text;
            if (!replaced.Add(FirstKey(text)))
                returns++;
            text = next;
        }
        if (neverDone.Add(raw))
            Log.Error($"\"{raw}\" is never done with translating");
        return raw;
    }

    /// <summary>Words in a row make no sentence in every language: "{key} {key}" may have a translation as a whole.</summary>
    static string WithPhrases(string raw) => !raw.Contains("} {") || LanguageNum == Languages.Simplified ? raw : KeysInARow().Replace(raw, keys =>
        keys.Value.Replace("} {", " ") is var phrase && Data.Instance.LanguageDic.ContainsKey(phrase[1..^1]) ? phrase : keys.Value);

    [GeneratedRegex(@"\{[^{}]+\}( \{[^{}]+\})+")]
    private static partial Regex KeysInARow();

    /// <summary>Each language has its own place for a number: "{key} 5 {key}" may have a translation as a whole, under "key # key".</summary>
    static string WithNumbers(string raw) =>
        !raw.AsSpan().ContainsAnyInRange('0', '9') ? raw : KeysAndNumbers().Replace(raw, line => Numbered(line.Value) ?? BehindName(line.Value));

    /// <summary>"{name}({key}:5)": the name may be a word, too.</summary>
    static string BehindName(string line) =>
        line.IndexOf("}(", StringComparison.Ordinal) + 1 is > 0 and var name && Numbered(line[name..]) is { } rest ? line[..name] + rest : line;

    static string? Numbered(string line)
    {
        string pattern = Number().Replace(line, "#").Replace("{", "").Replace("}", "");
        if (!pattern.Contains('#') || !Data.Instance.LanguageDic.TryGetValue(pattern, out var phrase))
            return null;
        if (LanguageNum == Languages.Simplified)
            return line.Replace(" ", "");       // word for word, as each may have another wording than its key
        var numbers = new Queue<string>(Number().Matches(line).Select(number => number.Value));
        return string.Concat(Chosen(phrase).Select(letter => letter == '#' && numbers.TryDequeue(out var number) ? number : $"{letter}"));
    }

    /// <summary>From the first key of a line, or the bracket or range ("3~5") before it, to the last key, number or bracket.</summary>
    [GeneratedRegex(@"(\d+~\d+|\()?\{.*[}\d)]")]
    private static partial Regex KeysAndNumbers();

    /// <summary>With the tags around it, but none inside a tag.</summary>
    [GeneratedRegex(@"(?<![\w#=])(<size=\d+>)?\d+([.,]\d+)*(</size>)?")]
    private static partial Regex Number();

    /// <summary>A word may mean something else before a number or a name: "{key}-5" may have a translation of its own, under "key-#".</summary>
    static string? Dashed(string raw) =>
        raw.Contains("}-") && raw.Split("}-") is [['{', .. var key], var rest] ? Filled(key + "-#", rest) : null;

    /// <summary>Each language has its own place for a name: "{key}[name]{key}" may have a translation as a whole, under "key[#]key". Two names in a row share it.</summary>
    static string? Named(string raw)
    {
        int open = raw.IndexOf('['), close = raw.LastIndexOf(']');
        if (open < 0 || close < open || LanguageNum == Languages.Simplified)       // whose words are the keys
            return null;
        string names = raw[(open + 1)..close];
        if (LanguageNum != Languages.Traditional)       // which keeps the brackets
            names = names.Replace("] [", ", ");
        return Filled($"{raw[..open]}[#{raw[close..]}".Replace("{", "").Replace("}", ""), names);
    }

    static string? Filled(string pattern, string value) =>
        Data.Instance.LanguageDic.TryGetValue(pattern, out var phrase) ? Chosen(phrase).Replace("#", value) : null;

    /// <summary>
    /// One step: the first key of a text, wherever it stands. A paragraph takes the place of the whole text. An unknown key
    /// stays, and with it all that follow.
    /// </summary>
    public string GetTramsWorld(string str)
    {
        if (!HasKey(str))
            return str;
        if (str.IndexOf('}') < str.IndexOf('{'))
        {
            Log.Error($"\"{str}\" closes a key before it opens one");
            return str;
        }
        string key = FirstKey(str);
        if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
            return Data.Instance.LanguageDic2.TryGetValue(number, out var paragraph) ? Chosen(paragraph) : str;
        return Data.Instance.LanguageDic.TryGetValue(key, out var word)
            ? Put(Chosen(word), "{" + key + "}", str.Replace("\r\n", "\n")) : str;
    }

    static string FirstKey(string text) => text[(text.IndexOf('{') + 1)..text.IndexOf('}')];

    static string Put(string word, string key, string text) =>
        (Gap != "" ? WithGaps(word, key, text) : WithoutGaps(word, key, text)).Replace(key, word);

    /// <summary>
    /// Chinese and Japanese want no gap between words, nor after a number: "name {key}", "5 {key}". A word and its own number
    /// keep clear of both sides: "name {level}5 {key}".
    /// </summary>
    static string WithoutGaps(string word, string key, string text)
    {
        for (int at = text.IndexOf(key, StringComparison.Ordinal); at >= 0; at = text.IndexOf(key, at + 1, StringComparison.Ordinal))
        {
            int end = at + key.Length;
            bool hasNumber = end < text.Length && char.IsAsciiDigit(text[end]) || end + 1 < text.Length && text[end] == ' ' && char.IsAsciiDigit(text[end + 1]);
            if (end + 1 < text.Length && text[end] == ' ' && IsIdeograph(text[end + 1]))
                text = text.Remove(end, 1);
            if (at > 1 && text[at - 1] == ' ' && !hasNumber && (IsIdeograph(text[at - 2]) || EndsInCount(text[..(at - 1)]) || IsParticle(word)))
                text = text.Remove(--at, 1);
        }
        return text;
    }

    /// <summary>A number that counts what follows, not the level of what stands before it.</summary>
    static bool EndsInCount(string text) =>
        text.TrimEnd([.. CountMarks]) is var before && before.Length < text.Length && (before == "" || !char.IsLetter(before[^1]));

    const string CountMarks = "0123456789,.";

    static bool IsIdeograph(char letter) => letter is >= '\u3005' and < '\uA000';

    /// <summary>Japanese ones belong to the name before them, whatever it is written in.</summary>
    static bool IsParticle(string word) => word is [>= 'ぁ' and <= 'ゖ', ..];

    /// <summary>
    /// Texts are put together as Chinese wants them: "{key}:value", "{key}：value", "name({key},{key})", "name-{key}", "{key}[name]",
    /// "{key}1", "{key}+1" and "{key}x2". English and Korean want gaps there, and none before the marks of "{key} : 1 , {key} : 2".
    /// </summary>
    static string WithGaps(string word, string key, string text)
    {
        text = text.Replace(key + " :", key + ":").Replace(key + "：", key + ":").Replace(" , " + key, ", " + key).Replace("," + key, ", " + key);
        string glued = word is [.., var last] && char.IsLetter(last) ? @"[(\[]|[x+]?\d" : @"\(";
        text = Regex.Replace(text, $@"{Regex.Escape(key)}(:(?=\S)|(?={glued}))", "$0 ");
        for (int at = text.IndexOf(key, StringComparison.Ordinal); at > 0; at = text.IndexOf(key, at + key.Length, StringComparison.Ordinal))
        {
            bool follows = at > 1 && (char.IsLetterOrDigit(text[at - 2]) || text[at - 2] == '}');
            string marks = text[at - 1] switch
            {
                '-' => follows ? " - " : "- ",
                '(' when follows => " (",
                ']' when word is [var first, ..] && char.IsAsciiLetter(first) => "] ",
                var other => $"{other}",
            };
            text = text[..(at - 1)] + marks + text[at..];
            at += marks.Length - 1;
        }
        return text;
    }

    static bool HasKey(string text) => text.Contains('{') && text.Contains('}');

    static string Chosen(Language row) => LanguageNum switch
    {
        Languages.Simplified => row.Simplified_Text,
        Languages.Traditional => row.Traditional_Text,
        Languages.English => row.English_Text,
        Languages.Japanese => row.Japanese_Text,
        Languages.Korean => row.Korean_Text,
        _ => "",
    };

    /// <summary>The language that chat is translated into.</summary>
    public string GoogleTranslateCode() => Languages.CodeOf(LanguageNum);

    // ---- captions by number ----

    public string GetSkillType(int type) => type switch { 1 => "{战略}", 2 => "{战术}", 3 => "{被动}", 4 => "{追击}", _ => "" };
    public string GetHeroTypeTxt(int type_) => type_ switch { 1 => "{人类}", 2 => "{兽人}", 3 => "{精灵}", 4 => "特殊", _ => "" };
    public string RetSoliderName(int SoliderT) => SoliderT switch { 1 => "{步兵}", 2 => "{弓兵}", 3 => "{骑兵}", 4 => "{攻城车}", _ => "" };

    public string SelectName(int MapId) => Regions.NameOf(MapId);
}
