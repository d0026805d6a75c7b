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
    /// <summary>The heroes of the game, and numbers beyond them that it names itself. The faceless guest stands for anybody.</summary>
    static readonly int[] Numbers = [.. Enumerable.Range(1, 60), Persuader, DrillMaster, 95];
    const int Faceless = 81, Persuader = 82, DrillMaster = 83;
    static readonly int[] Lords = [.. Enumerable.Range(2001, 8)];

    const float Head = 72, BustWidth = 440, BustHeight = 520, BustEyeLine = 200, BustScale = 1.44f;

    public static readonly Bundle[] Bundles =
    [
        new("heroes/heads", nameof(Heroes))
        {
            Pictures = () => [.. Numbers.SelectMany(number => new[] { Leader(number), Face(number) }), Stranger],
            Aliases = () =>
            [
                .. Numbers.Select(number => ($"Hero/ArmyHead_Min/{number}", $"Hero/ArmyHead/{number}")),
                .. Numbers.Select(number => ($"Hero/HeadImg/{number}", $"Hero/HeadImg_Min/{number}")),
                .. from number in new[] { 0, Faceless } from folder in new[] { "ArmyHead", "ArmyHead_Min", "HeadImg", "HeadImg_Min" }
                   let path = $"Hero/{folder}/{number}" where path != Stranger.Name select (path, Stranger.Name),
                .. new[] { 15, 25, 42, 16, 43 }.Select((scout, i) => ($"InvestigationPanel/{i + 1}", $"Hero/HeadImg_Min/{scout}")),
            ],
        },
        new("heroes/cards", nameof(Heroes))
        {
            Pictures = () =>
            [
                .. Numbers.Select(number => Card($"Hero/HeroImg/Card_1/{number}", number, HeroCard.Tall)),
                .. Enumerable.Range(3, 3).Select(stars => Anyone($"Hero/Anyone/{stars}", stars, HeroCard.Tall)),
            ],
            Aliases = () => [($"Hero/HeroImg/Card_1/{Faceless}", "Hero/Anyone/5")],
        },
        new("heroes/squares", nameof(Heroes))
        {
            Pictures = () =>
            [
                .. Numbers.Select(number => Card($"Hero/HeroImg/Card_2/{number}", number, HeroCard.Square)),
                Anyone($"Hero/HeroImg/Card_2/{Faceless}", 5, HeroCard.Square),
            ],
        },
        new("heroes/busts", nameof(Heroes)) { Pictures = () => [.. Numbers.Concat(Lords).Select(Bust), FacelessBust] },
    ];

    static Sprite Leader(int number) => new($"Hero/ArmyHead/{number}", Head, Head, 0, 0, 4, (canvas, box) => HeroCard.Round(canvas, Cast.Of(number), box));

    static Sprite Face(int number) => new($"Hero/HeadImg_Min/{number}", Head, Head, 0, 0, 0, (canvas, box) => HeroCard.Face(canvas, Cast.Of(number), box));

    static Sprite Stranger => new("Hero/ArmyHead/0", Head, Head, 0, 0, 4, HeroCard.Stranger);

    static Sprite Card(string path, int number, HeroCard.Format format) =>
        new(path, format.Width, format.Height, 0, 0, 4, (canvas, box) => HeroCard.Paint(canvas, Cast.Of(number), number, format, box));

    static Sprite Anyone(string path, int stars, HeroCard.Format format) =>
        new(path, format.Width, format.Height, 0, 0, 4, (canvas, box) => HeroCard.Anyone(canvas, stars, format, box));

    static Sprite Bust(int number) => new($"Hero/Img/{number}", BustWidth, BustHeight, 0, 0, 0, (canvas, box) => Portrait.Bust(canvas, Cast.Of(number), box.MidX, BustEyeLine, BustScale));

    static Sprite FacelessBust => new($"Hero/Img/{Faceless}", BustWidth, BustHeight, 0, 0, 0, (canvas, box) => HeroCard.Shadow(new Brush(canvas), box.MidX, BustEyeLine, BustScale, Rarity[4]));
}
