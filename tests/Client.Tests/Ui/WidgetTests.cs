using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class WidgetTests : ClientRun
{
    readonly Node thing;
    readonly List<string> told = [];

    public WidgetTests()
    {
        thing = new Node("Thing", new Node("Canvas", stage.Root) { Size = new(1280, 720) }) { Size = new(100, 100) };
        thing.Add<Image>().TakesPointer = true;
    }

    void Hold(float seconds, Vector2 moveTo = default)
    {
        stage.Press(new Vector2(640, 360));
        stage.Advance();
        if (moveTo != default) stage.Move(moveTo);
        for (float time = 0; time < seconds; time += 0.01f) stage.Advance(0.01f);
        stage.Release();
        stage.Advance();
    }

    [Fact]
    public void A_press_is_a_click_or_held_not_both()
    {
        var press = thing.Add<LongPressCS>();
        press.onClick += () => told.Add("click");
        press.onLongPress += () => told.Add("held");
        Hold(0.5f);
        Hold(1.5f);
        Hold(1.5f, moveTo: new(900, 360));
        Assert.Equal(["click", "held"], told);
    }

    [Fact]
    public void A_held_button_goes_on_counting()
    {
        var add = thing.Add<AddPoint>();
        add.onClick += () => told.Add("click");
        int count = 0;
        add.onLongPress += () => count++;
        Hold(0.3f);
        Hold(1);
        Assert.Equal(["click"], told);
        Assert.InRange(count, 8, 11);
        Hold(0.1f);
        Assert.InRange(count, 8, 11);
    }

    [Fact]
    public void Pages_snap_and_tell_their_toggles()
    {
        var content = new Node("Content", thing);
        var toggles = new Node("Toggles", stage.Root);
        toggles.Add<ToggleGroup>();
        for (int i = 0; i < 3; i++)
        {
            _ = new Node($"{i}", content) { Size = new(100, 100) };
            new Node($"{i}", toggles).Add<Toggle>().Group = toggles.Get<ToggleGroup>();
        }
        var scroll = thing.Add<Scroll>();
        (scroll.Content, scroll.Horizontal, scroll.Vertical) = (content, true, false);
        var pages = thing.Add<SlidePage>();
        pages.toggleList = toggles;
        stage.Advance();

        pages.pageTo(3);
        pages.pageTo(2);
        Assert.Equal(1, scroll.At.X, 3);
        scroll.At = new(0.7f, 0);
        pages.OnDragStart(null!);
        scroll.At = new(0.6f, 0);
        pages.OnDragEnd(null!);
        Assert.True(toggles.Children[1].Get<Toggle>()!.On);
        for (int i = 0; i < 20; i++) stage.Advance(1 / 60f);
        Assert.Equal(0.5f, scroll.At.X, 3);
    }
}
