/*
 * Checks how strings with keys in braces become what a player reads, along with the helpers for
 * countdowns, counts, face pictures, links, coloured pieces and the filter for typed text. The
 * constructor fills the word table and selects language 3; xUnit builds the class anew for each
 * case, so a test may add words or switch the language. Translated puts a string into a Text, has
 * the translator rewrite it in place and reads it back.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class TextTests : ClientRun
{
    readonly Function function = Function.Instance;

    public TextTests()
    {
        // Language 3 shows the second argument of AddWord, so 小贴士 reads Tip; further down,
        // language 4 shows the third and language 1 the key itself.
        Root.instance = new Root { LanguageNum = 3 };
        AddWord("小贴士", "Tip");
        AddWord("万", "0k");
        AddWord("领主", "{城主} of the city");
        AddWord("城主", "Lord");
        // A phrase of two keys goes before its single words: {城主} {小贴士} must not read Lord Tip.
        AddWord("城主 小贴士", "A tip for the lord");
        AddWord("城主-#", "Lord no. #");
        AddWord("小贴士[#] 城主", "A tip for Lord #");
        AddWord("[#] 小贴士 城主", "# is Lord");
        AddWord("#~#万 小贴士", "#–# Tips");
        // This word holds its own key twice, so expanding it again and again would never end.
        AddWord("回声", "{回声}, {回声}");
        for (int i = 0; i < 30; i++)
            AddWord($"w{i}", $"{i}");
        // A numeric key is looked up here, and its text replaces the whole string, with before and
        // after gone as well.
        Data.Instance.LanguageDic2[12] = new Language { Id = 12, English_Text = "A long story\nin two lines" };
    }

    /// <summary>
    /// Keys are replaced from left to right up to the first one without a word. {小贴士} {不知} {万}
    /// keeps even the known {万} in braces, and a leading {不知} leaves the whole string as written.
    /// </summary>
    [Theory]
    [InlineData("no key", "no key")]
    [InlineData("{小贴士}: {万} {小贴士}", "Tip: 0k Tip")]
    [InlineData("{小贴士}:{万}:", "Tip: 0k:")]
    [InlineData("{小贴士} : 1 , {万} :2", "Tip: 1, 0k: 2")]
    [InlineData("{小贴士}1,{小贴士}(2)", "Tip 1, Tip (2)")]
    [InlineData("[{小贴士}x40]", "[Tip x40]")]
    [InlineData("{城主} {小贴士}", "A tip for the lord")]
    [InlineData("{万}:{城主} {小贴士}：2", "0k: A tip for the lord: 2")]
    [InlineData("Ada({小贴士}+1) [Bo]{城主}", "Ada (Tip +1) [Bo] Lord")]
    [InlineData("-{小贴士}-{城主}", "- Tip - Lord")]
    [InlineData("{城主}-12", "Lord no. 12")]
    [InlineData("{城主}-{小贴士}", "Lord no. Tip")]
    [InlineData("{小贴士}-12", "Tip-12")]
    [InlineData("{小贴士}[{万}] {城主}", "A tip for Lord 0k")]
    [InlineData("{小贴士}[Ada]", "Tip [Ada]")]
    [InlineData("[Ada] {小贴士} {城主}", "Ada is Lord")]
    [InlineData("[Ada] [Bo] {小贴士} {城主}", "Ada, Bo is Lord")]
    [InlineData("2~4{万} {小贴士}", "2–4 Tips")]
    [InlineData("{小贴士} {不知} {万}", "Tip {不知} {万}")]
    [InlineData("{不知} {小贴士}", "{不知} {小贴士}")]
    [InlineData("before {12} after", "A long story\nin two lines")]
    [InlineData("before {13} {万}", "before {13} {万}")]
    [InlineData("{领主}", "Lord of the city")]
    [InlineData("{小贴士}\r\n", "Tip\n")]
    public void Keys_become_words(string written, string shown)
    {
        Assert.Equal(shown, Translated(written));
    }

    /// <summary>
    /// The phrase moves the number to where the language wants it: Buy 100 EXP, but 経験値100を購入. A
    /// size tag round the number travels with it, while the colour tag stays round the whole.
    /// </summary>
    [Theory]
    [InlineData(3, "{购买} 100 {经验}", "Buy 100 EXP")]
    [InlineData(4, "{购买} 100 {经验}", "経験値100を購入")]
    [InlineData(1, "{购买} 100 {经验}", "购买100经验")]
    [InlineData(4, "<color=#FF0000>{购买} <size=23>1,500</size> {经验}</color>!", "<color=#FF0000>経験値<size=23>1,500</size>を購入</color>!")]
    [InlineData(3, "Ada({购买}:2)", "Ada, no. 2")]
    [InlineData(3, "{经验}({购买}:2)", "EXP, no. 2")]
    [InlineData(1, "鹿鸣镇 {购买}", "鹿鸣镇购买")]
    [InlineData(1, "Ada {购买}: 3", "Ada 购买: 3")]
    [InlineData(1, "鹿鸣镇 {经验}5 {购买}", "鹿鸣镇 经验5 购买")]
    [InlineData(4, "+1,500 {经验}", "+1,500経験値")]
    [InlineData(1, "{经验} 5", "经验 5")]
    [InlineData(4, "Ada {加入}", "Adaが参加")]
    public void Numbers_and_gaps_stand_where_a_language_wants_them(int language, string written, string shown)
    {
        AddWord("购买", "Buy", "購入");
        AddWord("经验", "EXP", "経験値");
        AddWord("加入", "joined", "が参加");
        AddWord("购买 # 经验", "Buy # EXP", "経験値#を購入");
        AddWord("(购买:#)", ", no. #", "（#）");
        Root.instance.LanguageNum = language;
        Assert.Equal(shown, Translated(written));
    }

    [Fact]
    public void A_text_may_have_any_number_of_keys()
    {
        var words = Enumerable.Range(0, 30);
        Assert.Equal(string.Join('/', words), Translated(string.Join('/', words.Select(i => $"{{w{i}}}"))));
    }

    [Theory]
    [InlineData("} {小贴士}")]
    [InlineData("{回声}")]
    public void What_cannot_be_translated_stays_and_is_logged_always_in_the_same_words(string written)
    {
        Provokes(written);
        Assert.Equal(written, Translated(written));
        // Distinct leaves one message only if both passes log the same words, so nothing that
        // changes between calls may enter them.
        Assert.Equal(written, Translated(written));
        Assert.Single(errors.Distinct());
    }

    [Fact]
    public void What_players_typed_is_shown_as_it_stands()
    {
        string typed = "{小贴士}<color=#FF0000>【3】";
        string line = Translated("{城主} " + Text.Literal(typed));
        Assert.Equal("Lord " + typed, string.Concat(line.Select(Text.Shown)));
        Assert.DoesNotContain('<', line);
        // Of what was typed, only the face mark still works: 【3】 becomes a picture, while key and
        // colour tag stay literal.
        Assert.Equal("Lord " + Text.Literal("{小贴士}<color=#FF0000>") + "<quad name=3 size=23 width=1 />", function.ReplaceImg(line));
    }

    string Translated(string written)
    {
        var text = new Node("Text").Add<Text>();
        text.Content = written;
        function.TranslateText(text);
        return text.Content;
    }

    [Theory]
    [InlineData(0, "00:00:00")]
    [InlineData(59, "00:00:59")]
    [InlineData(3661, "01:01:01")]
    [InlineData(360000, "100:00:00")]
    [InlineData(-5, "00:00:-05")]
    public void Countdowns(long seconds, string shown) => Assert.Equal(shown, function.GetTimeTick(seconds));

    /// <summary>
    /// Below a million the count stands in full. From there on, digits are cut and not rounded:
    /// 12,345,678 / 10,000 gives 1,234 and 1,239,999 gives 1.23M. The negative count is not
    /// shortened.
    /// </summary>
    [Theory]
    [InlineData(1, 999_999, "999,999")]
    [InlineData(1, 1_000_000, "100{万}")]
    [InlineData(4, 12_345_678, "1,234{万}")]
    [InlineData(3, 1_239_999, "1.23M")]
    [InlineData(3, 12_399_999, "12.3M")]
    [InlineData(3, 1_234_567_890, "1,234M")]
    [InlineData(3, -2_000_000, "-2,000,000")]
    public void Counts(int language, long count, string shown)
    {
        Root.instance.LanguageNum = language;
        Assert.Equal(shown, Function.ConverToW(count));
    }

    /// <summary>
    /// 1,234,000 beside 1,238,000 would read 1.23M twice, so it is written out; 1,240,000 reads
    /// 1.24M and needs no such care. 12,345 would shrink to 0.01M and stays whole too.
    /// </summary>
    [Theory]
    [InlineData(1_234_000, 1_238_000, "1,234,000")]
    [InlineData(1_234_000, 1_234_000, "1.23M")]
    [InlineData(1_234_000, 1_240_000, "1.23M")]
    [InlineData(860_000, 5_000_000, "0.86M")]
    [InlineData(12_345, 5_000_000, "12,345")]
    public void Price_and_stock_share_a_unit_and_only_look_equal_when_they_are(long count, long beside, string shown) =>
        Assert.Equal(shown, Function.ConverToW(count, beside));

    [Theory]
    [InlineData("【1】【32】【100002】【1】", "[1][32][100002][1]")]
    [InlineData("【33】【0】【1.5】【5%】【100003】", "【33】【0】【1.5】【5%】【100003】")]
    public void Marks_of_faces_that_exist_become_pictures(string written, string shown) =>
        Assert.Equal(shown, function.ReplaceImg(written).Replace("<quad name=", "[").Replace(" size=23 width=1 />", "]"));

    [Theory]
    [InlineData("found ruins_<color=#aa0000>go</color>_(3,15)", "found ruins<a href=3_15><color=#aa0000>go</color></a>")]
    [InlineData("a_b found_go_(3,15)", "a_b found<a href=3_15>go</a>")]
    [InlineData("found_go_ nothing", "found_go_ nothing")]
    [InlineData("at (12,34), a_b_(5,6)_go_(3,15)", "at (12,34), a_b_(5,6)<a href=3_15>go</a>")]
    public void Only_the_mark_at_the_end_becomes_a_link(string written, string shown) => Assert.Equal(shown, function.ReplaceUrl(written));

    [Fact]
    public void Coloured_pieces()
    {
        var text = new ColorString();
        text.AddString("a", Colour.White);
        // Channels are cut to whole steps: 0.34 × 255 = 86.7 gives 56 in hex, and 0.266 × 255 =
        // 67.8 gives 43.
        text.AddString("b", Colour.FromFloats(1, 0.34f, 0.266f));
        Assert.Equal("<color=#ffffffff>a</color><color=#ff5643ff>b</color>", text);
    }

    [Theory]
    [InlineData("hello", false)]
    [InlineData("you IDIOT", true)]
    [InlineData("第１名", true)]
    [InlineData("ばかり wristwatch oxymoron 시발점", false)]
    [InlineData("我妈妈的城池 削弱智力 降低能耗 复杂种类 등신대", false)]
    [InlineData("", false)]
    public void Insults_and_wide_digits_may_not_be_sent(string text, bool limited) => Assert.Equal(limited, function.IsLimit(text));
}
