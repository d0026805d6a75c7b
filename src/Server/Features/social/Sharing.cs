using System.Text.Json;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Troops and battles that players show each other in chat: a line with a link, and what lies behind it.</summary>
public sealed class Sharing(Game game) : Feature(game)
{
    const int ToContact = 5, Kept = 500;

    readonly Dictionary<ulong, (Player Owner, object What)> shared = [];
    ulong lastShare;

    public override void Register(Requests on)
    {
        on.On("CSLogic_ShareTroops", (player, request) =>
        {
            var troop = request.GetInt();
            var heroes = player.Heroes.FindAll(hero => hero.TroopsNum == troop && troop > 0);
            if (heroes.Count > 0)
                Share(player, heroes, ChatKind.Troop, "{分享了部队}", request);
        });
        on.On("CSLogic_ShareBattleLog", (player, request) =>
        {
            var id = request.GetULong();
            if (player.Battles.Find(battle => battle.Id == id) is { } battle)
                Share(player, battle, ChatKind.Battle, "{分享了战报}", request);
        });
        on.On("CSLogic_GetShareTroopsInfo", SendTroop);
        on.On("CSLogic_GetShareBattleInfo", SendBattle);
    }

    void Share(Player player, object what, ChatKind kind, string words, ProtocolBytes request)
    {
        var target = request.GetInt();
        var contact = target == ToContact ? request.GetULong() : 0;
        shared[++lastShare] = (player, what);
        shared.Remove(lastShare - Kept);
        var text = JsonSerializer.Serialize(new { Id = lastShare, des = words, hyperlinks = "{查看}", channelId = target });
        if (target != ToContact)
            Game.Chat.Say(player, target == (int)Channel.Union ? Channel.Union : Channel.World, text, kind);
        else if (Game.Players.GetValueOrDefault(contact) is { } other && other != player)
            Game.Letters.Send(player, other, text, kind);
    }

    void SendTroop(Player player, ProtocolBytes request)
    {
        if (shared.GetValueOrDefault(request.GetULong()) is not (var owner, List<Hero> heroes))
            return;
        var message = player.Message("SCLogic_GetShareTroopsInfo");
        message.AddULong(owner.Id);
        message.AddInt(heroes.Count);
        foreach (var hero in heroes)
        {
            message.AddInts(hero.HeroNum, hero.FightPOSNum, hero.AdvLv, hero.HeroLv, hero.SoldierT, hero.SoldierLv, hero.SoldierCount);
            Heroes.AddSkills(message, hero);
        }
        player.Send(message);
    }

    void SendBattle(Player player, ProtocolBytes request)
    {
        if (shared.GetValueOrDefault(request.GetULong()) is not (var owner, Battle battle))
            return;
        var message = player.Message("SCLogic_GetShareBattleInfo");
        message.AddInt(request.GetInt());
        message.AddULong(owner.Id);
        Reports.AddTo(message, battle);
        player.Send(message);
    }
}
