/*
 * Puts the city map and the windows reached from it into the states the gallery shows. Most scenes
 * find a building by its type with First, then tap it on the map, open its upgrade window or order
 * its upgrade. State is prepared in two places: in the player's own lists, and in the server's
 * game through Server.Game.Do. Preparation comes before the window is opened, so that the window
 * is filled from the changed state.
 */
namespace Marrowgate.Gallery;

/// <summary>The city and its windows.</summary>
sealed class CityScenes : Scenes
{
    /// <summary>
    /// The decoration scene has no building type to go by. It takes the map objects with an
    /// underscore in their names, measures how far each lies from the screen point 1200, 560, and
    /// clicks the nearest.
    /// </summary>
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("city", () => { }),
        InGame("city-menu", () => Tap(BuildTypeEnum.ShiZhengTing)),
        InGame("city-works", () =>
        {
            Raise(BuildTypeEnum.ShiZhengTing);
            Raise(BuildTypeEnum.JingJieTa);
        }, 2),
        InGame("city-layout", () =>
        {
            // Layout mode is switched on before the tap, so the building is tapped in that mode
            // and not in the ordinary one.
            MainPanel.instance!.LayoutBtn.On = true;
            Tap(BuildTypeEnum.JiuGuan);
        }),
        InGame("city-placing", () => CityPanel.instance!.InitBuild(Function.Instance.GetBulidInfo(4)!)),
        InGame("city-upgrade", () => Open(BuildTypeEnum.ShiZhengTing), 1),
        InGame("city-upgrade-running", () =>
        {
            // The upgrade is ordered before the window opens, because the scene is to show work in
            // progress.
            Raise(BuildTypeEnum.ShiZhengTing);
            Open(BuildTypeEnum.ShiZhengTing);
        }, 1),
        InGame("city-upgrade-needs", () => Open(BuildTypeEnum.XueYuan), 1),
        InGame("city-info", () => Show<CityInfoPanel>(First(BuildTypeEnum.ShiZhengTing)), rich: true),
        InGame("city-bubbles", Bubbles, rich: true),
        InGame("city-notice", () => CityPanel.instance!.OpenPanel(BuildTypeEnum.GongGaoPai)),
        InGame("city-build", () => Show<CityBuildPanel>(1)),
        InGame("city-build-army", () => Show<CityBuildPanel>(2), rich: true),
        InGame("city-build-landmarks", () => Show<CityBuildPanel>(3)),
        InGame("city-build-paths", () => Show<CityBuildPanel>(6), rich: true),
        InGame("city-build-trees", () => Show<CityBuildPanel>(9)),
        InGame("city-skins", () => Show<CitySkinPanel>()),
        InGame("city-skins-for-sale", () => Skins(skins => skins.OnClickObj(5)), rich: true),
        InGame("city-skins-wall", () => Skins(skins =>
        {
            skins.OnPage(2);
            skins.OnClickObj(11);
        }), rich: true),
        InGame("city-visit-water", () => Visit(0), 1),
        InGame("city-visit-garrison", () => Visit(1), 1),
        InGame("city-visit-fair", () => Visit(2), 1),
        InGame("city-upgrade-gate", () =>
        {
            // The level is written straight into the building in the player's list, the same
            // object that First hands to the window on the next line.
            First(BuildTypeEnum.ChengMen).BulidLv = 14;
            Open(BuildTypeEnum.ChengMen);
        }, 1),
        InGame("city-upgrade-highest", () =>
        {
            First(BuildTypeEnum.ShiZhengTing).BulidLv = Limits.HighestBuildingLevel;
            Open(BuildTypeEnum.ShiZhengTing);
        }, 1),
        InGame("city-menu-decoration", () => CityPanel.instance!.Di.Need("BulidObj").Children.Where(obj => obj.Name.Contains('_')).MinBy(obj => (obj.ToScreen(default) - new System.Numerics.Vector2(1200, 560)).Length())!.Need<LongPressCS>("").onClick!()),
    ];

    /// <summary>
    /// Takes the first building of the type. The exclamation mark only quiets the compiler: a type
    /// the player has not built gives null, and the callers fail on it.
    /// </summary>
    static Build First(BuildTypeEnum type) => Player.Instance.BuildList.Find(build => build.BulidType == type)!;
    static void Tap(BuildTypeEnum type) => CityPanel.instance!.Di.Need<LongPressCS>($"BulidObj/{First(type).BulidId}").onClick!();
    static void Open(BuildTypeEnum type) => PanelMgr.instance.OpenPanel<CityUpLvPanel>("", First(type));

    /// <summary>
    /// Opens the skins window and runs choose on it later, since the list's items are not there to
    /// click until the routine below has seen them.
    /// </summary>
    static void Skins(Action<CitySkinPanel> choose)
    {
        Show<CitySkinPanel>();
        var skins = CitySkinPanel.instance!;
        Play(skins, WhenListed());

        IEnumerator<Wait> WhenListed()
        {
            // Item 1 serves as the sign that the list is filled; until it exists the routine gives
            // up the frame and looks again.
            while (skins.skin.Find("Right/CityList/Mask/Content/1") is null)
                yield return Wait.Frame;
            choose(skins);
        }
    }

    /// <summary>
    /// Counts from zero among the lords without an account, in the order in which the game holds
    /// them, so neighbour 2 needs at least three such lords.
    /// </summary>
    static void Visit(int neighbour) => Server.Game.Do(game =>
        GameMgr.Instance.RequestOtherPlayerCityInfo(game.Players.Values.Where(lord => lord.AccountId == 0).ElementAt(neighbour).Id));

    /// <summary>All works end, goods wait in smithy and library, and help is given and may be asked for.</summary>
    static void Bubbles() => Server.Game.Do(game =>
    {
        // Works are ended by moving their end to the present moment, not by removing them, so they
        // remain in the list as finished.
        Lord.Works.ForEach(work => work.End = game.Clock.Now);
        Lord.SmithyHasGoods = Lord.LibraryHasGoods = true;
        game.Highlights.Send(Lord);
        Lord.Send("SCLogic_NewUnionHelpNeed");
    });

    /// <summary>
    /// Goes through the client's connection like a player's order, rather than changing the level
    /// directly. The user's number is written before the building's, and the reader of the message
    /// depends on that order.
    /// </summary>
    static void Raise(BuildTypeEnum type)
    {
        var order = new ProtocolBytes("CSLogic_UpBuild");
        order.AddULong(Player.Instance.UserId);
        order.AddInt(First(type).BulidId);
        NetMgr.srvConn.Send(order);
    }
}
