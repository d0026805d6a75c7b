namespace Marrowgate.Shared;

/// <summary>Resources on their straight way to a fellow member, or the wagon on its way home.</summary>
public class TransportInfo
{
    public const int Going = 1, Returning = 2;

    public int TranserNum;
    public ulong OtherId;
    public string OtherName = "", OtherUnionName = "", OtherRegionName = "";
    public int OtherHeadNum, OtherBorderNum, State;
    public Vector2Int StartPos, EndPos;
    /// <summary>Seconds of the way that were gone when this was told, and all of them.</summary>
    public int goedTime;
    public long needTime;
    public float moveSpeed = 1;
    public List<Prop> takeProps = [];

    /// <summary>The way there, which no bonus shortens.</summary>
    public static int SecondsBetween(Tables tables, Vector2Int from, Vector2Int to)
    {
        const int usualSpeed = 100;
        if (!tables.SoldierInfoDic.TryGetValue("6_1", out var wagon))
            return 0;
        return (int)MapSizeInfo.World.WorldDistance(from, to) / (wagon.movement_speed == 0 ? usualSpeed : wagon.movement_speed);
    }

    /// <summary>In decimals, since rounding up would make one more of the slightest error.</summary>
    public static int AfterTax(int amount, float tax) => (int)Math.Ceiling(amount * (1 - (decimal)tax));

    /// <summary>All but the number, by which the reader has found this record.</summary>
    public virtual void Read(ProtocolBytes message)
    {
        (OtherId, OtherName, OtherUnionName) = (message.GetULong(), message.GetString(), message.GetString());
        (OtherHeadNum, OtherBorderNum, OtherRegionName, State) = (message.GetInt(), message.GetInt(), message.GetString(), message.GetInt());
        (StartPos, EndPos) = (message.GetCell(), message.GetCell());
        (goedTime, needTime, moveSpeed, takeProps) = (message.GetInt(), message.GetLong(), message.GetFloat(), message.GetProps());
    }

    public void Write(ProtocolBytes message)
    {
        message.AddInt(TranserNum);
        message.AddULong(OtherId);
        message.AddString(OtherName);
        message.AddString(OtherUnionName);
        message.AddInts(OtherHeadNum, OtherBorderNum);
        message.AddString(OtherRegionName);
        message.AddInts(State, StartPos.X, StartPos.Y, EndPos.X, EndPos.Y, goedTime);
        message.AddLong(needTime);
        message.AddFloat(moveSpeed);
        message.AddProps(takeProps);
    }
}
