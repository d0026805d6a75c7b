using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

// Hands are drawn on the right side with the wrist outward; what they hold stands at (0, 0).
public sealed partial class Portrait
{
    /// <summary>The middle of the hand: above the name on a card, and beside the face.</summary>
    const float HandX = 70, HandY = 112;

    const float AcrossLean = -56;
    static readonly Vector2 AcrossHand = new(34, 148), Wrist = new(23, 28);

    float HandSize => 0.72f + body.Neck / 80;

    /// <summary>Where a hand and the elbow behind it are, on the side named. Lean is in degrees.</summary>
    sealed record Arm(Thing Thing, Action PaintThing, int Side, Vector2 Hand, float Lean, Vector2 Elbow);

    IEnumerable<Arm> Arms()
    {
        if (h.Also != Thing.None)
            yield return Holding(h.Also, Far, 0);
        // Offered things go where the hero looks; arms and tools stay out of that way.
        if (h.Holds != Thing.None)
            yield return Holding(h.Holds, h.Also == Thing.None && Props.IsOffered(h.Holds) ? Far : Near, 16 * h.Acting.Gesture);
    }

    Arm Holding(Thing thing, int side, float lift)
    {
        var prop = new Props(e, h).Of(thing);
        var (hand, lean) = h.Across ? (AcrossHand, AcrossLean) : (new Vector2(HandX + prop.Out, HandY - prop.Lift - lift), prop.Lean);
        return new(thing, prop.Paint, side, hand, lean, new(70 + Wide * 0.34f, h.Across ? 206 : 222));
    }

    void UpperArm(Arm arm) => e.On(arm.Side, () => e.Rod($"M{Wide - 34},{Nape + 62} L{arm.Elbow.X},{arm.Elbow.Y}", 48 * HandSize, h.Cloth * 0.9f));

    void Hold(Arm arm) => e.On(arm.Side, () =>
    {
        const float follow = 0.8f;
        e.At(arm.Hand.X, arm.Hand.Y, arm.Lean, 1, arm.PaintThing);
        e.At(arm.Hand.X, arm.Hand.Y, arm.Lean * follow, HandSize, Props.IsOffered(arm.Thing) ? OpenHand : Fist);
        var wrist = arm.Hand + Vector2.Transform(Wrist * HandSize, Matrix3x2.CreateRotation(float.DegreesToRadians(arm.Lean * follow)));
        var toElbow = arm.Elbow - wrist;
        e.At(wrist.X, wrist.Y, -float.RadiansToDegrees(MathF.Atan2(toElbow.X, toElbow.Y)), HandSize, () => Forearm(toElbow.Length() / HandSize));
    });

    void Finger(string line, float width)
    {
        var finger = Shapes.Svg(line).Stroked(width);
        b.Fill(finger, h.Skin);
        b.Inside(finger, () => e.Beyond(finger.Moved(0, -2.4f), skinShade, 0.7f));
        b.Outline(finger, 1.2f, skinLine);
    }

    /// <summary>Covers the roots of the fingers, so that they grow out of the hand instead of lying on it.</summary>
    void BackOfHand(string outline, string edge)
    {
        b.Lit(Shapes.Svg(outline), h.Skin, Mix(h.Skin, skinShade, 0.6f));
        e.Line(edge, 1.3f, skinLine);
    }

    void Fist()
    {
        e.Cast(Brush.Oval(4, 2, 22, 22));
        Finger("M12,14 L0,15 L-7,17", 8.6f);
        Finger("M12,5 L-3,6 L-11,9", 9.6f);
        Finger("M12,-4 L-4,-3.5 L-13,0", 10);
        Finger("M12,-12 L-3,-13 L-12,-9", 10);
        BackOfHand("M8,-17 Q18,-20 23,-9 Q26,6 33,22 L13,34 Q11,24 6,19 Q3,0 8,-17Z", "M17,-17 Q22,-13 23,-9 Q26,6 33,22 M13,34 Q11,24 6,19");
        Finger("M17,-13 Q10,-24 -2,-22", 10.5f);
        b.Fill(Brush.Oval(16, -10, 5.4f, 6.4f), h.Skin);
        e.Line("M9,-12 l4,2 M8,-3 l5,2 M8,6 l5,2", 1, skinLine, 0.35f);
    }

    void OpenHand()
    {
        Finger("M0,10 L-17,5 L-24,-6", 8);
        Finger("M0,13 L-20,10 L-30,0", 8.4f);
        Finger("M2,17 L-19,16 L-32,8", 8.4f);
        Finger("M4,21 L-13,22 L-25,18", 7.6f);
        Finger("M20,14 L19,0 L13,-9", 10);
        BackOfHand("M-8,5 Q6,7 15,3 L24,4 Q28,14 33,22 L13,34 Q6,27 -6,25 Q-11,15 -8,5Z", "M-8,4 Q6,7 14,3 M24,4 Q28,14 33,22 M13,34 Q6,27 -6,25.6");
    }

    /// <summary>From the wrist at (0, 0) down to the elbow: a bracer for those who work or fight, else a wide sleeve.</summary>
    void Forearm(float length)
    {
        b.Fill(Brush.Oval(0, -1, 10.5f, 9), Mix(h.Skin, skinShade, 0.5f));
        if (h.Garb is Garb.Armour or Garb.Leather or Garb.Apron or Garb.Furs)
        {
            e.Form($"M-14,4 H14 L25,{length} C25,{length + 32} -26,{length + 32} -26,{length}Z", h.Cloth);
            var bracer = h.Garb == Garb.Armour ? metal : Wood;
            e.Form("M-15,-1 Q0,-5 15,-1 L23,44 Q0,52 -22,44Z", bracer, () => e.Line("M-20,8 Q0,3 20,8 M-24,37 Q0,43 24,37", 3.4f, h.Trim));
            return;
        }
        e.Form($"M-21,0 Q0,-7 18,-2 L26,{length} C26,{length + 44} -44,{length + 60} -42,{length} Q-36,40 -21,0Z", h.Cloth, () =>
        {
            e.Line("M-28,7 Q0,-2 26,4", 15, h.Trim);
            e.Line("M-8,22 Q-18,50 -20,90 M8,26 Q12,50 8,80", 2.4f, Easel.InkOf(h.Cloth), 0.35f);
        });
    }
}
