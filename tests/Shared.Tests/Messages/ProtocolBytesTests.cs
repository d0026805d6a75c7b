/*
 * Covers the message body, in which fields follow one another without type marks and the name is
 * simply the first string. Writing and reading must therefore use the same order and kinds. A
 * message is built with the Add calls and turned into bytes by Encode, or raw bytes are put in
 * through Body to get at short and damaged input. Numbers are little-endian, and a string is its
 * length in bytes followed by UTF-8.
 */
namespace Marrowgate.Shared.Tests;

public class ProtocolBytesTests
{
    static ProtocolBytes Body(params byte[] bytes) => (ProtocolBytes)new ProtocolBytes().Decode(bytes, 0, bytes.Length);

    [Fact]
    public void Every_kind_of_field_comes_back_as_it_was_written()
    {
        var message = new ProtocolBytes("名字 ok");
        message.AddByte(200);
        message.AddShort(-2);
        message.AddUShort(65534);
        message.AddInt(-3);
        message.AddUInt(4294967293);
        message.AddLong(long.MinValue);
        message.AddULong(ulong.MaxValue);
        message.AddFloat(1.5f);
        message.AddString("");

        var wire = message.Encode()!;
        var read = Body(wire);

        // GetName leaves the reading position at the front, so the GetString after it still finds
        // the name as the first field.
        Assert.Equal("名字 ok", read.GetName());
        Assert.Equal("名字 ok", read.GetString());
        Assert.Equal((200, -2, 65534, -3), (read.GetByte(), read.GetShort(), read.GetUShort(), read.GetInt()));
        Assert.Equal((4294967293, long.MinValue, ulong.MaxValue, 1.5f), (read.GetUInt(), read.GetLong(), read.GetULong(), read.GetFloat()));
        Assert.Equal("", read.GetString());
        // The name takes 4 bytes for its length and 9 for its text, as the two Chinese characters
        // need 3 each. The last 4 are the length of the empty string.
        Assert.Equal(4 + 9 + 1 + 2 + 2 + 4 + 4 + 8 + 8 + 4 + 4, wire.Length);
        // With the fields used up, asking for the name again lets GetString start from the front
        // once more.
        Assert.Equal("名字 ok", read.GetName());
        Assert.Equal("名字 ok", read.GetString());
    }

    [Fact]
    public void The_heartbeat_is_its_name_alone()
    {
        var message = new ProtocolBytes("HeatBeat");
        Assert.Equal("080000004865617442656174", Convert.ToHexString(message.Encode()!));
        Assert.Equal("8 0 0 0 72 101 97 116 66 101 97 116 ", message.GetDesc());
    }

    [Fact]
    public void What_is_missing_reads_as_nothing_and_leaves_the_rest_readable()
    {
        // Three bytes are too few for an int: GetEndInt gives -1 and GetInt gives 0. GetInt must
        // not move the position, so GetShort still finds 01 02 and reads 0x0201.
        var three = Body(1, 2, 3);
        Assert.Equal(-1, three.GetEndInt());
        Assert.Equal(0x0302, three.GetEndShort());
        Assert.Equal(0, three.GetInt());
        Assert.Equal(0x0201, three.GetShort());

        // The text claims 5 bytes but 4 follow. Reading goes back to before the length, which is
        // why GetByte then returns that 5.
        var shortText = Body(5, 0, 0, 0, 65, 66, 67, 68);
        Assert.Equal("", shortText.GetString());
        Assert.Equal(5, shortText.GetByte());

        Assert.Equal("", Body(255, 255, 255, 127, 65).GetString());
        Assert.Equal((0, "", -1L, ""), (new ProtocolBytes().GetInt(), new ProtocolBytes().GetString(), new ProtocolBytes().GetEndLong(), new ProtocolBytes().GetDesc()));
        // A negative length throws, unlike one that is merely too long.
        Assert.Throws<InvalidDataException>(() => Body(255, 255, 255, 255).GetString());
    }

    /// <summary>
    /// After the count come 7 shorts, which are 14 bytes. At 4 bytes an item that is three whole
    /// items and a part, so 4 is the most GetCount may return; a negative count becomes 0.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(4, 4)]      // the fourth is cut short and still counts
    [InlineData(5, 4)]
    [InlineData(int.MaxValue, 4)]
    [InlineData(-1, 0)]
    public void A_count_is_cut_down_to_what_can_follow(int written, int read)
    {
        var message = new ProtocolBytes();
        message.AddInt(written);
        for (var i = 0; i < 7; i++)
            message.AddShort(1);
        Assert.Equal(read, message.GetCount(4));
    }
}
