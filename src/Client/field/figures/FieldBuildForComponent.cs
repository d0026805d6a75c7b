using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Something that has its fixed place on the field map. Its origin is the lower corner of its cells.</summary>
public sealed partial class FieldBuildForComponent : Component, IFocus
{
    const float PulseGrowth = 0.04f, PulseTime = 0.4f;

    Routine? FocusCor, timeCor;

    public FieldBuildItem buildItem { get; set; } = null!;

    /// <summary>Until the server has told the level, any number would be wrong.</summary>
    bool isLevelTold;

    /// <summary>Picture and level, as its item has them now.</summary>
    public void ShowItem()
    {
        var picture = Node.Need<Image>("SourceImg");
        picture.Sprite = buildItem.itemImgPath;
        picture.UseNaturalSize();
        int? level = (buildItem as SourceFieldBuildItem)?.SourceLv ?? (buildItem as BarbarinFieldBuildItem)?.BarbarinLv;
        if (level is null)
            return;
        Node.Need("Lv").Active = isLevelTold;
        Node.Need<Text>("Lv/LvText").Content = "{等级}" + level;
    }

    // ---- where it is seen ----

    public bool IsSeenAt(Vector2 screen) => Pictures.Any(picture => picture.IsSeenAt(screen));

    IEnumerable<Image> Pictures => Node.Need("Dragons").GetAll<Image>().Prepend(Node.Need<Image>("SourceImg"));

    /// <summary>Its name, its badge and its bubble hang over the map.</summary>
    public bool IsNamedAt(Vector2 screen) =>
        Node.GetAll<MapLabel>().Any(label => label.IsSeenAt(screen))
        || (Node.Find("StateImg") ?? Node.Find("BossBtn")) is { Visible: true } bubble && bubble.Contains(screen);

    public void SetLevel(int level)
    {
        isLevelTold = true;
        (buildItem as SourceFieldBuildItem)?.SourceLv = level;
        (buildItem as BarbarinFieldBuildItem)?.BarbarinLv = level;
        ShowItem();
    }

    // ---- focus ----

    float FocusScale => buildItem switch
    {
        SourceFieldBuildItem => 0.85f,
        BarbarinFieldBuildItem => 0.666f,
        RewardBoxFieldItem => 0.6f,
        FieldTower => 0.7f,
        PlayerMainCity => 2.1f,
        _ => 1,
    };

    public void SetFocus(bool isFocus)
    {
        if (Node.Find("FocusImg") is not { } marker || marker.Active == isFocus)
            return;
        marker.Active = isFocus;
        FocusCor?.Stop();
        if (!isFocus)
            return;
        marker.Scale = new(FocusScale);
        Pulse(marker, grows: true);
    }

    void Pulse(Node marker, bool grows)
    {
        var half = ActionMgr.ScaleTo(marker, new Vector2(FocusScale + (grows ? PulseGrowth : 0)), PulseTime);
        half.OnEndCall = () => Pulse(marker, !grows);
        FocusCor = ActionMgr.instance.RunAction(half);
    }

    // ---- the monster leader of a reward box ----

    RewardBoxFieldItem? Box => buildItem as RewardBoxFieldItem;

    /// <summary>The leader has been away, and the server wasn't asked yet whether he is back.</summary>
    bool isAwaited;

    public void Init()
    {
        if (Box is not { } box || timeCor is { Running: true })
            return;
        CountDown(box, 1);
        timeCor = Run(Countdown.EachSecond(passed => CountDown(box, passed)));
    }

    public void SetBoss(int bossId)
    {
        if (Box is not { } box)
            return;
        box.BossId = bossId;
        Node.Need<Image>("BossBtn/BossIcon").Sprite = Function.Instance.GetArmyHeadImgPath(bossId, 1, 1, 1);
    }

    /// <summary>So many seconds until he returns.</summary>
    public void FlushTime(long neadTime)
    {
        Box?.flushTime = neadTime;
        UpdateRewardArmyUI();
    }

    public void UpdateRewardArmyUI()
    {
        if (Box is not { } box)
            return;
        ShowLeader(Data.Instance.HeroInfoDic.GetValueOrDefault(box.BossId)?.name ?? "{魔物首领}", box.BossId);
        ShowSoldiers(box.SoilderCount, box.JnirCount, box.MaxSoilderCount);
    }

    /// <summary>Seconds spent in fights don't count.</summary>
    void CountDown(RewardBoxFieldItem box, long passed)
    {
        if (_isFightIng)
            return;
        bool isAway = box.flushTime > 0;
        if (isAway)
            Badge.Need<Text>("TimeInfo/TickTimeText").Content = Function.Instance.GetTimeTick(box.flushTime = Math.Max(0, box.flushTime - passed));
        else if (isAwaited)
            BossFlushOk();
        Badge.Active = Badge.Need("TimeInfo").Active = isAwaited = isAway;
        Node.Need("BossBtn").Active = !isAway;
    }

    public void BossFlushOk()
    {
        if (Box is { } box)
            GameMgr.Ask("CSLogic_BossFlushOkSure", box.Num);
    }

    public void SetShowBossHead(bool showFlag) => Box?.isNeadShowHead = showFlag;

    public void HiddenBossUI()
    {
        if (Box is not null)
            Node.Need("FightUI").Active = Node.Need("BossBtn").Active = false;
    }
}
