using System.Numerics;

namespace Marrowgate.Client;

// Someone walks up and down before the wall.
public sealed partial class CityView
{
    const float WalkPace = 40, FadeWay = 80, RestTime = 5, StepTime = 0.05f;

    public IEnumerator<Wait> NPCMoveIE()
    {
        yield return Wait.Frame;
        var path = Di.Need("CityObj2/NPCPath");
        var walker = path.Need<Figure>("NPC_4");
        while (true)
        {
            yield return Wait.For(Walk(walker, path.Need("NPCPathA").Position, "2"));
            yield return Wait.Seconds(RestTime);
            yield return Wait.For(Walk(walker, path.Need("NPCPathB").Position, "1"));
            yield return Wait.Seconds(RestTime);
        }
    }

    /// <summary>Fades out towards the end, as if the walker went indoors.</summary>
    static IEnumerator<Wait> Walk(Figure walker, Vector2 end, string clip)
    {
        var node = walker.Node;
        walker.Play(clip);
        for (node.Alpha = 1; Vector2.Distance(node.Position, end) is var left and >= 1; node.Alpha = Math.Min(1, left / FadeWay))
        {
            double from = Clock.Now;
            // Smooth enough, and at the moments at which figures turn their pages: the screen rests between.
            yield return Wait.Seconds(StepTime - (float)(from % StepTime));
            node.Position += (end - node.Position) * Math.Min(1, WalkPace * (float)(Clock.Now - from) / left);
        }
    }
}
