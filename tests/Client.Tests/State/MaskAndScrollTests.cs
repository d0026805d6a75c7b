/*
 * Tests two services of GameMgr: the global mask, whose tap is handed to whoever registered for
 * it, and the glide of a row after a flick. The second builds a row of 1,000 in a view of 400 and
 * advances the stage for three seconds, twice the 1.5 passed to OnScroll, so that the row is at
 * rest when measured.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class MaskAndScrollTests : ScreenRun
{
    readonly GameMgr game;

    public MaskAndScrollTests() => game = new Node("Game", stage.Root).Add<GameMgr>();

    [Fact]
    public void The_mask_answers_for_its_owner()
    {
        Provokes("已被注册");
        int taps = 0;
        var mask = Stage.Find("Canvas/Tip/GlobalMask")!;
        game.SetGlobalMaskShow(true);
        game.RegistGlobalMaskEvent(GlobalMaskType.CityFightPanel, () => taps++);
        // A second registration under the same type is refused with an error. The tap therefore
        // adds 1 and not 100.
        game.RegistGlobalMaskEvent(GlobalMaskType.CityFightPanel, () => taps += 100);
        Assert.Equal(["CityFightPanel已被注册"], errors);
        Tap(mask);
        Assert.Equal(1, taps);
        game.RemoveGlobalMaskEvent(GlobalMaskType.PFChooseTroop);
        Tap(mask);
        Assert.Equal(1, taps);
        Assert.False(mask.Active);
    }

    [Theory]
    [InlineData(-100, -20, -600, -101)]     // glides to the left, within its bounds
    [InlineData(-590, -40, -600, -600)]     // stops at the bound
    [InlineData(-700, -30, -600, -600)]     // beyond it: only springs back
    [InlineData(80, 5, 0, 0)]
    [InlineData(-100, 0.5f, -100, -100)]    // too slow
    public void A_flicked_row_glides_and_stays_within_its_bounds(float from, float speed, float least, float most)
    {
        var view = new Node("View", stage.Root) { Size = new(400, 100) };
        var row = new Node("Row", view) { Size = new(1000, 100), Position = new(from, 7) };
        var card = new Node("Card", row).Add<Drag>();
        var bounds = card.GetSizeInfo();
        // MinVal is a positive distance: 1000 - 400 = 600, so the row may stand anywhere from -600
        // to 0.
        Assert.Equal((0, 600), (bounds.MaxVal, bounds.MinVal));

        game.OnScroll(speed, 1.5f, bounds, card);
        for (int i = 0; i < 180; i++)
            stage.Advance(1 / 60f);
        Assert.InRange(row.Position.X, least, most);
        Assert.Equal(7, row.Position.Y);

        float rest = row.Position.X;
        row.Size = new(500, 100);
        for (int i = 0; i < 180; i++)
            stage.Advance(1 / 60f);
        // A row of 500 can go no further than -100. One resting at -600 is pulled back to there,
        // one at -100 or 0 stays.
        Assert.Equal(Math.Max(rest, -100), row.Position.X, 2);
    }
}
