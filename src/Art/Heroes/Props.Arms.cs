/*
 * Draws things held in a closed hand, in coordinates where the grip is at (0, 0) and up is
 * negative y. Hold places the thing at the hand with its lean and paints the fist afterwards, so
 * the fingers cover the part around the origin. Long weapons build on Pole, and Fire is shared by
 * the torch and the arrow. Within a thing the order of calls matters, because later parts hide the
 * joints of earlier ones.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

// Weapons and tools.
sealed partial class Props
{
    /// <summary>
    /// The foot is fixed at y = 170, below the hand. Top is negative for a pole that rises above
    /// it: -150 makes it 320 long.
    /// </summary>
    void Pole(float top, Vector3 colour) => e.Rod($"M0,170 V{top}", 9, colour);

    /// <summary>
    /// The haft comes first, so the head covers its upper end, which reaches y = -84.
    /// </summary>
    void Hafted(Action head)
    {
        e.Rod("M0,40 V-84", 10, Hide);
        head();
    }

    /// <summary>
    /// Grip, pommel, blade, ridge and then the guard, which spans about y = -38 to -24. An outline
    /// should start within that span, so that the guard hides where it meets the grip.
    /// </summary>
    void Blade(string outline, string ridge)
    {
        e.Rod("M0,30 V-26", 10, Wood);
        e.Gem(0, 32, 7, Fitting);
        e.Metal(outline, Steel);
        e.Line(ridge, 1.4f, Snow, 0.9f);
        e.Metal("M-21,-38 Q0,-30 21,-38 Q18,-25 0,-24 Q-18,-25 -21,-38Z", Fitting);
    }

    /// <summary>
    /// The pole stops at -150, where the steel point begins, and the tuft is drawn between them to
    /// cover the pole below it.
    /// </summary>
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
        // The collar is painted over the foot of the blade and the end of the pole at -110, so
        // that neither shows a bare joint.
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

    /// <summary>
    /// Symmetrical about the hand, with the string behind the limbs. The grip is 2 wider than the
    /// limbs and covers their middle.
    /// </summary>
    void Bow()
    {
        e.Line("M-22,-150 V150", 1.3f, Snow);
        e.Rod("M-16,-168 Q-30,-148 -8,-118 Q22,-66 0,-20 V20 Q22,66 -8,118 Q-30,148 -16,168", 9, hero.Stars == 5 ? Gilt : VermilionDark);
        e.Rod("M0,-28 V26", 11, Wood);
    }

    /// <summary>
    /// Y is the foot of the flame, which rises up to 68 above it; for the torch that is from -88 to
    /// about -156.
    /// </summary>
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
        // The arrowhead must follow the fire, which would otherwise cover it.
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
            // Three columns of seven marks, 13 apart across and 15 down. Each column starts 3
            // lower than the one before it.
            for (var column = 0; column < 3; column++)
                for (var y = -182; y < -88; y += 15)
                    e.Line($"M{11 + column * 13},{y + column * 3} h7 m-4,-3 v8 m-3,0 l7,-2", 1.3f, Gold, 0.85f);
        });
        // Drawn after the cloth, to cover its straight edge at x = 0.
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
        // Starts at the bottom of both loops, around y = -20, and runs on through the hand to a
        // loose end.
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
        // The keys fan out around the hand, not around the ring below it. The last, at 3 degrees,
        // lies on top and is the gilt one.
        foreach (var degrees in new[] { 24, -18, 3 })
            e.At(0, 0, degrees, 1, () => e.Metal("M-4,10 V-92 H16 V-84 H7 V-78 H16 V-70 H4 V10Z", degrees == 3 ? Gilt : Iron));
    }

    void Horseshoe()
    {
        e.Metal(Shapes.Svg("M-15,-72 C-34,-36 -14,-18 0,-18 C14,-18 34,-36 15,-72").Stroked(12, SKStrokeCap.Square), Steel);
        // Strokes only 0.1 long leave dots about as wide as the line, for the nail holes.
        e.Line("M-19,-60 v.1 M-21,-44 v.1 M19,-60 v.1 M21,-44 v.1", 3.4f, Ink);
    }
}
