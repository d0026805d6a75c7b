/*
 * Dresses the bust from the neck down, in head units whose origin lies at the eyes. Dress paints
 * the torso with its pattern and folds, then picks one method for the garb, and puts a scarf over
 * everything. Measures come from the physique, and Nape and Breast tie the collars to neck and
 * turn, so a new garment should be built on them rather than on fixed numbers. Garments for the
 * chest draw through OnChest, where 0,0 is the base of the throat. Within each garment later calls
 * cover earlier ones.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    float Wide => body.Shoulders;
    float Throat => body.Neck;
    /// <summary>The middle of the chest, which turns with the head.</summary>
    float Breast => turn * 13;
    /// <summary>Where the neck meets the shoulders: the heavy have little of it.</summary>
    float Nape => body.Length + 12 - Throat * 0.55f;
    /// <summary>
    /// White fur for five stars or for hair with much red in it, otherwise the colour of hide.
    /// </summary>
    Vector3 Pelt => h.Hair.X > 0.7f || h.Stars == 5 ? Mix(Snow, Parchment, 0.3f) : Mix(Hide, Parchment, 0.45f);

    /// <summary>
    /// The left shoulder reaches further out than the right: at height 150 a Man with shoulders of
    /// 100 spans -108 to 98. The neckline dips to its lowest at Breast.
    /// </summary>
    SKPath Torso() => Shapes.Svg($"M{-Throat - 3},{Nape} Q{-Throat - 16},{Nape + 16} {-Wide + 18},{Nape + 24} Q{-Wide - 4},{Nape + 32} {-Wide - 8},150 L{-Wide - 16},270 "
        + $"H{Wide + 6} L{Wide - 2},150 Q{Wide - 6},{Nape + 34} {Wide - 26},{Nape + 26} Q{Throat + 14},{Nape + 16} {Throat + 2},{Nape} Q{Throat},{Nape + 22} {Breast},{Nape + 42} Q{-Throat},{Nape + 22} {-Throat - 3},{Nape}Z");

    /// <summary>
    /// Overlaps the face above and the torso below, so no gap opens between them.
    /// </summary>
    void Neck() => e.Form($"M{-Throat - 2},20 H{Throat + 1} V{Nape} L{Throat + 22},{Nape + 60} H{-Throat - 22} L{-Throat - 2},{Nape}Z", Mix(h.Skin, skinShade, 0.2f));

    /// <summary>The rare fighters stand in the wind.</summary>
    void Cape()
    {
        // The alternatives belong to the pattern, so the four-star test applies to each of the
        // four garbs.
        if (h.Stars >= 4 && h.Garb is Garb.Armour or Garb.Furs or Garb.Leather or Garb.Cloak)
            e.Form($"M-20,{Nape} Q{-Wide - 10},{Nape + 4} {-Wide * 0.4f - 86},140 Q-150,200 -144,270 H{Wide + 18} Q{Wide + 20},100 20,{Nape}Z", h.Garb == Garb.Cloak ? h.Cloth : h.Trim,
                () => e.Line("M-80,96 Q-122,150 -128,240", 4, Ink, 0.25f));
    }

    void Dress()
    {
        // Brocade and folds run as the pattern of the form: they are clipped to the torso, and the
        // folds darken the brocade because they come second.
        e.Form(Torso(), h.Cloth, () =>
        {
            if (h.Stars >= 4 && h.Garb != Garb.Apron)
                Brocade();
            Folds(h.Cloth);
        });
        // A plain Robe falls through to Lapels, as would a garb without an entry here.
        Action outer = h.Garb switch
        {
            Garb.Court => CourtRobe,
            Garb.Gown => Gown,
            Garb.Armour => Armour,
            Garb.Leather => Leather,
            Garb.Furs => Furs,
            Garb.Cloak => Cloak,
            Garb.Apron => Apron,
            Garb.Monk => MonksRobe,
            _ => Lapels,
        };
        outer();
        if (h.Marks.HasFlag(Marks.Scarf))
            Scarf();
    }

    void Folds(Vector3 cloth)
    {
        foreach (var side in Sides)
        {
            // The shift of 4 to the left follows the uneven torso: shoulders of 100 put the folds
            // at -74 and 66.
            var arm = side * (Wide - 30) - 4;
            b.Fill(Brush.Stroke(0.5f, 6, 3, arm + side * 4, 118, arm, 170, arm + side * 2, 270), InkOf(cloth), 0.5f);
            b.Fill(Brush.Stroke(0.5f, 4, 0.5f, arm, 160, arm - side * 14, 178, arm - side * 30, 186), InkOf(cloth), 0.25f);
        }
    }

    void Brocade()
    {
        for (var i = 0; i < 28; i++)
            e.At(-126 + i % 7 * 40 + i / 7 % 2 * 20, 100 + i / 7 * 34, 0, 1,
                () => e.Line("M-13,5 H8 C16,5 15,-5 8,-4 C7,-13 -6,-12 -5,-3 C-4,2 2,1 1,-3", 1.5f, h.Stars == 5 ? Gilt : LightOf(h.Cloth), 0.7f));
    }

    void Lapels()
    {
        var under = $"M{Throat + 4},{Nape + 2} Q{Throat + 4},{Nape + 24} {Breast - 2},{Nape + 46}";
        var over = $"M{-Throat - 5},{Nape + 2} Q{-Throat - 2},{Nape + 28} {Breast + 4},{Nape + 52} Q{Breast + 40},{Nape + 84} {Breast + 44},266";
        // The order matters: the second lapel crosses over the first.
        foreach (var lapel in new[] { under, over })
        {
            e.Form(Shapes.Svg(lapel).Moved(0, -3).Stroked(9), Snow);
            // The trim lies lower and further out than the white band, so a white edge stays
            // visible along the neck.
            e.Form(Shapes.Svg(lapel).Moved(lapel == over ? -4 : 4, 4).Stroked(11), h.Trim);
        }
    }

    /// <summary>Draws something that is the same on both sides of the chest.</summary>
    void OnChest(Action draw) => e.At(Breast * 0.5f - 2, Nape, 0, 1, draw);

    void CourtRobe() => OnChest(() =>
    {
        // Half outlines for Paired start at x = -1, so the halves overlap in the middle and their
        // union has no seam.
        var collar = Paired($"M-1,30 Q{Throat},26 {Throat + 5},-2 Q{Throat + 22},14 {Wide - 6},20 Q{Wide - 4},48 {Wide - 32},46 Q{Wide - 34},70 26,64 Q18,82 -1,90Z");
        // The clip hides the outer half of this stroke, which leaves a border 4.5 wide.
        e.Form(collar, h.Trim, () => b.Outline(collar, 9, Gilt));
        e.Metal(Ball(3, 58, 12), Gilt);
        e.Gem(3, 58, 7, JadeLight);
    });

    void Gown() => OnChest(() =>
    {
        // Bare skin goes first; the bodice and the trim then cover its lower edge and sides.
        b.Canvas.Fill(Paired($"M-1,4 H{Throat} L{Throat + 12},12 L30,70 H-1Z"), Surface.Down(new(0, 4, 0, 34), skinShade.Sk(), h.Skin.Sk()));
        e.Form("M-36,56 Q0,46 36,56 L40,210 H-40Z", Snow, () => e.Rod("M-40,78 Q0,70 40,78", 11, h.Trim));
        // On mirrors the trim but keeps the light on its side, which a mirrored path in one call
        // would not need but two separate rods do.
        foreach (var side in Sides)
            e.On(side, () => e.Rod($"M{Throat + 7},4 Q36,50 34,196", 13, h.Trim));
        e.Line($"M{-Throat},12 Q2,50 {Throat},12", 1.8f, Gilt);
        e.Gem(1, 34, 4.5f, JadeLight);
    });

    /// <summary>Rows of small plates, each over the one below.</summary>
    void Plated(SKPath area, Vector3 colour) => e.Form(area, colour, () =>
    {
        var box = area.TightBounds;
        // From the bottom row up, so each plate hides the top of those below. A height of 95
        // starts at row 9; row -1 covers the upper edge. Odd rows are offset by half a plate.
        for (var row = (int)(box.Height / 10); row >= -1; row--)
            for (var x = box.Left - row % 2 * 6; x < box.Right + 6; x += 12)
            {
                var plate = Shapes.Svg("M-6,0 V8 Q0,19 6,8 V0Z").Moved(x, box.Top + row * 10);
                b.Lit(plate, colour * 0.6f, LightOf(colour));
                b.Outline(plate, 0.9f, InkOf(colour));
            }
    });

    void Pauldron(Vector3 colour)
    {
        // Shoulders of 100 give x = 78 and scale 1. The limit of 112 stops the plate from moving
        // further out on a Brute, though it still grows.
        e.At(Math.Min(Wide, 112) - 22, Nape + 26, 0, 0.5f + Wide / 200, () =>
        {
            Plated(Shapes.Svg("M-14,14 L30,4 Q44,36 42,64 Q14,70 -8,56Z"), colour * 0.9f);
            var cap = Shapes.Svg(h.Stars >= 4 ? "M-28,-8 Q0,-22 24,-8 Q36,-8 46,-20 Q48,8 36,28 Q0,36 -20,22Z" : "M-28,-6 Q20,-22 36,26 Q0,36 -20,22Z");
            e.Metal(cap, colour);
            b.Inside(cap, () => b.Outline(cap, 6, h.Stars >= 4 ? Gilt * 0.9f : h.Trim));
            // The coloured border has painted over the inner half of the ink line, so it is drawn
            // again.
            b.Outline(cap, 1.4f, InkOf(colour));
            e.Gem(6, 10, h.Stars + 1, h.Stars >= 4 ? h.Trim : Brass);
        });
    }

    void Armour()
    {
        OnChest(() =>
        {
            Plated(Paired($"M-1,40 L{Throat + 14},14 L{Wide - 34},26 L{Wide - 28},210 H-1Z"), h.Stars == 5 ? Mix(metal, h.Cloth, 0.25f) : metal);
            // Leaves only this action: heroes below three stars lack the chest disc but still get
            // pauldrons and neckerchief.
            if (h.Stars < 3)
                return;
            e.Metal(Ball(4, 84, 8 + h.Stars * 3), h.Stars >= 4 ? Gilt : Steel);
            e.Gem(4, 84, h.Stars * 2, h.Trim);
        });
        foreach (var side in Sides)
            e.On(side, () => Pauldron(metal));
        Neckerchief(h.Trim);
    }

    void Neckerchief(Vector3 colour) => OnChest(() => e.Form(Paired($"M-1,18 Q{Throat},16 {Throat + 3},-4 Q{Throat + 20},4 {Throat + 17},20 Q{Throat},42 -1,46Z"), colour,
        () => e.Line($"M{-Throat - 12},8 Q0,54 {Throat + 12},8", 1.6f, InkOf(colour), 0.5f)));

    void Leather()
    {
        Lapels();
        e.Rod($"M{Wide - 34},{Nape + 28} L{-Wide + 30},220", 15, Wood);
        // The ring has to sit on the strap: for a Man it is at 30,127, where the strap passes too.
        e.Metal(Ball(Wide * 0.3f, Nape + 62, 8).Stroked(4), Brass);
        Pauldron(Hide);
    }

    void Furs()
    {
        Lapels();
        e.Fur(Shapes.Svg($"M{Wide - 14},{Nape + 38} Q{Throat + 16},{Nape - 4} {Breast + 20},{Nape + 74} V262"), 27, Pelt);
        e.Fur(Shapes.Svg($"M{-Wide + 6},{Nape + 38} Q{-Throat - 22},{Nape - 6} {Breast - 20},{Nape + 76} V262"), 29, Pelt);
        e.Line($"M{Breast - 16},{Nape + 62} q16,14 32,0", 3, Gilt);
        // Hangs at the lowest point of the chain drawn just before.
        e.Gem(Breast, Nape + 70, 3 + h.Stars, h.Trim);
    }

    void Cloak()
    {
        OnChest(() =>
        {
            e.Form("M0,30 L44,210 H-40Z", h.Trim);
            e.Form(Paired($"M-1,30 Q{Throat},20 {Throat + 4},0 Q{Throat + 20},16 {Wide - 16},22 Q{Wide + 6},40 {Wide + 8},84 Q30,96 -1,40Z"), h.Cloth);
        });
        // Neckerchief enters OnChest by itself, so calling it inside the block above would shift
        // it twice. The clasp needs a block of its own to lie on top.
        Neckerchief(h.Cloth);
        OnChest(() => e.Gem(0, 44, 7, h.Stars >= 4 ? Gilt : Brass));
    }

    void Apron()
    {
        Lapels();
        OnChest(() =>
        {
            // The straps go first so that the bib covers their lower ends.
            e.Rod($"M{-Throat - 20},16 L-38,70 M{Throat + 20},16 L38,70", 9, Wood);
            e.Form("M-46,62 Q0,70 46,62 L64,210 H-64Z", Hide, () => e.Line("M-42,71 Q0,79 42,71 M-20,94 H22 V124 H-20Z", 1.4f, Wood));
            e.Gem(-37, 73, 4, Brass);
            e.Gem(37, 73, 4, Brass);
        });
    }

    void MonksRobe()
    {
        Lapels();
        e.Form($"M{Throat + 18},{Nape + 14} L{Wide - 16},{Nape + 26} Q{Wide + 2},120 {Wide + 6},270 H-70 Q20,170 {Throat + 18},{Nape + 14}Z", h.Trim,
            () => e.Line("M0,130 L110,160 M-30,170 L110,205 M74,90 L30,240 M104,110 L70,250", 2.2f, Gilt, 0.8f));
        // Thirteen beads along half an ellipse, from left to right; i = 6 hangs lowest, 72 below
        // Nape.
        for (var i = 0; i <= 12; i++)
            e.Gem(Breast * 0.5f - (Throat + 20) * MathF.Cos(i * MathF.PI / 12), Nape + 14 + 58 * MathF.Sin(i * MathF.PI / 12), 6, h.Stars == 5 ? JadeLight : WoodLight);
    }

    void Scarf()
    {
        e.Form($"M-20,{Nape} Q-60,{Nape - 30} -92,{Nape - 16} Q-112,{Nape - 10} -134,{Nape - 30} L-126,{Nape - 8} L-138,{Nape} Q-104,{Nape + 18} -80,{Nape + 6} Q-50,{Nape} -20,{Nape + 22}Z", h.Trim);
        // Enlarging about the eyes would push the scarf down, and the -12 makes up for it: a Man's
        // Nape of 64.8 lands at 65.8.
        e.At(0, -12, 0, 1.2f, () => Neckerchief(h.Trim));
    }
}
