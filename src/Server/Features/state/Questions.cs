using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Questions Questions => The<Questions>(); }

/// <summary>Asks the player before much is spent, and sends away whoever has come in again elsewhere.</summary>
public sealed class Questions(Game game) : Feature(game)
{
    /// <summary>From this price in rubies on.</summary>
    const int Much = 1000;
    /// <summary>The client knows this number: it ends whatever the player answers.</summary>
    const int Leave = 10000;

    /// <summary>Open questions of players, with what they wanted when they were asked.</summary>
    readonly Dictionary<Player, (int Id, int Price, ProtocolBytes Request)> open = [];
    (Player Player, int Price)? agreed;
    int lastId;

    public override void Register(Requests on)
    {
        on.On("CSLogic_BehaviorAffirm", (player, answer) =>
        {
            if (!open.TryGetValue(player, out var question) || question.Id != answer.GetInt())
                return;
            open.Remove(player);
            agreed = (player, question.Price);
            Game.Answer(player.Session!, question.Request);
            agreed = null;
        });
        on.On("CSLogic_BehaviorCancel", (player, _) => open.Remove(player));
    }

    /// <summary>Whether it may be spent now. If not, the player is asked, and after a yes the same request comes once more.</summary>
    public bool MaySpend(Player player, int rubies)
    {
        if (rubies < Much || Game.Request is not { } request || agreed is var (who, price) && who == player && rubies <= price)
            return true;
        open[player] = (++lastId % Leave, rubies, request);
        Ask(player, $"{{确定花费}} {rubies:N0} {{红宝石}}?", open[player].Id);
        return false;
    }

    public static void SendAway(Player player) => Ask(player, "{该账号已在别处登录}", Leave);

    static void Ask(Player player, string text, int id)
    {
        var message = player.Message("SCLogic_BehaviorAffirm");
        message.AddString(text);
        message.AddInts(id, 0, 0);
        player.Send(message);
    }
}
