/*
 * Checks when routines start, go on and end. Walk writes its name at once and the name with a
 * number after each wait, so the list told shows exactly which waits have passed at any point.
 * Tests move time by stage.Advance, or by Update and EndFrame separately where the two halves of a
 * frame matter.
 */
namespace Marrowgate.Engine.Tests;

public class RoutineTests
{
    readonly Stage stage = new(new TestHost());
    readonly List<string> told = [];
    readonly Walker walker;

    sealed class Walker : Component;

    public RoutineTests() => walker = new Node("A", stage.Root).Add<Walker>();

    IEnumerator<Wait> Walk(string name, params Wait[] waits)
    {
        told.Add(name);
        for (int i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            told.Add($"{name}{i + 1}");
        }
    }

    [Fact]
    public void It_starts_inside_the_call_and_goes_on_while_its_object_is_hidden()
    {
        var routine = walker.Run(Walk("a", Wait.Frame, Wait.Seconds(1)));
        Assert.Equal(["a"], told);
        walker.Node.Active = false;
        stage.Advance();
        Assert.Equal(["a", "a1"], told);
        // 0.9 seconds fall short of the one second wait, and 0.2 more bring it to 1.1.
        stage.Advance(0.9f);
        Assert.True(routine.Running);
        stage.Advance(0.2f);
        Assert.False(routine.Running);
        Assert.Equal(["a", "a1", "a2"], told);
    }

    [Fact]
    public void End_of_frame_comes_after_drawing()
    {
        walker.Run(Walk("a", Wait.EndOfFrame, Wait.EndOfFrame));
        stage.Update(0.02f);
        Assert.Equal(["a"], told);
        stage.EndFrame();
        Assert.Equal(["a", "a1"], told);
        stage.Advance();
        Assert.Equal(["a", "a1", "a2"], told);
    }

    [Fact]
    public void Parts_run_in_its_place_and_cost_no_frame()
    {
        // c has no waits and ends inside the call, so b reaches b1 without a frame passing. The
        // next Advance ends b and carries a on to a1 in the same go.
        var routine = walker.Run(Walk("a", Wait.For(Walk("b", Wait.For(Walk("c")), Wait.EndOfFrame)), Wait.Frame));
        Assert.Equal(["a", "b", "c", "b1"], told);
        stage.Advance();
        Assert.Equal(["a", "b", "c", "b1", "b2", "a1"], told);
        stage.Advance();
        Assert.Equal("a2", told[^1]);
        Assert.False(routine.Running);
    }

    [Fact]
    public void A_name_replaces_its_predecessor_and_owners_take_theirs_along()
    {
        Provokes("ends this routine alone");
        walker.Run(Walk("a", Wait.Frame), "same");
        walker.Run(Walk("b", Wait.Frame), "same");
        walker.Run(Throws());
        stage.Advance();
        // a never reaches a1, because b took its name before the first wait was over. The
        // exception ends its own routine, and b1 still comes.
        Assert.Equal(["a", "b", "b1"], told);
        walker.Run(Walk("c", Wait.Frame));
        walker.Node.Destroy();
        // On a destroyed owner a routine doesn't even begin: "d" is missing below.
        walker.Run(Walk("d"));
        stage.Advance();
        Assert.Equal(["a", "b", "b1", "c"], told);
    }

    static IEnumerator<Wait> Throws()
    {
        yield return Wait.Frame;
        throw new InvalidOperationException("ends this routine alone");
    }
}
