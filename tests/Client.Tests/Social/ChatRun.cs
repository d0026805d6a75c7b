/*
 * Gives the chat tests their common ground: how to find the chat, the strip on the main screen and
 * a lord's profile, and what a player does with them. The helpers read and press the nodes of
 * panels that are already open, so OpenChat comes before Say or OpenContact.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A rich lord who talks to everybody.</summary>
public abstract class ChatRun() : CityRun(rich: true)
{
    protected static ChatPanel Chat => ChatPanel.instance!;
    protected static Node Profile => OtherPersonalInfoPanel.instance!.skin;
    protected static List<Node> Strip => [.. MainPanel.instance!.chatParent.Children.Where(line => line.Active)];
    protected static List<Node> Lines(string list) => [.. Chat.skin.Need($"Lists/{list}/Mask/Content").Children];
    protected static string Words(Node line) => string.Concat(Shown(line, "Bubble/Text").Select(Text.Shown));

    /// <summary>To whom the words in the field will go, as the player sees it.</summary>
    protected static string Reader => Shown(Chat.skin, "Reader/Name");

    protected Server.Player Isolde => server.Game.InventedLords.All[0];
    protected Server.Player Barnaby => server.Game.InventedLords.All[1];

    protected void OpenChat() => Press(MainPanel.instance!.skin.Need("ChatTran/ChatBtn"));
    protected void OpenContact(Server.Player contact) => Press(Chat.skin.Need($"Contacts/List/Mask/Content/{contact.Id}"));

    protected void Say(string text)
    {
        Chat.inputField.Content = text;
        Press(Chat.skin.Need("SendBtn"));
    }

    /// <summary>
    /// Taps the middle of the link's first box, in screen coordinates, and fails unless the text
    /// holds exactly one link.
    /// </summary>
    protected void Follow(Node text)
    {
        var (min, max) = Assert.Single(text.Need<MixText>("").Links).Boxes[0];
        TapAt(text.ToScreen((min + max) / 2));
        RoundTrip();
    }
}
