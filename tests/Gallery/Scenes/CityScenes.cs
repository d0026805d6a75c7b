/*
 * Shows the city map, its layout mode and the upgrade window in their various states. First finds
 * a building in the player's list, and Tap, Open and Raise act on what it returns. Raise goes
 * through the server, while the gate and highest scenes alter the level in the list itself.
 */
namespace Marrowgate.Gallery;

/// <summary>The city and its windows.</summary>
sealed class CityScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("city", () => { }),
        InGame("city-menu", () => Tap(BuildTypeEnum.ShiZhengTing)),
        InGame("city-works", () =>
        {
            // Two different buildings are ordered in succession, so that more than one work is
            // asked for.
            Raise(BuildTypeEnum.ShiZhengTing);
            Raise(BuildTypeEnum.JingJieTa);
        }, 2),
        InGame("city-layout", () =>
        {
            MainPanel.instance!.LayoutBtn.On = true;
            Tap(BuildTypeEnum.JiuGuan);
        }),
        InGame("city-placing", () => CityPanel.instance!.InitBuild(Function.Instance.GetBulidInfo(4)!)),
        InGame("city-upgrade", () => Open(BuildTypeEnum.ShiZhengTing), 1),
        InGame("city-upgrade-running", () =>
        {
            Raise(BuildTypeEnum.ShiZhengTing);
            Open(BuildTypeEnum.ShiZhengTing);
        }, 1),
        InGame("city-upgrade-needs", () => Open(BuildTypeEnum.XueYuan), 1),
        InGame("city-upgrade-gate", () =>
        {
            // Must come before Open, which passes this very building to the window.
            First(BuildTypeEnum.ChengMen).BulidLv = 14;
            Open(BuildTypeEnum.ChengMen);
        }, 1),
        InGame("city-upgrade-highest", () =>
        {
            // The limit is read from the window's own constant, so the scene stays at the top
            // level if that constant changes.
            First(BuildTypeEnum.ShiZhengTing).BulidLv = CityUpLvPanel.HighestLevel;
            Open(BuildTypeEnum.ShiZhengTing);
        }, 1),
        InGame("city-menu-decoration", () => CityPanel.instance!.Di.Need("BulidObj").Children.Where(obj => obj.Name.Contains('_')).MinBy(obj => (obj.ToScreen(default) - new System.Numerics.Vector2(1200, 560)).Length())!.Need<LongPressCS>("").onClick!()),
    ];

    static Build First(BuildTypeEnum type) => Player.Instance.BuildList.Find(build => build.BulidType == type)!;
    /// <summary>
    /// Map objects are named after the building's id, which is how a type leads to the node to
    /// click.
    /// </summary>
    static void Tap(BuildTypeEnum type) => CityPanel.instance!.Di.Need<LongPressCS>($"BulidObj/{First(type).BulidId}").onClick!();
    static void Open(BuildTypeEnum type) => PanelMgr.instance.OpenPanel<CityUpLvPanel>("", First(type));

    /// <summary>
    /// Writes the user's number and then the building's id, in the order the receiver reads them,
    /// and leaves the upgrade to the server.
    /// </summary>
    static void Raise(BuildTypeEnum type)
    {
        var order = new ProtocolBytes("CSLogic_UpBuild");
        order.AddULong(Player.Instance.UserId);
        order.AddInt(First(type).BulidId);
        NetMgr.srvConn.Send(order);
    }
}
