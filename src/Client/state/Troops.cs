using System.Numerics;

namespace Marrowgate.Client;

/// <summary>What the troops of a player and those on the maps can both tell.</summary>
public interface ITroops
{
    int GetMasterHeroNum();
    int GetSoilderCount();
    int GetMinorWoundCount();
    int GetMaxTroopSoilderCount();
    int GetMasterSoilderType();
    int GetTroopState();
    int GetMasterSoilderLv();
}

/// <summary>One of the player's troops. Its heroes are those of the player that carry its number.</summary>
public sealed class Troops : ITroops
{
    public int TroopsNum;
    public Vector2 Post;
    public int TroopsState;
    public int Weight, MaxWeight;
    public List<CarryObj> CarryObjList = [];

    public List<Hero> GetTroopsHeroList() => Player.Instance.HeroList.FindAll(h => h.TroopsNum == TroopsNum);

    Hero? Master
    {
        get
        {
            foreach (var hero in Player.Instance.HeroList)      // no garbage: screens ask in every frame
                if (hero.TroopsNum == TroopsNum && hero.FightPOSNum == 1)
                    return hero;
            return null;
        }
    }

    public int GetMasterHeroId() => Master?.HeroId ?? 0;
    public int GetMasterHeroNum() => Master?.HeroNum ?? 0;
    public int GetMasterSoilderCount() => Master?.SoldierCount ?? 0;
    public int GetSoilderCount() => GetTroopsHeroList().Sum(h => h.SoldierCount);
    public int GetMinorWoundCount() => GetTroopsHeroList().Sum(h => h.MinorWoundCount);
    public int GetMaxTroopSoilderCount() => GetTroopsHeroList().Sum(h => Function.Instance.RetHeroMaxSolider(h.HeroLv, h.AdvLv));
    public int GetMasterSoilderType() => Master?.SoldierT ?? 1;
    public int GetMasterSoilderLv() => Master?.SoldierLv ?? 1;
    public int GetTroopState() => TroopsState;
}
