using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Lets the figure on its object walk a stretch of a street and back, for ever.</summary>
public sealed class Stroller : Component
{
    const float Pace = 11, FadeWay = 10, RestTime = 2, FadeTime = 0.25f;

    /// <summary>The stretch in cells; one of the two is 0.</summary>
    public float X, Y;
    /// <summary>That of the city, which need not be the player's own. Its view sets it.</summary>
    public MeshInfo Ground = new();

    protected override void Started()
    {
        var (way, home) = (new Vector2(X, Y), Node.Position);
        Run(ToAndFro(Ground, Node.Need<Figure>(""), (home + Ground.Way(way), ClipFor(way)), (home, ClipFor(-way)), Pace, FadeWay, RestTime));
    }

    static string ClipFor(Vector2 way) => way.Y < 0 ? "1_2" : way.X > 0 ? "2_2" : way.X < 0 ? "3_2" : "4_2";

    /// <summary>For ever. The walker fades out towards each end, as if he went indoors, and rests there.</summary>
    public static IEnumerator<Wait> ToAndFro(
        MeshInfo ground, Figure walker, (Vector2 End, string Clip) leg, (Vector2 End, string Clip) next, float pace, float fadeWay, float restTime)
    {
        var (node, rest) = (walker.Node, Wait.Every(restTime));
        for (; ; (leg, next) = (next, leg))
        {
            walker.Play(leg.Clip);
            float seen = IsHidden(ground, node.Position) ? 0 : 1;
            while (Vector2.Distance(node.Position, leg.End) is var left and >= 1)
            {
                node.Alpha = seen * Math.Min(1, left / fadeWay);
                double from = Clock.Now;
                yield return Figure.NextBeat;
                float seconds = (float)(Clock.Now - from);
                node.Position += (leg.End - node.Position) * Math.Min(1, pace * seconds / left);
                seen = Math.Clamp(seen + (IsHidden(ground, node.Position) ? -seconds : seconds) / FadeTime, 0, 1);
            }
            node.Alpha = 0;
            walker.Stop();
            yield return rest;
        }
    }

    /// <summary>Walkers are drawn over everything, and a lord may build on the street: they must not be seen on his roofs.</summary>
    static bool IsHidden(MeshInfo ground, Vector2 place)
    {
        var at = ground.RetCoord(place);
        foreach (var plot in ground.MapBulidList)
        {
            if (plot.IsFlat)
                continue;
            int cellsBehind = plot.IsDecoration ? 0 : 2;
            for (int i = 0; i <= cellsBehind; i++)
                if (plot.Plot.Meets(Plot.At(new((int)at.X + 1 + i, (int)at.Y - i), 1, 1)))
                    return true;
        }
        return false;
    }
}
