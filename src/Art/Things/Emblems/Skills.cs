/*
 * Makes numbered skill signs by pairing each kind's plate and colour with the words of its symbol
 * list. Family splits the lists and counts from 1, so skill.attack.13 is "sword+flame" because
 * that is the thirteenth word. Paint then lays down a rim, the plate, a main symbol and, after a
 * "+", a smaller one on top.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>A symbol on a plate; colour and outline of the plate say what the skill is for.</summary>
public static class Skills
{
    static readonly (string Name, Material Color, string Plate, string Symbols)[] Kinds =
    [
        ("attack", Vermilion, "M19,1 H45 L63,19 V45 L45,63 H19 L1,45 V19 Z", "sword swords spear axe hammer arrow arrows bow fist bolt flame horse sword+flame arrow+drop siege"),
        ("defence", Indigo, "M32,0 Q46,6 62,6 V32 Q60,53 32,64 Q4,53 2,32 V6 Q18,6 32,0 Z", "shield wall tower gate helmet mountain hand chain wave eye shield+up shield+flame shield+arrow shield+star helmet+horse"),
        ("command", Brass, "M3,3 H61 V61 L46,55 L32,63 L18,55 L3,61 Z", "banner drum horn crown scroll book people scales wind cloud moon sun banner+up horse+wind spears"),
        ("heal", Jade, "M32,1 A31,31 0 0 1 32,63 A31,31 0 0 1 32,1 Z", "heart plus leaf lotus gourd drop pot tree hand+heart heart+up leaf+drop people+plus grain tent bird"),
    ];

    public static readonly Thing[] Family =
    [
        .. from kind in Kinds
           from symbol in kind.Symbols.Split(' ').Select((name, i) => (Name: name, Number: i + 1))
           select new Thing($"skill.{kind.Name}.{symbol.Number}", pen => Paint(pen, kind.Color, kind.Plate, symbol.Name)),
    ];

    static void Paint(ThingPen pen, Material color, string plate, string symbols)
    {
        var (main, second) = (symbols.Split('+')[0], symbols.Split('+').ElementAtOrDefault(1));
        // The same outline is painted twice, full size for the rim and then at 0.87 for the face,
        // so the rim follows whatever shape the plate has.
        pen.Solid(plate, color == Brass ? Lacquer : Grade.Gold, 2);
        pen.Within(32, 32, 0.87f, () => pen.Solid(plate, color, 3));
        // One number serves as both x and y: a lone symbol sits at 32,32 with size 40, a paired
        // one at 28,28 with size 36.
        var (x, size) = second is null ? (32, 40) : (28, 36);
        // Brass is close to the gold used elsewhere for rims and badges, so it switches to a
        // Lacquer rim, an Ink mark and a Vermilion badge.
        if (color == Brass)
            pen.Mark(main, x, x, size, Ink);
        else
            pen.Symbol(main, x, x, size, Porcelain, 1.5f);
        if (second is null)
            return;
        pen.Symbol(second, 46, 46, 23, color == Brass ? Vermilion : Grade.Gold, 1);
    }
}
