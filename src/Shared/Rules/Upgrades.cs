namespace Marrowgate.Shared;

/// <summary>The rubies on the button are those that are taken only while both sides reckon the time alike.</summary>
public static class Upgrades
{
    /// <summary>Cut to whole seconds.</summary>
    public static int Seconds(BuildNeed need, float factor) => (int)(need.NeedTime * factor);

    /// <summary>Whoever buys the whole upgrade pays for a second that has begun, too.</summary>
    public static int PaidSeconds(BuildNeed need, float factor) => (int)MathF.Ceiling(need.NeedTime * factor);
}
