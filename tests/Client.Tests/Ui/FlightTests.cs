/*
 * Checks parts of the moving display: the curves that icons fly along, a batch of flying icons,
 * numbers made of pictures, and the events that report changed player values. The tests are
 * independent of each other and call the classes directly; the batch is stepped by hand through
 * Next instead of by the stage.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class FlightTests : ScreenRun
{
    [Fact]
    public void Curves_pass_where_they_should()
    {
        void Near(float x, float y, Vector2 point) => Assert.Equal(0, Vector2.Distance(new(x, y), point), 2);
        var arc = new SphareLerp(new(0, 0), new(100, 0), 0.9424779f);
        Near(0, 0, arc.Lerp(-1));
        // The angle is that of the whole arc, so its height is half the chord times the tangent of
        // a quarter of it: 50 * tan(0.2356) = 12.004.
        Near(50, 12.004f, arc.Lerp(0.5f));
        Near(100, 0, arc.Lerp(1));
        Near(50, -30, new ParabolicLerp2d(new(0, 0), new(100, 0), 30).Lerp(0.5f));
        Near(100, 0, new EllipseLerp2d(new(0, 0), new(100, 0), 20).Lerp(0));
        // Ellipse and circle take degrees and accept more than a full turn: 450 is the same as 90.
        Near(50, -20, new EllipseLerp2d(new(0, 0), new(100, 0), 20).Lerp(450));
        Near(-10, 0, new CircularLerp2d(default, 10).Lerp(-180));
        Assert.Throws<ArgumentException>(() => new SphareLerp(new(1, 1), new(1, 1), 1));
        Assert.Throws<ArgumentException>(() => new SphareLerp(new(1, 1), new(2, 1), 0));
    }

    [Fact]
    public void Icons_fly_faster_and_faster_and_arrive_once()
    {
        // The batch counts arrivals in MainPanel's actionCount, so the panel must be open.
        Panels.OpenPanel<MainPanel>();
        var batch = new SourceMoveActionInfo();
        for (int i = 0; i < 2; i++)
            batch.sourceTransInfos.Add(new()
            {
                sourceIcon = new Node("Icon", stage.Root) { Active = false }, endPos = new(200, 0), sLerp = new(new(0, 0), new(200, 0), 0.94f),
            });
        var icon = batch.sourceTransInfos[0];
        for (int step = 0; step < 10; step++)
            batch.Next(0.02f);
        // Ten even steps would give 0.2. The time grows by one more 0.02 each step, and 0.02 * (1
        // + 2 + ... + 10) = 1.1.
        Assert.Equal(1.1f, icon.nowTime, 3);
        Assert.True(icon.sourceIcon!.Active);
        Assert.InRange(icon.sourceIcon.Scale.X, 1.2f, 1.3f);

        for (int step = 0; step < 100; step++)
            batch.Next(0.02f);
        Assert.True(batch.isOver);
        // One arrival for each of the two icons, though Next is called on after they are there.
        Assert.Equal(2u, MainPanel.instance!.actionCount);
        Assert.Equal(200, icon.sourceIcon.Position.X, 2);
        batch.Over();
        Assert.True(icon.sourceIcon == null);
    }

    [Fact]
    public void A_number_is_as_wide_as_its_digits()
    {
        var word = ArtWordMgr.Instance.GetArtWord("-12a0", stage.Root, ArtWordType.RedWord, 32);
        // The letter has no picture and is left out, so four signs of 32 make 128. Sizes are
        // compared to the nearest half.
        Assert.Equal(new Vector2(128, 46.5f), Vector2.Round(word.Size * 2) / 2);
        Assert.Equal(["ArtWord/_-", "ArtWord/_1", "ArtWord/_2", "ArtWord/_0"], word.Children.Select(d => d.Need<Image>("").Sprite));
        word.Get<ArtWord>()!.text = "7";
        Assert.Single(word.Children);
    }

    [Fact]
    public void Changed_values_reach_who_shows_them()
    {
        Player.Instance.FoodCount = 5;
        Player.Instance.IronCount = 8;
        var told = new List<string>();
        void Hear(object[] args) => told.Add(string.Join(" ", args[..10]).TrimEnd());
        var events = Event_Manage.Instance;
        // The same listener is added twice for food; one removal takes away one of the two, so it
        // still hears the change once.
        foreach (string name in new[] { "MainTopObj_Event", "FoodCount_Event", "FoodCount_Event" })
            events.AddListener(name, Hear);
        events.RemoveListener("FoodCount_Event", Hear);
        foreach (var value in new[] { PlayerValue.Unused, PlayerValue.Food, PlayerValue.Resources })
            Function.Instance.EventUpdate(value);
        events.RemoveListener("FoodCount_Event", Hear);
        events.RemoveListener("MainTopObj_Event", Hear);
        Function.Instance.EventUpdate(PlayerValue.Food);
        // Unused tells nobody, food gives its own count and resources all four; the last food
        // change finds no listener.
        Assert.Equal(["5", "5 0 0 8"], told);
    }
}
