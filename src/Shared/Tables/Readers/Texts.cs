/*
 * Reads translations, emoji, bonus names, introductions and tips. Translations go into one of two
 * dictionaries: by number if the row has one, otherwise by their simplified Chinese text.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    void ReadLanguageXml(TableRow row)
    {
        var language = new Language
        {
            Id = row.Int(0),
            Simplified_Text = Lines(row.Text(1)),
            Traditional_Text = Lines(row.Text(2)),
            English_Text = Lines(row.Text(3)),
            Japanese_Text = Lines(row.Text(4)),
            Korean_Text = Lines(row.Text(5)),
        };
        // Id 0 marks an entry without a number. In both dictionaries the first entry stays, and a
        // repeat is only noted in Repeats.
        if (language.Id != 0)
        {
            if (!LanguageDic2.TryAdd(language.Id, language))
                Repeats.Add($"翻译段落Id={language.Id}重复");
        }
        else if (!LanguageDic.TryAdd(language.Simplified_Text, language))
            Repeats.Add($"翻译单词[{language.Simplified_Text}]重复");
    }

    /// <summary>
    /// Applied to the key as well, so a lookup by text must use "\n" for line breaks.
    /// </summary>
    static string Lines(string text) => text.Replace("\r\n", "\n");

    void ReadEmojiXml(TableRow row) => Add(EmojiDic, row.Text(0), row.Text(1));

    void ReadBuffStatisticsXml(TableRow row) => Add(BuffStatisticsDic, row.Int(0), row.Text(1));

    void ReadIntroduceXml(TableRow row) =>
        inroduces.Add(new IntroduceInfo { id = row.Int(0), title = row.Text(1), Content = row.Text(2) });

    void ReadTips(TableRow row) => GameTipsList.Add(row.Text(1));
}
