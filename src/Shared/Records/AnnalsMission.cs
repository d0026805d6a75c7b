namespace Marrowgate.Shared;

/// <summary>A chapter of the annals.</summary>
public sealed class AnnalsMission
{
    public int ID;
    /// <summary>0 while it is locked.</summary>
    public int IsLock;
    /// <summary>That of a task, or 1 before its turn.</summary>
    public int Status;
    public int IconNum;
    public string Name = "";
    public string BackStory = "";
    public string MissDes = "";
    public List<Prop> Rewards = [];

    public static AnnalsMission Read(ProtocolBytes p) => new()
    {
        Status = p.GetInt(), IsLock = p.GetInt(), ID = p.GetInt(), IconNum = p.GetInt(),
        Name = p.GetString(), BackStory = p.GetString(), MissDes = p.GetString(), Rewards = p.GetProps(),
    };

    public void Write(ProtocolBytes p)
    {
        p.AddInts(Status, IsLock, ID, IconNum);
        p.AddString(Name);
        p.AddString(BackStory);
        p.AddString(MissDes);
        p.AddProps(Rewards);
    }
}
