using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A caravan.</summary>
public sealed class WorldMapTradeInfo
{
    public string PlayerName = "";
    public int tradeNum;
    /// <summary>0 while it rests in the city at <see cref="endPos"/>, 1 on its way there.</summary>
    public int state;
    /// <summary>In the server's seconds: when the journey began, how long it is, and when this was told.</summary>
    public long startTime, neadTime, nowTime;
    /// <summary>Seconds that it has gone since then.</summary>
    public float goTime;
    /// <summary>World units a second.</summary>
    public float moveSpeed;
    public int maxWeight;
    public Vector2Int startPos, endPos;
    public List<Vector2Int> v2NodesList = [];
    public List<Prop> takeProps = [];
    public List<string> eventNamesList = [];
    /// <summary>Its figure on the map.</summary>
    public Node? tf;

    public int allPropWeight => takeProps.Sum(prop => (Data.Instance.goodsInfos.Find(goods => goods.id == prop.PropId)?.weight ?? 0) * prop.PropCount);
    public Vector2 NowPos { get => tf?.Position ?? Vector2.Zero; set => tf?.Position = value; }

    /// <summary>What every message about a caravan holds behind its number.</summary>
    public void ReadRoute(ProtocolBytes message)
    {
        Vector2Int Cell() => new(message.GetInt(), message.GetInt());
        (state, moveSpeed, goTime) = (message.GetInt(), message.GetFloat(), 0);
        (startTime, neadTime, nowTime) = (message.GetLong(), message.GetLong(), message.GetLong());
        (startPos, endPos, v2NodesList) = (Cell(), Cell(), message.GetList(8, Cell));
    }
}
