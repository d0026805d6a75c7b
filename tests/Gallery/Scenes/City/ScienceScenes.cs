/*
 * Shows the academy's tree and the window of single sciences. Open lays the science's window over
 * the tree; the science-alone scene skips the tree on purpose.
 */
namespace Marrowgate.Gallery;

/// <summary>The academy's trees, and each page of a science.</summary>
sealed class ScienceScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("science-tree", () => PanelMgr.instance.OpenPanel<TechPanel>()),
        InGame("science-first", () => Open(1011)),
        InGame("science-conditions", () => Open(1141)),
        Running,
        InGame("science-help", () =>
        {
            (Player.Instance.UnionId, Player.Instance.ScienceList[0].CanHelp) = (1, 1);
            PanelMgr.instance.OpenPanel<TechPanel>();
        }, rich: true),
        InGame("science-highest", () => Open(2061), rich: true),
        InGame("science-tier", () => Open(2151), rich: true),
        InGame("science-trade", () =>
        {
            // The price is exactly the iron the lord holds, with the other amounts at zero, so the
            // science is opened by a lord who has run out of iron.
            Server.Game.Do(game => game.Treasury.Pay(Lord, new(0, 0, 0, Lord.Iron), default, 0));
            Open(4022);
        }, rich: true),
        InGame("science-alone", () => PanelMgr.instance.OpenPanel<TechInfoPanel>("", 2011)),
    ];

    /// <summary>
    /// Each read makes a new scene. It opens the same science as science-first, 1011, and differs
    /// in being rich.
    /// </summary>
    public static GalleryScene Running => InGame("science-running", () => Open(1011), rich: true);

    static void Open(int science)
    {
        PanelMgr.instance.OpenPanel<TechPanel>();
        PanelMgr.instance.OpenPanel<TechInfoPanel>("", science);
    }
}
