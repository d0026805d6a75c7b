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

    // ---- all that changes, as it follows the hero's numbers ----

    public void ReadValues(ProtocolBytes p)
    {
        (HeroLv, AdvLv, CurrentExp, UpExp) = (p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt());
        ReadSoldiers(p);
        (MinorWoundCount, AD, DEF, DMG, SP) = (p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt());
        (AddPointAD, AddPointDEF, AddPointDmg, AddPointSp, ReMainPoint) = (p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt());
        (TroopsNum, FightPOSNum) = (p.GetInt(), p.GetInt());
    }

    public void WriteValues(ProtocolBytes p)
    {
        p.AddInts(HeroLv, AdvLv, CurrentExp, UpExp);
        WriteSoldiers(p);
        p.AddInts(MinorWoundCount, AD, DEF, DMG, SP);
        p.AddInts(AddPointAD, AddPointDEF, AddPointDmg, AddPointSp, ReMainPoint);
        p.AddInts(TroopsNum, FightPOSNum);
    }

    void ReadSoldiers(ProtocolBytes p) => (SoldierT, SoldierLv, SoldierCount) = (p.GetInt(), p.GetInt(), p.GetInt());
    void WriteSoldiers(ProtocolBytes p) => p.AddInts(SoldierT, SoldierLv, SoldierCount);

    // ---- in another lord's team of the arena; a place without a hero is a 0 ----

    public static Hero? ReadRival(ProtocolBytes p)
    {
        int number = p.GetInt();
        if (number == 0)
            return null;
        var hero = new Hero { HeroNum = number, HeroLv = p.GetInt(), AdvLv = p.GetInt() };
        hero.ReadSoldiers(p);
        return hero;
    }

    public void WriteRival(ProtocolBytes p)
    {
        p.AddInts(HeroNum, HeroLv, AdvLv);
        WriteSoldiers(p);
    }

    // ---- in a troop that was shared in a chat ----

    public static Hero ReadShared(ProtocolBytes p)
    {
        var hero = new Hero { HeroNum = p.GetInt(), FightPOSNum = p.GetInt(), AdvLv = p.GetInt(), HeroLv = p.GetInt() };
        hero.ReadSoldiers(p);
        hero.HeroSkillList = HeroSkill.ReadList(p);
        return hero;
    }

    public void WriteShared(ProtocolBytes p)
    {
        p.AddInts(HeroNum, FightPOSNum, AdvLv, HeroLv);
        WriteSoldiers(p);
        HeroSkill.WriteList(p, HeroSkillList);
    }
}

public sealed class HeroSkill
{
    public int Lock;
    public int ST;
    public int SNum;
    public int SLv;

    const int Bytes = 16;

    public static HeroSkill Read(ProtocolBytes p) => new() { Lock = p.GetInt(), ST = p.GetInt(), SNum = p.GetInt(), SLv = p.GetInt() };
    public void Write(ProtocolBytes p) => p.AddInts(Lock, ST, SNum, SLv);

    public static List<HeroSkill> ReadList(ProtocolBytes p) => p.GetList(Bytes, Read);
    public static void WriteList(ProtocolBytes p, List<HeroSkill> skills) => p.AddList(skills, skill => skill.Write(p));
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
