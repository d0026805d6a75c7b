using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed class Letter
{
    public ulong From { get; init; }
    public ulong To { get; init; }
    public string Text { get; init; } = "";
    public ChatKind Kind { get; init; } = ChatKind.Words;
    public DateTime At { get; init; }
    public bool IsRead { get; set; }
}

public sealed partial class Player
{
    /// <summary>Written and received, the oldest first.</summary>
    public List<Letter> Letters { get; set; } = [];
}

public sealed partial class Game { public Letters Letters => The<Letters>(); }

/// <summary>Letters between two players. Invented lords answer after a moment.</summary>
public sealed class Letters(Game game) : Feature(game)
{
    const int Kept = 200;
    static readonly TimeSpan thinking = TimeSpan.FromSeconds(3);

    readonly List<(DateTime At, Player From, Player To)> answers = [];

    public override void Register(Requests on)
    {
        on.On("CSLogic_SendMail", (player, request) =>
        {
            if (Game.Players.GetValueOrDefault(request.GetULong()) is { } other && other != player && Chat.Cleaned(request.GetString()) is { } text)
                Send(player, other, text);
        });
        on.On("CSLogic_GetPrivateChatInfo", (player, request) =>
        {
            var contact = request.GetULong();
            player.Letters.FindAll(letter => letter.From == contact).ForEach(letter => letter.IsRead = true);
        });
    }

    public void Send(Player from, Player to, string text, ChatKind kind = ChatKind.Words)
    {
        foreach (var (owner, other) in new[] { (from, to), (to, from) })
        {
            if (!Contacts(owner).Contains(other))
                SendContact(owner, other);
            var letter = new Letter { From = from.Id, To = to.Id, Text = text, Kind = kind, At = Game.Clock.Now, IsRead = owner == from };
            owner.Letters.Add(letter);
            if (owner.Letters.Count > Kept)
                owner.Letters.RemoveAt(0);
            owner.Changed = true;
            var message = owner.Message("SCLogic_NewPrivateLetter");
            AddLetter(message, letter);
            owner.Send(message);
        }
        if (Neighbours.AnswerOf(to) != null)
            answers.Add((Game.Clock.Now + thinking, to, from));
    }

    public override void Settle(Player player)
    {
        foreach (var answer in answers.Where(answer => answer.To == player && answer.At <= Game.Clock.Now).ToList())
        {
            answers.Remove(answer);
            Send(answer.From, player, Neighbours.AnswerOf(answer.From)!);
        }
    }

    // ---- what the client is told ----

    List<Player> Contacts(Player player) =>
        [.. player.Letters.Select(letter => letter.From == player.Id ? letter.To : letter.From).Distinct().Where(Game.Players.ContainsKey).Select(id => Game.Players[id])];

    static bool HasNews(Player player, Player contact) => player.Letters.Exists(letter => letter.From == contact.Id && !letter.IsRead);

    static void SendContact(Player player, Player contact)
    {
        var message = player.Message("SCLogic_NewChatPerson");
        AddContact(message, player, contact);
        player.Send(message);
    }

    static void AddContact(ProtocolBytes message, Player player, Player contact)
    {
        message.AddULong(contact.Id);
        message.AddString(contact.Name);
        message.AddInt(HasNews(player, contact) ? 1 : 0);
    }

    public override void Enter(Player player)
    {
        var contacts = Contacts(player);
        var list = player.Message("SCLogic_ChatContactPerson");
        list.AddInt(contacts.Count);
        contacts.ForEach(contact => AddContact(list, player, contact));
        player.Send(list);

        var letters = player.Letters.FindAll(letter => Game.Players.ContainsKey(letter.From));
        var old = player.Message("SCLogic_OldPrivateLetter");
        old.AddInt(letters.Count);
        letters.ForEach(letter => AddLetter(old, letter));
        player.Send(old);
    }

    void AddLetter(ProtocolBytes message, Letter letter)
    {
        var writer = Game.Players[letter.From];
        message.AddULong(letter.From);
        message.AddULong(letter.To);
        message.AddInts(writer.HeadPicture, writer.HeadFrame);
        message.AddString("");      // no union
        message.AddString(writer.Name);
        message.AddString(letter.Text);
        message.AddString(letter.At.AsShown());
        message.AddInts(letter.IsRead ? 0 : 1, (int)letter.Kind);
    }
}
