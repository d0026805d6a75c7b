/*
 * Turns a Thing into a Prop: an action that paints it, with the lean and hand shift that suit it.
 * Of only picks and wraps; nothing reaches the easel until the caller runs Paint, which calls a
 * painter method or an inline lambda. The painters share the easel and the hero given to the
 * constructor, and read the hero's stars, kin and trim when they run. In their coordinates y grows
 * downwards, so whatever stands above the hand has a negative y, and later shapes cover earlier
 * ones.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// Order carries meaning: IsOffered compares positions, so a thing added before Book counts as
/// gripped and one added after it as offered. Hawk, for instance, is not offered while ToyBird is.
/// A new name also needs an arm in Props.Of, or asking for it throws.
/// </summary>
public enum Thing
{
    None, Sword, Sabre, Dagger, Spear, Glaive, Axe, Bow, FireArrow, Flag, Torch, Whip, Lasso, Hammer, Mallet, Chisel, Broom, Ladle, Keys, Horseshoe,
    Staff, MoonStaff, Lantern, Umbrella, Brush, Scroll, Map, Letter, Fan, FeatherFan, Flute, Lute, Drum, Pipe, Leaf, Sheaf, Blossom, Hawk,
    // From here on they are offered on the open hand.
    Book, Bowl, Cup, Gourd, Jar, Bun, Bundle, Coin, Bell, Seal, Sphere, Seedling, ToyBird, Cat,
}

/// <summary>Lean is in degrees away from the face; Out and Lift move the hand.</summary>
sealed record Prop(Action Paint, float Lean = 0, float Out = 0, float Lift = 0);

/// <summary>What heroes hold, drawn upright with the hand at (0, 0) and the face to the left.</summary>
sealed partial class Props(Easel e, Hero hero)
{
    /// <summary>
    /// Worked out at each read from the hero's stars: 3 gives Brass, 4 and 5 give Gilt.
    /// </summary>
    Vector3 Fitting => hero.Stars >= 4 ? Gilt : Brass;

    public static bool IsOffered(Thing thing) => thing >= Thing.Book;

    /// <summary>
    /// Builds a fresh Prop at each call; the numbers after the painter are lean, out and lift, and
    /// those left out are 0. A negative lean, as for Book and Umbrella, tips towards the face. None
    /// has no arm and throws like an undefined value, so ask only when something is held.
    /// </summary>
    public Prop Of(Thing thing) => thing switch
    {
        Thing.Sword => new(() => Blade("M-8,-28 V-170 L0,-192 L8,-170 V-28Z", "M0,-30 V-180"), 9),
        Thing.Sabre => new(() => Blade("M-7,-28 Q-10,-120 10,-196 Q28,-150 17,-110 Q10,-70 8,-28Z", "M-1,-30 Q-2,-110 11,-180"), 6),
        Thing.Dagger => new(() => Blade("M-8,-28 Q-10,-70 6,-104 Q14,-64 8,-28Z", "M0,-30 Q0,-66 5,-94"), 20, -6, 6),
        Thing.Spear => new(Spear, 4, 10),
        Thing.Glaive => new(Glaive, 2, 12),
        Thing.Axe => new(Axe, 3, 12),
        Thing.Bow => new(Bow, 4, 22, 10),
        Thing.FireArrow => new(FireArrow, 7, 8),
        Thing.Flag => new(Flag, 2, 4),
        Thing.Torch => new(Torch, 8, 10),
        Thing.Whip => new(Whip, 12),
        Thing.Lasso => new(Lasso, 6, 10, 14),
        Thing.Hammer => new(() => Hafted(() => e.Metal("M-28,-104 H18 L34,-92 V-82 L18,-72 H-28Z", Iron)), 10, 4),
        Thing.Mallet => new(() => Hafted(() => e.Form("M-27,-112 Q0,-118 27,-112 V-70 Q0,-64 -27,-70Z", Straw, () => e.Line("M-18,-116 V-64 M18,-116 V-64", 5, Iron))), 12, 6),
        Thing.Chisel => new(Chisel, 14, 0, 8),
        Thing.Broom => new(Broom, 7, 6),
        Thing.Ladle => new(() => Hafted(() => e.Form(Brush.Oval(0, -100, 21, 26), Straw, () => e.Brush.Fill(Brush.Oval(1, -101, 15, 19), Hide))), 12, 4),
        Thing.Keys => new(Keys, 10, 4, 4),
        Thing.Horseshoe => new(Horseshoe, 10, 4, 10),
        Thing.Staff => new(Staff, 3, 10),
        Thing.MoonStaff => new(MoonStaff, 3, 14),
        Thing.Lantern => new(Lantern, 0, -2),
        Thing.Umbrella => new(Umbrella, -6, 4),
        Thing.Brush => new(WritingBrush, 14, -4, 8),
        Thing.Scroll => new(() => Scroll(null), 6, 2),
        Thing.Map => new(() => Scroll(Hills), 6, 2),
        Thing.Letter => new(() => e.Form("M-20,-8 V-80 H22 V-8Z", ParchmentLight, () => e.Line("M1,-70 V-30", 13, Crimson)), 14, 4, 6),
        Thing.Book => new(Book, -8, -6, -4),
        Thing.Fan => new(Fan, 10, -2, -4),
        Thing.FeatherFan => new(FeatherFan, 12, -2, -8),
        Thing.Flute => new(() => e.Form(Shapes.Svg("M0,50 V-104").Stroked(10), GrassLight, () => e.Line("M0,-38 v.1 M0,-50 v.1 M0,-62 v.1 M0,-86 v.1", 4.5f, Ink)), 16, -4),
        Thing.Lute => new(Lute, 16, 0, 34),
        Thing.Drum => new(Drum, 12, 4),
        Thing.Pipe => new(Pipe, 18, -4, 4),
        Thing.Leaf => new(GreatLeaf, 14, 0, 2),
        Thing.Sheaf => new(Sheaf, 10, 4),
        Thing.Blossom => new(Blossom, 8, 4),
        Thing.Bowl => new(Bowl, 0, 2, 0),
        Thing.Cup => new(Cup, 0, 8, 14),
        Thing.Gourd => new(Gourd, 6, 8, 0),
        Thing.Jar => new(Jar, 0, 10, -6),
        Thing.Bun => new(Bun, 0, 8, 8),
        Thing.Bundle => new(Bundle, 0, 4, -4),
        Thing.Coin => new(Coin, 0, 12, 0),
        Thing.Bell => new(Bell, 0, 12, 0),
        Thing.Seal => new(Seal, 0, 8, 0),
        Thing.Sphere => new(Sphere, 0, 12, 0),
        Thing.Seedling => new(Seedling, 0, 12, 0),
        Thing.Hawk => new(() => Bird(Brown * 1.3f, Snow), 0, 14, -10),
        Thing.ToyBird => new(() => e.At(-2, 16, 0, 0.8f, () => Bird(Straw, Hide)), 0, 14, 4),
        Thing.Cat => new(Cat, 0, 12, -8),
        _ => throw new ArgumentOutOfRangeException(nameof(thing)),
    };

    // ---------- for the road ----------
    void Staff()
    {
        e.Rod("M0,170 V-60 Q-6,-100 2,-130 C-14,-170 34,-178 28,-148 Q24,-136 14,-144", 10, WoodLight);
        if (hero.Kin == Kin.Sylvan)
            e.Leaf(2, -112, 55, 1, GrassLight);
    }

    void MoonStaff()
    {
        Pole(-130, White);
        e.Glow(2, -162, 56, Azure, 0.7f);
        // The crescent is one ball cut out of another. The centres lie about 10.3 apart, more than
        // the difference of the radii, 29 - 24 = 5, so the cut breaks through the upper right edge
        // instead of leaving a closed hole.
        e.Metal(Ball(0, -156, 29).Op(Ball(5, -165, 24), SKPathOp.Difference), Gilt);
        e.Gem(4, -163, 12, Mix(Azure, Snow, 0.6f));
    }

    void Lantern()
    {
        e.Rod("M0,170 V-134 Q0,-152 16,-148 L20,-128", 6, WoodLight);
        // The lantern has its own origin at (20, -100). Its top bar at -29 thus lands at -129,
        // just where the pole's hook ends at (20, -128); move one and the other must follow.
        e.At(20, -100, 0, 1, () =>
        {
            e.Form(Brush.Oval(0, 0, 25, 29), Flame, () =>
            {
                e.Glow(0, 0, 30, Snow, 1);
                e.Line("M0,-29 Q-26,0 0,29 Q26,0 0,-29 V29", 1, Vermilion, 0.6f);
            });
            e.Rod("M-10,-29 H10 M-10,29 H10", 6, Wood);
            e.Glow(0, 0, 52, Flame, 0.35f);
        });
    }

    void Umbrella()
    {
        e.Rod("M0,30 V-190", 5, Hide);
        // Cloth and ribs share an origin near the shaft's top, so the 22 degrees tilt them
        // together while the shaft stays upright. Painted after the shaft, the cloth hides its
        // end.
        e.At(0, -192, 22, 1, () => e.Form("M-96,22 Q-60,-22 0,-28 Q50,-22 70,22 Q0,8 -96,22Z", hero.Trim,
            () => e.Line("M0,-28 L-70,20 M0,-28 L-36,16 M0,-28 V14 M0,-28 L28,16 M0,-28 L52,20", 1.2f, Ink, 0.45f)));
    }

    // ---------- letters and music ----------
    void WritingBrush()
    {
        // Jade is kept for five stars, a step above the Gilt fittings: a hero of four stars gets a
        // Hide handle with a Gilt band.
        e.Rod("M0,36 V-68", 7, hero.Stars == 5 ? JadeLight : Hide);
        e.Form("M-5,-70 Q-13,-88 2,-112 Q12,-88 5,-70Z", Snow, () => e.Flat("M-14,-84 L0,-90 L14,-84 V-114 H-14Z", Ink));
        e.Rod("M-3,-69 H3", 6, Fitting);
    }

    /// <summary>
    /// Passed to Scroll as the drawing of a Map, so its numbers are those of the open sheet, which
    /// spans x 0 to 42; keep within that.
    /// </summary>
    void Hills()
    {
        e.Flat("M8,-68 L17,-90 L23,-78 L29,-86 L40,-64Z", Jade);
        e.Line("M10,-44 q4,-14 14,-8 t12,-8", 2, Crimson);
    }

    void Scroll(Action? drawing)
    {
        e.Form("M0,-104 Q22,-110 42,-98 V-26 Q22,-38 0,-32Z", ParchmentLight, drawing);
        // The rod is longer than the roll painted over it, so its ends show as knobs: 10 below (38
        // against 28) and 8 above (-114 against -106). The roll also hides the sheet's left edge
        // at x 0.
        e.Rod("M0,38 V-114", 6, Wood);
        e.Form("M-8,28 V-106 H8 V28Z", ParchmentLight);
    }

    void Book()
    {
        // The pages go first and reach x 26, while the cover stops at 20; the strip of 6 between
        // them is what shows of the paper.
        e.Form("M-28,8 V-58 H26 V8Z", Snow);
        e.Form("M-32,8 V-62 H20 V8Z", Indigo, () =>
        {
            e.Flat("M-24,-54 h13 v34 h-13Z", ParchmentLight);
            e.Line("M12,-62 V8 M12,-50 h8 M12,-34 h8 M12,-18 h8", 1.2f, Parchment);
        });
    }

    void Fan() => e.Form("M0,-12 L-46,-62 Q0,-118 54,-62Z", Snow, () =>
    {
        e.Line("M-40,-66 Q-14,-90 2,-68 T48,-68", 8, IndigoLight);
        e.Line("M-46,-62 Q0,-118 54,-62", 8, Gilt);
        // Nine ribs spread from the pivot at (0, -12) to x -68, -51 and so on up to 68.
        for (var i = -4; i <= 4; i++)
            e.Line($"M0,-12 L{i * 17},-100", 1, BrassDark, 0.7f);
    });

    void FeatherFan()
    {
        // Outer feathers come first and the upright one last, so that the middle overlaps its
        // neighbours on both sides. Sorting the angles would make the fan overlap one way only.
        foreach (var degrees in new[] { -27, 27, -14, 14, 0 })
            e.At(0, -26, degrees, 1, () => e.Form("M0,0 Q-20,-52 0,-88 Q20,-52 0,0Z", Snow, () => e.Line("M0,0 V-80", 1, Grey)));
        e.Rod("M0,30 V-28", 8, Wood);
        // Must follow the feathers and the handle, since it covers the point near y -26 where they
        // meet.
        e.Metal("M0,-22 L-15,-42 Q0,-54 15,-42Z", Gilt);
        e.Gem(0, -39, 4.5f, Jade);
    }

    /// <summary>
    /// Held by the neck: the body hangs below the hand, down to about y 145, which is why Of gives
    /// the lute a lift of 34.
    /// </summary>
    void Lute()
    {
        e.Rod("M-16,-62 H16 M-16,-74 H16", 5, Snow);
        e.Form("M-7,-82 H7 V14 C12,50 44,70 44,110 C44,156 -44,156 -44,110 C-44,70 -12,50 -7,14Z", Saffron, () => e.Line("M-12,34 H12 M-15,44 H15 M-18,54 H18 M-18,110 H18", 3, Wood));
        e.Line("M-3,-70 L-7,110 M0,-70 V110 M3,-70 L7,110", 0.7f, Snow);
        e.Flower(0, -90, 12, Gilt);
    }

    void Drum()
    {
        e.Rod("M0,32 V-50", 7, Hide);
        e.Form("M-8,-98 H16 C36,-92 36,-52 16,-46 H-8Z", Crimson, () => e.Line("M8,-90 v.1 M13,-78 v.1 M13,-66 v.1 M8,-54 v.1", 3.4f, Gilt));
        e.Form(Brush.Oval(-8, -72, 14, 26), ParchmentLight);
        e.Line("M26,-74 Q40,-84 36,-106", 1.3f, Ink);
        e.Gem(36, -108, 4.5f, Gilt);
    }

    void Pipe()
    {
        e.Rod("M0,34 V-62 Q0,-72 10,-72", 5.5f, Wood);
        e.Metal("M4,-86 H22 Q22,-66 13,-66 Q4,-66 4,-86Z", Brass);
        e.Brush.Soft(Brush.Stroke(2, 9, 1, 12, -90, 0, -112, 6, -134, -14, -160), Snow, 0.6f, 2);
    }

    // ---------- what grows ----------
    void GreatLeaf()
    {
        e.Rod("M0,28 V-34", 4, Hide);
        e.Form("M0,-28 C-44,-50 -22,-100 4,-122 C30,-94 40,-50 0,-28Z", Saffron, () => e.Line("M0,-28 L3,-112 M-15,-80 h9 m-5,-4 v10 M-15,-62 h9 l-8,6 M9,-82 h9 l-6,8 M9,-62 h9 m-4,-4 v10", 1.4f, Wood));
    }

    void Sheaf()
    {
        // Stalks that lean further are shorter: at 16 degrees the scale is 1 - 16 * 0.012 = 0.808,
        // at -4 it is 0.952.
        foreach (var degrees in new[] { -13, 16, -4, 7 })
            e.At(0, 0, degrees, 1 - Math.Abs(degrees) * 0.012f, () =>
            {
                e.Rod("M0,44 V-110", 3, Straw);
                // The first grain stands upright on the tip at -136; the rest go down in steps of
                // 5.5 and alternate, 28 degrees for odd i and -28 for even.
                for (var i = 0; i < 11; i++)
                    e.Leaf(0, -136 + i * 5.5f, i == 0 ? 0 : i % 2 * 56 - 28, 0.58f, Gilt * 1.08f);
            });
        e.Rod("M-7,-34 H8", 7, Crimson);
    }

    void Blossom()
    {
        e.Rod("M0,34 V-40 L10,-80 L2,-120 L14,-160 M8,-74 L30,-104", 5, Wood);
        foreach (var (x, y, radius) in new[] { (-4, -56, 10), (14, -82, 13), (31, -108, 10), (0, -118, 13), (15, -144, 9), (12, -164, 7) })
            e.Flower(x, y, radius, Mix(Rose, Snow, 0.35f));
    }

    void Seedling()
    {
        e.Rod("M-4,0 V-40", 5, WoodLight);
        // Three tiers, each 17 higher and 0.22 smaller: y -24, -41, -58 at scales 1, 0.78, 0.56.
        // The upper ones overlap those below.
        for (var i = 0; i < 3; i++)
            e.At(-4, -24 - i * 17, 0, 1 - i * 0.22f, () => e.Form("M-27,0 Q-8,-12 0,-30 Q8,-12 27,0 Q0,7 -27,0Z", Jade));
        // Soil comes last to bury the foot of the stem.
        e.Form("M-24,8 Q-4,-24 16,8Z", Wood);
    }
}
