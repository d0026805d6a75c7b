/*
 * Handles the training and upgrading of soldiers, one batch at a time for each kind. Read turns a
 * request into a priced Batch or refuses it, and Start takes the payment. A batch bought at once
 * goes straight to Deliver; any other waits in the army as Training or Upgrading beside a city
 * work, until Finish moves it to Ready. The number of a kind is also the place of its work, which
 * ties the two together.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Barracks Barracks => The<Barracks>(); }

/// <summary>Trains new soldiers and raises those in reserve to the highest level that is open.</summary>
public sealed class Barracks(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_GetRecruitSoldierTime", (player, request) => SendTime(player, request.GetInt()));
        on.On("CSLogic_RecruitSoldier", (player, request) => Start(player, Read(player, request, upgrade: false), atOnce: false));
        on.On("CSLogic_UpLvSoldier", (player, request) => Start(player, Read(player, request, upgrade: true), atOnce: false));
        on.On("CSLogic_CompletTrainSoldier", (player, request) => Start(player, Read(player, request, upgrade: false), atOnce: true));
        on.On("CSLogic_CompletLvUpSoldier", (player, request) => Start(player, Read(player, request, upgrade: true), atOnce: true));
        // Both requests end the same way, since a barracks has just one work, whether it trains or
        // upgrades.
        on.On("CSLogic_CompletTrainIngSoldier", (player, request) => FinishForRubies(player, request.GetInt()));
        on.On("CSLogic_CompletLvUpIngSoldier", (player, request) => FinishForRubies(player, request.GetInt()));
        on.On("CSLogic_RecruitSoldierIsOk", Confirm);
    }

    /// <summary>A batch that a player may have: to Level, from a lower one if it is an upgrade.</summary>
    sealed record Batch(int Kind, int Level, int Count, bool Upgrade, int Target, Cost Cost, int Seconds);

    /// <summary>None when it is refused; the player is told why.</summary>
    Batch? Read(Player player, ProtocolBytes request, bool upgrade)
    {
        // Read from left to right, in the order in which the client wrote them.
        var (kind, level, count) = (request.GetInt(), request.GetInt(), request.GetInt());
        if (Refuses(player, Refusal(player, kind, level, count, upgrade)))
            return null;
        // Refusal has made sure that both rows exist: that of the given level, and for an upgrade
        // that of a higher open one. Looking them up before it could give null.
        var target = upgrade ? HighestOpen(player, kind) : level;
        var (info, wanted) = (Game.Army.InfoOf(kind, level)!, Game.Army.InfoOf(kind, target)!);

        // An upgrade pays the difference.
        var (food, wood, stone, iron, time) = (wanted.Recruit_food, wanted.Recruit_wood, wanted.Recruit_stone, wanted.Recruit_iron, wanted.Recruit_Time);
        // If a recruit costs 50 food at the present level and 120 at the target, upgrading 10
        // soldiers costs 700. Time is reckoned the same way.
        if (upgrade)
            (food, wood, stone, iron, time) = (food - info.Recruit_food, wood - info.Recruit_wood, stone - info.Recruit_stone, iron - info.Recruit_iron, time - info.Recruit_Time);
        // Widened before multiplying, so that a large batch doesn't overflow an int.
        var cost = new Cost((long)food * count, (long)wood * count, (long)stone * count, (long)iron * count);
        // Rounded up for the whole batch, not for each soldier: 3 soldiers at 1.5 seconds and a
        // factor of 0.9 take 4.05 seconds, which become 5.
        return new(kind, level, count, upgrade, target, cost, (int)Math.Ceiling(time * count * Factor(player, kind)));
    }

    /// <summary>
    /// The order matters: the kind must be in range before its barracks is looked up, and the level
    /// of that barracks sets the limit for a batch.
    /// </summary>
    string? Refusal(Player player, int kind, int level, int count, bool upgrade)
    {
        if (!IsKind(kind) || player.LevelOf(Limits.Barracks(kind)) is not (> 0 and var barracks))
            return "{请先建造兵营}";
        if (player.WorkAt(kind) != null)
            return "{这座兵营正在训练}";
        // New soldiers need their own level open. An upgrade needs a higher one open; when none
        // is, HighestOpen gives 0 and the upgrade is refused.
        if (Game.Army.InfoOf(kind, level) is not { } info || (upgrade ? HighestOpen(player, kind) <= level : !IsOpen(player, info)))
            return "{城主大人,请先在学院中研究}";
        if (count < 1)
            return "{请先选择士兵数量}";
        if (count > Limits.Training(barracks))
            return $"{{单次训练上限}}: {Limits.Training(barracks):N0}";
        // An upgrade leaves the total unchanged, so it has to find enough ready soldiers but isn't
        // held to the soldier limit.
        if (upgrade)
            return Army.Count(player, kind, level, SoldierState.Ready) < count ? "{储备的士兵不足}" : null;
        return count > Room(player) ? $"{{超过士兵上限，还可训练}}: {Room(player):N0}" : null;
    }

    /// <summary>
    /// Also keeps a number from a request from naming the work of some other place.
    /// </summary>
    static bool IsKind(int kind) => kind is >= 1 and <= Limits.SoldierKinds;

    /// <summary>Counted as the daily affairs show it: all soldiers in the city, whatever they are doing.</summary>
    long Room(Player player)
    {
        // Without a limit from effects, SoldiersUnsaid applies. With a limit of 5,000 and 4,800
        // soldiers there is room for 200; with 5,200 soldiers it is 0, not negative.
        var limit = (long)Game.Effects.Sum(player, BuildingEffect.SoldierLimit);
        return Math.Max(0, (limit > 0 ? limit : Limits.SoldiersUnsaid) - player.Soldiers.Sum(soldiers => (long)soldiers.SoldierCount));
    }

    /// <summary>
    /// Science number 0 means that none is needed. The level is checked because a science has an
    /// entry at level 0 while it is first being studied.
    /// </summary>
    static bool IsOpen(Player player, SoldierInfo info) =>
        info.Recruit_ScienceNum == 0 || player.Sciences.Exists(science => science.Num == info.Recruit_ScienceNum && science.Lv > 0);

    /// <summary>
    /// Takes the last open tier even if one below it is closed: with 1, 2 and 4 open it gives 4.
    /// With none open it gives 0.
    /// </summary>
    int HighestOpen(Player player, int kind) =>
        Enumerable.Range(1, Limits.SoldierTiers).LastOrDefault(level => Game.Army.InfoOf(kind, level) is { } info && IsOpen(player, info));

    float Factor(Player player, int kind) => Game.Bonuses.TimeFactor(player, BuildingEffect.TrainingSpeed, (int)Limits.Barracks(kind));

    void Start(Player player, Batch? batch, bool atOnce)
    {
        if (batch == null)
            return;
        // Nothing is changed before the payment succeeds. Ready soldiers leave the reserve only
        // after it.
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
        // Soldiers in an upgrade are kept at their old level; the new one is noted in the work.
        // They must be added before SendTime, which lists those it finds in the army.
        Game.Army.Add(player, batch.Kind, batch.Level, batch.Upgrade ? SoldierState.Upgrading : SoldierState.Training, batch.Count);
        var work = Game.CityWorks.Start(player, batch.Kind, batch.Seconds);
        // Fixes the level that was paid for: a science learnt meanwhile doesn't raise it.
        work.SoldierLevel = batch.Target;
        Game.Army.SendTime(player, work);
        player.Send(batch.Upgrade ? "SCLogic_UpLvSoldier" : "SCLogic_RecruitSoldier", batch.Seconds);
    }

    void FinishForRubies(Player player, int kind)
    {
        // The kind goes on as the place of a work, so an unchecked number could finish something
        // that isn't a barracks.
        if (!Refuses(player, IsKind(kind) ? null : Requests.Senseless))
            Game.CityWorks.FinishForRubies(player, kind);
    }

    public void Finish(Player player, CityWork work)
    {
        var kind = work.Place;
        var target = work.SoldierLevel > 0 ? work.SoldierLevel : HighestOpen(player, kind);     // older saves don't say
        // Both states are searched, as the work doesn't say which it was. The list is copied
        // because Take removes entries from it.
        foreach (var (state, upgrade) in new[] { (SoldierState.Training, false), (SoldierState.Upgrading, true) })
            foreach (var soldiers in Army.In(player, state).Where(soldiers => soldiers.SoldierT == kind).ToList())
            {
                // Read before Take, which lowers the count on this same entry; afterwards it would
                // be 0.
                var count = soldiers.SoldierCount;
                Game.Army.Take(player, kind, soldiers.SoldierLv, state, count);
                Deliver(player, kind, upgrade ? target : soldiers.SoldierLv, count, upgrade);
            }
    }

    /// <summary>
    /// The common end of waiting and paying at once. Only new soldiers count towards the training
    /// tasks.
    /// </summary>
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
        // The reply goes out for any number; the works' times follow only for a real kind.
        var kind = request.GetInt();
        var reply = player.Message("SCLogic_RecruitSoldierIsOkBack");
        reply.AddInt(kind);
        reply.AddLong(Game.CityWorks.SecondsLeft(player.WorkAt(kind)));
        player.Send(reply);
        if (IsKind(kind))
            Game.CityWorks.SendTimes(player, kind);
    }

    void SendTime(Player player, int kind)
    {
        var work = player.WorkAt(kind);
        var reply = player.Message("SCLogic_GetRecruitSoldierTime");
        reply.AddInt(kind);
        reply.AddLong(Game.CityWorks.SecondsLeft(work));
        reply.AddInt(work?.Seconds ?? 0);
        // An unknown kind gets the neutral factor 1, as there is no barracks to look up for it.
        reply.AddFloat(IsKind(kind) ? Factor(player, kind) : 1);
        player.Send(reply);
    }
}
