using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Levels Levels => The<Levels>(); }

/// <summary>The experience of heroes, wherever it comes from, and the props that give it.</summary>
public sealed class Levels(Game game) : Feature(game)
{
    public const int Highest = 50, OpensSlot = 5;
    const int FirstSlot = 1;

    /// <summary>Experience from a level to the next. Level 5 takes 2,000 in all, level 20 takes 133,000, the highest two millions.</summary>
    public static int Step(int level) => 50 * level * (level + 1);

    public override void Register(Requests on) => on.On("CSLogic_UseHeroExpProp", UseProp);

    /// <summary>The larger one opens any hero's skill slot, so the first task for a level can't be missed.</summary>
    public override void Create(Player player)
    {
        Props.Change(player, Growth.ExperienceProps[0], 5);
        Props.Change(player, Growth.ExperienceProps[1], 1);
    }

    public override int? Reached(Player player, string goal) =>
        goal == "herolevel" ? player.Heroes.Select(hero => hero.HeroLv).DefaultIfEmpty().Max() : null;

    /// <summary>Raises a hero and tells the client. At the highest level the bar stays full, and what is more is lost.</summary>
    public void Gain(Player player, Hero hero, long experience)
    {
        if (experience < 1 || Growth.IsSpecial(hero.HeroNum))
            return;
        var left = hero.CurrentExp + experience;
        while (hero.HeroLv < Highest && left >= Step(hero.HeroLv))
            left -= Step(hero.HeroLv++);
        hero.CurrentExp = hero.HeroLv < Highest ? (int)left : Step(Highest);
        Game.Heroes.Reckon(hero);
        player.Changed = true;
        Heroes.SendState(player, hero);

        if (hero.HeroLv < OpensSlot || hero.HeroSkillList.ElementAtOrDefault(FirstSlot) is not { Lock: 0 } slot)
            return;
        slot.Lock = 1;
        Skills.SetSlot(player, hero, FirstSlot, slot);
    }

    void UseProp(Player player, ProtocolBytes request)
    {
        var (heroId, id, count) = (request.GetInt(), request.GetInt(), request.GetInt());
        if (Heroes.AtHome(player, heroId) is not { } hero)
            return;
        if (!Growth.ExperienceProps.Contains(id))
            player.Tip("{该道具不能直接使用}");
        else if (Growth.IsSpecial(hero.HeroNum))
            player.Tip("{特殊卡牌无法升级}");
        else if (hero.HeroLv >= Highest)
            player.Tip("{英雄已达最高等级}");
        else if (Game.Props.Has(player, id, count))
            Use(player, hero, id, count);
    }

    /// <summary>Props that would go beyond the highest level stay in the bag. The screen redraws when it hears of those that left it.</summary>
    void Use(Player player, Hero hero, int id, int count)
    {
        long each = Game.Tables.PropInfoDic[id].Amount;
        var toHighest = Enumerable.Range(hero.HeroLv, Highest - hero.HeroLv).Sum(Step) - hero.CurrentExp;
        count = (int)Math.Clamp((toHighest + each - 1) / each, 1, count);
        Gain(player, hero, each * count);
        Game.Props.Take(player, id, count);
        Game.Tasks.Did(player, "use", count);
    }
}
