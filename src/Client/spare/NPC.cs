using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Directions on the map, by the numbers that the clips of figures carry.</summary>
public enum MoveDir { LeftUp = 1, RightUp, LeftDown, RightDown }

/// <summary>Lets the figure on its object walk to places on the map.</summary>
public sealed class NPC : Component
{
    Figure figure = null!;

    public void SetPosition(Vector2 place)
    {
        figure = Node.Need<Figure>("");
        Node.Position = place;
    }

    /// <summary>Speed: units for each frame.</summary>
    public void MoveTo(Vector2 place, float Speed)
    {
        figure.Play($"{RetDir(place)}_2");
        Run(Walk(place, Speed), nameof(Walk));
    }

    public void MoveStop()
    {
        StopRoutine(nameof(Walk));
        if (figure.Clip is { Length: >= 2 } clip)
            figure.Play(clip[..2] + "1");
    }

    IEnumerator<Wait> Walk(Vector2 place, float speed)
    {
        while (Node.Position != place)
        {
            yield return Wait.Frame;
            var way = place - Node.Position;
            Node.Position = way.Length() <= speed ? place : Node.Position + Vector2.Normalize(way) * speed;
        }
        MoveStop();
    }

    /// <summary>The direction by the angle from here to there, seen from the parent's origin; 0 when there is none.</summary>
    public int RetDir(Vector2 place)
    {
        var here = Node.Position;
        float angle = MathF.Atan2(MathYXY.V2XMutile(here, place), Vector2.Dot(here, place)) * 180 / MathF.PI;
        return (int)(angle switch
        {
            > 90 => MoveDir.RightDown,
            > 0 => MoveDir.RightUp,
            > -90 => MoveDir.LeftUp,
            _ => MoveDir.LeftDown,
        });
    }
}
