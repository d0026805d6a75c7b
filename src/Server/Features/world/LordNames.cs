namespace Marrowgate.Server;

/// <summary>How invented lords and their unions are called, in the language that they speak.</summary>
public static class LordNames
{
    /// <param name="Neighbours">The three next to the player.</param>
    sealed record Names(string[] First, string[] Last, string Between, string[] Neighbours, string[] Unions);

    const int Step = 5;

    // The two lists' lengths share no factor, nor the second with the step, so no name comes twice.
    static readonly Names english = new(
        [
            "Alda", "Bram", "Cerys", "Dunstan", "Edda", "Fulke", "Greta", "Hob", "Ines", "Joren", "Kestrel", "Lowri", "Merrin", "Nye", "Odile",
            "Piers", "Quenna", "Rolf", "Sable", "Tamsin", "Ulric", "Vesna", "Wystan",
        ],
        ["Ashby", "Brack", "Crowe", "Dray", "Elmet", "Frost", "Garrow", "Hale", "Ketter", "Marsh", "Pike", "Rook", "Thorne"], " ",
        ["Isolde Fen", "Barnaby Holt", "Old Elm"], ["Iron Oath", "Hill and River", "Lantern Road", "Windward House", "Old Mill"]);

    static readonly Dictionary<string, Names> byLanguage = new()
    {
        ["zh-CN"] = new(
            ["青崖", "北渡", "南山", "白鹿", "长亭", "寒江", "松间", "云岭", "石桥", "东篱", "晚枫", "落雁", "听雨", "西洲", "孤山", "沧浪", "归燕"],
            ["客", "樵夫", "居士", "小将", "旧人", "渔翁", "铁匠", "书生", "游侠", "牧歌", "掌柜", "老兵", "阿九"], "", ["苇塘月", "霍老三", "老榆"],
            ["铁誓盟", "山河同盟", "灯火商路", "听风阁", "老磨坊"]),
        ["zh-TW"] = new(
            ["青崖", "北渡", "南山", "白鹿", "長亭", "寒江", "松間", "雲嶺", "石橋", "東籬", "晚楓", "落雁", "聽雨", "西洲", "孤山", "滄浪", "歸燕"],
            ["客", "樵夫", "居士", "小將", "舊人", "漁翁", "鐵匠", "書生", "遊俠", "牧歌", "掌櫃", "老兵", "阿九"], "", ["葦塘月", "霍老三", "老榆"],
            ["鐵誓盟", "山河同盟", "燈火商路", "聽風閣", "老磨坊"]),
        ["ja"] = new(
            ["霧島", "橘", "白鷺", "早瀬", "鷹見", "柊", "水無瀬", "榊", "黒木", "花村", "石動", "風間", "朝倉", "葛城", "真壁", "久遠", "雨宮"],
            ["弥七", "千代", "源太", "小夜", "十兵衛", "つばき", "新九郎", "お凛", "伊織", "半蔵", "楓", "吉兵衛", "あやめ"], "", ["葦原しずく", "堀田のご隠居", "老楡"],
            ["鉄の誓い", "山河同盟", "灯火街道", "聴風閣", "古い水車"]),
        ["ko"] = new(
            ["달빛", "솔바람", "푸른산", "흰사슴", "안개", "겨울강", "돌다리", "들꽃", "가을비", "새벽", "은하", "노을", "바람골", "느티", "산마루", "물안개", "별밤"],
            ["나그네", "검객", "나무꾼", "선비", "장군", "대장장이", "어부", "목동", "상인", "궁수", "노병", "무사", "길손"], "", ["갈대늪", "털보영감", "늙은느릅"],
            ["강철맹세", "산하동맹", "등불길", "바람의누각", "오래된방앗간"]),
    };

    static IEnumerable<Names> All => byLanguage.Values.Append(english);
    static Names In(string language) => byLanguage.GetValueOrDefault(language, english);

    public static string Of(int number, string language)
    {
        var names = In(language);
        return names.First[number % names.First.Length] + names.Between + names.Last[number * Step % names.Last.Length];
    }

    public static string OfNeighbour(int number, string language) => In(language).Neighbours[number];

    /// <summary>One of the unions that a new world begins with.</summary>
    public static string OfUnion(int number, string language) => In(language).Unions[number];

    /// <summary>Whether it is that neighbour's name in any language.</summary>
    public static bool IsOfNeighbour(int number, string name) => All.Any(names => names.Neighbours[number] == name);

    /// <summary>The same for a union.</summary>
    public static bool IsOfUnion(int number, string name) => All.Any(names => names.Unions[number] == name);
}
