using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<Science> Sciences { get; set; } = [];
}

public sealed partial class Game { public Academy Academy => The<Academy>(); }

/// <summary>Research, one science at a time.</summary>
public sealed class Academy(Game game) : Feature(game)
{
    const int Type = 11, ForTree = 1;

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
        list.AddInt(player.Sciences.Count);
        foreach (var science in player.Sciences)
        {
            list.AddInts(science.Num, science.Lv);
            list.AddLong(Game.CityWorks.SecondsLeft(WorkOn(player, science.Num)));
        }
        player.Send(list);
    }

    static CityWork? WorkOn(Player player, int science) => player.WorkAt(CityWork.Academy) is { } work && work.Science == science ? work : null;
    static int LevelOf(Player player, int science) => player.Sciences.Find(known => known.Num == science)?.Lv ?? 0;

    /// <summary>The next level of a science, if the player may study it now.</summary>
    ScienceInfo? Next(Player player, int science)
    {
        var academy = player.Buildings.Find(building => building.Type == Type)?.Level ?? 0;
        var next = Game.Tables.ScienceInfoList.Find(info => info.Num == science && info.Lv == LevelOf(player, science) + 1);
        return next != null && academy > 0 && academy >= next.NeedBuildLv && player.WorkAt(CityWork.Academy) == null
            && next.NeedScienceList.All(need => LevelOf(player, need.X) >= need.Y) ? next : null;
    }

    float Factor(Player player) => Game.Bonuses.TimeFactor(player, BuildingEffect.ResearchSpeed, Type);
    static Cost CostOf(ScienceInfo info) => new(info.NeedFood, info.NeedWood, info.NeedStone, info.NeedIron);

    void Study(Player player, int science)
    {
        if (Next(player, science) is not { } next || !Game.Treasury.Pay(player, CostOf(next), Asking.Science, science))
            return;
        Game.CityWorks.Start(player, CityWork.Academy, (int)(next.NeedTime * Factor(player)), science);
        SendState(player, science);
    }

    void StudyAtOnce(Player player, int science)
    {
        if (WorkOn(player, science) != null)
            Game.CityWorks.FinishForRubies(player, CityWork.Academy);
        else if (Next(player, science) is { } next && Game.Treasury.FinishForRubies(player, CostOf(next), (long)(next.NeedTime * Factor(player))))
            Learn(player, science);
    }

    public void Finish(Player player, CityWork work) => Learn(player, work.Science);

    void Learn(Player player, int science)
    {
        SendState(player, science);     // the client must know it before it can rise
        player.Sciences.Find(known => known.Num == science)!.Lv++;
        SendState(player, science);
        Game.Tasks.Did(player, $"study_{science}");
    }

    /// <summary>Announces the science when it is new, else what has changed about it.</summary>
    public void SendState(Player player, int num)
    {
        var isNew = !player.Sciences.Exists(known => known.Num == num);
        if (isNew)
            player.Sciences.Add(new Science { Num = num });
        var work = WorkOn(player, num);
        var message = player.Message(isNew ? "SCLogic_GetNewScience" : "SCLogic_UpdateScience");
        message.AddInts(num, LevelOf(player, num));
        message.AddLong(Game.CityWorks.SecondsLeft(work));
        message.AddInts(0, work?.Seconds ?? 0);
        player.Send(message);
    }

    void SendInfo(Player player, ProtocolBytes request)
    {
        var which = request.GetInt();
        var work = player.WorkAt(CityWork.Academy);
        var reply = player.Message(which == ForTree ? "SCLogic_GetTechInfo1" : "SCLogic_GetTechInfo2");
        if (which != ForTree)
            reply.AddFloat(Factor(player));
        reply.AddInt(work?.Science ?? 0);
        if (work != null)
        {
            reply.AddLong(Game.CityWorks.SecondsLeft(work));
            reply.AddInt(work.Seconds);
        }
        player.Send(reply);
    }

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
