using System.Globalization;

namespace Marrowgate.Shared;

/// <summary>The layout of a siege map: a fortress for each side, and between them the centre, which parts the map in two.</summary>
public sealed partial class CityFightMapNativeData
{
    public const int CheckPointLayout = 5;
    public static readonly int[] Numbers = [2, 3, 4, CheckPointLayout];

    public int MapType = 1;
    public CityFightBuildPosType posType = CityFightBuildPosType.LeftUp_RightBottom;
    public readonly List<CityFightBuild> builds = [];

    public CityFightBuild? Centre => builds.Find(build => build.IsCenterBuild);
    /// <summary>What ways go around.</summary>
    public List<IFiledItem> Bounds => [.. builds.Where(build => build.Blocks)];

    public static string AssetOf(int number) => $"CityFight/Data/Map_{number}";

    /// <summary>The layout on which a place is besieged; 0 for a ruin.</summary>
    public static int NumberOf(LandFaceType? place) => place switch
    {
        LandFaceType.City => 2,
        LandFaceType.LargeCity => 3,
        LandFaceType.MainCity => 4,
        LandFaceType.CheckPoint => CheckPointLayout,
        _ => 0,
    };

    public CityFightBuild? HomeOf(CityFightAscription side) =>
        builds.Find(build => build.buildType == CityFightBuildType.UnionFortress && build.Ascription == side);

    // ---- the text: "type_placement", then a building a line, "x_y_width_height_type_owner_gates_" and "x_y_owner_" for each gate ----

    /// <summary>Empty without a text or its first line. A line that is no building is skipped.</summary>
    public static CityFightMapNativeData Read(int number, string? text)
    {
        var layout = new CityFightMapNativeData { MapType = number };
        var lines = (text ?? "").Split('\n').Select(NumberParse.ToWholeNumbers).ToList();
        if (lines[0] is not [var mapType, var placement])
            return layout;
        (layout.MapType, layout.posType) = (mapType, (CityFightBuildPosType)placement);
        layout.builds.AddRange(lines.Skip(1).Select(BuildOf).OfType<CityFightBuild>());
        return layout;
    }

    static CityFightBuild? BuildOf(int[]? line)
    {
        if (line is not [var x, var y, var width, var height, var type, var owner, var gates, .. var rest] || rest.Length / 3 < gates)
            return null;
        var build = new CityFightBuild
        {
            AbstractPos = new(x, y),
            ItemSize = new(width, height),
            buildType = (CityFightBuildType)type,
            Ascription = (CityFightAscription)owner,
        };
        build.AddDoors(rest.Take(3 * Math.Max(0, gates)));
        return build;
    }

    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{MapType}_{(int)posType}\n") + string.Concat(builds.Select(LineOf));

    static string LineOf(CityFightBuild build)
    {
        var ((x, y), (width, height)) = (build.AbstractPos, build.ItemSize);
        int[] numbers = [x, y, width, height, (int)build.buildType, (int)build.Ascription, build.Doors.Count];
        return string.Concat(numbers.Select(number => number.ToString(CultureInfo.InvariantCulture) + "_")) + build.GetDoorsStr().Replace(' ', '_') + "\n";
    }
}
