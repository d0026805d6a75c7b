using System.Text.Json.Serialization;

namespace Marrowgate.Shared;

public enum BuildTypeEnum
{
    ShiZhengTing = 1,   // city hall
    ChengMen,   // city gate
    JingJieTa,   // watchtower
    NongChang,   // farm
    FaMuChang,   // lumber yard
    CaiShiChang,   // quarry
    TieKuang,   // iron mine
    CangKu,   // warehouse
    LianMengZhongXin,   // union hall
    JuMinLou,   // residence
    XueYuan,   // academy
    ShangZhan,   // transport depot
    BuBingYing,   // infantry barracks
    BaChang,   // archery range
    MaJiu,   // stable
    JiXieChang,   // siege workshop
    YiYuan,   // hospital
    JiuGuan,   // tavern
    ChiHouYingDi,   // scout post
    ShangDian,   // shop
    YiZhan,   // trading post
    TieJiangPu,   // smithy
    TuShuGuan,   // library
    JiNianBei = 103,   // monument
    GongGaoPai = 104,   // notice board
    YingHang = 106,   // bank
    JiaoTang = 108,   // church
    GeJuYuan = 109,   // opera house
}

/// <summary>A building of the player's city.</summary>
public sealed class Build
{
    public int BulidId;
    public BuildTypeEnum BulidType;
    public int BulidLv;
    /// <summary>
    /// Seconds left now of the running upgrade; 0 when there is none. One that is overdue, which a server may tell below 0, is in its
    /// last second: at its end the server is asked.
    /// </summary>
    public long UpReMainTime { get => left.Seconds; set => left = new(value == 0 ? 0 : Math.Max(1, value)); }
    TimeLeft left;
    /// <summary>Whether the union can still help with it.</summary>
    public int CanHelp;
    /// <summary>Its cell.</summary>
    public Vector2Int Post;
    /// <summary>Seconds that the running upgrade takes in all.</summary>
    public int AllTime;
}

/// <summary>A kind of decoration: how many were bought, and where they stand.</summary>
public sealed class DecBuild
{
    public int DecType;
    public int BuyCount;
    public List<Vector2Int> POSList = [];
}

public sealed class Science
{
    public int Num;
    public int Lv;
    /// <summary>Seconds left now of the running research.</summary>
    [JsonIgnore] public long UpReMainTime { get => left.Seconds; set => left = new(value); }
    TimeLeft left;
    public int CanHelp;
    public int AllTime;
}
