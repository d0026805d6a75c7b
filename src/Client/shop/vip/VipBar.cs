/*
 * Draws the player's level and experience on whichever bar it is given.
 */
namespace Marrowgate.Client;

/// <summary>Fills the fragment of the same name, which all VIP screens have.</summary>
static class VipBar
{
    public static string Level(int level) => "{声望} {等级}" + level;

    public static void Show(Node bar) => Show(bar, points => $"{points:N0}");

    /// <summary>
    /// An upper limit of 0 leaves out the second half: 120 of 500 is "120/500", but with 0 just
    /// "120".
    /// </summary>
    public static void Show(Node bar, Func<int, string> written)
    {
        var me = Player.Instance;
        bar.Need<Text>("VipLvText").Content = Level(me.VIPLv);
        bar.Need<Image>("Slider/Fill").Fill = Function.Share(me.VIPExp, me.VIPUpExp);
        bar.Need<Text>("Slider/VIPExpText").Content = $"{written(me.VIPExp)}{(me.VIPUpExp > 0 ? $"/{written(me.VIPUpExp)}" : "")}";
    }
}
