/*
 * Hashes whole numbers into fractions, and blends those of four neighbouring grid points into
 * smooth noise in Cloud. Nothing is stored, so the order of calls has no effect.
 */
namespace Marrowgate.Art.Kit;

/// <summary>Repeatable chance: the same place or number always gives the same answer.</summary>
public static class Chance
{
    public static float At(int x, int y = 0, int z = 0)
    {
        unchecked
        {
            uint h = (uint)(x * 374761393 + y * 668265263 + z * 2147483647 + 974711);
            h = (h ^ (h >> 13)) * 1274126177u;
            h = (h ^ (h >> 16)) * 2246822519u;
            // Keeps 24 bits, which a float holds exactly, so the result reaches 0 but stays below
            // 1.
            return ((h ^ (h >> 15)) & 0xFFFFFF) / 16777216f;
        }
    }

    public static float Cloud(float x, float y, int seed = 0)
    {
        // Floor, not a bare cast, keeps negative places continuous: -0.25 belongs to cell -1.
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = Soft(x - ix), fy = Soft(y - iy);
        float top = At(ix, iy, seed) * (1 - fx) + At(ix + 1, iy, seed) * fx;
        float low = At(ix, iy + 1, seed) * (1 - fx) + At(ix + 1, iy + 1, seed) * fx;
        return top * (1 - fy) + low * fy;
    }

    static float Soft(float t) => t * t * (3 - 2 * t);
}
