/*
 * Offers calls for public lines, translations and letters, whose bodies are empty; InitChatPrivate
 * takes either a contact or a letter.
 */
namespace Marrowgate.Client;

/// <summary>Chat.</summary>
public sealed class ChatPanel : PanelBase<ChatPanel>
{
    public void InstantiateChatObj(Chat_World chat) { }
    public void TranslateText(string id, string text) { }
    public void InitChatPrivate(Linkman linkman) { }
    public void InitChatPrivate(ChatInfo chatInfo) { }
    public void CreatPrivateLetter(ulong Id, string Name, int Time) { }
    public void CreatUnionLetter() { }
}
