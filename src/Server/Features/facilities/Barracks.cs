using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Barracks Barracks => The<Barracks>(); }

/// <summary>Trains new soldiers and raises those in reserve to the highest level that is open.</summary>
public sealed class Barracks(Game game) : Feature(game)
{
    const int HighestLevel = 5;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetRecruitSoldierTime", (player, request) => SendTime(player, request.GetInt()));
        on.On("CSLogic_RecruitSoldier", (player, request) => Start(player, Read(player, request, upgrade: false), atOnce: false));
        on.On("CSLogic_UpLvSoldier", (player, request) => Start(player, Read(player, request, upgrade: true), atOnce: false));
        on.On("CSLogic_CompletTrainSoldier", (player, request) => Start(player, Read(player, request, upgrade: false), atOnce: true));
        on.On("CSLogic_CompletLvUpSoldier", (player, request) => Start(player, Read(player, request, upgrade: true), atOnce: true));
        on.On("CSLogic_CompletTrainIngSoldier", (player, request) => Game.CityWorks.FinishForRubies(player, request.GetInt()));
        on.On("CSLogic_CompletLvUpIngSoldier", (player, request) => Game.CityWorks.FinishForRubies(player, request.GetInt()));
        on.On("CSLogic_RecruitSoldierIsOk", Confirm);
    }

    /// <summary>A batch that a player may have: to Level, from a lower one if it is an upgrade.</summary>
    sealed record Batch(int Kind, int Level, int Count, bool Upgrade, int Target, Cost Cost, int Seconds);

    /// <summary>None when the barracks is missing or busy, the level isn't open, or there are too many.</summary>
    Batch? Read(Player player, ProtocolBytes request, bool upgrade)
    {
        var (kind, level, count) = (request.GetInt(), request.GetInt(), request.GetInt());
        var barracks = player.Buildings.Find(building => building.Type == (int)Limits.Barracks(kind));
        if (kind is < 1 or > 4 || barracks == null || player.WorkAt(kind) != null || count < 1 || count > Limits.Training(barracks.Level))
            return null;
        var target = upgrade ? HighestOpen(player, kind) : level;
        if (InfoOf(kind, level) is not { } info || InfoOf(kind, target) is not { } wanted || !IsOpen(player, wanted))
            return null;
        if (upgrade && (target <= level || Army.Count(player, kind, level, SoldierState.Ready) < count))
            return null;

        // An upgrade pays the difference.
        var (food, wood, stone, iron, time) = (wanted.Recruit_food, wanted.Recruit_wood, wanted.Recruit_stone, wanted.Recruit_iron, wanted.Recruit_Time);
        if (upgrade)
            (food, wood, stone, iron, time) = (food - info.Recruit_food, wood - info.Recruit_wood, stone - info.Recruit_stone, iron - info.Recruit_iron, time - info.Recruit_Time);
        var cost = new Cost((long)food * count, (long)wood * count, (long)stone * count, (long)iron * count);
        return new(kind, level, count, upgrade, target, cost, (int)Math.Ceiling(time * count * Factor(player, kind)));
    }

    SoldierInfo? InfoOf(int kind, int level) => Game.Tables.SoldierInfoDic.GetValueOrDefault($"{kind}_{level}");

    static bool IsOpen(Player player, SoldierInfo info) =>
        info.Recruit_ScienceNum == 0 || player.Sciences.Exists(science => science.Num == info.Recruit_ScienceNum && science.Lv > 0);

    int HighestOpen(Player player, int kind) =>
        Enumerable.Range(1, HighestLevel).LastOrDefault(level => InfoOf(kind, level) is { } info && IsOpen(player, info));

    float Factor(Player player, int kind) => Game.Bonuses.TimeFactor(player, BuildingEffect.TrainingSpeed, (int)Limits.Barracks(kind));

    void Start(Player player, Batch? batch, bool atOnce)
    {
        if (batch == null)
            return;
        var paid = atOnce
            ? Game.Treasury.FinishForRubies(player, batch.Cost, batch.Seconds)
            : Game.Treasury.Pay(player, batch.Cost, Asking.Train, batch.Kind);
        if (!paid)
            return;
        if (batch.Upgrade)
            Game.Army.Take(player, batch.Kind, batch.Level, SoldierState.Ready, batch.Count);
        if (atOnce)
        {
            Deliver(player, batch.Kind, batch.Target, batch.Count, batch.Upgrade);
            return;
        }
        Game.Army.Add(player, batch.Kind, batch.Level, batch.Upgrade ? SoldierState.Upgrading : SoldierState.Training, batch.Count);
        Game.Army.SendTime(player, Game.CityWorks.Start(player, batch.Kind, batch.Seconds));
        player.Send(batch.Upgrade ? "SCLogic_UpLvSoldier" : "SCLogic_RecruitSoldier", batch.Seconds);
    }

    public void Finish(Player player, int kind)
    {
        foreach (var (state, upgrade) in new[] { (SoldierState.Training, false), (SoldierState.Upgrading, true) })
            foreach (var soldiers in Army.In(player, state).Where(soldiers => soldiers.SoldierT == kind).ToList())
            {
                var count = soldiers.SoldierCount;
                Game.Army.Take(player, kind, soldiers.SoldierLv, state, count);
                Deliver(player, kind, upgrade ? HighestOpen(player, kind) : soldiers.SoldierLv, count, upgrade);
            }
    }

    void Deliver(Player player, int kind, int level, int count, bool upgrade)
    {
        Game.Army.Add(player, kind, level, SoldierState.Ready, count);
        player.Send("SCLogic_RecruitSoldierIsComplete", kind);
        if (!upgrade)
            Game.Tasks.Did(player, $"train_{kind}", count);
    }

    /// <summary>The client's clock has run out. What is done was settled before; an early client gets the time left.</summary>
    void Confirm(Player player, ProtocolBytes request)
    {
        var kind = request.GetInt();
        var reply = player.Message("SCLogic_RecruitSoldierIsOkBack");
        reply.AddInt(kind);
        reply.AddLong(Game.CityWorks.SecondsLeft(player.WorkAt(kind)));
        player.Send(reply);
        if (kind is >= 1 and <= 4)
            Game.CityWorks.SendTimes(player, kind);
    }

    void SendTime(Player player, int kind)
    {
        var work = player.WorkAt(kind);
        var reply = player.Message("SCLogic_GetRecruitSoldierTime");
        reply.AddInt(kind);
        reply.AddLong(Game.CityWorks.SecondsLeft(work));
        reply.AddInt(work?.Seconds ?? 0);
        reply.AddFloat(kind is >= 1 and <= 4 ? Factor(player, kind) : 1);
        player.Send(reply);
    }
}
