namespace Marrowgate.Art.Figures;

public enum Arm { Infantry, Archer, Cavalry, Siege }

/// <summary>Joint angles in turns of a circle; plus swings a limb forward. Lengths are in cells.</summary>
public readonly record struct Pose
{
    public float LegLeft { get; init; }
    public float LegRight { get; init; }
    public float KneeLeft { get; init; }
    public float KneeRight { get; init; }
    public float ArmLeft { get; init; }
    public float ArmRight { get; init; }
    public float ElbowLeft { get; init; }
    public float ElbowRight { get; init; }
    public float Lean { get; init; }
    public float Twist { get; init; }
    public float Rise { get; init; }
    public float Forward { get; init; }
    /// <summary>Tips the weapon forward when negative; Slide pushes it along its own length.</summary>
    public float Weapon { get; init; }
    public float Slide { get; init; }
    /// <summary>0 to 1: how far a bow, a ram or a throwing arm is drawn back.</summary>
    public float Draw { get; init; }
    /// <summary>Length of the pale trail behind a fast weapon.</summary>
    public float Streak { get; init; }
    public float Rear { get; init; }
    public float Roll { get; init; }
    public float Wave { get; init; }

    public static Pose Stand => new() { LegLeft = 0.02f, LegRight = -0.02f, ArmLeft = 0.03f, ArmRight = 0.05f, ElbowLeft = 0.17f, ElbowRight = 0.2f, Weapon = 0.05f };

    /// <summary>A walk that repeats when t has gone from 0 to 1.</summary>
    public static Pose Walk(float t)
    {
        float a = t * MathF.Tau, swing = MathF.Sin(a);
        float Knee(float s) => -0.15f * MathF.Max(0, MathF.Cos(a + s));
        return Stand with
        {
            LegLeft = 0.135f * swing,
            LegRight = -0.135f * swing,
            KneeLeft = Knee(0),
            KneeRight = Knee(MathF.PI),
            ArmLeft = -0.07f * swing + 0.03f,
            ArmRight = 0.04f * swing + 0.05f,
            Lean = 0.015f,
            Twist = 0.018f * swing,
            Rise = 0.07f * MathF.Abs(MathF.Cos(a)) - 0.05f,
            Weapon = 0.05f + 0.012f * swing,
        };
    }
}
