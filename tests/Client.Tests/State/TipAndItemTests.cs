/*
 * Checks the tips and the item widgets that GameMgr puts on the screen. The constructor adds a
 * GameMgr to the stage and fills the shared Data tables, on which the item cases depend. The tip
 * tests call XFTip, advance the stage in steps of 1/60 second and read places from the Tips layer;
 * the item test builds one widget per case and compares its parts.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class TipAndItemTests : ScreenRun
{
    readonly GameMgr game;

    public TipAndItemTests()
    {
        game = new Node("Game", stage.Root).Add<GameMgr>();
        // 5555 is left out, so that its case meets an unknown item, and 1001 alone has a duration
        // to show.
        foreach (int id in new[] { 1, 1000, 1001, 2000, 2001, 3000, 4000, 4001 })
            Data.Instance.PropInfoDic[id] = new PropInfo { id = id, name = $"name {id}", valuedes = id == 1001 ? "5 min" : "0" };
        Data.Instance.HeroInfoDic[1] = new HeroInfo { HeroNum = 1, name = "Yan" };
    }

    [Fact]
    public void Tips_make_room_rest_rise_and_go()
    {
        game.XFTip("first");
        game.XFTip("second");
        game.XFTip("third");
        var tips = Layer(PanelLayer.Tips).Children;
        // Neighbours overlap by 15, so the oldest of three lies two steps above 200 and the newest
        // at 200.
        float step = tips[0].Height - 15;
        Assert.Equal([200 + 2 * step, 200 + step, 200], tips.Select(t => t.Position.Y));
        for (int i = 0; i < 60; i++)
            stage.Advance(1 / 60f);
        Assert.Equal(200, tips[2].Position.Y);
        for (int i = 0; i < 60; i++)
            stage.Advance(1 / 60f);
        Assert.True(tips[2].Position.Y > 200);
        for (int i = 0; i < 300; i++)
            stage.Advance(1 / 60f);
        Assert.Empty(Layer(PanelLayer.Tips).Children);
    }

    [Fact]
    public void In_a_crowd_of_tips_each_can_be_read()
    {
        var told = Enumerable.Range(1, 20).Select(at => $"tip {at}").ToList();
        told.ForEach(game.XFTip);
        var read = new List<string>();
        for (int frame = 0; frame < 20 * 60; frame++)
        {
            stage.Advance(1 / 60f);
            // A tip counts as read once its middle is above 0 in some frame; Except keeps a text
            // from being added again in later frames.
            read.AddRange(Tips.Where((_, at) => MiddleOf(Layer(PanelLayer.Tips).Children[at]).Y > 0).Except(read));
        }
        Assert.Equal(told.Order(), read.Order());
        Assert.Empty(Tips);
    }

    [Theory]
    [InlineData(1, false, "x12,000", null)]
    [InlineData(1000, true, "x12,000", null)]
    [InlineData(1001, true, "12,000", "5 min")]
    [InlineData(1001, false, null, "5 min")]
    [InlineData(2000, true, "12,000", null)]
    [InlineData(2001, true, "12,000", "Yan")]
    [InlineData(3000, true, "12,000", "name 3000")]
    [InlineData(4000, true, "12,000", "name 4000")]
    [InlineData(4001, true, "12,000", null)]
    [InlineData(5555, true, "12,000", null)]
    public void Each_kind_of_item_shows_what_it_is(int id, bool withCount, string? count, string? caption)
    {
        Provokes("no item 5555");
        var widget = game.InitPropObj(Layer(PanelLayer.Panel), new Prop(id, 12000), withCount);
        Assert.Equal($"{id}", widget.Name);
        Assert.Equal(count, ShownOrNot(widget.Need("Count"), ""));
        Assert.Equal(caption, ShownOrNot(widget.Need("TimeImg"), "Text"));
        // Ids 1 and 1000 draw no image on the widget itself, while the unknown 5555 still does,
        // besides its one error.
        Assert.Equal(id > 1000, widget.Need<Image>("").Drawn);
        Assert.Equal(id == 5555 ? 1 : 0, errors.Count);
    }

    /// <summary>
    /// Null stands for a hidden part, which an empty but visible text would not equal.
    /// </summary>
    static string? ShownOrNot(Node part, string path) => part.Active ? Shown(part, path) : null;
}
