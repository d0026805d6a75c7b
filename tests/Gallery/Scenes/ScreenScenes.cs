/*
 * Gallery scenes of general screens and parts: questions, notices, tips, item icons, art numbers,
 * chat text and faces. Most go through Screen, while the drawing sheet and the failed start are
 * built directly as scenes and get their root node handed in. The Show methods put their nodes
 * under Canvas/Panel, so that node must exist when they run; List gives them a common grid that
 * differs only in cell size.
 */
using StoreException = Marrowgate.Server.StoreException;
using StoreFault = Marrowgate.Server.StoreFault;

namespace Marrowgate.Gallery;

/// <summary>Screens as players see them: over a picture of the city, with the real tables, opened with something to show.</summary>
sealed class ScreenScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        Screen("widgets", () => Skins.Create("WidgetSheet", Stage.Find("Canvas/Panel")!)) with { MayBeCut = ["Button", "Text"] },      // both sheets show how texts are cut
        new("drawing", DrawingSheet.Build) { MayBeCut = ["Part"] },
        Screen("question", () => TipssPanel.Ask("{是否确认立即退出游戏}", () => { })),
        Screen("question-that-quits", () => NetMgr.srvConn.OpenTipssPanel(Connection.Disconnected)),
        Screen("notice", () => TipssPanel.Tell("{由于网络异常已与服务器断开连接}\n{请重新登录}")),
        Screen("tips", ShowTips),
        Screen("tip-over-question", () =>
        {
            // The tip is raised first and the question second, so the picture tells which of them
            // lies on top.
            GameMgr.Instance.XFTip("{宝石不足}");
            TipssPanel.Ask("{是否确认立即退出游戏}", () => { });
        }),
        Screen("WaitPanel", () => PanelMgr.instance.OpenPanel<WaitPanel>(), 1.9f),
        Screen("CurrencyIntroducePanel", () => PanelMgr.instance.OpenPanel<CurrencyIntroducePanel>("", Data.Instance.inroduces[0].id)),
        Screen("LoadPanel", () => PanelMgr.instance.OpenPanel<LoadPanel>()),
        Screen("items", ShowItems),
        Screen("numbers", ShowNumbers),
        Screen("chat", ShowChat),
        Screen("faces-and-marks", ShowFacesAndMarks, 0.3f),
        new("failed-start", root => new FailedStart(new StoreException(StoreFault.Damaged, "It is no database.", "server/copy"), "zh-CN").Show(root)),
    ];

    static void ShowFacesAndMarks()
    {
        var list = List(64);
        for (int face = 1; face <= 32; face++)
            new Node("Face", list).Add<Image>().Sprite = $"Emoji/{face}";
        // Hung on the grid's parent, so the grid does not arrange them. Types 1 to 3 stand at x =
        // -200, 0 and 200.
        for (int type = 1; type <= 3; type++)
            Function.Instance.CreateOneTroopsEffect(type, list.Parent!, new(200 * (type - 2), -260));
    }

    static void ShowTips()
    {
        // Two sentences joined to test a long tip; the short one follows at once, so both are up
        // together.
        string longest = "{该设备已进行过游客注册,请查看您的相册} {部分文件下载失败,请检查网络后重启游戏}";
        foreach (string tip in new[] { longest, "{建筑正在升级}" })
            GameMgr.Instance.XFTip(tip);
    }

    static Node List(float cell)
    {
        var list = new Node("List", Stage.Find("Canvas/Panel")) { Size = new(900, 400) };
        // The cell is square, and the gap of 20 is the same for all lists.
        list.Add<Grid>().Cell = new(cell);
        list.Get<Grid>()!.Gap = new(20);
        return list;
    }

    static void ShowItems()
    {
        var list = List(72);
        int[] some = [1, 2, 3, 4, 1001, 1201, 1411, 1432, 1605, 2001, 2005, 3001, 4001];
        // The amount is derived from the id to vary the number of digits: id 1 shows 10, id 1001
        // shows 10010 % 7919 = 2091.
        foreach (int id in some)
            GameMgr.Instance.InitPropObj(list, new(id, id * 10 % 7919), true);
    }

    static void ShowNumbers()
    {
        var list = List(160);
        ArtWordMgr.Instance.GetArtWord("-1234567890", list, ArtWordType.RedWord, 32);
        // The empty text is an edge case: it must pass without an error between two filled ones.
        ArtWordMgr.Instance.GetArtWord("", list, ArtWordType.RedWord, 32);
        ArtWordMgr.Instance.GetArtWord("+1234567890x", list, ArtWordType.GreenWord, 32);
    }

    static void ShowChat()
    {
        var line = new Node("Line", Stage.Find("Canvas/Panel")) { Size = new(500, 120) };
        var text = line.Add<MixText>();
        text.FontSize = 18;
        // The parts are joined before any replacing, so ReplaceImg sees the whole line and
        // ReplaceUrl works on its result. Only the first part goes through Text.Literal, as it
        // holds tags and braces typed by a player.
        text.Content = Function.Instance.ReplaceUrl(Function.Instance.ReplaceImg(
            Text.Literal("<b>{领主}</b>") + " 【3】【12】 found ruins_{前往}_(3,15)"));
    }
}
