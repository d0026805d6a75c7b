using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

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
sealed class Props(Easel e, Hero hero)
{
    Vector3 Fitting => hero.Stars >= 4 ? Gilt : Brass;

    public static bool IsOffered(Thing thing) => thing >= Thing.Book;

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

    // ---------- arms and tools ----------
    void Pole(float top, Vector3 colour) => e.Rod($"M0,170 V{top}", 9, colour);

    void Hafted(Action head)
    {
        e.Rod("M0,40 V-84", 10, Hide);
        head();
    }

    void Blade(string outline, string ridge)
    {
        e.Rod("M0,30 V-26", 10, Wood);
        e.Gem(0, 32, 7, Fitting);
        e.Metal(outline, Steel);
        e.Line(ridge, 1.4f, Snow, 0.9f);
        e.Metal("M-21,-38 Q0,-30 21,-38 Q18,-25 0,-24 Q-18,-25 -21,-38Z", Fitting);
    }

    void Spear()
    {
        Pole(-150, WoodLight);
        e.Form("M-4,-152 Q-20,-134 -14,-112 L-6,-122 L0,-108 L6,-122 L16,-112 Q20,-134 4,-152Z", Crimson);
        e.Metal("M0,-212 Q4,-184 13,-170 L4,-150 H-4 L-13,-170 Q-4,-184 0,-212Z", Steel);
    }

    void Glaive()
    {
        Pole(-110, VermilionDark);
        e.Metal("M-8,-104 V-150 L-19,-160 L-8,-166 Q-6,-200 -14,-230 Q36,-190 28,-136 Q24,-114 8,-104Z", Steel);
        e.Line("M-2,-212 Q28,-176 19,-128", 2, Snow);
        e.Metal("M-13,-92 L-10,-114 L0,-126 L14,-114 L13,-92Z", Gilt);
        e.Gem(1, -106, 4.5f, Jade);
    }

    void Axe()
    {
        Pole(-140, Wood);
        e.Metal("M-8,-122 Q12,-120 22,-144 Q50,-104 22,-62 Q12,-88 -8,-88 L-22,-105Z", Steel);
        e.Metal("M-8,-128 L0,-156 L8,-128 V-82 H-8Z", Fitting);
        e.Gem(0, -105, 5, Crimson);
    }

    void Bow()
    {
        e.Line("M-22,-150 V150", 1.3f, Snow);
        e.Rod("M-16,-168 Q-30,-148 -8,-118 Q22,-66 0,-20 V20 Q22,66 -8,118 Q-30,148 -16,168", 9, hero.Stars == 5 ? Gilt : VermilionDark);
        e.Rod("M0,-28 V26", 11, Wood);
    }

    void Fire(float y)
    {
        e.Glow(0, y - 22, 50, Flame, 0.5f);
        e.At(0, y, 0, 1, () =>
        {
            e.Flat("M0,6 C-26,2 -20,-26 -10,-40 L-7,-26 Q-6,-50 10,-68 Q6,-46 17,-32 C26,-14 18,4 0,6Z", Mix(Flame, Crimson, 0.35f));
            e.Flat("M0,4 C-16,0 -10,-16 -4,-22 Q0,-26 4,-40 Q18,-6 0,4Z", Gold * 1.1f);
        });
    }

    void FireArrow()
    {
        e.Rod("M0,70 V-110", 4.5f, Straw);
        Fire(-104);
        e.Metal("M0,-134 L8,-106 L0,-111 L-8,-106Z", Steel);
    }

    void Torch()
    {
        Hafted(() => e.Form("M-9,-62 L-13,-88 H13 L9,-62Z", Wood));
        Fire(-88);
    }

    void Flag()
    {
        e.Form("M0,-196 Q30,-206 66,-186 L52,-168 L68,-140 L54,-126 L66,-92 L48,-90 L56,-56 Q26,-78 0,-66Z", hero.Trim, () =>
        {
            for (var column = 0; column < 3; column++)
                for (var y = -182; y < -88; y += 15)
                    e.Line($"M{11 + column * 13},{y + column * 3} h7 m-4,-3 v8 m-3,0 l7,-2", 1.3f, Gold, 0.85f);
        });
        Pole(-200, Wood);
        e.Metal("M0,-226 L7,-204 L0,-196 L-7,-204Z", Fitting);
    }

    void Whip()
    {
        e.Rod("M0,-70 C0,-130 48,-120 30,-70 Q18,-40 34,-22", 3.6f, Hide);
        e.Rod("M0,30 V-70", 8, Wood);
        e.Gem(0, -70, 6, Crimson);
    }

    void Lasso()
    {
        e.Form(Brush.Oval(6, -66, 23, 46).Stroked(5.5f), Straw);
        e.Form(Brush.Oval(-2, -54, 19, 36).Stroked(5.5f), Straw);
        e.Rod("M0,-22 V30 Q-4,60 -24,80", 8, Straw);
    }

    void Chisel()
    {
        e.Metal("M-4,-34 L-9,-92 H9 L4,-34Z", Steel);
        e.Rod("M0,28 V-34", 13, Hide);
    }

    void Broom()
    {
        Pole(-100, GrassLight);
        e.Form("M-7,-92 Q-24,-130 -26,-178 L-14,-166 L-8,-186 L2,-170 L12,-186 L17,-166 L28,-176 Q24,-130 7,-92Z", Straw, () => e.Line("M-3,-96 L-14,-166 M0,-96 L2,-170 M3,-96 L17,-166", 1.3f, Wood));
        e.Rod("M-9,-102 H9", 6, Crimson);
    }

    void Keys()
    {
        e.Metal(Ball(0, 32, 12).Stroked(5), Brass);
        foreach (var degrees in new[] { 24, -18, 3 })
            e.At(0, 0, degrees, 1, () => e.Metal("M-4,10 V-92 H16 V-84 H7 V-78 H16 V-70 H4 V10Z", degrees == 3 ? Gilt : Iron));
    }

    void Horseshoe()
    {
        e.Metal(Shapes.Svg("M-15,-72 C-34,-36 -14,-18 0,-18 C14,-18 34,-36 15,-72").Stroked(12, SKStrokeCap.Square), Steel);
        e.Line("M-19,-60 v.1 M-21,-44 v.1 M19,-60 v.1 M21,-44 v.1", 3.4f, Ink);
    }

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
        e.Metal(Ball(0, -156, 29).Op(Ball(5, -165, 24), SKPathOp.Difference), Gilt);
        e.Gem(4, -163, 12, Mix(Azure, Snow, 0.6f));
    }

    void Lantern()
    {
        e.Rod("M0,170 V-134 Q0,-152 16,-148 L20,-128", 6, WoodLight);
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
        e.At(0, -192, 22, 1, () => e.Form("M-96,22 Q-60,-22 0,-28 Q50,-22 70,22 Q0,8 -96,22Z", hero.Trim,
            () => e.Line("M0,-28 L-70,20 M0,-28 L-36,16 M0,-28 V14 M0,-28 L28,16 M0,-28 L52,20", 1.2f, Ink, 0.45f)));
    }

    // ---------- letters and music ----------
    void WritingBrush()
    {
        e.Rod("M0,36 V-68", 7, hero.Stars == 5 ? JadeLight : Hide);
        e.Form("M-5,-70 Q-13,-88 2,-112 Q12,-88 5,-70Z", Snow, () => e.Flat("M-14,-84 L0,-90 L14,-84 V-114 H-14Z", Ink));
        e.Rod("M-3,-69 H3", 6, Fitting);
    }

    void Hills()
    {
        e.Flat("M8,-68 L17,-90 L23,-78 L29,-86 L40,-64Z", Jade);
        e.Line("M10,-44 q4,-14 14,-8 t12,-8", 2, Crimson);
    }

    void Scroll(Action? drawing)
    {
        e.Form("M0,-104 Q22,-110 42,-98 V-26 Q22,-38 0,-32Z", ParchmentLight, drawing);
        e.Rod("M0,38 V-114", 6, Wood);
        e.Form("M-8,28 V-106 H8 V28Z", ParchmentLight);
    }

    void Book()
    {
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
        for (var i = -4; i <= 4; i++)
            e.Line($"M0,-12 L{i * 17},-100", 1, BrassDark, 0.7f);
    });

    void FeatherFan()
    {
        foreach (var degrees in new[] { -27, 27, -14, 14, 0 })
            e.At(0, -26, degrees, 1, () => e.Form("M0,0 Q-20,-52 0,-88 Q20,-52 0,0Z", Snow, () => e.Line("M0,0 V-80", 1, Grey)));
        e.Rod("M0,30 V-28", 8, Wood);
        e.Metal("M0,-22 L-15,-42 Q0,-54 15,-42Z", Gilt);
        e.Gem(0, -39, 4.5f, Jade);
    }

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
        foreach (var degrees in new[] { -13, 16, -4, 7 })
            e.At(0, 0, degrees, 1 - Math.Abs(degrees) * 0.012f, () =>
            {
                e.Rod("M0,44 V-110", 3, Straw);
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
        for (var i = 0; i < 3; i++)
            e.At(-4, -24 - i * 17, 0, 1 - i * 0.22f, () => e.Form("M-27,0 Q-8,-12 0,-30 Q8,-12 27,0 Q0,7 -27,0Z", Jade));
        e.Form("M-24,8 Q-4,-24 16,8Z", Wood);
    }

    // ---------- offered on the open hand ----------
    void Steam(float y) => e.Brush.Soft(Brush.Stroke(1, 7, 1, -4, y, 4, y - 16, -6, y - 32, 4, y - 50), Snow, 0.6f, 2);

    void Bowl()
    {
        e.Form("M-36,-26 Q-32,4 -14,8 H6 Q24,4 28,-26Z", Snow, () => e.Line("M-36,-16 Q-4,-6 28,-16", 4, IndigoLight));
        e.Form(Brush.Oval(-4, -26, 32, 7), Saffron);
        Steam(-32);
    }

    void Cup()
    {
        e.Metal("M-26,-50 Q-24,-22 -8,-18 V-2 L-18,6 H10 L0,-2 V-18 Q16,-22 18,-50Z", Gilt);
        e.Form(Brush.Oval(-4, -50, 22, 5), VermilionDark);
        e.Gem(-4, -32, 4.5f, Jade);
    }

    void Gourd()
    {
        e.Rod("M-4,-70 V-60", 8, Wood);
        e.Form(Ball(-4, -16, 24).Op(Ball(-4, -49, 15), SKPathOp.Union), Saffron);
        e.Rod("M-15,-37 H8 Q22,-34 22,-16", 4, Crimson);
    }

    void Jar()
    {
        e.Form("M-22,-52 C-50,-30 -36,8 -18,8 H10 C28,8 42,-30 14,-52Z", Auburn);
        e.Form("M-22,-58 Q-4,-64 14,-58 Q22,-54 18,-44 Q12,-40 10,-28 Q4,-22 2,-38 Q-8,-44 -12,-32 Q-18,-28 -19,-44 Q-30,-50 -22,-58Z", Gilt * 1.1f);
        e.Form(Brush.Oval(-4, -57, 16, 4), Saffron * 0.8f);
    }

    void Bun()
    {
        e.Form("M-28,2 C-38,-24 -14,-32 -4,-40 C6,-32 30,-24 20,2 Q-4,12 -28,2Z", Snow, () => e.Line("M-4,-38 Q-16,-28 -18,-18 M-4,-38 V-18 M-4,-38 Q8,-28 10,-18", 1.3f, Earth));
        Steam(-44);
    }

    void Bundle()
    {
        e.Form("M-4,-40 L-26,-62 L-8,-58 L-4,-46 L4,-60 L20,-58Z", IndigoLight);
        e.Form("M-32,4 C-44,-26 -18,-38 -4,-42 C10,-38 36,-26 24,4 Q-4,12 -32,4Z", IndigoLight, () => e.Line("M-4,-42 Q-20,-20 -18,6 M-4,-42 Q12,-20 10,6", 1.5f, Snow, 0.7f));
    }

    void Coin()
    {
        var coin = Ball(0, 0, 18).Op(Shapes.Svg("M-5,-5 H5 V5 H-5Z"), SKPathOp.Difference);
        e.Line("M-12,-14 V-30 M2,-12 V-34", 1.6f, Snow, 0.7f);
        e.At(-9, -58, -18, 1, () => e.Metal(coin.Op(Shapes.Svg("M-20,-20 H0 V20 H-20Z"), SKPathOp.Intersect), Gilt));
        e.At(1, -64, 14, 1, () => e.Metal(coin.Op(Shapes.Svg("M20,-20 H0 V20 H20Z"), SKPathOp.Intersect), Gilt));
    }

    void Bell()
    {
        e.Glow(-4, -40, 58, Gold, 0.6f);
        e.Metal(Ball(-4, -72, 7).Stroked(4), Gilt);
        e.Metal("M-34,-8 Q-24,-20 -24,-44 C-24,-74 16,-74 16,-44 Q16,-20 26,-8 Q-4,0 -34,-8Z", Gilt);
        e.Line("M-23,-46 Q-4,-40 15,-46 M-27,-20 Q-4,-13 19,-20 M-8,-62 L-2,-50 L-7,-38 L0,-26 L-4,-8", 1.5f, BrassDark);
    }

    void Seal()
    {
        e.Glow(-4, -26, 54, JadeLight, 0.6f);
        e.Metal("M-20,-28 L-14,-36 H-9 V-46 C-24,-66 16,-66 1,-46 V-36 H6 L12,-28Z", Gilt);
        e.Form("M-28,6 V-28 H20 V6Z", JadeLight, () => e.Line("M-22,-6 V-21 H-8 V-11 H-15 V-15 M14,-21 V-6 H-1 V-16 H7 V-12 M-22,-6 H-1 M-8,-21 H14", 1.6f, JadeDark));
    }

    void Sphere()
    {
        e.Glow(-4, -38, 46, Azure, 0.6f);
        e.Gem(-4, -38, 8, Snow);
        foreach (var (width, degrees) in new[] { (11, 55), (11, -40), (29, 0) })
            e.Metal(Brush.Oval(-4, -38, width, 29).Turned(degrees, -4, -38).Stroked(3.6f), Gilt);
        e.Metal("M-16,6 L-4,-10 L8,6Z", Gilt);
    }

    void Bird(Vector3 back, Vector3 breast)
    {
        e.Form("M8,-36 L38,2 L24,6 L0,-26Z", back);
        e.Form("M-18,-92 C-10,-110 12,-104 12,-84 C30,-64 24,-34 10,-22 H-8 C-26,-40 -24,-64 -16,-80Z", breast, () =>
        {
            e.Flat("M-22,-94 L-2,-88 L16,-74 V-112 H-22Z", back);
            e.Line("M-14,-62 l3,3 l3,-3 M-12,-50 l3,3 l3,-3 M-8,-38 l3,3 l3,-3", 1.3f, back);
        });
        e.Form("M2,-76 C26,-80 32,-44 30,-18 C8,-30 -6,-54 2,-76Z", back, () => e.Line("M8,-60 L24,-30 M16,-64 L28,-38", 1.2f, Ink, 0.5f));
        e.Form("M-16,-95 Q-30,-94 -27,-80 Q-22,-86 -15,-85Z", Gilt);
        e.Gem(-8, -92, 3.2f, Ink);
    }

    void Cat()
    {
        e.Rod("M14,-2 Q38,-6 32,-34", 8, Ginger);
        e.Form("M-26,8 Q-34,-26 -16,-46 H10 Q28,-22 20,8Z", Ginger, () => e.Brush.Fill(Brush.Oval(-6, -12, 11, 24), Snow));
        e.Form("M-27,-56 L-28,-86 L-13,-75 H1 L16,-86 L16,-56 C16,-32 -27,-32 -27,-56Z", Ginger, () =>
        {
            e.Brush.Fill(Brush.Oval(-6, -44, 11, 9), Snow);
            e.Line("M-20,-58 q4,-5 8,0 M0,-58 q4,-5 8,0 M-11,-46 q3,3 5,-3 q2,6 5,3 M-6,-75 v8", 1.6f, Ink);
        });
    }
}
