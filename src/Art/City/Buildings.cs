using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public enum Kind
{
    CityHall, Academy, InfantryBarracks, ArcheryRange, Stable, SiegeWorkshop, Hospital, Tavern, Smithy, Library, UnionCentre, PostStation,
    Farm, LumberCamp, Quarry, IronMine, Warehouse, Dwelling,
    Pavilion, Pond, TreeGroup, FlowerBed, WallSegment, Gate, WatchTower,
}

/// <summary>Every building stands on a square plot from (0, 0) to (Size, Size); its front looks to the lower left.</summary>
public static partial class Buildings
{
    static readonly Vector3 RedRoof = Mix(Mix(Vermilion, VermilionDark, 0.5f), Earth, 0.1f), BlueRoof = Mix(Mix(Indigo, IndigoLight, 0.35f), Earth, 0.08f), GreenRoof = Mix(Mix(JadeDark, Jade, 0.6f), Earth, 0.12f),
        GoldRoof = Mix(Brass, Earth, 0.12f), GreyRoof = Mix(IndigoDark, Earth, 0.5f), BrownRoof = Mix(WoodLight, Earth, 0.35f);

    public static int Size(Kind kind) => kind switch
    {
        Kind.CityHall => 8,
        Kind.Academy or Kind.InfantryBarracks or Kind.SiegeWorkshop or Kind.UnionCentre => 6,
        Kind.ArcheryRange or Kind.Stable or Kind.Hospital or Kind.Tavern or Kind.Library or Kind.Farm or Kind.LumberCamp or Kind.Quarry or Kind.IronMine or Kind.Warehouse => 5,
        Kind.Smithy or Kind.PostStation or Kind.Pond or Kind.WallSegment or Kind.Gate => 4,
        Kind.Dwelling or Kind.Pavilion or Kind.TreeGroup => 3,
        _ => 2,
    };

    public static Solid Building(Kind kind, int level)
    {
        var s = new Solid();
        int g = Math.Clamp(level, 1, 3);
        Action<Solid, int> build = kind switch
        {
            Kind.CityHall => CityHall, Kind.Academy => Academy, Kind.InfantryBarracks => Barracks, Kind.ArcheryRange => ArcheryRange,
            Kind.Stable => Stable, Kind.SiegeWorkshop => SiegeWorkshop, Kind.Hospital => Hospital, Kind.Tavern => Tavern, Kind.Smithy => Smithy,
            Kind.Library => Library, Kind.UnionCentre => UnionCentre, Kind.PostStation => PostStation, Kind.Farm => Farm, Kind.LumberCamp => LumberCamp,
            Kind.Quarry => Quarry, Kind.IronMine => IronMine, Kind.Warehouse => Warehouse, Kind.Dwelling => Dwelling, Kind.Pavilion => Pavilion,
            Kind.Pond => Pond, Kind.TreeGroup => TreeGroup, Kind.FlowerBed => FlowerBed, Kind.WallSegment => WallSegment, Kind.Gate => Gate, _ => WatchTower,
        };
        build(s, g);
        return s;
    }

    /// <summary>Turns a flat emblem so that it faces the viewer squarely.</summary>
    static readonly Matrix4x4 ToViewer = Matrix4x4.CreateRotationZ(MathF.PI / 4);
}
