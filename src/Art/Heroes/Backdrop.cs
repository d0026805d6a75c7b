/*
 * Paints the scene behind a hero in layers chosen by his stars, and the motes that float in front
 * of him. Paint works from back to front and has to come before Drift, because Sky fills the whole
 * panel and would cover the motes. The layers share rare, Hour and Deep for their colours and take
 * their variations from the seed. Motes, storeys and clouds are written around their own origin,
 * and e.At puts them in place.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// What lies behind a hero, in head units around his eyes. It rises with the stars: a dull wash, then the land of his people,
/// then a moon and clouds, and at last a sky of his own with a golden halo.
/// </summary>
sealed class Backdrop(SKCanvas canvas, Hero hero, int seed)
{
    /// <summary>
    /// Left, top, right and bottom of the panel. The ground shapes in Land are cut to this width
    /// and reach below its bottom edge, so a change here needs one there.
    /// </summary>
    static readonly SKRect All = new(-170, -150, 170, 270);

    readonly Easel e = new(canvas, -1);
    /// <summary>
    /// Stars count from 1 and the table from 0, so a hero with no stars fails here, on
    /// construction.
    /// </summary>
    readonly Vector3 rare = Rarity[hero.Stars - 1];

    /// <summary>The light on the horizon: noon, dawn, evening, mist or haze.</summary>
    static readonly Vector3[] Hours = [Snow, Dyes.Rose, Gold, JadeLight, Dyes.Azure];

    /// <summary>
    /// The remainder picks the hour, so seeds 2 and 7 both give Gold. The seed must not be
    /// negative, or the index falls outside the array.
    /// </summary>
    Vector3 Hour => Hours[seed % Hours.Length];
    /// <summary>
    /// The hero's own sky wins; without one, a dark mix in the colour of his rarity stands in. Land
    /// uses this too, so a three-star hero gets it in his hills though not in his sky.
    /// </summary>
    Vector3 Deep => hero.Sky ?? Mix(rare, Mix(Ink, IndigoDark, 0.6f), 0.74f);

    public void Paint()
    {
        Sky();
        if (hero.Stars == 4)
            Moon();
        if (hero.Stars == 5)
            Halo();
        // An even seed gives -1 and an odd one 1. Land comes after the moon so that roofs and
        // crags stand before it, and the clouds after both.
        if (hero.Stars is 3 or 4)
            e.On(seed % 2 * 2 - 1, Land);
        if (hero.Stars == 4)
            Clouds();
    }

    /// <summary>Petals, sparks or snow before a rare hero; never over his face.</summary>
    public void Drift()
    {
        // Three stars or fewer give a count of zero or less, so nothing is drawn; four stars give
        // 13 motes and five give 26.
        for (var i = 0; i < (hero.Stars - 3) * 13; i++)
        {
            // Motes go left and right by turns. The fixed 76 keeps them off the middle, where the
            // face is: with a chance from 0 to 1 they lie 76 to 122 units out.
            var (x, y) = ((i % 2 * 2 - 1) * (76 + 46 * Chance.At(seed, i, 1)), -125 + 200 * Chance.At(seed, i, 2));
            // Sparks aren't turned, so their four points stay upright. The stars widen the range
            // of sizes but not its lower end, 0.45.
            e.At(x, y, hero.Weather == Weather.Sparks ? 0 : 360 * Chance.At(seed, i, 3), 0.45f + 0.16f * hero.Stars * Chance.At(seed, i, 4), Mote);
        }
    }

    void Mote()
    {
        // Each shape is drawn around the origin, since Drift has already set place, turn and size.
        // The default serves sparks and any weather not named above.
        switch (hero.Weather)
        {
            case Weather.Petals:
                e.Flat("M0,6 Q-8,-2 -2,-7 L0,-4 L2,-7 Q8,-2 0,6Z", Mix(Dyes.Rose, Snow, 0.45f));
                break;
            case Weather.Leaves:
                e.Flat("M0,8 Q-7,0 0,-9 Q7,0 0,8Z", Gold);
                break;
            case Weather.Snow:
                e.Brush.Soft(Easel.Ball(0, 0, 3), Snow, 0.95f, 0.7f);
                break;
            default:
                e.Glow(0, 0, 9, rare, 0.7f);
                e.Flat("M0,-7 Q1,-1 6,0 Q1,1 0,7 Q-1,1 -6,0 Q-1,-1 0,-7Z", Mix(rare, Snow, 0.8f));
                break;
        }
    }

    void Sky()
    {
        // Up to two stars the hour only tints the top; at three it is the whole lower colour,
        // while the seed sets how dark the top gets. Five stars use one colour at two strengths,
        // which keeps the sky plain behind the halo.
        var (top, low) = hero.Stars switch
        {
            <= 2 => (Mix(Mix(rare, Earth, 0.6f), Hour, 0.25f) * 0.8f, Mix(rare, Lacquer, 0.75f)),
            3 => (Mix(rare, IndigoDark, 0.3f + 0.5f * Chance.At(seed, 8)), Hour),
            4 => (Deep, Mix(rare, Hour, 0.6f)),
            _ => (Deep * 0.6f, Deep * 1.15f),
        };
        canvas.Fill(Shapes.Rounded(All, 0), Surface.Down(new(0, -120, 0, 70), top.Sk(), low.Sk()));
        // A five-star hero goes without this glow because Halo brings its own light.
        if (hero.Stars < 5)
            e.Glow(-20, -20, 130, Mix(rare, Snow, 0.5f), 0.3f);
    }

    void Moon()
    {
        // The seed gives a distance of 30, 48 or 66, and the sign of Facing picks the side. Clouds
        // multiplies by the same Facing, so the higher cloud stays on the moon's side.
        var x = hero.Facing * (30 + seed % 3 * 18);
        e.Glow(x, -36, 110, Mix(rare, Snow, 0.5f), 0.7f);
        e.Brush.Lit(Easel.Ball(x, -36, 56), Snow, Mix(rare, Snow, 0.5f));
    }

    void Halo()
    {
        // Keep this even: wide and narrow rays alternate, and an odd count would put two alike
        // side by side where the circle closes.
        const int rays = 28;
        const float middle = -22;
        // The centre is 0,0 because the rays are filled inside e.At, which has already moved the
        // origin to the middle of the halo. The light fades out at 190, short of the rays' ends at
        // 220, so their cut edges don't show.
        using var light = SKShader.CreateRadialGradient(new(0, 0), 190, [Snow.Sk(0.7f), Mix(Deep * 2, Snow, 0.3f).Sk(0)], SKShaderTileMode.Clamp);
        // The seed is added in degrees and turns the whole wheel. The lambda captures i itself,
        // not its value, so it relies on e.At running it before the loop moves on.
        for (var i = 0; i < rays; i++)
            e.At(0, middle, i * 360f / rays + seed, 1, () => canvas.Fill(Brush.Polygon(0, 0, -5 - i % 2 * 7, -220, 5 + i % 2 * 7, -220), light));
        e.Glow(0, middle, 170, Mix(Deep * 2.2f, Snow, 0.3f), 0.55f);
        Crest(middle);
        // Drawn after Crest, with the same centre and radius as its disc, so the gold ring covers
        // the disc's edge.
        e.Brush.Outline(Easel.Ball(0, middle, 90), 3, Gold);
    }

    /// <summary>The heart of the halo goes with the weather: a blossom, a wheel of leaves, a star of ice, a burning sun.</summary>
    void Crest(float middle)
    {
        // Each point is drawn straight up from the centre, and its count must suit its width: a
        // blossom petal is 52 wide at 92 units out, where ten petals have about 58 each. The last
        // case serves sparks and any other weather.
        var (point, count, colour) = hero.Weather switch
        {
            Weather.Petals => ("M0,-60 Q-52,-92 0,-124 Q52,-92 0,-60Z", 10, Dyes.Rose),
            Weather.Leaves => ("M0,-70 Q-20,-98 0,-122 Q20,-98 0,-70Z", 20, Mix(GrassLight, Gold, 0.6f)),
            Weather.Snow => ("M0,-60 L-17,-92 L0,-132 L17,-92Z", 12, Mix(Dyes.Azure, Snow, 0.4f)),
            _ => ("M-18,-84 Q-18,-104 -2,-110 Q6,-116 4,-130 Q26,-110 16,-84Z", 14, rare),
        };
        for (var i = 0; i < count; i++)
            e.At(0, middle, i * 360f / count, 1, () =>
            {
                e.Flat(point, colour, 0.75f);
                e.Line(point, 1.2f, Gold);
            });
        // This is filled outside e.At, so here the centre has to include the middle. It stays
        // white out to about 40 units and reaches the full colour at the rim.
        using var light = SKShader.CreateRadialGradient(new(0, middle), 90, [Snow.Sk(), Snow.Sk(), Mix(colour, Snow, 0.5f).Sk(), colour.Sk()], [0, 0.45f, 0.8f, 1], SKShaderTileMode.Clamp);
        // The disc comes after the points and hides their roots, which begin 60 to 84 units out;
        // only what lies beyond 90 shows.
        canvas.Fill(Easel.Ball(0, middle, 90), light);
    }

    /// <summary>Roofs for humans, crags for the beastkin, bamboo for the sylvan.</summary>
    void Land()
    {
        var (far, near) = (Mix(Deep, rare, 0.42f), Mix(Deep, rare, 0.14f));
        var rise = Chance.At(seed, 5) * 30;
        // The land rises by up to 30 when the chance is at most 1. The shapes run down to 300, so
        // even then they end at 280, below the panel's edge at 270.
        e.At(0, 10 - rise, 0, 1, () =>
        {
            e.Flat("M-170,50 Q-120,-10 -90,30 T0,50 Q70,50 100,16 T170,40 V300 H-170Z", far, 0.7f);
            // Beast is asked first, so it outranks kin, and whoever is neither beast nor sylvan
            // gets the tower. Its storeys climb 30 units at a time and shrink by 0.14 each, to
            // 0.58 for the fourth; each reaches down over the roof below, so no gap opens between
            // them.
            if (hero.Beast)
                e.Flat("M-170,70 L-122,-24 L-108,4 L-98,-8 L-50,90 L60,96 L96,22 L106,38 L124,-2 L170,80 V300 H-170Z", near);
            else if (hero.Kin == Kin.Sylvan)
                foreach (var x in new[] { -116, -94, 108 })
                    Bamboo(x, x == -94 ? far : near);
            else
                for (var storey = 0; storey < 4; storey++)
                    e.At(106, 84 - storey * 30, 0, 1 - storey * 0.14f, () => e.Flat("M-22,40 V4 Q-38,4 -46,-8 Q-20,-4 0,-26 Q20,-4 46,-8 Q38,4 22,4 V40Z", near));
        });
    }

    void Bamboo(float x, Vector3 colour)
    {
        // Nine joints, from -170 to 198. Each piece is 44 high in a step of 46, and the gap of 2
        // left between them reads as the knot in the cane.
        for (var y = -170; y < 200; y += 46)
        {
            // Keep x whole: a fraction would be written with the decimal mark of the current
            // culture, and a comma there would split the number in two.
            e.Flat($"M{x - 4},{y} h8 l-1,22 l1,22 h-8 l1,-22Z", colour);
            // Both y and x go into the chance, so the leaves turn differently from joint to joint
            // and from stalk to stalk.
            e.At(x, y, 360 * Chance.At(seed, y, (int)x), 1, () => e.Flat("M0,0 Q14,-8 34,-2 Q14,2 0,0 Q16,4 26,20 Q8,12 0,0Z", colour));
        }
    }

    void Clouds()
    {
        // One low cloud and one high one on opposite sides; Facing swaps them along with the moon.
        foreach (var (x, y) in new[] { (-104, 44), (108, -78) })
            e.At(x * hero.Facing, y, 0, 1, () => e.Flat("M-44,8 Q-30,6 -26,0 C-28,-12 -12,-16 -8,-8 C-4,-24 20,-20 18,-5 C28,-10 34,0 30,4 Q40,8 50,6 Q10,16 -44,8Z", Mix(rare, Snow, 0.6f), 0.55f));
    }
}
