using System.Text.RegularExpressions;

namespace Marrowgate.Shared.Tests;

public partial class TextKeyTests
{
    static readonly string Root = Path.GetFullPath(Path.Combine(MadeTables.Folder, "../../.."));

    /// <summary>A key without a text is shown to the player with its braces.</summary>
    [Fact]
    public void Every_text_that_the_game_asks_for_exists()
    {
        string[] folders = ["src/Client", "src/Server", "content/skins", "artifacts/assets/Xml"];
        var missing = (from file in folders.SelectMany(Files)
                       from match in KeyPattern().Matches(File.ReadAllText(file))
                       let key = match.Groups["key"].Value
                       where !MadeTables.All.LanguageDic.ContainsKey(key)
                       select $"{{{key}}} in {Path.GetRelativePath(Root, file)}").Distinct().ToList();
        Assert.True(missing.Count == 0, $"content/texts lacks:\n{string.Join('\n', missing)}");
    }

    /// <summary>A number that is changed in one language is easily forgotten in the others.</summary>
    [Fact]
    public void All_languages_tell_the_numbers_of_the_first() =>
        Assert.Empty(from text in MadeTables.All.LanguageDic.Values.Concat(MadeTables.All.LanguageDic2.Values)
                     let told = NumbersIn(text.Simplified_Text)
                     where new[] { text.Traditional_Text, text.English_Text, text.Japanese_Text, text.Korean_Text }.Any(other => told.Except(NumbersIn(other)).Any())
                     select text.English_Text);

    /// <summary>Without those of the tags. One thing may be "a" thing.</summary>
    static IEnumerable<string> NumbersIn(string text) =>
        NumberPattern().Matches(text).Select(match => match.Value.Replace(",", "")).Where(number => number != "1");

    [GeneratedRegex(@"(?<!<[^>]*)\d+(,\d{3})*(\.\d+)?")]
    private static partial Regex NumberPattern();

    static IEnumerable<string> Files(string folder) => Directory.EnumerateFiles(Path.Combine(Root, folder), "*", SearchOption.AllDirectories);

    /// <summary>Keys are Chinese, or names like "{mail.welcome}"; what else stands in braces is code.</summary>
    [GeneratedRegex(@"\{(?<key>[^{}""\r\n]*[\u3400-\u9fff][^{}""\r\n]*)\}|(?<!\$)""\{(?<key>[a-z]+(\.[a-zA-Z0-9]+)+)\}""")]
    private static partial Regex KeyPattern();
}
