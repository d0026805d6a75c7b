using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Questions Questions => The<Questions>(); }

/// <summary>Asks the player yes or no, and sends away whoever has come in again elsewhere.</summary>
public sealed class Questions(Game game) : Feature(game)
{
    /// <summary>From this price in rubies on.</summary>
    const int Much = 1000;
    /// <summary>The client knows this number: it ends whatever the player answers.</summary>
    const int Leave = 10000;
    /// <summary>The client shows one question after another; of more than these the oldest is forgotten.</summary>
    const int MostOpen = 16;

    /// <param name="About">A question that is asked again takes the place of the first.</param>
    sealed record Question(int Id, string About, Action Yes, Action? No);

    readonly Dictionary<Player, List<Question>> open = [];
    /// <summary>While a request is answered once more: what its player has said yes to.</summary>
    (Player Player, string About, int Price)? agreed;
    int lastId;

    public override void Register(Requests on)
    {
        on.On("CSLogic_BehaviorAffirm", (player, answer) => Take(player, answer.GetId())?.Yes());
        on.On("CSLogic_BehaviorCancel", (player, answer) => Take(player, answer.GetId())?.No?.Invoke());
    }

    public override void Enter(Player player) => open.Remove(player);

    Question? Take(Player player, int id)
    {
        var question = open.GetValueOrDefault(player)?.Find(question => question.Id == id);
        if (question != null)
            open[player].Remove(question);
        return question;
    }

    /// <summary>Whether it may be spent now. If not, the player is asked, and after a yes the same request comes once more.</summary>
    /// <param name="hasEnded">For what may end before the player answers, since the same request would then buy what comes after it.</param>
    public bool MaySpend(Player player, int rubies, Func<bool>? hasEnded = null) =>
        rubies < Much || Agrees(player, $"{{确定花费}} {rubies:N0} {{红宝石}}?", about: "rubies", rubies, hasEnded);

    /// <summary>Whether the request may be carried out now. If not, the player is asked, and after a yes it comes once more, to be checked anew.</summary>
    public bool Agrees(Player player, string text) => Agrees(player, text, about: text, price: 0);

    bool Agrees(Player player, string text, string about, int price, Func<bool>? hasEnded = null)
    {
        if (Game.Request is not { } request || agreed is { } yes && yes.Player == player && yes.About == about && price <= yes.Price)
            return true;
        Open(player, text, about, no: null, yes: () =>
        {
            if (Refuses(player, hasEnded?.Invoke() == true ? AlreadyDone : null))
                return;
            agreed = (player, about, price);
            Game.Answer(player.Session!, request);
            agreed = null;
        });
        return false;
    }

    /// <summary>A question that no request of theirs has caused. The answer may come much later, or never.</summary>
    public void Ask(Player player, string text, Action yes, Action? no = null) => Open(player, text, about: text, yes, no);

    void Open(Player player, string text, string about, Action yes, Action? no)
    {
        var question = new Question(++lastId % Leave, about, yes, no);
        open[player] = [.. open.GetValueOrDefault(player, []).Where(other => other.About != about).TakeLast(MostOpen - 1), question];
        Send(player, text, question.Id, tellsNo: no != null);
    }

    public static void SendAway(Player player) => Send(player, "{该账号已在别处登录}", Leave, tellsNo: false);

    static void Send(Player player, string text, int id, bool tellsNo)
    {
        var message = player.Message("SCLogic_BehaviorAffirm");
        message.AddString(text);
        message.AddInts(id, tellsNo ? 1 : 0, 0);
        player.Send(message);
    }
}
