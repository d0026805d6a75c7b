/*
 * Builds rubies as solids, alone in a heap or in two heaps beside a chest. Both public methods
 * open a Solid through Solid.Of and pass it to the private Heap, which works out the tilt and
 * place of each stone and has Gem add the facets there. Gem takes its ring points from Corner, so
 * the cut and size of a stone hang on the shared constants Facets and Stone.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>Rubies in heaps, and chests with them.</summary>
public static class Treasures
{
    const int Facets = 8;
    const float Stone = 0.38f, Golden = 2.4f;

    /// <summary>
    /// Both colour functions ignore their arguments, so a face has one even colour; the paler Table
    /// sets the flat top off from the sides.
    /// </summary>
    static readonly Stuff Ruby = new((_, _) => Mix(Vermilion, VermilionLight, 0.35f), 0, 0.7f), Table = new((_, _) => Mix(VermilionLight, Snow, 0.25f), 0, 0.7f);

    public static Solid Heap(int stones) => Solid.Of(s => Heap(s, 0, 0, stones));

    /// <summary>A chest among its rubies.</summary>
    public static Solid Hoard(int chest, float lid, int stones) => Solid.Of(s =>
    {
        s.Add(Rewards.Chest(chest, lid), Matrix4x4.Identity);
        Heap(s, -0.9f, -1.9f, stones);
        // Whole-number division: 5 stones put 2 here, and a single stone leaves this second heap
        // empty.
        Heap(s, 2.1f, -0.7f, stones / 2);
    });

    static void Heap(Solid s, float x, float y, int stones)
    {
        // The radius grows with the square root of the count, so each stone keeps the same share
        // of ground: 4 stones give 0.646 and 16 give 1.292. With no stones the loop, and the
        // division in it, doesn't run.
        float wide = Stone * 0.85f * MathF.Sqrt(stones);
        for (int i = 0; i < stones; i++)
        {
            // The square root spreads the stones evenly over the disc instead of crowding the
            // middle. The share stays below 1, so the height stays above 0: of 9 stones the first
            // lies 0.18 out and 0.63 up, the last 0.93 out and 0.03 up.
            float share = MathF.Sqrt((i + 0.3f) / stones), far = wide * share;
            var place = new Vector3(x + far * MathF.Cos(i * Golden), y + far * MathF.Sin(i * Golden), wide * 0.8f * (1 - share));
            // The tilts come before the move, so a stone leans about its own point, which Gem puts
            // at the origin. Moving first would swing it around the middle of the heap.
            s.Within(Matrix4x4.CreateRotationX(0.5f - Chance.At(i, 1)) * Matrix4x4.CreateRotationY(0.5f - Chance.At(i, 2)) * Matrix4x4.CreateTranslation(place), () => Gem(s));
        }
    }

    /// <summary>It stands on its point.</summary>
    static void Gem(Solid s)
    {
        const float girdle = Stone * 0.8f, top = Stone * 1.2f;
        for (int i = 0; i < Facets; i++)
        {
            Vector3 a = Corner(i, Stone, girdle), b = Corner(i + 1, Stone, girdle), c = Corner(i + 1, Stone * 0.6f, top), d = Corner(i, Stone * 0.6f, top);
            // In all three faces the corners are ordered so that the cross product of their edges
            // points out of the gem. That is why this one starts at b; swapping two corners turns
            // a face inside out.
            s.Gable(b, a, Vector3.Zero, Ruby);
            s.Board(a, b, c, d, Ruby);
            s.Gable(d, c, new(0, 0, top), Table);
        }
    }

    static Vector3 Corner(int at, float radius, float height)
    {
        // The last facet asks for corner 8, a full turn, which lands on corner 0 again and closes
        // the ring without wrapping the index.
        float angle = at * MathF.Tau / Facets;
        return new(radius * MathF.Cos(angle), radius * MathF.Sin(angle), height);
    }
}
