using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Speech Speech => The<Speech>(); }

/// <summary>The language of invented lords. Only their words can be translated.</summary>
public sealed class Speech(Game game) : Feature(game)
{
    /// <summary>The beginnings of the names of their texts.</summary>
    static readonly string[] themes = ["talk.", "answer."];

    Dictionary<string, Language>? rowOfText;
    string namesAreIn = "";

    /// <summary>By the code with which clients ask for translations. A server for all keeps to English.</summary>
    public string Language => Game.Setup.PlayersLanguage?.Invoke() ?? "en";

    /// <summary>Players may choose another at any time.</summary>
    public override void SettleWorld()
    {
        if (Language == namesAreIn)
            return;
        namesAreIn = Language;
        Game.InventedLords.TakeNames();
        Game.Neighbours.TakeNames();
        Game.InventedUnions.SpeakAnew();
    }

    public override void Register(Requests on) => on.On("CSLogic_Translation", (player, request) =>
    {
        var (line, code, text) = (request.GetString(), request.GetString(), request.GetString());
        if (Translated(text, code) is not { } words)
        {
            player.Tip("{这句话无法翻译}");
            return;
        }
        var message = player.Message("SCLogic_Translation");
        message.AddString(line);
        message.AddString(words);
        player.Send(message);
    });

    /// <summary>A text in the language that is spoken here.</summary>
    public string Words(string key) => Game.Tables.LanguageDic.TryGetValue(key, out var row) ? In(row, Language) : key;

    /// <summary>A text in all languages.</summary>
    public IEnumerable<string> Versions(string key) => Game.Tables.LanguageDic.TryGetValue(key, out var row) ? Versions(row) : [key];

    static IEnumerable<string> Versions(Language row) => [row.Simplified_Text, row.Traditional_Text, row.English_Text, row.Japanese_Text, row.Korean_Text];

    /// <summary>Null for what players wrote themselves.</summary>
    string? Translated(string text, string code)
    {
        rowOfText ??= (from entry in Game.Tables.LanguageDic
                       where themes.Any(theme => entry.Key.StartsWith(theme, StringComparison.Ordinal))
                       from version in Versions(entry.Value)
                       select (version, entry.Value)).DistinctBy(pair => pair.version).ToDictionary();
        return rowOfText.TryGetValue(text, out var row) ? In(row, code) : null;
    }

    static string In(Language row, string code) => code switch
    {
        "zh-CN" => row.Simplified_Text,
        "zh-TW" => row.Traditional_Text,
        "ja" => row.Japanese_Text,
        "ko" => row.Korean_Text,
        _ => row.English_Text,
    };
}
