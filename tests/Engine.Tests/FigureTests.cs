/*
 * Plays clips on one figure in small time steps and checks when, and how often, its Complete event
 * puts the clip's name into told.
 */
namespace Marrowgate.Engine.Tests;

public sealed class FigureTests : IDisposable
{
    readonly Stage stage = new(new TestHost());
    readonly Figure figure;
    readonly List<string> told = [];

    public FigureTests()
    {
        PaperScreen.OpenPictures();
        figure = new Node("Walker", stage.Root).Add<Figure>();
        figure.Source = "walker";
        figure.Complete += told.Add;
    }

    public void Dispose() => Resources.Forget();

    void Wait(float seconds)
    {
        // Steps are short because a clip's end is only noticed on a step, up to 0.02 s late.
        for (float time = 0; time < seconds; time += 0.02f)
            stage.Advance(0.02f);
    }

    [Theory]
    [InlineData("fall", 0, 1f, 0.4f)]       // as the clip says: once
    [InlineData("fall", 2, 1f, 0.8f)]
    [InlineData("fall", 1, 2f, 0.2f)]
    [InlineData("walk", 3, 1f, 0.9f)]
    public void A_clip_is_told_complete_once_when_it_has_played_as_often_as_it_should(string clip, int times, float speed, float seconds)
    {
        figure.Speed = speed;
        figure.Play(clip, times);
        // Stops about three steps before the end, where nothing may have been told. The second
        // that follows is long enough for a wrong second report to show.
        Wait(seconds - 0.06f);
        Assert.Empty(told);
        Wait(1);
        Assert.Equal([clip], told);
    }

    [Fact]
    public void Loops_missing_clips_and_hidden_figures_never_complete()
    {
        figure.Play("walk");
        Wait(2);
        figure.Play("fly");
        Wait(2);
        figure.Play("fall");
        // A hidden figure reports nothing even after 2 s, five times the length of the clip. Shown
        // again, it completes within 0.5 s, so hiding doesn't lose the clip.
        figure.Node.Active = false;
        Wait(2);
        Assert.Empty(told);
        figure.Node.Active = true;
        Wait(0.5f);
        Assert.Equal(["fall"], told);
    }
}
