/*
 * Lists the gallery's scenes of the city, each a name with the steps that bring the city into that
 * state. The steps work on the running game: they press its buildings, open its panels or send
 * orders over its connection. They look up panels and buildings when they run, not when the list
 * is made, so the game must be up by then.
 */
using Marrowgate.Client;
using Marrowgate.Shared;

namespace Marrowgate.Desktop;

/// <summary>The city and its windows.</summary>
static class CityScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("city", () => { }),
        SampleGame.Scene("city-menu", () => Tap(BuildTypeEnum.ShiZhengTing)),
        SampleGame.Scene("city-works", () =>
        {
            Raise(BuildTypeEnum.ShiZhengTing);
            Raise(BuildTypeEnum.JingJieTa);
        }, 2),
        SampleGame.Scene("city-layout", () =>
        {
            MainPanel.instance!.LayoutBtn.On = true;
            Tap(BuildTypeEnum.JiuGuan);
        }),
        SampleGame.Scene("city-placing", () => CityPanel.instance!.InitBuild(Function.Instance.GetBulidInfo(4)!)),
        SampleGame.Scene("city-upgrade", () => Open(BuildTypeEnum.ShiZhengTing), 1),
        SampleGame.Scene("city-upgrade-running", () =>
        {
            Raise(BuildTypeEnum.ShiZhengTing);
            Open(BuildTypeEnum.ShiZhengTing);
        }, 1),
        SampleGame.Scene("city-upgrade-needs", () => Open(BuildTypeEnum.XueYuan), 1),
    ];

    /// <summary>
    /// The first of its type in list order. The sample player must own one: Find gives null
    /// otherwise, and reading its id fails.
    /// </summary>
    static Build First(BuildTypeEnum type) => Player.Instance.BuildList.Find(build => build.BulidType == type)!;
    /// <summary>
    /// Calls the building's click handler directly, found by the id in its object's name, so no
    /// touch is simulated.
    /// </summary>
    static void Tap(BuildTypeEnum type) => CityPanel.instance!.Di.Need<LongPressCS>($"BulidObj/{First(type).BulidId}").onClick!();
    static void Open(BuildTypeEnum type) => PanelMgr.instance.OpenPanel<CityUpLvPanel>("", First(type));

    /// <summary>
    /// Orders the upgrade from the server and changes nothing in the building here. The user's id
    /// goes before the building's, as fields are written in sequence.
    /// </summary>
    static void Raise(BuildTypeEnum type)
    {
        var order = new ProtocolBytes("CSLogic_UpBuild");
        order.AddULong(Player.Instance.UserId);
        order.AddInt(First(type).BulidId);
        NetMgr.srvConn.Send(order);
    }
}
