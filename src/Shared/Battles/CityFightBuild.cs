using System.Globalization;
using System.Numerics;

namespace Marrowgate.Shared;

public enum CityFightBuildPosType { LeftUp_RightBottom = 1, RightUp_LeftBottom = 2 }

public enum CityFightBuildType
{
    City = 1,
    BigCheckPoint = 2,
    SmallCheckPoint = 3,
    UnionFortress = 4,
    Obstacle = 5,
    GreatWall = 6,
    Creator = 7,
    Buff = 8,
    Rebel = 9,
    InitBuild = 10,
}

/// <summary>The sides of a siege: the two unions, and the garrison.</summary>
public enum CityFightAscription { PlayerBottom = 1, PlayerUp = 2, System = 3 }

/// <summary>Something that stands on a siege map.</summary>
public sealed class CityFightBuild : IFiledItem
{
    /// <summary>Its cell of the highest x and the lowest y.</summary>
    public Vector2Int AbstractPos;
    public readonly List<CityFightDoor> Doors = [];
    public CityFightAscription Ascription = CityFightAscription.System;
    public CityFightBuildType buildType = CityFightBuildType.Obstacle;
    public CityFightBuildPosType posType = CityFightBuildPosType.LeftUp_RightBottom;

    public Vector2Int AbsPos => AbstractPos;
    public Vector2Int ItemSize { get; set; } = new(4, 4);
    public bool IsActive { get; set; }

    public Vector2 CenterAbsPos => new(AbstractPos.X - ItemSize.X / 2f, AbstractPos.Y + ItemSize.Y / 2f);
    public Vector2 RealPos => MapGrid.GetRealPos(AbstractPos);
    public bool IsCenterBuild => buildType is CityFightBuildType.City or CityFightBuildType.BigCheckPoint;
    public bool Blocks => IsCenterBuild || buildType is CityFightBuildType.Obstacle or CityFightBuildType.UnionFortress;

    public bool IsInIt(Vector2Int cell) => MapGrid.Covers(AbstractPos, ItemSize, cell);
    public bool AbsIsInIt(Vector2Int cell) => IsInIt(cell);

    /// <summary>The centre's gate for a side. A checkpoint has one for both.</summary>
    public CityFightDoor? GetDoor(CityFightAscription asc) => buildType switch
    {
        CityFightBuildType.BigCheckPoint => Doors.FirstOrDefault(),
        CityFightBuildType.City => Doors.Find(door => door.Ascription == asc),
        _ => null,
    };

    public CityFightDoor? GetNearestDoor(Vector2Int target, CityFightAscription cfa) =>
        Doors.Where(door => door.Ascription == cfa).MinBy(door => MapGrid.Steps(door.DoorPos, target));

    /// <summary>A new gate in the middle of its front edge.</summary>
    public CityFightDoor GetNativeDoor() => new(this, posType switch
    {
        CityFightBuildPosType.LeftUp_RightBottom => AbstractPos with { Y = AbstractPos.Y + (ItemSize.Y + 1) / 2 - 1 },
        CityFightBuildPosType.RightUp_LeftBottom => AbstractPos with { X = AbstractPos.X - (ItemSize.X + 1) / 2 + 1 },
        _ => default,
    }, Ascription);

    /// <summary>Adds a gate for every three numbers: x, y and owner.</summary>
    public void AddDoors(IEnumerable<int> numbers)
    {
        foreach (var three in numbers.Chunk(3))
            if (three is [var x, var y, var owner])
                Doors.Add(new(this, new(x, y), (CityFightAscription)owner));
    }

    public string GetDoorsStr() => string.Concat(Doors.Select(door =>
        string.Create(CultureInfo.InvariantCulture, $"{door.DoorPos.X}_{door.DoorPos.Y}_{(int)door.Ascription} ")));

    /// <summary>The ring of cells around it.</summary>
    public List<Vector2Int> GetBuildBounds() => [.. MapGrid.RingAround(this)];
}

/// <summary>The cell of a building through which troops go in and out.</summary>
public sealed class CityFightDoor(CityFightBuild build, Vector2Int doorPos, CityFightAscription ascription) : IFiledItem
{
    public readonly CityFightBuild Build = build;
    public readonly CityFightAscription Ascription = ascription;
    public readonly Vector2Int DoorPos = doorPos;

    public Vector2Int AbsPos => DoorPos;
    public Vector2Int ItemSize => new(1, 1);
    public bool IsActive { get; set; }

    public bool IsInIt(Vector2Int cell) => cell == DoorPos;
}
