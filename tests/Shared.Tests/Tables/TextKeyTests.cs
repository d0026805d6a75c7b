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

    static IEnumerable<string> Files(string folder) => Directory.EnumerateFiles(Path.Combine(Root, folder), "*", SearchOption.AllDirectories);

    /// <summary>Keys are Chinese, or names like "{mail.welcome}"; what else stands in braces is code.</summary>
    [GeneratedRegex(@"\{(?<key>[^{}""\r\n]*[\u3400-\u9fff][^{}""\r\n]*)\}|(?<!\$)""\{(?<key>[a-z]+(\.[a-zA-Z0-9]+)+)\}""")]
    private static partial Regex KeyPattern();
}
