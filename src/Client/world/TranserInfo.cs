using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A transport, with its figure and its line. Both are null while it isn't drawn.</summary>
public sealed class TranserInfo : TransportInfo
{
    public Node? tf;
    public DrawLineByImg? draw;
    double toldAt;

    public float SecondsLeft => Math.Max(0, needTime - goedTime - (float)(Clock.Now - toldAt));
    public bool IsOver => SecondsLeft == 0;
    public float ShareLeft => needTime < 1 ? 0 : Math.Min(1, SecondsLeft / needTime);
    public Vector2 MapEndPos => MapSizeInfo.World.GetMapPos(EndPos);
    public Vector2 NowMapPos => Vector2.Lerp(MapEndPos, MapSizeInfo.World.GetMapPos(StartPos), ShareLeft);

    public override void Read(ProtocolBytes message)
    {
        base.Read(message);
        toldAt = Clock.Now;
    }

    /// <summary>Goes on to where the clock says.</summary>
    public void Next()
    {
        if (IsOver)
            Erase();
        tf?.Position = NowMapPos;
        draw?.startPos = NowMapPos;
    }

    /// <summary>Turns a figure of it the way it goes.</summary>
    public void ResetDir(Node figure) => figure.Need("yunshu").Scale = new(EndPos.X > StartPos.X ? -1 : 1, 1);

    public void Erase()
    {
        tf?.Destroy();
        draw?.Node.Destroy();
        (tf, draw) = (null, null);
    }
}
