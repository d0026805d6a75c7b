using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public SmallTalk SmallTalk => The<SmallTalk>(); }

/// <summary>What invented lords say, each in the language of their name. These are the only words that can be translated.</summary>
public sealed class SmallTalk(Game game) : Feature(game)
{
    /// <summary>Texts named "talk.say.1" and so on.</summary>
    sealed record Topic(string Name, int Count)
    {
        public string Key(int turn) => $"talk.{Name}.{turn % Count + 1}";
    }

    const int ForeignEvery = 5;

    static readonly Topic Remarks = new("say", 12), UnionRemarks = new("union", 4), Answers = new("answer", 6);
    static readonly Channel[] Round = [Channel.World, Channel.Union, Channel.World, Channel.Area];
    static readonly TimeSpan shortestSilence = TimeSpan.FromSeconds(70);

    /// <summary>They take turns instead of drawing lots, so that talk doesn't change anybody's luck.</summary>
    int turn;
    DateTime? nextAt;

    public override void Register(Requests on) => on.On("CSLogic_Translation", (player, request) =>
    {
        var message = player.Message("SCLogic_Translation");
        message.AddString(request.GetString());
        var (code, text) = (request.GetString(), request.GetString());
        message.AddString(Translated(text, code));
        player.Send(message);
    });

    public override void SettleWorld()
    {
        if (Game.Clock.Now < nextAt)
            return;
        var online = Game.Players.Values.Where(player => player.Session != null).ToList();
        if (nextAt != null && online.Count > 0)
            SpeakTo(online[turn / Round.Length % online.Count], Round[turn % Round.Length]);
        nextAt = Game.Clock.Now + shortestSilence + TimeSpan.FromSeconds(turn * 37 % 60);
    }

    /// <summary>Somebody whom this player hears there says a line, if there is such a lord.</summary>
    public void SpeakTo(Player listener, Channel channel)
    {
        turn++;
        if (Game.Chat.CircleOf(listener, channel) is not { } circle)
            return;
        var near = Game.InventedLords.All.Where(lord => Game.Lords.AwayFor(lord) == TimeSpan.Zero && Game.Chat.CircleOf(lord, channel) == circle).ToList();
        if (near.Count == 0)
            return;
        // The server is told no language, but a name gives it away. Most of what a lord hears is in that one.
        if (turn % ForeignEvery != 0 && near.FindAll(lord => SpeaksChinese(lord) == SpeaksChinese(listener)) is { Count: > 0 } alike)
            near = alike;
        var speaker = near[turn * 31 % near.Count];
        // Unions have every fourth turn; the added rounds keep a channel from hearing the same few lines.
        Game.Chat.Say(speaker, channel, Words(speaker, (channel == Channel.Union ? UnionRemarks : Remarks).Key(turn + turn / Round.Length)));
    }

    /// <summary>Each letter of a conversation gets the next answer.</summary>
    public string AnswerOf(Player lord, Player to) =>
        Words(lord, Answers.Key((int)(lord.Id % (ulong)Answers.Count) + to.Letters.Count(letter => letter.From == lord.Id)));

    /// <summary>A text as this lord would say it.</summary>
    public string Words(Player lord, string key) =>
        Game.Tables.LanguageDic.TryGetValue(key, out var row) ? In(row, SpeaksChinese(lord) ? "zh-CN" : "en") : key;

    static bool SpeaksChinese(Player lord) => lord.Name.Any(IsHan) && lord.Name.All(letter => IsHan(letter) || char.IsAscii(letter));
    static bool IsHan(char letter) => letter is >= '\u4E00' and <= '\u9FFF';

    string Translated(string text, string code)
    {
        var known = new[] { Remarks, UnionRemarks, Answers }.SelectMany(topic => Enumerable.Range(0, topic.Count).Select(topic.Key))
            .Select(key => Game.Tables.LanguageDic.GetValueOrDefault(key)).FirstOrDefault(row => row?.English_Text == text || row?.Simplified_Text == text);
        return known == null ? text : In(known, code);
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
