/*
 * Holds the plain records that chat and profiles pass around, with public fields and no logic.
 * Texts start empty rather than null, and numbers start at zero.
 */
namespace Marrowgate.Client;

/// <summary>A line of public chat.</summary>
public sealed class Chat_World
{
    /// <summary>
    /// The channel, from which ChatManange.ChannelTag picks the tag and its colour.
    /// </summary>
    public int Type;
    public ulong SpeakId;
    public string SpeakName = "";
    public int Head_Img, Head_Box;
    public string Content = "";
    public string UnionName = "";
    /// <summary>
    /// Decides how Content is read: as JSON for a troop, battle or invitation, otherwise not as a
    /// link.
    /// </summary>
    public int ContentType;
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
