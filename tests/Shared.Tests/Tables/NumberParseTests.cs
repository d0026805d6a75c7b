/*
 * Pins which numbers NumberParse finds in free text, how it names their kinds and how percentages
 * become fractions.
 */
namespace Marrowgate.Shared.Tests;

public class NumberParseTests
{
    /// <summary>
    /// A minus after a digit is no sign, so "5-3" gives 5 and 3. A number too large for an int is
    /// skipped, and the search goes on behind it.
    /// </summary>
    [Theory]
    [InlineData("+10%", "Percent:10%")]
    [InlineData("51_5000+53_0.35", "int:51 int:5000 int:53 float:0.35")]
    [InlineData("level 7", "int:7")]
    [InlineData("5-3", "int:5 int:3")]
    [InlineData("(-4, 12)", "int:-4 int:12")]
    [InlineData(".5", "int:5")]
    [InlineData("1.2.3 05 1%2 - %", "")]
    [InlineData("99999999999 1", "int:1")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void Finds_the_numbers_in_a_text(string? text, string numbers) =>
        Assert.Equal(numbers, string.Join(' ', NumberParse.ToNumberInfoList(text)));

    [Fact]
    public void Percentages_are_fractions() => Assert.Equal([3, 0.5f], NumberParse.ToNumberList("3 of 50%"));

    /// <summary>
    /// "0%" counts as no number, although "0" does.
    /// </summary>
    [Theory]
    [InlineData("0", NumberType.Int)]
    [InlineData("-7", NumberType.Int)]
    [InlineData("5.", NumberType.Float)]
    [InlineData("-1.5%", NumberType.Percent)]
    [InlineData("0%", NumberType.None)]
    [InlineData("+", NumberType.None)]
    public void Tells_the_kind_of_a_number(string text, NumberType type) => Assert.Equal(type, NumberParse.GetNumberType(text));
}
