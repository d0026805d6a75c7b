/*
 * Adds the parts of buildings to a Solid, measured from the rectangle of a Plot. Hall calls Facade
 * and then sets a roof on top; Facade calls House for the body and its timber, then hangs windows
 * and a door on it through OnWall. Timber, windows and doors go only on the front at Y0 and the
 * side at X1. Small distances outward, not the order of calls, keep the layers apart: planks 0.04,
 * windows 0.07, rail 0.08, door 0.09, posts 0.1.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Terraces, steps, walls and what hangs on them.</summary>
public static class Walls
{
    public static void Plinth(this Solid s, Plot p, float height, Vector3? stone = null)
    {
        var c = stone ?? Mix(Parchment, Hex(0x8F8B80), 0.5f);
        // The body stops 0.1 below the full height, and a slab that juts out 0.06 all round makes
        // up the rest, so height has to be more than 0.1.
        s.Box(p.X0, p.Y0, 0, p.X1, p.Y1, height - 0.1f, Stuffs.Blocks(c), Stuffs.Paving(c * 1.05f));
        s.Box(p.X0 - 0.06f, p.Y0 - 0.06f, height - 0.1f, p.X1 + 0.06f, p.Y1 + 0.06f, height, c * 1.12f, Stuffs.Paving(c * 1.08f));
    }

    public static void Yard(this Solid s, Plot p, Vector3 c) => s.Box(p.X0, p.Y0, 0, p.X1, p.Y1, 0.05f, c * 0.9f, new Stuff((q, _) => c * (0.93f + 0.12f * Chance.Cloud(q.X * 1.5f, q.Y * 1.5f, 3))));

    /// <summary>Steps that lead down from a terrace edge at (x, y) toward the viewer.</summary>
    public static void Stairs(this Solid s, Wall side, float x, float y, float width, float height, Vector3? stone = null)
    {
        var c = stone ?? Mix(ParchmentLight, Hex(0x8F8B80), 0.35f);
        // A height of 0.8 gives 5 steps. Dividing by steps + 1 puts the first at 0.67, one rise
        // below the terrace, and the last at 0.13, one rise above the ground.
        int steps = Math.Max(2, (int)MathF.Round(height / 0.16f));
        for (int i = 0; i < steps; i++)
        {
            // Each step is a full block from the ground up, 0.2 deep, so no gap shows beneath it.
            float z = height * (steps - i) / (steps + 1f), d = 0.2f * (i + 1);
            if (side == Wall.Front)
                s.Box(x - width / 2, y - d, 0, x + width / 2, y - d + 0.2f, z, c, c * 1.1f);
            else
                s.Box(x + d - 0.2f, y - width / 2, 0, x + d, y + width / 2, z, c, c * 1.1f);
        }
    }

    public static void House(this Solid s, Plot p, float z, float height, Look look, float bay = 1.05f)
    {
        s.Box(p.X0, p.Y0, z, p.X1, p.Y1, z + height, Stuffs.Plaster(look.Plaster));
        s.Box(p.X0 - 0.04f, p.Y0 - 0.04f, z, p.X1 + 0.04f, p.Y1 + 0.04f, z + height * 0.24f, Stuffs.Planks(Mix(look.Timber, Wood, 0.5f)));
        s.Frame(p, z, height, look.Posts, bay);
    }

    public static void Frame(this Solid s, Plot p, float z, float height, Stuff post, float bay = 1.05f, float thick = 0.1f)
    {
        s.Rail(p, z + height - 0.2f, 0.2f, post, thick * 0.8f);
        // The bay is only a wish: the number of bays is rounded and the posts spread evenly. A
        // width of 4 with bay 1.05 gives 4 bays and 5 posts.
        int nx = Math.Max(1, (int)MathF.Round(p.Width / bay)), ny = Math.Max(1, (int)MathF.Round(p.Depth / bay));
        for (int i = 0; i <= nx; i++)
            s.Post(p.X0 + p.Width * i / nx, p.Y0, z, height, thick, post);
        for (int i = 0; i <= ny; i++)
            s.Post(p.X1, p.Y0 + p.Depth * i / ny, z, height, thick, post);
    }

    public static void Rail(this Solid s, Plot p, float z, float height, Stuff stuff, float out_ = 0.08f)
    {
        s.Box(p.X0 - out_, p.Y0 - out_, z, p.X1 + out_, p.Y0 + out_, z + height, stuff);
        s.Box(p.X1 - out_, p.Y0 - out_, z, p.X1 + out_, p.Y1 + out_, z + height, stuff);
    }

    /// <summary>
    /// r is half the thickness, so the post reaches r beyond the wall line on which it is centred.
    /// </summary>
    public static void Post(this Solid s, float x, float y, float z, float height, float r, Stuff stuff) =>
        s.Box(x - r, y - r, z, x + r, y + r, z + height, stuff);

    public static void Pillars(this Solid s, Plot p, float z, float height, float gap, Vector3 colour, float r = 0.13f)
    {
        int nx = Math.Max(1, (int)MathF.Round(p.Width / gap)), ny = Math.Max(1, (int)MathF.Round(p.Depth / gap));
        var foot = Stuffs.Timber(Mix(Parchment, Earth, 0.3f));
        void One(float x, float y)
        {
            s.Cylinder(x, y, z, z + height, r, r, Stuffs.Timber(colour), null, 8);
            s.Cylinder(x, y, z, z + 0.14f, r * 1.6f, r * 1.5f, foot, null, 8);
        }
        for (int i = 0; i <= nx; i++)
        {
            One(p.X0 + p.Width * i / nx, p.Y0);
            One(p.X0 + p.Width * i / nx, p.Y1);
        }
        // The rows along x have set the corner pillars already, so this loop leaves out both ends.
        for (int i = 1; i < ny; i++)
        {
            One(p.X1, p.Y0 + p.Depth * i / ny);
            One(p.X0, p.Y0 + p.Depth * i / ny);
        }
    }

    /// <summary>A flat thing on a wall: at is the distance along the wall from its left end.</summary>
    public static void OnWall(this Solid s, Plot p, Wall wall, float at, float z, float width, float height, Stuff stuff, float out_ = 0.06f, bool unitUv = false)
    {
        // The distance at marks the middle of the thing, counted from X0 on the front and from Y0
        // on the side. The corners are ordered so that the normal points away from the house.
        if (wall == Wall.Front)
            s.Board(new(p.X0 + at - width / 2, p.Y0 - out_, z), new(p.X0 + at + width / 2, p.Y0 - out_, z), new(p.X0 + at + width / 2, p.Y0 - out_, z + height), new(p.X0 + at - width / 2, p.Y0 - out_, z + height), stuff, unitUv);
        else
            s.Board(new(p.X1 + out_, p.Y0 + at - width / 2, z), new(p.X1 + out_, p.Y0 + at + width / 2, z), new(p.X1 + out_, p.Y0 + at + width / 2, z + height), new(p.X1 + out_, p.Y0 + at - width / 2, z + height), stuff, unitUv);
    }

    public static void Door(this Solid s, Plot p, Wall wall, float at, float z, float width, float height, Look look)
    {
        s.OnWall(p, wall, at, z, width + 0.24f, height + 0.12f, look.Ridge, 0.07f);
        // Here uv is in cell units, so it can be compared with width and height. The inner Abs
        // mirrors the two leaves: a dark gap 0.06 wide in the middle, and brass from 0.07 to 0.19
        // on either side of it.
        s.OnWall(p, wall, at, z, width, height, new Stuff((_, uv) =>
            MathF.Abs(uv.X - width / 2) < 0.03f ? Ink : uv.Y > height * 0.55f && uv.Y < height * 0.64f && MathF.Abs(MathF.Abs(uv.X - width / 2) - 0.13f) < 0.06f ? BrassLight : Mix(look.Cloth, Lacquer, 0.35f)), 0.09f);
    }

    public static void Windows(this Solid s, Plot p, Wall wall, float z, float height, int count, Look look, float width = 0.62f, int skip = -1)
    {
        // Each window sits in the middle of an equal share of the wall: 3 on a length of 6 stand
        // at 1, 3 and 5. A skip of -1 matches none.
        float length = wall == Wall.Front ? p.Width : p.Depth;
        for (int i = 0; i < count; i++)
            if (i != skip)
                s.OnWall(p, wall, length * (i + 0.5f) / count, z, width, height, Stuffs.Lattice(look.Timber * 0.8f), 0.07f);
    }

    /// <summary>Walls, windows, a door and the roof that fits them: the start of most buildings.</summary>
    public static void Hall(this Solid s, Plot p, float z, float wall, float roof, Look look, int front, int side, Roof style = Roof.Grand, bool door = true, float eaves = 0.42f, Stuff? tiles = null)
    {
        // The roofs below start 0.05 under the top of the wall, so no slit opens between them.
        // Only the hip and gable roofs take tiles.
        s.Facade(p, z, wall, look, front, side, door);
        switch (style)
        {
            case Roof.Grand:
                s.GrandRoof(p.In(-eaves), z + wall - 0.05f, roof, look);
                break;
            case Roof.Hip:
                s.HipRoof(p.In(-eaves), z + wall - 0.05f, roof, look, 0.34f, tiles);
                break;
            case Roof.GableAlongX:
                s.GableRoof(p.In(0, -eaves), z + wall - 0.05f, roof, look, true, 0.3f, 0.06f, tiles);
                break;
            case Roof.GableAlongY:
                s.GableRoof(p.In(-eaves, 0), z + wall - 0.05f, roof, look, false, 0.3f, 0.06f, tiles);
                break;
        }
    }

    public static void Facade(this Solid s, Plot p, float z, float height, Look look, int front, int side, bool door = true)
    {
        // One bay for each front window puts the posts between the windows: a width of 6 with 3
        // windows has posts at 0, 2, 4 and 6.
        s.House(p, z, height, look, p.Width / front);
        // The door takes the place of window front / 2, rounded down, and its own position uses
        // the same number. Of 3 places it gets the middle one, of 4 the third; change both
        // together.
        s.Windows(p, Wall.Front, z + height * 0.3f, height * 0.4f, front, look, p.Width / front * 0.6f, door ? front / 2 : -1);
        s.Windows(p, Wall.Side, z + height * 0.3f, height * 0.4f, side, look, p.Depth / side * 0.6f);
        if (door)
            s.Door(p, Wall.Front, p.Width * (front / 2 + 0.5f) / front, z, 0.66f, height * 0.66f, look);
    }
}
