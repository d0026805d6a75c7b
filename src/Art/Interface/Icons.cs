/*
 * Maps icon names to painters and draws them at any size. Draw fits the 64-unit square to the
 * wanted place, opens a layer for opacity and shadow, and hands the painter a new IconPen, so a
 * Turn set by one icon does not reach the next. Sprites wraps the same call for each name.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

/// <summary>The interface's own pictograms, in full colour.</summary>
public static partial class Icons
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
        ["trophy"] = Trophy, ["lantern"] = Lantern, ["clock"] = Clock,
        ["gear"] = Gear, ["lock"] = Lock, ["search"] = Search,
        ["heart"] = Heart, ["skull"] = Skull, ["info"] = Info,
        ["check"] = pen => pen.Bar("M12,34 L26,48 L52,16", 11, Jade), ["cross"] = pen => pen.Bar("M15,15 L49,49 M49,15 L15,49", 11, Vermilion),
        ["left"] = pen => Arrow(pen, 180), ["right"] = pen => Arrow(pen, 0), ["up"] = pen => Arrow(pen, -90), ["down"] = pen => Arrow(pen, 90),
        ["boots"] = Boots, ["token"] = Token, ["warning"] = Warning, ["storeall"] = StoreAll,
    };

    /// <summary>As pictures: "icon/sword" and so on, 64 units wide.</summary>
    public static IEnumerable<Sprite> Sprites => All.Keys.Select(name =>
        new Sprite($"icon/{name}", 64, 64, 0, 0, 6, (canvas, box) => Draw(canvas, name, box.MidX, box.MidY, 64)));

    /// <summary>Paints an icon at any size; the outline never gets thinner than one pixel.</summary>
    public static void Draw(SKCanvas canvas, string name, float centerX, float centerY, float size, float opacity = 1)
    {
        canvas.Save();
        // Size 32 round x 100 starts at 84 and is scaled by 0.5.
        canvas.Translate(centerX - size / 2, centerY - size / 2);
        canvas.Scale(size / 64);
        using var layer = Surface.Paint(Ink.Fade(opacity));
        layer.ImageFilter = SKImageFilter.CreateDropShadow(1.2f, 2.2f, 1.2f, 1.2f, Ink.Fade(0.5f));
        // Parts are joined in the layer first, so opacity and shadow apply to the whole icon and
        // overlaps do not show through.
        canvas.SaveLayer(layer);
        // Outline width is in icon units: size 32 gives 2, which scales to 1; size 64 gives 1.2.
        // An unknown name throws KeyNotFoundException.
        All[name](new IconPen(canvas, Math.Max(1.2f, 64 / size)));
        // The first Restore lays the layer down, the second undoes the move and scale.
        canvas.Restore();
        canvas.Restore();
    }
}
