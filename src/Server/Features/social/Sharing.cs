/*
 * Lets players show a troop or a battle to a chat circle or to one contact. Post stores a Share
 * with the player who shows it and sends a line of text that carries its id, as a letter or in
 * chat. When someone follows the link, Find looks the id up among the shares of the players and
 * returns it only to the owner, the contact or somebody in the same circle. SendTroop and
 * SendBattle then write out what was stored.
 */
using System.Text.Json;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A troop or a battle as it was when it was shown, either to a circle or to one contact.</summary>
public sealed record Share(ulong Id, Circle? Circle, ulong Contact, List<Hero>? Troop, Battle? Battle);

public sealed partial class Player
{
    /// <summary>The oldest first.</summary>
    public List<Share> Shares { get; set; } = [];
}

public sealed partial class World
{
    /// <summary>Letters keep their links, so no id is given twice.</summary>
    public ulong LastShareId { get; set; }
}

public sealed partial class Game { public Sharing Sharing => The<Sharing>(); }

/// <summary>Troops and battles that players show each other in chat: a line with a link, and what lies behind it.</summary>
public sealed class Sharing(Game game) : Feature(game)
{
    /// <summary>
    /// The target that means a single contact. Any other number is taken as a Channel.
    /// </summary>
    public const int ToContact = 5;
    /// <summary>
    /// For each player. A link to a share that has been dropped leads to the tip in Gone.
    /// </summary>
    const int Kept = 30;
    const string Gone = "{该分享已过期}";

    public override void Register(Requests on)
    {
        on.On("CSLogic_ShareTroops", (player, request) =>
        {
            // The values of a tuple are read from left to right, so this order must match the
            // request.
            var (troop, target) = (request.GetInt(), request.GetInt());
            // For troops the contact is in the request only with this target, so it mustn't be
            // read otherwise. The request for a battle below always carries one.
            ShareTroop(player, troop, target, target == ToContact ? request.GetULong() : 0);
        });
        on.On("CSLogic_ShareBattleLog", (player, request) =>
        {
            var (id, target, contact) = (request.GetULong(), request.GetInt(), request.GetULong());
            // Searched only among the player's own battles, so an id from somebody else's is
            // refused.
            var battle = player.Battles.Find(battle => battle.Id == id);
            if (!Refuses(player, battle == null ? "{没有可分享的内容}" : null))
                Post(player, target, contact, troop: null, battle);
        });
        on.On("CSLogic_GetShareTroopsInfo", SendTroop);
        on.On("CSLogic_GetShareBattleInfo", SendBattle);
        // Registered through Unions and not directly, since the handler also needs the union of
        // the player.
        Game.Unions.On("CSLogic_GetUnionMenberInfo", UnionRights.Anybody, SendAllies);
    }

    public void ShareTroop(Player player, int troop, int target, ulong contact = 0)
    {
        // Troop 0 or below finds no heroes and so ends in the refusal.
        var heroes = player.Heroes.FindAll(hero => hero.TroopsNum == troop && troop > 0);
        if (Refuses(player, heroes.Count == 0 ? "{没有可分享的内容}" : null))
            return;
        // Writing the heroes out and reading them back makes a deep copy. Without it the share
        // would hold the living heroes and show their later changes, not the troop as it was. Both
        // steps need the same options.
        var asTheyAreNow = JsonSerializer.Deserialize<List<Hero>>(JsonSerializer.Serialize(heroes, SaveFormat.Json), SaveFormat.Json);
        Post(player, target, contact, asTheyAreNow, battle: null);
    }

    /// <summary>
    /// Exactly one of troop and battle is given; the kind of line and its words depend on which.
    /// </summary>
    void Post(Player player, int target, ulong contact, List<Hero>? troop, Battle? battle)
    {
        // Only one of the two is looked up, the other stays null. If that one is null too, the
        // method ends before an id is used or anything is stored.
        var reader = target == ToContact ? Game.Letters.Addressee(player, contact) : null;
        var circle = target == ToContact ? null : Game.Chat.Admitting(player, (Channel)target);
        if (reader == null && circle == null)
            return;
        var share = new Share(++Game.World.LastShareId, circle, reader?.Id ?? 0, troop, battle);
        player.Shares.Add(share);
        // New shares go to the end, so index 0 is the oldest. One is added at a time, so removing
        // one is enough: the 31st pushes out the first.
        if (player.Shares.Count > Kept)
            player.Shares.RemoveAt(0);

        var (kind, words) = troop != null ? (ChatKind.Troop, "{分享了部队}") : (ChatKind.Battle, "{分享了战报}");
        // The names in this object become the keys of the JSON that clients receive, so renaming
        // one changes the message.
        var text = JsonSerializer.Serialize(new { share.Id, des = words, hyperlinks = "{查看}", channelId = target });
        if (reader != null)
            Game.Letters.Send(player, reader, text, kind);
        else
            Game.Chat.Say(player, circle!.Channel, text, kind);
    }

    /// <summary>Nothing for one to whom it wasn't shown.</summary>
    (ulong Owner, Share? Share) Find(Player asking, ulong id) => (
        from owner in Game.Players.Values
        from share in owner.Shares
        where share.Id == id
        where asking == owner || asking.Id == share.Contact || share.Circle is { } circle && Game.Chat.CircleOf(asking, circle.Channel) == circle
        select (owner.Id, share)).FirstOrDefault();

    void SendTroop(Player player, ProtocolBytes request)
    {
        // The pattern fails when nothing was found and also when the id belongs to a battle, whose
        // Troop is null. Both get the same tip.
        if (Find(player, request.GetULong()) is not (var owner, { Troop: { } heroes }))
        {
            player.Tip(Gone);
            return;
        }
        var message = player.Message("SCLogic_GetShareTroopsInfo");
        message.AddULong(owner);
        message.AddList(heroes, hero => hero.WriteShared(message));
        player.Send(message);
    }

    void SendBattle(Player player, ProtocolBytes request)
    {
        if (Find(player, request.GetULong()) is not (var owner, { Battle: { } battle }))
        {
            player.Tip(Gone);
            return;
        }
        // The source follows the id in the request, so it can only be read after Find has taken
        // the id.
        Reports.Show(player, battle, owner, source: request.GetInt());
    }

    void SendAllies(Player player, Union union, ProtocolBytes request)
    {
        // The asking player is left out. Alone in the union, they get an empty list as the answer.
        var allies = Game.Unions.LordsOf(union).Where(lord => lord != player).ToList();
        var message = player.Message("SCLogic_GetUnionMenberInfoBack");
        message.AddList(allies, ally =>
        {
            message.AddULong(ally.Id);
            message.AddString(ally.Name);
        });
        player.Send(message);
    }
}
