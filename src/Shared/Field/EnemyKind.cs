namespace Marrowgate.Shared;

/// <summary>The numbers by which the maps know their enemies. They are sent and saved.</summary>
public static class EnemyKind
{
    public const int Fortress = 1, Leader = 2, Rebel = 3, Wastes = 4, Ruins = 5, RebelMaster = 6, EventRebel = 7;
}
