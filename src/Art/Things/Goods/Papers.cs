using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Keys, tickets and edicts: what opens a door, lets you in or gives leave.</summary>
public static class Papers
{
    static readonly (string Name, string Symbol, Material Paper)[] Tickets =
        [("arena", "swords", Vermilion), ("dungeon", "gate", Jade), ("expedition", "mountain", Indigo), ("siege", "tower", Wood), ("trade", "cart", Brass), ("luck", "star", Parchment)];

    static readonly (string Name, string Symbol)[] Edicts =
        [("rename", "brush"), ("builders", "hammer"), ("march", "banner"), ("union", "people"), ("mercy", "heart"), ("skin", "house")];

    public static readonly Thing[] Family =
    [
        .. Grade.All.Select(grade => new Thing($"key.{grade.Number}", pen => Key(pen, grade))),
        .. Tickets.Select(ticket => new Thing($"ticket.{ticket.Name}", pen => Ticket(pen, ticket.Symbol, ticket.Paper))),
        .. Edicts.Select(edict => new Thing($"edict.{edict.Name}", pen => Edict(pen, edict.Symbol))),
    ];

    static void Key(ThingPen pen, Grade grade)
    {
        if (grade.Number == 6)
            pen.Halo(BrassLight);
        pen.Turned(-45, () =>
        {
            pen.Solid(Shapes.Svg("M28,22 H36 V70 H28 Z M36,50 H49 V58 H43 V62 H49 V69 H36 Z"), grade.Body, 2);
            if (grade.Number >= 3)
                pen.Solid("M23,28 H41 V34 H23 Z", grade.Trim, 1);
            pen.Solid(Bow(grade.Number).Op(Shapes.Disc(32, 10, 6.5f), SKPathOp.Difference), grade.Body, 3);
            if (grade.Number >= 4)
                pen.Gem(32, 10, 7.5f, grade.Gem);
        });
    }

    static SKPath Bow(int grade) => grade switch
    {
        <= 2 => Shapes.Disc(32, 10, 15),
        <= 4 => Shapes.Disc(32, 0, 10).Op(Shapes.Disc(21, 14, 10), SKPathOp.Union).Op(Shapes.Disc(43, 14, 10), SKPathOp.Union).Op(Shapes.Disc(32, 10, 11), SKPathOp.Union),
        _ => Shapes.Svg("M32,-14 L39,-4 L55,-9 L50,8 L56,22 L40,25 H24 L8,22 L14,8 L9,-9 L25,-4 Z"),
    };

    static void Ticket(ThingPen pen, string symbol, Material paper) => pen.Turned(-12, () =>
    {
        pen.Solid("M2,14 H62 V26 A6,6 0 0 0 62,38 V50 H2 V38 A6,6 0 0 0 2,26 Z", paper, 2.5f);
        pen.Line("M49,17 V47", paper == Parchment || paper == Brass ? WoodDark : ParchmentLight, 2);
        pen.Line("M9,19 H43 V45 H9 Z", paper.Light, 1.5f);
        pen.Mark(symbol, 26, 32, 27, paper == Parchment ? VermilionMid : paper == Brass ? Ink : Snow);
    });

    static void Edict(ThingPen pen, string symbol)
    {
        pen.Solid("M10,14 H54 V50 H10 Z", Grade.Gold, 2);
        pen.Line("M14,17 H50 M14,47 H50", VermilionMid, 2);
        pen.Mark(symbol, 32, 32, 30, VermilionDark);
        foreach (var x in new[] { 8, 56 })
        {
            pen.Bar($"M{x},6 V58", 5, Brass, 1);
            pen.Bar($"M{x},13 V51", 9, Vermilion, 2);
        }
    }
}
