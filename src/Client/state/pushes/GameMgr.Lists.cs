namespace Marrowgate.Client;

// What comes once, after the login: the player's values, then one whole list for each kind of record.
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
        proto.GetString();
        Me.UserId = proto.GetULong();
        Me.AccountsID = proto.GetULong();
        Me.PlayerName = proto.GetString();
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

    static (long Food, long Wood, long Stone, long Iron) ReadResources(ProtocolBytes proto) =>
        (proto.GetLong(), proto.GetLong(), proto.GetLong(), proto.GetLong());

    void OnHeroDateBack(ProtocolBytes proto)
    {
        Refill(Me.HeroList, proto, 26 * 4, p =>
        {
            var hero = ReadNewHero(p);
            hero.IsJJC = p.GetInt();
            hero.IsStudy = p.GetInt();
            hero.HeroSkillList = p.GetList(16, ReadSkill);
            hero.HeroEquipList = p.GetIds();
            return hero;
        });
        Function.Instance.SortHeroList();
    }

    void OnTroopsDateBack(ProtocolBytes proto) => Refill(Me.TroopsList, proto, 7 * 4, p => new Troops
    {
        TroopsNum = p.GetInt(), Post = new(p.GetFloat(), p.GetFloat()), TroopsState = p.GetInt(),
        Weight = p.GetInt(), MaxWeight = p.GetInt(), CarryObjList = p.GetList(8, ReadCarryObj),
    });

    void OnScienceDateBack(ProtocolBytes proto) => Refill(Me.ScienceList, proto, 16, p => new Science
    {
        Num = p.GetInt(), Lv = p.GetInt(), UpReMainTime = p.GetLong(),
    });

    void OnPropDateBack(ProtocolBytes proto) => Refill(Me.PropList, proto, 8, p => new Prop(p.GetInt(), p.GetInt()));

    void OnBuildDateBack(ProtocolBytes proto) => Refill(Me.BuildList, proto, 32, p => new Build
    {
        BulidId = p.GetInt(), BulidType = (BuildTypeEnum)p.GetInt(), BulidLv = p.GetInt(), CanHelp = p.GetInt(),
        Post = ReadCell(p), UpReMainTime = p.GetLong(),
    });

    void OnDecBuildInfoBack(ProtocolBytes proto) => Refill(Me.DecBuildList, proto, 12, p => new DecBuild
    {
        DecType = p.GetInt(), BuyCount = p.GetInt(), POSList = p.GetList(8, ReadCell),
    });

    void OnStoreSkillDateBack(ProtocolBytes proto) => Refill(Me.StoreSkillList, proto, 20, ReadStoreSkill);

    void OnStoreSoldierDateBack(ProtocolBytes proto) => Refill(Me.StoreSoldierList, proto, 16, ReadStoreSoldier);
}
