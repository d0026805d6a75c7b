using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What heroes wear: one piece of each kind. A piece is either in the bag or on a hero.</summary>
public sealed class Equipment(Game game) : Feature(game)
{
    const int On = 1, Off = 2, Helmet = 4;

    public override void Register(Requests on) => on.On("CSLogic_HeroEquip", Change);

    /// <summary>The plainest helmet, since the equipment page opens on helmets.</summary>
    public override void Create(Player player)
    {
        if (Game.Tables.EquipInfoDic.Values.FirstOrDefault(piece => piece.type == Helmet) is { } helmet)
            Props.Change(player, helmet.id, 1);
    }

    void Change(Player player, ProtocolBytes request)
    {
        var (heroId, way, id) = (request.GetInt(), request.GetInt(), request.GetInt());
        if (Heroes.AtHome(player, heroId) is not { } hero)
            return;
        var isWorn = hero.HeroEquipList.Contains(id);
        if (way is not (On or Off) || KindOf(id) is not { } kind)
            player.Tip("{该道具无法装备}");
        else if (way == Off && isWorn)
            Swap(player, hero, [id], []);
        else if (way == Off)
            player.Tip("{英雄没有穿戴这件装备}");
        else if (isWorn)
            player.Tip("{英雄已穿戴这件装备}");
        else if (Game.Props.Has(player, id, 1))
            Swap(player, hero, hero.HeroEquipList.FindAll(other => KindOf(other) == kind), [id]);
    }

    int? KindOf(int id) => Game.Tables.EquipInfoDic.GetValueOrDefault(id)?.type;

    /// <summary>The page redraws on the last messages, from the bag and the values that came before them.</summary>
    void Swap(Player player, Hero hero, List<int> takenOff, List<int> putOn)
    {
        hero.HeroEquipList = [.. hero.HeroEquipList.Except(takenOff), .. putOn];
        takenOff.ForEach(id => Props.Change(player, id, 1));
        putOn.ForEach(id => Props.Change(player, id, -1));
        Game.Heroes.Reckon(hero);
        if (putOn.Count > 0)
            Game.Tasks.Did(player, "equip");

        Game.Props.Enter(player);       // as a gift, the piece would open the reward window
        Heroes.SendState(player, hero);
        takenOff.ForEach(id => player.Send("SCLogic_UpdateHeroEquip", hero.HeroId, Off, id));
        putOn.ForEach(id => player.Send("SCLogic_UpdateHeroEquip", hero.HeroId, On, id));
    }
}
