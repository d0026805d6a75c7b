namespace Marrowgate.Shared;

/// <summary>Why a new role, or a new name, is refused.</summary>
public static class RoleRefusals
{
    public const int NoName = -1, Taken = -3, BadSigns = -4, OnlyDigits = -6, NoSuchRegion = -7;

    /// <summary>The reason follows as a text.</summary>
    public const int InWords = -2;

    public static string? Words(int result) => result switch
    {
        -9 => "{服务器繁忙,请梢后再试}",
        -8 => "{当前区域玩家过多,请重新选择一个出生地}",
        NoSuchRegion => "{选择出生点异常,请重新选择}",
        OnlyDigits => "{角色名不能是纯数字}",
        -5 => "{角色名包含敏感词}",
        BadSigns => "{角色名包含特殊字符}",
        Taken => "{该角色名已存在}",
        NoName => "{请输入角色昵称}",
        _ => null,
    };
}
