/*
 * Holds one offered head frame and its message form; Read and Write must keep the same four fields
 * in the same order.
 */
namespace Marrowgate.Shared;

/// <summary>
/// Counts on from -1, so Locked is 0, Owned 1 and ForSale 2; the numbers themselves travel as ints.
/// </summary>
public enum HeadFrameState { InUse = -1, Locked, Owned, ForSale }

/// <summary>A frame for a lord's head, as it is offered.</summary>
public sealed class HeadFrameObj
{
    public int ID;
    public string UnLockDes = "";
    public HeadFrameState myState;
    public int Price;

    public static HeadFrameObj Read(ProtocolBytes p) => new() { ID = p.GetInt(), UnLockDes = p.GetString(), myState = (HeadFrameState)p.GetInt(), Price = p.GetInt() };

    public void Write(ProtocolBytes message)
    {
        message.AddInt(ID);
        message.AddString(UnLockDes);
        message.AddInts((int)myState, Price);
    }
}
