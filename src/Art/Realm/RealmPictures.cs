using Marrowgate.Art.Field;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Realm;

/// <summary>
/// The land of the world map in tiles, "WorldSpace/ground.2.0" for the third from the left in the upper row, and its places.
/// "WorldSpace/map" is the map alone, with its places and one pixel for a unit: small maps are cut from it.
/// </summary>
public static class RealmPictures
{
    const int Tile = 640;

    public static readonly Bundle[] Bundles = [new("realm", nameof(Realm)) { Pictures = All }, new("world", nameof(Realm)) { Pictures = Views }];

    public static IEnumerable<(string Name, SKRectI Box)> Tiles =>
        from row in Enumerable.Range(0, RealmGround.Whole.Height / Tile)
        from column in Enumerable.Range(0, RealmGround.Whole.Width / Tile)
        select ($"WorldSpace/ground.{column}.{row}", SKRectI.Create(RealmGround.Whole.Left + column * Tile, RealmGround.Whole.Top + row * Tile, Tile, Tile));

    static IEnumerable<Sprite> All()
    {
        var land = new Lazy<SKImage>(Land);
        foreach (var (name, box) in Tiles)
            yield return new(name, Tile, Tile, 0, 0, 0, (canvas, _) => Cut(canvas, land.Value, box)) { Scale = Sharp.Field };
        foreach (var kind in Enum.GetValues<PlaceKind>())
            yield return Miniatures.Of(kind);
        yield return new("WorldSpace/map", PlaceRow.MapWidth, PlaceRow.MapHeight, 0, 0, 0, (canvas, _) => WithPlaces(canvas, land.Value)) { Scale = 1 };
        yield return new("WorldSpace/chosen", 64, 64, 24, 24, 3, Corners);
    }

    /// <summary>The great cities and passes that unions fight for: in their panes, and larger while a fight for one of them loads.</summary>
    static IEnumerable<Sprite> Views() =>
    [
        .. new (string Name, Func<Solid> Build)[] { ("bigCity", () => Sites.City(1)), ("smallCity", Places.Town), ("ChickPoint", Places.Pass) }
            .Select(place => Still.Framed($"FieldBuilds/UI_2/{place.Name}", place.Build, 280, 190)),
        .. new[] { Sites.Fortress, Places.Pass, Places.Town }.Select((place, i) => Still.Framed($"FBIcon/{i + 1}", place, 560, 360)),
    ];

    static SKImage Land()
    {
        var whole = RealmGround.Whole;
        using var picture = new Sprite("", whole.Width, whole.Height, 0, 0, 0, (canvas, _) =>
        {
            canvas.Translate(-whole.Left, -whole.Top);
            var ground = new RealmGround();
            ground.Paint(canvas);
            new RealmGrowth(ground).Paint(canvas);
        })
        { Scale = Sharp.Field }.Bake();
        return SKImage.FromBitmap(picture);
    }

    static void Cut(SKCanvas canvas, SKImage land, SKRectI box)
    {
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawImage(land, RealmGround.Whole, new SKSamplingOptions(SKFilterMode.Linear));
    }

    static void WithPlaces(SKCanvas canvas, SKImage land)
    {
        Cut(canvas, land, SKRectI.Empty);
        foreach (var places in PlaceRow.All.GroupBy(place => place.Kind))
        {
            using var picture = (Miniatures.Of(places.Key) with { Scale = 1 }).Bake();
            foreach (var place in places)
                canvas.DrawBitmap(picture, place.At.X - picture.Width / 2, place.At.Y - picture.Height / 2, SKSamplingOptions.Default);
        }
    }

    /// <summary>Four angles around what is chosen.</summary>
    static void Corners(SKCanvas canvas, SKRect box)
    {
        using var angle = Shapes.Svg("M2,20 V2 H20").Moved(box.Left, box.Top);
        var brush = new Brush(canvas);
        for (var corner = 0; corner < 4; corner++)
        {
            brush.Outline(angle, 6, Pigment.Ink);
            brush.Outline(angle, 3.5f, Pigment.Gold);
            canvas.RotateDegrees(90, box.MidX, box.MidY);
        }
    }
}
