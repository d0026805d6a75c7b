using System.Collections.Immutable;
using System.Xml;

namespace Marrowgate.Shared;

/// <summary>
/// The static data of the game: what the 36 table files say about words, items, heroes, buildings and so on.
/// Filled once by <see cref="Read"/> and only read afterwards. The readers of the tables are in Readers/.
/// </summary>
public sealed partial class Tables
{
    // Texts
    public readonly Dictionary<string, Language> LanguageDic = [];
    public readonly Dictionary<int, Language> LanguageDic2 = [];
    public readonly Dictionary<string, string> EmojiDic = [];
    public readonly Dictionary<int, string> BuffStatisticsDic = [];
    public readonly List<IntroduceInfo> inroduces = [];
    public readonly List<string> GameTipsList = [];

    // Items
    public readonly Dictionary<int, PropInfo> PropInfoDic = [];
    public readonly Dictionary<int, EquipInfo> EquipInfoDic = [];
    public readonly List<SmithyPropInfo> smithyPropInfos = [];

    // Heroes and soldiers
    public readonly Dictionary<int, HeroInfo> HeroInfoDic = [];
    public readonly Dictionary<int, HeroDes> HeroDesDic = [];
    public readonly Dictionary<string, SoldierInfo> SoldierInfoDic = [];
    public readonly Dictionary<string, SkillInfo> SkillInfoDic = [];
    public readonly List<TroopsEffectInfo> TroopsEffectList = [];
    public readonly List<TrooopsRecommendInfo> TrooopsRecommendList = [];

    // The city
    public readonly Dictionary<int, BuildInfo> bulidDic = [];
    public readonly Dictionary<string, BuildNeed> buildneedDic = [];
    public readonly Dictionary<int, DecBuildNeed> DecBuildNeedDic = [];
    public readonly List<BuildInfoDes> BuildInfoDic = [];
    public readonly Dictionary<int, string> BuildUnLockInfo = [];
    public readonly Dictionary<int, CitySkinInfo> CitySkinDic = [];

    // Sciences
    public readonly List<ScienceInfo> ScienceInfoList = [];
    public readonly List<UnionScienceInfo> unionScienceInfos = [];
    public readonly Dictionary<UnionScienceKey, UnionScienceInfo> unionScienceDic = [];
    public readonly List<UnionScienceInfo> unionType1Sciences = [];
    public readonly List<UnionScienceInfo> unionType2Sciences = [];
    public readonly List<UnionScienceInfo> unionType3Sciences = [];

    // Shops and VIP
    public readonly List<PayInfo> PayList = [];
    public readonly Dictionary<int, List<VIPBuff>> VipBuffDic = [];
    public readonly Dictionary<int, List<Prop>> VipFreeRewardDic = [];

    // Quests and activities
    public readonly List<Quests.Task> _PlayerMainTaskList = [];
    public readonly List<Quests.Task> _PlayerSideTaskList = [];
    public readonly List<Quests.Task> _PlayerDailyTaskList = [];
    public readonly List<ActivityInfo> activityInfoList = [];
    public readonly List<ActivityStore> activityStores = [];
    public readonly List<ActivityRank> activityRanks = [];

    // The world
    public readonly List<WorldMapLandFace> landFaces = [];
    public readonly List<TradeXmlGoodsInfo> goodsInfos = [];
    public readonly Dictionary<BTAIKey, BTAIInfo> btAiInfosDic = [];
    public readonly Dictionary<int, AIEquipInfo> aiEquipInfoDic = [];

    /// <summary>All groups of computer opponents of one type and difficulty, in their order.</summary>
    public List<BTAIInfo> Garrison(int type, int difficulty) =>
        [.. btAiInfosDic.Values.Where(row => (row.aiKey.type, row.aiKey.diffcult) == (type, difficulty)).OrderBy(row => row.aiKey.id)];

    /// <summary>Rows that were dropped because an earlier one has the same key, in the words for the log.</summary>
    public readonly List<string> Repeats = [];

    /// <summary>The files and what reads them, in the order in which they are fetched and read.</summary>
    static readonly ImmutableArray<(string Name, Action<Tables, TableRow> ReadRow)> Files =
    [
        ("Language", (tables, row) => tables.ReadLanguageXml(row)),
        ("PropInfo", (tables, row) => tables.ReadPropInfoXml(row)),
        ("EquipInfo", (tables, row) => tables.ReadEquipInfoXml(row)),
        ("Smithy", (tables, row) => tables.ReadSmithyPropInfoXml(row)),
        ("HeroInfo", (tables, row) => tables.ReadHeroInfoXml(row)),
        ("SoldierInfo", (tables, row) => tables.ReadSoldierInfoXml(row)),
        ("SkillInfo", (tables, row) => tables.ReadSkillInfoXml(row)),
        ("BuildInfo", (tables, row) => tables.ReadBuildInfoXml(row)),
        ("BuildNeed", (tables, row) => tables.ReadBuildNeedXml(row)),
        ("DecbuildNeed", (tables, row) => tables.ReadDecBuildNeedXml(row)),
        ("ScienceInfo", (tables, row) => tables.ReadScienceInfoXml(row)),
        ("BuildInfoDes", (tables, row) => tables.ReadBuildInfoDesXml(row)),
        ("BuildUnLockInfo", (tables, row) => tables.ReadBuildUnLockInfoXml(row)),
        ("Emoji", (tables, row) => tables.ReadEmojiXml(row)),
        ("BuffStatistics", (tables, row) => tables.ReadBuffStatisticsXml(row)),
        ("Pay", (tables, row) => tables.ReadPayXml(row)),
        ("UnionScience", (tables, row) => tables.ReadUnionScienceInfoXml(row)),
        ("Introduce", (tables, row) => tables.ReadIntroduceXml(row)),
        ("VIPBuffAndGift", (tables, row) => tables.ReadVIPBuffAndGiftXml(row)),
        ("CitySkin", (tables, row) => tables.ReadCitySkinXml(row)),
        ("MainQuests", (tables, row) => tables.ReadMainQuests(row)),
        ("SideQuests", (tables, row) => tables.ReadSideQuests(row)),
        ("DailyQuests", (tables, row) => tables.ReadDaliyQuests(row)),
        ("HeroDes", (tables, row) => tables.ReadHeroDes(row)),
        ("Tips", (tables, row) => tables.ReadTips(row)),
        ("TroopsEffect", (tables, row) => tables.ReadTroopsEffectXml(row)),
        ("TrooopsRecommend", (tables, row) => tables.ReadTrooopsRecommendXml(row)),
        ("Map", (tables, row) => tables.ReadMapXml(row)),
        ("Trade", (tables, row) => tables.ReadTradeXml(row)),
        ("RoutineActivity", (tables, row) => tables.ReadRoutineActivity(row)),
        ("FestivalActivity", (tables, row) => tables.ReadFestivalActivity(row)),
        ("ActivitiesStores", (tables, row) => tables.ReadActivityStore(row)),
        ("ActivitiesRanking", (tables, row) => tables.ReadActivityRank(row)),
        ("OpenServiceActivities", (tables, row) => tables.ReadOpenServiceActivities(row)),
        ("AiEquip", (tables, row) => tables.ReadAiEquipXml(row)),
        ("AiInfo", (tables, row) => tables.ReadAiInfoXml(row)),
    ];

    /// <summary>The names of the table files, without ".xml".</summary>
    public static readonly ImmutableArray<string> Names = [.. Files.Select(file => file.Name)];

    /// <summary>
    /// Reads all tables. <paramref name="open"/> is called on the caller's thread and gives a table's file by its name.
    /// </summary>
    /// <exception cref="TableException">A table is missing or broken; the message says which and why.</exception>
    public static Tables Read(Func<string, Stream> open)
    {
        // Taking the documents apart is nearly all of the work, so that is done side by side.
        var documents = Names.Select(name =>
        {
            var stream = Checked(name, () => open(name));
            return System.Threading.Tasks.Task.Run(() => TableFile.Read(stream));
        }).ToList();

        var tables = new Tables();
        foreach (var ((name, readRow), document) in Files.Zip(documents))
        {
            var number = 0;
            foreach (var row in Checked(name, () => document.GetAwaiter().GetResult()))
            {
                number++;
                try
                {
                    readRow(tables, row);
                }
                catch (FormatException error)
                {
                    throw new TableException(name, $"row {number}: {error.Message}", error);
                }
            }
        }
        tables.SortUnionSciences();
        return tables;
    }

    static T Checked<T>(string table, Func<T> step)
    {
        try
        {
            return step();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or XmlException or FormatException)
        {
            throw new TableException(table, error.Message, error);
        }
    }

    static void Add<TKey, T>(Dictionary<TKey, T> map, TKey key, T record) where TKey : notnull
    {
        if (!map.TryAdd(key, record))
            throw new FormatException($"{key} stands there twice");
    }
}
