using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Drives the figure of its object to a point. The caravans of the world map follow the server's clock instead.</summary>
public sealed class Carriage : Component
{
    Routine? moving;

    public void SetPosition(Vector2 point) => Node.Position = point;

    /// <summary>The quarter in which the point lies, counted around the origin from where it stands. In two of them it turns round.</summary>
    public int RetDir(Vector2 point)
    {
        float degrees = float.RadiansToDegrees(MathF.Atan2(MathYXY.V2XMutile(Node.Position, point), Vector2.Dot(Node.Position, point)));
        int quarter = degrees switch { > 90 => 4, > 0 => 2, > -90 => 1, _ => 3 };
        Node.Scale = Node.Scale with { X = MathF.CopySign(Node.Scale.X, quarter is 2 or 3 ? -1 : 1) };
        return quarter;
    }

    /// <param name="Speed">Units in a frame.</param>
    public void MoveTo(Vector2 point, float Speed)
    {
        string clip = RetDir(point) is 1 or 2 ? "2" : "1";
        Node.Get<Figure>()?.Play(clip);
        moving?.Stop();
        moving = Run(Move(point, Speed));
    }

    public void MoveStop()
    {
        Node.Get<Figure>()?.Stop();
        moving?.Stop();
    }

    IEnumerator<Wait> Move(Vector2 point, float speed)
    {
        for (float left = Vector2.Distance(Node.Position, point); left > 0; left -= speed)
        {
            yield return Wait.Frame;
            Node.Position = Vector2.Lerp(Node.Position, point, MathF.Min(1, speed / left));
        }
        MoveStop();
    }
}
