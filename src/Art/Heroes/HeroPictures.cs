using Marrowgate.Art.Packing;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// Heroes by the number that the hero table holds as their icon: "Hero/Img/7" the large bust, "Hero/HeroImg/Card_1/7" the card,
/// "Hero/ArmyHead/7" the round head of a troop's leader, "Hero/HeadImg_Min/7" the same face for a player's head frame.
/// Number 0 stands for an unknown one.
/// </summary>
public static class HeroPictures
{
    /// <summary>The heroes of the game, and three numbers beyond them that it names itself.</summary>
    static readonly int[] Numbers = [.. Enumerable.Range(1, 60), 83, 95];
    /// <summary>The lords of the challenge map look like nobody in the player's service.</summary>
    static readonly int[] Lords = [.. Enumerable.Range(2001, 8)];

    const float Head = 72, CardWidth = 150, CardHeight = 210, BustWidth = 440, BustHeight = 520;

    public static readonly Bundle[] Bundles =
    [
        new("heroes/heads", nameof(Heroes))
        {
            Pictures = () => Numbers.SelectMany(number => new[] { Leader(number), Face(number) }).Append(Stranger),
            Aliases = () =>
            [
                .. Numbers.Append(0).Select(number => ($"Hero/ArmyHead_Min/{number}", $"Hero/ArmyHead/{number}")),
                .. Numbers.Select(number => ($"Hero/HeadImg/{number}", $"Hero/HeadImg_Min/{number}")),
                ("Hero/HeadImg_Min/0", Stranger.Name), ("Hero/HeadImg/0", Stranger.Name),
                .. new[] { 15, 25, 42, 16, 43 }.Select((scout, i) => ($"InvestigationPanel/{i + 1}", $"Hero/HeadImg_Min/{scout}")),
            ],
        },
        new("heroes/cards", nameof(Heroes))
        {
            Pictures = () => [.. Numbers.Select(Card), .. Enumerable.Range(3, 3).Select(Anyone)],
            Aliases = () => Numbers.Select(number => ($"Hero/HeroImg/Card_2/{number}", $"Hero/HeroImg/Card_1/{number}")),
        },
        new("heroes/busts", nameof(Heroes)) { Pictures = () => Numbers.Concat(Lords).Select(Bust) },
    ];

    static Sprite Leader(int number) => new($"Hero/ArmyHead/{number}", Head, Head, 0, 0, 4, (canvas, box) => HeroCard.Round(canvas, new Hero(number), box));

    static Sprite Face(int number) => new($"Hero/HeadImg_Min/{number}", Head, Head, 0, 0, 0, (canvas, box) => HeroCard.Face(canvas, new Hero(number), box));

    static Sprite Stranger => new("Hero/ArmyHead/0", Head, Head, 0, 0, 4, HeroCard.Stranger);

    static Sprite Card(int number) => new($"Hero/HeroImg/Card_1/{number}", CardWidth, CardHeight, 0, 0, 4, (canvas, box) => HeroCard.Paint(canvas, new Hero(number), box));

    static Sprite Anyone(int rarity) => new($"Hero/Anyone/{rarity}", CardWidth, CardHeight, 0, 0, 4, (canvas, box) => HeroCard.Anyone(canvas, rarity, box));

    static Sprite Bust(int number) => new($"Hero/Img/{number}", BustWidth, BustHeight, 0, 0, 0, (canvas, box) => Portrait.Bust(canvas, new Hero(number), box.MidX, 212, 1.6f));
}
