namespace Marrowgate.Client;

/// <summary>A game server.</summary>
public sealed class ServerInfo
{
    public short AreaId;
    public string Name = "", IP = "";
    public int Port;
    public int State;
    public int IsNewServer;
}

/// <summary>A game server of a season.</summary>
public sealed class MatchQuarterServerInfo
{
    public short AreaId;
    public string Name = "", serverIp = "";
    public int port, state;
    public List<int> ServerIdList = [];
}

/// <summary>A lord of this account.</summary>
public sealed class RoleInfo
{
    public ulong RoleId;
    public string Name = "";
    public int HeadImg, HeadImgBox;
    public short AreaId;
    public int IsLastLogin;
    public short OldAreadId;
}

/// <summary>What the people who run the game want everybody to read.</summary>
public sealed class Notice
{
    public bool NeedHightLight;
    public string Title = "", Content = "";
    public int Id;
}
