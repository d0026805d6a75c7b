namespace Marrowgate.Client;

/// <summary>Keeps what was said, and tells the screens that show a strip of it.</summary>
public sealed class ChatManange : SingleFile<ChatManange>
{
    /// <summary>Public lines, the oldest first.</summary>
    public readonly List<Chat_World> Chat_Worlds = [];
    /// <summary>Letters by the other party.</summary>
    public readonly Dictionary<ulong, List<ChatInfo>> Chat_Private_Dic = [];

    public void RegistChatPanel(IChatPanel chatPanel) { }
    public void RemoveChatPanel(IChatPanel chatPanel) { }
    public void OnReciveChat(Chat_World chat) { }
    public void ShowChatRedTip() { }
}
