namespace Marrowgate.Shared;

// The words of this program. The language table of another server may lack any of them.
public sealed partial class Tables
{
    /// <summary>Names of texts that are too long to be their own keys: rows of a name and its text. Only this program knows them.</summary>
    public const string NamesFile = "TextNames.xml";

    /// <summary>All tables as they lie in one folder.</summary>
    public static Tables ReadFolder(string folder)
    {
        var tables = Read(name => File.OpenRead(Path.Combine(folder, name + ".xml")));
        tables.AddNames(folder);
        return tables;
    }

    /// <summary>Puts the words that came with the program beneath the downloaded ones: they only fill what is missing.</summary>
    public void AddMissingWords(string programFolder)
    {
        var own = new Tables();
        foreach (var row in ReadFile(programFolder, "Language.xml"))
            own.ReadLanguageXml(row);
        foreach (var (number, paragraph) in own.LanguageDic2)
            LanguageDic2.TryAdd(number, paragraph);
        foreach (var (key, word) in own.LanguageDic)
            if (!IsSaidOtherwise(key, own))
                LanguageDic.TryAdd(key, word);
        AddNames(programFolder);
    }

    /// <summary>Our sentence for words in a row, "key key", mustn't hide that the server has other words for one of them.</summary>
    bool IsSaidOtherwise(string key, Tables own)
    {
        var words = key.Split([" ", "-#", "[#]", "#", "(", ")", ":"], StringSplitOptions.RemoveEmptyEntries);
        return words.All(word => word != key && own.LanguageDic.ContainsKey(word))
            && words.Any(word => LanguageDic.TryGetValue(word, out var theirs) && Said(theirs) != Said(own.LanguageDic[word]));
    }

    static (string, string, string, string) Said(Language word) =>
        (word.Traditional_Text, word.English_Text, word.Japanese_Text, word.Korean_Text);

    void AddNames(string folder)
    {
        if (!File.Exists(Path.Combine(folder, NamesFile)))
            return;
        foreach (var row in ReadFile(folder, NamesFile))
            if (LanguageDic.TryGetValue(row.Text(1), out var text))
                LanguageDic.TryAdd(row.Text(0), text);
    }

    static List<TableRow> ReadFile(string folder, string file) =>
        Checked(Path.GetFileNameWithoutExtension(file), () => TableFile.Read(File.OpenRead(Path.Combine(folder, file))));
}
