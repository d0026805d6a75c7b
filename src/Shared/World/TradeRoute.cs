using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>One leg of a caravan's way.</summary>
public readonly record struct TradeNode(Vector2Int P1, Vector2Int P2)
{
    public Vector2 MapP1 => MapSizeInfo.World.GetMapPos(P1);
    public Vector2 MapP2 => MapSizeInfo.World.GetMapPos(P2);
    public float WorldLen => MapSizeInfo.World.WorldDistance(P1, P2);
    public int manHadenLen => MapGrid.Steps(P1, P2);
}

/// <summary>What every message about a caravan holds: where it goes, and since when.</summary>
public class TradeRoute
{
    public const int Rests = 0, Travels = 1;

    public int tradeNum;
    /// <summary>It <see cref="Rests"/> in the city at <see cref="endPos"/>, or <see cref="Travels"/> there.</summary>
    public int state;
    /// <summary>World units a second.</summary>
    public float moveSpeed;
    /// <summary>In the server's seconds: when the journey began, how long it is, and when this was told.</summary>
    public long startTime, neadTime, nowTime;
    public Vector2Int startPos, endPos;
    public List<Vector2Int> v2NodesList = [];

    public List<TradeNode> GetTradeNodes() => [.. v2NodesList.Zip(v2NodesList.Skip(1), (from, to) => new TradeNode(from, to))];

    /// <summary>The legs as a text for the log.</summary>
    public string GetNodesStr() => "{" + string.Join('&', GetTradeNodes().Select(leg => $"({leg.P1.X}, {leg.P1.Y})_({leg.P2.X}, {leg.P2.Y})")) + "}";

    /// <summary>Its leg and map position so long after the start. At the end the leg is the one after the last.</summary>
    public (int Leg, Vector2 MapPos) After(double seconds)
    {
        var (legs, way) = (GetTradeNodes(), (float)Math.Max(0, seconds) * moveSpeed);
        for (var at = 0; state != Rests && at < legs.Count; way -= legs[at++].WorldLen)
            if (way < legs[at].WorldLen)
                return (at, Vector2.Lerp(legs[at].MapP1, legs[at].MapP2, way / legs[at].WorldLen));
        return (legs.Count, MapSizeInfo.World.GetMapPos(endPos));
    }

    /// <summary>All but the number, by which the reader has found this record.</summary>
    public virtual void ReadRoute(ProtocolBytes message)
    {
        (state, moveSpeed) = (message.GetInt(), message.GetFloat());
        (startTime, neadTime, nowTime) = (message.GetLong(), message.GetLong(), message.GetLong());
        (startPos, endPos, v2NodesList) = (message.GetCell(), message.GetCell(), message.GetList(8, message.GetCell));
    }

    public void Write(ProtocolBytes message)
    {
        message.AddInts(tradeNum, state);
        message.AddFloat(moveSpeed);
        message.AddLong(startTime);
        message.AddLong(neadTime);
        message.AddLong(nowTime);
        message.AddInts(startPos.X, startPos.Y, endPos.X, endPos.Y);
        message.AddList(v2NodesList, message.AddCell);
    }
}
