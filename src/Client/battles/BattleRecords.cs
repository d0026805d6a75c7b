namespace Marrowgate.Client;

/// <summary>A hero shown in detail, as they stood in a battle.</summary>
public sealed class BTHeroInfo
{
    public int HeroNum, AttackCount, DefenseCount, DamgeCount, SpeedCount;
    public int AddAttackCount, AddDefenseCount, AddDamgeCount, AddSpeedCount;
    public List<BTSkillInfo> bTSkillInfos = [];
    public List<int> equipIds = [];
}

public sealed class BTSkillInfo
{
    public int skillType, skillNum, skillLv, skillLock;

    public BTSkillKey key => new(skillType, skillNum);
}

/// <summary>A room in which a team meets before it fights.</summary>
public sealed class RoomInfo
{
    public int FBID, hardLevel, id;
    public string name = "", passworld = "", fbName = "";
    public int nowPlayer, maxPlayer;
    public List<FBPlayerInfo> fBPlayers = [];
}

public sealed class FBPlayerInfo
{
    public int isMaster;
    public ulong playerID;
    public string playerName = "", unionName = "";
    public int headID, frameID;
    public long power;
    public int onLine;
    /// <summary>How many heroes are ready; 0: the player is not.</summary>
    public int isReady;
    public List<int> herosID = [];
}

/// <summary>One condition for a star.</summary>
public sealed class StarLvDes
{
    public int StarState;
    public string Des = "";
}
