/*
 * Feeds the client each spelling of "no union" through pushed messages, then searches the room,
 * the shared report and two rankings for texts that show it as a name or as empty brackets. Pushed
 * values are read by position, so their order and number types must stay as they are.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The servers say in several ways that a lord has no union. No screen shows one of them as a name.</summary>
public sealed class NoUnionTests() : HudRun(rich: true)
{
    /// <summary>
    /// Looks at visible texts alone, after a short wait for the screen to fill. Each character
    /// passes through Text.Shown first, so that escaped braces are found as well.
    /// </summary>
    void ShowsNone(Node screen)
    {
        Wait(0.1f);
        var shown = screen.GetAll<Text>().Where(text => text.Node.Visible).Select(text => string.Concat(text.Content.Select(Text.Shown)));
        Assert.DoesNotContain(shown, text => text.Contains("{无}") || text.Contains("[]") || text.Contains("[无]"));
    }

    [Theory]
    [InlineData("{无}")]
    [InlineData("无")]
    [InlineData("")]
    public void Lords_without_a_union(string none)
    {
        isOneSided = true;
        Push("UnionIdChange", 0, none);
        Push("RoomInfoBack", 44, 1, 3, "{Room} <b>", "", "{遗迹}", 1, 3, 1, 1, 9ul, "Bo", none, 1, 6000, 6L, 1, 0);
        Wait(0.1f);
        Assert.Equal("{Room} <b>", string.Concat(Shown(RoomInfoPanel.instance!.skin, "Up/TitleText").Select(Text.Shown)));
        RoomInfoPanel.instance.skin.Need("Up/TitleText").Active = false;
        ShowsNone(RoomInfoPanel.instance.skin);

        int[] hero = [1, 1, 10, 1, 100, 1, 1, 0, 5, 0, 0, 0, 0, 95];
        Push("GetShareBattleInfo", 1, 9ul, 6000, 1, 0, none, "Ann", 6000, 1, 0, none, "Bo", 77ul, 1, 1, "noon", 9ul, 8ul, 1, 0, 1, hero, 1, hero);
        ShowsNone(ShareBattlePanel.instance!.skin);

        ShowsNone(Open<RankListPanel>(RankKind.Prosperity));
        RankListPanel.instance!.Close();
        ShowsNone(Open<RankListPanel>(RankKind.UnionProsperity));
    }
}
