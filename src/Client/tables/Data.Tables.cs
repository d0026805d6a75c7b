/*
 * Gives the rest of the program the game's tables under short names of Data. Each property but one
 * asks the current Tables object anew on every access, so a single assignment to Tables, as XML
 * makes after reading, switches them together. Until then they lead to the Tables object created
 * here.
 */
namespace Marrowgate.Client;

public sealed partial class Data
{
    /// <summary>What the table files say. Replaced as a whole when they have been read.</summary>
    public Tables Tables = new();

    /// <summary>
    /// The table itself is handed out, not a copy: a change made by one caller is seen by the
    /// others, and a caller who keeps the reference stays with the old set after Tables has been
    /// replaced.
    /// </summary>
    public Dictionary<string, Language> LanguageDic => Tables.LanguageDic;
    public Dictionary<int, Language> LanguageDic2 => Tables.LanguageDic2;
    public Dictionary<string, string> EmojiDic => Tables.EmojiDic;
    public Dictionary<int, string> BuffStatisticsDic => Tables.BuffStatisticsDic;
    public List<IntroduceInfo> inroduces => Tables.inroduces;
    public List<string> GameTipsList => Tables.GameTipsList;
    public Dictionary<int, PropInfo> PropInfoDic => Tables.PropInfoDic;
    public Dictionary<int, EquipInfo> EquipInfoDic => Tables.EquipInfoDic;
    public List<SmithyPropInfo> smithyPropInfos => Tables.smithyPropInfos;
    public Dictionary<int, HeroInfo> HeroInfoDic => Tables.HeroInfoDic;
    public Dictionary<int, HeroDes> HeroDesDic => Tables.HeroDesDic;
    public Dictionary<string, SoldierInfo> SoldierInfoDic => Tables.SoldierInfoDic;
    public Dictionary<string, SkillInfo> SkillInfoDic => Tables.SkillInfoDic;
    public List<TroopsEffectInfo> TroopsEffectList => Tables.TroopsEffectList;
    public List<TrooopsRecommendInfo> TrooopsRecommendList => Tables.TrooopsRecommendList;
    public Dictionary<int, BuildInfo> bulidDic => Tables.bulidDic;
    public Dictionary<string, BuildNeed> buildneedDic => Tables.buildneedDic;
    public Dictionary<int, DecBuildNeed> DecBuildNeedDic => Tables.DecBuildNeedDic;
    /// <summary>
    /// A list in spite of its name: it has no keys, so an entry must be searched for or taken by
    /// position.
    /// </summary>
    public List<BuildInfoDes> BuildInfoDic => Tables.BuildInfoDic;
    public Dictionary<int, string> BuildUnLockInfo => Tables.BuildUnLockInfo;
    public Dictionary<int, CitySkinInfo> CitySkinDic => Tables.CitySkinDic;
    public List<ScienceInfo> ScienceInfoList => Tables.ScienceInfoList;
    public List<UnionScienceInfo> unionScienceInfos => Tables.unionScienceInfos;
    public Dictionary<UnionScienceKey, UnionScienceInfo> unionScienceDic => Tables.unionScienceDic;
    public List<UnionScienceInfo> unionType1Sciences => Tables.unionType1Sciences;
    public List<UnionScienceInfo> unionType2Sciences => Tables.unionType2Sciences;
    public List<UnionScienceInfo> unionType3Sciences => Tables.unionType3Sciences;
    public List<PayInfo> PayList => Tables.PayList;
    /// <summary>
    /// As with any dictionary, the indexer throws for a key that isn't there; TryGetValue is the
    /// way to ask when the key may be missing.
    /// </summary>
    public Dictionary<int, List<VIPBuff>> VipBuffDic => Tables.VipBuffDic;
    public Dictionary<int, List<Prop>> VipFreeRewardDic => Tables.VipFreeRewardDic;
    public List<ActivityInfo> activityInfoList => Tables.activityInfoList;
    public List<ActivityStore> activityStores => Tables.activityStores;
    public List<ActivityRank> activityRanks => Tables.activityRanks;
    /// <summary>
    /// The exception: it comes from MapSizeInfo and not from Tables, so replacing the tables
    /// doesn't touch it.
    /// </summary>
    public MapSizeInfo WorldMapSizeInfo => MapSizeInfo.World;
    public List<WorldMapLandFace> landFaces => Tables.landFaces;
    public List<TradeXmlGoodsInfo> goodsInfos => Tables.goodsInfos;
    public Dictionary<BTAIKey, BTAIInfo> btAiInfosDic => Tables.btAiInfosDic;
    public Dictionary<int, AIEquipInfo> aiEquipInfoDic => Tables.aiEquipInfoDic;
}
