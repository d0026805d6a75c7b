namespace Marrowgate.Client;

public static class ChatChannel
{
    public const int World = 1, Union = 2, Area = 3, System = 4, Private = 5, Team = 6;
}

public static class ChatContent
{
    public const int Words = 1, Troop = 2, Battle = 3, Invitation = 4;
}

/// <summary>A line of public chat.</summary>
public sealed class Chat_World
{
    public int Type;
    public ulong SpeakId;
    public string SpeakName = "";
    public int Head_Img, Head_Box;
    public string Content = "";
    public string UnionName = "";
    public int ContentType;
    /// <summary>Of a letter on a strip: with whom it is exchanged, whoever wrote it.</summary>
    public ulong Contact;
}

/// <summary>A private letter.</summary>
public sealed class ChatInfo
{
    public ulong SpeakId, RecvId;
    public int Head_Img, Head_Box;
    public string UnionName = "", SpeakName = "", Content = "", Time = "";
    public int IsRead, ChatType;
}

/// <summary>Somebody the player writes letters with.</summary>
public sealed class Linkman
{
    public ulong id;
    public int head_img, head_box;
    public string name = "", time = "";
    public int IsRead;
}

/// <summary>What a line holds that shows a troop or a battle, as JSON.</summary>
public sealed class ShareInfo
{
    public ulong Id;
    public string des = "", hyperlinks = "";
    public int channelId;
}

/// <summary>What a line holds that invites into a room, as JSON.</summary>
public sealed class ShareRelicTeam
{
    public int teamId;
    public string des = "", hyperlinks = "";
}

/// <summary>Who another player is.</summary>
public sealed class OtherPlayerInfo
{
    public ulong OtherId;
    public string OtherName = "";
    public long BoomValue, TroopPower, CultureValue;
    public int UnionID;
    public string UnionName = "", AreaName = "";
    public int HeadIconNum, HeadFrameNum;
}
