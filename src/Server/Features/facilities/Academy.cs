/*
 * Runs a player's research, from the request to the bonuses that come of it. Study checks the next
 * level with Next, takes the payment and starts a work at the academy; Finish gets that work and
 * hands its science to Learn, which raises the level. StudyAtOnce reaches the same end for rubies.
 * Levels live in Player.Sciences, the running research in the player's work at the academy, and
 * Change is the one place here that alters a level and reports it.
 */
using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>
    /// An entry may stand at level 0: it is added when research on a new science starts, before
    /// anything is learnt. Whoever asks whether a science is known must look at the level too.
    /// </summary>
    public List<Science> Sciences { get; set; } = [];
    /// <summary>What <see cref="Building.HasJustRisen"/> is for buildings; 0 for none.</summary>
    [JsonIgnore] public int RisenScience { get; set; }
}

public sealed partial class Game { public Academy Academy => The<Academy>(); }

/// <summary>Research, one science at a time.</summary>
public sealed class Academy(Game game) : Feature(game)
{
    const int Type = (int)BuildTypeEnum.XueYuan, ForTree = 1;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetTechInfo", SendInfo);
        on.On("CSLogic_StudyScience", (player, request) => Study(player, request.GetInt()));
        on.On("CSLogic_SpeedStudyCompleteOfRubine", (player, request) => StudyAtOnce(player, request.GetInt()));
        on.On("CSLogic_StudyScienceIsOk", (player, _) => Confirm(player));
    }

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_ScienceDateBack");
        list.AddList(player.Sciences, science =>
        {
            list.AddInts(science.Num, science.Lv);
            list.AddLong(Game.CityWorks.SecondsLeft(WorkOn(player, science.Num)));
        });
        player.Send(list);
    }

    /// <summary>
    /// The academy's work counts only for the science it is about; for the others this is null.
    /// </summary>
    static CityWork? WorkOn(Player player, int science) => player.WorkAt(CityWork.Academy) is { } work && work.Science == science ? work : null;
    /// <summary>
    /// A science without an entry counts as level 0, so its next level is 1.
    /// </summary>
    static int LevelOf(Player player, int science) => player.Sciences.Find(known => known.Num == science)?.Lv ?? 0;

    // ---- what sciences give ----

    Dictionary<(int Num, int Lv), ScienceInfo> Levels => field ??= Game.Tables.ScienceInfoList.ToDictionary(info => (info.Num, info.Lv));

    /// <summary>The level that each science has reached. Its values are totals: they include those of the levels below.</summary>
    IEnumerable<ScienceInfo> Known(Player player) => player.Sciences.Select(science => Levels.GetValueOrDefault((science.Num, science.Lv))).OfType<ScienceInfo>();

    /// <summary>
    /// Because the values are totals, only the row of the level reached counts; adding lower rows
    /// would count them twice. Known skips a science whose level has no row.
    /// </summary>
    public override IEnumerable<Bonus> BonusesOf(Player player) => Known(player).SelectMany(info => Bonuses.Named(info.FunDes, info.FunValue));

    public long CultureOf(Player player) => Known(player).Sum(info => (long)info.Power);

    // ---- research ----

    /// <summary>The next level of a science, if the player may study it now. If not, they are told why.</summary>
    ScienceInfo? Next(Player player, int science)
    {
        // A science at level 3 looks up the row for level 4. No row means that the science is at
        // its top or doesn't exist, and Obstacle refuses both alike.
        var next = Levels.GetValueOrDefault((science, LevelOf(player, science) + 1));
        return Refuses(player, Obstacle(player, next)) ? null : next;
    }

    /// <summary>
    /// The first obstacle found is the one the player hears of. The missing row has to come first,
    /// since the later checks read it.
    /// </summary>
    static string? Obstacle(Player player, ScienceInfo? next)
    {
        if (next is null)
            return "{这项科技无法继续研究}";
        if (player.WorkAt(CityWork.Academy) is { } work)
            return work.Science == next.Num ? "{这项科技已在研究中}" : "{学院正在研究另一项科技}";
        // At least level 1 is asked for, so a row that needs level 0 still requires an academy.
        if (player.LevelOf(BuildTypeEnum.XueYuan) < Math.Max(1, next.NeedBuildLv))
            return "{请先升级学院}";
        // X is the number of a required science and Y the level it must have reached. One that
        // falls short is enough to refuse.
        return next.NeedScienceList.Exists(need => LevelOf(player, need.X) < need.Y) ? "{请先研究前置科技}" : null;
    }

    float Factor(Player player) => Game.Bonuses.TimeFactor(player, BuildingEffect.ResearchSpeed, Type);
    static Cost CostOf(ScienceInfo info) => new(info.NeedFood, info.NeedWood, info.NeedStone, info.NeedIron);

    void Study(Player player, int science)
    {
        // Payment comes last, so a refused request costs nothing and no work starts unpaid.
        if (Next(player, science) is not { } next || !Game.Treasury.Pay(player, CostOf(next), Asking.Science, science))
            return;
        // The cast drops fractions: 125 seconds at a factor of 0.75 are 93.75 and become 93.
        Game.CityWorks.Start(player, CityWork.Academy, (int)(next.NeedTime * Factor(player)), science);
        SendState(player, science);
    }

    /// <summary>
    /// Research that is already running is finished through its work. Otherwise the next level is
    /// bought whole, cost and time together, and learnt without any work.
    /// </summary>
    void StudyAtOnce(Player player, int science)
    {
        // The RisenScience check below stops a request that arrives just after the science rose:
        // without it, the player would pay for the level after that one. SendInfo lifts the block.
        if (WorkOn(player, science) != null)
            Game.CityWorks.FinishForRubies(player, CityWork.Academy);
        else if (!Refuses(player, player.RisenScience == science ? AlreadyDone : null) && Next(player, science) is { } next
            && Game.Treasury.FinishForRubies(player, CostOf(next), (long)(next.NeedTime * Factor(player))))
            Learn(player, science);
    }

    public void Finish(Player player, CityWork work) => Learn(player, work.Science);

    void Learn(Player player, int science)
    {
        // Remembered until the client asks for the academy's own info, so that StudyAtOnce can
        // tell a late request from a new one.
        player.RisenScience = science;
        Change(player, science, levels: 1);
        Game.Tasks.Did(player, $"study_{science}");
    }

    // ---- what the client is told ----

    public void SendState(Player player, int num) => Change(player, num, levels: 0);

    /// <summary>
    /// Announces the science when it is new, else what has changed about it. A level that is gained comes in one message with the
    /// end of its research: between two, the client would offer that level again.
    /// </summary>
    void Change(Player player, int num, int levels)
    {
        // Has to be read before the entry is added, as it also picks the message below. With
        // levels at 0 a new science is entered and announced at level 0.
        var isNew = !player.Sciences.Exists(known => known.Num == num);
        if (isNew)
            player.Sciences.Add(new Science { Num = num });
        player.Sciences.Find(known => known.Num == num)!.Lv += levels;
        // Reads the work as it stands now. For the message to show the research as ended, a
        // finished work must have left the academy before Learn gets here.
        var work = WorkOn(player, num);
        var message = player.Message(isNew ? "SCLogic_GetNewScience" : "SCLogic_UpdateScience");
        message.AddInts(num, LevelOf(player, num));
        message.AddLong(Game.CityWorks.SecondsLeft(work));
        message.AddInts(Helps.Flag(work?.Help), work?.Seconds ?? 0);
        player.Send(message);
    }

    /// <summary>
    /// Two replies share this request. The one for the tree leaves out the time factor; the other
    /// starts with it and clears RisenScience, which allows the next purchase.
    /// </summary>
    void SendInfo(Player player, ProtocolBytes request)
    {
        var which = request.GetInt();
        var work = player.WorkAt(CityWork.Academy);
        var reply = player.Message(which == ForTree ? "SCLogic_GetTechInfo1" : "SCLogic_GetTechInfo2");
        if (which != ForTree)
        {
            reply.AddFloat(Factor(player));
            player.RisenScience = 0;
        }
        // A 0 says that nothing is being studied, and then the two times are not sent at all.
        reply.AddInt(work?.Science ?? 0);
        if (work != null)
        {
            reply.AddLong(Game.CityWorks.SecondsLeft(work));
            reply.AddInt(work.Seconds);
        }
        player.Send(reply);
    }

    /// <summary>
    /// Changes nothing: it reports which science is still running, or 0, and the time left, then
    /// has the work's times sent again.
    /// </summary>
    void Confirm(Player player)
    {
        var work = player.WorkAt(CityWork.Academy);
        var reply = player.Message("SCLogic_StudyScienceIsOkBack");
        reply.AddInt(work?.Science ?? 0);
        reply.AddLong(Game.CityWorks.SecondsLeft(work));
        player.Send(reply);
        Game.CityWorks.SendTimes(player, CityWork.Academy);
    }
}
