/*
 * Times the chat panel's first opening through BagBench.Opening, then seven openings of one
 * conversation in it. The panel must come first, because the conversation rounds don't open it
 * themselves.
 */
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>From the click on a contact to the first picture of a very long conversation.</summary>
static class ChatBench
{
    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(ChatScenes.LongConversation(2000));
        Report.Line("opening the chat for the first time", BagBench.Opening<ChatPanel>(screen).TotalMilliseconds, "ms");
        // Nothing is closed between rounds: only the first is cold, and the fastest of the seven
        // stands for opening it again.
        var times = Enumerable.Range(0, 7).Select(_ => Timing.Time(() =>
        {
            ChatScenes.OpenConversation();
            screen.Stage.Advance();
            screen.Renderer.Draw(screen.Stage);
            screen.Renderer.Finish();
        })).ToList();
        // Counted from the longest private conversation, not taken from the 2000 asked for.
        int letters = ChatManange.Instance.Chat_Private_Dic.Values.Max(conversation => conversation.Count);
        Report.Line($"opening a conversation of {letters} letters for the first time", times[0].TotalMilliseconds, "ms");
        Report.Line("opening that conversation again", times.Min().TotalMilliseconds, "ms");
    }
}
