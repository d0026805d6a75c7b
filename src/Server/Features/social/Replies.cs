using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>An invented lord has a letter, and will answer it.</summary>
public sealed record DueReply(ulong From, string Theme, DateTime At);

public sealed partial class Player
{
    public List<DueReply> DueReplies { get; set; } = [];
}

public sealed partial class Game { public Replies Replies => The<Replies>(); }

/// <summary>How invented lords answer letters: when they have had the time, and to what the letter was about.</summary>
public sealed class Replies(Game game) : Feature(game)
{
    /// <summary>
    /// Words that give a letter's theme away stand in "hears.war" and so on, the answers in "answer.war.1". The first theme that fits counts.
    /// </summary>
    static readonly string[] themes = ["war", "union", "goods", "army", "garden", "thanks", "parting", "greeting", "question"];
    const string Shared = "shared", Other = "other";
    /// <summary>For a letter that answers none.</summary>
    public const string First = "first";
    static readonly TimeSpan writing = TimeSpan.FromSeconds(20), lookingIn = TimeSpan.FromMinutes(8), longest = 3 * lookingIn;

    /// <summary>Of its own, so that letters don't change anybody's luck.</summary>
    readonly Random whim = new((int)(game.Clock.Now.Ticks / TimeSpan.TicksPerSecond % int.MaxValue));

    /// <summary>Several letters in a row get one answer. Whoever is away looks in later.</summary>
    public void Expect(Player writer, Player lord, string text, ChatKind kind)
    {
        if (lord.Id == InventedLords.Absentee)
            return;
        var least = Game.Lords.AwayFor(lord) == TimeSpan.Zero ? writing : lookingIn;
        writer.DueReplies.RemoveAll(reply => reply.From == lord.Id);
        writer.DueReplies.Add(new(lord.Id, kind == ChatKind.Words ? ThemeOf(text) : Shared, Game.Clock.Now + least * (1 + 2 * whim.NextDouble())));
        writer.Changed = true;
    }

    public override void Settle(Player player)
    {
        foreach (var due in player.DueReplies.FindAll(reply => Game.Clock.IsDue(reply.At, longest)))
        {
            player.DueReplies.Remove(due);
            if (Game.Lords.Find(due.From) is not { IsInvented: true } lord)
                continue;
            lord.LastSeen = Game.Clock.Now;
            Game.Letters.Send(lord, player, AnswerOf(lord, player, due.Theme));
        }
    }

    string ThemeOf(string letter) => themes.FirstOrDefault(theme => Game.Speech.Versions($"hears.{theme}").Any(words => Holds(letter, words))) ?? Other;

    /// <summary>Western words count as a whole; the others stand without gaps.</summary>
    static bool Holds(string letter, string words) => words.Split(' ').Any(word => char.IsAsciiLetter(word[0])
        ? letter.Split([.. letter.Where(sign => !char.IsLetter(sign)).Distinct()]).Contains(word, StringComparer.OrdinalIgnoreCase)
        : letter.Contains(word, StringComparison.Ordinal));

    /// <summary>What this lord hasn't yet written to that player, or else long ago.</summary>
    public string AnswerOf(Player lord, Player to, string theme = Other)
    {
        var written = to.Letters.FindAll(letter => letter.From == lord.Id).ConvertAll(letter => letter.Text);
        var answers = Enumerable.Range(1, int.MaxValue).Select(number => $"answer.{theme}.{number}").TakeWhile(Game.Tables.LanguageDic.ContainsKey).Select(Game.Speech.Words).ToList();
        var rarest = answers.GroupBy(answer => written.LastIndexOf(answer)).MinBy(group => group.Key)?.ToList();
        return rarest?[whim.Next(rarest.Count)] ?? theme;
    }
}
