namespace Marrowgate.Client;

/// <summary>Reads the layouts of the battle maps, and keeps those of the sieges.</summary>
public sealed class CityFightMapData
{
    public static CityFightMapData Instance { get; } = new();

    readonly Dictionary<int, CityFightMapNativeData> builds = [];

    public void LoadBuildsData()
    {
        foreach (int number in CityFightMapNativeData.Numbers)
            builds[number] = CityFightMapNativeData.Read(number, LoadRes.Load<string>(CityFightMapNativeData.AssetOf(number)));
    }

    public void ReadTeamFightMap()
    {
        var maps = Data.Instance.teamMapDatasDic;
        maps.Clear();
        foreach (var key in TeamMapKey.Of(Data.Instance.landFaces))
            if (TeamFightMapData.Read(key, LoadRes.Load<string>(key.Asset)) is { } map)
                maps[key] = map;
    }

    /// <summary>The layout on which a place is besieged; null for a ruin.</summary>
    public CityFightMapNativeData? GetCityBuildData(int cityNum) => builds.GetValueOrDefault(GetMapPathIndex(cityNum));

    /// <summary>The number of that layout and of its pictures' folder; 0 for a ruin.</summary>
    public int GetMapPathIndex(int cityNum) =>
        CityFightMapNativeData.NumberOf(Data.Instance.Tables.LandFace(cityNum)?.faceType);

    // ---- rules that are the same for every place ----

    public CityFightAscription GetAscription(Player player, int MapNum) => CityFightAscription.PlayerBottom;
    public long GetCutUnionIntegral(int MapNum) => 10_000;
    public long GetMinCutUnionIntegral(int MapNum) => 1_000;
    public int MaxUnionMapNum() => 10;
    public int MinUnionMapNum() => 1;
}

public sealed partial class Data
{
    public readonly Dictionary<TeamMapKey, TeamFightMapData> teamMapDatasDic = [];
}
