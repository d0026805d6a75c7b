using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Where an object is. All lengths are units of the canvas, y goes up. An object's rectangle lies around its pivot, which
/// is the origin for its children. Sizes and positions are right as soon as they are read: what depends on them is
/// computed then, not when something changes.
/// </summary>
public sealed partial class Node
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), scale = Vector2.One;
    Vector2 sink, drift;
    Colour dimming = Colour.White;
    float presence = 1;
    Vector2 anchored, extent;       // offset from the anchors; size, or what is added to the room between the anchors
    float turn, alpha = 1;
    Colour tint = Colour.White;

    // Computed. A stale object has only stale descendants.
    bool stale = true, unarranged = true, arranging;
    Vector2 size, arrangedAt, position, drifted;
    Matrix3x2 world = Matrix3x2.Identity;
    (float Alpha, Colour Tint) shade = (1, Colour.White);
    IArranger? arranger;

    /// <summary>Relative to the parent's pivot.</summary>
    public Vector2 Position
    {
        get { Refresh(); return position; }
        set { Refresh(); Anchored = anchored + value - position; }
    }

    /// <summary>Relative to its anchors.</summary>
    public Vector2 Anchored
    {
        get { Refresh(); return anchored; }
        set => Set(ref anchored, value);
    }

    public Vector2 Size
    {
        get { Refresh(); return size; }
        set
        {
            Refresh();
            if (size == value)
                return;
            extent += value - size;
            SizeChanged();
        }
    }

    public float Width { get => Size.X; set => Size = new(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new(Size.X, value); }

    /// <summary>The point of the rectangle, from (0, 0) lower left to (1, 1), that it is placed and turned by. Setting it does not move the rectangle.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            Refresh();
            var shift = (value - pivot) * size * scale;
            if (turn != 0)
                shift = Vector2.Transform(shift, Matrix3x2.CreateRotation(turn * MathF.PI / 180));
            pivot = value;
            anchored = position + shift - AnchorPoint();
            PlaceChanged();
        }
    }

    /// <summary>Ties the corners to points of the parent's rectangle. Offsets are what is left over at the sides, positive inwards.</summary>
    public void Stretch(Vector2 min, Vector2 max, Vector2 lowerLeft = default, Vector2 upperRight = default)
    {
        (anchorMin, anchorMax) = (min, max);
        extent = -lowerLeft - upperRight;
        anchored = lowerLeft + extent * pivot;
        SizeChanged();
    }

    /// <summary>Stands on a point of the parent's rectangle, whatever size that has.</summary>
    public void Anchor(Vector2 point)
    {
        (anchorMin, anchorMax, anchored) = (point, point, Vector2.Zero);
        PlaceChanged();
    }

    /// <summary>Changes the anchors and leaves the rectangle where it is.</summary>
    public void Anchor(Vector2 min, Vector2 max)
    {
        Refresh();
        var (was, extents) = (position, size);
        (anchorMin, anchorMax) = (min, max);
        extent = extents - ParentSize * (max - min);
        anchored = was - AnchorPoint();
        PlaceChanged();
    }

    /// <summary>Negative mirrors, 0 makes it flat: never seen, never touched.</summary>
    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            PlaceChanged();
            if (Parent?.arranger is Arrangement { Scaled: true } or Grid)
                Parent.ArrangementChanged();
        }
    }

    /// <summary>Degrees about z, against the clock.</summary>
    public float Turn { get => turn; set => Set(ref turn, value); }

    /// <summary>For the whole subtree, 0 to 1.</summary>
    public float Alpha { get => alpha; set => Set(ref alpha, value); }

    /// <summary>Multiplies the colours of the whole subtree.</summary>
    public Colour Tint { get => tint; set => Set(ref tint, value); }

    /// <summary>Moves what lies on it, but only for the eye: the words of a button that is pressed.</summary>
    internal Vector2 Sink { get => sink; set => Set(ref sink, value); }

    /// <summary>Like <see cref="Tint"/>, which belongs to the game's code: for a control that is pressed.</summary>
    internal Colour Dimming { get => dimming; set => Set(ref dimming, value); }

    /// <summary>Like <see cref="Alpha"/>, which belongs to the game's code: for a window that arrives.</summary>
    internal float Presence { get => presence; set => Set(ref presence, value); }

    /// <summary>The subtree is drawn so far from where it is and where it is touched, in units of the scene's root.</summary>
    internal Vector2 Drift { get => drift; set => Set(ref drift, value); }

    /// <summary><see cref="World"/> as it is drawn.</summary>
    internal Matrix3x2 SeenWorld
    {
        get
        {
            var seen = World;
            seen.Translation += drifted;
            return seen;
        }
    }

    // ---- between this object, others and the screen ----

    /// <summary>From this object's units to those of the scene's root.</summary>
    public Matrix3x2 World { get { Refresh(); return world; } }

    /// <summary>Its own alpha and tint and those of all its parents together.</summary>
    public (float Alpha, Colour Tint) Shade { get { Refresh(); return shade; } }

    /// <summary>Grows whenever place, size or shade were computed anew; read it after one of them.</summary>
    public int Version { get; private set; }

    /// <summary>Screen points are pixels of the window; (0, 0) is its lower left corner.</summary>
    public Vector2 ToScreen(Vector2 local) => Stage.Current.RootToScreen(Vector2.Transform(local, World));

    public Vector2 ToLocal(Vector2 screen) => FromRoot(Stage.Current.ScreenToRoot(screen));

    /// <summary>The same place in another object's units.</summary>
    public Vector2 To(Node other, Vector2 local) => other.FromRoot(Vector2.Transform(local, World));

    Vector2 FromRoot(Vector2 point) =>
        Matrix3x2.Invert(World, out var back) ? Vector2.Transform(point, back) : new Vector2(float.NaN);

    /// <summary>Its rectangle in its own units.</summary>
    public (Vector2 Min, Vector2 Max) Box => (-pivot * Size, (Vector2.One - pivot) * Size);

    public bool Contains(Vector2 screen) => Contains(screen, Box);

    /// <summary>Whether a point of the screen lies in a part of it, which is given in its own units.</summary>
    internal bool Contains(Vector2 screen, (Vector2 Min, Vector2 Max) part)
    {
        var point = ToLocal(screen);
        var (min, max) = part;
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
    }

    /// <summary>Whether the upright rectangles around the two meet on the screen.</summary>
    public bool Overlaps(Node other)
    {
        var (a, b) = (RootBounds(), other.RootBounds());
        return a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;
    }

    /// <summary>The upright rectangle around it, in the units of the scene's root.</summary>
    public (Vector2 Min, Vector2 Max) RootBounds() => Bounds(World);

    /// <summary>The same where a transformation puts it.</summary>
    internal (Vector2 Min, Vector2 Max) Bounds(in Matrix3x2 map)
    {
        var (min, max) = Box;
        Vector2 a = Vector2.Transform(min, map), b = Vector2.Transform(max, map);
        Vector2 c = Vector2.Transform(new(min.X, max.Y), map), d = Vector2.Transform(new(max.X, min.Y), map);
        return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    /// <summary>Place, size, scale and turn as they look on the screen, whatever the parent.</summary>
    (Matrix3x2 World, Vector2 Size) Scenery
    {
        get => (World, size);
        set
        {
            if (Parent is null || !Matrix3x2.Invert(Parent.World, out var back))
                return;
            var local = value.World * back;
            scale = new(new Vector2(local.M11, local.M12).Length(), new Vector2(local.M21, local.M22).Length());
            if (local.GetDeterminant() < 0)
                scale.Y = -scale.Y;
            turn = MathF.Atan2(local.M12, local.M11) * 180 / MathF.PI;
            PlaceChanged();
            Size = value.Size;
            Position = local.Translation;
        }
    }

    // ---- keeping it right ----

    Vector2 ParentSize => Parent is null ? Vector2.Zero : Parent.size;

    Vector2 AnchorPoint()
    {
        if (Parent is null)
            return Vector2.Zero;
        var at = new Vector2(float.Lerp(anchorMin.X, anchorMax.X, pivot.X), float.Lerp(anchorMin.Y, anchorMax.Y, pivot.Y));
        return (at - Parent.pivot) * Parent.size;
    }

    void Refresh()
    {
        if (!stale || arranging)
            return;
        Parent?.Refresh();
        Fit();
        position = AnchorPoint() + anchored;
        var local = Matrix3x2.CreateScale(scale);
        if (turn != 0)
            local *= Matrix3x2.CreateRotation(turn * MathF.PI / 180);
        local.Translation = Parent is null ? position : position + Parent.sink;
        world = Parent is null ? local : local * Parent.world;
        shade = (Parent is null ? alpha : Parent.shade.Alpha * alpha, Parent is null ? tint : Parent.shade.Tint * tint);
        shade = (shade.Alpha * presence, dimming == Colour.White ? shade.Tint : shade.Tint * dimming);
        drifted = Parent is null ? drift : Parent.drifted + drift;
        Version++;
        stale = Parent is { stale: true };      // asked while its parent is being arranged: the place is not final
    }

    /// <summary>Its size, after its content has been arranged. Only lists ask for it out of turn, while they place their rows.</summary>
    internal Vector2 Fit()
    {
        size = ParentSize * (anchorMax - anchorMin) + extent;
        if (!unarranged && size == arrangedAt)
            return size;
        unarranged = false;
        if (arranger is not null)
        {
            arranging = true;
            arranger.Arrange();
            arranging = false;
            size = ParentSize * (anchorMax - anchorMin) + extent;
        }
        return arrangedAt = size;
    }

    /// <summary>It follows its parent's width or height instead of having its own.</summary>
    internal (bool Wide, bool High) Stretched => (anchorMin.X != anchorMax.X, anchorMin.Y != anchorMax.Y);

    /// <summary>A list tells a row that has no width or height of its own how much room there is.</summary>
    internal void GiveRoom(Vector2 room)
    {
        var (wide, high) = Stretched;
        var given = extent;
        if (wide)
            given.X = room.X - ParentSize.X * (anchorMax.X - anchorMin.X);
        if (high)
            given.Y = room.Y - ParentSize.Y * (anchorMax.Y - anchorMin.Y);
        if (given == extent)
            return;
        extent = given;
        MakeStale();
    }

    /// <summary>A list gives its row a place. The corner counts from the list's upper left one, y down; high rows stay as high as the list.</summary>
    internal void Put(Vector2 corner, Vector2 rowSize, bool keepWide = false, bool keepHigh = false)
    {
        var (wide, high) = Stretched;
        var min = new Vector2(0, keepHigh && high ? 0 : 1);
        var max = new Vector2(keepWide && wide ? 1 : 0, 1);
        var room = ParentSize;
        var at = new Vector2(corner.X, -corner.Y - rowSize.Y) + pivot * rowSize
            - new Vector2(float.Lerp(min.X, max.X, pivot.X) * room.X, (float.Lerp(min.Y, max.Y, pivot.Y) - 1) * room.Y);
        var own = rowSize - room * (max - min);
        if (anchorMin == min && anchorMax == max && anchored == at && extent == own)
            return;
        (anchorMin, anchorMax, anchored, extent) = (min, max, at, own);
        MakeStale();
        Changes.Picture();
    }

    /// <summary>The size as far as it is known while this object is being arranged.</summary>
    internal Vector2 Raw => size;

    /// <summary>A list, or a text that makes room for itself, sets the size of its own object while it arranges.</summary>
    internal void Resize(Vector2 to) => extent += to - size;

    internal IArranger? Arranger
    {
        get => arranger;
        set
        {
            arranger = value;
            ArrangementChanged();
            ParentArrangementChanged();     // who had no content of its own before has told nobody of its changes
        }
    }

    /// <summary>What this object holds has changed, so its own size may, and with it the list it stands in.</summary>
    internal void ArrangementChanged()
    {
        if (unarranged && stale)
            return;
        unarranged = true;
        MakeStale();
        Changes.Picture();
        if (arranger is not null)
            ParentArrangementChanged();
    }

    void ParentArrangementChanged()
    {
        if (Parent?.arranger is not null)
            Parent.ArrangementChanged();
    }

    void SizeChanged()
    {
        ArrangementChanged();
        PlaceChanged();
        ParentArrangementChanged();
    }

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        PlaceChanged();
    }

    void PlaceChanged()
    {
        MakeStale();
        Changes.Picture();
    }

    void MakeStale()
    {
        if (stale)
            return;
        stale = true;
        foreach (var child in Children)
            child.MakeStale();
    }

    void TakePlace(Node other)
    {
        (anchorMin, anchorMax, pivot, scale) = (other.anchorMin, other.anchorMax, other.pivot, other.scale);
        (anchored, extent, turn, alpha, tint) = (other.anchored, other.extent, other.turn, other.alpha, other.tint);
        (size, TakesPointer) = (other.size, other.TakesPointer);
    }
}

/// <summary>A component that places the children of its object, or makes its object as large as its content.</summary>
internal interface IArranger { void Arrange(); }
