using System.Text.Json.Serialization;

namespace Marrowgate.Shared;

/// <summary>A hero that the player owns.</summary>
public sealed class Hero
{
    public int HeroId;
    public int Lock;
    public int HeroNum;
    public int HeroLv = 1;
    public int AdvLv;
    public int CurrentExp, UpExp;
    public int SoldierT, SoldierLv, SoldierCount;
    public int MinorWoundCount;
    public int AD, DEF, DMG, SP;
    public int AddPointAD, AddPointDEF, AddPointDmg, AddPointSp;
    public int ReMainPoint;
    public int TroopsNum;
    /// <summary>Place in the troop; 1 leads it.</summary>
    public int FightPOSNum;
    public int IsJJC;
    public int IsStudy;
    public List<HeroSkill> HeroSkillList = [];
    public List<int> HeroEquipList = [];
}

public sealed class HeroSkill
{
    public int Lock;
    public int ST;
    public int SNum;
    public int SLv;
}

/// <summary>A book of skill.</summary>
public sealed class StoreSkill
{
    public int ST;
    public int SNum;
    public int ResearchPro;
    public int UseCount, MaxUseCount;
}

/// <summary>Soldiers of one type, level and state: 1 ready, 2 in training, 3 wounded, 4 being healed, 5 being upgraded.</summary>
public sealed class StoreSoldier
{
    public int SoldierT;
    public int SoldierLv;
    public int SoldierState;
    public int SoldierCount;
    /// <summary>Seconds left now of their training, upgrade or cure.</summary>
    [JsonIgnore] public long ReMainTime { get => left.Seconds; set => left = new(value); }
    TimeLeft left;
    public int AllTime;

    public bool IsReady() => SoldierState == 1;
    public bool IsWounded() => SoldierState == 3;
    public bool IsUpgrading() => SoldierState == 5;
    /// <summary>In training, or being upgraded.</summary>
    public bool IsInBarracks() => SoldierState is 2 or 5;
    public bool IsHealing() => SoldierState == 4;
}

/// <summary>One kind of load that a troop carries.</summary>
public sealed class CarryObj
{
    public int ObjType;
    public int ObjCount;
}
