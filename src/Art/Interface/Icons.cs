using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

/// <summary>Paints parts of one icon on a 64-unit square. Parts are turned before they are lit, so light stays at the upper left.</summary>
public sealed class IconPen(SKCanvas canvas, float outline)
{
    public float Turn { get; set; }

    public void Solid(string shape, Material material, float bevel = 2) => Solid(Shapes.Svg(shape), material, bevel);

    public void Solid(SKPath shape, Material material, float bevel = 2) => canvas.Solid(Placed(shape), material, outline, bevel);

    public void Bar(string line, float width, Material material, float bevel = 1.5f) =>
        Solid(Shapes.Svg(line).Stroked(width), material, bevel);

    public void Disc(float x, float y, float radius, Material material, float bevel = 2) => Solid(Shapes.Disc(x, y, radius), material, bevel);

    public void Flat(string shape, SKColor color) => canvas.Fill(Placed(Shapes.Svg(shape)), color);

    public void Dot(float x, float y, float radius, SKColor color) => canvas.Fill(Placed(Shapes.Disc(x, y, radius)), color);

    public void Line(string line, SKColor color, float width = 2) => canvas.Line(Placed(Shapes.Svg(line)), color, width);

    SKPath Placed(SKPath shape) => Turn == 0 ? shape : shape.Turned(Turn, 32, 32);
}

public static class Icons
{
    static readonly Material Glass = new(Snow, Snow.Mix(Water, 0.3f), Snow.Mix(Water, 0.6f));
    static readonly Material Iron = Steel.Mix(IndigoMid, 0.35f);
    static readonly Material Cloth = new(ParchmentDark, EarthLight, EarthDark);

    public static readonly Dictionary<string, Action<IconPen>> All = new()
    {
        ["food"] = Food, ["wood"] = Logs, ["stone"] = Boulder, ["iron"] = Ingots,
        ["coin"] = Coin, ["ruby"] = Ruby, ["stamina"] = Stamina, ["speedup"] = Hourglass,
        ["hammer"] = Hammer, ["sword"] = Sword, ["bow"] = Bow, ["spear"] = Spear,
        ["horse"] = Horse, ["siege"] = Catapult, ["shield"] = Shield, ["helmet"] = Helmet,
        ["scroll"] = Scroll, ["book"] = Book, ["mail"] = Mail, ["chat"] = Chat,
        ["bag"] = Bag, ["banner"] = Banner, ["map"] = Map, ["city"] = City,
        ["field"] = Field, ["gift"] = Gift, ["shop"] = Shop, ["crown"] = Crown,
        ["tasks"] = Tasks, ["trophy"] = Trophy, ["lantern"] = Lantern, ["clock"] = Clock,
        ["gear"] = Gear, ["lock"] = Lock, ["search"] = Search, ["share"] = Share,
        ["eye"] = Eye, ["heart"] = Heart, ["skull"] = Skull, ["info"] = Info,
        ["plus"] = pen => pen.Bar("M32,12 V52 M12,32 H52", 13, Jade), ["minus"] = pen => pen.Bar("M12,32 H52", 13, Vermilion),
        ["check"] = pen => pen.Bar("M12,34 L26,48 L52,16", 11, Jade), ["cross"] = pen => pen.Bar("M15,15 L49,49 M49,15 L15,49", 11, Vermilion),
        ["left"] = pen => Arrow(pen, 180), ["right"] = pen => Arrow(pen, 0), ["up"] = pen => Arrow(pen, -90), ["down"] = pen => Arrow(pen, 90),
        ["boots"] = Boots, ["gauntlet"] = Gauntlet, ["token"] = Token,
    };

    /// <summary>As pictures: "icon/sword" and so on, 64 units wide.</summary>
    public static IEnumerable<Sprite> Sprites => All.Keys.Select(name =>
        new Sprite($"icon/{name}", 64, 64, 0, 0, 6, (canvas, box) => Draw(canvas, name, box.MidX, box.MidY, 64)));

    /// <summary>Paints an icon at any size; the outline never gets thinner than one pixel.</summary>
    public static void Draw(SKCanvas canvas, string name, float centerX, float centerY, float size, float opacity = 1)
    {
        canvas.Save();
        canvas.Translate(centerX - size / 2, centerY - size / 2);
        canvas.Scale(size / 64);
        using var layer = Surface.Paint(Ink.Fade(opacity));
        layer.ImageFilter = SKImageFilter.CreateDropShadow(1.2f, 2.2f, 1.2f, 1.2f, Ink.Fade(0.5f));
        canvas.SaveLayer(layer);
        All[name](new IconPen(canvas, Math.Max(1.2f, 64 / size)));
        canvas.Restore();
        canvas.Restore();
    }

    static void Food(IconPen pen)
    {
        pen.Bar("M38,28 L56,6 M44,30 L61,11", 3.2f, Brass, 1);
        pen.Solid("M11,34 Q13,14 32,13 Q51,14 53,34 Z", Porcelain, 3);
        pen.Line("M22,24 L25,22 M31,19 L34,20 M40,25 L42,23 M30,27 L33,26", EarthLight);
        pen.Solid("M6,31 H58 Q57,48 43,53 V58 H21 V53 Q7,48 6,31 Z", Vermilion, 3);
        pen.Line("M10.5,39 Q32,42 53.5,39", BrassLight, 2.5f);
    }

    static void Logs(IconPen pen)
    {
        foreach (var (x, y) in new[] { (14, 8), (4, 25), (16, 42) })
        {
            pen.Solid(Shapes.Rounded(Shapes.Box(x, y, 44, 17), 8), Wood, 2.5f);
            pen.Line(FormattableString.Invariant($"M{x + 22},{y + 6} H{x + 36} M{x + 19},{y + 11} H{x + 29}"), WoodDark, 1.5f);
            pen.Solid(Shapes.Rounded(Shapes.Box(x, y, 14, 17), 7.5f), new(ParchmentLight, ParchmentDark, EarthLight), 1.5f);
            pen.Dot(x + 7, y + 8.5f, 2.6f, WoodLight);
        }
    }

    static void Boulder(IconPen pen)
    {
        pen.Solid("M5,48 L11,26 L27,9 L46,13 L58,34 L55,52 L38,58 L14,57 Z", Stone, 0);
        pen.Flat("M11,26 L27,9 L46,13 L34,28 L18,34 Z", Stone.Light);
        pen.Flat("M34,28 L46,13 L58,34 L55,52 L42,46 Z", Stone.Shade);
        pen.Flat("M18,34 L34,28 L42,46 L38,58 L14,57 Z", Stone.Base);
        pen.Line("M18,34 L34,28 L42,46", Snow.Fade(0.5f), 1.5f);
    }

    static void Ingots(IconPen pen)
    {
        foreach (var (x, y) in new[] { (2, 36), (31, 36), (16.5f, 13) })
        {
            pen.Solid(FormattableString.Invariant($"M{x + 6},{y} H{x + 25} L{x + 31},{y + 21} H{x} Z"), Iron, 0);
            pen.Flat(FormattableString.Invariant($"M{x + 6},{y} H{x + 25} L{x + 27},{y + 7} H{x + 4} Z"), Steel.Light);
            pen.Flat(FormattableString.Invariant($"M{x + 27},{y + 7} L{x + 31},{y + 21} H{x + 25} L{x + 22},{y + 7} Z"), Iron.Shade);
        }
    }

    static void Coin(IconPen pen)
    {
        pen.Disc(32, 32, 27, Brass, 3);
        pen.Line("M32,10 A22,22 0 1 1 31.9,10", BrassDark, 1.8f);
        pen.Solid("M23,23 H41 V41 H23 Z", Lacquer, 0);
        pen.Line("M23,23 H41 V41 H23 Z", BrassLight, 2);
        pen.Line("M32,14 V18 M32,46 V50 M14,32 H18 M46,32 H50", BrassDark, 3);
    }

    static void Ruby(IconPen pen)
    {
        pen.Solid("M17,9 H47 L60,26 L32,58 L4,26 Z", Vermilion, 0);
        pen.Flat("M17,9 L22,26 H4 Z", VermilionLight);
        pen.Flat("M17,9 H47 L42,26 H22 Z", VermilionLight.Mix(Snow, 0.45f));
        pen.Flat("M47,9 L60,26 H42 Z", VermilionMid);
        pen.Flat("M4,26 H22 L32,58 Z", VermilionMid);
        pen.Flat("M22,26 H42 L32,58 Z", VermilionLight);
        pen.Flat("M42,26 H60 L32,58 Z", VermilionDark);
    }

    static void Stamina(IconPen pen) => pen.Solid("M37,3 L10,36 H27 L20,61 L54,25 H36 L46,3 Z", Jade, 3);

    static void Hourglass(IconPen pen)
    {
        pen.Solid("M16,10 H48 Q48,26 36.5,32 Q48,38 48,54 H16 Q16,38 27.5,32 Q16,26 16,10 Z", Glass);
        pen.Flat("M20,21 H44 Q40,28 32,32 Q24,28 20,21 Z", BrassMid);
        pen.Flat("M19,54 Q23,41 32,40 Q41,41 45,54 Z", BrassMid);
        pen.Line("M32,30 V42", BrassMid, 2.5f);
        pen.Bar("M13,9 H51", 9, Vermilion, 2);
        pen.Bar("M13,55 H51", 9, Vermilion, 2);
    }

    static void Hammer(IconPen pen)
    {
        pen.Turn = 40;
        pen.Solid("M27,20 H37 V64 Q32,68 27,64 Z", Wood);
        pen.Solid("M27,50 H37 V55 H27 Z", Brass, 1);
        pen.Solid("M14,7 H50 V24 H14 Z", Steel, 3);
        pen.Solid("M5,3 H16 V28 H5 Z", Iron, 2);
        pen.Solid("M48,3 H59 V28 H48 Z", Iron, 2);
    }

    static void Sword(IconPen pen)
    {
        pen.Turn = 45;
        pen.Solid("M32,-8 L39,3 V44 H25 V3 Z", Steel, 0);
        pen.Flat("M32,-8 L39,3 V44 H32 Z", Steel.Shade);
        pen.Flat("M32,-8 V44 H25 V3 Z", Steel.Light);
        pen.Solid("M28,48 H36 V62 H28 Z", Vermilion);
        pen.Solid("M15,42 Q32,47 49,42 V49 Q32,54 15,49 Z", Brass);
        pen.Disc(32, 65, 5.5f, Brass);
    }

    static void Bow(IconPen pen)
    {
        pen.Turn = -45;
        pen.Line("M23,2 L12,32 L23,62", Ink, 4);
        pen.Line("M23,2 L12,32 L23,62", ParchmentLight, 2);
        pen.Bar("M22,2 C36,7 45,20 45,32 C45,44 36,57 22,62", 6.5f, Wood, 2);
        pen.Bar("M44.3,26 Q45.3,32 44.3,38", 9, Vermilion, 1.5f);
        pen.Bar("M11,32 H56", 3.6f, Brass, 1);
        pen.Solid("M67,32 L53,39 V25 Z", Steel);
    }

    static void Spear(IconPen pen)
    {
        pen.Turn = 45;
        pen.Solid("M29.5,10 H34.5 V74 H29.5 Z", Wood, 1.5f);
        pen.Solid("M27,16 H37 Q45,28 43,38 L37,32 L32,40 L27,32 L21,38 Q19,28 27,16 Z", Vermilion);
        pen.Solid("M32,-12 L42,5 L36,18 H28 L22,5 Z", Steel, 0);
        pen.Flat("M32,-12 L42,5 L36,18 H32 Z", Steel.Shade);
        pen.Solid("M26,15 H38 V20 H26 Z", Brass, 1);
    }

    static void Horse(IconPen pen)
    {
        pen.Solid("M34,6 L41,2 L43,9 Q60,18 59,60 H44 Z", Lacquer.Mix(WoodDark, 0.3f), 2);
        pen.Solid("M20,60 Q21,48 33,39 Q25,39 20,44 Q13,50 7,44 Q4,39 9,32 L21,15 Q25,9 32,8 L35,2 L40,10 Q52,24 50,60 Z", Wood.Mix(BrassMid, 0.25f), 3);
        pen.Dot(26.5f, 21, 2.8f, Ink);
        pen.Dot(10.5f, 39, 1.7f, Ink);
        pen.Line("M18,22 L28,37 M28,37 Q38,30 40,13", VermilionMid, 3);
        pen.Dot(28, 36, 3.2f, BrassLight);
    }

    static void Catapult(IconPen pen)
    {
        pen.Bar("M8,42 L46,12", 6, Wood);
        pen.Disc(49, 12, 10.5f, Stone, 3);
        pen.Solid("M22,46 L31,20 H38 L48,46 H41 L34.5,29 L29,46 Z", Brass);
        pen.Solid("M3,42 H61 V50 H3 Z", Wood);
        foreach (var x in new[] { 15, 49 })
        {
            pen.Disc(x, 52, 10, Wood.Mix(BrassMid, 0.25f));
            pen.Dot(x, 52, 4, LacquerDark);
        }
    }

    static void Shield(IconPen pen)
    {
        pen.Solid("M32,3 Q44,10 57,10 V30 Q55,50 32,61 Q9,50 7,30 V10 Q20,10 32,3 Z", Brass, 2);
        pen.Solid("M32,11 Q41,16 50,16.5 V30 Q48,45 32,53.5 Q16,45 14,30 V16.5 Q23,16 32,11 Z", Indigo, 2.5f);
        pen.Solid("M32,17 L44,31 L32,45 L20,31 Z", Vermilion, 1.5f);
        pen.Disc(32, 31, 6.5f, Brass, 1.5f);
    }

    static void Helmet(IconPen pen)
    {
        pen.Solid("M12,36 H52 L59,56 Q52,61 43,61 L40,44 H24 L21,61 Q12,61 5,56 Z", Vermilion, 2.5f);
        pen.Line("M9,49 Q15,52 22,52 M55,49 Q49,52 42,52", VermilionDark, 2.5f);
        pen.Solid("M11,38 Q10,15 32,12 Q54,15 53,38 Z", Steel, 3);
        pen.Line("M23,15 Q18,25 19,36 M41,15 Q46,25 45,36", Steel.Shade, 2);
        pen.Solid("M7,34 Q32,27 57,34 V42 Q32,35 7,42 Z", Brass);
        pen.Solid("M32,23 L38,32 L32,41 L26,32 Z", Jade, 1.5f);
        pen.Solid("M30,8 Q40,-2 52,5 Q57,11 54,20 Q46,9 34,12 Z", Vermilion);
        pen.Bar("M32,3 V13", 5, Brass, 1);
    }

    static void Scroll(IconPen pen)
    {
        pen.Solid("M13,10 H51 V54 H13 Z", Parchment, 2);
        pen.Line("M20,22 H44 M20,29 H44 M20,36 H33", WoodDark, 2.5f);
        pen.Disc(41, 41, 6, Vermilion, 1.5f);
        foreach (var y in new[] { 9, 55 })
        {
            pen.Bar($"M6,{y} H58", 6, Brass, 1.5f);
            pen.Bar($"M13,{y} H51", 9, Wood);
        }
    }

    static void Book(IconPen pen)
    {
        pen.Solid("M14,9 H56 V60 H14 Z", Parchment, 1);
        pen.Line("M54,14 V58 M51,59 H18", EarthDark, 1.5f);
        pen.Solid("M8,4 H50 V54 H8 Z", Indigo, 2.5f);
        pen.Line("M16,5 V53 M9,14 H16 M9,24 H16 M9,34 H16 M9,44 H16", ParchmentLight, 1.8f);
        pen.Solid("M26,11 H42 V36 H26 Z", Parchment, 1);
        pen.Line("M34,17 V30", WoodDark, 3);
    }

    static void Mail(IconPen pen)
    {
        pen.Solid("M4,12 H60 V54 H4 Z", Parchment, 2.5f);
        pen.Line("M5,53 L25,33 M59,53 L39,33", EarthDark, 1.8f);
        pen.Solid("M4,12 H60 L35,37 Q32,40 29,37 Z", new(Snow, ParchmentLight, ParchmentDark), 2);
        pen.Disc(32, 36, 8.5f, Vermilion);
        pen.Flat("M32,31 L37,36 L32,41 L27,36 Z", BrassLight);
    }

    static void Chat(IconPen pen)
    {
        pen.Solid("M10,7 H54 Q61,7 61,14 V38 Q61,45 54,45 H31 L15,59 V45 H10 Q3,45 3,38 V14 Q3,7 10,7 Z", Porcelain, 2.5f);
        foreach (var x in new[] { 18, 32, 46 }) pen.Dot(x, 26, 4.4f, JadeDark);
    }

    static void Bag(IconPen pen)
    {
        pen.Solid("M17,5 Q25,11 32,6 Q39,11 47,5 L42,21 H22 Z", Cloth);
        pen.Solid("M22,20 H42 Q60,34 58,50 Q57,60 46,60 H18 Q7,60 6,50 Q4,34 22,20 Z", Cloth, 3.5f);
        pen.Bar("M21,20.5 H43", 6, Vermilion, 1.5f);
        pen.Disc(32, 42, 10, Brass);
        pen.Flat("M28.5,38.5 H35.5 V45.5 H28.5 Z", LacquerDark);
    }

    static void Banner(IconPen pen)
    {
        pen.Bar("M12,6 V60", 5, Wood);
        pen.Solid("M14,9 H58 V50 L47,43 L36,52 L25,43 L14,50 Z", Vermilion, 3);
        pen.Disc(36, 26, 10, Brass);
        pen.Dot(36, 26, 5, VermilionDark);
        pen.Bar("M8,8 H60", 4.5f, Brass, 1);
    }

    static void Map(IconPen pen)
    {
        pen.Solid("M4,15 L22,8 L42,15 L60,8 V49 L42,56 L22,49 L4,56 Z", Parchment, 0);
        pen.Flat("M22,8 L42,15 V56 L22,49 Z", ParchmentDark);
        pen.Flat("M4,34 Q13,26 22,32 V42 Q12,36 4,44 Z M22,32 Q34,42 42,34 V44 Q32,50 22,42 Z M42,34 Q50,26 60,32 V41 Q50,36 42,44 Z", Water);
        pen.Flat("M8,25 L14,15 L20,25 Z", GrassDark);
        pen.Line("M46,16 L54,24 M54,16 L46,24", VermilionMid, 4);
    }

    static void City(IconPen pen)
    {
        pen.Solid("M7,38 H57 V60 H7 Z", Stone);
        pen.Solid("M24,60 V51 A8,8 0 0 1 40,51 V60 Z", Lacquer, 0);
        pen.Solid("M17,16 H47 V30 H17 Z", Vermilion, 1);
        pen.Line("M27,18 V28 M37,18 V28", BrassLight, 2.5f);
        pen.Solid("M1,31 Q12,30 17,23 H47 Q52,30 63,31 L59,39 H5 Z", Jade);
        pen.Solid("M9,13 Q19,12 24,3 H40 Q45,12 55,13 L51,20 H13 Z", Jade);
    }

    static void Field(IconPen pen)
    {
        pen.Solid("M22,52 L41,11 L61,52 Z", Stone, 0);
        pen.Flat("M41,11 L61,52 H44 L37,34 Z", Stone.Shade);
        pen.Flat("M41,11 L49,27 L44,24 L40,30 L36,24 L33,28 Z", Snow);
        pen.Solid("M3,60 Q4,46 18,45 Q36,42 61,51 V60 Z", Grass);
        pen.Bar("M17,42 V54", 5, Wood, 1);
        pen.Solid("M17,14 L31,42 H3 Z", Jade, 3);
    }

    static void Gift(IconPen pen)
    {
        pen.Solid("M32,19 Q12,20 14,9 Q20,0 32,19 Q44,0 50,9 Q52,20 32,19 Z", Brass);
        pen.Solid("M9,28 H55 V60 H9 Z", Vermilion, 2.5f);
        pen.Solid("M4,18 H60 V31 H4 Z", Vermilion.Mix(VermilionLight, 0.35f));
        pen.Solid("M27,18 H37 V60 H27 Z", Brass, 1.5f);
    }

    static void Shop(IconPen pen)
    {
        pen.Solid("M9,26 H55 V60 H9 Z", Wood);
        pen.Solid("M15,34 H49 V47 H15 Z", Lacquer, 0);
        pen.Dot(24, 43, 5, BrassMid);
        pen.Dot(38, 43, 5, VermilionLight);
        pen.Bar("M12,48 H52", 5, Brass, 1);
        pen.Solid("M10,5 H54 L62,27 A7.5,7.5 0 0 1 47,27 A7.5,7.5 0 0 1 32,27 A7.5,7.5 0 0 1 17,27 A7.5,7.5 0 0 1 2,27 Z", Porcelain);
        pen.Flat("M10,5 H21 L17,27 A7.5,7.5 0 0 1 2,27 Z M32,5 H43 L47,27 A7.5,7.5 0 0 1 32,27 Z", VermilionMid);
    }

    static void Crown(IconPen pen)
    {
        pen.Solid("M5,17 L19,30 L32,8 L45,30 L59,17 L53,48 H11 Z", Brass, 3);
        pen.Solid("M10,45 H54 V56 H10 Z", Brass);
        foreach (var (x, y) in new[] { (5, 16), (32, 8), (59, 16) }) pen.Disc(x, y, 4.5f, Brass, 1.5f);
        pen.Solid("M32,31 L38,38 L32,45 L26,38 Z", Vermilion, 1.5f);
    }

    static void Tasks(IconPen pen)
    {
        pen.Solid("M9,9 H55 V60 H9 Z", Parchment, 2.5f);
        pen.Solid("M22,4 H42 V14 H22 Z", Brass);
        foreach (var y in new[] { 25, 38, 51 })
        {
            pen.Line($"M32,{y} H48", WoodDark, 3.2f);
            pen.Line($"M15,{y} L19,{y + 4} L26,{y - 5}", y == 51 ? EarthLight : JadeMid, 4);
        }
    }

    static void Trophy(IconPen pen)
    {
        pen.Bar("M18,12 H7 Q7,30 22,32 M46,12 H57 Q57,30 42,32", 4.5f, Brass);
        pen.Solid("M28,38 H36 V50 H28 Z", Brass);
        pen.Solid("M15,5 H49 V22 Q49,41 32,43 Q15,41 15,22 Z", Brass, 3.5f);
        pen.Solid("M17,49 H47 L50,60 H14 Z", Vermilion);
    }

    static void Lantern(IconPen pen)
    {
        pen.Line("M32,2 V10", Ink, 4);
        pen.Line("M32,48 V62 M27,50 V59 M37,50 V59", BrassMid, 3);
        pen.Solid("M22,12 H42 Q58,17 58,30 Q58,43 42,48 H22 Q6,43 6,30 Q6,17 22,12 Z", Vermilion, 3.5f);
        pen.Line("M25,13 Q16,30 25,47 M39,13 Q48,30 39,47", VermilionDark, 2);
        pen.Solid("M21,7 H43 V14 H21 Z", Brass, 1.5f);
        pen.Solid("M21,46 H43 V52 H21 Z", Brass, 1.5f);
        pen.Flat("M32,22 L39,30 L32,38 L25,30 Z", BrassLight);
    }

    static void Clock(IconPen pen)
    {
        pen.Disc(32, 32, 28, Brass, 3);
        pen.Disc(32, 32, 21, Parchment, 1.5f);
        pen.Line("M32,14 V17 M32,47 V50 M14,32 H17 M47,32 H50", WoodDark, 2.5f);
        pen.Line("M32,20 V32 L41,37", Ink, 4);
    }

    static void Gear(IconPen pen)
    {
        var wheel = Shapes.Disc(32, 32, 21);
        for (var tooth = 0; tooth < 8; tooth++)
            wheel = wheel.Op(Shapes.Svg("M26,3 H38 L40,16 H24 Z").Turned(tooth * 45, 32, 32), SKPathOp.Union);
        pen.Solid(wheel.Op(Shapes.Disc(32, 32, 9), SKPathOp.Difference), Steel, 2.5f);
    }

    static void Lock(IconPen pen)
    {
        pen.Bar("M19,32 V20 A13,13 0 0 1 45,20 V32", 7, Steel);
        pen.Solid(Shapes.Rounded(Shapes.Box(8, 28, 48, 32), 5), Brass, 3);
        pen.Flat("M32,36 A5.5,5.5 0 0 1 35,46 L37,53 H27 L29,46 A5.5,5.5 0 0 1 32,36 Z", Ink);
    }

    static void Search(IconPen pen)
    {
        pen.Bar("M41,41 L56,56", 10, Wood, 2.5f);
        pen.Disc(26, 26, 22, Brass, 2.5f);
        pen.Disc(26, 26, 15.5f, Glass, 0);
        pen.Line("M17,25 Q18,17 26,16", Snow, 3.5f);
    }

    static void Share(IconPen pen)
    {
        pen.Bar("M48,14 L16,32 L48,50", 6, Brass);
        foreach (var (x, y) in new[] { (49, 13), (14, 32), (49, 51) }) pen.Disc(x, y, 10.5f, Jade, 2.5f);
    }

    static void Eye(IconPen pen)
    {
        pen.Solid("M2,32 Q32,-2 62,32 Q32,66 2,32 Z", Porcelain, 2.5f);
        pen.Disc(32, 32, 13.5f, Jade);
        pen.Dot(32, 32, 6.5f, Ink);
        pen.Dot(28, 27.5f, 3, Snow);
    }

    static void Heart(IconPen pen)
    {
        pen.Solid("M32,59 Q4,38 4,21 A14.5,14.5 0 0 1 32,16 A14.5,14.5 0 0 1 60,21 Q60,38 32,59 Z", Vermilion, 3.5f);
        pen.Line("M12,22 Q13,14 20,13", VermilionLight.Mix(Snow, 0.6f), 3.5f);
    }

    static void Skull(IconPen pen)
    {
        pen.Solid("M32,4 Q58,4 58,30 Q58,41 48,45 V58 H16 V45 Q6,41 6,30 Q6,4 32,4 Z", Porcelain, 3);
        pen.Dot(21, 31, 7.5f, Ink);
        pen.Dot(43, 31, 7.5f, Ink);
        pen.Flat("M32,38 L36.5,46 H27.5 Z", Ink);
        pen.Line("M25,52 V58 M32,52 V58 M39,52 V58", Ink, 2.5f);
    }

    static void Info(IconPen pen)
    {
        pen.Disc(32, 32, 28, Indigo, 3);
        pen.Dot(32, 18, 5, Snow);
        pen.Line("M32,30 V46", Snow, 8);
    }

    static void Arrow(IconPen pen, float degrees)
    {
        pen.Turn = degrees;
        pen.Solid("M6,23 H31 V8 L59,32 L31,56 V41 H6 Z", Brass, 3);
    }

    static void Boots(IconPen pen)
    {
        pen.Solid("M17,10 H38 V33 Q54,35 58,46 V53 H17 Z", Wood, 3);
        pen.Solid("M14,5 H41 V15 H14 Z", Brass, 2);
        pen.Solid("M15,51 H59 V59 H15 Z", Lacquer, 2);
        pen.Line("M38,33 L28,37 M42,35 L33,41", BrassLight, 2.5f);
    }

    static void Gauntlet(IconPen pen)
    {
        pen.Solid("M41,26 L52,17 Q59,20 55,28 L42,40 Z", Steel, 2);
        pen.Solid("M17,36 V13 Q17,6 24,6 H36 Q43,6 43,13 V36 Z", Steel, 3);
        pen.Line("M23.5,9 V24 M30,8 V24 M36.5,9 V24", Ink.Fade(0.7f), 2);
        pen.Solid("M18,34 H43 L49,59 H11 Z", Vermilion, 3);
        pen.Solid("M17,34 H44 V41 H17 Z", Brass, 2);
    }

    static void Token(IconPen pen)
    {
        pen.Solid("M20,4 H44 L52,14 V50 L44,60 H20 L12,50 V14 Z", Jade, 3);
        pen.Disc(32, 14, 4.5f, Brass, 1.5f);
        pen.Line("M22,26 H42 M32,26 V50 M24,38 H40 M22,50 H42", Snow, 3.5f);
    }
}
