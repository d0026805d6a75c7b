using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>The identity check inside the game. Of those who pass, the account keeps that they did: neither name nor number.</summary>
public sealed class Identities(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogin_GameAuthentication", Check);
        on.On("CSAuthentication", Check);       // as the window calls it while there is no HUD yet
    }

    public override void Enter(Player player)
    {
        if (Game.Setup.AsksIdentity != IdentityCheck.InGame || Game.Accounts.Find(player.AccountId)!.HasShownIdentity)
            return;
        var order = player.Message("SCLogic_OpenSpecifiesPanel");
        order.AddString("AuthenticationPanel");
        player.Send(order);
    }

    void Check(Player player, ProtocolBytes request)
    {
        var passed = Passes(Game.Accounts.Find(player.AccountId)!, request);
        player.Send("SCLogin_Authentication", passed ? 1 : 0);
        if (!passed)
            player.Tip("{身份验证失败}");
    }

    /// <summary>Reads name and number. There is no register to ask, so whatever looks like them will do.</summary>
    public static bool Passes(Account account, ProtocolBytes request)
    {
        var (name, number) = (request.GetString(), request.GetString());
        if (string.IsNullOrWhiteSpace(name) || number.Length is not (15 or 18) || !number[..^1].All(char.IsAsciiDigit))
            return false;
        account.HasShownIdentity = true;
        return true;
    }
}
