/*
 * Builds the animated figures of the soldiers, one figure for each tier of an arm, with clips for
 * standing, marching and striking in the stage's directions. Make wraps a function from time to
 * Pose in Film, and Stage.Soldier turns the posed solid into a frame. Stand, March and Strike
 * choose the pose by arm, and the strike goes on to a method that picks it by frame number. Poses
 * are derived with "with" from shared bases, so a change to a base reaches all frames that don't
 * override that field. Nothing is remembered between calls.
 */
namespace Marrowgate.Art.Figures;

/// <summary>The soldiers of all maps. Clips are named direction_state; the states are 1 stand, 2 march, 3 strike.</summary>
public static class Soldiers
{
    /// <summary>
    /// The sequence is lazy: a figure is made only when the caller reaches it, and going through
    /// the sequence again makes new ones.
    /// </summary>
    public static IEnumerable<Figure> Of(Arm arm) => Enumerable.Range(1, 5).Select(tier => Make(arm, tier));

    static Figure Make(Arm arm, int tier)
    {
        var figure = new Figure($"soldier_{(int)arm + 1}_T{tier}") { Scale = Sharp.Field };
        foreach (var (direction, turn) in Stage.Directions)
        {
            // Stage.Soldier calls the builder twice, with black and with grey cloth, and subtracts
            // the pictures byte by byte. So pose(t) must give the same pose both times, or the two
            // pictures no longer match in outline and size.
            Func<float, Cel> Film(Func<float, Pose> pose) => t => Stage.Soldier(army => Fighter.Soldier(arm, tier, pose(t), army), turn, Zoom(arm));
            bool engine = arm == Arm.Siege;
            // With the factor 1.5 a soldier's breath is full at t = 2/3 and Stand cuts off the
            // rest. Engines pass t as it is, since it only drives their Wave.
            figure.Add($"{direction}_1", 4, true, engine ? [0, 1, 2, 3] : [0, 1, 2, 1], Film(t => Stand(arm, engine ? t : t * 1.5f)));
            figure.Endless($"{direction}_2", engine ? 8 : 12, engine ? 4 : 8, Film(t => March(arm, t)));
            // Frames 1 and 3 are repeated to hold the drawn-back and the hit pose. Rounding keeps
            // a t that falls just short, such as 0.5999, in frame 3 where cutting would give 2.
            figure.Add($"{direction}_3", 12, false, [0, 1, 1, 1, 2, 3, 3, 4, 5], Film(t => Strike(arm, tier, (int)MathF.Round(t * 5))));
        }
        return figure;
    }

    /// <summary>
    /// Stage.Soldier multiplies this by Sharp.Field, the scale that Make also gives the figure, so
    /// only the ratio between the arms is set here.
    /// </summary>
    static float Zoom(Arm arm) => arm switch { Arm.Cavalry => 1.62f, Arm.Siege => 1.5f, _ => 1.85f };

    public static Pose AtRest(Arm arm) => Stand(arm, 0);

    /// <summary>Breath goes from 0 to 1 and back.</summary>
    static Pose Stand(Arm arm, float breath)
    {
        // Only b is limited to 1; the engine's Wave takes the raw breath.
        float b = Ease.Both(MathF.Min(1, breath));
        return arm switch
        {
            Arm.Siege => new() { Draw = 1, Wave = breath },
            Arm.Cavalry => Mounted with { Rise = -0.04f * b, Rear = -0.004f * b, Weapon = 0.045f - 0.012f * b },
            Arm.Archer => Ready with { Rise = -0.05f * b, ArmLeft = 0.12f - 0.015f * b, Lean = 0.012f * b },
            _ => Pose.Stand with { Rise = -0.05f * b, Weapon = 0.05f - 0.012f * b, Lean = 0.012f * b },
        };
    }

    /// <summary>
    /// The archer's arms at rest. Stand repeats the 0.12 of ArmLeft as the start of its breathing,
    /// so change both together.
    /// </summary>
    static Pose Ready => Pose.Stand with { ArmLeft = 0.12f, ElbowLeft = 0.1f, ArmRight = 0.02f, ElbowRight = 0.16f };
    /// <summary>
    /// Starts from an empty Pose, not from Pose.Stand, and is the base of the cavalry's stand,
    /// march and charge.
    /// </summary>
    static Pose Mounted => new() { ArmLeft = 0.06f, ArmRight = 0.07f, ElbowLeft = 0.2f, ElbowRight = 0.16f, Weapon = 0.045f };

    static Pose March(Arm arm, float t)
    {
        // Infantry uses this walk unchanged. Cavalry takes only the legs from it, enlarged, and
        // keeps the rider's arms from Mounted; the engine ignores it.
        var walk = Pose.Walk(t);
        return arm switch
        {
            Arm.Siege => new() { Draw = 1, Roll = t / 8, Wave = t, Rise = 0.02f * Ease.Wave(t, 0, 2), Rear = 0.004f * Ease.Wave(t) },
            Arm.Cavalry => Mounted with { LegLeft = walk.LegLeft * 1.25f, LegRight = walk.LegRight * 1.25f, KneeLeft = walk.KneeLeft * 1.4f, KneeRight = walk.KneeRight * 1.4f, Rise = 0.09f * MathF.Abs(Ease.Wave(t, 0.25f)), Rear = 0.012f * Ease.Wave(t, 0.1f, 2), Weapon = 0.03f, ArmRight = 0.07f + 0.02f * Ease.Wave(t, 0, 2) },
            Arm.Archer => walk with { ArmLeft = 0.12f - 0.03f * Ease.Wave(t), ElbowLeft = 0.1f },
            _ => walk,
        };
    }

    /// <summary>Six frames: draw back, hold, rush, hit, give way, settle.</summary>
    static Pose Strike(Arm arm, int tier, int frame) => arm switch
    {
        Arm.Infantry => Thrust(frame),
        Arm.Archer => Shot(frame),
        Arm.Cavalry => Charge(frame),
        _ => Throw(tier, frame),
    };

    static Pose Thrust(int frame)
    {
        var back = Pose.Stand with { LegLeft = 0.06f, LegRight = -0.09f, KneeLeft = -0.05f, KneeRight = -0.05f, ArmRight = -0.13f, ElbowRight = 0.24f, Lean = -0.03f, Twist = -0.08f, Rise = -0.09f, Forward = -0.2f, Weapon = -0.235f, Slide = -0.3f };
        // Derived from back, so what isn't named here carries over: Weapon stays at -0.235 through
        // the hit.
        var hit = back with { LegLeft = 0.17f, LegRight = -0.16f, KneeLeft = -0.09f, KneeRight = -0.01f, ArmRight = 0.21f, ElbowRight = 0.02f, Lean = 0.045f, Twist = 0.07f, Rise = -0.14f, Forward = 0.42f, Slide = 0.12f, ArmLeft = -0.05f };
        return frame switch
        {
            0 => Pose.Stand with { Weapon = -0.12f, Slide = -0.15f, Rise = -0.05f, Forward = -0.08f, Lean = -0.015f },
            1 => back,
            2 => hit with { Forward = 0.28f, Slide = 0.05f, Streak = 1 },
            3 => hit,
            4 => hit with { ArmRight = 0.06f, ElbowRight = 0.14f, Lean = 0.01f, Twist = 0, Forward = 0.2f, Rise = -0.06f, LegLeft = 0.09f, LegRight = -0.08f, Weapon = -0.17f, Slide = 0 },
            _ => Stand(Arm.Infantry, 0),
        };
    }

    static Pose Shot(int frame)
    {
        // Draw runs 0.35, 1, -0.15, 0.05, 0 over the frames, overshooting below zero at the
        // release before it settles.
        var aim = new Pose { LegLeft = 0.07f, LegRight = -0.08f, ArmLeft = 0.24f, ElbowLeft = 0.01f, ArmRight = 0.2f, ElbowRight = 0.34f, Twist = 0.02f, Draw = 1, Lean = -0.02f, Rise = -0.03f };
        return frame switch
        {
            0 => aim with { ArmLeft = 0.19f, Draw = 0.35f, ArmRight = 0.16f, ElbowRight = 0.2f, Lean = 0 },
            1 => aim,
            2 => aim with { Draw = -0.15f, Streak = 1, ArmRight = 0.12f, ElbowRight = 0.42f, Lean = 0.02f, Forward = 0.06f },
            3 => aim with { Draw = 0.05f, ArmRight = 0.05f, ElbowRight = 0.4f, Lean = 0.025f, Forward = 0.08f },
            4 => aim with { Draw = 0, ArmLeft = 0.19f, ArmRight = 0.03f, ElbowRight = 0.25f, Lean = 0.01f },
            _ => Stand(Arm.Archer, 0),
        };
    }

    static Pose Charge(int frame)
    {
        var rear = Mounted with { Rear = 0.05f, Rise = 0.1f, Forward = -0.2f, LegLeft = 0.12f, LegRight = 0.02f, KneeLeft = -0.16f, KneeRight = -0.14f, ArmRight = -0.1f, ElbowRight = 0.25f, Weapon = -0.2f, Slide = -0.25f };
        // Derived from Mounted and not from rear, so Rise and the knees drop back to the seat's
        // values as soon as the rush begins.
        var hit = Mounted with { Rear = -0.02f, Forward = 0.5f, LegLeft = 0.16f, LegRight = -0.14f, ArmRight = 0.21f, ElbowRight = 0.02f, Lean = 0.05f, Weapon = -0.265f, Slide = 0.15f };
        return frame switch
        {
            0 => rear with { Rear = 0.02f, Rise = 0.03f, Forward = -0.1f, Weapon = -0.12f, ArmRight = 0 },
            1 => rear,
            2 => hit with { Forward = 0.32f, Streak = 1 },
            3 => hit,
            4 => hit with { Forward = 0.25f, ArmRight = 0.1f, ElbowRight = 0.1f, Weapon = -0.16f, Lean = 0.02f, Rear = 0, LegLeft = 0.06f, LegRight = -0.05f },
            _ => Stand(Arm.Cavalry, 0),
        };
    }

    static Pose Throw(int tier, int frame)
    {
        // Tiers 1 and 4 jerk forward, the others back. The kick grows and then fades: for tier 1
        // Forward is 0.16, 0.192, 0.064, and then the rest pose.
        float kick = tier is 1 or 4 ? 0.16f : -0.14f;
        return frame switch
        {
            0 => new() { Draw = 1.08f, Rise = -0.02f },
            1 => new() { Draw = 1.2f, Rear = 0.012f, Forward = -0.06f, Rise = -0.03f },
            2 => new() { Draw = 0.3f, Streak = 0.6f, Forward = kick, Rear = -0.02f },
            3 => new() { Draw = -0.12f, Streak = tier is 1 ? 0 : 1, Forward = kick * 1.2f, Rear = 0.03f, Rise = 0.03f },
            4 => new() { Draw = 0.5f, Forward = kick * 0.4f },
            _ => Stand(Arm.Siege, 0),
        };
    }
}
