/*
 * Checks how AddMissingWords merges this program's words into the tables of another server. Read
 * writes a folder of tables and loads it; the test then adds a names file to the own folder and
 * merges that folder into the other tables.
 */
namespace Marrowgate.Shared.Tests;

/// <summary>A language table of another server, with the words of this program beneath it.</summary>
public sealed class OwnWordsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;

    /// <summary>
    /// The test class is created anew for each test, so each gets its own folder and removes it
    /// here.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, true);

    static string Row(params string[] cells) => $"<r>{string.Concat(cells.Select(cell => $"<c>{cell}</c>"))}</r>";
    /// <summary>
    /// First cell "0" marks a word known by its text; a number such as 7 files the row under
    /// LanguageDic2.
    /// </summary>
    static string Word(string key, string english) => Row("0", key, key, english, key, key);

    Tables Read(string program, params string[] words)
    {
        string place = Directory.CreateDirectory(Path.Combine(folder, program)).FullName;
        foreach (var name in Tables.Names)
            File.WriteAllText(Path.Combine(place, name + ".xml"), "<root/>");
        // Must follow the loop, which writes an empty Language.xml too.
        File.WriteAllText(Path.Combine(place, "Language.xml"), $"<root>{string.Concat(words)}</root>");
        return Tables.ReadFolder(place);
    }

    [Fact]
    public void They_fill_what_is_missing_and_hide_nothing()
    {
        Read("own", Word("城主", "Lord"), Word("商店", "Shop"), Word("商店 城主", "The lord's shop"), Word("城主-#", "Lord no. #"), Word("a long text", "Ours"), Row("7", "七", "七", "Seven", "七", "七"));
        // The folder exists only after Read. Each row ties a name to a word.
        File.WriteAllText(Path.Combine(folder, "own", Tables.NamesFile), $"<root>{Row("shop.title", "商店")}{Row("story", "a long text")}</root>");

        var theirs = Read("theirs", Word("商店", "Store"), Row("7", "七", "七", "VII", "七", "七"));
        theirs.AddMissingWords(Path.Combine(folder, "own"));
        Assert.Equal("VII", theirs.LanguageDic2[7].English_Text);
        // "shop.title" takes their "Store", not our "Shop", and "商店 城主" is not taken over.
        Assert.Equal(
            ["a long text=Ours", "shop.title=Store", "story=Ours", "商店=Store", "城主-#=Lord no. #", "城主=Lord"],
            theirs.LanguageDic.Select(word => $"{word.Key}={word.Value.English_Text}").Order(StringComparer.Ordinal));
    }
}
