/*
 * Checks the queue between the connection and the screens, without a client around it. Add puts a
 * message in line and Update hands out a limited number of them to the one handler of each name,
 * while DispatchMsgEvent delivers at once.
 */
namespace Marrowgate.Client.Tests;

public class MsgDistributionTests
{
    readonly MsgDistribution messages = new();
    readonly List<string> handled = [];

    [Fact]
    public void A_message_read_past_its_end_and_a_push_that_a_screen_took_away_are_warned_of()
    {
        Provokes("past its end", "from the game manager");
        // Reads the name and eight bytes. Three ints leave four bytes over and two fit exactly,
        // neither of which is warned of; one int is too short and gives the single warning.
        messages.AddLastingListener("Gold", proto => (_, _) = (proto.GetString(), proto.GetLong()));
        foreach (int ints in new[] { 3, 2, 1 })
        {
            var message = new ProtocolBytes("Gold");
            for (int i = 0; i < ints; i++)
                message.AddInt(i);
            messages.DispatchMsgEvent(message);
        }
        messages.DelListener("Gold", _ => { });
        messages.Update();
        Assert.Equal(["Gold was read past its end", "A screen took Gold from the game manager, and now nobody hears it"], Logged.Lines);
    }

    [Fact]
    public void Fifteen_in_a_frame_in_their_order_and_one_that_fails_stops_nobody()
    {
        Provokes("without a name", "InvalidOperationException");
        messages.AddListener("n", proto =>
        {
            Assert.Equal("n", proto.GetString());
            var number = proto.GetInt();
            handled.Add($"{number}");
            if (number == 3)
                throw new InvalidOperationException();
        });
        // Four bytes that yield no name. The message still takes one of the fifteen places, so the
        // first Update gets only to number 14 and the second hands out 15 to 19.
        messages.Add(new ProtocolBytes().Decode([255, 255, 255, 255], 0, 4));
        for (var i = 1; i < 20; i++)
        {
            var message = new ProtocolBytes("n");
            message.AddInt(i);
            messages.Add(message);
        }
        messages.Update();
        Assert.Equal(Enumerable.Range(1, 14).Select(i => $"{i}"), handled);
        messages.Update();
        Assert.Equal(19, handled.Count);
        Assert.True(messages.IsEmpty);
    }

    [Fact]
    public void One_handler_for_a_name()
    {
        messages.AddListener("a", _ => handled.Add("first"));
        messages.AddListener("a", _ => handled.Add("second"));
        messages.Add(new ProtocolBytes("a"));
        messages.Update();
        // The handler given here is a new one, so the removal must go by the name alone.
        messages.DelListener("a", _ => { });
        messages.Add(new ProtocolBytes("a"));
        messages.Update();
        Assert.Equal(["second"], handled);
    }
}
