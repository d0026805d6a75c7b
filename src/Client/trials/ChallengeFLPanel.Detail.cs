/*
 * Fills one city's page from the server's answer and sends the chosen troops to fight there.
 * BindInfoPage has to run first, since it finds and hides the page that the other methods write
 * to. GetLordLvInfo asks about a city, and OnDetail fills the page from the answer before making
 * it visible. The panel is registered with PlayerHeroGroup in OnDetail and removed when the page
 * is hidden or the panel closes.
 */
namespace Marrowgate.Client;

// The page of one city: its lord, garrison and reward, and the troops that are sent against it.
public sealed partial class ChallengeFLPanel
{
    public Node infoPage = null!;
    List<EnemyInfo> enemyInfos = [];

    public Node heroGroupTrans => infoPage.Need("Bottom/HeroGroup");

    void BindInfoPage()
    {
        infoPage = skin.Need("InfoPage");
        infoPage.Active = false;
        infoPage.Need<Button>("CloseBtn").Clicked += HideInfoPage;
        infoPage.Need<Button>("Left/Status/HelpBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        // The handler reads the field at the click, so it passes on the garrison that ShowGarrison
        // stored last.
        infoPage.Need<Button>("Info/Soldier/ShowBtn").Clicked += () => PanelMgr.instance.OpenPanel<EnemyInfoPanel>("", enemyInfos);
        UntilClosed(() => PlayerHeroGroup.Instance.RemoveGHGPanel(this));
    }

    /// <summary>The next page shows the troops as they are by then.</summary>
    public void HideInfoPage()
    {
        PlayerHeroGroup.Instance.RemoveGHGPanel(this);
        infoPage.Active = false;
    }

    public static void GetLordLvInfo(int cityNum) => GameMgr.Ask("CSLogic_SingleLordDetails", cityNum);

    public void SetInfoPageHeroIcon(int num) => infoPage.Need<Image>("Info/Icon/Hero").Sprite = $"Hero/Img/200{num}";

    void StartChalleng(int cityNum)
    {
        // Without a chosen troop nothing is sent. Two troops go out as city, 2, first, second.
        var troops = PlayerHeroGroup.Chosen(this);
        if (troops.Count == 0)
            GameMgr.Instance.XFTip("{请选择要出战的队伍}");
        else
            GameMgr.Ask("CSLogic_LordStartFight", [cityNum, troops.Count, .. troops]);
    }

    void OnDetail(ProtocolBytes message)
    {
        var detail = LordDetail.Read(message);
        ShowCity(detail);
        ShowLord(detail.Boss);
        ShowGarrison(detail.Garrison);

        var rewards = infoPage.Need("Info/Main/P/Prop/Content");
        // The page serves one city after another, so the last one's rewards have to go first.
        rewards.DestroyRows();
        detail.Reward.ForEach(prop => GameMgr.Instance.InitPropObj(rewards, prop, false));
        // These three compare the same state, so no two of them can be active together.
        infoPage.Need("Info/Main/P/Done").Active = detail.State == LordState.Beaten;
        infoPage.Need("Locked").Active = detail.State == LordState.Locked;
        infoPage.Need("Bottom").Active = detail.State == LordState.Open;
        // The handler holds this answer's city, and OnDetail runs for each answer; handlers added
        // with += would pile up and also start fights in cities seen before.
        infoPage.Need<Button>("Bottom/StartBtn").Only(() => StartChalleng(detail.City));
        PlayerHeroGroup.Instance.RegistGHGPanel(this);
        infoPage.Need<Toggle>("Info/Main/StoryToggle").On = false;
        infoPage.Active = true;
    }

    void Write(string path, string text) => infoPage.Need<Text>(path).Content = text;

    void ShowCity(LordDetail detail)
    {
        string colour = detail.Union == Player.Instance.UnionName ? "#3BDBFFFF" : "#FF5858FF";
        Write("Left/City/Name", Data.Instance.Tables.LandFace(detail.City)?.LandFaceName ?? "");
        Write("Left/Union/Name", LordView.IsUnion(detail.Union) ? $"<color={colour}>{Text.Literal(detail.Union)}</color>" : "{无}");
        // A guard of 0 is the strong case and takes picture 0; other values take picture 1.
        bool isStrong = detail.Guard == 0;
        Write("Left/Status/Text", isStrong ? "{固若金汤}" : "{防守松懈}");
        infoPage.Need<Image>("Left/Status/Icon").Sprite = $"ChallengeFLPanel/{(isStrong ? 0 : 1)}";
    }

    void ShowLord(int boss)
    {
        if (!Data.Instance.HeroDesDic.TryGetValue(boss, out var lord))
            return;
        Write("Info/Title/Text", lord.name);
        Write("Info/Main/Story/S/V/C", lord.des);
    }

    void ShowGarrison(List<EnemyInfo> garrison)
    {
        enemyInfos = garrison;
        Write("Info/Soldier/Group", "{守军队伍数}：" + garrison.Count);
        Write("Info/Soldier/SNum", EnemyInfoPanel.SoldiersOf(garrison));
        // The cast to int? lets Max give null for a garrison without heroes, where a plain int
        // would throw; the label then ends without a number.
        Write("Info/Soldier/Advise", "{守将等级}：" + garrison.SelectMany(group => group.Heros).Max(hero => (int?)hero.HeroLv));
    }
}
