/*
 * Draws two tickets and one edict, each a sheet with a symbol that the entry in Family chooses by
 * name. Ticket and Edict lay down the sheet first, then its ruled lines and mark; the edict adds
 * rollers at the end.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Tickets and edicts: what lets you in or gives leave.</summary>
public static class Papers
{
    public static readonly Thing[] Family =
    [
        new("ticket.expedition", pen => Ticket(pen, "mountain", Indigo)),
        new("ticket.luck", pen => Ticket(pen, "star", Parchment)),
        new("edict.union", pen => Edict(pen, "people")),
    ];

    static void Ticket(ThingPen pen, string symbol, Material paper) => pen.Turned(-12, () =>
    {
        pen.Solid("M2,14 H62 V26 A6,6 0 0 0 62,38 V50 H2 V38 A6,6 0 0 0 2,26 Z", paper, 2.5f);
        // Parchment is the light paper, so it gets dark lines and a red mark; other papers get
        // pale ones.
        pen.Line("M49,17 V47", paper == Parchment ? WoodDark : ParchmentLight, 2);
        pen.Line("M9,19 H43 V45 H9 Z", paper.Light, 1.5f);
        pen.Mark(symbol, 26, 32, 27, paper == Parchment ? VermilionMid : Snow);
    });

    static void Edict(ThingPen pen, string symbol)
    {
        pen.Solid("M10,14 H54 V50 H10 Z", Grade.Gold, 2);
        pen.Line("M14,17 H50 M14,47 H50", VermilionMid, 2);
        pen.Mark(symbol, 32, 32, 30, VermilionDark);
        // Rollers go last to hide the sheet's side edges. The thin bar is longer than the thick
        // one, so its ends stick out as knobs.
        foreach (var x in new[] { 8, 56 })
        {
            pen.Bar($"M{x},6 V58", 5, Brass, 1);
            pen.Bar($"M{x},13 V51", 9, Vermilion, 2);
        }
    }
}
