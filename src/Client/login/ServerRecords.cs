namespace Marrowgate.Client;

public enum ServetState
{
    /// <summary>Running, with room.</summary>
    ZHENGCHANG = 1,
    /// <summary>Busy.</summary>
    FANMANG,
    /// <summary>Full.</summary>
    BAOMAN,
    /// <summary>Not open yet.</summary>
    WEIKAIQI,
    /// <summary>Closed for repairs.</summary>
    WEIHUI,
}

/// <summary>A game server.</summary>
public sealed class ServerInfo
{
    public short AreaId;
    public string Name = "", IP = "";
    public int Port;
    public ServetState State;
    public int IsNewServer;
}

/// <summary>A server on which the players of several home servers meet for a season.</summary>
public sealed class MatchQuarterServerInfo
{
    public short AreaId;
    public string Name = "", serverIp = "";
    public int port, state;
    public List<SeasonPlayer> ServerIdList = [];
}

/// <summary>One of those home servers.</summary>
public sealed class SeasonPlayer
{
    public int id;
    public string name = "";
}

/// <summary>A lord of this account.</summary>
public sealed class RoleInfo
{
    public ulong RoleId;
    public string Name = "";
    public int HeadImg, HeadImgBox;
    /// <summary>Where they play now: at home, or on a season's server.</summary>
    public short AreaId;
    public int IsLastLogin;
    /// <summary>Their home server.</summary>
    public short OldAreadId;
}

/// <summary>What the people who run the game want everybody to read.</summary>
public sealed class Notice
{
    public bool NeedHightLight;
    public string Title = "", Content = "";
    public int Id;

    /// <summary>Takes what a server says. It is marked until the player has read this very one.</summary>
    public void Set(int id, string title, string content)
    {
        (Id, Title, Content) = (id, title, content);
        NeedHightLight = !Settings.Has("NoticeId") || Settings.Get("NoticeId", 0) != id;
    }
}
