/*
 * Keeps a union's sciences: their levels, the points towards the next one and the single research
 * that may run. AddPoints fills a science up to what its next level needs, and members are told
 * that it is ready. Research then checks Obstacle and calls Start, which takes the cost and sets
 * the end. Finish, called with the time reached so far, raises the level. Costs, times and effects
 * come from the tables by science and level, and BonusesOf passes the effects on to the members.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    /// <summary>Those that have a level or points, by their ids.</summary>
    public Dictionary<int, UnionScience> Sciences { get; set; } = [];
    /// <summary>Where the officers want donations to go; 0 for none.</summary>
    public int MainScience { get; set; }
    /// <summary>
    /// Null while nothing is researched. One slot for the whole union means that a second research
    /// has to wait.
    /// </summary>
    public UnionResearch? Research { get; set; }

    /// <summary>
    /// A science without an entry counts as level 0 with 0 points, so callers needn't check for it.
    /// </summary>
    public int LevelOf(int science) => Sciences.GetValueOrDefault(science)?.Level ?? 0;
    public int PointsOf(int science) => Sciences.GetValueOrDefault(science)?.Points ?? 0;
}

/// <summary>
/// Created by the first points given. Finish puts a new object in its place, which is how the
/// points return to 0.
/// </summary>
public sealed class UnionScience
{
    public int Level { get; set; }
    /// <summary>Towards the next level.</summary>
    public int Points { get; set; }
}

/// <summary>
/// End is a point in time rather than time left, so nothing has to be counted down while it runs.
/// </summary>
public sealed record UnionResearch(int Science, DateTime End);

public sealed partial class Game { public UnionSciences UnionSciences => The<UnionSciences>(); }

/// <summary>
/// Donations fill a science, an officer has it researched, and all members gain by it. <see cref="InventedDonors"/> lets the time pass,
/// since what invented members do lies between the ends of researches.
/// </summary>
public sealed class UnionSciences(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        Game.Unions.On("CSLogic_GetUnionScience", UnionRights.Anybody, (player, union, _) => SendTree(player, union));
        Game.Unions.On("CSLogic_UpUnionScience", UnionRights.Research, (player, union, request) => Research(player, union, request.GetInt()));
        // A new member gets the list of ready sciences, and one who leaves gets an empty list in
        // its place.
        Game.Unions.Joined += (union, lord) => SendReady(lord, Ready(union));
        Game.Unions.Left += (_, lord) => SendReady(lord, []);
    }

    public override void Enter(Player player)
    {
        if (Game.Unions.Of(player) is { } union)
            SendReady(player, Ready(union));
    }

    // ---- what is known ----

    UnionScienceInfo? Level(int science, int level) => Game.Tables.unionScienceDic.GetValueOrDefault(new(science, level));
    public UnionScienceInfo? Known(Union union, int science) => Level(science, union.LevelOf(science));
    /// <summary>
    /// Null when the tables have no higher level, which is how the rest of the code recognizes a
    /// finished science.
    /// </summary>
    public UnionScienceInfo? Next(Union union, int science) => Level(science, union.LevelOf(science) + 1);
    /// <summary>
    /// Gives 0 if the tables have no row for the present level, so Unions.PlacesIn can add it as it
    /// is.
    /// </summary>
    public float ValueOf(Union union, int science) => Known(union, science)?.FunNum ?? 0;

    /// <summary>
    /// Sciences that have points but no row for their level yield null in Known and drop out
    /// through OfType.
    /// </summary>
    public override IEnumerable<Bonus> BonusesOf(Player player) => Game.Unions.Of(player) is { } union
        ? union.Sciences.Keys.Select(id => Known(union, id)).OfType<UnionScienceInfo>().SelectMany(info => Bonuses.Named(info.FunName, info.FunNum))
        : [];

    // ---- points ----

    /// <summary>The next level of a science, if it takes donations now.</summary>
    public UnionScienceInfo? Open(Union union, int science) =>
        Next(union, science) is { } next && union.Research?.Science != science && union.PointsOf(science) < next.NeedPoints
        && next.LvToNowNeedScience.TrueForAll(need => union.LevelOf(need.id) >= need.lv) ? next : null;

    /// <summary>Those whose points are full, and which wait for an officer.</summary>
    public List<int> Ready(Union union) =>
        [.. union.Sciences.Keys.Where(id => union.Research?.Science != id && union.PointsOf(id) >= Next(union, id)?.NeedPoints)];

    /// <summary>
    /// The caller passes the level that comes next for this union, since both the entry and the
    /// limit are taken from it.
    /// </summary>
    public void AddPoints(Union union, UnionScienceInfo next, int points)
    {
        union.Sciences.TryAdd(next.Id, new());
        var science = union.Sciences[next.Id];
        // Points beyond the need are lost: with 95 of 100, a gift of 10 leaves 100.
        science.Points = Math.Min(next.NeedPoints, science.Points + points);
        if (science.Points == next.NeedPoints)
            PushReady(union);
    }

    public void SetMain(Player player, int science)
    {
        // 0 clears the choice. Any other id must have a first level in the tables.
        if (Game.Unions.Allowing(player, UnionRights.ChooseScience) is not { } union
            || Refuses(player, science != 0 && Level(science, 1) == null ? "{无效的设置}" : null))
            return;
        union.MainScience = science;
        player.Send("SCLogic_SetMainScienceBack", science);
    }

    // ---- research ----

    static (int Resource, int Amount)[] CostOf(UnionScienceInfo level) =>
        [(PropIds.Food, level.NeedFoodCount), (PropIds.Wood, level.NeedWoodCount), (PropIds.Stone, level.NeedStoneCount), (PropIds.Iron, level.NeedIronCount)];

    /// <summary>Why this research can't start now; null when it can.</summary>
    public string? Obstacle(Union union, int science) =>
        union.Research != null ? "{联盟已有科技在研究}"
        : Next(union, science) is not { } next || union.PointsOf(science) < next.NeedPoints ? "{该科技还不能研究}"
        : CostOf(next).Any(cost => union.Stored(cost.Resource) < cost.Amount) ? "{联盟资源不足}"
        : union.Points < next.NeedUnionIntegral ? "{联盟积分不足}"
        : null;

    void Research(Player player, Union union, int science)
    {
        if (Refuses(player, Obstacle(union, science)))
        {
            SendTree(player, union);    // another officer may have been quicker
            return;
        }
        Start(union, science, Game.Clock.Now);
        var reply = player.Message("SCLogic_UpUnionScienceBack");
        reply.AddInt(science);
        reply.AddLong(Game.Clock.SecondsTo(union.Research!.End));
        player.Send(reply);
    }

    /// <summary>
    /// Checks nothing itself: the caller must have seen Obstacle return null, or the stores could
    /// go below zero. The end counts from the time passed in, which needn't be now.
    /// </summary>
    public void Start(Union union, int science, DateTime at)
    {
        var next = Next(union, science)!;
        foreach (var (resource, amount) in CostOf(next))
            union.Stores[resource] = union.Stored(resource) - amount;
        union.Points -= next.NeedUnionIntegral;
        union.Research = new(science, at.AddSeconds(next.NeedTime));
        // Has to follow the assignment of Research, because Ready leaves out the science being
        // researched.
        PushReady(union);
        Game.Unions.Online(union).ForEach(member => SendTree(member, union));     // an open tree begins to count down
    }

    /// <summary>Ends the research, if its time is up by then.</summary>
    public void Finish(Union union, DateTime until)
    {
        // Passes the end through EndOf, as Unions.SettleWorld does with its times, so that one set
        // by a clock that ran ahead doesn't hold the research up.
        if (union.Research is { } running && Next(union, running.Science) is { } next)
            union.Research = running with { End = Game.Clock.EndOf(running.End, next.NeedTime) };
        // An end exactly at until counts as reached.
        if (union.Research is not { } research || research.End > until)
            return;
        // Cleared before the level is looked up, so a research whose level is no longer in the
        // tables can't block the slot.
        union.Research = null;
        if (Next(union, research.Science) is not { } learnt)
            return;
        union.Sciences[learnt.Id] = new() { Level = learnt.Lv };
        // The new level is stored by now, so Next asks for the one above it. At the top, donations
        // have nowhere to go and the choice is dropped.
        if (union.MainScience == learnt.Id && Next(union, learnt.Id) == null)
            union.MainScience = 0;
        // Log and gifts get the time when the research ended, which may lie well before now.
        Game.Unions.Log(union, Finished(learnt), research.End);
        Game.UnionGifts.ForResearch(union, learnt, research.End);
    }

    public static string Finished(UnionScienceInfo level) => $"{{联盟研究完成}}: {level.ScienceName} {{等级}}{level.Lv}";

    // ---- what members are told ----

    void PushReady(Union union) => Game.Unions.Push(union, "SCPart_UnionSienceLvListBack", message => message.AddIds(Ready(union)));
    /// <summary>
    /// The count goes before the ids: 3 and 7 are sent as 2, 3, 7, and an empty list as 0.
    /// </summary>
    static void SendReady(Player player, List<int> ready) => player.Send("SCLogic_UnionSienceLvListBack", [ready.Count, .. ready]);

    public void SendTree(Player player, Union union)
    {
        var message = player.Message("SCLogic_GetUnionScienceBack");
        message.AddInt(union.MainScience);
        message.AddList(union.Sciences, science =>
        {
            message.AddInts(science.Key, science.Value.Level, science.Value.Points);
            // Only the science being researched gets seconds left; the others get 0.
            message.AddLong(union.Research?.Science == science.Key ? Game.Clock.SecondsTo(union.Research.End) : 0);
        });
        player.Send(message);
    }
}
