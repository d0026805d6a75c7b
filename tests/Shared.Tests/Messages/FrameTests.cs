/*
 * Checks how messages are put into encrypted frames and read back from a buffer that fills bit by
 * bit. A frame is a little-endian length followed by that many bytes of DES cipher text, and the
 * plain text inside begins with the message's own size. Frame.Read answers Complete with a
 * message, Incomplete when more bytes are needed, or Broken when no more bytes could help. The
 * tests build the buffers by hand where Frame.Write would not produce the case.
 */
namespace Marrowgate.Shared.Tests;

public class FrameTests
{
    /// <summary>
    /// Takes messages until the buffer yields no complete one. The state that ended the loop goes
    /// out through end, so a caller can tell waiting for bytes from a broken stream.
    /// </summary>
    static List<string> ReadAll(DynamicBufferManager buffer, string key, out FrameState end)
    {
        var names = new List<string>();
        while ((end = Frame.Read(buffer, key, out var message)) == FrameState.Complete)
            names.Add(message!.GetName());
        return names;
    }

    /// <summary>
    /// Both keys must give the same bytes. The length is 16: 4 for the size, 4 for the length of
    /// the name and 8 for "HeatBeat", which fills two DES blocks without padding.
    /// </summary>
    [Theory]
    [InlineData("", "100000007D3679476A5CF4C5DC6A11D890CAE727")]
    [InlineData("mulgawen and more", "100000007D3679476A5CF4C5DC6A11D890CAE727")]
    public void The_heartbeat_under_the_default_key(string key, string wire) =>
        Assert.Equal(wire, Convert.ToHexString(Frame.Write(new ProtocolBytes("HeatBeat"), key)));

    /// <summary>
    /// The second frame is written under "00000007" and read under "7", so short keys are filled up
    /// with zeros on the left.
    /// </summary>
    [Fact]
    public void Frames_may_arrive_split_and_joined_at_any_place()
    {
        var wire = ProtocolBytes.ConcatBytes(
            Frame.Write(new ProtocolBytes("first"), "7"), Frame.Write(new ProtocolBytes("the second"), "00000007"), Frame.Write(new ProtocolBytes("3"), "7"));
        // Runs through each cut including both ends, where one of the two writes is empty. What is
        // left of a cut frame must stay in the buffer until the rest arrives.
        for (var cut = 0; cut <= wire.Length; cut++)
        {
            var buffer = new DynamicBufferManager(8);
            buffer.WriteBuffer(wire, 0, cut);
            var names = ReadAll(buffer, "7", out _);
            buffer.WriteBuffer(wire, cut, wire.Length - cut);
            names.AddRange(ReadAll(buffer, "7", out var end));
            Assert.Equal(["first", "the second", "3"], names);
            Assert.Equal((FrameState.Incomplete, 0), (end, buffer.DataCount));
        }
    }

    /// <summary>
    /// A length of 0 is Broken only once a fifth byte is there; with just four bytes the reader
    /// still waits. The limit is 0x00A00000, or 10485760 bytes, and FFFFFFFF reads as -1.
    /// </summary>
    [Theory]
    [InlineData("0000000000", FrameState.Broken)]               // no cipher text
    [InlineData("FFFFFFFF00", FrameState.Broken)]
    [InlineData("0100A00000", FrameState.Broken)]               // one byte over the limit
    [InlineData("0000A00000", FrameState.Incomplete)]           // exactly at the limit
    [InlineData("0700000001020304050607", FrameState.Broken)]   // not whole blocks
    [InlineData("00000000", FrameState.Incomplete)]
    public void What_no_frame_can_start_with(string wire, FrameState state)
    {
        var buffer = new DynamicBufferManager(16);
        buffer.WriteBuffer(Convert.FromHexString(wire));
        Assert.Equal(state, Frame.Read(buffer, "", out _));
    }

    /// <summary>
    /// After the size, 12 bytes follow. So 13 claims more than there is, while 3 cannot hold even
    /// the 4 bytes that give the length of a name.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(-1)]
    [InlineData(13)]
    public void A_message_longer_than_its_frame_or_too_short_for_a_name(int size)
    {
        // The capacity of 16 is filled exactly by 4 + 12 bytes, so that Buffer can be encrypted
        // whole without unused bytes at its end.
        var plain = new DynamicBufferManager(16);
        plain.WriteInt(size, false);
        plain.WriteBuffer(new byte[12]);
        var cipher = DES.GetInstance().DesEncrypt(plain.Buffer, "");
        var buffer = new DynamicBufferManager(0);
        buffer.WriteInt(cipher.Length, false);
        buffer.WriteBuffer(cipher);
        Assert.Equal(FrameState.Broken, Frame.Read(buffer, "", out _));
    }

    [Fact]
    public void A_frame_under_another_key_waits_for_that_key()
    {
        var buffer = new DynamicBufferManager(0);
        buffer.WriteBuffer(Frame.Write(new ProtocolBytes("SCLogic_OpenMainPanel"), "new key"));
        // Broken must leave the bytes where they are, or the second read would find nothing to
        // decrypt.
        Assert.Equal(FrameState.Broken, Frame.Read(buffer, "", out _));
        Assert.Equal(FrameState.Complete, Frame.Read(buffer, "new key", out _));
    }
}
