using Marrowgate.Shared.Quests;
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

/// <summary>What the servers have told about the signed-in player. Only their messages change it.</summary>
public sealed class Player : SingleFile<Player>
{
    static Player() => TimeLeft.Clock = () => Clock.Now;

    public ulong UserId;
    public ulong AccountsID;
    public string PlayerName = "";
    public byte Regional;
    public short HeadImgNum, HeadBoxNum;
    public short ZoneId;
    public int UnionId;
    public string UnionName = "";
    public int MainCityFacade, CityWallFacade;
    public long FoodCount, WoodCount, StoneCount, IronCount;
    public long BoomValue, TroopPower, CultureValue;
    public int HasIdlePatrol, HasIdleMake, HasIdlePos;
    public int Gold;
    /// <summary>Rubies.</summary>
    public int Rubine;
    public int VIPExp, VIPUpExp, VIPLv;
    public int Vit, MaxVit;
    public int SkillExp;
    public int MaxHeroCount;

    public List<Hero> HeroList = [];
    public readonly List<Troops> TroopsList = [];
    public readonly List<Science> ScienceList = [];
    /// <summary>The bag. Resources never enter it.</summary>
    public readonly List<Prop> PropList = [];
    public readonly List<Build> BuildList = [];
    public readonly List<DecBuild> DecBuildList = [];
    public readonly List<StoreSkill> StoreSkillList = [];
    public readonly List<StoreSoldier> StoreSoldierList = [];

    public readonly List<Mail> MyMailList = [];
    public readonly List<Battlelog> BattleLogList = [];
    public readonly List<GatherInfo> PlayerGatherInfoList = [];
    /// <summary>The game server chosen at login.</summary>
    public ServerInfo LastServer = new();

    // Shown tasks, and the templates that the quest tables give for them.
    public readonly Dictionary<TaskKey, Task> PlayerTaskList = [];
    public readonly Dictionary<TaskKey, Task> PlayerDailyTaskList = [];
    public List<Task> _PlayerMainTaskList => Data.Instance.Tables._PlayerMainTaskList;
    public List<Task> _PlayerSideTaskList => Data.Instance.Tables._PlayerSideTaskList;
    public List<Task> _PlayerDailyTaskList => Data.Instance.Tables._PlayerDailyTaskList;
    public int ActiveValue;

    public string Account = "";
    /// <summary>As the login server gave it; kept in memory only.</summary>
    public string PassWord = "";
    public string ChannelUid = "";

    /// <summary>How many of a thing lie in the bag.</summary>
    public int CountOf(int prop) => PropList.Find(p => p.PropId == prop)?.PropCount ?? 0;

    public Troops? TroopOf(int number)
    {
        foreach (var troop in TroopsList)       // no garbage: screens ask in every frame
            if (troop.TroopsNum == number)
                return troop;
        return null;
    }

    /// <summary>The first of its type; of most there is only one.</summary>
    public Build? BuildOf(BuildTypeEnum type) => BuildList.Find(b => b.BulidType == type);

    /// <summary>The level of the city hall.</summary>
    public int PlayerLv() => BuildOf(BuildTypeEnum.ShiZhengTing)?.BulidLv ?? 1;
}
