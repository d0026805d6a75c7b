/*
 * Computes where the thirty stages of a winding road lie and paints the ground around them. At is
 * the one source of stage positions: Lay gets them through Stages for the clearings and through
 * Course for the road, so the two agree. Positions are in picture units until Cell turns them into
 * the painter's slanted cells, the last step before a call on the ground.
 */
using Marrowgate.Art.Battles;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Trials;

/// <summary>The road of the expedition: it winds up a square picture in six legs of five stages. Places count from the picture's middle, y down.</summary>
public static class Road
{
    public const string Name = "ExpeditionPanel/road";
    public const int Size = 1920;
    const int Legs = 6, StagesOnLeg = 5;
    const float LegsApart = 262, StagesApart = 205, FirstLeg = 720, Bend = 135;

    public static Vector2[] Stages => [.. Enumerable.Range(0, Legs * StagesOnLeg).Select(i => At(i / StagesOnLeg, i % StagesOnLeg))];

    public static Sprite Picture => BattleGround.Picture(Name, Size, Climate.Autumn, 9, Lay);

    /// <summary>1 where a leg runs to the right, else -1.</summary>
    static int WayOf(int leg) => 1 - leg % 2 * 2;

    /// <summary>
    /// Odd legs run leftwards, so a leg starts at the x where the one below ended. Step 2 is the
    /// middle: leg 1, step 2 gives x 0 and y 720 - 262 - 5 = 453. The sine shifts y by at most 26.
    /// </summary>
    static Vector2 At(int leg, int step) =>
        new(WayOf(leg) * (step - 2) * StagesApart, MathF.Round(FirstLeg - leg * LegsApart + 26 * MathF.Sin(step * 1.9f + leg * 2.3f) - (step - 2) * 12));

    static Vector2 Cell(Vector2 at) => new(at.X / Stamp.CellWidth + at.Y / Stamp.CellHeight, at.X / Stamp.CellWidth - at.Y / Stamp.CellHeight);

    static Plot Around(Vector2 at, float cells) => Plot.Around(Cell(at), cells / 2);

    static void Lay(BattleGround ground)
    {
        var city = new Vector2(-150, -790);
        foreach (var stage in Stages)
            ground.Clearing(Around(stage + new Vector2(0, 24), 0.2f));
        ground.Clearing(Around(city, 4));
        // The same shift of 24 as for the clearings keeps the road running through them.
        ground.Road([.. Course().Append(city + new Vector2(-190, 100)).Append(city).Select(at => Cell(at + new Vector2(0, 24)))]);
        ground.Stand(new(s => Strongholds.City(s, 6.5f, 2)), Cell(city));
        for (var leg = 0; leg < Legs; leg++)
            Beside(ground, leg);
        foreach (var x in new[] { 170, 400, -520 })
            ground.Mountains(Around(new(x, -830), 4));
    }

    static IEnumerable<Vector2> Course()
    {
        yield return new(-Size / 2, FirstLeg + 150);
        yield return new(-620, FirstLeg + 60);
        for (var leg = 0; leg < Legs; leg++)
        {
            for (var step = 0; step < StagesOnLeg; step++)
                yield return At(leg, step);
            // A bend lies halfway between the ends of two legs, pushed outwards: after leg 0 both
            // ends have x 410, so the bend has 545.
            if (leg + 1 < Legs)
                yield return (At(leg, StagesOnLeg - 1) + At(leg + 1, 0)) / 2 + new Vector2(WayOf(leg) * Bend, 0);
        }
    }

    /// <summary>What lies between a leg and the next: woods and lakes below, ever more mountains above, and a fort at each bend.</summary>
    static void Beside(BattleGround ground, int leg)
    {
        var y = FirstLeg - (leg + 0.5f) * LegsApart + 22;
        foreach (var side in new[] { -1, 1 })
            ((Action<Plot>)(leg < 2 ? ground.Wood : ground.Mountains))(Around(new(side * 770, y + side * 30), 5));
        // No bend follows the last leg, so it gets only the two plots at the sides.
        if (leg == Legs - 1)
            return;
        var fort = new Vector2(WayOf(leg) * 290, y);
        ground.Clearing(Around(fort, 1));
        ground.Stand(Fort, Cell(fort), 0.72f);
        foreach (var (spot, x) in new[] { 70, -130, -320, -520 }.Index())
        {
            // The remainder moves the lake by one spot per leg: spot 1 beside leg 0, spot 0 beside
            // leg 1, spot 3 beside leg 2.
            Action<Plot> lay = (spot + leg) % 4 == 1 ? ground.Lake : leg >= 2 && spot % 2 == 1 ? ground.Mountains : ground.Wood;
            lay(Around(new(WayOf(leg) * x, y), 2 + spot * 0.35f));
        }
    }

    static readonly Stamp Fort = new(s => Strongholds.Fortress(s, 3.6f));
}
