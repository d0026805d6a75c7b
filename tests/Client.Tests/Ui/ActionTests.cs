/*
 * Checks how ActionMgr plays moves, scalings, fades and groups of them over the frames of a stage,
 * and when their callbacks come. Most tests hand an action to Play, which advances the stage and
 * notes where the one shared node is after each frame. The callbacks write to told, so that order
 * and number can be compared as well.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class ActionTests : ClientRun
{
    /// <summary>
    /// An eighth of a second has an exact binary value, so the places can be compared without a
    /// tolerance.
    /// </summary>
    const float Frame = 0.125f;
    readonly ActionMgr actions;
    readonly Node thing;
    readonly List<string> told = [];

    public ActionTests()
    {
        actions = stage.Root.Add<ActionMgr>();
        thing = new Node("Thing", stage.Root);
    }

    List<float> Play(ActionBase action, int frames)
    {
        actions.RunAction(action);
        var places = new List<float>();
        for (int i = 0; i < frames; i++)
        {
            stage.Advance(Frame);
            places.Add(thing.Position.X);
        }
        return places;
    }

    [Fact]
    public void A_move_waits_one_frame_goes_evenly_and_ends_exactly()
    {
        var move = ActionMgr.MoveTo(thing, new(100, 0), 0.5f);
        move.OnStartCall = () => told.Add($"start {thing.Position.X}");
        move.OnEndCall = () => told.Add($"end {thing.Position.X}");
        // The first frame only starts the move. Then each adds 100 * 0.125 / 0.5 = 25, and after
        // the end nothing moves.
        Assert.Equal([0, 25, 50, 75, 100, 100], Play(move, 6));
        // The end is told before the last place is set, hence 75 and not 100.
        Assert.Equal(["start 0", "end 75"], told);
    }

    [Fact]
    public void Members_follow_each_other_or_go_side_by_side()
    {
        var there = ActionMgr.MoveTo(thing, new(50, 0), 2 * Frame);
        var back = ActionMgr.MoveTo(thing, new(0, 0), 2 * Frame);
        var grow = ActionMgr.ScaleTo(thing, new(2), 6 * Frame);
        grow.WaitTime = 2 * Frame;
        var both = ActionMgr.MeanWhile(ActionMgr.Sequence(there, null, back), grow);
        // The longer member counts: the scaling waits 2 frames and takes 6, the sequence takes 4,
        // and the null in it is skipped.
        Assert.Equal(8 * Frame, both.ActionTime);
        both.OnEndCall = () => told.Add("end");
        // The hand-over takes a frame, and the sequence ends on time all the same.
        Assert.Equal([0, 0, 0, 25, 50, 0, 0, 0], Play(both, 8));
        Assert.InRange(thing.Scale.X, 1.5f, 1.9f);
        stage.Advance(Frame);
        Assert.Equal(new Vector2(2), thing.Scale);
        Assert.Equal(["end"], told);
    }

    [Fact]
    public void It_ends_quietly_with_its_object_and_goes_on_after_a_fault()
    {
        Provokes("An action");
        var faulty = ActionMgr.MoveTo(thing, new(100, 0), 0.5f);
        faulty.UpdateFrameCall = () => throw new InvalidOperationException("fault");
        faulty.OnEndCall = () => told.Add("end");
        Assert.Equal(100, Play(faulty, 6)[^1]);
        // The callback throws in three of the frames, yet the move arrives and its end is told
        // once.
        Assert.Equal(3, errors.Count);

        var left = ActionMgr.MoveTo(thing, new(0, 0), 0.5f);
        left.OnEndCall = () => told.Add("too late");
        Play(left, 2);
        thing.Destroy();
        stage.Advance(Frame);
        // A full second is more than the rest of the move, so an end call that was still to come
        // would show up here.
        stage.Advance(1);
        Assert.Equal(["end"], told);
        Assert.Equal(3, errors.Count);
    }

    [Fact]
    public void A_slow_fade_is_not_lost_in_rounding()
    {
        var image = thing.Add<Image>();
        actions.RunAction(ActionMgr.ColorTo(image, Colour.Clear, 10));
        for (int i = 0; i < 300; i++)
            stage.Advance(1 / 60f);
        // Half of the 10 seconds leaves about half of 255. A frame takes only 255 / 600 = 0.425
        // off, which would be lost if each were rounded to a whole number.
        Assert.InRange(image.Colour.A, 125, 130);
    }

    [Fact]
    public void A_move_with_a_speed_arrives_on_time()
    {
        Node? arrived = null;
        var routine = actions.Run(Function.Instance.UIActionTo(thing, 0, new(100, 0), 1, 1, node => arrived = node));
        for (int i = 0; i < 59; i++)
            stage.Advance(1 / 60f);
        // 59 frames are just short of the one second; three more pass it, and the place must then
        // be exactly 100.
        Assert.InRange(thing.Anchored.X, 85, 99.9f);
        for (int i = 0; i < 3; i++)
            stage.Advance(1 / 60f);
        Assert.Equal(100, thing.Anchored.X);
        Assert.Same(thing, arrived);
        Assert.False(routine.Running);
    }
}
