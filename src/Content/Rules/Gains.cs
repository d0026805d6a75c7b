namespace Marrowgate.Content.Rules;

/// <summary>What something adds to attack, defence, damage and speed: once for the rules, once for the player.</summary>
static class Gains
{
    static readonly string[] Names = ["{攻击}", "{防御}", "{破坏}", "{速度}"];

    public static string Cell(int[] gains) => string.Join('+', Some(gains).Select(gain => $"{gain.Index + 1}_{gain.Item}"));

    public static string Words(int[] gains, string unit = "") => string.Join(", ", Some(gains).Select(gain => $"{Names[gain.Index]} +{gain.Item}{unit}"));

    static IEnumerable<(int Index, int Item)> Some(int[] gains) => gains.Index().Where(gain => gain.Item != 0);
}
