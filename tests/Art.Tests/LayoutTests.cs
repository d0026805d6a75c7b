/*
 * Packs 300 random boxes into pages of 200 by 200, then checks pixel by pixel that they stay apart
 * and that few pages are used.
 */
using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Tests;

public class LayoutTests
{
    [Fact]
    public void BoxesNeverOverlapOrLeaveTheirPage()
    {
        var dice = new Random(4);
        // Next leaves out its upper bound, so 201 lets some boxes be as long as the page.
        var boxes = Enumerable.Range(0, 300).Select(i => (Width: dice.Next(1, i % 20 == 0 ? 201 : 60), Height: dice.Next(1, i % 30 == 0 ? 201 : 50))).ToArray();

        var places = Layout.Of(boxes, side: 200);

        var taken = new HashSet<(int Page, int X, int Y)>();
        for (var i = 0; i < boxes.Length; i++)
            for (var x = 0; x < boxes[i].Width; x++)
                for (var y = 0; y < boxes[i].Height; y++)
                {
                    var pixel = (places[i].Page, places[i].X + x, places[i].Y + y);
                    Assert.InRange(pixel.Item2, 0, 199);
                    Assert.InRange(pixel.Item3, 0, 199);
                    Assert.True(taken.Add(pixel), $"box {i} lies over another");
                }
        var area = boxes.Sum(box => box.Width * box.Height);
        // Boxes that cover 400000 pixels, ten full pages, may take 13.
        Assert.InRange(places.Max(place => place.Page) + 1, 1, (int)Math.Ceiling(area / 40000.0 * 1.3));
    }
}
