using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Lets copies of its child rise from the town on the title painting, and drift off with the wind.</summary>
public sealed class SkyLanterns : Component
{
    const int Count = 14;
    const float Seconds = 36, Height = 330, Wind = 150;

    protected override void Started()
    {
        var lanterns = Enumerable.Range(0, Count).Select(_ => Node.Need("Lantern").Copy(Node)).ToList();
        lanterns.ForEach(lantern => lantern.Active = true);
        Run(Rise(lanterns));
    }

    static IEnumerator<Wait> Rise(List<Node> lanterns)
    {
        while (true)
        {
            for (int i = 0; i < Count; i++)
                Place(lanterns[i], i);
            yield return Figure.NextBeat;
        }
    }

    /// <summary>By the clock alone, so that the loading screen goes on where the title was.</summary>
    static void Place(Node lantern, int number)
    {
        float across = number * 0.618f % 1, near = 0.5f + 0.5f * (number * 0.37f % 1);
        float life = (float)((Clock.Now * near / Seconds + (double)number / Count) % 1), sway = MathF.Sin(life * 20 + number);
        lantern.Position = new Vector2(-70 + 520 * across * across + Wind * life * life + 4 * sway, -10 + Height * life);
        lantern.Scale = new(near * (1 - 0.45f * life));
        lantern.Turn = 5 + 4 * sway;        // never upright: that would lay it on whole pixels, and it would climb in jerks
        lantern.Alpha = Math.Clamp(MathF.Min(life * 12, (1 - life) * 4), 0, 1);
    }
}
