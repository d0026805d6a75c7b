namespace Marrowgate.Shared;

/// <summary>What a troop is doing. The numbers are sent and saved. A stationed one is inside a site, where it gathers.</summary>
public static class TroopState
{
    public const int Home = 1, Stationed = 2, Marching = 3, Standing = 4, Fighting = 5, Fleeing = 6, Stalemate = 7;
    /// <summary>As city and field know a troop that is on a battle map. Our server sends only the first.</summary>
    public const int InBattle = 8, InOtherBattle = 9;
    /// <summary>On a battle map: in the open, or inside a fortress or the centre.</summary>
    public const int Afield = 13, Sheltered = 14;
}
