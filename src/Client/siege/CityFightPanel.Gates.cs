namespace Marrowgate.Client;

// The plates beside the centre's gates: who holds a gate, with how many soldiers, and how far the occupation has gone.
public sealed partial class CityFightPanel
{
    sealed record GatePlate(CityFightDoor Door, Node Node)
    {
        public readonly Node Info = Node.Need("TroopInfo");
        public readonly Image Health = Node.Need<Image>("TroopInfo/SoilderCountProgress/HealthHandle");
        public readonly Image WithWounded = Node.Need<Image>("TroopInfo/SoilderCountProgress/CurHandle");
        public readonly Image Occupation = Node.Need<Image>("TroopInfo/OccupyProgress/OccupyHandle");
        public int? Percent;
    }

    readonly List<GatePlate> gates = [];
    /// <summary>How many soldiers the garrisons had at first.</summary>
    int MaxBottomDoorSoilderCount = 1, MaxUpDoorSoilderCount = 1;

    public Node? BottomDoor => gates.ElementAtOrDefault(0)?.Node;
    /// <summary>A checkpoint has none.</summary>
    public Node? UpDoor => gates.ElementAtOrDefault(1)?.Node;

    void BindGates()
    {
        CityFightDoor?[] doors = [Centre.GetDoor(CityFightAscription.PlayerBottom), Centre.GetDoor(CityFightAscription.PlayerUp)];
        foreach (var door in doors.OfType<CityFightDoor>().Distinct())
        {
            var gate = new GatePlate(door, Content.Need("DoorUI/Doors").Row());
            gate.Node.Position = MapGrid.CentreOf(door.DoorPos);
            gate.Info.Need<Button>("").Clicked += Opens<CityFightDoorPanel>(door);
            HangAtCorner(gate);
            gates.Add(gate);
        }
        TroopRemoved += _ => UpdateDoors();
        UntilClosed(() => CityFightDoorPanel.instance?.Close());
        UpdateDoors();
    }

    /// <summary>
    /// At the corner that is next to its gate: the left one for the upper gate, the lowest for the other. There it covers no building
    /// however far the map is zoomed out, no army's way leads, and badges stand above their armies.
    /// </summary>
    void HangAtCorner(GatePlate gate)
    {
        bool isUpper = gate.Door.Ascription == CityFightAscription.PlayerUp;
        var ((x, y), width) = (Centre.AbstractPos, Centre.ItemSize.X);
        gate.Info.Pivot = isUpper ? new(1, 0.5f) : new(0.5f, 1);
        gate.Info.Position = MapGrid.GetRealPos(new Vector2Int(isUpper ? x - width : x, y)) - gate.Node.Position;
    }

    protected override Vector2Int? CellOfMarker(Node marker) => gates.Find(gate => gate.Info.Holds(marker))?.Door.DoorPos ?? base.CellOfMarker(marker);

    /// <summary>After every change of who defends, of their soldiers or of the occupation.</summary>
    void UpdateDoors()
    {
        gates.ForEach(UpdateDooAscUI);
        gates.ForEach(UpdateDoorSolilder);
        CityFightDoorPanel.instance?.ShowPage();
    }

    void UpdateDooAscUI(GatePlate gate)
    {
        bool isGarrisoned = GarrisonOf(gate.Door).Count > 0, isOurs = !isGarrisoned && occupyData.ascription == MyAsc;
        bool hasSign = !isGarrisoned && occupyData.unionSign != 0;
        gate.Info.Need("UnionBackImg").Active = hasSign;
        gate.Info.Need("NoPlayerImg").Active = !hasSign;
        if (hasSign)
            gate.Info.Need<Image>("UnionBackImg/UnionSignImg").Sprite = UnionView.Sign(occupyData.unionSign);

        var name = gate.Info.Need<Text>("UnionName");
        name.Content = isGarrisoned ? "{系统守军}" : occupyData.occuName;
        name.Colour = isOurs ? Data.Instance.firendColor : Data.Instance.enmyColor;
        gate.Health.Sprite = gate.WithWounded.Sprite = gate.Occupation.Sprite = Content.Need<Image>(isOurs ? "DoorUI/FriendImg" : "DoorUI/EnmyImg").Sprite;
    }

    /// <summary>A garrison is measured against what it was, so that its bar shrinks with each troop that falls.</summary>
    void UpdateDoorSolilder(GatePlate gate)
    {
        var (healthy, wounded, most) = CityFightTroops.Sum(GetDefends(gate.Door));
        if (GarrisonOf(gate.Door).Count > 0)
            most = gate.Door.Ascription == CityFightAscription.PlayerUp ? MaxUpDoorSoilderCount : MaxBottomDoorSoilderCount;
        UpdateDoorSoilderUI(gate, healthy, wounded, most);
    }

    static void UpdateDoorSoilderUI(GatePlate door, int allSoilder, int allWound, int allMax)
    {
        door.Info.Need<Text>("SoilderCountText").Content = "{剩余士兵}:" + $"{allSoilder:N0}";
        (door.Health.Fill, door.WithWounded.Fill) = (Function.Share(allSoilder, allMax), Function.Share(allSoilder + allWound, allMax));
    }

    void UpdateDoorOccupyUI()
    {
        foreach (var gate in gates)
        {
            gate.Occupation.Fill = occupyData.Pesent;
            if (gate.Percent == occupyData.Percent)
                continue;
            gate.Percent = occupyData.Percent;
            gate.Info.Need<Text>("OccupyText").Content = "{占领进度}:" + gate.Percent + "%";
        }
    }
}
