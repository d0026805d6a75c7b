/*
 * Checks how labels on a map keep clear of one another by rising, stepping aside or hiding. The
 * constructor makes a map at half scale with MapLabels on it, Label puts a label on a figure of
 * its own, and Play lets frames pass in which the labels are placed. What the tests read is a
 * label's offset from its figure, so 0 means that it hasn't moved. To move a label from outside,
 * they move its figure.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class MapLabelTests : ClientRun
{
    readonly Node map;

    public MapLabelTests()
    {
        map = new Node("Map", stage.Root) { Scale = new(0.5f) };
        map.Add<MapLabels>().Layer = map;
    }

    /// <summary>100 wide and 20 high, on a figure of its own.</summary>
    MapLabel Label(float x, float y, int rank = MapLabel.Fixed, float rise = 0, bool hides = false)
    {
        var node = new Node("Label", new Node("Figure", map) { Position = new(x, y) }) { Size = new(100, 20) };
        node.Add<Shade>();
        return (MapLabel)node.Add(new MapLabel { Rank = rank, Rise = rise, Hides = hides });
    }

    void Play(int frames)
    {
        for (; frames > 0; frames--)
            stage.Advance();
    }

    static (float Risen, float Alpha) Look(MapLabel label) => (MathF.Round(label.Node.Position.Y), label.Node.Alpha);

    /// <summary>
    /// At 101 the label just misses the others, which are 100 wide. At 50 it meets both, and the
    /// upper one ends at 20 + 20 = 40, so from its own height of 5 it has to rise 35. A rise of 40
    /// allows that and one of 30 doesn't; then it stays down, unseen if it hides and visible if
    /// not.
    /// </summary>
    [Theory]
    [InlineData(101, 0, true, 0, 1)]
    [InlineData(50, 0, true, 0, 0)]
    [InlineData(50, 40, true, 35, 1)]
    [InlineData(50, 30, true, 0, 0)]
    [InlineData(50, 30, false, 0, 1)]
    public void A_label_rises_above_all_that_it_meets_or_hides_before_it_is_ever_seen(float x, float rise, bool hides, float risen, float alpha)
    {
        var label = Label(x, 5, rank: 1, rise, hides);
        // The fixed ones are made after the label that has to give way to them, and still keep
        // their places.
        MapLabel[] others = [Label(0, 20), Label(0, 0)];
        Play(1);
        Assert.Equal((risen, alpha), Look(label));
        Assert.All(others, other => Assert.Equal((0, 1), Look(other)));
    }

    /// <summary>
    /// The label at 0 reaches to 100. From 90 the way aside is 10, from 40 it is 60, while the way
    /// up is 20 for both. With a rise of 10 the way up is barred, so 60 aside is taken.
    /// </summary>
    [Theory]
    [InlineData(90, 50, 10, 0)]
    [InlineData(-90, 50, -10, 0)]
    [InlineData(40, 50, 0, 20)]
    [InlineData(40, 10, 60, 0)]     // it may not rise so high
    public void One_that_may_step_aside_goes_the_shorter_way(float x, float rise, float aside, float risen)
    {
        Label(0, 0);
        var label = Label(x, 0, rank: 1, rise);
        label.Sidestep = 1;
        Play(1);
        Assert.Equal(new Vector2(aside, risen), label.Node.Position);
    }

    [Fact]
    public void One_that_has_stepped_aside_stays_there_while_the_way_up_is_only_a_little_shorter()
    {
        Label(0, 0);
        var label = Label(82, 0, rank: 1, rise: 50);
        label.Sidestep = 1;
        Play(1);
        // At 82 it was 18 aside against 20 up. At 78 it is 22 against 20, yet the label keeps to
        // the side.
        label.Node.Parent!.Position = new(78, 0);
        Play(60);
        Assert.Equal(new Vector2(22, 0), label.Node.Position);
    }

    [Fact]
    public void One_that_just_misses_the_free_room_beside_stays_hidden_instead_of_blinking()
    {
        Label(-12, 0);
        Label(12, 0);
        // The two fixed labels together cover -12 to 112, so the hidden one would have to go 112
        // aside, or 20 up with a rise of 1. The passing label moves in every frame, far from the
        // others, to keep the map from resting.
        var (label, passing) = (Label(0, 0, rank: 1, rise: 1, hides: true), Label(300, 0));
        (label.Sidestep, label.Air) = (1, 4);
        for (int frame = 0; frame < 60; frame++)
        {
            passing.Node.Parent!.Position += Vector2.UnitX;
            Play(1);
            Assert.True(label.IsCrowdedOut);
        }
    }

    [Fact]
    public void In_a_crowd_no_label_jumps_or_goes_while_the_map_is_dragged()
    {
        // A fixed seed gives the same crowd at each run.
        var random = new Random(1);
        var labels = Enumerable.Range(0, 80).Select(i =>
        {
            var label = Label(random.Next(700), random.Next(300), rank: i % 3, rise: i % 3 * 200, hides: true);
            (label.Sidestep, label.Air) = (i % 3, 4);
            return label;
        }).ToList();
        Play(60);
        var before = labels.ConvertAll(Place);
        for (int frame = 0; frame < 200; frame++)
        {
            // The steps are fractions, so the labels land between whole units. The whole map
            // moves, so nothing changes between the labels themselves.
            map.Position += new Vector2(3.39f, 1.13f);
            Play(1);
            Assert.Equal(before, labels.ConvertAll(Place));
        }

        static (bool, float, float) Place(MapLabel label) => (label.IsCrowdedOut, MathF.Round(label.Node.Position.X), MathF.Round(label.Node.Position.Y));
    }

    [Fact]
    public void Labels_come_back_when_the_way_is_free_and_neither_moving_nor_resting_takes_memory()
    {
        var (front, above, hidden) = (Label(0, 0, rank: 1), Label(0, 5, rank: 1, rise: 50), Label(90, 0, rank: 0, hides: true));
        // The first frames are played before the memory is counted. By then one label has risen 20
        // - 5 = 15 above the front one, and the label of rank 0 has given way.
        Play(60);
        Assert.Equal(((15, 1), (0, 0)), (Look(above), Look(hidden)));

        long before = GC.GetAllocatedBytesForCurrentThread();
        front.Node.Parent!.Position = new(-300, 0);
        above.Node.Parent!.Position = new(-100, 0);
        Play(60);
        // Memory is counted over the moving and the resting frames together, changes over the last
        // 60 alone, when the labels have settled.
        long changes = Changes.Seen;
        Play(60);
        Assert.Equal((before, changes), (GC.GetAllocatedBytesForCurrentThread(), Changes.Seen));
        Assert.Equal(((0, 1), (0, 1)), (Look(above), Look(hidden)));
    }
}
