/*
 * Draws things that rest on an open hand or float above it. They have their foot near y = 0 and
 * rise into negative y, many of them centred on x = -4. Hold paints the thing first and the hand
 * over it, so the fingers may cover the lowest part. Glows come first and details last, and
 * containers get an oval across the rim to show what is in them.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

// What lies or sits on a hand.
sealed partial class Props
{
    /// <summary>
    /// Y is where the wisp starts; it sways from side to side and ends 50 higher. Callers start it
    /// a little above the food: -32 for the bowl, whose rim is at -26.
    /// </summary>
    void Steam(float y) => e.Brush.Soft(Brush.Stroke(1, 7, 1, -4, y, 4, y - 16, -6, y - 32, 4, y - 50), Snow, 0.6f, 2);

    void Bowl()
    {
        e.Form("M-36,-26 Q-32,4 -14,8 H6 Q24,4 28,-26Z", Snow, () => e.Line("M-36,-16 Q-4,-6 28,-16", 4, IndigoLight));
        // As wide as the rim, from x = -36 to 28, so it hides the straight top edge of the bowl.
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
        // The two balls overlap by 6 units at the waist. Joining them first gives one outline,
        // where two separate forms would show a line across; the cord then runs along the waist at
        // y = -37.
        e.Form(Ball(-4, -16, 24).Op(Ball(-4, -49, 15), SKPathOp.Union), Saffron);
        e.Rod("M-15,-37 H8 Q22,-34 22,-16", 4, Crimson);
    }

    void Jar()
    {
        e.Form("M-22,-52 C-50,-30 -36,8 -18,8 H10 C28,8 42,-30 14,-52Z", Auburn);
        // The uneven lower edge makes the glaze run down over the body. The mouth is drawn after
        // it, so that its oval stays whole.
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
        // The knot comes first, so that the cloth of the bundle covers its lower end.
        e.Form("M-4,-40 L-26,-62 L-8,-58 L-4,-46 L4,-60 L20,-58Z", IndigoLight);
        e.Form("M-32,4 C-44,-26 -18,-38 -4,-42 C10,-38 36,-26 24,4 Q-4,12 -32,4Z", IndigoLight, () => e.Line("M-4,-42 Q-20,-20 -18,6 M-4,-42 Q12,-20 10,6", 1.5f, Snow, 0.7f));
    }

    void Coin()
    {
        // Built around (0, 0) with a square hole, so that each half can be turned about the middle
        // of the whole coin before it is moved into place.
        var coin = Ball(0, 0, 18).Op(Shapes.Svg("M-5,-5 H5 V5 H-5Z"), SKPathOp.Difference);
        e.Line("M-12,-14 V-30 M2,-12 V-34", 1.6f, Snow, 0.7f);
        // The clip keeps x from -20 to 0, which takes in the left half of a radius of 18. The next
        // line keeps the right half, and the different places and angles make the coin look split
        // in the air.
        e.At(-9, -58, -18, 1, () => e.Metal(coin.Op(Shapes.Svg("M-20,-20 H0 V20 H-20Z"), SKPathOp.Intersect), Gilt));
        e.At(1, -64, 14, 1, () => e.Metal(coin.Op(Shapes.Svg("M20,-20 H0 V20 H20Z"), SKPathOp.Intersect), Gilt));
    }

    void Bell()
    {
        e.Glow(-4, -40, 58, Gold, 0.6f);
        // Painted before the body, which covers the bottom of the loop and makes the bell seem to
        // hang from it.
        e.Metal(Ball(-4, -72, 7).Stroked(4), Gilt);
        e.Metal("M-34,-8 Q-24,-20 -24,-44 C-24,-74 16,-74 16,-44 Q16,-20 26,-8 Q-4,0 -34,-8Z", Gilt);
        e.Line("M-23,-46 Q-4,-40 15,-46 M-27,-20 Q-4,-13 19,-20 M-8,-62 L-2,-50 L-7,-38 L0,-26 L-4,-8", 1.5f, BrassDark);
    }

    void Seal()
    {
        e.Glow(-4, -26, 54, JadeLight, 0.6f);
        // The handle reaches down to y = -28, exactly the top of the block that follows.
        e.Metal("M-20,-28 L-14,-36 H-9 V-46 C-24,-66 16,-66 1,-46 V-36 H6 L12,-28Z", Gilt);
        e.Form("M-28,6 V-28 H20 V6Z", JadeLight, () => e.Line("M-22,-6 V-21 H-8 V-11 H-15 V-15 M14,-21 V-6 H-1 V-16 H7 V-12 M-22,-6 H-1 M-8,-21 H14", 1.6f, JadeDark));
    }

    void Sphere()
    {
        e.Glow(-4, -38, 46, Azure, 0.6f);
        e.Gem(-4, -38, 8, Snow);
        // Two narrow rings tilted by 55 and -40 degrees and one full circle of 29, all turned
        // about their shared centre at (-4, -38). They come after the gem and pass in front of it.
        foreach (var (width, degrees) in new[] { (11, 55), (11, -40), (29, 0) })
            e.Metal(Brush.Oval(-4, -38, width, 29).Turned(degrees, -4, -38).Stroked(3.6f), Gilt);
        e.Metal("M-16,6 L-4,-10 L8,6Z", Gilt);
    }

    /// <summary>
    /// The colours are parameters, so one drawing serves for different birds. Back colours the
    /// tail, cap and wing, and breast the body. The wing is painted after the body and overlaps it,
    /// and the beak and eye come last.
    /// </summary>
    void Bird(Vector3 back, Vector3 breast)
    {
        e.Form("M8,-36 L38,2 L24,6 L0,-26Z", back);
        e.Form("M-18,-92 C-10,-110 12,-104 12,-84 C30,-64 24,-34 10,-22 H-8 C-26,-40 -24,-64 -16,-80Z", breast, () =>
        {
            // This patch reaches past the head at the top and left; only its lower edge, from
            // (-22, -94) to (16, -74), is meant to be seen as the border of the cap.
            e.Flat("M-22,-94 L-2,-88 L16,-74 V-112 H-22Z", back);
            e.Line("M-14,-62 l3,3 l3,-3 M-12,-50 l3,3 l3,-3 M-8,-38 l3,3 l3,-3", 1.3f, back);
        });
        e.Form("M2,-76 C26,-80 32,-44 30,-18 C8,-30 -6,-54 2,-76Z", back, () => e.Line("M8,-60 L24,-30 M16,-64 L28,-38", 1.2f, Ink, 0.5f));
        e.Form("M-16,-95 Q-30,-94 -27,-80 Q-22,-86 -15,-85Z", Gilt);
        e.Gem(-8, -92, 3.2f, Ink);
    }

    /// <summary>
    /// Tail, body and head in that order, each covering the root of the one before. The head
    /// reaches below y = -46, where the body starts, so no gap shows at the neck.
    /// </summary>
    void Cat()
    {
        e.Rod("M14,-2 Q38,-6 32,-34", 8, Ginger);
        e.Form("M-26,8 Q-34,-26 -16,-46 H10 Q28,-22 20,8Z", Ginger, () => e.Brush.Fill(Brush.Oval(-6, -12, 11, 24), Snow));
        e.Form("M-27,-56 L-28,-86 L-13,-75 H1 L16,-86 L16,-56 C16,-32 -27,-32 -27,-56Z", Ginger, () =>
        {
            // The pale muzzle must come before the face lines, or it would cover the nose and
            // mouth.
            e.Brush.Fill(Brush.Oval(-6, -44, 11, 9), Snow);
            e.Line("M-20,-58 q4,-5 8,0 M0,-58 q4,-5 8,0 M-11,-46 q3,3 5,-3 q2,6 5,3 M-6,-75 v8", 1.6f, Ink);
        });
    }
}
