using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Effects Effects => The<Effects>(); }

/// <summary>What buildings do at their levels, as the table says.</summary>
public sealed class Effects(Game game) : Feature(game)
{
    readonly Dictionary<(int Type, int Level, BuildingEffect), double> values = Read(game.Tables);

    /// <summary>0 when the building does no such thing.</summary>
    public double Of(Building building, BuildingEffect effect) => values.GetValueOrDefault((building.Type, building.Level, effect));

    /// <summary>What all buildings of a city do together.</summary>
    public double Sum(Player player, BuildingEffect effect) => player.Buildings.Sum(building => Of(building, effect));

    /// <summary>What the best building of a type does.</summary>
    public double Best(Player player, int type, BuildingEffect effect) =>
        player.Buildings.Where(building => building.Type == type).Select(building => Of(building, effect)).DefaultIfEmpty().Max();

    static Dictionary<(int, int, BuildingEffect), double> Read(Tables tables)
    {
        var values = new Dictionary<(int, int, BuildingEffect), double>();
        foreach (var row in tables.BuildInfoDic)
            foreach (var (effect, value) in ListCell.Pairs(row.effect))
                values[(row.Type, row.Lv, (BuildingEffect)Lenient.Int(effect))] = Lenient.Float(value);
        return values;
    }
}
