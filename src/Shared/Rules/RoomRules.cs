namespace Marrowgate.Shared;

/// <summary>What holds for the rooms in front of a ruin. A visit costs as many tickets as its difficulty says.</summary>
public static class RoomRules
{
    public const int Ticket = 1436, FirstRuin = 44, LastRuin = 49, LongestName = 50, LongestPassword = 24;

    /// <summary>The city hall that a difficulty asks for.</summary>
    public static int LevelFor(int difficulty) => difficulty switch { 1 => 11, 2 => 16, _ => 21 };
    public static string Condition(int difficulty) => "{加入条件}:{市政厅} {等级}" + LevelFor(difficulty);
    public static int SeatsFor(int difficulty) => difficulty == 1 ? 3 : 5;
    public static string NameOf(int difficulty) => difficulty switch { 2 => "{困难}", 3 => "{噩梦}", _ => "{普通}" };

    public static string? WhyNotName(string name) => name.Length > LongestName ? "{房间名长度错误}" : null;

    /// <summary>The same when a room is made and when it is joined. An empty one leaves the room open.</summary>
    public static string? WhyNotPassword(string password) =>
        password.Length > LongestPassword ? "{房间密码长度错误}" : password.All(char.IsAsciiDigit) ? null : "{密码只能是纯数字}";
}
