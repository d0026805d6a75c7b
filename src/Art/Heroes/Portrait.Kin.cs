/*
 * Draws ears, horns and skin markings according to h.Kin. h.Beast divides the work: Ear serves
 * those who are not beasts, and EarsAndHorns serves beasts with shapes higher on the head. Paint
 * calls Ear for the far side before the neck and face and for the near side after them, so the
 * face overlaps only the far ear. EarsAndHorns comes after HatInFront, which leaves beast ears and
 * horns lying over the hat.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

// What tells the peoples apart. It changes the outline of the head, so that it shows in the smallest picture and under any hat.
public sealed partial class Portrait
{
    void Ear(int side)
    {
        // The pattern reads as (Hood or Helmet) and applies to humans only. Other peoples keep
        // their ears under such a hat, and Hood paints the Sylvan tips again over the cloth.
        if (h.Beast || h.Kin == Kin.Human && h.Hat is Hat.Hood or Hat.Helmet)
            return;
        // The ear sits 3 inside the cheek but never closer than 46 before the turn: a cheek of 48
        // gives 46, one of 52 gives 49. Turning draws both ears towards the middle, the far one
        // more (8 against 5).
        e.On(side, () => e.At(Math.Max(46, body.Cheek - 3) - turn * (side == Near ? 5 : 8), 4, 0, 1, () =>
        {
            var sylvan = h.Kin == Kin.Sylvan;
            e.Form(sylvan ? "M-2,-8 Q16,-16 44,-32 Q34,-2 12,12 Q2,18 -2,12Z" : "M-2,-7 Q4,-15 9,-9 Q12,0 6,11 Q1,18 -2,12Z", h.Skin);
            e.Flat(sylvan ? "M2,-2 Q16,-9 34,-22 Q22,-2 3,8Z" : "M1,-3 Q5,-10 7,-5 Q7,2 2,8 Q4,2 1,-3Z", Mix(skinShade, Vermilion, 0.2f));
            if (!body.Woman || h.Stars < 4)
                return;
            e.Line("M2,14 V26", 1.4f, Gilt);
            e.Gem(2, 28, 3.6f, sylvan ? JadeLight : Crimson);
        }));
    }

    /// <summary>
    /// Marks one half of the face. Positions go through X, which applies the side and then the
    /// turn.
    /// </summary>
    void Markings(int side)
    {
        float X(float x) => OnFace(side * x);
        // Six freckles from x = 15 to 33. Their heights are keyed on the index and the side.
        if (h.Marks.HasFlag(Marks.Freckles))
            for (var i = 0; i < 6; i++)
                b.Fill(Oval(X(15 + i * 3.6f), 14 + Chance.At(i, side) * 8, 0.9f, 0.9f), skinLine, 0.6f);
        // X(0) is the same for both sides and X(6) is not, so each call draws half of the mark,
        // and the halves meet on the middle line of the face.
        if (h.Kin == Kin.Sylvan)
            e.Flat($"M{X(0)},-20 Q{X(6)},-27 {X(0)},-36Z", Jade);
        if (!h.Beast)
            return;
        var paint = h.Kin switch { Kin.Tiger => Mix(Brown, Ink, 0.5f), Kin.Fox or Kin.Hare => Crimson, Kin.Wolf => Indigo, _ => ParchmentLight };
        // The outer end stays at 52 whatever the turn, while the other points go through OnFace,
        // so the stripes stretch or shorten with the cheek. Tigers have three, other beasts two,
        // about 10 apart.
        for (var i = 0; i < (h.Kin == Kin.Tiger ? 3 : 2); i++)
            b.Fill(Stroke(6.5f, 4.5f, 0.3f, side * 52, 11 + i * 10, X(35), 14 + i * 9, X(21 + i * 3), 15 + i * 8), paint, 0.85f);
    }

    void EarsAndHorns()
    {
        if (!h.Beast)
            return;
        // Far before near, the reverse of Sides, so that the near ear or horn overlaps the far
        // one. As the side is mirrored, side * turn moves both the same way.
        foreach (var side in new[] { Far, Near })
            e.On(side, () => e.At(side * turn * 4, 0, 0, 1, EarOrHorn));
    }

    /// <summary>
    /// Shapes are given for the right side only. A beast without a case of its own gets the curled
    /// horns of the default, and no ears.
    /// </summary>
    void EarOrHorn()
    {
        var (inside, horn) = (Mix(Rose, h.Hair, 0.25f), Mix(ParchmentLight, Straw, 0.4f));
        switch (h.Kin)
        {
            case Kin.Wolf:
                e.Form("M18,-64 Q28,-92 50,-108 Q62,-76 52,-42 Q38,-58 18,-64Z", h.Hair);
                e.Flat("M30,-63 Q36,-82 48,-94 Q54,-72 49,-52 L44,-62 L41,-56 L38,-66Z", Mix(inside, Snow, 0.4f));
                break;
            case Kin.Fox:
                e.Form("M18,-64 Q34,-98 68,-110 Q76,-68 52,-38 Q38,-58 18,-64Z", h.Hair, () => b.Fill(Easel.Ball(70, -112, 22), Black));
                e.Flat("M32,-62 Q42,-84 61,-92 Q64,-68 52,-48 L49,-60 L44,-55 L42,-66Z", Snow);
                break;
            case Kin.Tiger:
                e.Form("M22,-64 Q30,-90 52,-90 Q68,-72 52,-42 Q40,-58 22,-64Z", h.Hair, () => e.Line("M34,-88 Q58,-98 62,-68", 9, Black));
                e.Flat("M34,-63 Q38,-78 50,-78 Q56,-68 50,-53Z", Snow);
                break;
            case Kin.Bear:
                e.Form("M26,-64 C24,-94 70,-92 64,-62 Q62,-50 52,-44 Q42,-58 26,-64Z", h.Hair);
                b.Fill(Oval(48, -67, 9, 10), inside);
                break;
            case Kin.Hare:
                e.Form("M14,-68 Q10,-104 40,-128 Q58,-134 54,-112 Q48,-84 34,-60Z", h.Hair);
                e.Flat("M23,-70 Q24,-100 45,-120 Q44,-94 30,-68Z", inside);
                break;
            // The one case with both an ear and a horn; the horn comes second and lies over the
            // root of the ear.
            case Kin.Bull:
                e.Form("M46,-22 Q66,-30 80,-12 Q62,2 46,-8Z", h.Hair, () => e.Flat("M52,-17 Q64,-21 73,-12 Q62,-6 52,-12Z", inside));
                e.Form("M36,-56 Q72,-56 72,-102 Q98,-72 78,-48 Q66,-34 44,-34 Q36,-42 36,-56Z", horn,
                    () => e.Line("M52,-60 Q50,-46 56,-32 M62,-64 Q62,-50 70,-38 M68,-74 Q74,-60 84,-54", 1.3f, Wood, 0.6f));
                break;
            default:
                e.Form("M24,-62 C44,-96 92,-72 84,-30 C80,-4 52,0 48,-24 C58,-14 68,-22 66,-38 C64,-54 48,-56 38,-46 Q28,-50 24,-62Z", horn,
                    () => e.Line("M40,-78 L46,-50 M58,-78 L54,-50 M76,-66 L61,-46 M86,-46 L65,-38 M84,-24 L65,-28 M70,-8 L62,-20", 1.3f, Wood, 0.6f));
                break;
        }
    }
}
