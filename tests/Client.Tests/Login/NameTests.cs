/*
 * Checks how proposed names are read from a text file and drawn, and which identity numbers are
 * accepted, by calling the client's singletons directly.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Names that are proposed to new lords, and numbers of identity cards.</summary>
public sealed class NameTests : ScreenRun
{
    static ChangeName Names => ChangeName.Instance;

    /// <summary>
    /// "Maximiliana" is too long and is dropped, yet its surname "Ash" stays. The blank inside "艾
    /// 伦" is removed. "·罗斯" has an empty given name, which counts as an entry and leaves the
    /// trailing space in "艾伦 ". A third part and an entry without a dot are ignored.
    /// </summary>
    [Theory]
    [InlineData("Ada·Stone，Ada·Stone，Maximiliana·Ash", "Ada", "Stone Ash", "", "")]      // each once, none too long
    [InlineData("艾 伦·格林，安娜斯塔·韦尔斯，·罗斯", "", "", "艾伦 ", "格林 罗斯")]
    [InlineData("Ann·布莱·third，no dot", "Ann", "", "", "布莱")]
    public void Foreign_names_are_sorted_by_script(string file, string given, string surnames, string chineseGiven, string chineseSurnames)
    {
        Provokes("Chinese_x");
        // What was loaded before has to go, or Init would not read the file added below.
        Resources.Forget();
        AddSkins(("TextFile/EnglishName", file));
        Names.Init();
        Assert.Equal([given, surnames, chineseGiven, chineseSurnames],
            new[] { Names.EnglishNameList, Names.EnglishSexList, Names.ChineseNameList, Names.ChineseSexList }.Select(list => string.Join(' ', list)));
    }

    /// <summary>
    /// Names are drawn at random, so many draws are needed to meet a bad combination; the failing
    /// name is the message.
    /// </summary>
    [Fact]
    public void A_name_may_be_given_to_a_lord()
    {
        Names.Init();
        for (int i = 0; i < 2000; i++)
        {
            string name = Names.ReturnName();
            Assert.InRange(name.Length, 2, 16);
            Assert.False(Function.Instance.IsLimit(name), name);
        }
    }

    /// <summary>
    /// Takes 18 characters with a four-digit year or 15 digits with a two-digit one.
    /// 110105491331002 fails on month 13, the next on its length of 16, and the last on a
    /// full-width digit.
    /// </summary>
    [Theory]
    [InlineData("11010519491231002X", true)]
    [InlineData("11010519491231002x", true)]
    [InlineData("110105194912310021", false)]       // check character
    [InlineData("110105194902300027", false)]       // 30 February
    [InlineData("990105194912310025", false)]       // no such province
    [InlineData("110105491231002", true)]
    [InlineData("110105491331002", false)]
    [InlineData("1101054912310021", false)]
    [InlineData("1101051949123100２X", false)]
    public void Numbers_of_identity_cards(string number, bool valid) => Assert.Equal(valid, IdentityCardVerify.Instance.IsValid(number));
}
