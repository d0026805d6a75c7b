using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Scrolls call heroes; shards of a name plate add up to one.</summary>
public static class Recruiting
{
    static readonly (string Name, string Symbol)[] Races = [("human", "helmet"), ("orc", "bull"), ("elf", "leaf")];

    public static readonly Thing[] Family =
    [
        .. Enumerable.Range(1, 3).Select(grade => new Thing($"recruit.{grade}", pen => Scroll(pen, grade))),
        .. from race in Races from grade in Enumerable.Range(1, 5) select new Thing($"shard.{race.Name}.{grade}", pen => Shard(pen, race.Symbol, Grade.Of(grade))),
    ];

    static void Scroll(ThingPen pen, int grade)
    {
        if (grade == 3)
            pen.Halo(BrassLight);
        Material cloth = grade switch { 1 => Indigo, 2 => Vermilion, _ => Grade.Gold };
        pen.Solid("M10,8 H54 V56 H10 Z", cloth, 2);
        pen.Solid("M15,8 H49 V56 H15 Z", Parchment, 1);
        pen.Mark("person", 32, 32, 31, grade == 3 ? VermilionMid : WoodDark);
        foreach (var y in new[] { 8, 56 })
        {
            pen.Bar($"M5,{y} H59", 6, grade == 1 ? Wood : Grade.Gold, 1.5f);
            pen.Bar($"M11,{y} H53", 10, cloth, 2);
        }
    }

    static void Shard(ThingPen pen, string symbol, Grade grade)
    {
        pen.Solid("M12,5 H48 L55,12 V30 L46,35 L53,43 L42,50 L45,60 H12 L5,53 V12 Z", grade.Body, 3);
        pen.Line("M50,14 V27 M40,55 H14 L10,51 V14 L14,10 H46", grade.Body.Shade, 2);
        pen.Mark(symbol, 28, 32, 33, Ink.Fade(0.85f));
        if (grade.Number >= 4)
            pen.Gem(45, 14, 6.5f, grade.Gem);
    }
}
