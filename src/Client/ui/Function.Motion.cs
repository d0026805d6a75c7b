namespace Marrowgate.Client;

public sealed partial class Function
{
    /// <summary>Starts and ends gently, from 0 to 1.</summary>
    public float Fade(float pesent)
    {
        double p = pesent;
        return (float)(p * p * p * (p * (p * 6 - 15) + 10));
    }
}
