using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Losses Losses => The<Losses>(); }

/// <summary>What fights cost: the lightly wounded recover at home, the badly wounded go to the hospital, and who finds no bed is lost.</summary>
public sealed class Losses(Game game) : Feature(game)
{
    /// <summary>Takes the losses from the troop that has fought, and tells the client. Returns the side with its dead, for the report.</summary>
    public FightSide Book(Player player, int troop, FightSide side)
    {
        var heroes = player.HeroesOf(troop).ToArray();
        var booked = side.Fighters.ConvertAll(fighter => Book(player, heroes.First(hero => hero.FightPOSNum == fighter.Place), fighter));
        Heroes.SendState(player, heroes);
        if (booked.Sum(fighter => fighter.Dead) is > 0 and var dead)
            player.Tip($"{{医院没有空床位，重伤士兵阵亡}}: {dead:N0}");
        return side with { Fighters = booked };
    }

    Fighter Book(Player player, Hero hero, Fighter fighter)
    {
        hero.SoldierCount -= fighter.Scratched + fighter.Wounded;
        hero.MinorWoundCount += fighter.Scratched;
        var bedded = Math.Min(fighter.Wounded, Hospital.FreeBeds(player));
        if (bedded > 0)
            Game.Army.Add(player, hero.SoldierT, hero.SoldierLv, SoldierState.Wounded, bedded);
        return fighter with { Wounded = bedded, Dead = fighter.Wounded - bedded };
    }

    /// <summary>This runs before each request, so whoever changes a troop at home never meets lightly wounded.</summary>
    public override void Settle(Player player)
    {
        var home = player.Heroes.FindAll(hero => hero.MinorWoundCount > 0 && player.WhyNotRefill(hero.TroopsNum) == null);
        if (home.Count == 0)
            return;
        foreach (var hero in home)
            (hero.SoldierCount, hero.MinorWoundCount) = (hero.SoldierCount + hero.MinorWoundCount, 0);
        Heroes.SendState(player, [.. home]);
    }
}
