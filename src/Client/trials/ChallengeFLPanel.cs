namespace Marrowgate.Client;

/// <summary>A lord's city on the map of challenges.</summary>
public sealed class LordInfo
{
    public const int Boss = 1, Big = 2, Small = 3;

    /// <summary>Null for a city that the skin has no place for.</summary>
    public Node? CityTrans;
    public int CityNum, CityType, CityArea, IsKill, HeroNum;

    public bool IsBeaten => IsKill == 1;

    public void SetStatus()
    {
        CityTrans?.Need("Kill").Active = IsBeaten;
        CityTrans?.Need<Image>("Head").Grey = IsBeaten;
    }
}

/// <summary>The lords who can be challenged. This part is their map: four small cities unlock a big one, and six big ones the boss.</summary>
public sealed partial class ChallengeFLPanel : PanelBase<ChallengeFLPanel>, IGetPlayerGroups
{
    const int Help = 34, Areas = 6, SmallInArea = 4, LordBytes = 20;
    const int BossPicture = 1, BigPicture = 2, SmallPicture = 8;
    const string Closed = "ChallengeFLPanel/Lock", Opened = "ChallengeFLPanel/UnLock";

    public List<LordInfo> lordInfos = [];
    Node list = null!;

    public override void OnShowing()
    {
        list = skin.Need("List");
        skin.Need<Button>("Title/BackBtn").Clicked += GoBack;
        skin.Need<Button>("Title/HelpBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        BindInfoPage();
        Listen("SCLogic_GetLordInfo", OnLords);
        Listen("SCLogic_ChallengeLord", OnDetail);
        Listen("SCLogic_UpdateChallengelord", OnUpdate);
        GetLordInfo();
    }

    /// <summary>To the map that has led here, also after a start right in a battle. Who goes elsewhere doesn't want it.</summary>
    void GoBack()
    {
        Close();
        if (WorldSpacePanel.Instance is null)
            PanelMgr.instance.OpenPanel<WorldSpacePanel>();
    }

    static void GetLordInfo() => GameMgr.Ask("CSLogic_GetLordInfo");

    IEnumerable<LordInfo> Cities(int type) => lordInfos.Where(lord => lord.CityType == type);

    void OnLords(ProtocolBytes message)
    {
        lordInfos = message.GetList(LordBytes, p => new LordInfo
        {
            CityNum = p.GetInt(), CityType = p.GetInt(), CityArea = p.GetInt(), IsKill = p.GetInt(), HeroNum = p.GetInt(),
        });
        SetLordInfo();
    }

    void SetLordInfo()
    {
        Place(Cities(LordInfo.Boss), [list.Need("Boss")], BossPicture);
        Place(Cities(LordInfo.Big), list.Need("BigCity").Children, BigPicture);
        for (int area = 1; area <= Areas; area++)
            Place(Cities(LordInfo.Small).Where(lord => lord.CityArea == area), list.Need($"Area{area}").Children, SmallPicture);
        ShowLocks();
    }

    void Place(IEnumerable<LordInfo> lords, IEnumerable<Node> cities, int picture)
    {
        foreach (var (lord, city) in lords.Zip(cities))
        {
            lord.CityTrans = city;
            lord.SetStatus();
            city.Need<Text>("Text").Content = Function.Instance.GetHeroInfo(lord.HeroNum).name;
            city.Need<Image>("Head").Sprite = Function.SmallHead(lord.HeroNum);
            city.Need<Button>("").Only(() =>
            {
                SetInfoPageHeroIcon(picture);
                GetLordLvInfo(lord.CityNum);
            });
        }
    }

    /// <summary>A big city's own lock never closes again.</summary>
    void ShowLocks()
    {
        foreach (var big in Cities(LordInfo.Big))
        {
            list.Find($"Boss/Lock{big.CityArea}")?.Need<Image>("").Sprite = big.IsBeaten ? Opened : Closed;
            if (Cities(LordInfo.Small).Count(small => small.CityArea == big.CityArea && small.IsBeaten) == SmallInArea)
                big.CityTrans?.Need<Image>("Lock").Sprite = Opened;
        }
    }

    void OnUpdate(ProtocolBytes message)
    {
        int city = message.GetInt();
        int isKill = message.GetInt();
        if (lordInfos.Find(known => known.CityNum == city) is not { } lord)
            return;
        lord.IsKill = isKill;
        lord.SetStatus();
        ShowLocks();
    }
}
