/*
 * Lays out numbered hero and lord pictures in a grid on one sheet, a scene for each picture
 * folder. Show turns each number into a sprite path, so a number must match a picture's name in
 * the folder.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>The painted heroes side by side: no two may be mistaken, and the rarest must stand out.</summary>
sealed class PortraitScenes : Scenes
{
    static readonly int[] Sixty = [.. Enumerable.Range(1, 60)];

    public override IEnumerable<GalleryScene> All =>
    [
        Screen("portraits-cards", () => Show("Hero/HeroImg/Card_1", Sixty, new(98, 137))),
        Screen("portraits-squares", () => Show("Hero/HeroImg/Card_2", Sixty, new(112))),
        Screen("portraits-heads", () => Show("Hero/ArmyHead", [.. Sixty, 81, 82, 83, 0], new(96))),
        Screen("portraits-full-size", () => Show("Hero/HeroImg/Card_1", [18, 50, 56, 26, 12, 10, 58, 6, 43, 1], new(230, 322))),
        Screen("portraits-lords", () => Show("Hero/Img", [.. Enumerable.Range(2001, 8)], new(286, 338))),
    ];

    static void Show(string folder, int[] numbers, Vector2 size)
    {
        // The sheet bounds the cell sizes: twelve cards of 98 with gaps of 4 take 1220 of the 1240
        // across, and five rows of 137 take 701 of the 704 down.
        var sheet = new Node("Sheet", Stage.Find("Canvas/Panel")) { Size = new(1240, 704) };
        var grid = sheet.Add<Grid>();
        (grid.Cell, grid.Gap) = (size, new(4));
        foreach (int number in numbers)
            new Node($"{number}", sheet).Add<Image>().Sprite = $"{folder}/{number}";
    }
}
