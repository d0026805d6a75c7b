/*
 * Runs the page on which a player names a new role and picks its birthplace. OpenCreateRolePage
 * fixes the game server, suggests a name and picks a random place, so the page opens with a choice
 * already made. The name stays in the input field and the place in Player.Instance.Regional until
 * CreateRole checks both and calls Enter, whose greeting CreateUser_event sends them.
 * OnCreatePlayerBack then reads the answer. While isEntering is set, neither opening the page nor
 * another try does anything.
 */
namespace Marrowgate.Client;

// A new lord: name and birthplace.
public sealed partial class LoginPanel
{
    const int Birthplaces = 6;

    /// <summary>
    /// Read as BirthplaceTexts[MapId - 1], so the order must follow Map1 to Map6 and the number of
    /// texts must match Birthplaces.
    /// </summary>
    static readonly string[] BirthplaceTexts =
    [
        "{自然风光秀丽，动植物资源丰富，盛产兽皮，为该地区主要经济来源。}",
        "{地形复杂，拥有大陆上最繁茂的森林，里面生长着大量自带奇香的花果。}",
        "{文娱产业兴盛，艺术熏陶地，盛产瓷器、雕像等文化产物。}",
        "{手工业极为发达，生产能力强，城民热情好客，热衷于制作各类布料。}",
        "{历史悠久，有最早的文字记载，考古学者的聚集地，也是茶饮的发源地。}",
        "{气候复杂多变，昼夜温差较大，有丰富的矿产资源，是各类宝石的原产地。}",
    ];

    Input InPutName = null!;
    Button JioinBtn = null!;

    void BindBirthplaces()
    {
        InPutName = SelectCountryPage.Need<Input>("UserName/InPutName");
        JioinBtn = Bind(SelectCountryPage, "JioinBtn", CreateRole);
        Bind(SelectCountryPage, "BreakBtn", () => GoTo(SelectServerPage));
        Bind(SelectCountryPage, "UserName/RandomNameBtn", ProposeName);
        for (int i = 1; i <= Birthplaces; i++)
        {
            // A copy for each turn: the handlers share the loop's i, which stands at 7 once the
            // loop is done.
            int MapId = i;
            Bind(SelectCountryPage, $"Map/Map{i}", () => MapOnClick(MapId));
        }
        if (Root.instance.LanguageNum == Languages.English)
            SelectCountryPage.Need<Text>("CountryInfo/InfoText").Fit = (10, 18);
    }

    void OpenCreateRolePage(short AreaId)
    {
        if (isEntering)
            return;
        GoTo(SelectCountryPage);
        JioinBtn.Interactable = true;       // an earlier try may have been given up
        Choose(AreaId);
        ChangeName.Instance.Init();
        ProposeName();
        MapOnClick(Function.Instance.GetRandomNext(1, Birthplaces + 1));
    }

    void ProposeName() => InPutName.Suggest(ChangeName.Instance.ReturnName());

    void MapOnClick(int MapId)
    {
        Player.Instance.Regional = (byte)MapId;
        for (int i = 1; i <= Birthplaces; i++)
            SelectCountryPage.Need($"Map/Map{i}/Select").Active = i == MapId;
        SelectCountryPage.Need<Text>("CountryInfo/NameText").Content = SelectCountryPage.Need<Text>("Map/Name").Content = Function.Instance.SelectName(MapId);
        SelectCountryPage.Need<Text>("CountryInfo/InfoText").Content = BirthplaceTexts[MapId - 1];
    }

    void CreateRole()
    {
        if (isEntering)
            return;
        Stage.Current.Focus = InPutName;        // the name may be refused
        string name = InPutName.Content;
        if (name == "")
            Tip("{请输入角色昵称}");
        else if (Function.Instance.IsLimit(name))
            Tip("{角色名包含敏感字符}");
        else if (Player.Instance.Regional == 0)
            Tip("{请选择一个出生地}");
        else
        {
            JioinBtn.Interactable = false;
            // Must be set before Enter, because CreateUser_event reads it later on the
            // connection's thread.
            Player.Instance.PlayerName = name;
            Enter(CreateUser_event, "SCLogic_CreatePlayer");
        }
    }

    void OnCreatePlayerBack(ProtocolBytes proto)
    {
        // Two values that aren't used here, but they must be read to reach the result behind them.
        proto.GetString();
        proto.GetShort();
        int result = proto.GetInt();
        if (result == 0)
        {
            // isEntering stays set on success, so the wait begun in Enter goes on and the page
            // takes no second try.
            Player.Instance.UserId = proto.GetULong();
            return;
        }
        StayHere();
        // A known code has its own words; with InWords the text follows in the message. Other
        // codes show no tip, but the page can be used again.
        if (RoleRefusals.Words(result) is { } reason)
            Tip(reason);
        else if (result == RoleRefusals.InWords)
            Tip(proto.GetString());
    }
}
