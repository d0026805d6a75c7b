/*
 * Handles the settings players make for themselves, the change of name and the gift code. The
 * three privacy switches are only stored here and reported on request. A new name is cleaned,
 * checked by Roles and then shown anew through Letters, while a gift code is compared with the one
 * constant and paid out through Props.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The third privacy switch: no union can invite them.</summary>
    public bool ShieldsInvitations { get; set; }
    /// <summary>
    /// One flag for the one code. Changing GiftCode doesn't let those redeem again who have already
    /// done so; a second code would need its own record.
    /// </summary>
    public bool HasRedeemed { get; set; }
}

/// <summary>What players set for themselves: name and privacy. And the gift code.</summary>
public sealed class Profiles(Game game) : Feature(game)
{
    /// <summary>No secret: it is meant to be passed around, and pays each lord once.</summary>
    public const string GiftCode = "LANTERN";

    public override void Register(Requests on)
    {
        // The order is fixed: chat, name, invitations, each as 1 or 0.
        on.On("CSLogic_GetPersonalSetInfo", (player, _) =>
            player.Send("SCLogic_GetPersonalSetInfo", player.ShieldsChat ? 1 : 0, player.HidesName ? 1 : 0, player.ShieldsInvitations ? 1 : 0));
        on.On("CSLogic_ShieldingChat", (player, request) => player.ShieldsChat = request.GetFlag());
        on.On("CSLogic_HidePurchaseInfo", (player, request) => player.HidesName = request.GetFlag());
        on.On("CSLogic_ShieldingUnionInvitInfo", (player, request) => player.ShieldsInvitations = request.GetFlag());
        // Cleaning comes before the check, so the name that is checked is exactly the one that is
        // stored and sent back.
        on.On("CSLogic_ChangePlayerName", (player, request) => Rename(player, Names.Clean(request.GetString())));
        on.On("CSLogic_ExchangeCDK", (player, request) => Redeem(player, request.GetString().Trim()));
        on.On("CSLogic_ChangeID", (player, _) => AllowSwitch(player));
    }

    void Rename(Player player, string name)
    {
        if (Refuses(player, RoleRefusals.Words(Game.Roles.Fault(name, player.Region, bearer: player))))
            return;
        player.Name = name;
        var message = player.Message("SCLogic_ChangePlayerNameBack");
        message.AddString(name);
        player.Send(message);
        Game.Letters.ShowAnew(player);
    }

    void Redeem(Player player, string code)
    {
        // The code is compared first, so a wrong one is called invalid even for a player who has
        // redeemed before. Case doesn't matter and the spaces around it are already trimmed: "
        // lantern " is accepted.
        if (Refuses(player, !code.Equals(GiftCode, StringComparison.OrdinalIgnoreCase) ? "{兑换码无效}" : player.HasRedeemed ? "{该兑换码已使用}" : null))
            return;
        // Set before the gift is given, so a repeated request ends at the refusal above.
        player.HasRedeemed = true;
        Game.Props.Give(player, [new(PropIds.Rubies, 200), new(1411, 1), new(SpeedUps.ForAll + 3, 3)]);
    }

    /// <summary>
    /// Changes nothing on the server; the answer alone is what the client gets.
    /// </summary>
    static void AllowSwitch(Player player)
    {
        var reply = new ProtocolBytes("SCSwitchAccount");
        reply.AddInt(0);
        player.Send(reply);
    }
}
