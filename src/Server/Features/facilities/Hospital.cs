/*
 * Moves wounded soldiers to ready, either at once for rubies or through a timed job for resources.
 * Heal checks the request, takes the payment and then moves the soldiers; in the timed case they
 * wait in the state Healing while CityWorks runs the clock. When that clock ends, CityWorks calls
 * Finish, which makes them ready. The one work at the hospital's place is what keeps a second cure
 * from starting meanwhile.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Hospital Hospital => The<Hospital>(); }

/// <summary>Heals the wounded, as many as it has beds.</summary>
public sealed class Hospital(Game game) : Feature(game)
{
    const int Type = (int)BuildTypeEnum.YiYuan;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetCureSoldierTime", (player, _) => SendTime(player));
        on.On("CSLogic_CureSoldier", (player, request) => Heal(player, request, atOnce: false));
        on.On("CSLogic_CureNow", (player, request) => Heal(player, request, atOnce: true));
        on.On("CSLogic_CureingCompletBack", (player, _) => Game.CityWorks.FinishForRubies(player, CityWork.Hospital));
        on.On("CSLogic_CureSoldierIsOk", (player, _) => Confirm(player));
    }

    static int Beds(Player player) => player.Buildings.Where(building => building.Type == Type).Sum(building => Limits.HospitalBeds(building.Level));

    /// <summary>
    /// Soldiers under treatment keep their beds. With 100 beds, 70 wounded and 50 healing the
    /// difference is -20, which counts as 0.
    /// </summary>
    public static int FreeBeds(Player player) =>
        Math.Max(0, Beds(player) - Army.In(player, SoldierState.Wounded).Concat(Army.In(player, SoldierState.Healing)).Sum(soldiers => soldiers.SoldierCount));

    float Factor(Player player) => Game.Bonuses.TimeFactor(player, BuildingEffect.HealingSpeed);

    void Heal(Player player, ProtocolBytes request, bool atOnce)
    {
        var chosen = request.GetList(12, () => (Type: request.GetInt(), Level: request.GetInt(), Count: request.GetInt()));
        // Goes before the checks, so that a negative count can't lower the sums, and a request of
        // nothing but zeros is refused as empty.
        chosen.RemoveAll(kind => kind.Count < 1);
        if (Refuses(player, Refusal(player, chosen)))
            return;

        var (cost, seconds) = CostOf(player, chosen);
        // Payment is the last thing that can fail; until here no soldier has been moved. Rubies
        // cover both the resources and the time.
        if (!(atOnce ? Game.Treasury.FinishForRubies(player, cost, seconds) : Game.Treasury.Pay(player, cost, Asking.Hospital, 0)))
            return;
        foreach (var (type, level, count) in chosen)
        {
            Game.Army.Take(player, type, level, SoldierState.Wounded, count);
            Game.Army.Add(player, type, level, atOnce ? SoldierState.Ready : SoldierState.Healing, count);
        }
        Game.Tasks.Did(player, "heal", chosen.Sum(kind => kind.Count));
        // A cure at once starts no work, so the hospital's clock stays free.
        if (atOnce)
        {
            player.Send("SCLogic_CureSoldierIsOk");
            return;
        }
        Game.Army.SendTime(player, Game.CityWorks.Start(player, CityWork.Hospital, seconds));
        var reply = player.Message("SCLogic_CureSoldierBack");
        reply.AddLong(seconds);
        player.Send(reply);
        Helps.SendCureFlag(player);
    }

    /// <summary>
    /// Null means that the cure may go ahead. CostOf relies on these checks and must not run before
    /// them.
    /// </summary>
    string? Refusal(Player player, List<(int Type, int Level, int Count)> chosen)
    {
        if (Beds(player) == 0)
            return "{请先建造医院}";
        if (player.WorkAt(CityWork.Hospital) != null)
            return "{医院正在治疗其他伤兵}";
        if (chosen.Count == 0)
            return "{请先选择士兵数量}";
        // Summed as long, since the counts come from the client and could overflow an int. Once
        // past this, the total is no more than the beds, and the int sums further on fit.
        if (chosen.Sum(kind => (long)kind.Count) > Beds(player))
            return $"{{伤兵容量}}: {Beds(player):N0}";
        // A kind may be named only once, because each row is compared with the wounded by itself:
        // with 60 wounded, two rows of 50 would both pass and ask for 100. The test of InfoOf is
        // what allows CostOf to use it without a null check.
        var allThere = chosen.DistinctBy(kind => (kind.Type, kind.Level)).Count() == chosen.Count && chosen.TrueForAll(kind =>
            Game.Army.InfoOf(kind.Type, kind.Level) != null && Army.Count(player, kind.Type, kind.Level, SoldierState.Wounded) >= kind.Count);
        return allThere ? null : "{没有这么多伤兵}";
    }

    (Cost, int Seconds) CostOf(Player player, List<(int Type, int Level, int Count)> chosen)
    {
        long food = 0, wood = 0, stone = 0, iron = 0, seconds = 0;
        foreach (var (type, level, count) in chosen)
        {
            var info = Game.Army.InfoOf(type, level)!;
            food += (long)info.Cure_food * count;
            wood += (long)info.Cure_wood * count;
            stone += (long)info.Cure_stone * count;
            iron += (long)info.Cure_iron * count;
            seconds += (long)info.Cure_Time * count;
        }
        return (new(food, wood, stone, iron), Cures.Seconds(chosen.Sum(kind => kind.Count), (int)seconds, Factor(player)));
    }

    /// <summary>
    /// Called by CityWorks.Settle once the work is gone. It takes everybody in the state Healing,
    /// which is right as long as there is one cure at a time.
    /// </summary>
    public void Finish(Player player)
    {
        foreach (var soldiers in Army.In(player, SoldierState.Healing).ToList())
        {
            // Kept in a local so that Take and Add move the same number, whatever Take does to the
            // entry.
            var count = soldiers.SoldierCount;
            Game.Army.Take(player, soldiers.SoldierT, soldiers.SoldierLv, SoldierState.Healing, count);
            Game.Army.Add(player, soldiers.SoldierT, soldiers.SoldierLv, SoldierState.Ready, count);
        }
        player.Send("SCLogic_CureSoldierIsOk");
    }

    /// <summary>
    /// Only reports the clock; the soldiers are moved by Finish.
    /// </summary>
    void Confirm(Player player)
    {
        var reply = player.Message("SCLogic_CureSoldierIsOkBack");
        reply.AddLong(Game.CityWorks.SecondsLeft(player.WorkAt(CityWork.Hospital)));
        player.Send(reply);
        Game.CityWorks.SendTimes(player, CityWork.Hospital);
    }

    void SendTime(Player player)
    {
        var reply = player.Message("SCLogic_GetCureSoldierTimeBack");
        reply.AddLong(Game.CityWorks.SecondsLeft(player.WorkAt(CityWork.Hospital)));
        reply.AddInt(Beds(player));
        reply.AddFloat(Factor(player));
        player.Send(reply);
    }
}
