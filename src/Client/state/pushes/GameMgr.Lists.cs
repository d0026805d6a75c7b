/*
 * Loads the player's own values and replaces the lists of heroes, troops, research, props,
 * buildings, decorations and stores. The list handlers pass Refill a callback that reads one
 * record and uses find to look for the object already known by its key. Reusing that object keeps
 * references held elsewhere valid, but it also overwrites the old values. Handlers that must
 * report changes therefore take a copy before Refill and compare or notify after it.
 */
namespace Marrowgate.Client;

// What comes after the login, and may come again: the player's values, then one whole list for each kind of record.
public sealed partial class GameMgr
{
    Push[] ListPushes =>
    [
        new("SCLogic_GetUserInfoBack", OnGetUserInfoBack, Whole: true),
        new("SCLogic_HeroDateBack", OnHeroDateBack),
        new("SCLogic_TroopsDateBack", OnTroopsDateBack),
        new("SCLogic_ScienceDateBack", OnScienceDateBack),
        new("SCLogic_PropDateBack", OnPropDateBack),
        new("SCLogic_BuildDateBack", OnBuildDateBack),
        new("SCLogic_DecBuildInfoBack", OnDecBuildInfoBack),
        new("SCLogic_StoreSkillDateBack", OnStoreSkillDateBack),
        new("SCLogic_StoreSoldierDateBack", OnStoreSoldierDateBack),
    ];

    void OnGetUserInfoBack(ProtocolBytes proto)
    {
        // This handler is registered as Whole and must step over a leading string before the user
        // id.
        proto.GetString();
        Me.UserId = proto.GetULong();
        Me.AccountsID = proto.GetULong();
        Me.PlayerName = proto.GetString();
        // Field widths differ here: one byte, then three shorts, then an int. Reading one with the
        // wrong width would shift the fields after it.
        Me.Regional = proto.GetByte();
        Me.HeadImgNum = proto.GetShort();
        Me.HeadBoxNum = proto.GetShort();
        Me.ZoneId = proto.GetShort();
        Me.UnionId = proto.GetInt();
        Me.UnionName = proto.GetString();
        Me.MainCityFacade = proto.GetInt();
        Me.CityWallFacade = proto.GetInt();
        (Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount) = ReadResources(proto);
        Me.BoomValue = proto.GetLong();
        Me.TroopPower = proto.GetLong();
        Me.CultureValue = proto.GetLong();
        Me.HasIdlePatrol = proto.GetInt();
        Me.HasIdleMake = proto.GetInt();
        Me.HasIdlePos = proto.GetInt();
        Me.Gold = proto.GetInt();
        Me.Rubine = proto.GetInt();
        Me.VIPExp = proto.GetInt();
        Me.VIPUpExp = proto.GetInt();
        Me.VIPLv = proto.GetInt();
        Me.MaxHeroCount = proto.GetInt();
        Me.Vit = proto.GetInt();
        Me.MaxVit = proto.GetInt();
        Me.SkillExp = proto.GetInt();
    }

    /// <summary>
    /// Tuple parts are evaluated from left to right, so the four longs are taken as food, wood,
    /// stone and iron.
    /// </summary>
    static (long Food, long Wood, long Stone, long Iron) ReadResources(ProtocolBytes proto) =>
        (proto.GetLong(), proto.GetLong(), proto.GetLong(), proto.GetLong());

    void OnHeroDateBack(ProtocolBytes proto)
    {
        var before = Me.HeroList.ConvertAll(LookOf);
        Refill(Me.HeroList, proto, 26 * 4, (p, find) =>
        {
            int id = p.GetInt();
            // A known hero is refreshed in place and an unknown id gets a new object; both receive
            // fresh skill and equipment lists.
            var hero = find(known => known.HeroId == id) ?? new() { HeroId = id };
            hero.Lock = p.GetInt();
            hero.HeroNum = p.GetInt();
            hero.ReadValues(p);
            hero.IsJJC = p.GetInt();
            hero.IsStudy = p.GetInt();
            hero.HeroSkillList = HeroSkill.ReadList(p);
            hero.HeroEquipList = p.GetIds();
            return hero;
        });
        Function.Instance.SortHeroList();
        TellHeroes(before);
        // Because surviving heroes keep their objects, Except leaves just the dropped ones. With
        // 7, 8 and 9 before and 7 and 9 in the push, TellGone gets 8.
        TellGone([.. before.Select(look => look.Hero).Except(Me.HeroList).Select(hero => hero.HeroId)]);
    }

    /// <summary>
    /// The 28 bytes are number, state and two weights at 4 each, 8 for the point and 4 for an empty
    /// load list.
    /// </summary>
    void OnTroopsDateBack(ProtocolBytes proto) => Refill(Me.TroopsList, proto, 7 * 4, (p, find) =>
    {
        int number = p.GetInt();
        var troops = find(known => known.TroopsNum == number) ?? new() { TroopsNum = number };
        troops.Post = p.GetPoint();
        troops.TroopsState = p.GetInt();
        troops.Weight = p.GetInt();
        troops.MaxWeight = p.GetInt();
        troops.CarryObjList = p.GetList(8, ReadCarryObj);
        return troops;
    });

    void OnScienceDateBack(ProtocolBytes proto) => Refill(Me.ScienceList, proto, 16, (p, find) =>
    {
        int number = p.GetInt();
        var science = find(known => known.Num == number) ?? new() { Num = number };
        science.Lv = p.GetInt();
        science.UpReMainTime = p.GetLong();
        return science;
    });

    void OnPropDateBack(ProtocolBytes proto)
    {
        // A copy of the list, not of the props: it remembers which stacks existed once Refill has
        // changed Me.PropList.
        var before = Me.PropList.ToList();
        Refill(Me.PropList, proto, 8, (p, find) =>
        {
            int id = p.GetInt();
            var prop = find(known => known.PropId == id) ?? new(id, 0);
            prop.PropCount = p.GetInt();
            return prop;
        });
        // Stacks missing from the push are set to zero, so that whoever still holds them sees none
        // left. With A 5 and B 2 before, and A 3 and C 1 in the push, B becomes 0 and the bag is
        // told of A, B and C, once each.
        foreach (var gone in before.Except(Me.PropList))
            gone.PropCount = 0;
        foreach (var prop in before.Union(Me.PropList))
            TellBag(prop);
    }

    void OnBuildDateBack(ProtocolBytes proto)
    {
        // The level is copied by value because Refill overwrites it in the same object.
        var before = Me.BuildList.ConvertAll(build => (Build: build, build.BulidLv));
        Refill(Me.BuildList, proto, 32, (p, find) =>
        {
            int id = p.GetInt();
            var build = find(known => known.BulidId == id) ?? new() { BulidId = id };
            build.BulidType = (BuildTypeEnum)p.GetInt();
            build.BulidLv = p.GetInt();
            build.CanHelp = p.GetInt();
            build.Post = ReadCell(p);
            build.UpReMainTime = p.GetLong();
            return build;
        });
        // Compares against the old level, so a building raised from 3 to 4 is told with 3.
        // Buildings new to the list are not in the copy, and dropped ones keep their level, so
        // neither is told.
        foreach (var (build, level) in before)
            if (build.BulidLv != level)
                TellBuilding(build, level);
    }

    /// <summary>
    /// There is one record per decoration type, holding the cells where it stands; the cell list is
    /// replaced as a whole.
    /// </summary>
    void OnDecBuildInfoBack(ProtocolBytes proto) => Refill(Me.DecBuildList, proto, 12, (p, find) =>
    {
        int type = p.GetInt();
        var decoration = find(known => known.DecType == type) ?? new() { DecType = type };
        decoration.BuyCount = p.GetInt();
        decoration.POSList = p.GetList(8, ReadCell);
        return decoration;
    });

    void OnStoreSkillDateBack(ProtocolBytes proto) => Refill(Me.StoreSkillList, proto, 20, (p, find) =>
    {
        // The key is made of two fields, ST and SNum, so the whole record is read first. For a
        // known book only the three progress values are copied and the fresh object is discarded.
        var told = ReadStoreSkill(p);
        if (find(book => book.ST == told.ST && book.SNum == told.SNum) is not { } known)
            return told;
        (known.ResearchPro, known.UseCount, known.MaxUseCount) = (told.ResearchPro, told.UseCount, told.MaxUseCount);
        return known;
    });

    void OnStoreSoldierDateBack(ProtocolBytes proto) => Refill(Me.StoreSoldierList, proto, 16, (p, find) =>
    {
        var told = ReadStoreSoldier(p);
        // Soldiers are the same stack only if type, level and state agree; then just the count is
        // taken over.
        if (find(Are(told.SoldierT, told.SoldierLv, told.SoldierState)) is not { } known)
            return told;
        known.SoldierCount = told.SoldierCount;
        return known;
    });
}
