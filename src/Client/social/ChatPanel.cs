namespace Marrowgate.Client;

/// <summary>Chat.</summary>
public sealed class ChatPanel : PanelBase<ChatPanel>
{
    public void InstantiateChatObj(Chat_World chat) { }
    public void InitChatPrivate(Linkman linkman) { }
    public void InitChatPrivate(ChatInfo chatInfo) { }
}
