/*
 * Draws hair in two layers, plus beard and moustache, from fixed outlines chosen by Hairdo,
 * Fringe, Hat and Beard. HairBehind lays the mass at the back and HairInFront the fringe, with
 * braids on top; both consult Hat, so that covered hair is left out. Nearly every mass goes
 * through Locks, which adds a highlight and strands fanning from a root point given by the caller.
 * Whiskers instead builds its outlines from the face's own measurements, so they fit different
 * jaws and chins.
 */
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    /// <summary>The outer edge of the hair, from the right temple over the crown to the left one.</summary>
    const string Crown = " C58,-40 46,-76 0,-76 C-46,-76 -60,-40 -51,4Z";

    /// <summary>A mass of hair with strands that spread from one point.</summary>
    void Locks(SKPath mass, float rootX, float rootY, Vector3 colour) => e.Form(mass, colour, () =>
    {
        const int strands = 15;
        var box = mass.TightBounds;
        // The highlight sits 30% down the mass but at most 20 units: a mass 40 high has it at 12,
        // a long one still near the top.
        b.Soft(Oval(box.MidX + e.Sun * box.Width * 0.16f, box.Top + Math.Min(20, box.Height * 0.3f), box.Width * 0.28f, 5), Mix(LightOf(colour), Snow, 0.3f), 0.7f, 3);
        for (var i = 0; i < strands; i++)
        {
            // Strand ends are spread over 1.25 times the width, so the outer ones pass the sides
            // and leave no bare edge. The first can start 0.625 of the width left of the middle.
            var x = box.MidX + box.Width * 1.25f * ((i + Chance.At(i, 9) * 0.7f) / strands - 0.5f);
            // The middle point has gone 72% of the way sideways but only 33% down, so a strand
            // spreads early and then hangs. Every third strand is thicker and lighter.
            var strand = Stroke(0.2f, i % 3 == 1 ? 2.6f : 1.8f, 0.3f, rootX, rootY, rootX + (x - rootX) * 0.72f, rootY + (box.Bottom - rootY) * 0.33f, x, box.Bottom);
            b.Fill(strand, i % 3 == 1 ? Mix(LightOf(colour), Snow, 0.12f) : ShadeOf(colour) * 0.8f, 0.55f);
        }
    });

    void Locks(string mass, float rootX, float rootY) => Locks(Shapes.Svg(mass), rootX, rootY, h.Hair);

    void HairBehind()
    {
        // Any hood suppresses this layer, whatever the Fringe, whereas HairInFront skips only the
        // combed fringe.
        if (h.Fringe == Fringe.Shaven || h.Hat == Hat.Hood)
            return;
        // Darker tone for hair lying behind the head; knots, buns and coils that rise above it use
        // the full colour.
        var under = Mix(h.Hair, ShadeOf(h.Hair), 0.5f);
        // Hairdos with no matching arm, such as Braids or a Topknot under another hat, simply fall
        // through to the base mass after the switch.
        switch (h.Hairdo)
        {
            case Hairdo.Long:
                Locks(Shapes.Svg("M0,-74 C-66,-74 -58,0 -74,40 Q-86,72 -116,84 Q-100,90 -86,84 Q-94,108 -112,120 L66,130 Q72,80 60,30 C58,-20 62,-74 0,-74Z"), 0, -70, under);
                break;
            case Hairdo.Mane:
                Locks(Paired("M-1,-78 Q30,-84 48,-66 L66,-64 L60,-48 Q72,-40 80,-22 L67,-24 Q78,-4 82,16 L68,8 Q74,32 76,52 L62,40 Q62,62 54,80 L-1,80Z"), 0, -60, under);
                break;
            case Hairdo.Bob:
                Locks(Paired("M-1,-75 C56,-76 60,-30 62,10 Q64,32 70,42 Q58,46 54,40 Q50,54 36,56 H-1Z"), 0, -70, under);
                break;
            case Hairdo.Tail:
                Locks("M-14,-70 C-24,-116 -82,-108 -88,-56 Q-90,-20 -116,2 Q-100,4 -92,-6 Q-92,26 -108,48 Q-62,34 -58,-30 Q-54,-62 -14,-70Z", -50, -104);
                e.Rod("M-36,-70 L-20,-80", 8, h.Trim);
                break;
            case Hairdo.Topknot when h.Hat is Hat.None or Hat.Band or Hat.Coronet or Hat.Wreath or Hat.Antlers:
                Locks(Oval(-4, -86, 15, 15), -4, -102, h.Hair);
                e.Rod("M-15,-76 H7", 6, h.Trim);
                break;
            case Hairdo.Buns:
                foreach (var side in Sides)
                    Locks(Ball(side * 45 - 3, -62, 21), side * 45, -84, h.Hair);
                break;
            case Hairdo.Coiled:
                // The small upper coil comes first, so that the larger one and then the back mass
                // overlap its base.
                Locks(Oval(-14, -96, 20, 15), -14, -110, h.Hair);
                Locks(Oval(-4, -76, 38, 20), -4, -98, h.Hair);
                Locks(Oval(-4, -12, 58, 48), 0, -60, under);
                break;
            case Hairdo.Loops:
                foreach (var side in Sides)
                    Locks(Oval(side * 22 - 3, -88, 13, 20).Turned(side * 28, side * 22, -88).Stroked(12), 0, -112, h.Hair);
                Locks(Paired("M-1,-70 Q60,-70 58,10 Q58,70 68,110 H-1Z"), 0, -70, under);
                break;
        }
        // Common base for every hairdo. Coming last, it covers the lower ends of knots and buns,
        // and it shifts against the turn of the head.
        Locks(Oval(-4 * turn, -20, 51, 52), 0, -70, under);
    }

    void HairInFront()
    {
        if (h.Fringe == Fringe.Shaven)
        {
            // Only a young shaven head gets a faint shadow of hair, kept within the face outline;
            // the shine below goes on at any age.
            if (body.Age == Age.Young)
                b.Inside(FaceOutline(), () => b.Soft(Wrapped("M-56,0 L-40,-14 L-36,-38 Q0,-48 36,-38 L56,-10 V-80 H-56Z"), h.Hair, 0.3f, 1.5f));
            b.Soft(Oval(e.Sun * 14, -50, 13, 6), Snow, 0.55f, 3);
            return;
        }
        if (h.Hat is Hat.Hood && h.Fringe == Fringe.Combed)
            return;
        // Each outline traces the lower edge from the left temple to the right, and Crown closes
        // it over the top, so a new one must start near (-51, 4) and end near (51, 0). The last
        // arm has a spiky top of its own and closes itself. The arm for old age must precede the
        // plain Combed one; it lifts the hairline at the temples from about -40 to -54. Swept
        // moves the strand root 20 to the right.
        Locks(Wrapped(h.Fringe switch
        {
            Fringe.Combed when body.Age == Age.Old => "M-51,4 L-45,6 Q-38,-16 -40,-34 Q-36,-56 -16,-54 Q0,-50 16,-54 Q36,-56 40,-34 Q42,-16 47,2 L50,0" + Crown,
            Fringe.Combed => "M-51,4 L-43,10 L-41,-16 L-35,-26 L-37,-40 Q-18,-50 0,-41 Q18,-50 37,-40 L38,-26 L45,-14 L47,4 L50,0" + Crown,
            Fringe.Parted => "M-51,4 Q-50,36 -38,58 Q-44,20 -39,-10 Q-16,-22 0,-50 Q16,-22 41,-10 Q48,20 43,54 Q54,30 51,0" + Crown,
            Fringe.Swept => "M-51,4 Q-50,26 -42,38 L-41,-8 Q-22,-12 -8,-28 L-14,-14 Q10,-24 20,-48 Q28,-26 43,-14 Q48,6 45,30 Q54,16 51,0" + Crown,
            Fringe.Bangs => "M-51,4 L-50,36 L-41,34 L-39,-22 L-24,-23 L-21,-34 L-19,-23 L6,-23 L9,-36 L12,-23 L41,-22 L45,34 L52,34 L51,0" + Crown,
            _ => "M-52,4 L-45,24 L-40,-16 L-33,-8 Q-32,-24 -24,-34 L-19,-20 Q-12,-28 -9,-38 Q-6,-22 3,-12 Q4,-28 12,-38 Q18,-24 28,-18 L29,-32 Q36,-20 43,-12 L47,18 L53,-6 L62,-14 L54,-30 L61,-44 L48,-52 "
                + "Q42,-72 24,-76 L22,-86 L6,-79 L-10,-89 L-16,-78 L-38,-80 L-36,-70 Q-50,-60 -52,-48 L-65,-42 L-56,-28 L-63,-10Z",
        }), turn * 10 + (h.Fringe == Fringe.Swept ? 20 : 0), -74, h.Hair);
        if (h.Hairdo == Hairdo.Braids)
            foreach (var side in Sides)
                e.On(side, Braid);
    }

    void Braid()
    {
        Locks("M48,106 Q38,124 50,142 Q52,130 58,136 Q62,118 56,106Z", 52, 104);
        // Counting down lets each upper link overlap the one below. Odd links shift 3 sideways and
        // tilt 25 degrees, even ones tilt -25, which gives the plaited look.
        for (var i = 6; i >= 0; i--)
            e.Form(Oval(49 + i * 0.5f + i % 2 * 3, 22 + i * 13, 8, 11).Turned(i % 2 * 50 - 25, 51, 22 + i * 13), h.Hair);
        e.Rod("M47,109 H58", 5, h.Trim);
    }

    void Whiskers()
    {
        var (jaw, chin) = (body.Cheek + 1, body.Length);
        // Upper edge shared by the two full beards, from under the nose out to the jaw. The
        // outlines are halves starting at x = -1, which Paired completes.
        var cheeks = $"M-1,{NoseY + 7} H12 Q30,{NoseY + 12} {jaw - 4},8 L{jaw + 1},6 ";
        var beard = h.Beard switch
        {
            Beard.Goatee => $"M-1,{chin - 14} L4,{chin - 16} L11,{chin - 5} Q9,{chin + 12} -1,{chin + 24}Z",
            Beard.Long => $"M-1,{chin - 14} H6 L17,{chin - 8} Q20,{chin + 28} -1,{chin + 70}Z",
            Beard.Bushy => cheeks + $"L{jaw + 7},30 L{jaw + 2},32 L{jaw + 5},52 L{jaw - 4},51 L{jaw - 7},{chin + 5} L{jaw - 17},{chin + 2} L22,{chin + 20} L14,{chin + 15} L-1,{chin + 27}Z",
            Beard.Flowing => cheeks + $"Q{jaw + 4},56 34,{chin + 22} L30,{chin + 12} Q28,{chin + 44} 14,{chin + 58} L12,{chin + 48} Q8,{chin + 68} -1,{chin + 80}Z",
            _ => null,
        };
        if (beard != null)
            Locks(Wrapped(Paired(beard)), turn * TurnShift, 10, h.Hair);
        // The full beards start above the mouth and cover it, so a patch of skin has to be put
        // back after them and before the moustache.
        if (h.Beard is Beard.Bushy or Beard.Flowing)
            Centred(MouthY, () => b.Fill(Oval(-1, 2, 13, 6.5f), h.Skin));
        // Relies on the declared order of Beard: values before Moustache get none, so inserting or
        // moving a member changes who has one.
        if (h.Beard < Beard.Moustache)
            return;
        // Droop sets how far the tips fall. With -2 the tip ends at 2, above the preceding point
        // at 4.6, and curls up; with 22 it hangs to 26.
        var (droop, weight) = h.Beard switch { Beard.Moustache => (-2, 7), Beard.Goatee => (5, 4), Beard.Long => (22, 5.5f), _ => (10, 8f) };
        Centred(NoseY + 7, () =>
        {
            foreach (var side in Sides)
            {
                // Foreshortens the side the head turns toward: with turn 1, side 1 reaches 0.8 and
                // side -1 reaches -1.2.
                var reach = side * (1 - side * turn * 0.2f);
                e.Form(Stroke(weight * 0.5f, weight, 0.4f, turn * 2 + side, 0, reach * 10, 1.5f, reach * 19, 5 + droop * 0.2f, reach * 26, 4 + droop), h.Hair);
            }
        });
    }
}
