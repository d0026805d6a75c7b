/*
 * Checks how texts are broken into lines, measured, shrunk, tagged and clicked. Make puts a text
 * of size 20 on the stage, so a wide character takes 20 units and widths can be counted in
 * characters. Nearly all results are read through CaretAt, which gives the top and height of the
 * caret before a character; LinesOf uses it to recover the lines. Faces.Language is static, so
 * Dispose sets it back after each test.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public sealed class TextTests : IDisposable
{
    readonly Stage stage = new(new TestHost());

    public void Dispose() => Faces.Language = "zh-Hans";

    Text Make(string content, float width, float height = 400, float size = 20)
    {
        var text = new Node("Text", stage.Root) { Size = new(width, height) }.Add<Text>();
        (text.Content, text.FontSize) = (content, size);
        return text;
    }

    /// <summary>The content as it is broken into lines.</summary>
    static string LinesOf(Text text)
    {
        var lines = new List<string>();
        // NaN differs from every number, so the first character opens the first line.
        float last = float.NaN;
        for (int i = 0; i < text.Content.Length; i++)
        {
            // Characters belong to one line as long as their carets have the same top. A line
            // break or space at the end stays with its line and is trimmed at the end.
            float top = text.CaretAt(i).Top.Y;
            if (top != last)
                lines.Add("");
            lines[^1] += text.Content[i];
            last = top;
        }
        return string.Join("|", lines.Select(line => line.TrimEnd()));
    }

    [Fact]
    public void Items_of_a_list_stand_apart_and_their_further_lines_begin_under_the_first_word()
    {
        var text = Make("· 城墙升级需要\n石料石料石料", 95);
        text.ParagraphGap = 10;
        Assert.Equal("· 城墙升|级需要|石料石料|石料", LinesOf(text));
        // Characters 2 and 5 begin the text of the first item's two lines, 9 and 13 the two lines
        // of the second paragraph.
        var (firstWord, further, next, last) = (text.CaretAt(2).Top, text.CaretAt(5).Top, text.CaretAt(9).Top, text.CaretAt(13).Top);
        Assert.Equal((firstWord.X, text.CaretAt(0).Top.X), (further.X, last.X));
        // The step over the paragraph's end, less an ordinary step between lines, is the gap
        // alone.
        Assert.Equal(10, further.Y - next.Y - (next.Y - last.Y), 0.01f);
    }

    /// <summary>
    /// The number is how many wide characters fit on a line. With 4, "城墙升级，需要石料" has room for
    /// "城墙升级", but the comma may not start a line and so takes 级 down with it; the last line then
    /// begins with the clause after the comma.
    /// </summary>
    [Theory]
    // Between any two characters, but no line starts with closing or ends with opening punctuation.
    [InlineData("zh-Hans", "城墙升级需要石料", 4, "城墙升级|需要石料")]
    [InlineData("zh-Hans", "城墙升级，需要石料", 4, "城墙升|级，|需要石料")]
    [InlineData("zh-Hant", "他說「攻城」！", 3, "他說|「攻|城」！")]
    [InlineData("ja", "本サーバー接続", 4, "本|サーバー|接続")]
    [InlineData("zh-Hans", "还要等……", 4, "还要|等……")]
    // The last line starts with a clause or a word, and is more than a stray character.
    [InlineData("zh-Hans", "选中队伍，再拖向目标", 8, "选中队伍，|再拖向目标")]
    [InlineData("zh-Hans", "受到打击，威力 65%", 8, "受到打击，|威力 65%")]
    [InlineData("ja", "英雄を上へ動かします", 8, "英雄を上へ|動かします")]
    [InlineData("zh-Hans", "来年的田就多出一些。", 8, "来年的田就多出|一些。")]
    // Words stay whole, and what is longer than a line is cut.
    [InlineData("en", "Upgrade the wall", 5, "Upgrade|the wall")]
    [InlineData("ko", "성벽을 강화합니다", 5, "성벽을|강화합니다")]
    [InlineData("en", "Unbelievable", 3, "Unbel|ievabl|e")]
    [InlineData("zh-Hans", "需要 1,250,000 石料", 5, "需要|1,250,000|石料")]
    [InlineData("en", "two\nlines", 9, "two|lines")]
    public void Lines_break_as_each_language_wants(string language, string content, float characters, string lines)
    {
        Faces.Language = language;
        Assert.Equal(lines, LinesOf(Make(content, characters * 20 + 1)));
    }

    [Theory]
    [InlineData("zh-Hans", "排名:1", "排名：1")]
    [InlineData("zh-Hant", "次數 : 10 , 剩餘 :1,000", "次數：10，剩餘：1,000")]
    [InlineData("ja", "時間:01:00, 敵", "時間：01:00、敵")]
    public void Marks_among_wide_characters_are_drawn_wide_unless_they_are_typed(string language, string written, string drawn)
    {
        Faces.Language = language;
        var text = Make(written, 900);
        // Equal sizes show that the narrow marks were drawn as wide ones and the spaces around
        // them dropped. Marks between digits, as in "1,000" and "01:00", stay narrow. At 900
        // nothing wraps.
        Assert.Equal(Make(drawn, 900).NaturalSize, text.NaturalSize);
        text.Plain = true;
        Assert.NotEqual(Make(drawn, 900).NaturalSize, text.NaturalSize);
    }

    [Fact]
    public void Its_natural_size_is_right_at_once_and_holds_the_text_without_wrapping()
    {
        var text = Make("Barbarian stronghold", 60);
        float width = text.NaturalSize.X;
        Assert.True(text.Lines > 1);
        // Exactly the natural width must be enough for one line, and the new size must hold
        // without a frame in between.
        text.Node.Width = width;
        Assert.Equal(1, text.Lines);
        text.Content += " 12";
        Assert.True(text.NaturalSize.X > width);
        text.Bold = true;
        text.Content = "";
        Assert.Equal(0, text.NaturalSize.X);
    }

    /// <summary>How wide the first quotation mark or apostrophe is, in sizes of the font.</summary>
    [Theory]
    [InlineData("don’t “go”", false)]
    [InlineData("他叫Don’t", false)]
    [InlineData("他说“OK”", true)]
    public void Marks_that_two_scripts_share_are_as_wide_as_the_words_around_them_want(string content, bool wide)
    {
        var text = Make(content, 400);
        int at = content.AsSpan().IndexOfAny("’“");
        // A mark's width is the distance between the carets before and after it. At size 20 a wide
        // one takes more than 15.
        Assert.Equal(wide, text.CaretAt(at + 1).Top.X - text.CaretAt(at).Top.X > 15);
    }

    [Fact]
    public void It_shrinks_until_it_fits_and_then_ends_with_dots()
    {
        var text = Make("Archery range", 100, 24);
        text.Wrap = false;
        Assert.True(Shown(text).Width > 100);
        text.Fit = (10, 20);
        Assert.InRange(Shown(text).Width, 80, 100.1f);
        // Size 18 is still too large for the width, so the text has to be cut to fit. The height,
        // above 17 * 1.4 = 23.8, shows that it was not shrunk further.
        text.Fit = (18, 20);
        Assert.InRange(Shown(text).Width, 60, 100.1f);
        Assert.True(Shown(text).Height > 17 * 1.4f);

        static (float Width, float Height) Shown(Text text)
        {
            var (start, height) = text.CaretAt(0);
            return (text.CaretAt(text.Content.Length).Top.X - start.X, height);
        }
    }

    [Fact]
    public void Tags_take_no_room_and_the_inner_one_wins()
    {
        // Stone is in the inner tag of size 20, which is also the text's own size, so it must be
        // as wide as the untagged word in the plain text.
        var tagged = Make("<color=#952d36>Wood</color> <size=30>and <size=20>Stone</size></size>", 400);
        var plain = Make("Wood <size=30>and </size>Stone", 400);
        Assert.Equal(plain.NaturalSize.X, tagged.NaturalSize.X, 0.01f);
        // What is no tag is text, and so is everything that a player typed.
        Assert.True(Make("<wood>", 400).NaturalSize.X > Make("wood", 400).NaturalSize.X);
        tagged.Plain = true;
        Assert.True(tagged.NaturalSize.X > plain.NaturalSize.X * 2);
    }

    [Fact]
    public void A_text_makes_its_object_as_large_as_its_content()
    {
        var list = new Node("List", stage.Root) { Size = new(200, 10) };
        list.Add<Column>();
        var text = new Node("Line", list) { Size = new(200, 1) }.Add<Text>();
        text.GrowsHigh = true;
        (text.FontSize, text.Content) = (20, "一");
        float one = list.Height;
        text.Content = "城墙升级需要石料城墙升级需要石料";
        // Sixteen characters of 20 units need 320, which makes two lines in a width of 200. The
        // column follows the height of its text without a frame in between.
        Assert.Equal(one * 2, list.Height, 0.01f);
    }

    [Fact]
    public void The_gap_under_the_pointer_is_the_one_where_the_caret_stands()
    {
        var text = Make("Łódź 城墙\nend", 300);
        // Runs up to and including Length, the place after the last character. The places before
        // and after the line break are told apart by their height, so the point is taken at half
        // the caret's height.
        for (int i = 0; i <= text.Content.Length; i++)
        {
            var (top, height) = text.CaretAt(i);
            Assert.Equal(i, text.IndexAt(top - new Vector2(0, height / 2)));
        }
    }

    [Fact]
    public void A_link_is_clicked_on_each_of_its_lines()
    {
        var text = new Node("Text", stage.Root) { Size = new(101, 100) }.Add<RichText>();
        (text.FontSize, text.Content) = (20, "到<a href=12_40>城墙升级</a>去<quad name=smile size=23 width=1 />");
        var heard = new List<string>();
        text.LinkClicked += heard.Add;

        var (target, boxes) = Assert.Single(text.Links);
        Assert.Equal("12_40", target);
        Assert.Single(boxes);
        // At 101 the five characters from 到 to 级 fit on one line and the link is one box. At 61
        // only three fit, so the link is split after 城墙 and its boxes have to be fetched again.
        text.Node.Width = 61;
        boxes = text.Links[0].Boxes;
        Assert.Equal(2, boxes.Count);
        foreach (var (min, max) in boxes)
            Click((min + max) / 2);
        // A click in the lower left corner, away from the link, must not be heard.
        Click(text.Node.Box.Min + new Vector2(2, 2));
        Assert.Equal(["12_40", "12_40"], heard);

        var picture = Assert.Single(text.Pictures);
        Assert.Equal("smile", picture.Name);
        Assert.Equal(23, picture.Max.X - picture.Min.X, 0.01f);

        void Click(Vector2 local)
        {
            stage.Press(text.Node.ToScreen(local));
            stage.Release();
            stage.Advance();
        }
    }
}
