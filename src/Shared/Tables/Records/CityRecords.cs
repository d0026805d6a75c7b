namespace Marrowgate.Shared;

/// <summary>A type of building or decoration. The city map's own record derives from it.</summary>
public class BuildInfo
{
    public int BT;
    public string name = "";
    /// <summary>Page of the build menu: 1 and 2 buildings, 3 to 10 decorations, 0 none.</summary>
    public int type;
    /// <summary>Footprint in cells.</summary>
    public int x, y;
    public string Des = "";
}

/// <summary>What it takes to raise a building to a level.</summary>
public sealed class BuildNeed
{
    public string BName = "";
    public int BT;
    public int BLv;
    public int AddPower;
    /// <summary>Required buildings: X the type, Y the level.</summary>
    public List<Vector2Int> NeedBuildList = [];
    public int NeedFood, NeedWood, NeedStone;
    /// <summary>Id of a required prop, "0" for none.</summary>
    public string NeedProp = "";
    public int NeedTime;
}

/// <summary>The price of one piece of a decoration.</summary>
public sealed class DecBuildNeed
{
    public string DecName = "";
    public int DecType;
    public int NeedFood, NeedWood, NeedStone, NeedIron, NeedGem;
}

/// <summary>What a building does at a level.</summary>
public sealed class BuildInfoDes
{
    public int Type;
    public int Lv;
    /// <summary>Caption and value of each line shown, in order.</summary>
    public Dictionary<string, string> DesDic = [];
    /// <summary>The same for the rules: pairs number_value joined by "+".</summary>
    public string effect = "";
}

/// <summary>A look of the city hall (ids below 10) or of the city wall, with its bonuses.</summary>
public sealed class CitySkinInfo
{
    public const int PlainHall = 1, PlainWall = 10;

    public static bool IsWall(int id) => id >= PlainWall;

    public int id;
    public string name = "";
    public int icon;
    public List<string> list_BuffStr = [];
    public List<int> list_BuffId = [];
    public List<float> list_BuffVal = [];
    public int price;
    public string des = "";
}
