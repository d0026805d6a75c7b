/*
 * Holds the plain records that the mail panel lists; texts and lists start empty, so a new Mail
 * can be drawn as a blank page.
 */
namespace Marrowgate.Client;

public sealed class Mail
{
    public ulong MailId, ReceiverUserId;
    public string MailTheme = "", MailContent = "";
    public int MailState, MailGetState;
    public string MailSendTime = "";
    public List<Prop> MailPropList = [];
}

/// <summary>What a troop brought home.</summary>
public sealed class GatherInfo
{
    public List<int> heroNumList = [];
    public List<Prop> propList = [];
    public string Time = "";
    public int state;
    public string name = "";
    public int type;
}
