namespace Marrowgate.Client;

// Rows of the tables and records of the player by number; null when there is none, unless it says otherwise.
public sealed partial class Function
{
    static Data Rows => Data.Instance;

    public PropInfo? GetPropInfo(int PropId) => Rows.PropInfoDic.GetValueOrDefault(PropId);
    public EquipInfo? GetEquipInfo(int EquipId) => Rows.EquipInfoDic.GetValueOrDefault(EquipId);
    public SoldierInfo? GetSoldierInfo(int type, int Lv) => Rows.SoldierInfoDic.GetValueOrDefault($"{type}_{Lv}");
    /// <summary>By kind and number: "2_15".</summary>
    public SkillInfo? GetSkillInfo(string Skillkey) => Rows.SkillInfoDic.GetValueOrDefault(Skillkey);
    public ScienceInfo? GetScienceInfo(int num, int Lv) => Rows.ScienceInfoList.Find(s => s.Num == num && s.Lv == Lv);
    public BuildNeed? GetBuildNeed(int BT, int BLv) => Rows.buildneedDic.GetValueOrDefault($"{BT}_{BLv}");
    public DecBuildNeed? GetDecBuildInfo(int DecType) => Rows.DecBuildNeedDic.GetValueOrDefault(DecType);
    public BuildInfoDes? GetBuildInfoDes(int Type, int Lv) => Rows.BuildInfoDic.Find(b => b.Type == Type && b.Lv == Lv);

    public BuildInfo? GetBulidInfo(int type)
    {
        if (Rows.bulidDic.TryGetValue(type, out var info))
            return info;
        Log.Note($"数据类型出错:{type}");
        return null;
    }

    public StoreSkill? GetStoreSkill(int type, int number) => Me.StoreSkillList.Find(book => book.ST == type && book.SNum == number);
    /// <summary>3 for a skill that the table lacks.</summary>
    public int GetSkillRare(StoreSkill s) => GetSkillInfo($"{s.ST}_{s.SNum}")?.Rare ?? 3;

    // ---- heroes ----

    /// <summary>Never null: an unknown hero gets a record of his own.</summary>
    public HeroInfo GetHeroInfo(int HeroNum)
    {
        if (Rows.HeroInfoDic.TryGetValue(HeroNum, out var info))
            return info;
        Log.Note("获取英雄详情失败，生成默认英雄信息！");
        return new() { HeroNum = 1, name = "未知英雄", type = 1, rare = 1, state = 1 };
    }

    /// <summary>0 for an unknown hero.</summary>
    public int GetHeroRare(int HeroNum) => KnownHero(HeroNum, "稀有度")?.rare ?? 0;
    /// <summary>His race; 0 for an unknown hero.</summary>
    public int GetHeroType(int HeroNum) => KnownHero(HeroNum, "种族")?.type ?? 0;

    static HeroInfo? KnownHero(int HeroNum, string wanted)
    {
        if (Rows.HeroInfoDic.TryGetValue(HeroNum, out var info))
            return info;
        Log.Error($"获取英雄{wanted}失败,不存在该英雄编号：{HeroNum}");
        return null;
    }

    /// <summary>The heroes that players can have.</summary>
    public List<HeroInfo> GetAllHeroInfo() => [.. Rows.HeroInfoDic.Values.Where(h => h.CanBeOwned)];

    /// <summary>type: 1 heads (size 2: the small ones), 2 cards (verhor 2: the other shape).</summary>
    public string GetArmyHeadImgPath(int herodId, int type, int size, int verhor)
    {
        string icon = Rows.HeroInfoDic.TryGetValue(herodId, out var info) ? info.icon : "0";
        string folder = (type, size, verhor) switch
        {
            (2, _, 2) => "HeroImg/Card_2/",
            (2, _, _) => "HeroImg/Card_1/",
            (1, not 2, _) => "ArmyHead/",
            _ => "ArmyHead_Min/",
        };
        return "Hero/" + folder + icon;
    }

    /// <summary>A hero's head as badges and rows show it.</summary>
    public static string SmallHead(int hero) => Instance.GetArmyHeadImgPath(hero, 1, 2, 1);

    // ---- the player's own ----

    public Hero? GetHero(int heroId) => Player.Instance.HeroList.Find(h => h.HeroId == heroId);
    public List<Build> GetBuildIngList() => Player.Instance.BuildList.FindAll(b => b.UpReMainTime > 0);
}
