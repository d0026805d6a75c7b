/*
 * Builds a tree of boxes around a solid's faces once, then answers ray queries from it. The
 * constructor copies the faces, and Sort reorders that copy in place while it splits it into
 * groups of at most four. Meet walks the tree with its own stack, skips boxes that Entry finds
 * missed or too far, and tests the remaining faces with Cross. Blocked is the same walk, ended
 * early by a hit.
 */
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Title;

/// <summary>Where a ray meets a face: how far along the ray, and how far towards the face's corners B and C.</summary>
readonly record struct Hit(int Face, float Far, float U, float V);

/// <summary>Tells what a ray meets first. The faces are sorted into boxes within boxes, so that it asks only a few of them.</summary>
sealed class Rays
{
    const int Few = 4;

    /// <summary>Holds Count faces from First on; without a count, the boxes First and First + 1.</summary>
    record struct Box(Vector3 Low, Vector3 High, int First, int Count);

    readonly Box[] _boxes;
    int _used = 1;

    /// <summary>
    /// In the order Sort left them, which is the order that Hit.Face counts in.
    /// </summary>
    public Face[] Faces { get; }

    public Rays(Solid solid)
    {
        Faces = [.. solid.Faces];
        // Each split adds two boxes and leaves no side empty, so n faces need at most 2n - 1.
        _boxes = new Box[2 * Faces.Length];
        Sort(0, 0, Faces.Length);
    }

    void Sort(int box, int first, int count)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue), least = low, most = high;
        foreach (ref var face in Faces.AsSpan(first, count))
        {
            low = Vector3.Min(Vector3.Min(low, face.A), Vector3.Min(face.B, face.C));
            high = Vector3.Max(Vector3.Max(high, face.A), Vector3.Max(face.B, face.C));
            (least, most) = (Vector3.Min(least, Middle(face)), Vector3.Max(most, Middle(face)));
        }
        _boxes[box] = new(low, high, first, count);
        if (count <= Few)
            return;
        var span = most - least;
        int axis = span.X > span.Y && span.X > span.Z ? 0 : span.Y > span.Z ? 1 : 2, before = 0;
        for (var i = first; i < first + count; i++)
            if (Middle(Faces[i])[axis] < (least + span / 2)[axis])
            {
                (Faces[i], Faces[first + before]) = (Faces[first + before], Faces[i]);
                before++;
            }
        // When all middles coincide, none lies below the half; splitting by count then keeps both
        // sides filled and lets the recursion end.
        if (before == 0 || before == count)
            before = count / 2;
        // Both places are reserved before the recursion takes more, so that a pair stays side by
        // side.
        var inner = _used;
        _used += 2;
        _boxes[box] = new(low, high, inner, 0);
        Sort(inner, first, before);
        Sort(inner + 1, first + before, count - before);
    }

    static Vector3 Middle(in Face face) => (face.A + face.B + face.C) / 3;

    public bool Blocked(Vector3 from, Vector3 way, float reach) => Meet(from, way, reach, any: true) is not null;

    public Hit? Meet(Vector3 from, Vector3 way, float reach, bool any = false)
    {
        Span<int> waiting = stackalloc int[64];
        // The tiny addend keeps a way of 0 along an axis from dividing by zero.
        var (count, slowness) = (1, Vector3.One / (way + new Vector3(1e-9f)));
        Hit? nearest = null;
        while (count > 0)
        {
            ref var box = ref _boxes[waiting[--count]];
            for (var i = box.First; i < box.First + box.Count; i++)
                if (Cross(i, from, way) is { } hit && hit.Far < reach)
                    (nearest, reach) = (hit, hit.Far);
            if (any && nearest is not null)
                break;
            if (box.Count > 0)
                continue;
            // The farther box is put down first, so the nearer is taken next and its hit shortens
            // reach for what follows. A missed box counts as float.MaxValue and is dropped.
            float one = Entry(_boxes[box.First], from, slowness), other = Entry(_boxes[box.First + 1], from, slowness);
            if (MathF.Max(one, other) < reach)
                waiting[count++] = box.First + (one < other ? 1 : 0);
            if (MathF.Min(one, other) < reach)
                waiting[count++] = box.First + (one < other ? 0 : 1);
        }
        return nearest;
    }

    static float Entry(in Box box, Vector3 from, Vector3 slowness)
    {
        Vector3 a = (box.Low - from) * slowness, b = (box.High - from) * slowness, near = Vector3.MinNative(a, b), far = Vector3.MaxNative(a, b);
        var enters = float.MaxNative(float.MaxNative(near.X, near.Y), float.MaxNative(near.Z, 0));
        // A start inside the box gives 0; the small slack keeps rounding from losing flat boxes.
        return enters <= float.MinNative(float.MinNative(far.X, far.Y), far.Z) + 1e-4f ? enters : float.MaxValue;
    }

    Hit? Cross(int number, Vector3 from, Vector3 way)
    {
        ref var face = ref Faces[number];
        Vector3 toB = face.B - face.A, toC = face.C - face.A, start = from - face.A, p = Vector3.Cross(way, toC);
        // A ray parallel to the face makes share infinite, and u infinite or not a number; the
        // pattern below refuses both.
        float share = 1 / Vector3.Dot(toB, p), u = Vector3.Dot(start, p) * share;
        if (u is not (>= 0 and <= 1))
            return null;
        var q = Vector3.Cross(start, toB);
        float v = Vector3.Dot(way, q) * share, far = Vector3.Dot(toC, q) * share;
        return v >= 0 && u + v <= 1 && far > 0 ? new(number, far, u, v) : null;
    }
}
