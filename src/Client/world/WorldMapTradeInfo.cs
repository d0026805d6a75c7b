using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A caravan, with its figure and the lines of its way.</summary>
public sealed class WorldMapTradeInfo : TradeRoute
{
    public string PlayerName = "";
    public int maxWeight;
    public List<Prop> takeProps = [];
    public List<string> eventNamesList = [];
    public List<TradeNode> nodes = [];
    /// <summary>The leg that it is on; past the last when it has arrived.</summary>
    public int NowIndex;
    public Vector2 NowPos;
    /// <summary>Null while it isn't drawn.</summary>
    public Node? tf;
    /// <summary>One for each leg. Those of fellow members have none.</summary>
    public List<DrawLineByImg> drawLines = [];
    double toldAt;

    /// <summary>Seconds since the server told of it.</summary>
    public float goTime => (float)(Clock.Now - toldAt);
    public int allPropWeight => (int)Data.Instance.Tables.WeightOf(takeProps);
    public int CountOf(int goods) => takeProps.Find(prop => prop.PropId == goods)?.PropCount ?? 0;
    public bool HasArrived => NowIndex >= nodes.Count;
    int DirX => HasArrived ? 0 : Math.Sign(nodes[NowIndex].P2.X - nodes[NowIndex].P1.X);

    public override void ReadRoute(ProtocolBytes message)
    {
        base.ReadRoute(message);
        Erase();
        (toldAt, nodes) = (Clock.Now, GetTradeNodes());
        Next();
    }

    /// <summary>Goes on to where the clock says.</summary>
    public void Next()
    {
        (NowIndex, NowPos) = After(nowTime - startTime + goTime);
        tf?.Position = NowPos;
        tf?.Need("DragonAction/mache").Scale = new(DirX == 1 ? -1 : 1, 1);
        UpdateWays();
    }

    void UpdateWays()
    {
        foreach (var (leg, line) in drawLines.Index())
        {
            line.Node.Active = leg >= NowIndex;
            if (leg == NowIndex)
                line.startPos = NowPos;
        }
    }

    public void Erase()
    {
        tf?.Destroy();
        drawLines.ForEach(line => line.Node.Destroy());
        (tf, drawLines) = (null, []);
    }
}
