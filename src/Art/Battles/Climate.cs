/*
 * Makes the stamps of a land from its meadow colour and a list of leaf colours, for BattleGround
 * to choose from by chance. Creating a land paints nothing yet, as a Stamp runs its builder at its
 * first Draw.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Battles;

/// <summary>The colour of a land, and what grows and lies on it.</summary>
public sealed class Climate
{
    public const float PeakRadius = 12;

    /// <summary>
    /// It has to stay above the lands: static initialisers run from top to bottom, and lower down
    /// it would still be zero when they read it.
    /// </summary>
    static readonly Vector3 Green = Mix(Mix(Grass, GrassLight, 0.45f), Earth, 0.16f);

    public static Climate Spring { get; } = new(Mix(Green, GrassLight, 0.2f), null, null, null, Mix(VermilionLight, Snow, 0.6f));
    public static Climate Summer { get; } = new(Mix(Green, Jade, 0.1f), null, null, null, Mix(Grass, Jade, 0.3f));
    public static Climate Autumn { get; } = new(Mix(Green, Brass, 0.3f), null, Mix(Gold, Brass, 0.55f), Mix(Vermilion, Brass, 0.35f), Mix(GrassLight, Brass, 0.5f));
    public static Climate Highland { get; } = new(Mix(Green, EarthLight, 0.36f), Mix(Grass, Earth, 0.25f), Mix(GrassLight, Brass, 0.4f));

    public readonly Vector3 Meadow;
    public readonly Stamp[] Trees, Pines, Bushes, Boulders, Peaks;

    /// <param name="leaves">One tree for each; null is plain green.</param>
    public Climate(Vector3 meadow, params Vector3?[] leaves)
    {
        static Stamp[] Some(int count, Action<Solid, int> build, float melts = 0) =>
            [.. Enumerable.Range(0, count).Select(i => new Stamp(s => build(s, i), melts: melts))];
        Meadow = meadow;
        // A lone null argument would be taken for the array itself and fail here, so plain green
        // alone needs a typed null.
        Trees = Some(leaves.Length, (s, i) => s.Tree(0, 0, 1.65f, 3 * i + 1, leaves[i]));
        Pines = Some(3, (s, i) => s.Pine(0, 0, 1.7f, 5 * i));
        Bushes = Some(3, (s, i) => s.Bush(0, 0, 0.6f, i == 0 ? Gold : null, i));
        Boulders = Some(3, (s, i) => s.Boulder(0, 0, 0.7f, null, i + 1));
        Peaks = Some(3, (s, i) => s.Hill(0, 0, PeakRadius, 7.6f + 1.1f * i, meadow, 12 + 3 * i), PeakRadius);
    }
}
