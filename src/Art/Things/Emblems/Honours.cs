/*
 * Paints places, union titles, medals, stars and the signs of the peoples. Family builds them all
 * once, and each lambda calls its painter with its own rank, symbol or colour when drawn. The
 * painters work from back to front, so ribbons and wings go first and the plate covers their inner
 * ends. Medals must stay above Family, which reads it during initialisation.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Places, union titles, medals, stars and marks of the peoples.</summary>
public static class Honours
{
    /// <summary>
    /// Ordered by place, so first place takes Grade.Of(4) and third takes Grade.Of(2); Family reads
    /// it with place - 1.
    /// </summary>
    static readonly Grade[] Places = [Grade.Of(4), Grade.Of(3), Grade.Of(2)];

    static readonly (string Name, string Symbol, Material Ribbon)[] Medals =
        [("battle", "swords", Vermilion), ("siege", "tower", Indigo), ("harvest", "grain", Grass), ("friend", "heart", Vermilion)];

    public static readonly Thing[] Family =
    [
        .. Enumerable.Range(1, 3).Select(place => new Thing($"place.{place}", pen => Place(pen, Places[place - 1], place))),
        .. Enumerable.Range(4, 6).Select(title => new Thing($"title.{title}", pen => Title(pen, title - 3))),
        .. Medals.Select(medal => new Thing($"medal.{medal.Name}", pen => Medal(pen, medal.Symbol, medal.Ribbon))),
        new("star.on", pen => pen.Symbol("star", 32, 32, 60, Grade.Gold, 3.5f)),
        new("star.off", pen => pen.Symbol("star", 32, 32, 60, Porcelain.Mix(EarthDark, 0.78f), 3)),
        new("people.human", pen => People(pen, "helmet", Indigo)), new("people.orc", pen => People(pen, "bull", Vermilion)), new("people.elf", pen => People(pen, "leaf", Jade)),
    ];

    /// <summary>The middle stays free for the number.</summary>
    static void Place(ThingPen pen, Grade grade, int place)
    {
        foreach (var side in new[] { 1, -1 })
            pen.Solid(Shapes.Svg("M30,40 L14,66 L12,56 L2,57 L18,32 Z").Mirrored(side, 1, 32, 32), place == 1 ? Vermilion : place == 2 ? Indigo : Jade, 2);
        // Only first place has a crown; the disc painted next covers its lower edge.
        if (place == 1)
            pen.Solid("M14,-2 L23,6 L32,-6 L41,6 L50,-2 L47,14 H17 Z", grade.Body, 2);
        pen.Disc(32, 30, 23, grade.Body, 3.5f);
        // A darker disc without an outline gives the number a calm ground.
        pen.Disc(32, 30, 16.5f, grade.Body.Mix(LacquerDark, 0.55f), 0);
    }

    static void Title(ThingPen pen, int rank)
    {
        var grade = Grade.Of(rank);
        // Ranks 4 to 6 get wings, painted before the shield so that it hides where they join.
        if (rank >= 4)
            foreach (var side in new[] { 1, -1 })
                pen.Solid(Shapes.Svg("M18,44 Q0,40 -2,14 Q8,24 20,24 Z").Mirrored(side, 1, 32, 32), grade.Trim, 2);
        pen.Solid("M13,8 H51 V46 L32,62 L13,46 Z", grade.Body, 3);
        // The highest rank shows a crown in place of bars and returns before the loop.
        if (rank == 6)
        {
            pen.Symbol("crown", 32, 29, 29, Vermilion, 1.5f);
            return;
        }
        // One chevron per rank, each 7 units above the last: at rank 5 the top one has its ends at
        // y 18, still within the shield that begins at y 8.
        for (var bar = 0; bar < rank; bar++)
            pen.Line($"M20,{46 - bar * 7} L32,{54 - bar * 7} L44,{46 - bar * 7}", Ink.Fade(0.85f), 3.8f);
    }

    static void Medal(ThingPen pen, string symbol, Material ribbon)
    {
        pen.Solid("M15,0 H49 V16 L32,28 L15,16 Z", ribbon, 2);
        pen.Flat("M28,1 H36 V25 L32,27 L28,25 Z", ParchmentLight);
        // The disc's upper edge is at y 19, so it covers the ribbon's point at y 28 and the medal
        // seems to hang from it.
        pen.Disc(32, 41, 22, Grade.Gold, 3);
        pen.Disc(32, 41, 16.5f, ribbon, 1.5f);
        pen.Mark(symbol, 32, 41, 23, Snow);
    }

    static void People(ThingPen pen, string symbol, Material color)
    {
        pen.Solid(ThingPen.Diamond(32, 32, 32, 32), Grade.Gold, 2);
        pen.Solid(ThingPen.Diamond(32, 32, 26, 26), color, 2);
        pen.Symbol(symbol, 32, 31, 29, Porcelain, 1);
    }
}
