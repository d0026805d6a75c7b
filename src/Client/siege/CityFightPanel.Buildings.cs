using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A building of the layout, and the picture that shows it.</summary>
public sealed record CityFightBuildComponent(CityFightBuild build, Node ObjTrans)
{
    public Vector2Int StdAbsPos => build.AbstractPos;
    public Node tf => ObjTrans;

    public bool isDoor(Vector2Int pos, out CityFightDoor? door) => (door = build.Doors.Find(gate => gate.IsInIt(pos))) is not null;
}

// The ground, the centre with its gates and the two fortresses, and who defends which gate.
public sealed partial class CityFightPanel
{
    /// <summary>Those with a picture: the centre and the fortresses.</summary>
    public readonly List<CityFightBuildComponent> allBuilds = [];
    /// <summary>The garrisons of a city's two gates.</summary>
    public readonly List<CityFightTroops> doorUpTroops = [], doorBottomTroops = [];
    /// <summary>Who holds the centre, as the server names them. It may do so before it tells who is there.</summary>
    readonly List<TroopsMoveKey> defenders = [];
    public List<CityFightTroops> defendTroops => [.. defenders.Select(TroopOf).OfType<CityFightTroops>()];

    public CityFightBuildComponent CenterBuild { get; private set; } = null!;
    CityFightBuild Centre => CenterBuild.build;
    bool IsCheckPoint => Centre.buildType == CityFightBuildType.BigCheckPoint;

    public CityFightBuildComponent? GetPlayerHomeBuild(CityFightAscription side)
    {
        foreach (var shown in allBuilds)
            if (shown.build.buildType == CityFightBuildType.UnionFortress && shown.build.Ascription == side)
                return shown;
        return null;
    }

    public bool TroopsIsInCenterBuild(CityFightTroops troop) => Centre.IsInIt(troop.StdAbsPos);
    public override bool IsAtHome(CityFightTroops troop) => GetPlayerHomeBuild(troop.Ascription)?.build.IsInIt(troop.StdAbsPos) == true;
    bool TroopsIsInDedfendBuild(CityFightTroops troop) => TroopsIsInCenterBuild(troop) || IsAtHome(troop);

    // ---- pictures ----

    void LoadBuild()
    {
        int number = CityFightMapData.Instance.GetMapPathIndex(CityNum);
        string folder = $"CityFight/{number}/{number}";
        ShowGround(folder, number == CityFightMapNativeData.CheckPointLayout);
        foreach (var (index, build) in data.builds.Index())
        {
            if (build.IsCenterBuild)
                ShowBuild(build, MapImg.Need("CenterBuild"), folder + "C");
            else if (build.buildType == CityFightBuildType.UnionFortress)
                ShowBuild(build, new($"{build.buildType}_{index}", BuildSlib), "CityFight/Data/yaosai");
        }
        CenterBuild = allBuilds.First(shown => shown.build.IsCenterBuild);
    }

    void ShowGround(string folder, bool isCheckPoint)
    {
        MapImg.Need<Image>("").Sprite = folder + "d";
        foreach (var (name, part, isShown) in new[] { ("CityDiv1", 1, !isCheckPoint), ("CityDiv2", 2, !isCheckPoint), ("CheckDiv", 1, isCheckPoint) })
        {
            var wall = MapImg.Need<Image>(name);
            wall.Node.Active = isShown;
            wall.Sprite = isShown ? $"{folder}q_{part}" : null;
            wall.UseNaturalSize();
        }
    }

    void ShowBuild(CityFightBuild build, Node obj, string picture)
    {
        var image = obj.Get<Image>() ?? obj.Add<Image>();
        image.Sprite = picture;
        image.UseNaturalSize();
        image.ReadShape();
        // A checkpoint is long and thin: its lowest corner isn't in the middle.
        float rightOfCorner = MapToScale.X * build.ItemSize.Y * MapGrid.CellRightVector.X;
        obj.Pivot = new(build.buildType == CityFightBuildType.BigCheckPoint && obj.Width > 0 ? 1 - rightOfCorner / obj.Width : 0.5f, 0);
        obj.Position = build.RealPos * MapToScale;
        allBuilds.Add(new(build, obj));
    }

    // ---- the view ----

    public void MoveToHomeBuild()
    {
        if (GetPlayerHomeBuild(MyAsc) is { } home)
            CameraMoveToPos(WithGateInView(MapGrid.CentreOf(home.build.AbstractPos)));
    }

    protected override Vector2 ViewOf(CityFightTroops own) => IsAtHome(own) ? WithGateInView(own.Pos) : base.ViewOf(own);

    /// <summary>
    /// Between a place in the player's fortress and the gate to which his armies go, if title and chat leave room for both. Above a gate
    /// that is the upper of the two there is also room for the badges of those who wait there.
    /// </summary>
    Vector2 WithGateInView(Vector2 home)
    {
        const float title = 130, badges = 110;
        home *= MapToScale;
        if (Centre.GetDoor(MyAsc) is not { } door)
            return home;
        var way = MapGrid.CentreOf(door.DoorPos) * MapToScale - home;
        bool fits = MathF.Abs(way.Y) * MapScale.Y < MapScroll.View.Height - 2 * title;        // else the player has zoomed in
        float up = way.Y > 0 ? badges / MapScale.Y : 0;
        return fits ? home + way / 2 + new Vector2(0, up) : home;
    }

    // ---- from the screen to the map ----

    protected override Vector2Int? CellOfBuilding(Vector2 screen)
    {
        var seen = allBuilds.FindLast(shown => shown.ObjTrans.Need<Image>("").IsSeenAt(screen))?.build;
        return (seen?.GetDoor(data.GetPosAsc(CellAt(screen))) ?? seen?.Doors.FirstOrDefault())?.DoorPos;
    }

    // ---- gates ----

    /// <summary>
    /// A fight at a gate is about that gate: who was only sent to its cells would stay there when it is won, and never go in.
    /// But who is sent to the far gate goes no farther than into the centre, and would miss a fight in the open behind it.
    /// </summary>
    public override Vector2Int HelpedFrom(FightBattlePosDeatil spot)
    {
        var own = base.HelpedFrom(spot);
        Vector2Int[] cells = [spot.Pos1, spot.Pos2];
        bool isBehindCentre = data.GetPosAsc(own) != MyAsc && !cells.Any(Centre.IsInIt);
        return isBehindCentre ? own : Centre.Doors.Find(gate => cells.Any(cell => MapGrid.Steps(gate.DoorPos, cell) <= 1))?.DoorPos ?? own;
    }

    protected override void OnTapGround(Vector2Int cell)
    {
        if (!isEditorModel && Centre.IsInIt(cell) && Centre.GetDoor(data.GetPosAsc(cell)) is { } door)
            PanelMgr.instance.OpenPanel<CityFightDoorPanel>("", door);
    }

    List<CityFightTroops> GarrisonOf(CityFightDoor door) => door.Ascription == CityFightAscription.PlayerUp ? doorUpTroops : doorBottomTroops;

    /// <summary>A gate's garrison while it has one, and else who holds the centre.</summary>
    public List<CityFightTroops> GetDefends(CityFightDoor? door)
    {
        if (door is null)
            return [];
        bool isGarrisoned = !IsCheckPoint && door.Ascription != occupyData.ascription && GarrisonOf(door).Count > 0;
        return [.. isGarrisoned ? GarrisonOf(door) : defendTroops];
    }
}
