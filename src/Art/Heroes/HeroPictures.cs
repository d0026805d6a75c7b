using Marrowgate.Art.Packing;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// Heroes by the number that the hero table holds as their icon: "Hero/Img/7" the large bust, "Hero/HeroImg/Card_1/7" the card,
/// "Hero/HeroImg/Card_2/7" the square one of the hero widget,
/// "Hero/ArmyHead/7" the round head of a troop's leader, "Hero/HeadImg_Min/7" the same face for a player's head frame.
/// Number 0 stands for an unknown one.
/// </summary>
public static class HeroPictures
{
    /// <summary>The heroes of the game, the special cards, and a number beyond them that it names itself.</summary>
    static readonly int[] Numbers = [.. Enumerable.Range(1, 60), 81, 82, 83, 95];
    const int Unknown = 0;
    static readonly int[] Lords = [.. Enumerable.Range(2001, 8)];

    const float Head = 72, BustWidth = 440, BustHeight = 520, BustEyeLine = 200, BustScale = 1.42f;
    /// <summary>Heads are shown up to a third larger than they are painted.</summary>
    const float HeadSharpness = 2;

    public static readonly Bundle[] Bundles =
    [
        new("heroes/heads", nameof(Heroes))
        {
            Pictures = () => [.. Numbers.Append(Unknown).SelectMany(number => new[] { Leader(number), Face(number) })],
            Aliases = () =>
            [
                .. Numbers.Append(Unknown).Select(number => ($"Hero/ArmyHead_Min/{number}", $"Hero/ArmyHead/{number}")),
                .. Numbers.Append(Unknown).Select(number => ($"Hero/HeadImg/{number}", $"Hero/HeadImg_Min/{number}")),
                .. new[] { 15, 25, 42, 16, 43 }.Select((scout, i) => ($"InvestigationPanel/{i + 1}", $"Hero/HeadImg_Min/{scout}")),
            ],
        },
        new("heroes/cards", nameof(Heroes))
        {
            Pictures = () => Numbers.Select(number => Card($"Hero/HeroImg/Card_1/{number}", Cast.Of(number), number, HeroCard.Tall)),
        },
        new("heroes/squares", nameof(Heroes))
        {
            Pictures = () =>
            [
                .. Numbers.Select(number => Card($"Hero/HeroImg/Card_2/{number}", Cast.Of(number), number, HeroCard.Square)),
                .. Enumerable.Range(3, 3).Select(stars => Card($"Hero/Anyone/{stars}", Cast.Faceless(stars), stars, HeroCard.Square)),
            ],
        },
        new("heroes/busts", nameof(Heroes)) { Pictures = () => Numbers.Concat(Lords).Select(Bust) },
    ];

    static Sprite Leader(int number) =>
        new($"Hero/ArmyHead/{number}", Head, Head, 0, 0, 4, (canvas, box) => HeroCard.Round(canvas, Cast.Of(number), box)) { Scale = HeadSharpness };

    static Sprite Face(int number) =>
        new($"Hero/HeadImg_Min/{number}", Head, Head, 0, 0, 0, (canvas, box) => HeroCard.Face(canvas, Cast.Of(number), box)) { Scale = HeadSharpness };

    static Sprite Card(string path, Hero hero, int seed, HeroCard.Format format) =>
        new(path, format.Width, format.Height, 0, 0, 4, (canvas, box) => HeroCard.Paint(canvas, hero, seed, format, box));

    static Sprite Bust(int number) =>
        new($"Hero/Img/{number}", BustWidth, BustHeight, 0, 0, 0, (canvas, box) => Portrait.Bust(canvas, Cast.Of(number), box.MidX, BustEyeLine, BustScale));
}
