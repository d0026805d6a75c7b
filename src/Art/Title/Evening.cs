using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

/// <summary>The light of dusk on solids: the last sun, blue shade, lanterns and windows, haze, and all of it once more in the water.</summary>
sealed class Evening
{
    public const float WaterLevel = -0.9f;
    /// <summary>The depth of what is no solid.</summary>
    public const float Beyond = 900;
    const float LampReach = 4.5f;

    /// <summary>Further to the front than the sun in the sky, or all that one sees would lie in the shade.</summary>
    static readonly Vector3 Sun = Vector3.Normalize(new(-0.86f, -0.3f, 0.33f));
    static readonly Vector3 SunLight = new(1.5f, 0.8f, 0.38f), SkyLight = new(0.30f, 0.35f, 0.56f), LowLight = new(0.26f, 0.22f, 0.34f), LampLight = new(1, 0.55f, 0.2f);

    readonly Rays _rays;
    readonly Dictionary<(int, int), List<Lamp>> _lamps = [];

    public Evening(Solid solid, IEnumerable<Lamp> lamps)
    {
        _rays = new(solid);
        foreach (var lamp in lamps.Concat(Lanterns(solid)))
            for (var i = 0; i < 9; i++)
            {
                var square = Square(lamp.Place + new Vector3(i % 3 - 1, i / 3 - 1, 0) * LampReach);
                _lamps.TryAdd(square, []);
                _lamps[square].Add(lamp);
            }
    }

    static (int, int) Square(Vector3 spot) => ((int)MathF.Floor(spot.X / LampReach), (int)MathF.Floor(spot.Y / LampReach));

    /// <summary>Whatever glows by day sheds light now, by its size.</summary>
    static IEnumerable<Lamp> Lanterns(Solid solid) =>
        from face in solid.Faces
        where face.Stuff.Glow > 0.5f
        group face by Vector3.Round(face.A) into near
        select new Lamp(near.Aggregate(Vector3.Zero, (sum, face) => sum + face.A) / near.Count(), MathF.Min(2, near.Sum(face => Vector3.Cross(face.B - face.A, face.C - face.A).Length()) * 0.9f));

    /// <summary>The colour at a place of the picture, which may be brighter than white, and how far away it is. Look: which of a pixel's looks it is.</summary>
    public (Vector3 Colour, float Depth) See(float x, float y, int look)
    {
        var way = Eye.Through(x, y);
        var toWater = way.Z < 0 ? MathF.Min(Beyond, (WaterLevel - Eye.Place.Z) / way.Z) : Beyond;
        if (_rays.Meet(Eye.Place, way, toWater) is { } hit)
            return (Hazy(Surface(hit, Eye.Place, way, look), Eye.Place + way * hit.Far, x), hit.Far);
        if (toWater == Beyond)
            return (Sky.At(new(x, y)), Beyond);
        var spot = Eye.Place + way * toWater;
        return (Hazy(Mirrored(spot, way, look), spot, x), Beyond);
    }

    static Vector3 Hazy(Vector3 colour, Vector3 spot, float x)
    {
        var far = MathF.Max(0, Vector3.Distance(spot, Eye.Place) - 50);
        var low = 0.55f + 0.9f * MathF.Exp(-MathF.Max(0, spot.Z) / 7);
        return Mix(colour, Sky.Haze(x), 1 - MathF.Exp(-far * low / 135));
    }

    Vector3 Mirrored(Vector3 spot, Vector3 way, int look)
    {
        float across = Vector3.Dot(spot, Eye.Right) + 500, along = Vector3.Dot(spot, Eye.Ahead) + 500;
        float Ripple(int seed) => Chance.Cloud(across * 0.5f, along * 1.7f, seed) + 0.6f * Chance.Cloud(across * 1.6f, along * 5.5f, seed + 1) - 0.8f;
        var back = Vector3.Reflect(way, Vector3.Normalize(Vector3.UnitZ + Eye.Ahead * (0.04f * Ripple(1)) + Eye.Right * (0.045f * Ripple(3))));
        var seen = _rays.Meet(spot, back, Beyond) is { } hit ? Surface(hit, spot, back, look) : Sky.At(Eye.Towards(back));
        // The backs of the ripples catch the sky.
        var sheen = Mix(Sky.Haze(Eye.Towards(way).X), IndigoLight, 0.5f) * Math.Clamp(Ripple(1) - 0.15f, 0.05f, 0.3f);
        return Mix(Indigo * 0.45f, seen * 1.1f, 1 + 0.9f * way.Z) + sheen;
    }

    Vector3 Surface(Hit hit, Vector3 from, Vector3 way, int look)
    {
        ref var face = ref _rays.Faces[hit.Face];
        var spot = from + way * hit.Far;
        var colour = face.Stuff.Colour(spot, face.Ua + (face.Ub - face.Ua) * hit.U + (face.Uc - face.Ua) * hit.V);
        var normal = Vector3.Normalize(face.Na + (face.Nb - face.Na) * hit.U + (face.Nc - face.Na) * hit.V);
        if (Vector3.Dot(normal, way) > 0)
            normal = -normal;
        if (face.Stuff.Glow >= 1)
            return colour;
        if (face.Stuff.Glow > 0.5f)
            return Glowing(colour, -Vector3.Dot(normal, way));
        // The paper of a window shines, its lattice doesn't.
        if (face.Stuff.Glow > 0.1f && colour.Y > 0.6f)
            return new Vector3(1.7f, 0.86f, 0.36f) * (0.6f + 0.6f * Chance.Cloud(spot.X * 0.7f + 300, spot.Y * 0.7f + spot.Z + 300));
        spot += normal * 0.03f;
        var sun = _rays.Blocked(spot, Sun + Scatter(look) * 0.02f, Beyond) ? 0 : Math.Clamp(0.45f + spot.Z / 11, 0.45f, 1.15f);
        var glint = MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(Sun - way))), 14) * face.Stuff.Shine;
        var light = Mix(LowLight, SkyLight, normal.Z * 0.5f + 0.5f) * Open(spot, normal, look) + Lamplight(spot, normal);
        return colour * light + SunLight * sun * (colour * MathF.Max(0, Vector3.Dot(normal, Sun) + 0.12f) + new Vector3(glint * 0.45f));
    }

    /// <summary>A lantern of red paper: the flame shows in its middle, the brass at its ends stays dark.</summary>
    static Vector3 Glowing(Vector3 colour, float facing) =>
        colour.Y > 0.7f ? BrassDark * 0.5f : Mix(new(1.25f, 0.16f, 0.06f), new(2.4f, 0.95f, 0.36f), MathF.Pow(facing, 5));

    /// <summary>How much of the sky a spot sees.</summary>
    float Open(Vector3 spot, Vector3 normal, int look)
    {
        var open = 1.2f;
        for (var i = 0; i < 3; i++)
            if (_rays.Blocked(spot, Vector3.Normalize(normal * 1.05f + Scatter(look + 4 * i)), 0.5f + 0.5f * i))
                open -= 0.27f;
        return open;
    }

    /// <summary>Twelve directions, evenly around. Always the same: chance would leave grain.</summary>
    static Vector3 Scatter(int number)
    {
        var z = 1 - (number * 5 % 12 + 0.5f) / 6;
        var (sin, cos) = MathF.SinCos(number * 5 % 12 * 2.4f);
        return new(new Vector2(cos, sin) * MathF.Sqrt(1 - z * z), z);
    }

    Vector3 Lamplight(Vector3 spot, Vector3 normal)
    {
        if (!_lamps.TryGetValue(Square(spot), out var lamps))
            return Vector3.Zero;
        float sum = 0;
        foreach (var lamp in lamps)
        {
            var to = lamp.Place - spot;
            var far = to.Length() + 0.01f;
            if (far < LampReach)
                sum += lamp.Strength * MathF.Max(0, 0.2f + 0.8f * Vector3.Dot(normal, to) / far) * (1 - far / LampReach) / (0.6f + 0.45f * far * far);
        }
        return LampLight * (2.2f * sum / (1 + 1.5f * sum));
    }
}

readonly record struct Lamp(Vector3 Place, float Strength);
