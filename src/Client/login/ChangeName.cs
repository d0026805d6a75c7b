using System.Text.RegularExpressions;

namespace Marrowgate.Client;

/// <summary>Proposes names for new lords: in letters, Chinese ones, and foreign ones in Chinese characters.</summary>
public sealed partial class ChangeName : SingleFile<ChangeName>
{
    public readonly List<string> XingList = [], MingList = [];
    /// <summary>Foreign given names and surnames, first in letters, then in Chinese characters.</summary>
    public readonly List<string> EnglishNameList = [], EnglishSexList = [], ChineseNameList = [], ChineseSexList = [];

    public void Init()
    {
        Read(ReadRandomName);
        Read(ReadChineseName);
    }

    /// <summary>A list that can't be read keeps what it has.</summary>
    static void Read(Action reader) => Log.Guard("The names for new roles", reader);

    static string Load(string name) => LoadRes.Load<string>("TextFile/" + name) ?? throw new FileNotFoundException(name);

    /// <summary>"Given·Surname，Given·Surname".</summary>
    void ReadRandomName()
    {
        foreach (var list in new[] { ChineseSexList, ChineseNameList, EnglishSexList, EnglishNameList })
            list.Clear();
        foreach (var entry in Load("EnglishName").Split('，'))
        {
            if (entry.Split('·') is not [var given, var surname, ..])
                continue;
            Sort(given.Replace(" ", ""), EnglishNameList, 10, ChineseNameList, 3);
            Sort(surname.Replace(" ", ""), EnglishSexList, 5, ChineseSexList, 2);
        }
    }

    static void Sort(string name, List<string> letters, int mostLetters, List<string> characters, int mostCharacters)
    {
        var (list, most) = OnlyCharacters().IsMatch(name) ? (characters, mostCharacters) : (letters, mostLetters);
        if (name.Length <= most)
            AddNew(list, name);
    }

    [GeneratedRegex(@"^[\u4e00-\u9fa5]*\z")]
    private static partial Regex OnlyCharacters();

    void ReadChineseName()
    {
        XingList.Clear();
        MingList.Clear();
        foreach (var surname in Load("Chinese_x").Split(','))
            AddNew(XingList, surname);
        foreach (var given in Load("Chinese_m").Split('，'))
            AddNew(MingList, given);
    }

    static void AddNew(List<string> list, string name)
    {
        if (!list.Contains(name))
            list.Add(name);
    }

    // ---- drawing one ----

    /// <summary>Who plays in English, Japanese or Korean gets names in letters only: others would mean nothing to them.</summary>
    public string ReturnName()
    {
        if (Root.instance.LanguageNum is Languages.English or Languages.Japanese or Languages.Korean || Chance(30))
            return Any(EnglishNameList) + Any(EnglishSexList);
        if (Chance(50))
            return Any(XingList) + Any(MingList);
        return Any(ChineseNameList) + Any(ChineseSexList);
    }

    static bool Chance(int percent) => Function.Instance.GetRandomNext(1, 101) <= percent;
    static string Any(List<string> names) => names.Count == 0 ? "" : names[Function.Instance.GetRandomNext(0, names.Count)];
}
