namespace Marrowgate.Client;

public sealed partial class CityPanel
{
    /// <summary>The screen of what a building is for.</summary>
    public void OpenPanel(BuildTypeEnum type)
    {
        var panels = PanelMgr.instance;
        switch (type)
        {
            case BuildTypeEnum.ShiZhengTing: panels.OpenPanel<CitySkinPanel>(); break;
            case BuildTypeEnum.XueYuan: panels.OpenPanel<TechPanel>(); break;
            case BuildTypeEnum.BuBingYing: panels.OpenPanel<TrainPanel>("", 1); break;
            case BuildTypeEnum.BaChang: panels.OpenPanel<TrainPanel>("", 2); break;
            case BuildTypeEnum.MaJiu: panels.OpenPanel<TrainPanel>("", 3); break;
            case BuildTypeEnum.JiXieChang: panels.OpenPanel<TrainPanel>("", 4); break;
            case BuildTypeEnum.YiYuan: panels.OpenPanel<HospitalPanel>(); break;
            case BuildTypeEnum.JiuGuan: panels.OpenPanel<PubPanel>(); break;
            case BuildTypeEnum.ChiHouYingDi: panels.OpenPanel<InvestigationPanel>(); break;
            case BuildTypeEnum.ShangDian: panels.OpenPanel<ShopPanel>(); break;
            case BuildTypeEnum.YiZhan: panels.OpenPanel<StagePanel>(); break;
            case BuildTypeEnum.TieJiangPu: panels.OpenPanel<SmithyPanel>("", 1); break;
            case BuildTypeEnum.TuShuGuan: panels.OpenPanel<LibraryPanel>("", 1); break;
            case BuildTypeEnum.GongGaoPai: OpenNotice(); break;
            default: Log.Note($"该类型未有对应事件：{type}"); break;
        }
    }

    static void OpenNotice()
    {
        var notice = GameMgr.Instance.MyNotice;
        if (notice is { Title: not "", Content: not "" }) PanelMgr.instance.OpenPanel<NoticePanel>("", 1);
        else GameMgr.Instance.XFTip("{暂无最新公告}");
    }
}
