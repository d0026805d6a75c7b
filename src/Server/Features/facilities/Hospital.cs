using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Hospital Hospital => The<Hospital>(); }

/// <summary>Heals the wounded, as many as it has beds.</summary>
public sealed class Hospital(Game game) : Feature(game)
{
    const int Type = 17, LeastSeconds = 5;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetCureSoldierTime", (player, _) => SendTime(player));
        on.On("CSLogic_CureSoldier", (player, request) => Heal(player, request, atOnce: false));
        on.On("CSLogic_CureNow", (player, request) => Heal(player, request, atOnce: true));
        on.On("CSLogic_CureingCompletBack", (player, _) => Game.CityWorks.FinishForRubies(player, CityWork.Hospital));
        on.On("CSLogic_CureSoldierIsOk", (player, _) => Confirm(player));
    }

    static int Beds(Player player) => player.Buildings.Where(building => building.Type == Type).Sum(building => Limits.HospitalBeds(building.Level));

    void Heal(Player player, ProtocolBytes request, bool atOnce)
    {
        var chosen = new List<(int Type, int Level, int Count)>();
        for (var left = request.GetCount(12); left > 0; left--)
            chosen.Add((request.GetInt(), request.GetInt(), request.GetInt()));
        chosen.RemoveAll(kind => kind.Count < 1);
        if (chosen.Count == 0 || player.WorkAt(CityWork.Hospital) != null || chosen.Sum(kind => (long)kind.Count) > Beds(player)
            || chosen.DistinctBy(kind => (kind.Type, kind.Level)).Count() < chosen.Count
            || chosen.Exists(kind => Army.Count(player, kind.Type, kind.Level, SoldierState.Wounded) < kind.Count))
            return;

        var (cost, seconds) = CostOf(chosen);
        if (!(atOnce ? Game.Treasury.FinishForRubies(player, cost, seconds) : Game.Treasury.Pay(player, cost, Asking.Hospital, 0)))
            return;
        foreach (var (type, level, count) in chosen)
        {
            Game.Army.Take(player, type, level, SoldierState.Wounded, count);
            Game.Army.Add(player, type, level, atOnce ? SoldierState.Ready : SoldierState.Healing, count);
        }
        if (atOnce)
        {
            player.Send("SCLogic_CureSoldierIsOk");
            return;
        }
        Game.Army.SendTime(player, Game.CityWorks.Start(player, CityWork.Hospital, seconds));
        var reply = player.Message("SCLogic_CureSoldierBack");
        reply.AddLong(seconds);
        player.Send(reply);
    }

    (Cost, int Seconds) CostOf(List<(int Type, int Level, int Count)> chosen)
    {
        long food = 0, wood = 0, stone = 0, iron = 0, seconds = 0;
        foreach (var (type, level, count) in chosen)
        {
            if (!Game.Tables.SoldierInfoDic.TryGetValue($"{type}_{level}", out var info))
                continue;
            food += (long)info.Cure_food * count;
            wood += (long)info.Cure_wood * count;
            stone += (long)info.Cure_stone * count;
            iron += (long)info.Cure_iron * count;
            seconds += (long)info.Cure_Time * count;
        }
        return (new(food, wood, stone, iron), (int)Math.Max(LeastSeconds, seconds));
    }

    public void Finish(Player player)
    {
        foreach (var soldiers in Army.In(player, SoldierState.Healing).ToList())
        {
            var count = soldiers.SoldierCount;
            Game.Army.Take(player, soldiers.SoldierT, soldiers.SoldierLv, SoldierState.Healing, count);
            Game.Army.Add(player, soldiers.SoldierT, soldiers.SoldierLv, SoldierState.Ready, count);
        }
        player.Send("SCLogic_CureSoldierIsOk");
    }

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
        reply.AddFloat(1);
        player.Send(reply);
    }
}
