/*
 * Decides what the function button in a building's menu does. The ring menu takes the button's
 * words from the table, and a click comes back through OpenPanel, which runs the entry's action. A
 * type without an entry gets no such button, and OpenPanel only logs it. A decoration with an
 * entry gets this button in place of the call-back ones.
 */
namespace Marrowgate.Client;

public sealed partial class CityPanel
{
    /// <summary>What buildings are for: the words on the button, and the screen that it opens.</summary>
    static readonly Dictionary<BuildTypeEnum, (string Words, Action Open)> Facilities = new()
    {
        [BuildTypeEnum.ShiZhengTing] = ("{外观}", Opens<CitySkinPanel>()),
        [BuildTypeEnum.XueYuan] = ("{研究}", Opens<TechPanel>()),
        [BuildTypeEnum.BuBingYing] = ("{训练}", Opens<TrainPanel>(1)),
        [BuildTypeEnum.BaChang] = ("{训练}", Opens<TrainPanel>(2)),
        [BuildTypeEnum.MaJiu] = ("{训练}", Opens<TrainPanel>(3)),
        [BuildTypeEnum.JiXieChang] = ("{训练}", Opens<TrainPanel>(4)),
        [BuildTypeEnum.YiYuan] = ("{治疗}", Opens<HospitalPanel>()),
        [BuildTypeEnum.JiuGuan] = ("{招募}", Opens<PubPanel>()),
        [BuildTypeEnum.ChiHouYingDi] = ("{侦察}", Opens<InvestigationPanel>()),
        [BuildTypeEnum.ShangDian] = ("{商店}", Opens<ShopPanel>()),
        [BuildTypeEnum.YiZhan] = ("{行脚商人}", Opens<StagePanel>()),
        [BuildTypeEnum.TieJiangPu] = ("{锻造}", Opens<SmithyPanel>(1)),
        [BuildTypeEnum.TuShuGuan] = ("{藏书}", Opens<LibraryPanel>(LibraryPanel.StudyPage)),
        [BuildTypeEnum.GongGaoPai] = ("{公告}", OpenNotice),
    };

    public void OpenPanel(BuildTypeEnum type)
    {
        if (Facilities.TryGetValue(type, out var facility))
            facility.Open();
        else
            Log.Note(type switch
            {
                BuildTypeEnum.ChengMen => "单击了城门按钮",
                BuildTypeEnum.JingJieTa => "单击了警戒塔按钮",
                BuildTypeEnum.LianMengZhongXin => "单击了联盟中心按钮",
                _ => $"该类型未有对应事件：{type}",
            });
    }

    static void OpenNotice()
    {
        // A null notice fails this pattern just as an empty title or text does, and the tip shows.
        // Opens only returns an action, so the last brackets run it.
        if (GameMgr.Instance.MyNotice is { Title: not "", Content: not "" })
            Opens<NoticePanel>(1)();
        else
            GameMgr.Instance.XFTip("{暂无最新公告}");
    }
}
