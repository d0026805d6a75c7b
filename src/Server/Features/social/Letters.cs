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

/// <summary>Letters between two players. See <see cref="Replies"/> for those to invented lords.</summary>
public sealed class Letters(Game game) : Feature(game)
{
    const int Kept = 200, Longest = 500;
    /// <summary>So soon after it was written a letter is still on its way, or has only just appeared.</summary>
    static readonly TimeSpan unseen = TimeSpan.FromSeconds(0.5);

    public override void Register(Requests on)
    {
        on.On("CSLogic_SendMail", (player, request) =>
        {
            if (Addressee(player, request.GetULong()) is { } other && Chat.Cleaned(player, request.GetString(), Longest) is { } text)
                Send(player, other, text);
        });
        on.On("CSLogic_GetPrivateChatInfo", (player, request) =>
        {
            var contact = request.GetULong();
            if (!Refuses(player, Game.Lords.Find(contact) is null ? Requests.Senseless : null))
                MarkRead(player, contact);
        });
        Game.Unions.On("CSLogic_SendUnionMail", UnionRights.WriteToAll, WriteToAll);
    }

    /// <summary>Null when there is no such other lord, and the writer is told.</summary>
    public Player? Addressee(Player writer, ulong id)
    {
        var other = id == writer.Id ? null : Game.Lords.Reach(id);
        return Refuses(writer, other == null ? "{找不到收信人}" : null) ? null : other;
    }

    void MarkRead(Player player, ulong contact) =>
        player.Letters.FindAll(letter => letter.From == contact && !IsUnseen(letter)).ForEach(letter => letter.IsRead = true);

    /// <summary>One from a far future is old: the machine's clock was set back.</summary>
    bool IsUnseen(Letter letter) => (Game.Clock.Now - letter.At).Duration() < unseen;

    public void Send(Player from, Player to, string text, ChatKind kind = ChatKind.Words)
    {
        File(from, from, to, text, kind);
        File(to, from, to, text, kind);
        if (to.IsInvented)
            Game.Replies.Expect(from, to, text, kind);
    }

    /// <summary>The writer keeps no copies: one for each member would push their own letters out.</summary>
    void WriteToAll(Player writer, Union union, ProtocolBytes request)
    {
        if (Chat.Cleaned(writer, request.GetString(), Longest) is not { } text)
            return;
        foreach (var member in Game.Unions.Reach(union).Where(member => member != writer))
            File(member, writer, member, text, ChatKind.Words);
        writer.Tip("{已发送给全体盟友}");
    }

    void File(Player owner, Player from, Player to, string text, ChatKind kind)
    {
        if (owner.IsInvented)
            return;
        var other = owner == from ? to : from;
        if (owner == from || !Contacts(owner).Contains(other))      // a writer's client lacks those whom it has blocked
            SendContact(owner, other);
        var letter = new Letter { From = from.Id, To = to.Id, Text = text, Kind = kind, At = Game.Clock.Now, IsRead = owner == from };
        owner.Letters.Add(letter);
        if (owner.Letters.Count > Kept)
            MakeRoom(owner);
        var message = owner.Message("SCLogic_NewPrivateLetter");
        AddLetter(message, letter);
        owner.Send(message);
    }

    /// <summary>However much a stranger writes, it pushes out no letters of those whom the owner has written to. The newest one always stays.</summary>
    static void MakeRoom(Player owner)
    {
        var written = owner.Letters.Where(letter => letter.From == owner.Id).CountBy(letter => letter.To).ToDictionary();
        int goes = owner.Letters.FindIndex(0, Kept, letter => letter.From != owner.Id && !written.ContainsKey(letter.From));
        if (goes < 0)       // the last letter to a lord tells that they are no stranger, and stays
            goes = owner.Letters.FindIndex(0, Kept, letter => letter.From != owner.Id || written[letter.To] > 1);
        owner.Letters.RemoveAt(Math.Max(0, goes));
    }

    // ---- what the client is told ----

    List<Player> Contacts(Player player) =>
        [.. player.Letters.Select(letter => letter.From == player.Id ? letter.To : letter.From).Distinct().Select(Game.Lords.Find).OfType<Player>()];

    static bool HasNews(Player player, Player contact) => player.Letters.Exists(letter => letter.From == contact.Id && !letter.IsRead);

    static void SendContact(Player player, Player contact)
    {
        var message = player.Message("SCLogic_NewChatPerson");
        AddContact(message, player, contact);
        player.Send(message);
    }

    /// <summary>A lord has another name or head: those who have them as a contact see it at once.</summary>
    public void ShowAnew(Player lord)
    {
        foreach (var reader in Game.Players.Values.Where(reader => reader.Session != null && Contacts(reader).Contains(lord)))
        {
            var message = reader.Message("SCLogic_UpdateLinkInfo");
            message.AddULong(lord.Id);
            message.AddString(lord.Name);
            lord.AddHead(message);
            reader.Send(message);
        }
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
        list.AddList(contacts, contact => AddContact(list, player, contact));
        player.Send(list);

        var letters = player.Letters.FindAll(letter => Game.Lords.Find(letter.From) != null);
        var old = player.Message("SCLogic_OldPrivateLetter");
        old.AddList(letters, letter => AddLetter(old, letter));
        player.Send(old);
    }

    void AddLetter(ProtocolBytes message, Letter letter)
    {
        var writer = Game.Lords.Find(letter.From)!;
        message.AddULong(letter.From);
        message.AddULong(letter.To);
        writer.AddHead(message);
        message.AddString(Game.Unions.NameOf(writer.Id));
        message.AddString(writer.Name);
        message.AddString(letter.Text);
        message.AddString(letter.At.AsShown());
        message.AddInts(letter.IsRead ? 0 : 1, (int)letter.Kind);
    }
}
