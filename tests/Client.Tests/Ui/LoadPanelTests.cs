/*
 * Checks the loading screen: how its bar fills, what it waits for, which fights it opens when it
 * closes, and its line of tips. The constructor opens it with one tip in the tables, so a test
 * finds it running and steers it through the flags on its instance.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class LoadPanelTests : ScreenRun
{
    public LoadPanelTests()
    {
        AddSkins(("Panel/PFightPanel", "<Node/>"));
        Data.Instance.Tables.GameTipsList.Add("drink water");
        Panels.OpenPanel<LoadPanel>();
    }

    static LoadPanel Load => LoadPanel.instance!;
    float Bar => Load.skin.Need<Image>("ProImg/Value").Fill;

    [Fact]
    public void It_waits_for_data_and_city_and_then_goes()
    {
        Assert.Equal("{小贴士}:drink water", Shown(Load.skin, "ProImg/Tips"));
        Load.DateIsOk = true;
        Wait(0.5f);
        Assert.InRange(Bar, 0.4f, 0.6f);
        Assert.Null(MainPanel.instance);
        Wait(0.5f);
        // After a second without CityLoadOK the bar is still short of full. The city exists by
        // then, but the loading screen has to remain the last child, which is the one in front.
        Assert.InRange(Bar, 0.8f, 0.9f);
        Assert.NotNull(CityPanel.instance);
        Assert.Same(Load.skin, Layer(PanelLayer.Panel).Children[^1]);

        Wait(5);
        Load.CityLoadOK = true;
        Until(() => LoadPanel.instance is null);        // when the city's pictures have been read
    }

    [Fact]
    public void Battles_that_began_meanwhile_open_after_it()
    {
        Data.Instance = new Data { Tables = Made };
        CityFightMapData.Instance.LoadBuildsData();
        Stage.Find("Managers")!.Add<MusicMgr>();
        (Load.OpenLord, Load.OpenCityFight, Load.cityNum, Load.PFtype, Load.OpenFB) = (true, true, 5, 2, true);
        Load.ClosePanel();
        // The first three children tell the order in which the fights lie over one another, the
        // siege uppermost.
        Assert.Equal(["Panel/ChallengeFLPanel", "Panel/PFightPanel", "Panel/CityFightPanel"], Layer(PanelLayer.Panel).Children.Select(c => c.Origin).Take(3));
    }

    [Fact]
    public void Without_tips_there_is_no_tip_line()
    {
        // An open panel would keep its old tip line, because opening it again changes nothing.
        Load.ClosePanel();
        Data.Instance.Tables.GameTipsList.Clear();
        Panels.OpenPanel<LoadPanel>();
        Assert.Equal("", Shown(Load.skin, "ProImg/Tips"));
    }
}
