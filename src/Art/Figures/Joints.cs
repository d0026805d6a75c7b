namespace Marrowgate.Art.Figures;

/// <summary>How a limb hangs on the one before. Bodies look along +x.</summary>
static class Joints
{
    /// <summary>Forward, in turns of a circle.</summary>
    public static Matrix4x4 Swing(float turns) => Matrix4x4.CreateRotationY(-turns * MathF.Tau);

    public static Matrix4x4 Move(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);
}
